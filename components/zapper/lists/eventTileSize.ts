import {StyleSheet} from 'react-native';
import {eventTileDimensions} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';

export type EventTileType = 'default' | 'small';

export const epgTileSeparatorHeight = StyleSheet.hairlineWidth;

const sizeOf = (tileHeight: number) => ({
  tileHeight,
  totalHeight: tileHeight + 10,
  /** From one row of a list to the next. */
  pitch: tileHeight + 10 + epgTileSeparatorHeight,
});
const sizes = {
  default: sizeOf(dimensions.eventTile.height),
  small: sizeOf(eventTileDimensions.height.mobile),
};

export const useEventTileSize = (type: EventTileType = 'default') => sizes[type];

/** How far a list is scrolled with that row in its middle. */
export const getCentringOffset = (index: number, pitch: number, listHeight: number): number =>
  Math.max(0, index * pitch - (listHeight - pitch) / 2);
