/*
 * Lays out the touch guide: a bar with date, filter and channel lists above the grid. The grid is
 * mounted once a start channel is found, and then hands up its handle and the time it shows. The
 * bar's day and now buttons act on the grid through that handle, while a pressed event goes to the
 * parent to be played or to open its menu.
 */
import {memo, useState} from 'react';
import {View} from 'react-native';
import {areChannelFiltersAvailable} from '@/components/epg/bar/channelFilters';
import {ChannelsListsBarItem} from '@/components/epg/bar/ChannelsListsBarItem';
import {DateBarItem} from '@/components/epg/bar/DateBarItem';
import {EpgChannelsFilterButton} from '@/components/epg/bar/EpgChannelsFilterButton';
import {EpgPiccolo} from '@/components/epg/grid/touch/EpgPiccolo';
import {EmptyChannelListPopup} from '@/components/epg/shared/EmptyChannelListPopup';
import type {EpgGridHandle} from '@/components/epg/shared/EpgGridHandle';
import {ViewMode} from '@/components/kit/navigation/ViewMode';
import {createStyles} from '@/components/kit/styling';
import {DateUtils} from '@/foundation/core/dates';
import {combineDateAndTime} from '@/foundation/dates';
import {useAsyncRequest, useFunction, useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import {isOnAir} from '@/mw/catalog/endOnAir';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import type {EpgBodyProps} from './EpgBodyProps';
import {findStartChannel} from './findStartChannel';

const {large} = dimensions.margins;
const styles = createStyles({
  body: {flex: 1},
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 2 * large + 30,
    paddingHorizontal: getValue({mobile: large, defaultValue: 75}),
  },
  lists: {marginStart: 'auto'},
});

export const EpgScreenPiccolo = memo(function EpgScreenPiccolo({
  channels,
  requestedEvent,
  onChannelPress,
  openMenuPopup,
}: EpgBodyProps) {
  const [grid, setGrid] = useState<EpgGridHandle | null>(null);
  const [visibleTime, setVisibleTime] = useState<Date>();
  const {isScreenFocused} = useIsScreenFocused();
  const hasChannels = channels.length > 0;
  // Waits for channels as well as the focus, because the fallback of the search is the first
  // channel of the list. With an empty list that would be undefined, and the grid would not be
  // mounted.
  const {data: currentChannel} = useAsyncRequest(() => findStartChannel(channels, 'EpgScreenPiccolo'), [], {
    enabled: isScreenFocused && hasChannels,
  });
  // The event may be read before the grid has its handle, or after, so a change of either one
  // starts the scroll.
  useLazyEffect(() => requestedEvent && grid?.scrollToEvent(requestedEvent), [requestedEvent, grid]);

  // A running event goes straight to live playback; past and coming ones have nothing live to show
  // and open the menu.
  const onEventPress = useFunction((event: EventObject) =>
    isOnAir(event) ? onChannelPress(event.channelId, ViewMode.OneChannelEpg) : openMenuPopup(event),
  );
  // Keeps the time of day: with Monday 20:30 in view, choosing Wednesday scrolls to Wednesday
  // 20:30.
  const jumpToDay = (day: Date) => {
    // A calendar that is cancelled names the day that is shown.
    if (visibleTime && !DateUtils.isSameDay(day, visibleTime))
      grid?.scrollToDate(combineDateAndTime(day, visibleTime));
  };

  // The list is checked beside the start channel, which may still be known after a filter has left
  // no channels.
  return (
    <View style={styles.body} testID="screen_epg">
      <View style={styles.bar}>
        {visibleTime && <DateBarItem date={visibleTime} onJumpToDatePress={jumpToDay} />}
        {areChannelFiltersAvailable() && <EpgChannelsFilterButton isIconVisible />}
        {!mw.configuration.oneChannelUIEnabled && (
          <ChannelsListsBarItem
            activatable
            showJumpToNowButton
            onJumpToNowPress={() => grid?.scrollToNow()}
            style={styles.lists}
          />
        )}
      </View>
      {currentChannel && hasChannels && (
        <EpgPiccolo
          ref={setGrid}
          {...{channels, currentChannel, onEventPress}}
          onEpgGridVisibleTime={setVisibleTime}
        />
      )}
      <EmptyChannelListPopup channels={channels} />
    </View>
  );
});
