import {lazy} from 'react';
import {ZelvoSuspense} from '@/components/kit/conditional/ZelvoSuspense';
import type {SvgMarkupProps} from './SvgMarkup';

const SvgXml = lazy(async () => ({default: (await import('react-native-svg')).SvgXml}));

export const SvgMarkup = ({markup, width, height}: SvgMarkupProps) => (
  <ZelvoSuspense>
    <SvgXml xml={markup} {...(width !== undefined && {width})} {...(height !== undefined && {height})} />
  </ZelvoSuspense>
);
