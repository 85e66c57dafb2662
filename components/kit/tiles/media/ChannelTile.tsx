/*
 * Shows a channel as a media tile with the channel's logo for a poster. ChannelTile hands a logo
 * renderer to MediaTileBase, which draws it in the middle of the poster and then requests no tile
 * picture of its own. The logo looks up the channel's availability itself and takes on the style
 * of unavailable channels when needed.
 */
import {memo, useMemo} from 'react';
import {View} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {PictureMode, PictureType} from '@/foundation/domain';
import {useFunction} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {unavailableChannelStyle} from '../channels/ChannelIcon';
import {useChannelAvailability} from '@/components/kit/mwHooks';
import {MediaPicture} from '../posters/MediaPicture';
import {height, width} from '../tileDimensions';
import {MediaTileBase, type MediaTileBaseProps} from './MediaTileBase';

const {logoHeightRatio, logoWidthRatio} = dimensions.channelTile;
/**
 * Whole numbers, since the same size serves the layout and the picture request: a ratio of 0.5 on
 * a width of 225 gives 113, not 112.5.
 */
const logoSize = {width: Math.round(width * logoWidthRatio), height: Math.round(height * logoHeightRatio)};
const styles = createStyles({logo: logoSize});

function ChannelLogo({channel}: {channel: ChannelObject}) {
  const isAvailable = useChannelAvailability(channel.id);
  // Depends on the channel alone, as the size is fixed when the module loads.
  const source = useMemo(() => {
    const {width: logoWidth, height: logoHeight} = logoSize;
    return {
      uri: mw.catalog.getPictureUrl(channel, PictureType.Logo, logoWidth, logoHeight, PictureMode.FIT),
    };
  }, [channel]);
  return (
    <View style={[styles.logo, !isAvailable && unavailableChannelStyle]}>
      <MediaPicture source={source} resizeMode="contain" customPlaceholderIcon={IconType.PlaceholderTV} />
    </View>
  );
}

interface Props extends Omit<MediaTileBaseProps, 'media' | 'forceLTR' | 'renderMediaPoster'> {
  channel: ChannelObject;
}

/** A channel on big screens: its logo in the place of a poster. */
export const ChannelTile = memo(function ChannelTile({channel, ...props}: Props) {
  const renderLogo = useFunction(() => <ChannelLogo channel={channel} />);
  return <MediaTileBase {...props} forceLTR media={channel} renderMediaPoster={renderLogo} />;
});
ChannelTile.displayName = 'ChannelTile';
