/*
 * Runs the life of one preview on the shared main player. When media, focus and a ready view come
 * together, a timer starts; after it the media is resolved to a playable and started in this view.
 * What was started is kept in a ref, and the player's events are compared with it by ID, so events
 * of other playbacks are ignored. Any change of media, activity or readiness first ends the old
 * preview and then, if conditions allow, begins the wait anew.
 */
import {useRef, useState} from 'react';
import {isCancelResponse, startTimeout} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {isEvent, isTitle} from '@/foundation/domain/guards';
import {PlaybackStopReason} from '@/foundation/domain/playback';
import {
  useEventListener,
  useFunction,
  useIsScreenFocused,
  useLazyEffect,
  useUnmountEffect,
} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PlayerViews} from '@/platform/player/PlayerViews';
import {findPreview, type Preview} from './findPreview';

const TAG = 'MediaPreview';

export interface PreviewPlaybackProps {
  /** A title or an event. */
  media: MediaObject | null | undefined;
  playerView: PlayerViews;
  playbackEnabled?: boolean | undefined;
  audioMuted?: boolean | undefined;
  contentLocation?: ContentLocation | undefined;
  cancelPreviewOnUnmount?: boolean | undefined;
  onPlaybackStart?: (() => void) | undefined;
  onPlaybackStop?: (() => void) | undefined;
  onEndOfContent?: (() => void) | undefined;
}

/** Plays a preview once its view has been there for a moment. It never takes or stops another view's playback. */
export function usePreviewPlayback({
  media,
  playerView,
  playbackEnabled = false,
  audioMuted,
  contentLocation,
  cancelPreviewOnUnmount = true,
  onPlaybackStart,
  onPlaybackStop,
  onEndOfContent,
}: PreviewPlaybackProps) {
  const {main} = mw.players;
  const {isScreenFocused} = useIsScreenFocused();
  const active = playbackEnabled && isScreenFocused;
  const isViewShown = active && !!media;
  const [isViewReady, setViewReady] = useState(false);
  const [playing, setPlaying] = useState(false);
  // What this hook has started and not yet seen end. It is a ref, so that event handlers and async
  // code read the latest value without a render.
  const current = useRef<{playable: MediaObject; isStarting: boolean} | undefined>(undefined);
  // Once the view is gone its readiness is void: the next view has to report itself before a
  // start. Setting state during render is fine here because the condition turns false at once.
  if (isViewReady && !isViewShown) setViewReady(false);

  const isOwn = (other: MediaObject | undefined) => !!other && other.id === current.current?.playable.id;

  // Clearing the ref first means that a later stop event for the same media no longer matches, so
  // onPlaybackStop isn't called twice for one preview.
  const markStopped = useFunction(() => {
    current.current = undefined;
    setPlaying(false);
    onPlaybackStop?.();
  });

  // The other view is checked here, after the delay and the lookup, as playback may have begun
  // there in the meantime.
  const start = useFunction(async ({playable, position}: Preview) => {
    if (main.willInterruptPlaybackOnOtherView(playerView)) return;
    // A fresh object for each start serves as its identity: a late failure clears the ref only if
    // no newer attempt has replaced it, even when both play the same media. Cancelled starts are
    // expected and go unlogged.
    const attempt = {playable, isStarting: true};
    current.current = attempt;
    try {
      const parameters = {playRate: 1, position, mute: audioMuted, contentLocation, storageTag: TAG};
      await main.start(playerView, playable, parameters);
      attempt.isStarting = false;
    } catch (error) {
      if (current.current === attempt) current.current = undefined;
      if (!isCancelResponse(error))
        Log.error(TAG, `Failed to start preview ${playable.id} playback - got error`, error);
    }
  });

  // Does nothing without a preview of our own. If the player has moved on to other media, only the
  // local state is reset and the player is left alone.
  const stop = () => {
    if (!current.current) return;
    // A start may still wait for its turn, with the player's media not yet ours.
    if (current.current.isStarting || isOwn(main.getCurrentMedia())) {
      main
        .stop(PlaybackStopReason.UserAction, playerView)
        .catch((error: unknown) => Log.error(TAG, 'Failed to stop preview - got error', error));
    }
    markStopped();
  };

  useLazyEffect(() => {
    stop();
    if (!media || !active || !isViewReady) return undefined;
    if (!isTitle(media) && !isEvent(media)) {
      Log.warn(TAG, `Unable to preview media of type ${media.getType()}`);
      return undefined;
    }
    // Stopping the timer can't halt a lookup that is already under way, so this flag keeps its
    // late result from starting a preview that nobody wants any more.
    let isWanted = true;
    const stopTimer = startTimeout(async () => {
      const preview = await findPreview(media);
      if (preview && isWanted) await start(preview);
    }, mw.configuration.autoPlaybackDelay);
    return () => {
      isWanted = false;
      stopTimer();
    };
  }, [media, active, isViewReady]);

  useUnmountEffect(() => {
    if (cancelPreviewOnUnmount) stop();
  });

  const onReady = () => {
    if (!isOwn(main.getCurrentMedia())) return;
    setPlaying(true);
    onPlaybackStart?.();
  };
  // The order matters to callers: onPlaybackStop runs before onEndOfContent, and the ref is
  // already empty by then.
  const onEnd = (ended: MediaObject | undefined) => {
    if (!isOwn(ended)) return;
    // Left at its end, the clip would hold the player against the previews of all other views.
    stop();
    onEndOfContent?.();
  };
  // A restart of the same clip is the tricky case: the old playback stops with an ID that matches
  // the new attempt, and isStarting keeps it from ending that attempt.
  const onStopped = (stopped: MediaObject | undefined) => {
    // While it starts, it is the playback before it that stops.
    if (isOwn(stopped) && !current.current?.isStarting) markStopped();
  };
  useEventListener(PlayerEvent.Ready, onReady, main, active);
  useEventListener(PlayerEvent.EndOfContent, end => onEnd(end.media), main, active);
  // An interrupted player tells no more than that.
  useEventListener(PlayerEvent.StopRequested, () => onStopped(main.getCurrentMedia()), main, isScreenFocused);
  useEventListener(PlayerEvent.Stopped, end => onStopped(end.media), main, isScreenFocused);

  // Readiness is recorded even if the view can't be switched now. An existing player is moved to
  // this view ahead of the start, unless that would interrupt playback elsewhere.
  const onViewReady = useFunction(() => {
    setViewReady(true);
    if (!main.isPlayerInitialized() || main.willInterruptPlaybackOnOtherView(playerView)) return;
    main
      .switchPlayerView(playerView)
      .catch((error: unknown) => Log.error(TAG, 'Failed to switch player view - got error', error));
  });

  return {playing, isViewShown, onViewReady};
}
