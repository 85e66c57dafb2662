import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {
  CacheType,
  isEvent,
  isTitle,
  PictureMode,
  type PictureType,
  type ProductType,
  type RecommendationsSource,
  type SortVodBy,
  type UpdateMediaParams,
} from '@/foundation/domain';
import type {PictureFilter} from '@/foundation/images';
import type {
  ContinueWatchingLimits,
  OrderList,
  OrderListQuery,
  PageIterator,
  Paging,
  ProductsQuery,
  PurchaseParameters,
  PurchaseResult,
  SearchRequest,
  SearchResult,
} from '@/mw/bo-proxy/bo/BOAdapter';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import type {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import type {ContentOptions} from './ContentCache';
import {getPictureUrl, type Pictured} from './getPictureUrl';
import {GuideCatalog} from './GuideCatalog';

export type {ContentOptions} from './ContentCache';
export {getBestPictureUrl} from './getBestPictureUrl';
export type {CatalogEvents} from './GuideCatalog';
export {isRefreshEPGCacheParams, type RefreshEPGCacheParams} from './RefreshEPGCacheParams';
export {removeVirtualChannels} from './removeVirtualChannels';

const TAG = 'Catalog';

/** Series listings of some back offices can mix in what the guide holds of a series. */
export interface EpisodesQuery extends Paging {
  includeTvEvents?: boolean | undefined;
}

const isMedia = (value: unknown): value is MediaObject => !!value;

const isPPVEvent = (media: MediaObject | undefined): media is EventObject => isEvent(media) && media.isPPV;

/**
 * The way to all content. Before media is handed out, the channels that it names are made known, also those
 * outside the customer's lineup.
 */
export class Catalog extends GuideCatalog {
  private async withChannels<Media extends MediaObject | MediaObject[]>(
    answer: Promise<Media>,
  ): Promise<Media> {
    const media = await answer;
    await this.channelsCache.updateNotEntitledChannels(Array.isArray(media) ? media : [media]);
    return media;
  }

  private async *pagesWithChannels<Media extends MediaObject>(
    pages: PageIterator<Media>,
  ): AsyncGenerator<Media[], Media[], undefined> {
    for (;;) {
      const {value, done} = await pages.next();
      const page = value ?? [];
      await this.channelsCache.updateNotEntitledChannels(page);
      if (done) return page;
      yield page;
    }
  }

  // Lists

  getContent(filters: CMSFilter[], options: ContentOptions): PageIterator {
    return this.pagesWithChannels(this.contentCache.getContent(filters, options));
  }

  getRecommendations(
    pageSize: number,
    sources: RecommendationsSource[],
    media?: MediaObject,
  ): Promise<MediaObject[]> {
    return this.withChannels(boProxy.bo.getRecommendations({offset: 0, pageSize, media, sources}));
  }

  getWatchList(profile: Profile, options?: {noCache?: boolean}): Promise<MediaObject[]> {
    return this.withChannels(boProxy.bo.getWatchList(profile, options));
  }

  getContinueWatching(limits: ContinueWatchingLimits): Promise<MediaObject[]> {
    return boProxy.bo.getContinueWatching(limits);
  }

  /** Answers at once; each source's list comes by itself. */
  search(request: SearchRequest): SearchResult {
    const result = boProxy.bo.search(request);
    const phrase = request.phrase.toLowerCase();
    const startsWithPhrase = (name: unknown) =>
      typeof name === 'string' && name.toLowerCase().startsWith(phrase);
    if (result.channel) {
      result.channel = result.channel.then(channels => {
        const found = channels.filter(
          channel =>
            startsWithPhrase(channel.name) || ('longName' in channel && startsWithPhrase(channel.longName)),
        );
        channels.splice(0, channels.length, ...found);
        return channels;
      });
    }
    for (const source of ['epgNow', 'epgFuture', 'epgPast', 'epgPvr'] as const) {
      const list = result[source];
      if (list) result[source] = this.announceChannels(list);
    }
    return result;
  }

  private async announceChannels(list: Promise<MediaObject[]>): Promise<MediaObject[]> {
    const found = await list;
    await this.channelsCache.updateNotEntitledChannels(Object.values(found ?? []).filter(isMedia));
    return found;
  }

  // Single media

  getEventById(id: string): Promise<EventObject> {
    return this.withChannels(boProxy.bo.getEventById(id));
  }

  getAssetById(id: string): Promise<MediaObject> {
    return this.withChannels(boProxy.bo.getAssetById(id));
  }

  getMediaByIds(ids: string[]): Promise<MediaObject[]> {
    return this.withChannels(boProxy.bo.getMediaByIds(ids));
  }

  getTitleById(id: string): Promise<TitleObject> {
    return boProxy.bo.getTitleById(id);
  }

  getReelById(id: string): Promise<ReelObject> {
    return boProxy.bo.getReelById(id);
  }

  getLiveEventById(id: string): Promise<LiveEventObject> {
    return boProxy.bo.getLiveEventById(id);
  }

  getSeriesById(id: string): Promise<SeriesObject> {
    return boProxy.bo.getSeriesById(id);
  }

  getSeriesSeasonsById(id: string): Promise<SeriesObject[]> {
    return boProxy.bo.getSeriesSeasonsById(id);
  }

  getSeriesEpisodesById(id: string, query: EpisodesQuery): PageIterator<TitleObject> {
    return boProxy.bo.getSeriesEpisodesById(id, query);
  }

  getSeasonEpisodesById(id: string, query: EpisodesQuery): PageIterator<TitleObject> {
    const pages = boProxy.bo.getSeasonEpisodesById(id, query);
    return query.includeTvEvents ? this.pagesWithChannels(pages) : pages;
  }

  getEpisodeById(id: string): Promise<TitleObject> {
    return boProxy.bo.getEpisodeById(id);
  }

  getRecommendedEpisode(series: SeriesObject): Promise<TitleObject | null> {
    return boProxy.bo.getRecommendedEpisode(series);
  }

  updateMedia(media: MediaObject, what: UpdateMediaParams): Promise<void> {
    return boProxy.bo.updateMedia(media, what);
  }

  async setBookmark(media: MediaObject, position: number): Promise<void> {
    await boProxy.bo.setBookmark(media, position);
    media.setLocalBookmark(position);
    this.onContinueWatchingChange();
  }

  // Rows and categories

  getSwimlaneDynamicTitle(filter: CMSFilter): string {
    return boProxy.bo.getSwimlaneDynamicTitle(filter);
  }

  getSoftlinkTitle(id: string, idType: string): Promise<TitleObject> {
    return boProxy.bo.getSoftlinkTitle(id, idType);
  }

  getSoftlinkCategory(id: string, idType: string): Promise<{id: string; name: string}> {
    return boProxy.bo.getSoftlinkCategory(id, idType);
  }

  getAvailableVODSortOptions(): SortVodBy[] {
    return boProxy.bo.getAvailableVODSortOptions();
  }

  isSeenFilterAvailableForMedia(media: readonly MediaObject[]): boolean {
    return mw.configuration.areVodFiltersEnabled && media.some(item => isTitle(item));
  }

  /** Never fails. */
  async isSeenFilterAvailableForCategory(filters: CMSFilter[]): Promise<boolean> {
    try {
      if (!boProxy.bo.isSeenFilterAvailable()) return false;
      const {value} = await this.getContent(filters, {pageSize: 1}).next();
      return this.isSeenFilterAvailableForMedia(value);
    } catch {
      return false;
    }
  }

  providesMugShots(): boolean {
    return false;
  }

  getPictureUrl(
    media: Pictured,
    type: PictureType,
    width: number,
    height: number,
    mode = PictureMode.CROP,
    filters?: PictureFilter[],
  ): string {
    return getPictureUrl(media, type, width, height, mode, filters);
  }

  // Commerce

  /** Fails with `RefreshChannelListFailed` when the purchase itself succeeded, but not the refresh it asked for. */
  async purchase(method: PurchaseMethod, parameters: PurchaseParameters): Promise<PurchaseResult> {
    const {media} = parameters;
    try {
      const result = await boProxy.bo.purchase(method, parameters);
      if (result.needToRefreshChannels) await this.refreshAfterPurchase();
      const event = isPPVEvent(media) && this.getEpgCacheEventById(media.id, media.channelId);
      if (event) {
        this.epg.eventPPVUpdateManager.resetStateForEvent(event);
        this.epg.eventPPVUpdateManager.requestUpdate([event]);
      }
      return result;
    } catch (error) {
      if (isPPVEvent(media)) this.epg.eventPPVUpdateManager.resetStateForEvent(media);
      throw error;
    }
  }

  private async refreshAfterPurchase(): Promise<void> {
    try {
      await this.refreshCache(CacheType.Channels, CacheType.Products);
    } catch (error) {
      Log.error(TAG, 'purchase: refresh channels failed', error);
      throw new Error(ErrorType.RefreshChannelListFailed).setUnderlyingError(error);
    }
  }

  unsubscribe(...args: Parameters<typeof boProxy.bo.unsubscribe>): ReturnType<typeof boProxy.bo.unsubscribe> {
    return boProxy.bo.unsubscribe(...args);
  }

  cancelOrder(id: string): Promise<unknown> {
    return boProxy.bo.cancelOrder(id);
  }

  getOrderById(id: string): Promise<OrderObject> {
    return boProxy.bo.getOrderById(id);
  }

  getOrderList(query?: OrderListQuery): Promise<OrderList> {
    return boProxy.bo.getOrderList(query);
  }

  getProducts(query: ProductsQuery): ReturnType<typeof boProxy.bo.getProducts> {
    return boProxy.bo.getProducts(query);
  }

  getProductById(id: string, type?: ProductType): Promise<ProductObject> {
    return boProxy.bo.getProductById(id, type);
  }
}
