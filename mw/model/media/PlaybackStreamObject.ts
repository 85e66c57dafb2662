import {PlayableType} from '@/foundation/domain';
import type {Playable} from './Playable';

/** A stream that plays from its own address; `type` is its format: "mpd", "m3u8", "mp4". */
export class PlaybackStreamObject implements Playable {
  id: string;
  type: string;
  url: string;

  constructor(id: string, type: string, url: string) {
    this.id = id;
    this.type = type;
    this.url = url;
  }

  getUrl(): string {
    return this.url;
  }

  getPlayableType(): PlayableType {
    return PlayableType.Content;
  }

  getId(): string {
    return this.id;
  }

  isAllowed(): boolean {
    return true;
  }

  hasFallbackPlayback(): boolean {
    return false;
  }

  getContentManager(): undefined {
    return undefined;
  }
}
