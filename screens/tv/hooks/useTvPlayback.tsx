/*
 * Ties the hooks of a TV screen into one chain from the chosen media to the player. When the
 * played media or the focus changes, an effect calls requestTune, which comes back through
 * tunePlayedMedia, at once or after the popup, and ends in tune or scheduleTune. The player's
 * events flow the other way: updates change the shown event, a needed restart tunes again and
 * errors are handed to their recoveries. Refs hold the content location and the last seen media,
 * since these must outlast the render that brought them.
 */
import {useRef} from 'react';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {usePlayerErrorHandling} from '@/components/player/errors/usePlayerErrorHandling';
import {useFingerprintVisibilityTimer} from '@/components/player/hooks/useFingerprintVisibilityTimer';
import {
  PlayerLanguageController,
  type PlayerLanguageControllerHandle,
} from '@/components/player/languages/PlayerLanguageController';
import {usePlayerTuning} from '@/components/player/views/playerState';
import {useRecording} from '@/components/recording/useRecording';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useEventListener, useFunction, useIsScreenFocused} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {MediaUpdate} from '@/mw/playback/PlayerEvents';
import type {PlayerViews} from '@/platform/player/PlayerViews';
import {useEndOfContentHandler} from './timeShiftEnds';
import {TAG, useTvScreenParams} from './tvScreenParams';
import type {Channels} from './useChannels';
import {useCurrentMedia} from './useCurrentMedia';
import {useFastChannelPlaybackHandler} from './useFastChannelPlaybackHandler';
import {useGoToLivePopup} from './useGoToLivePopup';
import {useOverlayVisibility} from './useOverlayVisibility';
import {usePlayerControlsViewButtonsVisibility} from './usePlayerControlsViewButtonsVisibility';
import {usePlayerErrorHandlers} from './usePlayerErrorHandlers';
import {useReverseBingeWatching} from './useReverseBingeWatching';
import {useTune} from './useTune';
import {useTuneWithBookmark, type TunePlayedMedia} from './useTuneWithBookmark';
import {useTvPlayerControlsHandlers} from './useTvPlayerControlsHandlers';

interface Options extends Pick<Channels, 'channels' | 'loadingChannels'> {
  getPlayerView: () => PlayerViews;
  /** Holds the overlay. */
  modalVisible?: boolean;
  // Phones and tablets.
  floating?: boolean;
  isFullScreen?: boolean;
  /**
   * Holds back only the fingerprint timer here; the tuning effect does not look at it.
   */
  isPlaybackWanted?: boolean;
}

/** What the TV screens of all devices share: what plays and when it is tuned, errors, controls and popups. */
export function useTvPlayback({
  channels,
  loadingChannels,
  getPlayerView,
  modalVisible = false,
  floating = false,
  isFullScreen = false,
  isPlaybackWanted = true,
}: Options) {
  const {main} = mw.players;
  const {isScreenFocused} = useIsScreenFocused();
  // A floating picture goes on tuning and listening to the player although its screen has lost the
  // focus.
  const isActive = isScreenFocused || floating;
  const params = useTvScreenParams({logOnRefresh: true});
  const media = useCurrentMedia({channels, loadingChannels, offscreenPlaybackEnabled: floating});
  const {currentChannel, currentEvent, playedMedia, updateCurrentChannel, updateCurrentEvent, showEvent} =
    media;
  const {errorMessage, playbackError, clearPlaybackError} = usePlayerErrorHandling();
  const {tune, scheduleTune} = useTune({getPlayerView, onUnblocked: clearPlaybackError});
  const recording = useRecording(currentEvent);
  const reverseBinge = useReverseBingeWatching();
  const {showGoToLivePopup, renderGoToLivePopup} = useGoToLivePopup();
  const overlay = useOverlayVisibility({modalVisible});
  // Filled by the PlayerLanguageController among the popups below and read by the control
  // handlers, so the language buttons work only while the caller renders those popups.
  const languages = useRef<PlayerLanguageControllerHandle>(null);

  const {playerControlsViewButtonsVisibility: buttonsVisibility, onPlayerTracksChanged} =
    usePlayerControlsViewButtonsVisibility({...recording, currentEvent, isFullScreen});
  const handlers = useTvPlayerControlsHandlers({
    tune,
    currentEvent,
    showGoToLivePopup,
    updateCurrentChannel,
    updateCurrentEvent,
    playerLanguageController: languages,
    mayPause: buttonsVisibility.playback.pausePlay,
    recordHandler: recording.onPressRecordingButton,
    showOverlay: overlay.showOverlay,
    triggerReverseBingeOnNextTune: reverseBinge.triggerReverseBingeOnNextTune,
  });

  const {inEpgGap} = useFastChannelPlaybackHandler({
    channel: currentChannel,
    offscreenPlaybackEnabled: floating,
    tune,
  });
  const fingerprint = useFingerprintVisibilityTimer({
    active: !overlay.overlayVisible && !inEpgGap && isScreenFocused && isPlaybackWanted,
  });

  // The route forgets it as soon as the media is taken, long before a debounced tune or the viewer's answer.
  const contentLocation = useRef(params.contentLocation);

  // A scheduled reverse binge wins over the position: asked for 'beginning' while one is
  // scheduled, the tune carries reverseBinge and no position. The schedule is reset right here,
  // before a debounced tune has run, so it serves one tune only.
  const tunePlayedMedia: TunePlayedMedia = useFunction(({debounced = false, position} = {}) => {
    const start = reverseBinge.reverseBingeScheduled() ? {reverseBinge: true} : {position};
    reverseBinge.resetReverseBingeSchedule();
    const parameters = {...start, contentLocation: contentLocation.current};
    (debounced ? scheduleTune : tune)({media: playedMedia, params: {parameters}});
  });
  const bookmark = useTuneWithBookmark(playedMedia, tunePlayedMedia);

  // One effect for both causes: the focus and new media may come in the same render, and are then one tune.
  const lastSeen = useRef(playedMedia);
  useChangeEffect(() => {
    const isNew = playedMedia !== lastSeen.current;
    // Noted before the early returns, so media that came while the screen was inactive is not new
    // when the focus returns and has to pass the checks for a mere change of focus.
    lastSeen.current = playedMedia;
    if (!playedMedia || !isActive) return;
    if (!isNew) {
      // The focus can return with a route that asks for other media than what is still set here.
      // Tuning now would start the old one, so this is left to the change of media.
      const asked = params.channelId ?? params.eventId;
      if (asked && asked !== playedMedia.id) return;
      if (floating && main.isPlayerActive())
        return Log.info(TAG, 'Entered screen via floater, no need to retune.');
    }
    contentLocation.current = params.contentLocation;
    // The promise resolves once the tune has been handed on or the popup has opened, not when a
    // picture appears, and the timer is reset at that moment.
    void bookmark.requestTune(playedMedia, params.position).then(fingerprint.resetTimer);
  }, [playedMedia, isScreenFocused]);

  // With no current channel any event is accepted. Otherwise, when a zap from A to B is waiting,
  // an update with an event of A is dropped, so that it does not replace what is shown for B.
  const onMediaUpdate = (update: MediaUpdate | undefined) => {
    const event = update?.event;
    // While a zap waits, the channel before it still plays.
    if (event && (!currentChannel || event.channelId === currentChannel.id)) showEvent(event);
  };
  // Goes past tunePlayedMedia, so a restart opens no popup and leaves a scheduled reverse binge as
  // it is.
  const restart = () => tune({media: playedMedia, params: {restart: true}});
  useEventListener(PlayerEvent.PlaybackRestartIsNeeded, restart, main, isActive);
  useEventListener(PlayerEvent.MediaUpdate, onMediaUpdate, main, isActive);
  useEventListener(PlayerEvent.EndOfContent, useEndOfContentHandler(handlers).onEndOfContent, main, isActive);

  const recoveries = usePlayerErrorHandlers({channels, tuneChannel: updateCurrentChannel});
  // An error type without an entry in the recoveries is passed over here and shows only through
  // errorMessage and hasFailed.
  useChangeEffect(() => playbackError && recoveries[playbackError.type]?.(playbackError), [playbackError]);

  // The lock is judged by the event when one is known, and by the channel only without one.
  const lockedMedia = currentEvent ?? currentChannel;
  const isBlocked = useLock().isLocked(lockedMedia);
  // The hook stands first in the condition because it must run on each render; behind the && it
  // could be skipped, which breaks React's order of hooks. An undefined isAvailableByPolicy counts
  // as available.
  const isUnavailableByPolicy = !usePlayerTuning() && currentChannel?.isAvailableByPolicy === false;

  const popups = (
    <>
      {recording.renderRecordingPopups()}
      {renderGoToLivePopup()}
      {bookmark.renderContinueWatchingPopup()}
      <PlayerLanguageController ref={languages} player={main} onTracksChanged={onPlayerTracksChanged} />
    </>
  );

  return {
    ...media,
    ...overlay,
    params,
    buttonsVisibility,
    handlers,
    inEpgGap,
    isBlocked,
    isUnavailableByPolicy,
    tunePlayedMedia,
    popups,
    isFirstTune: bookmark.isFirstTune,
    hideContinueWatchingPopup: bookmark.hideContinueWatchingPopup,
    fingerprintVisible: fingerprint.visible,
    // The lock speaks for itself.
    errorMessage: isBlocked ? undefined : errorMessage,
    hasFailed: !!playbackError || isUnavailableByPolicy,
  };
}

export type TvPlayback = ReturnType<typeof useTvPlayback>;
