import {memo} from 'react';
import {StyleSheet, View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import type {ChannelBannerProps} from './ChannelPromotionalBanner';
import {ChannelRadioBanner} from './ChannelRadioBanner';
import {FastChannelBanner} from './FastChannelBanner';
import {PpvChannelBanner} from './PpvChannelBanner';

const styles = createStyles({banners: {...StyleSheet.absoluteFill, pointerEvents: 'none'}});

interface Props extends ChannelBannerProps {
  inEpgGap: boolean;
  /** The lock or an error has the picture. */
  isBlockedOrFailed: boolean;
  shouldRenderPpvMessage: boolean;
}

/** What stands in for a video that is not there: before a purchase, between two programmes, on the radio. */
export const ChannelBanners = memo(function ChannelBanners({
  channel,
  event,
  inEpgGap,
  isBlockedOrFailed,
  shouldRenderPpvMessage,
}: Props) {
  const isUnbought = event?.isPPV && !event.isEntitled;
  return (
    <View style={styles.banners}>
      {isUnbought && !isBlockedOrFailed && <PpvChannelBanner {...{channel, event, shouldRenderPpvMessage}} />}
      {inEpgGap && <FastChannelBanner {...{channel, event}} />}
      {!isBlockedOrFailed && <ChannelRadioBanner channel={channel} />}
    </View>
  );
});
