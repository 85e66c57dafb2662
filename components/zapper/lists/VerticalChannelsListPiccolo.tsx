/*
 * Finds the index of the selected channel and hands the scrolling, centring and drawing of the
 * column to VerticalGestureScrollView, with a ChannelsListItem for each entry it asks for.
 */
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import type {ChannelIconType} from '@/components/kit/tiles';
import {useFunction} from '@/foundation/hooks';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {ChannelsListItem} from './ChannelsListItem';
import {
  channelListItemHitSlop,
  channelsListItemDimensions,
  channelsListItemPitch,
} from './channelsListItemDimensions';
import {VerticalGestureScrollView} from './VerticalGestureScrollView';

/**
 * The logo plus a touch margin on both sides. The negative margins below take the extra back: with
 * a size and hit slop of 40 the list is 120 wide but fills only 40 in its parent's layout.
 */
const width = channelsListItemDimensions.size + 2 * channelListItemHitSlop;
const styles = createStyles({list: {width, height: '100%', marginHorizontal: -channelListItemHitSlop}});

interface Props {
  channels: readonly ChannelObject[];
  /** The first channel counts as selected when this is none of them. */
  selectedChannelId?: string | undefined;
  /**
   * Only silences `onScroll` when false; the list is still rendered and still follows the
   * selection.
   */
  visible?: boolean | undefined;
  showChannelNumber?: boolean | undefined;
  iconType?: ChannelIconType | undefined;
  onPress: (channel: ChannelObject) => unknown;
  /** While the viewer drags the list. */
  onScroll?: (() => void) | undefined;
}

/** A narrow column of logos with the selected one in its middle. */
export function VerticalChannelsListPiccolo({
  channels,
  selectedChannelId,
  visible = true,
  showChannelNumber,
  iconType,
  onPress,
  onScroll,
}: Props) {
  // `findIndex` gives -1 for an unknown or absent id, and the maximum turns that into 0, also for
  // an empty list.
  const selectedIndex = Math.max(
    0,
    channels.findIndex(({id}) => id === selectedChannelId),
  );
  // `void` drops whatever `onPress` returns, such as a promise.
  const press = useFunction((channel: ChannelObject) => void onPress(channel));
  return (
    <View style={styles.list} testID="channels_list_vertical">
      <VerticalGestureScrollView
        data={channels}
        itemHeight={channelsListItemPitch}
        itemWidth={width}
        selectedIndex={selectedIndex}
        onScroll={visible ? onScroll : undefined}
        renderItem={({index, item}) => (
          <ChannelsListItem
            channel={item}
            isSelected={index === selectedIndex}
            {...{showChannelNumber, iconType}}
            onPress={press}
          />
        )}
      />
    </View>
  );
}
