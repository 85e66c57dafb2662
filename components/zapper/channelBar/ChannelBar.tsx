/*
 * Draws a channel's icon in a box of the chosen size, with the number as an optional child
 * positioned against that box. One size type feeds both the styles and the icon, so the two agree.
 */
import {memo} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {ChannelIcon, ChannelIconSizeType, ChannelIconType, ChannelNumber} from '@/components/kit/tiles';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {useChannelBarStyles} from './useChannelBarStyles';

interface Props {
  /**
   * Without a channel the icon is still rendered, but no number.
   */
  channel?: ChannelObject | undefined;
  channelIconType?: ChannelIconType | undefined;
  channelIconSizeType?: ChannelIconSizeType | undefined;
  /**
   * Applied after the size's own style, so its width, height and position win;
   * ChannelNumberInputBar resizes the icon this way.
   */
  channelIconStyle?: StyleProp<ViewStyle>;
  channelNumberVisible?: boolean | undefined;
  isSelected?: boolean | undefined;
}

/** A channel's icon with its number hanging under it. */
export const ChannelBar = memo(function ChannelBar({
  channel,
  channelIconType = ChannelIconType.Primary,
  channelIconSizeType = ChannelIconSizeType.XL,
  channelIconStyle,
  channelNumberVisible,
  isSelected,
}: Props) {
  const styles = useChannelBarStyles(channelIconSizeType);
  return (
    <ChannelIcon
      channelId={channel?.id}
      type={channelIconType}
      size={channelIconSizeType}
      isSelected={isSelected}
      style={[styles.channelIcon, channelIconStyle]}
    >
      {channelNumberVisible && channel && <ChannelNumber channel={channel} styles={styles.channelNumber} />}
    </ChannelIcon>
  );
});
