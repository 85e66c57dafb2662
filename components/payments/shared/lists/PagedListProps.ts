import type {ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {ArrowButtonTheme} from '@/components/kit/selectors';

export interface PagedItem {
  id: string | number;
}

export interface PagedListProps<Item extends PagedItem> {
  items: readonly Item[];
  /** It is brought into view. */
  selectedItemId?: Item['id'] | undefined;
  /** The tile places itself with `getTileStyle`. */
  renderItem: (place: {
    item: Item;
    index: number;
    firstVisibleItemIndex: number;
    /** It lies outside of the window, and takes neither focus nor presses. */
    isOutOfReach: boolean;
    onFocus?: () => void;
  }) => ReactNode;
  visibleItems: number;
  tileWidth: number;
  tileHeight: number;
  tileMargin: number;
  /** On big screens, with the room of both arrows. */
  containerWidth: number;
  arrowButtonTheme?: ArrowButtonTheme | undefined;
  arrowMargin?: number | undefined;
  /** The arrows stay within the container, whose frame would cut them off. */
  embeddedInPopup?: boolean | undefined;
  bottomComponent?: ReactNode;
  style?: StyleProp<ViewStyle>;
  onFirstVisibleItemIndexChanged?: ((index: number) => void) | undefined;
}
