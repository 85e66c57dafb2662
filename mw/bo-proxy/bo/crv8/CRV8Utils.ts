import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {
  ContentQueryFlags,
  HypLanguage,
  isEvent,
  isTitle,
  SortEpgBy,
  SortingOrder,
  SortLiveEventsBy,
  SortOrdersBy,
  SortReelBy,
  SortVodBy,
} from '@/foundation/domain';
import {viewedCompletelyShare} from '@/foundation/media/time';
import {isJsonObject} from '@/foundation/utils/json';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {EventFields} from './EventFields';

const TAG = 'CRV8Utils';

/** The asset's fields as the back office names them. */
export enum AssetFields {
  AssetType = 'assetType',
  Actors = 'actors',
  Description = 'description',
  Directors = 'directors',
  Duration = 'duration',
  ExternalResources = 'externalResources',
  LongDescription = 'longDescription',
  Number = 'number',
  ParentalRatings = 'parentalRatings',
  Relations = 'relations',
  ReleaseYear = 'releaseYear',
  TaxonomyTerms = 'taxonomyTerms',
  Title = 'title',
  Uid = 'uid',
  IsRadio = 'isRadio',
}

export enum EventOriginFields {
  CountryOfEvent = 'countryOfEvent',
  LanguageOfEvent = 'languageOfEvent',
}

const catalogueSearchFields: readonly string[] = [
  AssetFields.AssetType,
  AssetFields.Duration,
  AssetFields.ExternalResources,
  AssetFields.Number,
  AssetFields.ParentalRatings,
  AssetFields.Relations,
  AssetFields.ReleaseYear,
  AssetFields.TaxonomyTerms,
  AssetFields.Title,
  AssetFields.Uid,
  ...Object.values(EventFields),
  EventOriginFields.CountryOfEvent,
  EventOriginFields.LanguageOfEvent,
];

const optionalSearchFields: readonly (readonly [AssetFields, ContentQueryFlags])[] = [
  [AssetFields.Description, ContentQueryFlags.ShortSynopsis],
  [AssetFields.IsRadio, ContentQueryFlags.IsRadio],
];

const sortFields: ReadonlyMap<string, string> = new Map<string, string>([
  [SortEpgBy.airingTime, EventFields.StartTime],
  [SortVodBy.default, AssetFields.ReleaseYear],
  [SortVodBy.relevance, AssetFields.ReleaseYear],
  [SortVodBy.productionYear, AssetFields.ReleaseYear],
  [SortVodBy.title, AssetFields.Title],
  [SortLiveEventsBy.startTime, EventFields.StartTime],
  [SortLiveEventsBy.title, AssetFields.Title],
  [SortReelBy.title, AssetFields.Title],
]);

/** Of the searched fields the first that is listed here chooses the search profile. */
const searchProfiles: readonly (readonly [field: string, profile: string])[] = [
  ['title', 'onlyTitle'],
  ['castAndCrew', 'castAndCrew'],
  ['description', 'synopsis'],
];

export interface SortOption {
  type?: string | undefined;
  ascending: boolean;
}

export class CRV8Utils {
  /** Seconds; -1 when the answer has no position. */
  static bookmarkFromJson(json: unknown): number {
    const progress = isJsonObject(json) ? json['progress'] : undefined;
    return typeof progress === 'number' ? progress : -1;
  }

  static isTitleViewedCompletely({metadata}: TitleObject, position: number): boolean {
    return metadata.duration > 0 && position > viewedCompletelyShare * metadata.duration;
  }

  static isEventViewedCompletely({start, end}: EventObject, position: number): boolean {
    return position * DateUtils.msInSec >= viewedCompletelyShare * (end.getTime() - start.getTime());
  }

  static isViewedCompletely(media: MediaObject, position: number): boolean {
    if (isTitle(media)) return CRV8Utils.isTitleViewedCompletely(media, position);
    if (isEvent(media)) return CRV8Utils.isEventViewedCompletely(media, position);
    Log.warn(TAG, 'isViewedCompletly: media type not supported', media.getType());
    return false;
  }

  static setBookmark(media: MediaObject, position: number): void {
    media.bookmark = position;
    media.isViewedCompletely = CRV8Utils.isViewedCompletely(media, position);
  }

  /** From the back office, which says -1 for none. */
  static takeBookmark(media: MediaObject, position: number): void {
    CRV8Utils.setBookmark(media, Math.max(position, 0));
    media.readBookmark = media.bookmark;
  }

  static searchProfileQueryParams(fields: readonly string[] = []): {profile?: string} {
    const match = searchProfiles.find(([field]) => fields.includes(field));
    return match ? {profile: match[1]} : {};
  }

  static sortingOrder({ascending}: Pick<SortOption, 'ascending'>): SortingOrder {
    return ascending ? SortingOrder.ascending : SortingOrder.descending;
  }

  static sortQueryParams(option?: SortOption | null): {sort?: string} {
    const field = option?.type && sortFields.get(option.type);
    return option && field ? {sort: `${field}-${CRV8Utils.sortingOrder(option)}`} : {};
  }

  static defaultSortOrders(): string {
    return `${SortOrdersBy.creationDate},${SortingOrder.descending}`;
  }

  /** Neither hardly begun nor as good as finished. */
  static continueWatchingProgressFilter(progress: number): boolean {
    return progress > 0.05 && progress <= 0.95;
  }

  /** The page, counted from 1, that holds the item at the offset. */
  static offsetToFixedPaging(offset: number, pageSize: number): {page: number; limit: number} {
    return {page: pageSize > 0 ? Math.floor(offset / pageSize) + 1 : 1, limit: pageSize};
  }

  static getCatalogueSearchFieldsParam(flags = ContentQueryFlags.None): string {
    const optional = optionalSearchFields.filter(([, flag]) => (flags & flag) === flag);
    return [...catalogueSearchFields, ...optional.map(([field]) => field)].join(',');
  }

  static mapToHypLanguage(uiLanguage: string): HypLanguage {
    return uiLanguage === HypLanguage.Hebrew ? HypLanguage.Hebrew : HypLanguage.English;
  }
}
