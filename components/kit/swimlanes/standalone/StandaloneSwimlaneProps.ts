import type {ReactNode, Ref} from 'react';
import type {AnimatedSwimlaneHandle, AnimatedSwimlaneProps} from '../animated/AnimatedSwimlaneProps';

export interface StandaloneSwimlaneProps<Item> extends Omit<
  AnimatedSwimlaneProps<Item>,
  'ref' | 'row' | 'focused'
> {
  ref?: Ref<AnimatedSwimlaneHandle> | undefined;
  debugName?: string | undefined;
  /** Added to the width of an item. */
  itemsSpacing?: number | undefined;
  /** Arrows move the row's own focus and leave it only upwards and downwards. */
  trapFocus?: boolean | undefined;
  focusOnAppear?: boolean | undefined;
  /** On phones and tablets: stands where tiles will be while the row is loading. */
  loadingPlaceholderComponent?: (() => ReactNode) | undefined;
}
