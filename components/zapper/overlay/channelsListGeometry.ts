import {useStatusBarHeight} from '@/components/kit/animation';
import {ChannelIconSizeType, getChannelIconSize} from '@/components/kit/tiles/channels/channelIconSizes';
import {useSafeAreaInsetsFixed, useScreenInfo} from '@/foundation/hooks';
import {isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;

/** Of an item of the channel list over the picture; a touch counts as far again beside it. */
export const channelIconDiameter = getChannelIconSize(ChannelIconSizeType.S);

export const progressBarWithChannelListMargin =
  channelIconDiameter + (isTablet ? margins.huge : margins.xxxLarge);

/** From the leading edge of the screen to the channel list. */
export function useChannelsListInset(): number {
  const statusBarHeight = useStatusBarHeight();
  const {left, right} = useSafeAreaInsetsFixed();
  const {width} = useScreenInfo().size;
  // On its side, a device has its notch at the left or the right.
  const notch = Math.max(left, right);
  return notch > 0 ? Math.max(notch, statusBarHeight) : Math.round(0.05 * width);
}

/** Of the strip in which touches belong to the channel list. */
export const useChannelsListTouchableWidth = (): number => useChannelsListInset() + 2 * channelIconDiameter;
