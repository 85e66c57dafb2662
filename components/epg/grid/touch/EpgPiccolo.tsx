/*
 * Draws the guide as a time bar, a channel list and two stacked layers of rows, moved by the
 * shared positions that useGridPan hands out. The finger moves these without a render;
 * windowStart, row and scrollY follow in coarse steps and decide which rows are drawn, which
 * chunks are fetched and what the parent hears. The lower layer holds the virtual tiles and gets
 * no positionX, so it follows the finger up and down only. The upper one holds the programmes and
 * takes the taps for both. No rows are drawn and no chunks fetched until onLayout has given a
 * size.
 */
import {memo, useImperativeHandle, type Ref} from 'react';
import {StyleSheet, View} from 'react-native';
import {GestureDetector} from 'react-native-gesture-handler';
import {ReanimatedScrollContainer} from '@/components/kit/animation';
import {useExtraBottomHeight} from '@/components/kit/contexts/bottomRoom';
import {NavigationFocusGuard} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {useLazyEffect, useNavigation, useScreenInfo} from '@/foundation/hooks';
import {awaitInteractions} from '@/foundation/hooks/interactions';
import {isAndroid} from '@/foundation/platform';
import {epgItemHeight} from '@/foundation/ui/constants';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {EpgGridHandle} from '../../shared/EpgGridHandle';
import {keepTouchMoves} from '../../shared/keepTouchMoves';
import {ListSpinner} from '../../shared/ListSpinner';
import {useVirtualChannelOnPress} from '../../shared/useVirtualChannelOnPress';
import {ChannelListView} from '../ChannelListView';
import {getRowsAround, timeForOffset} from '../gridGeometry';
import {findEvent, noEvents} from '../guideCells';
import {TimeBarView} from '../TimeBarView';
import {useCurrentEvent} from '../useCurrentEvent';
import {useFetchChunks} from '../useFetchChunks';
import {useGuideClock} from '../useGuideClock';
import {useRenderedEvents} from '../useRenderedEvents';
import {VirtualTile} from '../VirtualTile';
import {TouchRow} from './TouchRow';
import {useGridDimensions} from './useGridDimensions';
import {useGridPan} from './useGridPan';

/** Drawn beyond the window on either side. */
const extraRows = 6;
const styles = createStyles({fill: {flex: 1}, rows: {flex: 1, flexDirection: 'row'}});

interface Props {
  ref?: Ref<EpgGridHandle> | undefined;
  /**
   * A row number is an index into this list. A new array with the same ids in the same order keeps
   * the loaded chunks.
   */
  channels: readonly ChannelObject[];
  /** The one being watched. */
  currentChannel?: ChannelObject | undefined;
  /**
   * Not called for a virtual channel, whose tap has its own handler.
   */
  onEventPress?: ((event: EventObject) => void) | undefined;
  /** Hears the half hour at the left edge. */
  onEpgGridVisibleTime?: ((date: Date) => void) | undefined;
}

function TouchGrid({ref, channels, currentChannel, onEventPress, onEpgGridVisibleTime}: Props) {
  const {windowSize, scrollingPageSize, onGridLayout} = useGridDimensions();
  const {width, height} = windowSize;
  // The extra height is room below the last row; a tap there finds no channel.
  const contentHeight = channels.length * epgItemHeight + useExtraBottomHeight();
  // The origin stays the half hour of mounting. Tiles, time bar and taps are all measured from it,
  // so they must be given the same one.
  const {origin, loader, chunks, fetching} = useFetchChunks(channels, awaitInteractions);
  const {eventsByChannel, revision} = useRenderedEvents(chunks);
  const nowDate = useGuideClock();
  const {gesture, positionX, positionY, lastX, windowStart, row, scrollY, direction, handle} = useGridPan({
    channels,
    currentChannel,
    origin,
    nowDate,
    windowSize,
    scrollingPageSize,
    contentHeight,
  });
  const currentEvent = useCurrentEvent(currentChannel, nowDate);
  const [onVirtualChannelPress, renderVirtualChannelError] = useVirtualChannelOnPress(useNavigation());
  // The handle is one object for as long as the grid is mounted.
  useImperativeHandle(ref, () => handle, [handle]);

  useLazyEffect(() => onEpgGridVisibleTime?.(new Date(windowStart)), [windowStart]);
  // A list with other ids brings a new loader and so a new fetch. The direction and scrollY go
  // along as they stand; a change of direction alone fetches nothing.
  useLazyEffect(() => {
    if (width > 0) void loader.fetchChunks({channels, direction, windowStart, row, scrollY, windowSize});
    else Log.warn('Epg', 'Omitting chunk fetch - container layouting is still in progress.');
  }, [loader, windowStart, row, width, height]);

  const onTap = ({offset: {x, y}}: {offset: {x: number; y: number}}) => {
    // Both x and y count from the start of the content, not from the window: a y of 2.5 row
    // heights is row 2, however far the grid has scrolled.
    const tappedRow = Math.floor(y / epgItemHeight);
    const channel = channels[tappedRow];
    if (!channel) return;
    const time = timeForOffset(x, origin);
    const event = findEvent(eventsByChannel.get(channel.id) ?? noEvents, time);
    // Tested before the event, so a virtual channel answers whether or not it has an event at that
    // time.
    if (channel.isVirtual) onVirtualChannelPress(channel, ContentLocation.EPG);
    else if (event) onEventPress?.(event);
    else
      Log.warn('Epg', `No event in row ${tappedRow}, on ${channel}, at ${new Date(time)}, offset ${x}, ${y}`);
  };

  // On Android the layers are made anew when the screen is turned.
  const turn = useScreenInfo().orientation.isLandscape ? 'landscape' : 'portrait';
  // A changed key makes React mount the layer again; elsewhere the key is undefined and the layer
  // stays. The role keeps the keys of sibling layers apart.
  const keyOf = (role: string) => (isAndroid ? `${role} ${turn}` : undefined);

  // Counted from the last reported row, not from the live position, so the extra rows must cover
  // what the finger moves between two reports.
  const rows = height > 0 ? getRowsAround(scrollY, height, extraRows, channels.length) : [];
  // Pairs a row with its channel and drops an index that has none.
  const drawn = rows.flatMap(index => (channels[index] ? {index, channel: channels[index]} : []));
  return (
    <>
      <GestureDetector gesture={gesture}>
        <View ref={keepTouchMoves} style={styles.fill}>
          <TimeBarView
            key={keyOf('timeBar')}
            position={positionX}
            timeBarWidth={width}
            {...{origin, nowDate}}
          />
          <View style={styles.rows}>
            <ChannelListView
              key={keyOf('channelList')}
              {...{channels, rows, currentChannel}}
              position={positionY}
            />
            <View style={styles.fill} onLayout={onGridLayout} testID="epg_grid">
              <ReanimatedScrollContainer
                key={keyOf('virtual')}
                positionY={positionY}
                size={{width, height: contentHeight}}
                style={StyleSheet.absoluteFill}
              >
                {drawn.map(
                  ({index, channel}) =>
                    channel.isVirtual && <VirtualTile key={channel.id} row={index} {...{channel, width}} />,
                )}
              </ReanimatedScrollContainer>
              <ReanimatedScrollContainer
                key={keyOf('grid')}
                {...{positionX, positionY, onTap}}
                size={{width: lastX + width, height: contentHeight}}
                style={StyleSheet.absoluteFill}
              >
                {drawn.map(({index, channel}) => (
                  <TouchRow
                    key={channel.id}
                    row={index}
                    {...{channel, origin, windowStart, revision}}
                    windowWidth={width}
                    events={eventsByChannel.get(channel.id) ?? noEvents}
                    currentEvent={currentEvent?.channelId === channel.id ? currentEvent : undefined}
                  />
                ))}
              </ReanimatedScrollContainer>
              {fetching && <ListSpinner />}
            </View>
          </View>
        </View>
      </GestureDetector>
      {renderVirtualChannelError()}
    </>
  );
}

/** The guide that a finger moves. It starts afresh whenever its tab is opened. */
export const EpgPiccolo = memo(function EpgPiccolo(props: Props) {
  // The ref is filled by TouchGrid, so there is no handle while the fallback spinner shows.
  return (
    <NavigationFocusGuard stackBased lazyBlur renderFallback={() => <ListSpinner />}>
      <TouchGrid {...props} />
    </NavigationFocusGuard>
  );
});
