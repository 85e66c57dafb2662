/*
 * Hands markup to react-native-svg, which is imported dynamically with a fallback; an undefined
 * width or height is left out altogether.
 */
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {SuspenseFallback} from '@/components/kit/conditional/ZelvoSuspense';
import type {SvgMarkupProps} from './SvgMarkup';

const SvgXml = loadOnDemand(async () => (await import('react-native-svg')).SvgXml, <SuspenseFallback />);

export const SvgMarkup = ({markup, width, height}: SvgMarkupProps) => (
  <SvgXml xml={markup} {...(width !== undefined && {width})} {...(height !== undefined && {height})} />
);
