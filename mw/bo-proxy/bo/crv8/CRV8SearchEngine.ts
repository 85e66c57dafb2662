import {inTime} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {AvailabilityInTime, SearchSource, SortEpgBy, type SearchEpgFilter} from '@/foundation/domain';
import type {QueryValue} from '@/foundation/http';
import {toArray, toObject} from '@/foundation/utils/json';
import type {SearchRequest, SearchResult} from '@/mw/bo-proxy/bo/BOAdapter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {joinFound} from '../joinFound';
import {unlessGone} from '../remove';
import {CRV8Utils} from './CRV8Utils';
import {SearchMapper} from './mappers/SearchMapper';

const TAG = 'CRV8SearchEngine';

type QueryParams = Record<string, QueryValue>;

/** What the engine needs of the adapter that made it. */
export interface SearchBackend {
  sendSearchQuery(source: SearchSource, encodedPhrase: string, params: QueryParams): Promise<unknown>;
  getSeriesById(id: string): Promise<MediaObject>;
}

const defaultEpgSorting = {type: SortEpgBy.airingTime, ascending: true};

const epgFilters = new Map<AvailabilityInTime, string>([
  [AvailabilityInTime.past, 'past-epg-events'],
  [AvailabilityInTime.current, 'ongoing-epg-events'],
  [AvailabilityInTime.future, 'future-epg-events'],
]);

const {past, current, future} = AvailabilityInTime;

/** Also what stands for itself elsewhere in an address: the phrase is one segment of a path. */
const encodePhrase = (phrase: string): string =>
  encodeURIComponent(phrase).replace(
    /[!'()*]/g,
    character => `%${character.charCodeAt(0).toString(16).toUpperCase()}`,
  );

/** Searches all requested sources at once; each answers or fails by itself. */
export class CRV8SearchEngine {
  constructor(private readonly backend: SearchBackend) {}

  search(request: SearchRequest): SearchResult {
    const result: SearchResult = {};
    for (const source of new Set(request.sources)) Object.assign(result, this.searchSource(source, request));
    return result;
  }

  getEpgGlobalFilterParams({availabilityInTime}: SearchEpgFilter): {globalFilter?: string} {
    const globalFilter = epgFilters.get(availabilityInTime);
    return globalFilter ? {globalFilter} : {};
  }

  private searchSource(source: SearchSource, request: SearchRequest): SearchResult {
    const {phrase, fields, vodSorting, reelSorting} = request;
    const size = request.limit ?? mw.configuration.searchAsYouTypeResultsLimit;
    const profile = CRV8Utils.searchProfileQueryParams(fields);
    switch (source) {
      case SearchSource.Channel:
        return {channel: this.query(source, phrase, {})};
      case SearchSource.Epg:
        return {
          epgPast: this.queryEpg(request, past, size, true),
          epgNow: this.queryEpg(request, current, size, true),
          epgFuture: this.queryEpg(request, future, size, true),
        };
      case SearchSource.EpgSummary:
        return {epgSummary: this.summarizeEpg(request, size)};
      case SearchSource.Vod: {
        const params = {size, globalFilter: 'vod-only', ...CRV8Utils.sortQueryParams(vodSorting), ...profile};
        return {vod: this.query(source, phrase, params)};
      }
      case SearchSource.Reel: {
        const params = {size, ...CRV8Utils.sortQueryParams(reelSorting), ...profile};
        return {reel: this.query(source, phrase, params)};
      }
      default:
        return {};
    }
  }

  private queryEpg(
    {phrase, fields, epgSorting = defaultEpgSorting}: SearchRequest,
    availabilityInTime: AvailabilityInTime,
    size: number,
    groupBySeries: boolean,
  ): Promise<MediaObject[]> {
    const params = {
      size,
      ...this.getEpgGlobalFilterParams({availabilityInTime}),
      ...CRV8Utils.sortQueryParams(epgSorting),
      ...CRV8Utils.searchProfileQueryParams(fields),
    };
    return this.query(SearchSource.Epg, phrase, params, groupBySeries);
  }

  /** A few events for the list under the search field: what runs now before all else. */
  private async summarizeEpg(request: SearchRequest, limit: number): Promise<MediaObject[]> {
    const size = Math.ceil(limit / 2);
    const found = await joinFound([
      this.queryEpg(request, current, size, false),
      this.queryEpg(request, past, size, false),
      this.queryEpg(request, future, size, true),
    ]);
    return found.slice(0, limit);
  }

  private async findSeries(id: string): Promise<MediaObject[]> {
    try {
      return [await inTime('series', this.backend.getSeriesById(id))];
    } catch (error) {
      unlessGone(error);
      return [];
    }
  }

  private async query(
    source: SearchSource,
    phrase: string,
    params: QueryParams,
    groupBySeries = false,
  ): Promise<MediaObject[]> {
    try {
      const encodedPhrase = encodePhrase(phrase);
      const answer = await this.backend.sendSearchQuery(source, encodedPhrase, params);
      if (!toArray(toObject(answer)['content']).length) return [];
      const {media, seriesIds} = SearchMapper.searchResultsFromJson(answer, groupBySeries);
      const series = [...seriesIds].map(id => this.findSeries(id));
      const results = await joinFound([Promise.resolve(media), ...series]);
      Log.debug(
        TAG,
        `Search query for phrase: ${encodedPhrase} in ${source} returned ${results.length} results.`,
      );
      return results;
    } catch (error) {
      if (error instanceof Error && error.type === ErrorType.NotSupported) return [];
      Log.error(TAG, `Error while searching for ${phrase} in ${source}. Error: `, error);
      throw error;
    }
  }
}
