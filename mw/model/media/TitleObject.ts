import {
  EntitlementState,
  isContent,
  MediaType,
  Metadata,
  TitleType,
  type CtaRange,
} from '@/foundation/domain';
import {withinBoundaries} from '@/foundation/utils';
import {mw} from '@/mw/mw';
import {isPCDisabled} from '@/mw/parentalControl/isPCDisabled';
import type {ContentObject} from './ContentObject';
import type {EventObject} from './EventObject';
import {MediaObject} from './MediaObject';
import type {Playable} from './Playable';
import type {PreviewObject} from './PreviewObject';
import type {Product} from './Product';

/** The episode data of a title; unknown numbers are -1. */
export interface EpisodeInfo {
  seriesId: string;
  seasonId: string;
  title: string;
  number: number;
  seriesName: string;
  seasonName: string;
  seasonNumber: number;
  /** First of its season in the list it came in. */
  firstEpisodeOfSeason: boolean;
}

/** Who provides an asset, as the back office describes it. */
interface ContentProvider {
  displayName?: string | undefined;
  [detail: string]: unknown;
}

/** A film, show, episode or trailer, or what describes a programme of the guide. */
export class TitleObject extends MediaObject {
  contents: ContentObject[] = [];
  entitlementState = EntitlementState.NotEntitled;
  /** The showings of this title in the guide. */
  events: EventObject[] = [];
  isTrailer = false;
  trailers: TitleObject[] = [];
  previews: PreviewObject[] = [];
  ctaRanges: CtaRange[] = [];
  excludedFromContinueWatching = false;
  type: TitleType;
  metadata: Metadata;
  episode: EpisodeInfo | undefined;
  downloadable: boolean;
  language: string;
  contentProvider?: ContentProvider | undefined;
  /** For a trailer: the title it belongs to. */
  parentId?: string | undefined;
  lastViewDate?: Date | undefined;

  constructor(
    id = '',
    name = '',
    type = TitleType.UNKNOWN,
    metadata = new Metadata(),
    episode?: EpisodeInfo,
    downloadable = false,
    language = '',
  ) {
    super(id, name);
    this.type = type;
    this.metadata = metadata;
    this.episode = episode;
    this.downloadable = downloadable;
    this.language = language;
  }

  getType(): MediaType {
    return MediaType.Title;
  }

  getPlayable(): ContentObject | undefined {
    return this.contents.find(content => content.isAllowed());
  }

  getAllowingProduct(playable?: Playable): Product | undefined {
    return isContent(playable) ? playable.getAllowingProduct() : undefined;
  }

  get progress(): number {
    const {duration} = this.metadata;
    if (this.isViewedCompletely) return 1;
    return duration > 0 ? withinBoundaries(0, 1, this.bookmark / duration) : 0;
  }

  get isEntitled(): boolean {
    return this.entitlementState === EntitlementState.Entitled;
  }

  get isDownloadable(): boolean {
    return this.downloadable && this.isEntitled;
  }

  /** The latest end of its contents' rentals. */
  rentalEnd(): Date | undefined {
    let latest: Date | undefined;
    for (const content of this.contents) {
      const end = content.rentalEnd();
      if (end && (!latest || end > latest)) latest = end;
    }
    return latest;
  }

  override isBlocked(): boolean {
    if (isPCDisabled()) return super.isBlocked();
    return (!!mw.customer.currentProfile?.blockUnratedMovies && !this.hasRatings()) || super.isBlocked();
  }
}
