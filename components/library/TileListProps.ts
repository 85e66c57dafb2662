import type {ReactElement} from 'react';

export interface TileListProps<Item extends {id: string}> {
  items: readonly Item[];
  isLoading: boolean;
  renderTile: (item: Item) => ReactElement;
  onEndReached?: (() => void) | undefined;
}
