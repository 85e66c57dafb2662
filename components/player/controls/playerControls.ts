/*
 * Defines what the player controls are told: which buttons to show and what each of them does. A
 * player screen passes both as PlayerControlsProps, and the same props go down through the views
 * to the single groups of buttons. Visibility and handlers are independent of each other, so a
 * button can be visible without a handler unless the component that draws it checks for both.
 */
import {isDesktopBrowser} from '@/foundation/platform';
import type {RecordingButtonState} from '@/components/recording/RecordingButtonState';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {PlaybackLimitations} from '@/mw/playback/PlaybackLimitations';

export interface PlaybackControlsVisibility extends Pick<PlaybackLimitations, 'adBreak' | 'adBreaksRanges'> {
  restart: boolean;
  fastBackwards: boolean;
  skipBack: boolean;
  pausePlay: boolean;
  skipForward: boolean;
  fastForward: boolean;
  goToLive: boolean;
  subtitles: boolean;
  volume: boolean;
  goToPreviousEvent: boolean;
}

/**
 * The state before anything is known of a stream. Volume is the exception, as it depends on the
 * platform and not on the stream. Spread this object to switch on single controls.
 */
export const initialPlaybackControlsVisibility: PlaybackControlsVisibility = {
  restart: false,
  fastBackwards: false,
  skipBack: false,
  pausePlay: false,
  skipForward: false,
  fastForward: false,
  goToLive: false,
  subtitles: false,
  volume: isDesktopBrowser,
  goToPreviousEvent: false,
};

/** Which controls a player shows; what is left out is not shown. */
export interface PlayerControlsViewButtonsVisibility {
  playback: PlaybackControlsVisibility;
  collapse?: boolean;
  episodes?: boolean;
  /**
   * Selects the icon as well; null or undefined means that there is no record button.
   */
  recordingButtonState?: RecordingButtonState | null | undefined;
  recordingStateLoading?: boolean | undefined;
  channelList?: boolean;
  chromecast?: boolean;
  /** More actions. */
  options?: boolean;
  fullscreen?: boolean;
  backFromFullscreen?: boolean;
  shareMedia?: boolean;
  showEPG?: boolean;
  moreInfo?: boolean;
  /** An offer in place of play and pause, for a pay-per-view programme that has not been bought. */
  ppvMoreInfo?: boolean;
  prevEpisode?: boolean;
  nextEpisode?: boolean;
}

/**
 * Commands without arguments. They share one type, so a handler that takes an argument has to be
 * declared separately in PlayerControlsHandlers.
 */
type Command =
  | 'skipBackHandler'
  | 'skipForwardHandler'
  | 'fastBackwardsHandler'
  | 'fastForwardHandler'
  | 'playPauseHandler'
  | 'restartHandler'
  | 'subtitleHandler'
  | 'toggleCCHandler'
  | 'setNextAudioTrackHandler'
  | 'recordHandler'
  | 'moreInfoHandler'
  | 'episodesHandler'
  | 'channelListHandler'
  | 'shareMediaHandler'
  | 'showEPGHandler'
  | 'castHandler'
  | 'toggleHandler'
  | 'collapseHandler'
  | 'fullScreenHandler'
  | 'fullScreenBackHandler'
  | 'mutePlayerHandler'
  | 'goToPreviousEvent';

/** What each control does. */
export interface PlayerControlsHandlers extends Partial<Record<Command, (() => void) | undefined>> {
  /**
   * Not to be passed directly as a press handler, whose own argument could end up as askFirst; the
   * buttons wrap it and pass true.
   */
  goToLiveHandler?: ((askFirst?: boolean) => void) | undefined;
  goToMedia?: ((media: MediaObject) => void) | undefined;
}

export interface PlayerControlsProps {
  buttonsVisibility: PlayerControlsViewButtonsVisibility;
  handlers: PlayerControlsHandlers;
  /** Disables what needs a playing stream. */
  playbackError?: boolean | undefined;
}
