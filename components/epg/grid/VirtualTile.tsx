import {memo} from 'react';
import {View} from 'react-native';
import {ZelvoImage} from '@/components/kit/images';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {PictureMode, PictureType} from '@/foundation/domain';
import {prepareChannelData} from '@/foundation/media';
import {epgItemHeight} from '@/foundation/ui/constants';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {channelIconContainerMargin, tileHeight} from './gridGeometry';
import {pointerProps} from './pointerProps';
import {tileStylesUpdater} from './tileStyles';

interface Props {
  channel: ChannelObject;
  row: number;
  left?: number;
  width: number;
  focused?: boolean;
  onPoint?: (() => void) | undefined;
}

/** The one tile of a virtual channel: its banner, or what it says of itself. */
export const VirtualTile = memo(function VirtualTile({
  channel,
  row,
  left = 0,
  width,
  focused = false,
  onPoint,
}: Props) {
  const styles = useStyles(tileStylesUpdater);
  const banner = width
    ? prepareChannelData(channel.id, PictureType.VirtualChannelBanner, width, tileHeight, PictureMode.FIT)
    : undefined;
  const dimming = !channel.isAvailableByPolicy && styles.unavailable;
  const place = {start: left, width, top: row * epgItemHeight + channelIconContainerMargin};
  return (
    <View
      {...pointerProps(onPoint)}
      style={[styles.tile, styles.centred, focused ? styles.focused : styles.unfocused, place]}
      testID={focused ? 'epg_tile_focused' : undefined}
    >
      {banner?.url ? (
        <ZelvoImage source={{uri: banner.url}} resizeMode="contain" style={[styles.banner, dimming]} />
      ) : (
        <ZelvoText
          textType={TextType.EpgTile}
          numberOfLines={1}
          style={[focused ? styles.brightText : styles.text, dimming]}
        >
          {banner?.description || banner?.name}
        </ZelvoText>
      )}
    </View>
  );
});
