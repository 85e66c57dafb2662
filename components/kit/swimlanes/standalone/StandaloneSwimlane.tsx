import {memo, type ReactNode} from 'react';
import {isMobile} from '@/foundation/platform';
import {lazily} from '../lazily';
import type {StandaloneSwimlaneProps} from './StandaloneSwimlaneProps';

type Row = <Item>(props: StandaloneSwimlaneProps<Item>) => ReactNode;

const Variant: Row = isMobile
  ? lazily(async () => (await import('./StandaloneSwimlanePiccolo')).StandaloneSwimlanePiccolo)
  : lazily(async () => (await import('./StandaloneSwimlaneGrosso')).StandaloneSwimlaneGrosso);

/** A row of tiles that a screen places by itself. */
// The type parameter would get lost.
export const StandaloneSwimlane = memo(Variant) as Row;
