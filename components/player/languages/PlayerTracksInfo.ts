/*
 * Bundles a player's audio and subtitle lists into one read-only snapshot. The player's index
 * becomes the track object itself, so a current track can be compared by identity with the entries
 * of its list.
 */
import type {Track, TrackList as PlayerLanguageList} from '@/mw/playback/tracks/tracks';

export class TrackList {
  readonly tracks: readonly Track[];
  readonly currentTrack: Track | undefined;

  constructor({tracks, currentTrack}: PlayerLanguageList) {
    this.tracks = tracks;
    // An index outside the list, such as -1, gives undefined: no track is current.
    this.currentTrack = tracks[currentTrack];
  }
}

export class PlayerTracksInfo {
  constructor(
    private readonly audio: TrackList,
    private readonly subtitles: TrackList,
  ) {}

  /**
   * A lone "off" track counts as well.
   */
  hasAudioOrSubtitleTracks(): boolean {
    return this.audio.tracks.length > 0 || this.subtitles.tracks.length > 0;
  }

  getAudioTracks(): readonly Track[] {
    return this.audio.tracks;
  }

  getCurrentAudioTrack(): Track | undefined {
    return this.audio.currentTrack;
  }

  /** With the track "off", where the player offers one. */
  getSubtitleTracks(): readonly Track[] {
    return this.subtitles.tracks;
  }

  getCurrentSubtitleTrack(): Track | undefined {
    return this.subtitles.currentTrack;
  }
}
