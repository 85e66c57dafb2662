/*
 * Lists what a set of channels has on at one moment, one row of fixed height per channel. A change
 * of the date or the channels loads the rows again through loadRows, which pairs each channel with
 * its event; renderRow then picks the tile for an event or for a virtual channel. Once rows, a
 * measured height and a current channel are all there, the list is centred on that channel a
 * single time. Recordings are refreshed when the screen gains focus.
 */
import {memo, useEffect, useMemo, useRef} from 'react';
import {View, type FlatList} from 'react-native';
import {findEvent, noEvents} from '@/components/epg/grid/guideCells';
import {ListSpinner} from '@/components/epg/shared/ListSpinner';
import {updateRecordings} from '@/components/epg/shared/updateRecordings';
import {useTileIconsReload} from '@/components/epg/shared/useTileIconsReload';
import {ListShadow, ListShadowPosition} from '@/components/kit/images';
import {ZelvoFlatList} from '@/components/kit/lists/basic/ZelvoFlatList';
import {useWatchList} from '@/components/kit/mwHooks/currentProfile';
import {createStyles} from '@/components/kit/styling';
import {useIsScreenFocused, useLazyEffect, useViewSize} from '@/foundation/hooks';
import {leastHole} from '@/mw/catalog/endOnAir';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {EventTileSeparator} from '../lists/EventTileSeparator';
import {getCentringOffset, useEventTileSize} from '../lists/eventTileSize';
import {logFailure} from '@/components/kit/data/logFailure';
import {useGuideList} from '../lists/useGuideList';
import {VirtualTile} from '../lists/VirtualTile';
import {EpgOneDimensionListItem} from './EpgOneDimensionListItem';
import {useExtraBottomHeightWithEpgFilterButton} from './useExtraBottomHeightWithEpgFilterButton';

const TAG = 'EpgOneDimensionList';
const styles = createStyles({list: {flex: 1}});

/** A virtual channel has no event. */
type Row = {channel: ChannelObject; event?: EventObject};

async function loadRows(channels: readonly ChannelObject[], moment: Date): Promise<Row[]> {
  // Without channels there is nothing to ask, so the catalogue is not called.
  if (!channels.length) return [];
  await mw.catalog.unblockIdleActions();
  // With what lies around a short hole.
  const startTime = new Date(moment.getTime() - leastHole);
  // The window reaches leastHole to each side, so it is twice that long, while findEvent below
  // still looks for the event at the moment itself.
  const endTime = new Date(moment.getTime() + leastHole);
  const answer = await mw.catalog.getEPG({channels: [...channels], startTime, endTime});
  // The rows keep the order of the channels. A virtual channel stays without an event, and another
  // channel with nothing at that moment gives an empty array, which flatMap drops.
  return channels.flatMap(channel => {
    const event = findEvent(answer.get(channel.id) ?? noEvents, moment.getTime());
    if (channel.isVirtual) return {channel};
    return event ? {channel, event} : [];
  });
}

interface Props {
  date: Date;
  channels: readonly ChannelObject[];
  currentChannel: ChannelObject | null | undefined;
  onActionsPress: (event: EventObject) => void;
  onMoreActionsPress: (event: EventObject) => void;
  onVirtualChannelPress: (channel: ChannelObject, contentLocation: ContentLocation) => void;
}

/** One row for each channel that has something on at that moment. */
export const EpgOneDimensionList = memo(function EpgOneDimensionList({
  date,
  channels,
  currentChannel,
  onActionsPress,
  onMoreActionsPress,
  onVirtualChannelPress,
}: Props) {
  const list = useRef<FlatList<Row>>(null);
  const [{height}, onLayout] = useViewSize();
  // The height of a whole row, separator included. The item layout, the content height and the
  // centring are all reckoned from it, so each row is drawn in a box of just this height; row 3
  // starts at 3 * pitch. A row of another height would put the scroll offsets out.
  const {pitch} = useEventTileSize();
  const bottomRoom = useExtraBottomHeightWithEpgFilterButton();
  const {items: rows, isLoading} = useGuideList(
    () => loadRows(channels, date).catch(logFailure(TAG, `Error loading EPG data for date ${date}`)),
    [channels, date],
  );

  const [iconsId] = useTileIconsReload();
  const watchList = useWatchList();
  // A new array only when one of the three changes. It goes both to the list and into the event
  // rows, so a fresh array on each render would tell them of changes that did not happen.
  const extraData = useMemo(() => [iconsId, watchList, channels], [iconsId, watchList, channels]);

  const {isScreenFocused} = useIsScreenFocused();
  useEffect(() => {
    if (isScreenFocused) void updateRecordings(TAG);
  }, [isScreenFocused]);

  // Lives as long as the component, so later dates, other channels or a new size do not pull the
  // list away from where the user has scrolled it.
  const wasCentred = useRef(false);
  useLazyEffect(() => {
    if (wasCentred.current || !currentChannel || !rows.length || !height) return;
    wasCentred.current = true;
    const index = rows.findIndex(({channel}) => channel.id === currentChannel.id);
    // Without animation, as this sets where the list starts and is not a move the user asked for.
    // The dependency is only whether a channel is there, so tuning to another one does not count
    // as a change.
    list.current?.scrollToOffset({offset: getCentringOffset(index, pitch, height), animated: false});
  }, [rows, height, Boolean(currentChannel)]);

  const renderRow = ({channel, event}: Row) => {
    const isSelected = channel.id === currentChannel?.id;
    // A row without an event is a virtual channel, since loadRows keeps no other kind without one.
    if (!event)
      return <VirtualTile channelId={channel.id} isSelected={isSelected} onPress={onVirtualChannelPress} />;
    return (
      <EpgOneDimensionListItem
        {...{event, extraData, onActionsPress, onMoreActionsPress}}
        isCurrentItem={isSelected}
        isFavorite={channel.isFavorite}
      />
    );
  };

  return (
    <View style={styles.list} onLayout={onLayout}>
      <ZelvoFlatList
        ref={list}
        data={rows}
        extraData={[extraData, currentChannel?.id]}
        keyExtractor={({channel}) => channel.id}
        getItemLayout={(_rows, index) => ({length: pitch, offset: index * pitch, index})}
        windowSize={7}
        renderItem={({item, index}) => (
          <View style={{height: pitch}}>
            {renderRow(item)}
            {index < rows.length - 1 && <EventTileSeparator />}
          </View>
        )}
        contentContainerStyle={{height: rows.length * pitch + bottomRoom}}
        testID="epg_list"
      />
      <ListShadow direction={ListShadowPosition.Bottom} />
      {isLoading && <ListSpinner />}
    </View>
  );
});
