import type {MediaType, RecommendationsSource} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {Profile} from '@/mw/customer/Profile';
import type {SwimlaneLimits} from './common';

export interface WatchlistMediaInfo {
  mediaType: MediaType;
  mediaId: string;
}

export interface RecommendationsRequest {
  offset: number;
  pageSize: number;
  /** Recommend around this item. */
  media?: MediaObject | undefined;
  sources: RecommendationsSource[];
  swimlaneLimits?: SwimlaneLimits | undefined;
}

export interface ContinueWatchingLimits {
  vods: number;
  events: number;
  series: number;
  pvr: number;
  maxRequested: number;
}

/** Titles recommended for the watched movie or genre of that name. */
export interface WatchedRecommendations {
  name: string;
  titles: TitleObject[];
}

export interface ViewerListOperations {
  /** Under what the watch list keeps the media: an episode under its series, a trailer under its title. */
  getWatchlistMediaInfo(media: MediaObject): WatchlistMediaInfo;
  addMediaToWatchList(profile: Profile, media: MediaObject): Promise<void>;
  removeMediaFromWatchList(profile: Profile, media: MediaObject[]): Promise<void>;
  getWatchList(profile: Profile, options?: {noCache?: boolean}): Promise<MediaObject[]>;

  getRecommendations(request: RecommendationsRequest): Promise<MediaObject[]>;
  /** Stands in for recommended titles; null when none is configured. */
  getFakeVodRecommendationsSource(): Promise<CMSFilter | null>;
  getWatchedMoviesRecommendations(rows: number, itemsPerRow: number): Promise<WatchedRecommendations[]>;
  getWatchedGenresRecommendations(rows: number, itemsPerRow: number): Promise<WatchedRecommendations[]>;

  removeAssetFromContinueWatching(media: MediaObject): Promise<void>;
  getContinueWatching(limits: ContinueWatchingLimits): Promise<MediaObject[]>;
}
