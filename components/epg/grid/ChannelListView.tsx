/*
 * Draws the channel column of a grid on a layer that is given the shared position. Only the
 * channels whose indexes are in rows are drawn, yet the layer is as high as the whole list, so
 * each tile can be placed by its index. With 200 channels and rows 40 to 49, ten tiles lie on a
 * layer 200 rows high.
 */
import {StyleSheet, View} from 'react-native';
import type {SharedValue} from 'react-native-reanimated';
import {createStyles} from '@/components/kit/styling';
import {epgItemHeight} from '@/foundation/ui/constants';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {channelsContainerWidth} from './channelColumnSizes';
import {ChannelView} from './ChannelView';
import {GridLayer} from './GridLayer';

const styles = createStyles({column: {width: channelsContainerWidth}});

interface Props {
  channels: readonly ChannelObject[];
  /** Those that are drawn. */
  rows: readonly number[];
  /** The one being watched. */
  currentChannel: ChannelObject | undefined;
  /**
   * Handed on and not read here, since reading a shared value in a render would not make the
   * column follow it.
   */
  position: SharedValue<number>;
  glides?: boolean | undefined;
  onClick?: ((channel: ChannelObject) => void) | undefined;
}

/** The column before the rows of a grid. */
export function ChannelListView({channels, rows, currentChannel, position, glides, onClick}: Props) {
  // The outer view stays even in the one-channel interface, so the column keeps its width when it
  // is empty.
  return (
    <View style={styles.column}>
      {!mw.configuration.oneChannelUIEnabled && (
        <GridLayer
          positionY={position}
          glides={glides}
          size={{width: channelsContainerWidth, height: channels.length * epgItemHeight}}
          style={StyleSheet.absoluteFill}
        >
          {rows.map(index => {
            // An index beyond the end of the list gives undefined, and nothing is drawn for it.
            const channel = channels[index];
            return (
              channel && (
                <ChannelView
                  key={channel.id}
                  {...{channel, index, onClick}}
                  isCurrent={channel.id === currentChannel?.id}
                  isFavorite={channel.isFavorite}
                />
              )
            );
          })}
        </GridLayer>
      )}
    </View>
  );
}
