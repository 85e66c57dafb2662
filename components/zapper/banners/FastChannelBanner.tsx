/*
 * Gets the banner picture of a fast channel from the catalogue, at the size of the video, and
 * leaves the drawing and the lock check to ChannelPromotionalBanner.
 */
import {useMemo} from 'react';
import {PictureMode, PictureType} from '@/foundation/domain/pictures';
import {useScreenInfo} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {ChannelPromotionalBanner, type ChannelBannerProps} from './ChannelPromotionalBanner';

/** For a fast channel between two programmes. */
export function FastChannelBanner({channel, event}: ChannelBannerProps) {
  const screenWidth = useScreenInfo().trueSize.width;
  const source = useMemo(() => {
    if (!channel?.isFast) return undefined;
    const {width, height} = dimensions.videoSize(screenWidth);
    return {
      uri: mw.catalog.getPictureUrl(channel, PictureType.FastChannelBanner, width, height, PictureMode.FIT),
    };
  }, [channel, screenWidth]);
  // Without a source, as for a channel that is not fast, nothing is drawn.
  return source && <ChannelPromotionalBanner visible resizeMode="contain" {...{channel, event, source}} />;
}
