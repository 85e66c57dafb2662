import type {Maybe} from '@/foundation/media';

/** Two absent items count as the same. */
export const isSameMedia = (a: Maybe<{id: string}>, b: Maybe<{id: string}>): boolean => a?.id === b?.id;
