/*
 * Works out where the picture belongs and keeps the top-level portals in step. The location is
 * derived on each render from the route, the viewer's choice, the orientation and the floating
 * flag; an effect then holds the full-screen portal, shows the floater or hides the portal.
 * Collapsing sets the flag and leaves for home. The flag falls when the screen regains the focus,
 * when the floater is closed, or when another portal takes over while the screen is away.
 */
import {useState} from 'react';
import {ViewMode} from '@/components/kit/navigation/ViewMode';
import {TopLevelPortalEvent, TopLevelPortalManager, TopLevelPortalType} from '@/components/kit/portals';
import {getPlayerView} from '@/components/mediadetails/launcher/tvScreenHelpers';
import {PlayerViewLocation} from '@/components/mediadetails/launcher/tvScreenModes';
import {usePlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import {holdFullscreenPortal} from '@/components/player/fullScreen/holdFullscreenPortal';
import {attempt} from '@/components/player/hooks/transport';
import {Log} from '@/foundation/core/log';
import {
  useChangeEffect,
  useEventListener,
  useFunction,
  useIsScreenFocused,
  useLazyEffect,
  useNavigation,
  useScreenInfo,
  useUnmountEffect,
} from '@/foundation/hooks';
import {isPhone} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {TAG, useTvScreenParams, useUpdateTvScreenParams} from '@/screens/tv/hooks/tvScreenParams';
import {usePlayerViewReadyCallback} from '@/screens/tv/hooks/usePlayerViewReadyCallback';
import {useSupportedOrientation} from './useSupportedOrientation';

const {Embedded, Floating, Fullscreen} = PlayerViewLocation;

/** Where the picture of the TV screen is: above the lists, on the whole screen, or floating over other screens. */
export function usePlayerLocation() {
  const portals = TopLevelPortalManager.getInstance();
  const {main} = mw.players;
  const navigation = useNavigation();
  const {isScreenFocused} = useIsScreenFocused();
  const {isLandscape} = useScreenInfo().orientation;
  const params = useTvScreenParams();
  const {resetFullScreenParam} = useUpdateTvScreenParams(params);
  const {startPlayback} = usePlayerLauncher();
  const {changeOrientation, ...orientation} = useSupportedOrientation();
  const [floating, setFloating] = useState(false);
  // A browser does not turn when asked to, so the viewer's choice counts by itself, until the screen does turn.
  const [chosenFullScreen, setChosenFullScreen] = useState<boolean>();

  // The route's wish comes first, then the viewer's choice, then the orientation. A choice of
  // false counts too: on a landscape screen it gives an embedded picture, whereas undefined gives
  // full screen. Full screen wins over floating.
  const isFullScreen = !!params.fullScreen || (chosenFullScreen ?? isLandscape);
  const playerLocation = isFullScreen ? Fullscreen : floating ? Floating : Embedded;
  const playerView = getPlayerView(playerLocation);
  const isShown = isScreenFocused || floating;

  const setFullScreen = useFunction((isWanted: boolean) => {
    setChosenFullScreen(isWanted);
    changeOrientation(isWanted ? 'landscape' : 'portrait');
  });
  // In an upright browser a choice of true fills the screen. Once the screen turns to landscape
  // the choice is dropped and the orientation keeps it full, so turning back ends it.
  useChangeEffect(() => setChosenFullScreen(undefined), [isLandscape, isShown]);
  // Turns the route's wish into a choice and then clears it; left in the route, it would hold full
  // screen against any later choice or turn. The choice is set first, so the picture does not drop
  // out of full screen in between.
  useLazyEffect(() => {
    if (!params.fullScreen || !isScreenFocused) return;
    setFullScreen(true);
    resetFullScreenParam();
  }, [params.fullScreen, isScreenFocused]);

  const onFloaterTap = useFunction(() => {
    void startPlayback({
      tvScreenParams: {...params, viewMode: ViewMode.ChannelsGrid},
      contentLocation: ContentLocation.Zapper,
    });
  });
  // Also run on unmount while floating. The floater is gone at once, without waiting for the
  // player to stop.
  const onFloaterClose = useFunction(() => {
    portals.hideTopLevelPortal();
    setFloating(false);
    Log.info(TAG, 'onSwipeFloater: stop playback');
    void attempt('stop', main.stop());
  });
  const showFloater = () => portals.displayFloatingPortal(onFloaterTap, onFloaterClose);

  useLazyEffect(() => {
    if (!isShown) return undefined;
    // What this returns serves as the effect's cleanup, so the hold ends with the next change of
    // location or when the screen is no longer shown.
    if (playerLocation === Fullscreen) return holdFullscreenPortal();
    if (playerLocation === Floating) showFloater();
    else portals.hideTopLevelPortal();
    return undefined;
  }, [playerLocation, isShown]);

  // The floater and the full-screen portal of this screen are its own. Any other change while the
  // focus is elsewhere means that the floater has been replaced or hidden.
  const onPortalChange = (type: TopLevelPortalType) => {
    const isOwn =
      type === TopLevelPortalType.Floating || (type === TopLevelPortalType.Fullscreen && isFullScreen);
    if (!isOwn && !isScreenFocused) setFloating(false);
  };
  useEventListener(TopLevelPortalEvent.Change, onPortalChange, portals);
  useChangeEffect(() => isScreenFocused && setFloating(false), [isScreenFocused]);
  // The whole tree may go, for another language or a question: nothing plays on unseen.
  useUnmountEffect(() => floating && onFloaterClose());

  const onPlayerViewReady = usePlayerViewReadyCallback(playerView, floating);
  // Playback is restored in the view in which it was saved, which may be gone by now.
  const followView = () => main.getPlayerViewId() !== playerView && onPlayerViewReady();
  useEventListener(PlayerEvent.Initialize, followView, main, isScreenFocused);

  return {
    ...orientation,
    playerLocation,
    playerView,
    floating,
    isShown,
    isFullScreen,
    setFullScreen,
    onPlayerViewReady,
    collapse: useFunction(() => {
      // The flag counts only from the next render, and the effect that shows the floater runs
      // after that, too late for the navigation below; hence the direct call.
      setFloating(true);
      // Before home appears, which stops whatever does not float.
      showFloater();
      navigation?.navigate(AppRoutes.Home);
    }),
    showEpg: useFunction(() => {
      // Other devices open the guide as a screen of its own. A phone shows it as a mode of this
      // one, below the picture, so full screen has to end.
      if (!isPhone) return navigation?.navigate(AppRoutes.Epg, {contentLocation: ContentLocation.EPG});
      navigation?.setParams({viewMode: ViewMode.Epg});
      if (isFullScreen) setFullScreen(false);
    }),
  };
}

export type PlayerLocation = ReturnType<typeof usePlayerLocation>;
