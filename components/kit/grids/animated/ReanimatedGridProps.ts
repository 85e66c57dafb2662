import type {ComponentType, ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {DataEvents, DataFetcherFactory, DataFetcherState} from '@/components/kit/data';
import type {EnlargementValue} from '@/components/kit/focus';
import type {TileHandle} from '@/components/kit/swimlanes';
import type {Size} from '@/foundation/ui/screen';
import type {GridInsets} from './gridLayout';

export interface GridDataEvents extends DataEvents {
  /** The same items may look different now. */
  onRefresh: () => void;
}

/** What the grid tells whatever stands in the place of a tile. */
export interface GridPlaceholderProps {
  /** Through it the grid presses the tile. */
  ref: (handle: TileHandle | null) => void;
  staticallyFocused: boolean | undefined;
  previewPlaybackSupported: boolean | undefined;
  onEnlargementChange: (value: EnlargementValue) => void;
  /** With false the tile takes itself out of the grid. */
  onVisibilityChangeRequest: (visible: boolean) => void;
}

export interface GridItemProps<Item> extends GridPlaceholderProps {
  data: Item;
}

export interface ReanimatedGridProps<Item, HeaderProps extends object = object> {
  /** Another one starts the grid anew. */
  dataFetcherFactory: DataFetcherFactory<Item>;
  /** How it hears of changes elsewhere. */
  dataEvents?: GridDataEvents | undefined;
  itemSize: Size;
  rowSpacing?: number | undefined;
  minimumSpacing?: number | undefined;
  maximumSpacing?: number | undefined;
  insets?: GridInsets | undefined;
  renderItem: (props: GridItemProps<Item>) => ReactNode;
  renderPlaceholder?: ((props: GridPlaceholderProps) => ReactNode) | undefined;
  /** Drawn over the focused tile. */
  renderFocusedFrame?: (() => ReactNode) | undefined;
  HeaderComponent?: ComponentType<HeaderProps> | undefined;
  headerProps?: HeaderProps | undefined;
  focusOnAppear?: boolean | undefined;
  /** The focused row stays at the top. */
  fixedVerticalFocus?: boolean | undefined;
  /** Tell each tile whether it is the focused one. */
  passStaticFocusToElement?: boolean | undefined;
  previewPlaybackSupported?: boolean | undefined;
  preventDefaultWebScroll?: boolean | undefined;
  onFocus?: ((index: number, item: Item) => void) | undefined;
  onGridFocusChanged?: ((focused: boolean) => void) | undefined;
  onNewData?: ((items: readonly Item[]) => void) | undefined;
  onDataFetcherStateChanged?: ((state: DataFetcherState) => void) | undefined;
  /** Answers true when it has taken the key. */
  onBack?: (() => boolean) | undefined;
  style?: StyleProp<ViewStyle>;
}
