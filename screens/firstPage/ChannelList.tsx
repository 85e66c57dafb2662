/*
 * Keeps a long channel list cheap by drawing a window of 40 rows inside a view of the full height.
 * Padding stands in for the undrawn rows above, so each row must really take up rowHeight.
 */
import {useState, type ReactNode} from 'react';
import {ScrollView, View, type NativeScrollEvent, type NativeSyntheticEvent} from 'react-native';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {rowHeight} from './styles';

const rowsDrawn = 40;
/** Rows above the screen, ready for who walks back. */
const rowsAbove = 10;

interface ChannelListProps {
  channels: readonly ChannelObject[];
  renderChannel: (channel: ChannelObject, index: number) => ReactNode;
}

/** Draws the rows around those on the screen. */
export function ChannelList({channels, renderChannel}: ChannelListProps) {
  const [first, setFirst] = useState(0);
  const onScroll = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
    // An offset of 1960 is row 35, rounded down to 30; less 10, rows 20 to 59 are drawn. Within a
    // step of ten the state stays the same.
    const top = Math.floor(nativeEvent.contentOffset.y / rowHeight / rowsAbove) * rowsAbove;
    setFirst(Math.max(0, top - rowsAbove));
  };
  return (
    <ScrollView testID="channels" onScroll={onScroll} scrollEventThrottle={100}>
      <View style={{height: channels.length * rowHeight, paddingTop: first * rowHeight}}>
        {channels
          .slice(first, first + rowsDrawn)
          .map((channel, index) => renderChannel(channel, first + index))}
      </View>
    </ScrollView>
  );
}
