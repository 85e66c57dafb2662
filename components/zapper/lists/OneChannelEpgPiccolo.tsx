/*
 * Loads the events of one channel for a span of time and shows them in a list of rows with a fixed
 * height. An answer flows from useGuideList into the list, and one of two effects then sets the
 * scroll position: centred when an event is tuned, at the top otherwise. Scrolling reports the
 * topmost event back through `onScroll`. The pitch from useEventTileSize ties this together, as
 * row layout, centring and the report all compute with it.
 */
import {useCallback, useMemo, useRef} from 'react';
import {View, type FlatList} from 'react-native';
import {ListSpinner} from '@/components/epg/shared/ListSpinner';
import {useTileIconsReload} from '@/components/epg/shared/useTileIconsReload';
import {useExtraBottomHeight} from '@/components/kit/contexts/bottomRoom';
import {ListShadow, ListShadowPosition} from '@/components/kit/images';
import {ZelvoFlatList} from '@/components/kit/lists/basic/ZelvoFlatList';
import {useWatchList} from '@/components/kit/mwHooks/currentProfile';
import {useNearestLiveEvent} from '@/components/kit/mwHooks/useNearestLiveEvent';
import {createStyles} from '@/components/kit/styling';
import {DateUtils} from '@/foundation/core/dates';
import {combineDateAndTime} from '@/foundation/dates';
import {useFunction, useLazyEffect, useViewSize} from '@/foundation/hooks';
import {getUniqueEvents} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {useEventMoreActions} from '../popups/useEventMoreActions';
import {CurrentOneChannelEpgItem} from './CurrentOneChannelEpgItem';
import {EventTileSeparator} from './EventTileSeparator';
import {getCentringOffset, useEventTileSize} from './eventTileSize';
import type {OneChannelEpgProps} from './OneChannelEpg';
import {OneChannelEpgItem} from './OneChannelEpgItem';
import {logFailure} from '@/components/kit/data/logFailure';
import {useGuideList} from './useGuideList';

const styles = createStyles({
  container: {flex: 1},
  spinner: {justifyContent: 'flex-start', marginTop: dimensions.margins.large},
});

const startOfToday = () => DateUtils.startOfDay(new Date());
/**
 * The last millisecond of the day: the start of the next day less 1 ms, so 14 May 15:30 gives 14
 * May 23:59:59.999.
 */
const endOfDay = (date: Date) => new Date(DateUtils.addDays(DateUtils.startOfDay(date), 1).getTime() - 1);

/** The tuned event on its own day; on other days what is on at this time of day. */
function findCentre(events: readonly EventObject[], tuned: EventObject, day: Date): number {
  // -1 when the tuned event starts on another day or is not in the list; the search by time then
  // takes over.
  const own = DateUtils.isSameDay(tuned.start, day) ? events.findIndex(({id}) => id === tuned.id) : -1;
  const moment = combineDateAndTime(day, new Date());
  // The end is exclusive, so at 20:15 an event from 19:30 to 20:15 is passed over and the one
  // starting at 20:15 is taken. A gap in the guide gives -1.
  return own >= 0 ? own : events.findIndex(({start, end}) => start <= moment && moment < end);
}

export function OneChannelEpgPiccolo({
  channel,
  startTime = startOfToday(),
  endTime = endOfDay(startTime),
  tunedEvent,
  tileType,
  openEventDetail,
  tuneEvent,
  showEpg,
  onScroll,
  containerStyle,
  contentContainerStyle,
}: OneChannelEpgProps & {channel: ChannelObject}) {
  const list = useRef<FlatList<EventObject>>(null);
  const [{height}, onLayout] = useViewSize();
  // Must equal the real height of a row with its separator; otherwise scroll offsets and event
  // indexes drift apart, more so further down the list.
  const {pitch} = useEventTileSize(tileType);
  const bottomRoom = useExtraBottomHeight();
  const {openMoreActions, moreActionsPopup} = useEventMoreActions({openEventDetail, tuneEvent, showEpg});
  const onPress = useFunction((event: EventObject) => openEventDetail?.(event));

  // Keyed by milliseconds and not by the Date, because the default `startTime` is a new object on
  // each render with the same value all day.
  const {items: events, isLoading} = useGuideList(async () => {
    const guide = await mw.catalog
      .getEPG({channels: [channel], startTime, endTime})
      .catch(logFailure('OneChannelEpg', `Error loading events for channel ${channel}`));
    // A channel without an entry in the guide counts as having no events. Event ids serve as row
    // keys, so repeated events must not reach the list.
    return getUniqueEvents(guide.get(channel.id) ?? []);
  }, [channel, startTime.getTime()]);

  const [iconsId] = useTileIconsReload();
  const watchList = useWatchList();
  const liveEvent = useNearestLiveEvent(useCallback(() => events, [events]));
  // Memoized because the rows compare it by identity: a new array on each render would redraw them
  // all, while a change in one of the three makes them read their events again.
  const extraData = useMemo(() => [iconsId, watchList, liveEvent], [iconsId, watchList, liveEvent]);

  // Once for each answer, and again for an event that is tuned after none was.
  useLazyEffect(() => {
    // The list is mounted only once its height is known, hence `height > 0` among the
    // dependencies. Going from one tuned event to another is not among them and leaves the scroll
    // position alone.
    if (!tunedEvent || !events.length) return;
    const offset = getCentringOffset(findCentre(events, tunedEvent, startTime), pitch, height);
    list.current?.scrollToOffset({offset, animated: false});
  }, [events, Boolean(tunedEvent), height > 0]);
  useLazyEffect(() => {
    // Skipped when an event is tuned, so that it does not undo the centring for the same answer.
    if (!tunedEvent) list.current?.scrollToOffset({offset: 0, animated: false});
  }, [events]);

  const reportTop = (offset: number) => {
    // Rounds to the nearest row: with a pitch of 64, offset 100 is 1.56 rows and reports index 2.
    // Overscroll above the top clamps to 0; an index past the end finds no event and reports
    // nothing.
    const event = events[Math.max(0, Math.round(Math.round(offset) / pitch))];
    if (event) onScroll?.(event);
  };

  // The list waits for a measured height, which sets how many rows it renders first and the least
  // height of its content.
  return (
    <View style={[styles.container, containerStyle]} onLayout={onLayout} testID="mobile_vertical_zapper">
      {height > 0 && (
        <ZelvoFlatList
          ref={list}
          data={events}
          extraData={[extraData, tunedEvent?.id]}
          keyExtractor={({id}) => id}
          getItemLayout={(_events, index) => ({length: pitch, offset: index * pitch, index})}
          initialNumToRender={Math.ceil(height / pitch)}
          renderItem={({item, index}) => {
            // The two row types are different components, so a row is mounted anew when its event
            // becomes the tuned one or stops being it.
            const Row = item.id === tunedEvent?.id ? CurrentOneChannelEpgItem : OneChannelEpgItem;
            // The wrapper pins each row to the height promised in `getItemLayout`, so leaving out
            // the separator after the last event does not change it.
            return (
              <View style={{height: pitch}}>
                <Row
                  event={item}

                  type={tileType}
                  {...{extraData, onPress}}
                  onMoreActionsPress={openMoreActions}
                />
                {index < events.length - 1 && <EventTileSeparator type={tileType} />}
              </View>
            );
          }}
          onScroll={({nativeEvent}) => reportTop(nativeEvent.contentOffset.y)}
          scrollEventThrottle={16}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[
            {height: Math.max(height, events.length * pitch) + bottomRoom},
            contentContainerStyle,
          ]}
        />
      )}
      <ListShadow direction={ListShadowPosition.Top} />
      <ListShadow direction={ListShadowPosition.Bottom} />
      {isLoading && <ListSpinner style={styles.spinner} />}
      {moreActionsPopup}
    </View>
  );
}
