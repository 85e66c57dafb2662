import type {ProductType, SearchSource, SortVodBy, UpdateMediaParams} from '@/foundation/domain';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ProductObject as CatalogueProduct} from '@/mw/model/media/ProductObject';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {EntitledProductObject} from '@/mw/bo-proxy/bo/EntitledProductObject';
import type {Extra} from '@/mw/bo-proxy/bo/extra';
import type {OwnedSource} from '@/mw/bo-proxy/bo/OwnedSource';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {ContentQuery, PageIterator, Paging, Sorting} from './common';

export interface SearchRequest {
  phrase: string;
  sources: SearchSource[];
  limit?: number | undefined;
  fields?: string[] | undefined;
  channelSorting?: Sorting | undefined;
  epgSorting?: Sorting | undefined;
  vodSorting?: Sorting | undefined;
  reelSorting?: Sorting | undefined;
}

/** One list for each requested source; each may fail by itself. */
export interface SearchResult {
  channel?: Promise<MediaObject[]> | undefined;
  epgPast?: Promise<MediaObject[]> | undefined;
  epgNow?: Promise<MediaObject[]> | undefined;
  epgFuture?: Promise<MediaObject[]> | undefined;
  epgPvr?: Promise<MediaObject[]> | undefined;
  epgSummary?: Promise<MediaObject[]> | undefined;
  vod?: Promise<MediaObject[]> | undefined;
  reel?: Promise<MediaObject[]> | undefined;
}

export interface EpisodesQuery extends Paging {
  /** Also episodes that are broadcast on the customer's channels; their events stand for them. */
  includeTvEvents?: boolean | undefined;
}

export interface CatalogueOperations {
  getOwned(request: {pageSize: number; source: OwnedSource}): PageIterator;
  /** An `InvalidMedia` keeps the place of what cannot be shown. */
  getContent(filters: CMSFilter[], query: ContentQuery): PageIterator;

  /** Without an `extra`, which lets its price come later, a title that is for sale waits for it. */
  getTitleById(id: string, extra?: Extra): Promise<TitleObject>;
  getReelById(id: string): Promise<ReelObject>;
  getSeriesById(id: string): Promise<SeriesObject>;
  getSeriesSeasonsById(id: string): Promise<SeriesObject[]>;
  /** By season number, then episode number. */
  getSeriesEpisodesById(id: string, query: EpisodesQuery): PageIterator<TitleObject>;
  getSeasonEpisodesById(id: string, query: EpisodesQuery): PageIterator<TitleObject | EventObject>;
  getEpisodeById(id: string, extra?: Extra): Promise<TitleObject>;
  /** The episode to offer first. */
  getRecommendedEpisode(series: SeriesObject): Promise<TitleObject | null>;
  getAssetById(id: string): Promise<MediaObject>;
  getMediaByIds(ids: string[]): Promise<MediaObject[]>;

  /** Refreshes the object in place. */
  updateMedia(media: MediaObject, what: UpdateMediaParams): Promise<void>;
  /** `position` in seconds. */
  setBookmark(media: MediaObject, position: number): Promise<void>;
  deleteBookmark(media: MediaObject): Promise<void>;

  search(request: SearchRequest): SearchResult;
  isSeenFilterAvailable(): boolean;
  getAvailableVODSortOptions(): SortVodBy[];

  getEntitledProducts(): Promise<EntitledProductObject[]>;
  getProductById(id: string, type?: ProductType): Promise<ProductObject | CatalogueProduct>;
}
