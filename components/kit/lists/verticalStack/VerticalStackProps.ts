import type {ReactNode, Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {SpecialFilter} from '@/mw/cms/model/CMSFilter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {VisibleRowInsets} from './stackGeometry';

export interface VerticalStackRow {
  id: string;
  /** Until the row tells its own. */
  initialHeight: number;
  componentType?: string | undefined;
  /** It follows `visible` by itself; else the stack fades it as a whole. */
  fadesItself?: boolean | undefined;
  /** An empty row of this kind comes back when its list has changed. */
  specialSwimlaneType?: SpecialFilter | undefined;
}

export interface RowLayout {
  position: 'absolute';
  left: number;
  right: number;
  top: number;
  height: number;
}

/** What the stack gives to a row. Indexes count all rows, also the hidden ones. */
export interface StackRowProps<Item = MediaObject> {
  index: number;
  focused: boolean;
  visible: boolean;
  layout: RowLayout;
  onLoaded: (empty: boolean, height?: number) => void;
  onDataAvailable: (item: Item) => void;
  onHover: (hovered: boolean, index: number) => void;
  onElementFocus: (elementIndex: number, mayLeaveUpwards: boolean, item?: Item) => void;
}

export interface VerticalStackHandle {
  scrollToIndex: (index: number) => void;
  isRowLoaded: (index: number) => boolean;
  resetFocus: () => void;
}

export interface RowKeyHandlers {
  onPressOK: (index: number) => void;
  onNavigateLeft: (index: number) => void;
  onNavigateRight: (index: number) => void;
  /** With `shouldStay` the row has used the key itself. */
  onNavigateUp: (index: number) => {shouldStay: boolean};
  onNavigateDown: (index: number) => {shouldStay: boolean};
  onBack?: ((index: number) => boolean | undefined) | undefined;
}

export interface VerticalStackOptions<Item = MediaObject> {
  /** The focused row stands that far down. */
  topInset?: number | undefined;
  focusOnAppear?: boolean | undefined;
  /** By the wheel. */
  verticalScrollEnabled?: boolean | undefined;
  /** Only the focused row is seen. */
  fixedVerticalNavigationEnabled?: boolean | undefined;
  visibleRowInsets?: VisibleRowInsets | undefined;
  /** Another offset for a row than the stack's own. */
  getScrollOffset?:
    ((row: {rowsCount: number; rowIndex: number; rowOffset: number}) => number | undefined) | undefined;
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string | undefined;
  /** The first window of rows has loaded. */
  onReady?: (() => void) | undefined;
  onFirstRowDataAvailable?: ((item: Item) => void) | undefined;
  onRowsHeightsChange?: ((heights: number[]) => void) | undefined;
  /** May come with every frame. */
  onScrollOffsetChange?: ((offset: number) => void) | undefined;
  onScrollOffsetUpdate?: ((position: number) => void) | undefined;
}

export interface VerticalStackProps<Item = MediaObject> extends VerticalStackOptions<Item>, RowKeyHandlers {
  ref?: Ref<VerticalStackHandle> | undefined;
  /** With a new list all rows load anew. */
  rows: readonly VerticalStackRow[];
  /** Keep it stable: with a new one every row is drawn again. */
  renderRow: (props: StackRowProps<Item>) => ReactNode;
  /** `visibleIndex` skips the hidden rows. */
  onFocusChange?:
    ((visibleIndex: number, elementIndex: number, focusedIndex: number, item?: Item) => void) | undefined;
  onHoverChange?: ((hovered: boolean, index: number) => void) | undefined;
  onVisibleRowsChange?: ((indexes: number[]) => void) | undefined;
}
