/*
 * Fills its parent with the picture of a radio channel, sized for a video at the present screen
 * width, and draws nothing for any other channel.
 */
import {memo, useMemo} from 'react';
import {StyleSheet, View} from 'react-native';
import {MediaPicture} from '@/components/kit/tiles/posters/MediaPicture';
import {useScreenInfo} from '@/foundation/hooks';
import {getPictureUrl} from '@/foundation/media/pictures';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';

/** The picture of a radio channel, where a video would be. */
export const ChannelRadioBanner = memo(function ChannelRadioBanner({
  channel,
}: {
  channel: ChannelObject | undefined;
}) {
  const {width} = useScreenInfo().trueSize;
  // The radio test is needed here as well as below, because the hook runs before the early return
  // and would otherwise ask for pictures of ordinary channels.
  const source = useMemo(
    () => (channel?.isRadio ? getPictureUrl(channel, dimensions.videoSize(width)) : undefined),
    [channel, width],
  );
  if (!channel?.isRadio) return null;
  return (
    <View style={StyleSheet.absoluteFill} testID="radio_banner">
      <MediaPicture source={source} mediaType={channel.getType()} />
    </View>
  );
});
