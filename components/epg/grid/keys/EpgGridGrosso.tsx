import {memo, useImperativeHandle, useRef, useState, type Ref} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {useNativeActionListener, ZelvoInteractive, type InteractiveHandle} from '@/components/kit/focus';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {useEffectOnce, useFunction, useLazyEffect, useNavigation} from '@/foundation/hooks';
import {NativeActions} from '@/foundation/nativeActions';
import {isDesktopBrowser, isWeb} from '@/foundation/platform';
import {Direction, epgItemHeight} from '@/foundation/ui/constants';
import type {Size} from '@/foundation/ui/screen';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {gridWidth} from '../../shared/epgConstants';
import type {EpgGridGrossoHandle} from '../../shared/EpgGridHandle';
import {useVirtualChannelOnPress} from '../../shared/useVirtualChannelOnPress';
import {channelsContainerWidth} from '../channelColumnSizes';
import {ChannelListView} from '../ChannelListView';
import {getRowsAround, offsetX} from '../gridGeometry';
import {GridLayer} from '../GridLayer';
import {findEvent, isLoaded, noEvents} from '../guideCells';
import {timebarHeight, TimeBarView} from '../TimeBarView';
import {useFetchChunks} from '../useFetchChunks';
import {useGuideClock} from '../useGuideClock';
import {useRenderedEvents} from '../useRenderedEvents';
import {VirtualTile} from '../VirtualTile';
import {isInWindow, moveByArrow, scrollByRows} from './cursor';
import {KeyRow} from './KeyRow';
import {useArrowDown} from './useArrowDown';
import {useChunksAround} from './useChunksAround';
import {useCursor} from './useCursor';
import {useFollowingPosition} from './useFollowingPosition';
import {useTrailing, useTrailingByOneStep} from './useTrailing';
import {useWheelRows} from './useWheelRows';

/** The window trails behind a held key. */
const extraRows = 3;
const towardsBar = [Direction.Up];
const styles = createStyles({
  rows: {flex: 1, flexDirection: 'row'},
  tiles: {...defaultStyles.noOutline, flex: 1},
});

interface Props {
  ref?: Ref<EpgGridGrossoHandle> | undefined;
  epgSize: Size;
  channels: readonly ChannelObject[];
  /** Where the grid starts. */
  currentChannel: ChannelObject;
  navigationDisabled: boolean;
  /** OK means something else for now. */
  pressDisabled: boolean;
  /** The channel, where the focused cell has no event. */
  onTileFocus: (tile: ChannelObject | EventObject) => void;
  onEventPress: (event: EventObject) => void;
  onChannelPress: (channelId: string) => void;
  onInfoButtonPressed: () => void;
  onEpgGridVisibleTime: (date: Date) => void;
  onVisibilityGoToNowButtonChanged: (visible: boolean) => void;
}

/** The guide that keys and a mouse move. It is one focus target, with a cursor of its own inside. */
export const EpgGridGrosso = memo(function EpgGridGrosso({
  ref,
  epgSize,
  channels,
  currentChannel,
  navigationDisabled,
  pressDisabled,
  ...callbacks
}: Props) {
  const {t} = useTranslation();
  const windowSize = {width: epgSize.width - channelsContainerWidth, height: epgSize.height - timebarHeight};
  const {origin, loader, chunks} = useFetchChunks(channels);
  const {eventsByChannel, revision} = useRenderedEvents(chunks);
  const {cursor, move, handle} = useCursor(channels, currentChannel, windowSize);
  const {row, time, windowStart, scrollY, direction} = cursor;
  useImperativeHandle(ref, () => handle, [handle]);
  useChunksAround(loader, {channels, direction, row, scrollY, windowStart, windowSize});

  const target = useRef<InteractiveHandle>(null);
  const [hasFocus, setHasFocus] = useState(false);
  // A mouse that leaves the grid takes the focus nowhere, so the cursor stays in sight.
  const [hasLeftByKey, setLeftByKey] = useState(false);
  if (hasFocus && hasLeftByKey) setLeftByKey(false);
  const showsCursor = hasFocus || (isDesktopBrowser && !hasLeftByKey);
  const nowDate = useGuideClock();
  const left = offsetX(windowStart, origin);
  const positionX = useFollowingPosition(left);
  const positionY = useFollowingPosition(scrollY);

  // A key moves the focus and the layers at once; what comes into reach by that is drawn a moment later.
  const drawnY = useTrailing(scrollY, (extraRows - 1) * epgItemHeight);
  const drawnStart = useTrailingByOneStep(windowStart);

  const eventsOf = (index: number) => eventsByChannel.get(channels[index]?.id ?? '') ?? noEvents;
  const focusedChannel = channels[row];
  const focusedEvent = findEvent(eventsOf(row), time);
  const focusedTile = focusedEvent ?? focusedChannel;
  useLazyEffect(() => focusedTile && callbacks.onTileFocus(focusedTile), [focusedTile]);
  useLazyEffect(() => callbacks.onEpgGridVisibleTime(new Date(drawnStart)), [drawnStart]);
  useLazyEffect(
    () => callbacks.onVisibilityGoToNowButtonChanged(!isInWindow(Date.now(), drawnStart, windowSize.width)),
    [drawnStart, windowSize.width, nowDate],
  );
  // No element asks for the first focus on a desktop, and the guide has nothing to show without one.
  useEffectOnce(() => void (isDesktopBrowser && target.current?.forceFocus()));

  const active = hasFocus && !navigationDisabled;
  useArrowDown(arrow => {
    if (arrow === Direction.Up && row === 0) setLeftByKey(true);
    move((from, limits) => moveByArrow(from, arrow, eventsOf(from.row), limits));
  }, active);
  useNativeActionListener(NativeActions.Info, callbacks.onInfoButtonPressed, {active});

  const [onVirtualChannelPress, renderVirtualChannelError] = useVirtualChannelOnPress(useNavigation());
  const pressChannel = useFunction((channel: ChannelObject) =>
    channel.isVirtual
      ? onVirtualChannelPress(channel, ContentLocation.EPG)
      : callbacks.onChannelPress(channel.id),
  );
  const press = () => {
    if (pressDisabled || !focusedChannel) return;
    if (focusedEvent) callbacks.onEventPress(focusedEvent);
    else pressChannel(focusedChannel);
  };

  const onPoint = useFunction((pointedRow: number, pointedTime: number) => {
    if (navigationDisabled) return;
    if (!hasFocus) void target.current?.forceFocus();
    move(from =>
      from.row === pointedRow && from.time === pointedTime
        ? from
        : {...from, row: pointedRow, time: pointedTime},
    );
  });
  const onWheel = useWheelRows(
    rows => !navigationDisabled && move((from, limits) => scrollByRows(from, rows, limits)),
  );

  const emptyText = t('zapper.noAvailableEvents');
  const renderRow = (index: number) => {
    const channel = channels[index];
    if (!channel) return null;
    const focused = showsCursor && index === row;
    if (channel.isVirtual) {
      return (
        <VirtualTile
          key={channel.id}
          {...{channel, left, focused}}
          row={index}
          width={windowSize.width}
          onPoint={() => onPoint(index, windowStart)}
        />
      );
    }
    return (
      <KeyRow
        key={channel.id}
        row={index}
        {...{channel, origin, revision, onPoint}}
        windowStart={index === row ? windowStart : drawnStart}
        events={eventsOf(index)}
        windowWidth={windowSize.width}
        focusedTime={focused ? time : undefined}
        emptyText={isLoaded(chunks, index, focused ? time : drawnStart) ? emptyText : undefined}
      />
    );
  };

  const rows = getRowsAround(drawnY, windowSize.height, extraRows, channels.length);
  return (
    <View style={epgSize} {...(isWeb && {onWheel})}>
      <TimeBarView position={positionX} timeBarWidth={windowSize.width} {...{origin, nowDate}} glides />
      <View style={styles.rows}>
        <ChannelListView
          {...{channels, rows, currentChannel}}
          glides
          position={positionY}
          onClick={pressChannel}
        />
        <ZelvoInteractive
          ref={target}
          freezeFocus
          exitEdges={row === 0 ? towardsBar : undefined}
          hasTVPreferredFocus
          scrollOnFocus={false}
          activeOpacity={1}
          onFocusStateChanged={setHasFocus}
          onPress={press}
          style={styles.tiles}
          testID="epg_grid"
        >
          <GridLayer
            {...{positionX, positionY}}
            glides
            size={{width: gridWidth(), height: channels.length * epgItemHeight}}
            style={StyleSheet.absoluteFill}
          >
            {rows.map(renderRow)}
          </GridLayer>
        </ZelvoInteractive>
      </View>
      {renderVirtualChannelError()}
    </View>
  );
});
