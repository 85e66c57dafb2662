/*
 * Lays out the guide for keys and pointer: the event details on top, the bar under them and the
 * grid in the remaining height. Focus on a tile chooses the channel and event that the details
 * show, while the grid reports its visible date and whether the go-to-now button is due, which the
 * bar draws. In the other direction the bar, the channel number input and the page keys move the
 * grid through its handle, which is null until the grid is mounted.
 */
import {memo, useMemo, useState} from 'react';
import {channelNameMarginLeft} from '@/components/epg/grid/channelColumnSizes';
import {EpgGridGrosso} from '@/components/epg/grid/keys/EpgGridGrosso';
import {BackTip} from '@/components/epg/header/BackTip';
import {EpgDetailsGrosso, infoContainerHeight} from '@/components/epg/header/EpgDetailsGrosso';
import {EmptyChannelListPopup} from '@/components/epg/shared/EmptyChannelListPopup';
import type {EpgGridGrossoHandle} from '@/components/epg/shared/EpgGridHandle';
import {onPipPlayerViewReady} from '@/components/epg/shared/pipPlayerView';
import {PointerOnlyContent} from '@/components/epg/shared/PointerOnlyContent';
import {usePipPlayerVisibility} from '@/components/epg/shared/usePipPlayerVisibility';
import {InactivityPopup} from '@/components/inactivity/InactivityPopup';
import {useInactivityListener} from '@/components/inactivity/useInactivityListener';
import {ScrollDirection} from '@/components/kit/animation';
import {FocusParent, useNativeActionListener, type FocusParentHandle} from '@/components/kit/focus';
import {useAnyModalVisible} from '@/components/kit/portals';
import {createStyles} from '@/components/kit/styling';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {Log} from '@/foundation/core/log';
import {
  useFunction,
  useLazyEffect,
  useNavigation,
  useNavigationFocusState,
  useScreenInfo,
} from '@/foundation/hooks';
import {NavigationFocusState} from '@/foundation/hooks/screenFocus';
import {NativeActions} from '@/foundation/nativeActions';
import {isPiGOnEpgEnabled} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {isOnAir} from '@/mw/catalog/endOnAir';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {barHeight, EpgBarGrosso} from './EpgBarGrosso';
import type {EpgBodyProps} from './EpgBodyProps';
import {usePlayingChannel} from './usePlayingChannel';
import {useSelectedEvent} from './useSelectedEvent';

const TAG = 'EpgScreenGrosso';
const styles = createStyles({body: {flex: 1}, header: {paddingStart: channelNameMarginLeft}});

/**
 * Loaded on demand, as it is drawn only within pointer-only content and after the grid has handed
 * over its handle.
 */
const EpgNavigator = loadOnDemand(
  async () => (await import('@/components/epg/navigator/EpgNavigator')).EpgNavigator,
);
/**
 * Built once outside the component, so each render passes the same element and React can skip it.
 */
const backTip = (
  <PointerOnlyContent>
    <BackTip />
  </PointerOnlyContent>
);

/** Keeps live television in the header's window while the guide is in front. */
function useGuidePlayer(channels: readonly ChannelObject[], focusState: NavigationFocusState) {
  const {tunePip, ...blocking} = usePipPlayerVisibility(TAG);
  const isBlocked = blocking.isPlayerBlockedByParentalControl || blocking.isPlayerBlockedByPpv;
  // Tunes again when the focus returns, the channels change or a block is lifted. While parental
  // control or pay-per-view blocks the player, or another screen has the focus, nothing is tuned.
  useLazyEffect(() => {
    if (isPiGOnEpgEnabled && !isBlocked && focusState === NavigationFocusState.IsFocused)
      tunePip({playerView: PlayerViews.Epg});
  }, [focusState, channels, isBlocked]);
  // The caller spreads this over the details header. Tuning stays in here, so the header learns
  // the blocks but cannot change the channel through it.
  return {
    ...blocking,
    playerType: PlayerViews.Epg,
    onPipPlayerViewReady: useFunction(
      () => void onPipPlayerViewReady('epgEmbedded', focusState, 'EpgScreen'),
    ),
  };
}

export const EpgScreenGrosso = memo(function EpgScreenGrosso({
  channels,
  requestedEvent,
  onChannelPress,
  openMenuPopup,
  onRecordButtonPressed,
  onInfoButtonPressed,
}: EpgBodyProps) {
  const navigation = useNavigation();
  const focusState = useNavigationFocusState();
  const isModalVisible = useAnyModalVisible();
  const {width, height} = useScreenInfo().size;
  // The height left for the grid: if header and bar took 480 of 1080, it would get 600. Memoized
  // so that the grid receives the same object until the window changes its size.
  const epgSize = useMemo(() => ({width, height: height - infoContainerHeight - barHeight}), [width, height]);
  // State and not a ref, because the arrival of the handle must cause a render: a waiting event is
  // then scrolled to and the pointer navigator appears.
  const [grid, setGrid] = useState<EpgGridGrossoHandle | null>(null);
  const [gridArea, setGridArea] = useState<FocusParentHandle>();
  const [visibleDate, setVisibleDate] = useState<Date>();
  const [showsGoToNow, setShowsGoToNow] = useState(false);
  const [isTyping, setTyping] = useState(false);

  const currentChannel = usePlayingChannel(channels, grid);
  // Until a tile has given a channel, the details fall back to the current one.
  const {channel = currentChannel, event, onTileFocus, withFocusedEvent} = useSelectedEvent();
  const player = useGuidePlayer(channels, focusState);
  // Depends on both, since either can come last: the event has to be read from the catalog, and
  // the grid has to be mounted.
  useLazyEffect(() => requestedEvent && grid?.scrollToEvent(requestedEvent), [requestedEvent, grid]);

  // While a modal is open these keys must not scroll or record in the guide behind it.
  const keys = {active: !isModalVisible};
  useNativeActionListener(NativeActions.PageUp, () => grid?.scrollByPage(ScrollDirection.Vertical, -1), keys);
  useNativeActionListener(
    NativeActions.PageDown,
    () => grid?.scrollByPage(ScrollDirection.Vertical, 1),
    keys,
  );
  useNativeActionListener(NativeActions.Record, () => void withFocusedEvent(onRecordButtonPressed), keys);
  // Bound to the focus, so that a guide lying behind another screen does not send the viewer home.
  useInactivityListener(() => {
    Log.info(TAG, 'User inactive, navigating to home screen...');
    navigation?.navigate(AppRoutes.Home);
  }, focusState === NavigationFocusState.IsFocused);

  // A running event starts at once only where the configuration asks for it. Otherwise it opens
  // the menu, just as a past or coming event does.
  const onEventPress = useFunction((pressed: EventObject) => {
    if (mw.configuration.epgStartLiveEventOnPress && isOnAir(pressed)) onChannelPress(pressed.channelId);
    else void withFocusedEvent(openMenuPopup);
  });
  const onInfo = useFunction(() => void withFocusedEvent(onInfoButtonPressed));
  // These may be called before the grid is there; without a handle they do nothing.
  const scrollToChannel = useFunction((chosen: ChannelObject) => grid?.scrollToChannel(chosen));
  const scrollToDay = useFunction((day: Date) => grid?.scrollToDay(day));
  const focusGrid = useFunction(() => gridArea?.focus());
  const goToNow = useFunction(() => {
    grid?.scrollToNow();
    // Its button is about to vanish.
    focusGrid();
  });

  // The grid waits for a current channel. Until then its handle and the visible date stay unset,
  // so the bar shows a loading button in place of the date and the navigator is absent.
  return (
    <FocusParent enterStrategy="byPriority" style={styles.body} debugName="EpgScreen" testID="screen_epg">
      <EpgDetailsGrosso
        {...player}
        {...{channel, channels}}
        currentEvent={event}
        channelNumberInputActive={isTyping}
        setChannelNumberInputActive={setTyping}
        onChannelNumberInput={scrollToChannel}
        containerStyle={styles.header}
      >
        {backTip}
      </EpgDetailsGrosso>
      <EpgBarGrosso
        {...{visibleDate, showsGoToNow}}
        onDayChosen={scrollToDay}
        onGoToNow={goToNow}
        onFocusOrphaned={focusGrid}
      />
      <FocusParent focusPriority={1} onReady={setGridArea} debugName="EpgScreen.grid">
        {currentChannel && (
          <EpgGridGrosso
            ref={setGrid}
            {...{epgSize, channels, currentChannel, onTileFocus, onEventPress, onChannelPress}}
            navigationDisabled={isModalVisible}
            pressDisabled={isTyping}
            onInfoButtonPressed={onInfo}
            onEpgGridVisibleTime={setVisibleDate}
            onVisibilityGoToNowButtonChanged={setShowsGoToNow}
          />
        )}
      </FocusParent>
      <InactivityPopup />
      <EmptyChannelListPopup channels={channels} />
      <PointerOnlyContent>
        {grid && <EpgNavigator scrollByPage={grid.scrollByPage} scrollToNow={grid.scrollToNow} />}
      </PointerOnlyContent>
    </FocusParent>
  );
});
