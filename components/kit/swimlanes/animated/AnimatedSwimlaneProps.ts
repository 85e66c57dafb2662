import type {ReactNode, Ref} from 'react';
import type {LayoutChangeEvent, StyleProp, ViewStyle} from 'react-native';
import type {DataFetcherState, HeaderAction, PagedDataProps} from '@/components/kit/data';
import type {EnlargementValue} from '@/components/kit/focus';
import type {IconType} from '@/components/kit/icons';
import type {Insets, NavArrowProps} from '../NavArrow';
import type {CreateAnimatedTile} from '../tiles';
import type {Header} from './RowHeader';

export interface ScrollOptions {
  /** Go there although the item may not have come yet. */
  overscroll?: boolean | undefined;
  animated?: boolean | undefined;
}

/** Through it the owner, who has the keys, moves the row's own focus. */
export interface AnimatedSwimlaneHandle {
  scrollLeft: () => void;
  scrollRight: () => void;
  scrollToIndex: (index: number, options?: ScrollOptions) => void;
  /** Both answer whether the row has used the key. */
  navigateUp: () => boolean;
  navigateDown: () => boolean;
  /** Presses the focused tile. */
  onPress: () => void;
}

export type OnTileFocus<Item> = (
  index: number,
  row: number,
  item: Item | undefined,
  headerActionsVisible: boolean,
) => void;

export interface AnimatedSwimlaneProps<Item> extends PagedDataProps<Item> {
  ref?: Ref<AnimatedSwimlaneHandle> | undefined;
  /** The row's number on its page. */
  row: number;
  /** Its title and its tiles fade each by itself: a browser fades several layers together only slowly. */
  visible?: boolean | undefined;
  width?: number | undefined;
  /** Of a slot, with the space between the tiles. */
  itemWidth: number;
  itemHeight: number;
  insets?: Insets | undefined;
  style?: StyleProp<ViewStyle>;
  scrollViewStyle?: StyleProp<ViewStyle>;
  swimlaneHeight?: number | undefined;
  /** The row has the focus of its owner. */
  focused?: boolean | undefined;
  focusParentActive?: boolean | undefined;
  /** The focused tile stands in the first slot; else the row moves only as far as it must. */
  fixedFocus?: boolean | undefined;
  initialFocusedTileIndex?: number | undefined;
  selectedTileIndex?: number | undefined;
  /** The focus returns to the initial tile whenever data arrive. */
  resetFocusedTileOnUpdate?: boolean | undefined;
  animateFocusedTileReset?: boolean | undefined;
  /** An empty row stays for the sake of its header. */
  visibleIfEmpty?: boolean | undefined;
  header?: Header;
  headerIcon?: IconType | undefined;
  headerInsetLeft?: number | undefined;
  showHeaderActions?: boolean | undefined;
  headerActionsVisibilityThreshold?: number | undefined;
  createTile: CreateAnimatedTile<Item>;
  createHeaderTile?: CreateAnimatedTile<HeaderAction> | undefined;
  /** Without it no placeholders are drawn. */
  placeholderComponent?:
    | ((row: number, focused: boolean, holder: undefined, onTileFocus?: OnTileFocus<Item>) => ReactNode)
    | undefined;
  headerPlaceholder?: ((style: StyleProp<ViewStyle>) => ReactNode) | undefined;
  renderFocusedTileFrame?:
    ((frame: {enlargementValue: EnlargementValue | undefined}) => ReactNode) | undefined;
  renderNavArrow?: ((props: NavArrowProps) => ReactNode) | undefined;
  navArrowsEnabled?: boolean | undefined;
  navArrowsVisible?: boolean | undefined;
  navArrowsAlignedToInsets?: boolean | undefined;
  navArrowsProps?: Partial<NavArrowProps> | undefined;
  positionLeftOffset?: number | undefined;
  keyExtractor?: ((item: Item, originalIndex: number) => string) | undefined;
  previewPlaybackSupported?: boolean | undefined;
  previewPlaybackEnabled?: boolean | undefined;
  onTileFocus?: OnTileFocus<Item> | undefined;
  onHeaderTileFocus?: ((index: number, row: number, action: HeaderAction) => void) | undefined;
  onDataFetcherStateChanged?: ((state: DataFetcherState, row: number) => void) | undefined;
  onDataAvailable?: ((item: Item) => void) | undefined;
  onFirstTileMount?: ((item: Item) => void) | undefined;
  notifyFirstTileMountForEveryRow?: boolean | undefined;
  onSwimlaneEmpty?: (() => void) | undefined;
  onHoverChange?: ((hovered: boolean, row: number) => void) | undefined;
  onLayout?: ((event: LayoutChangeEvent) => void) | undefined;
  testID?: string | undefined;
}
