import type {ReactNode} from 'react';
import {isMobile} from '@/foundation/platform';
import {lazily} from './lazily';
import type {SwimlaneProps} from './SwimlaneProps';

type Row = <Item>(props: SwimlaneProps<Item>) => ReactNode;

/** One row of tiles. New rows of big screens take `AnimatedSwimlane`. */
export const Swimlane: Row = isMobile
  ? lazily(async () => (await import('./SwimlanePiccolo')).SwimlanePiccolo)
  : lazily(async () => (await import('./SwimlaneGrosso')).SwimlaneGrosso);
