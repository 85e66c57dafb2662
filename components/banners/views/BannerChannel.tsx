/*
 * Looks up the channel of an event and draws its logo with the number below.
 */
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {
  ChannelIcon,
  ChannelIconSizeType,
  ChannelIconType,
  ChannelNumber,
  defaultChannelNumberSize,
} from '@/components/kit/tiles';
import {isEvent} from '@/foundation/domain';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

const {margins} = dimensions;
const numberSize = isMobile ? 20 : defaultChannelNumberSize;

/**
 * The number is pulled up by half its size so that it overlaps the lower edge of the logo: at size
 * 20 the margin is -10. Rounding down keeps the margin whole for odd sizes.
 */
const styles = createStyles({
  block: {alignItems: 'center', marginEnd: isMobile ? margins.small : margins.xxLarge},
  number: {marginTop: -Math.floor(numberSize / 2)},
});

/** The logo and number of the channel of a programme. */
export const BannerChannel = ({media}: {media: MediaObject}) => {
  // Other media than events have no channel here, and an id that the catalog does not find ends
  // the same way, with nothing drawn.
  const channel = isEvent(media) ? mw.catalog.getChannelById(media.channelId) : undefined;
  // With the one-channel interface the channel is left out even when it is known.
  if (!channel || mw.configuration.oneChannelUIEnabled) return null;
  return (
    <View style={styles.block}>
      <ChannelIcon
        isSelected
        channelId={channel.id}
        type={ChannelIconType.Primary}
        size={isMobile ? ChannelIconSizeType.M : ChannelIconSizeType.L}
      />
      <View style={styles.number}>
        <ChannelNumber channel={channel} size={numberSize} textType={TextType.TileSubheadMedium} />
      </View>
    </View>
  );
};
