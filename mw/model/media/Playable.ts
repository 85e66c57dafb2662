import type {ContentManager, PlayableType} from '@/foundation/domain';

/** What a player can start. */
export interface Playable {
  /** The address to play directly, or an empty text when a playback session must supply it. */
  getUrl(): string;
  getPlayableType(): PlayableType;
  /** The id under which playback sessions and bookmarks address it. */
  getId(): string;
  isAllowed(): boolean;
  /** Whether a local session may stand in when the back office cannot create one. */
  hasFallbackPlayback(): boolean;
  getContentManager(): ContentManager | undefined;
}
