/*
 * Serves content, guide and commerce calls from one object that stands between the caches (lineup,
 * content lists, guide, entitled products) and the back office behind `boProxy.bo`. Events of the
 * lineup and guide caches are forwarded as `CatalogEvent`s, while changes of the customer or the
 * profile drop cached lists or trigger a refresh. Lists and pages that may name channels outside
 * the lineup pass through `withChannels` or `pagesWithChannels`, which wait for the channel cache
 * before they hand the media on. The caches have to be initialized before use, and listeners must
 * leave a channel cache before it is replaced. A purchase ties the parts together: it may refresh
 * lineup and products and then asks for a new state of the event in the guide.
 */
import {inTime} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {
  CacheType,
  CatalogEvent,
  ChannelListType,
  EntitlementState,
  isEvent,
  isTitle,
  MediaType,
  PictureMode,
  type PictureType,
  type ProductType,
  type RecommendationsSource,
  type SortVodBy,
  type UpdateMediaParams,
} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {PictureFilter} from '@/foundation/images';
import type {
  ContinueWatchingLimits,
  EpisodesQuery,
  OrderList,
  OrderListQuery,
  PageIterator,
  ProductsQuery,
  PurchaseParameters,
  PurchaseResult,
  SearchRequest,
  SearchResult,
} from '@/mw/bo-proxy/bo/BOAdapter';
import type {Extra} from '@/mw/bo-proxy/bo/extra';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {ownedFilters, SpecialFilter, type CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {Customer} from '@/mw/customer/Customer';
import {CustomerEvent, type PCSettingsChange, type ProfileChange} from '@/mw/customer/CustomerEvent';
import {places} from '@/mw/customer/places';
import type {Profile} from '@/mw/customer/Profile';
import {ProfileEvent} from '@/mw/customer/ProfileEvent';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {createLastingPages, type LastingPages} from '@/mw/model/pageIterators';
import {mw} from '@/mw/mw';
import {PCChangeStatus} from '@/mw/parentalControl/PCChangeStatus';
import {hasOpenPurchases} from '@/mw/payment/hasOpenPurchases';
import {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {fetchCode} from '@/platform/restart/fetchCode';
import {ChannelsCache, ChannelsCacheEvent} from './ChannelsCache';
import {ContentCache, type ContentOptions} from './ContentCache';
import {EntitledProducts} from './EntitledProducts';
import {EPG, EPGEvent} from './EPG';
import type {EPGRequestParams, EventsByChannel} from './EPGCache';
import {getTimespans} from './EPGTimespan';
import {getPictureUrl, type Pictured} from './getPictureUrl';
import {isRefreshEPGCacheParams, type RefreshEPGCacheParams} from './RefreshEPGCacheParams';

const TAG = 'Catalog';

/**
 * Maps each event to its payload type, so that `notify` and the listeners are checked against each
 * other. The events typed `void` carry no data, and whoever hears them reads the new state from
 * the catalog.
 */
interface CatalogEvents {
  [CatalogEvent.ChannelsListRefreshed]: void;
  [CatalogEvent.ChannelListRefreshError]: void;
  [CatalogEvent.EPGPartiallyInitialized]: void;
  [CatalogEvent.EPGFullyInitialized]: void;
  [CatalogEvent.EPGRefreshed]: void;
  /** The events whose products were set. */
  [CatalogEvent.PPVEventsStateRefreshedInEPG]: EventObject[];
  /** The events whose `isRecorded` changed. */
  [CatalogEvent.EventsIsRecordedUpdated]: EventObject[];
  /**
   * Sent after the refresh that the change may have asked for, and not at all if that refresh
   * failed.
   */
  [CatalogEvent.PCSettingsChanged]: PCChangeStatus;
  [CatalogEvent.OwnedChanged]: void;
}

export type {ContentOptions} from './ContentCache';
export {getBestPictureUrl} from './getBestPictureUrl';
export {isRefreshEPGCacheParams, type RefreshEPGCacheParams} from './RefreshEPGCacheParams';
export {removeVirtualChannels} from './removeVirtualChannels';

export type {EpisodesQuery};

/** A copy may be made known some time after its programme has begun. */
const noTimeShiftLifetime = 10 * DateUtils.msInMin;

/**
 * Tests only that the value is there, not what it is. It serves to skip gaps in a list that is
 * already typed as media.
 */
const isMedia = (value: unknown): value is MediaObject => !!value;

const isPPVEvent = (media: MediaObject | undefined): media is EventObject => isEvent(media) && media.isPPV;

/**
 * The way to all content. Before media is handed out, the channels that it names are made known, also those
 * outside the customer's lineup.
 */
export class Catalog extends EventEmitter<CatalogEvents> {
  /**
   * Replaced by a new object on each initialization, so read it through the catalog rather than
   * keeping a reference: a kept one would go on pointing at the uninitialized cache. The same
   * holds for `contentCache`.
   */
  channelsCache = new ChannelsCache();
  contentCache = new ContentCache();
  /**
   * Stays the same object for the catalog's whole life. Only the cache inside it is set up and
   * torn down, which is why its listeners can be attached before `initialize` has run.
   */
  readonly epg = new EPG();
  readonly entitledProducts = new EntitledProducts();
  /** When the back office has said that there is none. */
  private readonly withoutTimeShift = new WeakMap<EventObject, number>();

  /**
   * Class fields are set right after `super()`, so the `on...` handlers declared further down
   * already exist when `addListeners` reads them here.
   */
  constructor() {
    super();
    this.addListeners();
  }

  // Lifecycle

  async initialize(): Promise<void> {
    // The new caches have to be in place before the lineup is asked for, otherwise it would be
    // read into the object that is about to be replaced. Only the lineup is awaited, and its
    // failure reaches the caller.
    this.initializeEpgAndChannelsCaches();
    this.initializeContentCache();
    await this.getAllChannels();
  }

  uninitialize(): void {
    this.uninitializeEpgAndChannelsCaches();
    this.uninitializeContentCache();
  }

  initializeEpgAndChannelsCaches(): void {
    this.channelsCache = new ChannelsCache();
    this.epg.initializeCache();
    this.addListeners();
  }

  uninitializeEpgAndChannelsCaches(): void {
    // Comes first, because `removeListeners` works on the current `channelsCache` and because
    // nothing that the teardown may set off should be forwarded as news.
    this.removeListeners();
    this.channelsCache.uninitialize();
    this.epg.uninitializeCache();
  }

  initializeContentCache(): void {
    this.contentCache = new ContentCache();
  }

  uninitializeContentCache(): void {
    this.contentCache.clear();
  }

  /**
   * Has to name the same events and handlers as `removeListeners`. An event that is added to one
   * of them only would either never arrive or go on arriving after the teardown.
   */
  addListeners(): void {
    this.channelsCache.on(ChannelsCacheEvent.Refreshed, this.onChannelsRefreshed);
    this.channelsCache.on(ChannelsCacheEvent.NetworkConnectionError, this.onChannelsRefreshError);
    this.epg.on(EPGEvent.EPGCachePartiallyInitialized, this.onEPGPartiallyInitialized);
    this.epg.on(EPGEvent.EPGCacheFullyInitialized, this.onEPGFullyInitialized);
    this.epg.on(EPGEvent.EPGCacheRefreshed, this.onEPGRefreshed);
    this.epg.on(EPGEvent.PPVEventsStateRefreshed, this.onPPVEventsStateRefreshed);
  }

  removeListeners(): void {
    this.channelsCache.off(ChannelsCacheEvent.Refreshed, this.onChannelsRefreshed);
    this.channelsCache.off(ChannelsCacheEvent.NetworkConnectionError, this.onChannelsRefreshError);
    this.epg.off(EPGEvent.EPGCachePartiallyInitialized, this.onEPGPartiallyInitialized);
    this.epg.off(EPGEvent.EPGCacheFullyInitialized, this.onEPGFullyInitialized);
    this.epg.off(EPGEvent.EPGCacheRefreshed, this.onEPGRefreshed);
    this.epg.off(EPGEvent.PPVEventsStateRefreshed, this.onPPVEventsStateRefreshed);
  }

  /**
   * Builds a handler that passes the payload on unchanged under another event name, with a debug
   * line if `what` is given. Each call returns a new function, so the results are kept in fields:
   * `off` can only remove the very function that `on` was given.
   */
  private forward<Payload>(event: CatalogEvent, what?: string): (payload: Payload) => void {
    return payload => {
      if (what) Log.debug(TAG, `${what} - forwarding notification`);
      this.notify(event, payload);
    };
  }

  private readonly onChannelsRefreshed = this.forward<void>(
    CatalogEvent.ChannelsListRefreshed,
    'Channels list refreshed',
  );
  private readonly onChannelsRefreshError = this.forward<void>(CatalogEvent.ChannelListRefreshError);
  private readonly onEPGPartiallyInitialized = this.forward<void>(
    CatalogEvent.EPGPartiallyInitialized,
    'EPG partially initialized',
  );
  private readonly onEPGFullyInitialized = this.forward<void>(
    CatalogEvent.EPGFullyInitialized,
    'EPG fully initialized',
  );
  private readonly onEPGRefreshed = this.forward<void>(CatalogEvent.EPGRefreshed, 'EPG refreshed');
  private readonly onPPVEventsStateRefreshed = this.forward<EventObject[]>(
    CatalogEvent.PPVEventsStateRefreshedInEPG,
    'EPG PPV State Refreshed',
  );

  // What the customer changes

  addCustomerEventListeners(customer: Customer): void {
    // A switch of profile and a refresh of the current one share a handler, since in both cases
    // the profile object to listen to may be another. The profile that is current now is followed
    // at once, without waiting for such an event.
    customer.on(CustomerEvent.PCSettingsChanged, this.onPCSettingsChanged);
    customer.on(CustomerEvent.ProfileChangeFinished, this.onProfileChange);
    customer.on(CustomerEvent.CurrentProfileRefreshed, this.onProfileChange);
    this.follow(customer.currentProfile);
  }

  private follow(profile: Profile | undefined): void {
    profile?.on(ProfileEvent.WatchListChange, this.onWatchListChange);
    profile?.on(ProfileEvent.ContinueWatchingChange, this.onContinueWatchingChange);
  }

  readonly onProfileChange = ({from, to}: ProfileChange): void => {
    // Removed before `follow` adds them again. If `from` and `to` are the same object, it
    // therefore ends up with one set of listeners and not two. Either may be missing, and then
    // that half does nothing.
    from?.off(ProfileEvent.WatchListChange, this.onWatchListChange);
    from?.off(ProfileEvent.ContinueWatchingChange, this.onContinueWatchingChange);
    this.follow(to);
    // They may have changed before.
    this.onWatchListChange();
    this.onContinueWatchingChange();
  };

  readonly onPCSettingsChanged = async ({pcChangeStatus, forceRefresh}: PCSettingsChange): Promise<void> => {
    try {
      // Both conditions are needed for a refresh. With `NeedChange` but no `forceRefresh`, for
      // example, the caches stay as they are and only the notification goes out.
      if (forceRefresh && pcChangeStatus === PCChangeStatus.NeedChange) {
        await this.refreshCache(CacheType.Channels, CacheType.Content);
      } else {
        // Keeps the order alike on both paths: the notification below comes after an `await` in
        // either case, so never while the customer's own event is still being handed round.
        await Promise.resolve();
      }
    } catch (error) {
      // After a failed refresh the listeners hear nothing, because they would read channels and
      // content that still follow the old settings.
      Log.error(TAG, 'Refresh after a change of parental control failed', error);
      return;
    }
    this.notify(CatalogEvent.PCSettingsChanged, pcChangeStatus);
  };

  readonly onWatchListChange = (): void => {
    Log.debug(TAG, 'WatchList changed - removing WatchList items from ContentCache');
    this.contentCache.removeSpecialContent(SpecialFilter.WatchList);
  };

  /** To be told of each purchase: what was bought and rented is asked for again. */
  reportOwnedChange(): void {
    // The cached lists go before the notification, so that a listener which reads them at once
    // does not get the ones from before the purchase.
    for (const filter of ownedFilters) this.contentCache.removeSpecialContent(filter);
    this.notify(CatalogEvent.OwnedChanged);
  }

  readonly onContinueWatchingChange = (): void => {
    Log.debug(TAG, 'Continue Watching changed - removing items from ContentCache');
    this.contentCache.removeSpecialContent(SpecialFilter.ContinueWatching);
  };

  /** Never fails. The guide comes anew with the new lineup, in the new language. */
  async onUILanguageChange(): Promise<void> {
    // Drops the guide in the old language before anything else, so it cannot be handed out while
    // the lineup is being read.
    this.epg.uninitializeCache();
    this.epg.initializeCache();
    try {
      // The guide is left out here on purpose: within `refreshCache` a failing lineup would skip
      // it, whereas the call after the `catch` runs in either case.
      await this.refreshCache(CacheType.Channels, CacheType.Content);
    } catch (error) {
      Log.error(TAG, 'UILanguageChanged: reload data failed', error);
    }
    // Also without a lineup: the new cache keeps itself fresh only from its first refresh on.
    await this.refreshEPG();
  }

  // Refresh

  /** Side by side, but the guide only after the lineup. Fails with the first failure. */
  async refreshCache(...wanted: (CacheType | RefreshEPGCacheParams)[]): Promise<void> {
    // A window of its own already means that the guide is wanted, without `CacheType.EPG` beside
    // it. If several are passed, the first one counts. With `CacheType.EPG` alone, `window` stays
    // undefined and is passed on like that.
    const window = wanted.find(isRefreshEPGCacheParams);
    const wantsEPG = !!window || wanted.includes(CacheType.EPG);
    // For `refreshCache(CacheType.Channels, CacheType.EPG, CacheType.Content)` the content is
    // cleared while the lineup is still loading, and the guide starts once the lineup is there. If
    // the lineup fails, the guide is not refreshed.
    const refreshLineupAndGuide = async () => {
      if (wanted.includes(CacheType.Channels)) await this.refreshChannels();
      if (wantsEPG) await this.refreshEPG(window);
    };
    // Parts that are not wanted give `false`, which `Promise.all` takes as already done. A failure
    // rejects at once but does not stop the other parts, which may still finish after the caller
    // has seen the error.
    await Promise.all([
      refreshLineupAndGuide(),
      wanted.includes(CacheType.Content) && this.refreshContents(),
      wanted.includes(CacheType.Products) && this.refreshProducts(),
    ]);
  }

  refreshChannels(): Promise<void> {
    return this.channelsCache.renew();
  }

  refreshEPG(window?: RefreshEPGCacheParams): Promise<void> {
    return this.epg.refreshEPG(window);
  }

  /**
   * Reads nothing, it only empties the cache. Being `async`, it fits beside the other refreshes
   * and turns an exception into a rejection.
   */
  async refreshContents(): Promise<void> {
    this.contentCache.clear();
  }

  refreshProducts(): Promise<void> {
    return this.entitledProducts.refresh();
  }

  // Channels

  getAllChannels(options?: {genre?: string | undefined}): Promise<ChannelObject[]> {
    return this.channelsCache.getChannels(options);
  }

  /** The list that the current profile has chosen. */
  async getChannels(): Promise<ChannelObject[]> {
    const profile = mw.customer.getProfile();
    // Favorites are returned as they are, even if there are none. The type `Genres` without a
    // genre counts as no choice and gives the whole lineup.
    const {type, genre} = await profile.getCurrentChannelList();
    if (type === ChannelListType.Favorites) return profile.getFavoriteChannels();
    return type === ChannelListType.Genres && genre ? this.getAllChannels({genre}) : this.getAllChannels();
  }

  /** For who watches them one after the other: an empty choice would leave him a black screen. */
  async getWatchedChannels(): Promise<ChannelObject[]> {
    const chosen = await this.getChannels();
    return chosen.length > 0 ? chosen : this.getAllChannels();
  }

  /** Also finds channels outside the lineup that events or recordings have named. */
  getChannelById(id: string): ChannelObject | undefined {
    return this.channelsCache.getChannelById(id);
  }

  isChannelEntitled(id: string): boolean {
    return this.channelsCache.isChannelEntitled(id);
  }

  getChannelsGenres(): string[] {
    return this.channelsCache.getChannelsGenres();
  }

  getSortedChannelsIds(): string[] {
    return this.channelsCache.getSortedChannelsIds();
  }

  hasChannels(): boolean {
    return this.channelsCache.hasChannels();
  }

  /** False until a first lineup has been read: only then is an empty one true. */
  isLineupKnown(): boolean {
    return this.channelsCache.isLineupKnown();
  }

  updateNotEntitledChannelsByIds(ids: string[]): Promise<void> {
    return this.channelsCache.updateNotEntitledChannelsByIds(ids);
  }

  async setLastPlayedChannelId(id: string): Promise<void> {
    await mw.customer.getProfile().setLastPlayedChannelId(id);
  }

  /**
   * Looks for a channel in three steps: the last played one within the watched list, then the
   * configured default, then the first of the list. With A and B watched, C played last and D as
   * default, the answer is D if it is known and A otherwise. It fails only if there is nothing to
   * choose from or a reading fails.
   */
  async getLastPlayedChannel(): Promise<ChannelObject> {
    const profile = mw.customer.getProfile();
    const [channels, lastId] = await Promise.all([
      this.getWatchedChannels(),
      profile.getLastPlayedChannelId(),
    ]);
    const [first] = channels;
    if (!first) {
      const message = 'Unable to find last played channel - channels lineup is missing';
      throw new Error(ErrorType.PlaybackNoChannelsAvailable, message);
    }
    // Searched in the watched list and not in the whole lineup. A last channel that is not in the
    // chosen favorites or genre is therefore passed over.
    const lastPlayed = channels.find(({id}) => id === lastId);
    if (lastPlayed) {
      Log.debug(TAG, 'Found last played channel with id', lastPlayed.id);
      return lastPlayed;
    }
    const defaultId = mw.configuration.defaultChannelID;
    // Looked up by id among all known channels, so the default may lie outside the list that the
    // profile has chosen.
    const standard = defaultId ? this.getChannelById(defaultId) : undefined;
    if (standard) {
      Log.debug(TAG, 'Found default channel with id', standard.id);
      return standard;
    }
    if (defaultId) Log.error(TAG, 'Can not get channel by id with default channel id', defaultId);
    const reason = 'Failed to find last played channel in current channels lineup';
    Log.debug(TAG, `${reason} - returning the first available one:`, first.id);
    return first;
  }

  // Guide

  getEPG(params: EPGRequestParams): Promise<EventsByChannel> {
    return this.epg.getEPG(params);
  }

  getEvent(channel: ChannelObject, date: Date): Promise<EventObject> {
    return this.epg.getEvent(channel, date);
  }

  getCurrentEvent(channel: ChannelObject): Promise<EventObject> {
    return this.getEvent(channel, new Date());
  }

  /** A guide read before a programme began may lack the time shift that others of its channel have. Never fails. */
  async readTimeShift(event: EventObject): Promise<void> {
    // An unknown channel, or one without cached timespans, gives an empty list. No event can then
    // show that the channel has time shift, and the back office is not asked.
    const channel = this.getChannelById(event.channelId);
    const spans = [...((channel && getTimespans(channel)?.values()) ?? [])];
    const hasContents = ({tstvContents}: EventObject) => !!tstvContents?.length;
    // Asks only for a programme that is not in the future, has no contents yet, and has a cached
    // programme on the same channel with contents. Without the last condition, each programme of a
    // channel without time shift would cost a request.
    if (event.isFuture || hasContents(event) || !spans.some(({events}) => events.some(hasContents))) return;
    // An event without an entry counts as infinitely old and is asked for. If the back office had
    // none at 20:00, a call at 20:05 returns here and one at 20:11 asks again. The entry belongs
    // to the event object, so a fresh copy of the same programme starts without one.
    if (DateUtils.getAge(this.withoutTimeShift.get(event) ?? -Infinity) < noTimeShiftLifetime) return;
    try {
      // Written into the event that was passed in, so everyone who holds that object sees it. A
      // failed request leaves no entry in `withoutTimeShift`, and the next call may try again.
      event.tstvContents = (await boProxy.bo.getEventById(event.id)).tstvContents;
      if (!hasContents(event)) this.withoutTimeShift.set(event, Date.now());
    } catch (error) {
      Log.warn(TAG, 'readTimeShift failed', error);
    }
  }

  /**
   * The end of this programme is the moment at which the next one is looked for.
   */
  getNextEvent({channelId, end}: EventObject): Promise<EventObject> {
    return this.getNeighbour('getNextEvent', channelId, channel => this.epg.getNextEvent(channel, end));
  }

  getPreviousEvent({channelId, start}: EventObject): Promise<EventObject> {
    // One second before the start lies outside this programme: for a start at 20:00:00 the guide
    // is asked what runs at 19:59:59.
    const date = DateUtils.subtractSeconds(start, 1);
    return this.getNeighbour('getPreviousEvent', channelId, channel => this.epg.getEvent(channel, date));
  }

  /** Who watches a programme later goes on to one beside it, if that can be watched later, too. */
  private async getNeighbour(
    operation: string,
    channelId: string,
    find: (channel: ChannelObject) => Promise<EventObject>,
  ): Promise<EventObject> {
    const channel = this.getChannelById(channelId);
    if (!channel)
      throw new Error(ErrorType.InvalidParameter, `${operation}: No channel with id ${channelId}`);
    const event = await find(channel);
    // Until then the picture stands still.
    await inTime('time shift', this.readTimeShift(event)).catch(doNothing);
    return event;
  }

  /** The very object that the guide hands out: a change of it shows everywhere. */
  getEpgCacheEventById(eventId: string, channelId: string): EventObject | null {
    const channel = this.getChannelById(channelId);
    for (const {eventsMap} of (channel && getTimespans(channel)?.values()) ?? []) {
      const event = eventsMap.get(eventId);
      if (event) return event;
    }
    return null;
  }

  /** Never fails. */
  async updateEventsIsRecorded(events: EventObject[]): Promise<void> {
    let recorded: Map<string, boolean>;
    try {
      recorded = await boProxy.bo.getIsRecorded(events);
    } catch (error) {
      Log.error(TAG, 'updateEventsIsRecorded: failed to update events isRecorded, error:', error);
      return;
    }
    // Filters and updates in one pass: an event is kept only if its flag was really changed.
    // Events that are missing from the answer are logged and keep their old flag.
    const changed = events.filter(event => {
      const isRecorded = recorded.get(event.id);
      if (typeof isRecorded !== 'boolean') {
        Log.error(TAG, 'updateEventsIsRecorded: failed to update isRecorded for event:', event);
        return false;
      }
      // An unset flag counts as not recorded. With `isRecorded` undefined and the answer `false`,
      // the event is unchanged and does not appear in the notification.
      if (isRecorded === !!event.isRecorded) return false;
      event.isRecorded = isRecorded;
      return true;
    });
    this.notify(CatalogEvent.EventsIsRecordedUpdated, changed);
  }

  blockIdleActions(): void {
    this.epg.blockIdleActions();
  }

  unblockIdleActions(): Promise<void> {
    return this.epg.unblockIdleActions();
  }

  /**
   * Takes a single item or a list and returns the same object that came in. The caller gets it
   * only after the channel cache has finished, so a `getChannelById` right afterwards can find the
   * channel.
   */
  private async withChannels<Media extends MediaObject | MediaObject[]>(
    answer: Promise<Media>,
  ): Promise<Media> {
    const media = await answer;
    await this.channelsCache.updateNotEntitledChannels(Array.isArray(media) ? media : [media]);
    return media;
  }

  /** Without what nobody can show. */
  private async *pagesWithChannels<Media extends MediaObject>(
    pages: PageIterator<Media>,
  ): AsyncGenerator<Media[], Media[], undefined> {
    // Stepped by hand because the last page may come as the return value, together with `done`,
    // and a `for await` loop would drop it. It is returned in the same way here, and a missing
    // value becomes an empty page.
    for (;;) {
      const {value, done} = await pages.next();
      // A page can get shorter than was asked for, or even empty, and is still handed on. Of 20
      // items with 2 invalid ones, 18 remain, so a short page does not mean that the list has
      // ended.
      const page = (value ?? []).filter(media => media.getType() !== MediaType.InvalidMedia);
      await this.channelsCache.updateNotEntitledChannels(page);
      if (done) return page;
      yield page;
    }
  }

  // Lists

  getContent(filters: CMSFilter[], options: ContentOptions): LastingPages<MediaObject> {
    // Passes a function and not an iterator, so that reading can begin anew at a given page. The
    // page number it receives takes the place of the one in `options`.
    return createLastingPages(
      pageNumber => this.pagesWithChannels(this.contentCache.getContent(filters, {...options, pageNumber})),
      options.pageNumber,
    );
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
    // The result is changed in place: the promises in it are replaced by ones that do more work,
    // and sources that are missing stay missing.
    const result = boProxy.bo.search(request);
    const phrase = request.phrase.toLowerCase();
    const startsWithPhrase = (name: unknown) =>
      typeof name === 'string' && name.toLowerCase().startsWith(phrase);
    if (result.channel) {
      // Keeps channels whose name or long name begins with the phrase, whatever the case. For
      // "new", "News One" stays and "Good News" goes, unless its long name begins that way.
      result.channel = result.channel.then(channels => {
        const found = channels.filter(
          channel =>
            startsWithPhrase(channel.name) || ('longName' in channel && startsWithPhrase(channel.longName)),
        );
        // Empties and refills the same array instead of returning another one, so whoever already
        // holds it sees the filtered list, too.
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
    // Copes with a missing list and with gaps in it, but only for the lookup of channels. The
    // caller receives the list exactly as it came.
    await this.channelsCache.updateNotEntitledChannels(Object.values(found ?? []).filter(isMedia));
    return found;
  }

  // Single media

  getEventById(id: string): Promise<EventObject> {
    return this.withChannels(places.correct(boProxy.bo.getEventById(id)));
  }

  getAssetById(id: string): Promise<MediaObject> {
    return this.withChannels(boProxy.bo.getAssetById(id));
  }

  getMediaByIds(ids: string[]): Promise<MediaObject[]> {
    return this.withChannels(boProxy.bo.getMediaByIds(ids));
  }

  /** The back office may hear of a place, and of a payment, later than the viewer comes back. */
  private async asKnownHere<Title extends TitleObject | null>(reading: Promise<Title>): Promise<Title> {
    // The questions go from cheap to costly: the state of the title, then whether purchases are
    // open, and only then is the payment code loaded. Most of the work is thus spared for a title
    // that is entitled, and a null title passes straight through.
    const title = await places.correct(reading);
    if (title?.entitlementState === EntitlementState.NotEntitled && (await hasOpenPurchases())) {
      const {openPayments} = await fetchCode(() => import('@/mw/payment/title/openPayments'));
      if (await openPayments.isProcessed(title))
        title.entitlementState = EntitlementState.EntitlementInProgress;
    }
    return title;
  }

  /** Without an `extra` it is complete: what is for sale then waits for its price. */
  getTitleById(id: string, extra?: Extra): Promise<TitleObject> {
    return this.asKnownHere(boProxy.bo.getTitleById(id, extra));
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

  getSeasonEpisodesById(id: string, query: EpisodesQuery): PageIterator<TitleObject | EventObject> {
    const pages = boProxy.bo.getSeasonEpisodesById(id, query);
    // Only television events name channels, so without them the pages are handed on directly, and
    // the removal of invalid media in `pagesWithChannels` does not take place either.
    return query.includeTvEvents ? this.pagesWithChannels(pages) : pages;
  }

  getEpisodeById(id: string, extra?: Extra): Promise<TitleObject> {
    return this.asKnownHere(boProxy.bo.getEpisodeById(id, extra));
  }

  getRecommendedEpisode(series: SeriesObject): Promise<TitleObject | null> {
    return this.asKnownHere(boProxy.bo.getRecommendedEpisode(series));
  }

  updateMedia(media: MediaObject, what: UpdateMediaParams): Promise<void> {
    return boProxy.bo.updateMedia(media, what);
  }

  async setBookmark(media: MediaObject, position: number): Promise<void> {
    // Set locally first, so the new position shows without waiting for the back office. If sending
    // fails, the local bookmark stays, the error reaches the caller and the cached
    // continue-watching lists are kept.
    media.setLocalBookmark(position);
    await boProxy.bo.setBookmark(media, position);
    this.onContinueWatchingChange();
  }

  // Rows and categories

  getSwimlaneDynamicTitle(filter: CMSFilter): string {
    return boProxy.bo.getSwimlaneDynamicTitle(filter);
  }

  getSoftlinkTitle(id: string, idType: string): Promise<TitleObject> {
    return this.asKnownHere(boProxy.bo.getSoftlinkTitle(id, idType));
  }

  getSoftlinkCategory(id: string, idType: string): Promise<{id: string; name: string}> {
    return boProxy.bo.getSoftlinkCategory(id, idType);
  }

  getAvailableVODSortOptions(): SortVodBy[] {
    return boProxy.bo.getAvailableVODSortOptions();
  }

  /**
   * One title among the media is enough. An empty list gives false, as does a configuration
   * without these filters.
   */
  isSeenFilterAvailableForMedia(media: readonly MediaObject[]): boolean {
    return mw.configuration.areVodFiltersEnabled && media.some(item => isTitle(item));
  }

  /** Never fails. */
  async isSeenFilterAvailableForCategory(filters: CMSFilter[]): Promise<boolean> {
    try {
      if (!boProxy.bo.isSeenFilterAvailable()) return false;
      // Judges the whole category by a first page of one item. If that page is empty or its item
      // is not a title, the answer is false, even if titles follow later.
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
      const result = await this.sendPurchase(method, parameters);
      // Awaited before the event is dealt with. If it fails, the code below is skipped, and the
      // `catch` resets the state of the event and passes the error on.
      if (result.needToRefreshChannels) await this.refreshAfterPurchase();
      // The purchase may have been made with a copy of the event, so the guide's own object is
      // looked up and updated. If the guide does not hold it, there is nothing to refresh.
      const event = isPPVEvent(media) && this.getEpgCacheEventById(media.id, media.channelId);
      if (event) {
        // The reset comes before the request, so the state from before the purchase is gone when
        // the new one is asked for.
        this.epg.eventPPVUpdateManager.resetStateForEvent(event);
        this.epg.eventPPVUpdateManager.requestUpdate([event]);
      }
      const found = result.result;
      // A result with `next` is a page iterator and is wrapped like other lists. The answer is
      // copied for this, so the object from the back office is left as it was.
      return found && 'next' in found ? {...result, result: this.pagesWithChannels(found)} : result;
    } catch (error) {
      if (isPPVEvent(media)) this.epg.eventPPVUpdateManager.resetStateForEvent(media);
      throw error;
    }
  }

  private async sendPurchase(
    method: PurchaseMethod,
    parameters: PurchaseParameters,
  ): Promise<PurchaseResult> {
    // A voucher is redeemed by code of its own. Billing goes through `send` under the id of the
    // product, and the other methods go through `deliver`. The modules are loaded only when a
    // purchase needs them.
    if (method === PurchaseMethod.Voucher)
      return (await fetchCode(() => import('@/mw/payment/redeemCode'))).redeemCode(parameters);
    const {productId = ''} = parameters;
    const {openPurchases} = await fetchCode(() => import('@/mw/payment/openPurchases'));
    if (method !== PurchaseMethod.Billing) return openPurchases.deliver(method, parameters);
    const result = await openPurchases.send({kind: 'product', id: productId}, money =>
      money.purchase(method, parameters),
    );
    // Without an answer from `send`, the purchase counts as one that may have changed the lineup:
    // `purchase` then reads channels and products anew.
    return result ?? {productId, needToRefreshChannels: true};
  }

  private async refreshAfterPurchase(): Promise<void> {
    try {
      await this.refreshCache(CacheType.Channels, CacheType.Products);
    } catch (error) {
      Log.error(TAG, 'purchase: refresh channels failed', error);
      // Gets a type of its own so that the caller can tell it from a failed purchase and does not
      // offer to buy again. The cause stays attached as the underlying error.
      throw new Error(ErrorType.RefreshChannelListFailed).setUnderlyingError(error);
    }
  }

  /**
   * Takes its parameter and return types from the adapter, so a change of the signature there
   * carries over without an edit here.
   */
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

  getProductById(id: string, type?: ProductType): ReturnType<typeof boProxy.bo.getProductById> {
    return boProxy.bo.getProductById(id, type);
  }
}
