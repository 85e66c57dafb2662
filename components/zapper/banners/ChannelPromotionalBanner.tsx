/*
 * Draws a still picture that fills the parent view, or nothing when it is not visible, has no
 * channel or the event is locked. The caller's source and resize mode go straight to the picture,
 * and the channel only gives its media type.
 */
import type {ComponentProps} from 'react';
import {StyleSheet, View} from 'react-native';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {MediaPicture} from '@/components/kit/tiles/posters/MediaPicture';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';

export interface ChannelBannerProps {
  channel: ChannelObject | undefined;
  event?: EventObject | undefined;
}

interface Props
  extends ChannelBannerProps, Pick<ComponentProps<typeof MediaPicture>, 'source' | 'resizeMode'> {
  visible: boolean;
}

/** A still picture of the channel over the video. */
export function ChannelPromotionalBanner({visible, channel, event, ...picture}: Props) {
  const {isLocked} = useLock();
  // Stands after the hook, which has to run on each render whatever is returned.
  if (!visible || !channel || isLocked(event)) return null;
  return (
    <View style={StyleSheet.absoluteFill} testID="channel_banner">
      <MediaPicture {...picture} mediaType={channel.getType()} />
    </View>
  );
}
