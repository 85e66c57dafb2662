/*
 * Joins the player's hooks into one full-screen view. The hooks for playback parameters, errors,
 * binge watching and the call to action each yield a piece of state; from these the component
 * works out whether the overlay is wanted and whether it is drawn, and passes the answer back to
 * the keys, the handlers and the call to action. The picture, the end poster, the overlay and the
 * call to action share one portal and one focus trap, while the popups are drawn beside it.
 * Playback itself is left to `useMediaPlayback`, which gets the view's ready signal from here.
 */
import {useEffect, useRef, useState} from 'react';
import {StyleSheet} from 'react-native';
import {InactivityPopup} from '@/components/inactivity/InactivityPopup';
import {FocusParent} from '@/components/kit/focus';
import {TopLevelPortalType, useAnyModalVisible} from '@/components/kit/portals';
import {usePlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import {usePlayerErrorHandling} from '@/components/player/errors/usePlayerErrorHandling';
import {
  useEnableFullScreenControlOnAppear,
  useFullScreenControl,
} from '@/components/player/fullScreen/FullScreenControl';
import {holdFullscreenPortal} from '@/components/player/fullScreen/holdFullscreenPortal';
import {ScreenPortal} from '@/components/player/fullScreen/ScreenPortal';
import {useFingerprintVisibilityTimer} from '@/components/player/hooks/useFingerprintVisibilityTimer';
import {usePlaybackAbilities} from '@/components/player/hooks/usePlaybackAbilities';
import {usePlaybackParameters} from '@/components/player/hooks/usePlaybackParameters';
import {
  PlayerLanguageController,
  type PlayerLanguageControllerHandle,
} from '@/components/player/languages/PlayerLanguageController';
import {DefaultPlayerView} from '@/components/player/views/DefaultPlayerView';
import {RcuPressReporter} from '@/components/player/views/RcuPressReporter';
import {OrientationHandler} from '@/components/screen/OrientationHandler';
import {isFullScreenModeSupported} from '@/foundation/domain/isFullScreenModeSupported';
import {useEventListener, useLazyEffect} from '@/foundation/hooks';
import {isDesktopBrowser, isMobile} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import type {StartPlace} from '@/mw/playback/PlaybackParameters';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {useCtaOverlay, type useInterruption} from './cta/useCtaOverlay';
import {EndPoster} from './EndPoster';
import {MediaOverlay} from './overlay/MediaOverlay';
import {toMedia, type PlayerSource} from './PlayerSource';
import {useBingeControls} from './series/useBingeControls';
import {useLiveEventPlayback} from './useLiveEventPlayback';
import {useMediaOverlayVisibility} from './useMediaOverlayVisibility';
import {useMediaPlayback} from './useMediaPlayback';
import {useMediaPlayerHandlers} from './useMediaPlayerHandlers';
import {useMediaPlayerKeys} from './useMediaPlayerKeys';
import {useMoreActions} from './useMoreActions';

interface Props {
  source: PlayerSource;
  /**
   * Handed on uncalled to `useMediaPlayback`, which gets the function and not a position.
   */
  getStartPosition: () => StartPlace;
  contentLocation: ContentLocation | undefined;
  interruption: ReturnType<typeof useInterruption>;
  /** Asks once for the browser's full screen. */
  fullScreen: boolean | undefined;
  /**
   * Called right after the full screen has been asked for. `fullScreen` is a prop and is not
   * cleared here.
   */
  onScreenModeAdjusted: () => void;
}

/** Plays its source over the whole application, for as long as it is mounted. */
export function MediaPlayer({
  source,
  getStartPosition,
  contentLocation,
  interruption,
  fullScreen,
  onScreenModeAdjusted,
}: Props) {
  const {main} = mw.players;
  // Undefined for a download, so the hooks below must take a missing item, and no end poster is
  // drawn then.
  const media = toMedia(source);
  const languages = useRef<PlayerLanguageControllerHandle>(null);
  const [isChoosingLanguage, setChoosingLanguage] = useState(false);
  const [isProgressBarHeld, setProgressBarHeld] = useState(false);
  const {paused, rewindDirection, refreshPaused} = usePlaybackParameters();
  const abilities = usePlaybackAbilities();
  const {playbackError, clearPlaybackError, errorMessage} = usePlayerErrorHandling();
  // One launcher serves both the overlay and the call to action; what it has to draw itself is
  // rendered below, outside the portal.
  const {startPlayback, renderPlayerLauncherComponent} = usePlayerLauncher({shouldReplaceMediaPlayer: true});
  const binge = useBingeControls(media);
  const liveEvent = useLiveEventPlayback(media);

  // Pause, rewinding, the language popup and a held progress bar are joined into one flag, so the
  // end of one of them does not clear it while another lasts.
  const {isRequested, show, hide} = useMediaOverlayVisibility(
    paused || !!rewindDirection || isChoosingLanguage || isProgressBarHeld,
  );
  const isModalVisible = useAnyModalVisible();
  // `isShown` is what was asked for, and the keys and handlers go by it; `isVisible` is what is
  // drawn. With a modal open over bare video the first is false and the second true.
  const isShown = isRequested || binge.bingeActive;
  // After an error only the back button is left of the overlay: it stays.
  const isVisible = isShown || isModalVisible || !!playbackError;
  // Brings the overlay up when the main player reports a rewind, whatever started it.
  useEventListener(PlayerEvent.Rewinding, show, main);

  const {share, openMoreActions, moreActionsPopup} = useMoreActions(media, contentLocation);
  const handlers = useMediaPlayerHandlers({
    languages,
    isOverlayShown: isShown,
    showOverlay: show,
    refreshPaused,
    openMoreActions,
    share,
  });
  // With a remote control the tile can take focus only while the overlay is out of sight, or the
  // two would compete for the keys. Phones, tablets and desktop browsers have no such limit.
  const cta = useCtaOverlay({
    media,
    interruption,
    startPlayback,
    contentLocation,
    showPlayerOverlay: show,
    bingeActive: binge.bingeActive,
    backgroundVisible: !isVisible,
    focusable: isMobile || isDesktopBrowser || !isVisible,
  });
  // After an error the overlay is drawn but the keys are told that it is not shown, since its
  // usual controls are gone.
  const {focusProgressBarOnAppear} = useMediaPlayerKeys({
    handlers,
    overlay: {isShown: isShown && !playbackError, show, hide},
    isModalVisible,
    paused,
    binge,
    cta,
  });
  // Runs only while nothing of the overlay is drawn.
  const fingerprint = useFingerprintVisibilityTimer({active: !isVisible});

  // Passed as the effect itself: React calls it on mount and calls what it returns, if that is a
  // function, on unmount.
  useEffect(holdFullscreenPortal, []);
  const playback = useMediaPlayback({
    source,
    getStartPosition,
    contentLocation,
    beforeStart: clearPlaybackError,
    refreshPaused,
  });

  useEnableFullScreenControlOnAppear();
  // The control is enabled only a render after this screen has come.
  const mayAdjustScreen = useFullScreenControl().enabled || !isFullScreenModeSupported;
  // Does nothing until both values are true, and so lists both. If `fullScreen` is set while the
  // control is still disabled, the effect returns early and runs again once the control is
  // enabled.
  useLazyEffect(() => {
    if (!fullScreen || !mayAdjustScreen) return;
    handlers.fullScreenHandler();
    onScreenModeAdjusted();
  }, [fullScreen, mayAdjustScreen]);

  // Decides the drawing order, as a later sibling lies on top. In a desktop browser the tile is
  // above the overlay; on phones and tablets it is above only while the overlay is hidden;
  // elsewhere it stays below.
  const isCtaOnTop = isDesktopBrowser || (isMobile && !isVisible);

  // The overlay is keyed by the source's id, so another source mounts a new overlay and no state
  // of the old one is carried over.
  return (
    <>
      {playback.isViewReady && <OrientationHandler allowedOrientations="landscape" />}
      <ScreenPortal name={TopLevelPortalType.Fullscreen}>
        <FocusParent debugName="MediaPlayer" trapFocus style={StyleSheet.absoluteFill} testID="media_player">
          <DefaultPlayerView
            debugName="MediaPlayer"
            type={PlayerViews.Fullscreen}
            onReady={playback.onViewReady}
            error={errorMessage}
            fingerprintVisible={fingerprint.visible}
            style={StyleSheet.absoluteFill}
          />
          {media && playback.hasEnded && <EndPoster media={media} />}
          {!isCtaOnTop && cta.renderCtaOverlay()}
          <MediaOverlay
            key={source.id}
            {...{source, abilities, paused, rewindDirection, contentLocation, startPlayback, handlers, binge}}
            {...{isProgressBarHeld, focusProgressBarOnAppear}}
            visible={isVisible}
            shouldTakeFocus={!isModalVisible && (isVisible || !cta.ctaOverlayVisible)}
            show={show}
            hide={hide}
            ctaPlaybackRunning={cta.ctaPlaybackRunning}
            playbackError={!!playbackError}
            onProgressBarHoldChange={setProgressBarHeld}
          />
          {isCtaOnTop && cta.renderCtaOverlay()}
        </FocusParent>
      </ScreenPortal>
      {liveEvent.renderWaitForLiveEventOverlay()}
      {moreActionsPopup}
      {renderPlayerLauncherComponent()}
      <PlayerLanguageController
        ref={languages}
        player={main}
        onTracksChanged={abilities.onTracksChanged}
        onPopupVisibleChanged={setChoosingLanguage}
      />
      <RcuPressReporter />
      {liveEvent.renderEarlyEndLiveEventOverlay()}
      <InactivityPopup />
    </>
  );
}
