import {memo, type ReactNode} from 'react';
import {ZelvoSuspense} from '@/components/kit/conditional';
import {isMobile} from '@/foundation/platform';
import {lazily} from '../lazily';
import type {StandaloneSwimlaneProps} from './StandaloneSwimlaneProps';

type Row = <Item>(props: StandaloneSwimlaneProps<Item>) => ReactNode;

const Variant: Row = isMobile
  ? lazily(async () => (await import('./StandaloneSwimlanePiccolo')).StandaloneSwimlanePiccolo)
  : lazily(async () => (await import('./StandaloneSwimlaneGrosso')).StandaloneSwimlaneGrosso);

const Standalone: Row = props => (
  <ZelvoSuspense>
    <Variant {...props} />
  </ZelvoSuspense>
);

/** A row of tiles that a screen places by itself. */
// The type parameter would get lost.
export const StandaloneSwimlane = memo(Standalone) as Row;
