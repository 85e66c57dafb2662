import type {MediaType, Picture} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import type {PCRating} from './PCRating';
import type {Playable} from './Playable';
import type {Product} from './Product';

/** The base of everything that is shown or played. */
export abstract class MediaObject {
  /** Position in a sequence, such as an episode's number; -1 when there is none. */
  ordinal = -1;
  /** Extras that adapters and caches attach. */
  customProperties: Record<string, unknown> = {};
  pictures: Picture[] = [];
  pcRatings: PCRating[] = [];
  /** Resume position of the current profile, in seconds. */
  bookmark = 0;
  /** As the back office has told it; absent as long as it has not been read, which is not the same as none. */
  readBookmark?: number | undefined;
  isViewedCompletely = false;
  isAdult = false;
  id: string;
  name: string;

  constructor(id: string, name: string) {
    this.id = id;
    this.name = name;
  }

  abstract getType(): MediaType;

  abstract getPlayable(): Playable | undefined;

  /** The product that grants playing. */
  abstract getAllowingProduct(playable?: Playable): Product | undefined;

  get isOnWatchList(): boolean {
    return mw.customer.currentProfile?.isOnWatchList(this) ?? false;
  }

  isPartiallyViewed(): boolean {
    return !this.isViewedCompletely && this.bookmark > 0;
  }

  isPlayAllowed(): boolean {
    return !!this.getPlayable();
  }

  isAllowedOnWatchList(): boolean {
    return mw.configuration.enabledWatchlist;
  }

  equals(other?: MediaObject | null): boolean {
    return !!other && other.id === this.id && other.getType() === this.getType();
  }

  hasRatings(): boolean {
    return this.pcRatings.length > 0;
  }

  isBlocked(): boolean {
    const profile = mw.customer.currentProfile;
    if (!profile) return true;
    if (profile.isPCEnabled) {
      return this.isAdult || mw.configuration.pcPolicy.isBlocked(profile, this.pcRatings);
    }
    return profile.protectAdultContent && this.isAdult;
  }

  toString(): string {
    return `Media(id: "${this.id}", name: "${this.name}", type: "${this.getType()}")`;
  }

  /** Moves the bookmark without telling the back office. */
  setLocalBookmark(seconds: number): void {
    this.bookmark = seconds;
  }
}
