/*
 * Draws the line between two event tiles in two pieces, the short one as wide as the tile is high,
 * which is also the width of the square box in EventTile.
 */
import {View} from 'react-native';
import {useStyles} from '@/components/kit/styling';
import {useEventTileSize, type EventTileType} from './eventTileSize';
import {eventTileStylesUpdater} from './eventTileStyles';

export function EventTileSeparator({type}: {type?: EventTileType | undefined}) {
  const styles = useStyles(eventTileStylesUpdater);
  return (
    <View style={styles.separator}>
      <View style={[styles.shortLine, {width: useEventTileSize(type).tileHeight}]} />
      <View style={styles.longLine} />
    </View>
  );
}
