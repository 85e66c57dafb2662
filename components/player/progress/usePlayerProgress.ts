/*
 * Follows a player by its events and turns its reports into a time, a seekable range and leave to
 * move the knob. The media in the player decides whether its reports count here; they are heard
 * only then and while the screen is focused, and the present state is read anew whenever listening
 * starts. For a current pay-per-view programme without entitlement the wall clock gives the time
 * instead.
 */
import {useEffect, useState} from 'react';
import {isEvent} from '@/foundation/domain/guards';
import {useEventListener, useFunction, useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {PlaybackLimitations} from '@/mw/playback/PlaybackLimitations';
import type {Player} from '@/mw/playback/Player';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PositionChange} from '@/mw/playback/PlayerEvents';

const clockStepMs = 10_000;
/**
 * One shared object, so that limitations keeps its identity between renders while there is nothing
 * to report.
 */
const nothing: PositionChange & PlaybackLimitations = {};

/** Where the player is and where it may be moved; zeros while it plays something else. */
export function usePlayerProgress(
  player: Player,
  media: MediaObject | undefined,
  playedMedia: MediaObject | undefined,
) {
  const {isScreenFocused} = useIsScreenFocused();
  const [playerMedia, setPlayerMedia] = useState(() => player.getCurrentMedia());
  const [reportedPlace, setPlace] = useState<PositionChange>(nothing);
  const [reportedLimitations, setLimitations] = useState<PlaybackLimitations>(nothing);
  const [rewinding, setRewinding] = useState(false);
  const [clockTime, setClockTime] = useState<number>();
  // A buffer runs on into programmes that nobody has asked for.
  const isOwn = !!playerMedia && (playerMedia.equals(playedMedia) || playerMedia.equals(media));
  const listens = isOwn && isScreenFocused;

  useEventListener(PlayerEvent.Ready, () => setPlayerMedia(player.getCurrentMedia()), player);
  // Replaces only media that is set already. After a stop the state is undefined, and a late
  // update must not revive it; that is left to Ready.
  useEventListener(
    PlayerEvent.MediaUpdate,
    () => setPlayerMedia(playing => playing && player.getCurrentMedia()),
    player,
  );
  useEventListener(PlayerEvent.StopRequested, () => setPlayerMedia(undefined), player);
  useEventListener(PlayerEvent.PlaybackLimitationsChanged, setLimitations, player, listens);
  useEventListener(PlayerEvent.PositionChanged, setPlace, player, listens);
  useEventListener(PlayerEvent.Rewinding, () => setRewinding(true), player, listens);
  useEventListener(PlayerEvent.RewindStopped, () => setRewinding(false), player, listens);

  // Events tell of changes alone. Without this reading a paused player would show zeros when the
  // screen opens, and a rewind that stopped while nobody listened would seem to go on.
  useLazyEffect(() => {
    if (!listens) return;
    setLimitations(player.getPlaybackLimitations());
    setPlace(player.getParameters());
    setRewinding(player.isRewinding());
  }, [listens, player]);

  // Nothing plays behind the paywall, but the programme goes on.
  const isUnbought = isEvent(media) && media.isPPV && !media.isEntitled;
  const followsClock = isUnbought && media.isNow && isScreenFocused;
  useEffect(() => {
    if (!followsClock) return undefined;
    const tick = () => setClockTime(Date.now() / 1000);
    const handle = setInterval(tick, clockStepMs);
    // The interval first fires after ten seconds, so the time is set once right away.
    tick();
    return () => clearInterval(handle);
  }, [followsClock]);

  // Reports of earlier media stay in state and are passed over here, so they need no reset when
  // the media changes.
  const {position = 0, beginPosition = 0, endPosition = 0} = isOwn ? reportedPlace : nothing;
  const limitations = isOwn ? reportedLimitations : nothing;
  // Without such a window both ends below equal the position, which leaves a range of no length.
  const hasWindow = limitations.allowPause || limitations.adBreak;

  // The clock replaces the current time only, not the range. Until its first tick clockTime is
  // undefined and the position is used.
  return {
    limitations,
    currentTime: (followsClock ? clockTime : undefined) ?? position,
    seekableStartTime: hasWindow ? beginPosition : position,
    seekableEndTime: hasWindow ? endPosition : position,
    rewinding: isOwn && rewinding,
    mayBeMoved: isOwn && !rewinding && !isUnbought,
    /** Shown until the player's next report. */
    setCurrentTime: useFunction((time: number) => setPlace(place => ({...place, position: time}))),
  };
}
