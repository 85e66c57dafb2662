import {memo} from 'react';
import {isChannel, isLiveSportEvent} from '@/foundation/domain';
import {isMobile} from '@/foundation/platform';
import {ChannelTile} from './media/ChannelTile';
import {MediaTileBase, type MediaTileBaseProps} from './media/MediaTileBase';
import {SportEventTile} from './sport/SportEventTile';
import {MediaTilePiccolo, type MediaTilePiccoloProps} from './touch/MediaTilePiccolo';

export type MediaTileProps = MediaTileBaseProps & MediaTilePiccoloProps;

/** Draws any item as a tile of rows and grids. */
export const MediaTile = memo(function MediaTile(props: MediaTileProps) {
  const {media, ...others} = props;
  if (isLiveSportEvent(media)) return <SportEventTile {...others} media={media} />;
  if (isMobile) return <MediaTilePiccolo {...props} />;
  return isChannel(media) ? <ChannelTile {...others} channel={media} /> : <MediaTileBase {...props} />;
});
MediaTile.displayName = 'MediaTile';
