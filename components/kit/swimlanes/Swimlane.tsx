import type {ReactNode} from 'react';
import {ZelvoSuspense} from '@/components/kit/conditional';
import {isMobile} from '@/foundation/platform';
import {lazily} from './lazily';
import type {SwimlaneProps} from './SwimlaneProps';

type Row = <Item>(props: SwimlaneProps<Item>) => ReactNode;

const Variant: Row = isMobile
  ? lazily(async () => (await import('./SwimlanePiccolo')).SwimlanePiccolo)
  : lazily(async () => (await import('./SwimlaneGrosso')).SwimlaneGrosso);

/** One row of tiles. */
export const Swimlane = <Item,>(props: SwimlaneProps<Item>) => (
  <ZelvoSuspense>
    <Variant {...props} />
  </ZelvoSuspense>
);
Swimlane.displayName = 'Swimlane';
