/*
 * Joins TV playback to what a touch screen adds: collapsing the picture, full screen, casting and
 * navigation. useTvPlayback supplies the tuned media and learns through isPlaybackWanted whether
 * it should play. isCollapsed is the state behind that: changeCollapsed sets it together with the
 * player's keeper, while the effects on media, focus and cast connection set it directly. The
 * result spreads the playback's own members, with the touch handlers laid over its handlers.
 */
import {useContext, useMemo, useRef, useState} from 'react';
import {useLiveChromecast} from '@/components/chromecast/useLiveChromecast';
import {ChromecastContext} from '@/components/kit/contexts';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {rootNavigatorIncludesRoute} from '@/components/kit/navigation/rootNavigatorIncludesRoute';
import {useStableHandlers} from '@/components/player/hooks/useStableHandlers';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import type {TvBottomOverlayHandle} from '@/components/zapper/bottomOverlay/TvBottomOverlay';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent} from '@/foundation/domain/guards';
import {ChromecastConnectionState} from '@/foundation/domain/playback';
import {useChangeEffect, useFunction, useIsScreenFocused, useNavigation} from '@/foundation/hooks';
import {isPhone, isTablet} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {Channels} from '@/screens/tv/hooks/useChannels';
import {useDatePickerInfo} from '@/screens/tv/hooks/useDatePickerInfo';
import {useTvPlayback} from '@/screens/tv/hooks/useTvPlayback';
import type {PlayerLocation} from './usePlayerLocation';

const TAG = 'TvScreenPiccolo';

/** The TV screen under the finger: a picture that can be swiped away, turned, floated and cast. */
export function useTouchTv({channels, loadingChannels}: Channels, location: PlayerLocation) {
  const {floating, isFullScreen, setFullScreen} = location;
  const navigation = useNavigation();
  const {isScreenFocused, inFocusedNavigationContext} = useIsScreenFocused();
  const cast = useContext(ChromecastContext);
  const bottomOverlay = useRef<TvBottomOverlayHandle>(null);
  // Nothing plays here while the lists cover the picture.
  const [isCollapsed, setCollapsed] = useState(false);

  const getPlayerView = () => location.playerView;
  const tv = useTvPlayback({
    channels,
    loadingChannels,
    getPlayerView,
    floating,
    isFullScreen,
    isPlaybackWanted: !isCollapsed,
  });
  const {playedMedia, tunePlayedMedia} = tv;
  const days = useDatePickerInfo(tv);

  const changeCollapsed = useFunction((collapsed: boolean) => {
    // A repeated value must neither conceal the player twice nor tune again.
    if (collapsed === isCollapsed) return;
    setCollapsed(collapsed);
    tv.hideContinueWatchingPopup();
    const {keeper} = PlayerManager;
    // On the way back the keeper is first asked to reveal the player, and playedMedia is tuned
    // only if it could not. Outside the focused navigation context neither is tried, though
    // isCollapsed has changed by then.
    if (collapsed) keeper.conceal();
    else if (inFocusedNavigationContext && !keeper.reveal()) tunePlayedMedia();
  });
  // Entering full screen uncovers the picture; leaving it does not collapse anything.
  useChangeEffect(() => isFullScreen && changeCollapsed(false), [isFullScreen]);
  // Each of these is tuned.
  useChangeEffect(() => setCollapsed(cast.isChromecastConnected), [playedMedia, isScreenFocused]);

  const tuneChannel = useFunction(async (channel: ChannelObject) => {
    // Picking the channel that is already tuned may leave playedMedia as it is, and then the
    // effect above would not run to uncover the picture.
    if (channel === playedMedia) changeCollapsed(false);
    await tv.updateCurrentChannel(channel);
  });
  const tuneEvent = useFunction((event: EventObject) => {
    // A different event is tuned. The same one is uncovered if the lists hide it, and restarted if
    // it is already in view, so a second tap on an event starts it over.
    if (!event.equals(playedMedia)) {
      void tv.updateCurrentEvent(event);
    } else if (isCollapsed) {
      changeCollapsed(false);
    } else {
      tv.handlers.restartHandler?.();
    }
  });

  const {onCastPress, getRecentChromecastMedia} = useLiveChromecast(
    () => tunePlayedMedia({debounced: true}),
    inFocusedNavigationContext,
  );
  // Connecting only collapses the picture. Disconnecting uncovers it and tunes what was cast last,
  // by the path that fits a channel or an event.
  useChangeEffect(() => {
    setCollapsed(cast.isChromecastConnected);
    if (cast.isChromecastConnected) return;
    const media = getRecentChromecastMedia();
    if (isChannel(media)) {
      Log.info(TAG, 'Chromecast disconnected, restoring playback of channel');
      void tv.updateCurrentChannel(media);
    } else if (isEvent(media)) {
      Log.info(TAG, 'Chromecast disconnected, restoring playback of event');
      void tv.updateCurrentEvent(media);
    } else {
      Log.info(TAG, 'Chromecast disconnected, but recent media is neither channel nor event, ignoring');
    }
  }, [cast.isChromecastConnected]);

  // Nothing else on a tablet's full screen tells how to get on.
  const isNewVisit = useRef(true);
  useChangeEffect(() => {
    // The flag is tested before it is updated. With media tuned, the first focused run may show
    // the overlay and clears the flag, so a later change of media does not show it again; losing
    // focus or media raises the flag anew.
    if (isScreenFocused && isNewVisit.current && isTablet && isFullScreen) tv.showOverlay();
    isNewVisit.current = !isScreenFocused || !playedMedia;
  }, [playedMedia, isScreenFocused]);

  // These are spread after tv.handlers below and so win over handlers of the same name.
  const touchHandlers = useStableHandlers({
    fullScreenHandler: () => setFullScreen(true),
    fullScreenBackHandler: () => setFullScreen(false),
    collapseHandler: location.collapse,
    showEPGHandler: () => {
      // Only a phone has its own way to the guide; elsewhere the playback's handler is used, if
      // there is one.
      if (!isPhone) return tv.handlers.showEPGHandler?.();
      setFullScreen(false);
      bottomOverlay.current?.scrollToEpgPage();
      if (rootNavigatorIncludesRoute(navigation, AppRoutes.Epg)) navigation?.navigate(AppRoutes.Epg);
    },
    castHandler: () => {
      setFullScreen(false);
      // Every state other than Disconnected leads to the disconnect popup, not just an established
      // connection.
      if (cast.connectionState.current === ChromecastConnectionState.Disconnected) cast.showDeviceListPopup();
      else cast.showDisconnectPopup();
    },
  });

  return {
    ...tv,
    handlers: useMemo(() => ({...tv.handlers, ...touchHandlers}), [tv.handlers, touchHandlers]),
    days,
    bottomOverlay,
    isCollapsed,
    changeCollapsed,
    tuneChannel,
    tuneEvent,
    onCastPress,
    openEventDetail: useFunction((event: EventObject) =>
      openMediaDetails(navigation, event.id, event.getType(), ContentLocation.Zapper),
    ),
  };
}

export type TouchTv = ReturnType<typeof useTouchTv>;
