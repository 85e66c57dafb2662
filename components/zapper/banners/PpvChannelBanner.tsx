/*
 * Covers the video area of an unbought programme with either the channel's picture or a purchase
 * message. The message needs both a missing picture and shouldRenderPpvMessage; in the other cases
 * ChannelPromotionalBanner decides what is drawn, and it applies the lock.
 */
import {useMemo} from 'react';
import {StyleSheet, View} from 'react-native';
import {PpvMessage} from '@/components/player/controls/PpvMessage';
import {useScreenInfo} from '@/foundation/hooks';
import {getPictureUrl} from '@/foundation/media/pictures';
import {dimensions} from '@/foundation/ui/dimensions';
import {ChannelPromotionalBanner, type ChannelBannerProps} from './ChannelPromotionalBanner';

interface Props extends ChannelBannerProps {
  /** In place of a picture that the channel lacks. */
  shouldRenderPpvMessage?: boolean | undefined;
}

/** For a pay-per-view programme that has not been bought. */
export function PpvChannelBanner({channel, event, shouldRenderPpvMessage}: Props) {
  const {width} = useScreenInfo().trueSize;
  // Gives undefined without a channel, since this hook runs before the early return below.
  const source = useMemo(
    () => channel && getPictureUrl(channel, dimensions.videoSize(width)),
    [channel, width],
  );
  if (!channel) return null;
  return (
    <View style={StyleSheet.absoluteFill} testID="modal_pay_per_view">
      {!source && shouldRenderPpvMessage ? (
        <PpvMessage />
      ) : (
        <ChannelPromotionalBanner visible {...{channel, event, source}} />
      )}
    </View>
  );
}
