/*
 * Draws nothing, but holds a player's two track lists in state and reports them together whenever
 * one changes. Events replace a single list, while a new player or a new stream makes it read
 * both.
 */
import {memo, useEffect, useState} from 'react';
import {useChangeEffect, useEventListener} from '@/foundation/hooks';
import type {Player} from '@/mw/playback/Player';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {PlayerTracksInfo, TrackList} from './PlayerTracksInfo';

interface Props {
  player: Player;
  onTracksChanged?: ((info: PlayerTracksInfo) => void) | undefined;
}

export const PlayerTracksObserver = memo(function PlayerTracksObserver({player, onTracksChanged}: Props) {
  const [audio, setAudio] = useState(() => player.getAudioLanguages());
  const [subtitles, setSubtitles] = useState(() => player.getSubtitleLanguages());
  const read = () => {
    setAudio(player.getAudioLanguages());
    setSubtitles(player.getSubtitleLanguages());
  };

  // The initial state is read only at mount, so another player's lists must be fetched here.
  useChangeEffect(read, [player]);
  // A stream without subtitles reports none: those of the one before must go.
  useEventListener(PlayerEvent.Initialize, read, player);
  useEventListener(PlayerEvent.AudioLanguagesChanged, change => setAudio(change.audioLanguageList), player);
  useEventListener(PlayerEvent.SubtitlesChanged, change => setSubtitles(change.subtitleLanguageList), player);

  // Runs after the first render too, so the parent also learns of tracks that were there before it
  // listened.
  useEffect(() => {
    onTracksChanged?.(new PlayerTracksInfo(new TrackList(audio), new TrackList(subtitles)));
  }, [audio, subtitles, onTracksChanged]);
  return null;
});
