import type {ReactElement} from 'react';

export interface TileListProps<Item extends {id: string}> {
  items: readonly Item[];
  isLoading: boolean;
  renderTile: (item: Item) => ReactElement;
  /** On big screens: the first tiles take the focus. */
  focusOnAppear?: boolean | undefined;
  /** May be told more than once for the same end. */
  onEndReached?: (() => void) | undefined;
  /** After a failure. */
  onRetry?: (() => void) | undefined;
}
