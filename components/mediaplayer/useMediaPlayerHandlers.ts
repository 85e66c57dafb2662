/*
 * Turns presses in the media player into commands for the main player, the cast context, the
 * language popup and the full-screen control. Skipping, winding, restarting and play/pause first
 * go through afterTunes, so that they act on the playback that results from pending tunes. Restart
 * and play/pause then pass through orAgain, which starts ended media anew instead of running the
 * command. Handlers wrapped in showing bring up the overlay before anything else happens. The
 * whole set is returned through useStableHandlers.
 */
import {useContext, type RefObject} from 'react';
import {ChromecastContext} from '@/components/kit/contexts';
import {toggleMainPlayerMute} from '@/components/player/controls/toggleMainPlayerMute';
import {useFullScreenControl} from '@/components/player/fullScreen/FullScreenControl';
import {attempt, skip, togglePause, wind} from '@/components/player/hooks/transport';
import {useStableHandlers} from '@/components/player/hooks/useStableHandlers';
import type {PlayerLanguageControllerHandle} from '@/components/player/languages/PlayerLanguageController';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {ChromecastConnectionState} from '@/foundation/domain/playback';
import {useNavigation, useSafeAwait} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {PlayerUIEvent} from '@/mw/playback/PlayerUIEvent';
import {RewindDirection} from '@/mw/playback/rewinder/RewindDirection';
import {reportingManagers} from '@/mw/reporting/reportingManagers';

interface Options {
  languages: RefObject<PlayerLanguageControllerHandle | null>;
  isOverlayShown: boolean;
  showOverlay: () => void;
  refreshPaused: () => void;
  openMoreActions: () => void;
  share: () => void;
}

/** What the controls of the media player do. */
export function useMediaPlayerHandlers({
  languages,
  isOverlayShown,
  showOverlay,
  refreshPaused,
  openMoreActions,
  share,
}: Options) {
  const {main} = mw.players;
  const navigation = useNavigation();
  const cast = useContext(ChromecastContext);
  const {enterFullScreenMode, exitFullScreenMode} = useFullScreenControl();
  const safeAwait = useSafeAwait();

  // A key pressed while playback is being restored acts on what comes of that.
  const afterTunes = (command: () => unknown) => safeAwait(PlayerManager.awaitPendingTunes()).then(command);
  /** What was over when the background closed it begins again. */
  const orAgain = (command: () => unknown) => () => {
    // The wish is read when the command runs, after the wait in afterTunes, and so reflects what
    // the restored playback has become. The command runs as usual without a wish, with one that
    // has not ended, or while the player is active.
    const {wish} = main;
    if (!wish?.hasEnded || main.isPlayerActive()) return command();
    // The fresh start replaces the command. A play press on ended media begins it at the beginning
    // with a playRate of 1 and does not toggle pause on top of that.
    return attempt('start again', main.start(wish.viewId, wish.source, {playRate: 1, position: 'beginning'}));
  };
  // The overlay appears at once, even when the command still has to wait for pending tunes. The
  // result of the command is dropped, so callers cannot await it.
  const showing = (command: () => unknown) => () => {
    showOverlay();
    void command();
  };

  // The sign gives the direction: with a playbackSkip of 10, back skips by -10 and forward by 10.
  // The same signed number goes to reporting and to skip.
  const skipOneStep = (sign: 1 | -1) => {
    // A hidden overlay stays hidden while skipping; showOverlay is called only if the overlay is
    // already up.
    if (isOverlayShown) showOverlay();
    return afterTunes(() => {
      const seconds = sign * mw.configuration.playbackSkip;
      reportingManagers()?.handleUIEvent(PlayerUIEvent.Skip, seconds);
      return skip(seconds);
    });
  };

  // Position and media are read from the main player before goBack leaves the screen, and a
  // missing position counts as 0. The connection state is read from its ref at the time of the
  // press: Disconnected leads to the list of devices, every other state to the disconnect popup.
  const handOverToCast = () => {
    const {position = 0} = main.getParameters();
    // The launcher has not seen what was opened by a link.
    cast.setMediaContext(main.getCurrentMedia());
    navigation?.goBack();
    cast.castAfterConnecting(position);
    if (cast.connectionState.current === ChromecastConnectionState.Disconnected) cast.showDeviceListPopup();
    else cast.showDisconnectPopup();
  };

  // The mode changes first and is reported afterwards, so an exception in the change leaves no
  // event behind.
  const changeScreenMode = (change: () => void, event: PlayerUIEvent) => {
    change();
    reportingManagers()?.handleUIEvent(event);
  };

  // Restart does nothing at position 0 or without a position, unless orAgain has ended media to
  // start again. Play/pause calls refreshPaused only after the toggle or the new start has
  // resolved, so that the paused state is not read too early.
  return useStableHandlers({
    restartHandler: showing(() =>
      afterTunes(orAgain(() => main.getParameters().position && attempt('restartHandler', main.restart()))),
    ),
    skipBackHandler: () => skipOneStep(-1),
    skipForwardHandler: () => skipOneStep(1),
    fastBackwardsHandler: () => afterTunes(() => wind(RewindDirection.FastBackwards)),
    fastForwardHandler: () => afterTunes(() => wind(RewindDirection.FastForward)),
    playPauseHandler: showing(() => afterTunes(orAgain(togglePause)).then(refreshPaused)),
    subtitleHandler: showing(() => languages.current?.showLanguageSelectionPopup()),
    // The ref may be empty, in which case the optional call lets the press pass without effect.
    toggleCCHandler: () => languages.current?.toggleCC(),
    setNextAudioTrackHandler: () => languages.current?.setNextAudioTrack(),
    castHandler: showing(handOverToCast),
    toggleHandler: showing(openMoreActions),
    fullScreenHandler: showing(() => changeScreenMode(enterFullScreenMode, PlayerUIEvent.PlayerExtend)),
    fullScreenBackHandler: showing(() => changeScreenMode(exitFullScreenMode, PlayerUIEvent.PlayerCollapse)),
    mutePlayerHandler: showing(toggleMainPlayerMute),
    shareMediaHandler: share,
  });
}
