import {isTV, isWeb} from '@/foundation/platform';

// A television's browser keeps these as layers. Else each key would paint them anew, at the start and at the end.
const keep = (willChange: string): object | undefined => (isWeb && isTV ? {willChange} : undefined);

export const movingLayer = keep('transform');
export const fadingLayer = keep('opacity');
