import type {ReactNode} from 'react';
import type {LayoutChangeEvent, StyleProp, ViewStyle} from 'react-native';
import type {DataFetcherState, HeaderAction, PagedDataProps} from '@/components/kit/data';
import type {IconType} from '@/components/kit/icons';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {Insets} from './NavArrow';
import type {CreateTile} from './tiles';

export interface SwimlaneProps<Item> extends Omit<PagedDataProps<Item>, 'pending'> {
  /** The row's number on its page. */
  row: number;
  /** Of a slot, with the space between the tiles. */
  itemWidth: number;
  itemHeight: number;
  insets?: Insets | undefined;
  style?: StyleProp<ViewStyle>;
  /** On big screens only while nothing is known of the row. */
  swimlaneHeight?: number | undefined;
  header?: string | ((row: number) => ReactNode) | undefined;
  createTile: CreateTile<Item>;
  /** Stands where tiles will be while the row is loading. */
  loadingPlaceholderComponent?: (() => ReactNode) | undefined;
  onFirstTileMount?: ((item: Item) => void) | undefined;
  onDataFetcherStateChanged?: ((state: DataFetcherState, row: number) => void) | undefined;
  onLayout?: ((event: LayoutChangeEvent) => void) | undefined;
  testID?: string | undefined;

  // On big screens:
  width?: number | undefined;
  /** Drawn in a slot that has no item. */
  placeholderComponent?: ((row: number) => ReactNode) | undefined;
  /** The focused tile stays at the left inset. */
  fixedFocusPosition?: boolean | undefined;
  wrapAround?: boolean | undefined;
  navArrowsEnabled?: boolean | undefined;
  navArrowsAlignedToInsets?: boolean | undefined;

  // On phones and tablets:
  headerIcon?: IconType | undefined;
  /** What the row shows: some rows are named by it. */
  filter?: CMSFilter | undefined;
  createHeaderTile?: CreateTile<HeaderAction> | undefined;
  vertical?: boolean | undefined;
  showHeaderActions?: boolean | undefined;
  headerActionsVisibilityThreshold?: number | undefined;
}
