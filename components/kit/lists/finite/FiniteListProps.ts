import type {ReactNode, Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {DataFetcherState, PagedDataProps} from '@/components/kit/data';
import type {Insets} from '@/components/kit/swimlanes/NavArrow';
import type {Direction} from '@/foundation/ui/constants';
import type {Size} from '@/foundation/ui/screen';
import type {ItemLayout} from './ListLayout';
import type {ListMode, PerpendicularNavigationDirection, ScrollAnimationType, ScrollMode} from './listModes';

export interface FiniteListHandle {
  scrollBy: (step: number) => void;
  scrollInDirection: (direction: Direction) => void;
  scrollToIndex: (index: number) => void;
}

export interface PlaceholderState {
  focused: boolean;
  size: Size;
  /** Far from the view an item may leave out what costs much. */
  nearViewPort: boolean;
}

export interface ItemState<Item> extends PlaceholderState {
  item: Item;
  selected: boolean;
}

export interface NavigationArrow {
  direction: Direction;
  onPress: () => void;
  insets: Insets | undefined;
  maxItemDimensions: Size;
  horizontal: boolean;
}

export interface FiniteListProps<Item> extends Omit<
  PagedDataProps<Item>,
  'extraData' | 'staticHeaderActions'
> {
  ref?: Ref<FiniteListHandle> | undefined;
  horizontal?: boolean | undefined;
  dataRefreshDebounceDelay?: number | undefined;
  hiddenIndexes?: readonly number[] | undefined;
  /** The list's number in the log and for its owner. */
  dataSourceId?: number | undefined;
  itemsPerPage?: number | undefined;
  /** Nothing is given for a placeholder. */
  getItemLayout: (item: Item | undefined, renderIndex: number) => ItemLayout;
  renderItem: (state: ItemState<Item>) => ReactNode;
  /** Without it the list shows no placeholders. */
  renderPlaceholder?: ((state: PlaceholderState) => ReactNode) | undefined;
  isItemFocusable?: ((item: Item, renderIndex: number) => boolean) | undefined;
  /** By default what cannot have the focus. */
  isItemSeparator?: ((item: Item) => boolean) | undefined;
  /** With each change the list goes to the first item for which it holds. */
  isItemSelected?: ((item: Item) => boolean) | undefined;
  /** How far from the start of the list the focused item stands. */
  fixedFocusPosition?: number | undefined;
  scrollMode?: ScrollMode | undefined;
  scrollAnimationType?: ScrollAnimationType | undefined;
  listMode?: ListMode | undefined;
  wrapAround?: boolean | undefined;
  showNavigationArrows?: boolean | undefined;
  navigationArrowsInsets?: Insets | undefined;
  renderNavigationArrow?: ((arrow: NavigationArrow) => ReactNode) | undefined;
  onPress?: ((item: Item) => void) | undefined;
  onFocusChange?: ((item: Item, renderIndex: number) => void) | undefined;
  onPerpendicularNavigation?: ((item: Item, direction: PerpendicularNavigationDirection) => void) | undefined;
  /** Called with the first item that is no separator. */
  onDataAvailable?: ((item: Item) => void) | undefined;
  onDataFetcherStateChanged?: ((state: DataFetcherState, dataSourceId: number) => void) | undefined;
  debugName?: string | undefined;
  style?: StyleProp<ViewStyle>;
  focusOnAppear?: boolean | undefined;
  focusPriority?: number | undefined;
}

/** Moves the focus of the list; with `force` also to where it is. */
export type FocusIndex = (index: number, options?: {animated?: boolean; force?: boolean}) => Promise<void>;
