/*
 * Reads channels, guide, live events, titles and series from the service and maps them to media
 * objects. Lists come page by page from async generators, which end at the first page that is not
 * full. A single title is put together from several requests that run side by side; the bookmark
 * and the trailers are extras it can do without. Bookmarks come from the viewer's lists and access
 * from playback, both handed in as narrow parts of those classes. What the service does not offer
 * is answered with an empty value or an error.
 */
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {convertJSDateToJSONDate, DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {decodeParameters} from '@/foundation/core/urls';
import {ContentQueryFlags, isTitle, SortVodBy, UpdateMediaParams, type Location} from '@/foundation/domain';
import {compactMap} from '@/foundation/utils';
import {toArray, toObject, toOptionalNumber, toText} from '@/foundation/utils/json';
import type {
  ContentQuery,
  EPGRequest,
  LiveEventsStatuses,
  Paging,
  PPVEventState,
} from '@/mw/bo-proxy/bo/BOAdapter';
import type {EntitledProductObject} from '@/mw/bo-proxy/bo/EntitledProductObject';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {Profile} from '@/mw/customer/Profile';
import {AssetTypes} from '@/mw/model/AssetTypes';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {Product} from '@/mw/model/media/Product';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {extra, promptExtra, type Extra} from '../../extra';
import {readMedia} from '../../readMedia';
import {TAG, type Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {CRV8Utils} from '../CRV8Utils';
import type {AssetAccess} from '../mappers/AccessMapper';
import {ChannelMapper} from '../mappers/ChannelMapper';
import {ContentMapper} from '../mappers/ContentMapper';
import {EventMapper} from '../mappers/EventMapper';
import {LiveEventMapper} from '../mappers/LiveEventMapper';
import {ReelMapper} from '../mappers/ReelMapper';
import {SeasonMapper} from '../mappers/SeasonMapper';
import {SeriesMapper} from '../mappers/SeriesMapper';
import {TitleMapper} from '../mappers/TitleMapper';
import {getAdultHeaders} from '../requests/adultHeaders';
import {mediaFromAssets} from '../requests/mediaFromAssets';
import type {Playback} from './Playback';
import type {ViewerLists} from './ViewerLists';

/** What a series is asked for. */
export enum SeriesItemType {
  Episode = 'episode',
  Season = 'season',
}

interface SeriesItemsQuery {
  type: SeriesItemType;
  /** The first key counts most. */
  sort: string[];
  /** Counted from 1. */
  page: number;
  size: number;
}

/**
 * The last page is the return value, not a yielded one. A for await loop would drop it, so callers
 * use next or fetchWholeGeneratorContent.
 */
type Pages<T> = AsyncGenerator<T[], T[], undefined>;

/**
 * 'a/b/films' gives 'films'. Without a slash lastIndexOf gives -1, the slice starts at 0 and the
 * text stays whole.
 */
const lastSegment = (path: string): string => path.slice(path.lastIndexOf('/') + 1);

/** Counted from 1. */
const firstPage = (pageNumber = 0): number => Math.max(pageNumber, 0) + 1;

/** Channels with their guide, and the catalogue. */
export class Browsing {
  static readonly availableVODSortOptions = [SortVodBy.default, SortVodBy.title, SortVodBy.productionYear];

  constructor(
    protected readonly connection: Connection,
    protected readonly lists: Pick<ViewerLists, 'getBookmark' | 'updateBookmark'>,
    protected readonly playback: Pick<
      Playback,
      'getAssetAccess' | 'knownClientMetadata' | 'updateMediaEntitlementState'
    >,
  ) {}

  // Channels and events

  async getChannels(): Promise<ChannelObject[]> {
    return ChannelMapper.channelsFromJson(await this.connection.requester.sendRequest(CRV8Api.getChannels()));
  }

  async getChannelsByIds(ids: string[]): Promise<ChannelObject[]> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.getMediaByIds(ids));
    return ChannelMapper.channelsFromMediaArrayJson(answer);
  }

  async getEPG({channels, startTime, endTime}: EPGRequest): Promise<Map<string, EventObject[]>> {
    // The times are sent without seconds and in UTC.
    const toMinutes = (date: Date) => convertJSDateToJSONDate(date, {seconds: false, zuluIndicator: true});
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.getEPG({
        stationIds: channels.map(({id}) => id).join(','),
        startTime: toMinutes(startTime),
        endTime: toMinutes(endTime),
      }),
    );
    return ChannelMapper.eventsFromJson(answer);
  }

  async getEventById(id: string): Promise<EventObject> {
    const event = EventMapper.eventFromJson(await this.connection.requestAsset(id));
    // Only an event with hasTstv gets a bookmark; for the others the request is spared.
    if (event.hasTstv) await this.readBookmark(event);
    return event;
  }

  async getChannelUrls(): Promise<Map<string, Location>> {
    // An empty map, not an error: callers can look up a channel and simply find no address.
    return new Map();
  }

  async getPPVEventsState(_events: EventObject[]): Promise<PPVEventState[]> {
    throw new Error(ErrorType.NotImplemented);
  }

  async getFavoriteChannels(_profile: Profile): Promise<string[]> {
    throw new Error(ErrorType.NotSupported);
  }

  async addChannelToFavorites(_profile: Profile, _channelId: string): Promise<void> {
    throw new Error(ErrorType.NotSupported, 'addChannelToFavorites');
  }

  async removeChannelFromFavorites(_profile: Profile, _channelId: string): Promise<void> {
    throw new Error(ErrorType.NotSupported, 'removeChannelFromFavorites');
  }

  async getLiveEventsStatuses(ids: string[]): Promise<LiveEventsStatuses> {
    // Awaited first, because the metadata is part of the request for the statuses.
    const clientMetadata = await this.playback.knownClientMetadata();
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.getLiveEventsStatuses(ids, clientMetadata),
    );
    const {events, interval} = toObject(answer);
    // A missing interval becomes -1, which is also the result for any negative one. An interval of
    // 30 gives 30000 milliseconds, and 0 stays 0.
    const seconds = toOptionalNumber(interval) ?? -1;
    return {
      events: new Map(
        toArray(events).map(event => {
          const {uid, isLive} = toObject(event);
          return [toText(uid), {isLive: isLive === true}];
        }),
      ),
      nextUpdateDelay: seconds >= 0 ? seconds * DateUtils.msInSec : -1,
    };
  }

  async getLiveEventById(id: string): Promise<LiveEventObject> {
    const asset = await this.connection.requestAsset(id);
    const isPolled = mw.configuration.liveEventLiveTimeWindowPollingEnabled;
    // The status is asked for only if polling is configured. Without it the mapper gets undefined
    // and has to judge by the asset alone, which is not the same as false.
    const statuses = isPolled ? await extra('live status', this.getLiveEventsStatuses([id])) : undefined;
    return LiveEventMapper.liveEventFromJson(asset, statuses?.events.get(id)?.isLive);
  }

  // Catalogue

  async *getContent(filters: CMSFilter[], query: ContentQuery): Pages<MediaObject> {
    const {pageNumber, pageSize, contentQueryFlags = ContentQueryFlags.None, sorting} = query;
    // A filter may hold a whole path, but the service is given only its last part.
    const filterIds = filters.map(({value}) => lastSegment(value));
    // Callers count pages from 0: a pageNumber of 2 starts at page 3, and a missing or negative
    // one at page 1.
    for (let page = firstPage(pageNumber); ; page++) {
      Log.info(TAG, `Fetching page ${page} of size ${pageSize} for filters ${filterIds}`);
      // The order of the spreads decides: parameters written into the filter come last and win
      // over the sorting and the other keys of the same name.
      const params = {
        language: this.connection.uiLanguage,
        fields: CRV8Utils.getCatalogueSearchFieldsParam(contentQueryFlags),
        page,
        size: pageSize,
        ...CRV8Utils.sortQueryParams(sorting),
        ...decodeParameters(query.filterParameters),
      };
      const answer = await this.connection.requester.sendRequest(
        CRV8Api.getContent(filterIds, params, getAdultHeaders()),
      );
      const media = readMedia(toArray(toObject(answer)['content']), ContentMapper.mediaFromJson);
      Log.info(TAG, `Downloaded ${media.length} items for filters ${filterIds}`);
      // With a pageSize of 12, 30 items come as 12 and 12 yielded and 6 returned. With exactly 24,
      // a third request finds nothing and an empty page is returned.
      if (media.length < pageSize) return media;
      yield media;
    }
  }

  async getAssetById(id: string): Promise<MediaObject> {
    return ContentMapper.mediaFromJson(await this.connection.requestAsset(id));
  }

  async getMediaByIds(ids: string[]): Promise<MediaObject[]> {
    // Nothing to look up, so no request is sent.
    if (!ids.length) return [];
    return mediaFromAssets(await this.connection.requester.sendRequest(CRV8Api.getMediaByIds(ids)));
  }

  async getReelById(id: string): Promise<ReelObject> {
    return ReelMapper.reelFromJson(await this.connection.requestAsset(id));
  }

  /** All at once: each takes its time. */
  async getTitleById(id: string, takeExtra?: Extra): Promise<TitleObject> {
    // Kept as a promise and not awaited here, so that the requests which do not need the asset can
    // start at once.
    const asset = this.connection.requestAsset(id).then(toObject);
    // Access needs the asset's data, so it waits for that one promise and for nothing else.
    const access = asset.then(json => this.playback.getAssetAccess(id, json));
    // The asset, the access and the products are required: if one of them rejects, the title
    // fails. The trailers are chained to the asset because their ids stand in its relations, and a
    // trailer is not asked for trailers of its own.
    const [json, assetAccess, products, position, trailers] = await Promise.all([
      asset,
      access,
      this.readProducts(id, access, takeExtra),
      this.readPosition({id}),
      asset.then(({assetType, relations}) =>
        assetType === AssetTypes.Trailer
          ? []
          : this.getTrailersDetails(toArray(toObject(relations)['trailer']), id),
      ),
    ]);
    const title = TitleMapper.titleFromJson(json, {products, assetAccess});
    // Compared with undefined because 0 is a position too.
    if (position !== undefined) CRV8Utils.takeBookmark(title, position);
    return Object.assign(title, {trailers});
  }

  /** This catalogue sells nothing. */
  protected async readProducts(
    _titleId: string,
    _access: Promise<AssetAccess>,
    _extra?: Extra,
  ): Promise<Product[] | undefined> {
    return undefined;
  }

  /** One that comes late is left alone: by then the viewer may have begun without it. */
  private readPosition(media: Pick<MediaObject, 'id'>): Promise<number | undefined> {
    return promptExtra('bookmark', this.lists.getBookmark(media));
  }

  private async readBookmark(media: MediaObject): Promise<void> {
    // The same prompt reading as for a title: the object stays as it is when no position comes.
    const position = await this.readPosition(media);
    if (position !== undefined) CRV8Utils.takeBookmark(media, position);
  }

  async getTrailersDetails(trailers: readonly unknown[], parentId: string): Promise<TitleObject[]> {
    // Each trailer is fetched on its own, so one that comes to nothing leaves a gap in the list
    // and does not take the others with it.
    const found = await Promise.all(
      trailers.map(trailer => promptExtra('trailer', this.getTrailerById(toText(toObject(trailer)['uid'])))),
    );
    // Drops the gaps and marks each trailer with the title it belongs to.
    return compactMap(found, title => title && Object.assign(title, {parentId}));
  }

  /** Without a price and a bookmark of its own. */
  private async getTrailerById(id: string): Promise<TitleObject> {
    const asset = toObject(await this.connection.requestAsset(id));
    // Built directly and not through getTitleById, which would ask for a bookmark that a trailer
    // does not need.
    return TitleMapper.titleFromJson(asset, {assetAccess: await this.playback.getAssetAccess(id, asset)});
  }

  getEpisodeById(id: string, takeExtra?: Extra): Promise<TitleObject> {
    // An episode is an asset like any title, so it gets its access, bookmark and trailers in the
    // same way.
    return this.getTitleById(id, takeExtra);
  }

  /** Refreshes the object in place. */
  async updateMedia(media: MediaObject, what: UpdateMediaParams): Promise<void> {
    // Both known cases change the given object and return no new one. Any other value rejects, so
    // a new kind of update needs its own case here.
    switch (what) {
      case UpdateMediaParams.Bookmarks:
        return this.lists.updateBookmark(media);
      case UpdateMediaParams.EntitlementState:
        return this.playback.updateMediaEntitlementState(media);
      default:
        throw new Error(ErrorType.NotImplemented);
    }
  }

  async getEntitledProducts(): Promise<EntitledProductObject[]> {
    return [];
  }

  isSeenFilterAvailable(): boolean {
    return false;
  }

  getAvailableVODSortOptions(): SortVodBy[] {
    return Browsing.availableVODSortOptions;
  }

  getSwimlaneDynamicTitle(_filter: CMSFilter): string {
    return '';
  }

  // Series

  async getSeriesById(id: string): Promise<SeriesObject> {
    return SeriesMapper.seriesFromJson(await this.connection.requestAsset(id));
  }

  getSeriesSeasonsById(id: string): Promise<SeriesObject[]> {
    // Up to 99 seasons take one request. At exactly 100 the page is full, so a second request
    // follows to find the end.
    const query = {type: SeriesItemType.Season, sort: ['number-asc'], page: 1, size: 100};
    return fetchWholeGeneratorContent(this.getSeriesItemsGenerator(id, query, SeasonMapper.seasonsFromJson));
  }

  getSeriesEpisodesById(id: string, {pageNumber, pageSize}: Paging): Pages<TitleObject> {
    const query = {
      type: SeriesItemType.Episode,
      sort: ['seasonNumber-asc', 'number-asc'],
      page: firstPage(pageNumber),
      size: pageSize,
    };
    return this.getSeriesItemsGenerator(id, query, TitleMapper.episodesFromJson);
  }

  getSeasonEpisodesById(id: string, paging: Paging): Pages<TitleObject> {
    // The id of a season takes the place of the id of a series in the same request.
    return this.getSeriesEpisodesById(id, paging);
  }

  /** The episode to offer first. */
  async getRecommendedEpisode({id}: SeriesObject): Promise<TitleObject | null> {
    // A page of one item, sorted by number, is enough to get the lowest episode.
    const query = {type: SeriesItemType.Episode, sort: ['number-asc'], page: 1, size: 1};
    const [episode] = TitleMapper.episodesFromJson(await this.requestSeriesItems(id, query));
    // The episode comes from a list, so its access and its bookmark have to be added; the two run
    // together and are awaited, so the caller gets a finished object.
    if (isTitle(episode))
      await Promise.all([this.playback.updateMediaEntitlementState(episode), this.readBookmark(episode)]);
    // A series without episodes gives null.
    return episode ?? null;
  }

  private async *getSeriesItemsGenerator<T>(
    id: string,
    query: SeriesItemsQuery,
    mapPage: (content: readonly unknown[]) => T[],
  ): Pages<T> {
    // The loop counts its own copy of page, so the caller's query stays unchanged.
    for (let {page} = query; ; page++) {
      const items = mapPage(await this.requestSeriesItems(id, {...query, page}));
      // The check comes after the mapping: the mapped items are counted, not the raw ones. A full
      // page is yielded and the next is requested only when the consumer asks for more.
      if (items.length < query.size) return items;
      yield items;
    }
  }

  private async requestSeriesItems(
    id: string,
    {type, sort, page, size}: SeriesItemsQuery,
  ): Promise<readonly unknown[]> {
    // The sort keys are joined in their order, as in 'seasonNumber-asc,number-asc', so the first
    // one leads.
    const params = {assetType: type, language: this.connection.uiLanguage, sort: sort.join(','), page, size};
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.getSeriesItemsPage(id, params, getAdultHeaders()),
    );
    // Only the content is passed on; the generator recognises the end by its length, not by a
    // total.
    return toArray(toObject(answer)['content']);
  }
}
