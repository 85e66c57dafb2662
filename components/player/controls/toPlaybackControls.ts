/*
 * Maps what the current playback permits to the player buttons that are shown, holding no state of
 * its own. An absent permission counts as refused, and a control not named here keeps its initial
 * visibility.
 */
import {isBigScreen, isMobile} from '@/foundation/platform';
import type {PlaybackLimitations} from '@/mw/playback/PlaybackLimitations';
import {initialPlaybackControlsVisibility, type PlaybackControlsVisibility} from './playerControls';

/** Fingers skip; the remote control winds, unless the progress bar can show where it goes. */
export function toPlaybackControls(
  limitations: PlaybackLimitations,
  {visualSeek, subtitles}: {visualSeek: boolean; subtitles: boolean},
): PlaybackControlsVisibility {
  const {allowSkipBackward: backward = false, allowSkipForward: forward = false} = limitations;
  // With allowSkipForward true and visualSeek true, a big screen still gets fastForward false,
  // because winds is false.
  const winds = isBigScreen && !visualSeek;
  return {
    ...initialPlaybackControlsVisibility,
    restart: limitations.allowRestart ?? false,
    fastBackwards: winds && backward,
    skipBack: isMobile && backward,
    pausePlay: limitations.allowPause ?? false,
    skipForward: isMobile && forward,
    fastForward: winds && forward,
    goToLive: limitations.allowGoToLive ?? false,
    goToPreviousEvent: limitations.allowGoToPreviousEvent ?? false,
    subtitles,
    adBreak: limitations.adBreak,
  };
}
