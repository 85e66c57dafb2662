import {useState} from 'react';
import type {PlayerTracksInfo} from '@/components/player/languages/PlayerTracksInfo';
import {usePlayerDisconnected, usePlayerTuning} from '@/components/player/views/playerState';
import {useChangeEffect, useEventListener, useFunction, useShallowComparedState} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import type {PlaybackLimitations} from '@/mw/playback/PlaybackLimitations';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';

const nothingAllowed: PlaybackLimitations = {};

/**
 * What the viewer can do with the main player's stream; nothing while it tunes or is cut off. To be called where
 * playback is started: the player tells only once whether it can seek visually.
 */
export function usePlaybackAbilities() {
  const {main} = mw.players;
  const isTuning = usePlayerTuning();
  const isUnavailable = usePlayerDisconnected() || isTuning;
  const [limitations, setLimitations] = useShallowComparedState(() => main.getPlaybackLimitations());
  const [visualSeek, setVisualSeek] = useState(false);
  const [hasTracks, setHasTracks] = useState(false);
  const refresh = useFunction(() => setLimitations(main.getPlaybackLimitations()));

  useEventListener(PlayerEvent.PlaybackLimitationsChanged, setLimitations, main);
  useEventListener(PlayerEvent.Ready, refresh, main);
  useEventListener(PlayerEvent.VisualSeekSupported, setVisualSeek, main);
  useEventListener(PlayerEvent.Initialize, () => setVisualSeek(false), main);
  // A closing ad counts as playing after its end, too.
  const forgetAd = () => setLimitations(last => (last.adBreak ? nothingAllowed : last));
  useEventListener(PlayerEvent.EndOfContent, forgetAd, main);
  // A restart within the stream reports nothing.
  useChangeEffect(refresh, [isUnavailable]);

  return {
    limitations: isUnavailable ? nothingAllowed : limitations,
    isUnavailable,
    visualSeek,
    hasTracks,
    refresh,
    onTracksChanged: useFunction((info: PlayerTracksInfo) => setHasTracks(info.hasAudioOrSubtitleTracks())),
  };
}
