/*
 * Wraps a single audio address so that it can be handed over wherever media or a playable is
 * expected. The object plays both parts, and the address and its fallback flag live in one
 * Location built by the constructor.
 */
import {Location, MediaType, PlayableType} from '@/foundation/domain';
import {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';

/** One sound, played from its address. */
export class AudioObject extends MediaObject implements Playable {
  readonly location: Location;

  constructor(id = '', name = '', url = '', fallback = false) {
    super(id, name);
    this.location = new Location(url, fallback);
  }

  getType(): MediaType {
    return MediaType.Audio;
  }

  getPlayable(): this {
    return this;
  }

  getUrl(): string {
    return this.location.url;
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
    return this.location.fallback;
  }

  getContentManager(): undefined {
    return undefined;
  }

  /**
   * No product and no content manager stand behind a sound, which fits isAllowed() answering true
   * unconditionally.
   */
  getAllowingProduct(): undefined {
    return undefined;
  }
}
