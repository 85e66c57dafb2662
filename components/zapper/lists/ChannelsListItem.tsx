/*
 * One pressable channel in a list. Selection adds the ring around the icon and, if asked for, the
 * number below it; a press hands the whole channel to the owner, which decides what is selected.
 */
import {memo} from 'react';
import {Interactive} from '@/components/kit/focus';
import {createStyles, useStyles} from '@/components/kit/styling';
import {ChannelIcon, ChannelIconType, ChannelNumber, defaultChannelNumberSize} from '@/components/kit/tiles';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {channelListItemHitSlop, channelListItemIconSizeType} from './channelsListItemDimensions';
import {selectedChannelRing} from './selectedChannelRing';

/**
 * The padding widens the pressable area itself. The number hangs by its size less a small margin:
 * 24 and 4 would put it 20 below the edge.
 */
const styles = createStyles({
  // Browsers know no hit slop.
  item: {alignItems: 'center', paddingHorizontal: channelListItemHitSlop},
  number: {position: 'absolute', bottom: -(defaultChannelNumberSize - dimensions.margins.xsmall)},
});

interface Props {
  channel: ChannelObject;
  isSelected: boolean;
  /**
   * Has an effect on the selected channel only.
   */
  showChannelNumber?: boolean | undefined;
  iconType?: ChannelIconType | undefined;
  onPress: (channel: ChannelObject) => void;
}

/**
 * The memo spares a render only if the owner passes the same onPress function each time.
 */
export const ChannelsListItem = memo(function ChannelsListItem({
  channel,
  isSelected,
  showChannelNumber,
  iconType = ChannelIconType.Primary,
  onPress,
}: Props) {
  const {ring} = useStyles(selectedChannelRing);
  return (
    <Interactive
      activeOpacity={1}
      onPress={() => onPress(channel)}
      style={styles.item}
      testID={`button_channel_${StringUtils.humanCaseToOneWord(channel.name)}`}
    >
      <ChannelIcon
        channelId={channel.id}
        type={iconType}
        size={channelListItemIconSizeType}
        isSelected={isSelected}
        style={isSelected && ring}
      />
      {isSelected && showChannelNumber && <ChannelNumber channel={channel} styles={styles.number} />}
    </Interactive>
  );
});
