import type {ReactNode} from 'react';
import type {EnlargementValue, FocusEventOptions} from '@/components/kit/focus';

/** What a tile gives to the row that moves the focus in its stead. */
export interface TileHandle {
  onPress?: (() => void) | undefined;
}

/** What every row tells its tiles. */
export interface TileProps<Item> {
  data: Item;
  index: number;
  row: number;
  onMount?: (() => void) | undefined;
  onFocus: (event?: object, options?: FocusEventOptions) => void;
  /** Whether the row begins again after its end. */
  wrapAroundActive: () => boolean;
  /** With false the tile takes itself out of the row. */
  onVisibilityChangeRequest?: ((visible: boolean) => void) | undefined;
}

export type CreateTile<Item> = (tileProps: TileProps<Item>) => ReactNode;

/** What a row tells its tiles that moves the focus in their stead. */
export interface AnimatedTileProps<Item> extends TileProps<Item> {
  onEnlargementChange: (value: EnlargementValue) => void;
  previewPlaybackSupported: boolean | undefined;
  previewPlaybackEnabled: boolean | undefined;
}

export interface TileHolder {
  /** A reference for the tile: through it the row presses the tile. */
  refHandler: (handle: TileHandle | null) => void;
}

export type CreateAnimatedTile<Item> = (
  tileProps: AnimatedTileProps<Item>,
  holder: TileHolder,
) => (focused: boolean, selected: boolean) => ReactNode;
