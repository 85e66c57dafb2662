/*
 * Turns presses on the TV controls into player commands, changes of media and navigation. The
 * transport handlers read what plays from the main player at the moment of the press, not from a
 * render. Restarting a channel and going to the previous event may wait for the catalogue, and
 * then check that the same media still plays before they hand the result to updateCurrentEvent.
 * Going live is a shared end point: a forward skip that reaches live and goToMedia without an
 * event both lead there.
 */
import type {RefObject} from 'react';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {isLivePosition} from '@/components/mediadetails/launcher/tvScreenHelpers';
import type {PlayerControlsHandlers} from '@/components/player/controls/playerControls';
import {toggleMainPlayerMute} from '@/components/player/controls/toggleMainPlayerMute';
import {useFullScreenControl} from '@/components/player/fullScreen/FullScreenControl';
import {leaveBuffer, skip, togglePause, wind} from '@/components/player/hooks/transport';
import {useStableHandlers} from '@/components/player/hooks/useStableHandlers';
import type {PlayerLanguageControllerHandle} from '@/components/player/languages/PlayerLanguageController';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent} from '@/foundation/domain/guards';
import {ContentType} from '@/foundation/domain/mediaKinds';
import {useNavigation, useSafeAwait} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {RewindDirection} from '@/mw/playback/rewinder/RewindDirection';
import {TAG} from './tvScreenParams';
import {findCurrentEvent} from './useCurrentMedia';
import type {Tune} from './useTune';

interface Options {
  tune: Tune;
  playerLanguageController: RefObject<PlayerLanguageControllerHandle | null>;
  mayPause: boolean;
  currentEvent: EventObject | undefined;
  recordHandler: () => void;
  /** Resolves to whether the viewer agrees. */
  showGoToLivePopup: () => Promise<boolean>;
  updateCurrentChannel: (channel: ChannelObject) => Promise<void>;
  /** Asks for the PIN first; `beforePlay` runs only when it is given. */
  updateCurrentEvent: (event: EventObject, beforePlay?: () => void) => void;
  showOverlay: () => void;
  triggerReverseBingeOnNextTune: () => void;
}

/** What the controls of the TV screen do on every device. */
export function useTvPlayerControlsHandlers(options: Options): PlayerControlsHandlers {
  const {playerLanguageController: languages, updateCurrentEvent, showOverlay} = options;
  const {main} = mw.players;
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const {enterFullScreenMode, exitFullScreenMode} = useFullScreenControl();
  // Asked after a wait, to drop an answer that belongs to media the viewer has left. The
  // comparison goes through equals, so another object for the same media still matches.
  const isStillPlaying = (media: MediaObject) => media.equals(main.getCurrentMedia());

  const goToLive = async (askFirst?: boolean) => {
    if (askFirst && !(await options.showGoToLivePopup())) return;
    // If leaveBuffer reports true, nothing is left to do. Otherwise only time-shifted content
    // needs more: its event leads to the channel, which then becomes the current one.
    if (leaveBuffer() || main.contentType !== ContentType.TSTV) return;
    const event = main.getCurrentMedia();
    if (!isEvent(event)) return Log.error(TAG, 'Cannot go to live - Current media is not an event');
    const channel = mw.catalog.getChannelById(event.channelId);
    if (!channel) return Log.error(TAG, 'Cannot go to live - Failed to find a channel for event');
    await options.updateCurrentChannel(channel);
  };

  // An event is opened itself. For anything else the argument is not used further, as goToLive
  // starts from the media in the player.
  const goToMedia = (media: MediaObject) => {
    Log.info(TAG, isEvent(media) ? 'goToMedia: set media' : 'goToMedia: media not event - going to live');
    return isEvent(media) ? updateCurrentEvent(media) : goToLive();
  };

  const skipOneStep = (sign: 1 | -1) => {
    // The first configured step counts, and playbackSkip steps in only when the list is empty.
    // With a first step of 10, back gives -10 and forward 10.
    const offset = sign * (mw.configuration.playbackRewindSkips[0] ?? mw.configuration.playbackSkip);
    const {position, endPosition = 0, ad} = main.getParameters();
    if (position === undefined) return Log.warn(TAG, 'skipHandler: Cannot skip - no player position');
    const event = main.getCurrentMedia();
    const isTimeShifted = main.contentType === ContentType.TSTV && isEvent(event);
    // Only a forward skip in a time-shifted event can end in live: at position 95 with an offset
    // of 10, it is 105 that is tested against the end. Going live instead keeps the skip from
    // aiming past what has been broadcast.
    if (
      offset > 0 &&
      isTimeShifted &&
      isLivePosition({event, position: position + offset, endPosition, ad: !!ad})
    ) {
      return goToLive();
    }
    showOverlay();
    return skip(offset);
  };

  const restart = async () => {
    const media = main.getCurrentMedia();
    if (!media) return Log.warn(TAG, 'Could not restart - Current media is null');
    // An event or other media restarts as it is, through the restart flag. A channel has no
    // beginning to return to, so the event on it is looked up and opened instead.
    if (!isChannel(media)) return options.tune({media, params: {restart: true}});
    try {
      const {currentEvent} = options;
      // Watched later than it was on air, it is not what the guide has for now.
      const isWatched = currentEvent?.channelId === media.id;
      const event = isWatched ? currentEvent : await safeAwait(mw.catalog.getCurrentEvent(media));
      if (isStillPlaying(media)) updateCurrentEvent(event);
    } catch (error) {
      Log.error(TAG, `Error getting current event of channel ${media}`, error);
    }
  };

  const goToPreviousEvent = async () => {
    const event = main.getCurrentMedia();
    if (!isEvent(event)) return;
    try {
      const previous = await safeAwait(mw.catalog.getPreviousEvent(event));
      // The reverse binge is scheduled in beforePlay, thus after the PIN. Scheduled earlier, it
      // would survive a refused PIN and be used up by some unrelated tune.
      if (isStillPlaying(event)) updateCurrentEvent(previous, options.triggerReverseBingeOnNextTune);
    } catch (error) {
      Log.error(TAG, 'Could not load previous event:', error);
    }
  };

  const openDetails = async () => {
    const media = main.getCurrentMedia();
    // The event known to the screen comes first; without it a channel is looked up and other media
    // is taken as it is. If that gives no event, nothing opens.
    const event =
      options.currentEvent ?? (isChannel(media) ? await safeAwait(findCurrentEvent(media)) : media);
    if (isEvent(event)) openMediaDetails(navigation, event.id, event.getType(), ContentLocation.Zapper);
  };

  const openGuide = () => navigation?.navigate(AppRoutes.Epg, {contentLocation: ContentLocation.EPG});

  return useStableHandlers({
    skipBackHandler: () => skipOneStep(-1),
    skipForwardHandler: () => skipOneStep(1),
    fastBackwardsHandler: () => wind(RewindDirection.FastBackwards),
    fastForwardHandler: () => wind(RewindDirection.FastForward),
    // The permission is read at the press; without it the player is not touched.
    playPauseHandler: () => options.mayPause && togglePause(),
    restartHandler: restart,
    goToLiveHandler: goToLive,
    goToMedia,
    goToPreviousEvent,
    // The controller is mounted with the popups; while it is absent the press does nothing.
    subtitleHandler: () => languages.current?.showLanguageSelectionPopup(),
    toggleCCHandler: () => languages.current?.toggleCC(),
    setNextAudioTrackHandler: () => languages.current?.setNextAudioTrack(),
    // Wrapped so that the handler is looked up at the press and gets none of the arguments of the
    // press.
    recordHandler: () => options.recordHandler(),
    moreInfoHandler: openDetails,
    fullScreenHandler: enterFullScreenMode,
    fullScreenBackHandler: exitFullScreenMode,
    showEPGHandler: openGuide,
    channelListHandler: openGuide,
    mutePlayerHandler: () => {
      showOverlay();
      toggleMainPlayerMute();
    },
  });
}
