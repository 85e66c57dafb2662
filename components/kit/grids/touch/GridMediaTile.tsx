/*
 * Wraps one item of the touch grid in its left-over spacing and picks who draws it: a given
 * renderer first, then the phone row, then the usual tile. The tiles report back without knowing
 * their place, because the callbacks here add index and item. Focus is passed to the renderer and
 * the usual tile, while the phone row gets the press for more actions instead.
 */
import {memo, type ReactNode} from 'react';
import {View} from 'react-native';
import {MediaTile, mediaTileMargin, type MediaTileProps, type TileConfig} from '@/components/kit/tiles';
import {useFunction} from '@/foundation/hooks';
import {isPhone} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {MobileMediaTile} from '../mobileTile/MobileMediaTile';
import {mobileMediaTileMarginHorizontal} from '../mobileTile/mobileTileSizes';

/**
 * Hangs on the same platform check as the choice of tile below, so margin and tile belong
 * together; change both or neither.
 */
export const gridMediaTileMarginHorizontal = isPhone ? mobileMediaTileMarginHorizontal : mediaTileMargin;

interface GridMediaTileProps {
  data: MediaObject;
  index: number;
  /** To be kept free before the tile. */
  spacing: number;
  onTileFocus?: ((index: number, media: MediaObject) => void) | undefined;
  onMoreActionPress?: ((media: MediaObject) => void) | undefined;
  /** In place of the usual tile. */
  tileRenderer?: ((onFocus: () => void) => ReactNode) | undefined;
  contentLocation?: MediaTileProps['contentLocation'];
  config?: TileConfig | undefined;
  /** With false the tile takes itself out of the grid. */
  onElementVisibilityChangeRequest?: ((index: number, visible: boolean) => void) | undefined;
}

/** One cell of the touch grid. */
export const GridMediaTile = memo(function GridMediaTile({
  data,
  index,
  spacing,
  onTileFocus,
  onMoreActionPress,
  tileRenderer,
  contentLocation,
  config,
  onElementVisibilityChangeRequest,
}: GridMediaTileProps) {
  const onFocus = useFunction(() => onTileFocus?.(index, data));
  // The tile reports only true or false; the index tells the grid which element is meant.
  const onVisibilityChangeRequest = useFunction((visible: boolean) =>
    onElementVisibilityChangeRequest?.(index, visible),
  );
  // Padding at the start, not the left, puts the gap on the proper side in right-to-left layouts
  // too.
  return (
    <View key={data.id} style={{paddingStart: spacing}}>
      {tileRenderer ? (
        tileRenderer(onFocus)
      ) : isPhone ? (
        <MobileMediaTile
          media={data}
          showEpisodeTitle={config?.showEpisodeTitle}
          extraData={config}
          onMoreActionsPress={onMoreActionPress}
          {...{contentLocation, onVisibilityChangeRequest}}
        />
      ) : (
        <MediaTile media={data} {...{onFocus, contentLocation, onVisibilityChangeRequest, config}} />
      )}
    </View>
  );
});
GridMediaTile.displayName = 'GridMediaTile';
