/*
 * Puts one front before the channel lineup, the guide, the content cache and the entitled
 * products. Calls go down to the cache concerned, while events of the lineup and the guide come up
 * through forwarding handlers and are sent on as catalogue events. Changes of the customer, the
 * profile or the language decide which caches are emptied or loaded again. Work on the guide that
 * starts from an event first needs its channel, which is looked up in the lineup.
 */
import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {CacheType, CatalogEvent, ChannelListType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {SpecialFilter} from '@/mw/cms/model/CMSFilter';
import type {Customer} from '@/mw/customer/Customer';
import {CustomerEvent, type PCSettingsChange, type ProfileChange} from '@/mw/customer/CustomerEvent';
import type {Profile} from '@/mw/customer/Profile';
import {ProfileEvent} from '@/mw/customer/ProfileEvent';
import {mw} from '@/mw/mw';
import {PCChangeStatus} from '@/mw/parentalControl/PCChangeStatus';
import {ChannelsCache, ChannelsCacheEvent} from './ChannelsCache';
import {ContentCache} from './ContentCache';
import {EntitledProducts} from './EntitledProducts';
import {EPG, EPGEvent} from './EPG';
import type {EPGRequestParams, EventsByChannel} from './EPGCache';
import {getTimespans} from './EPGTimespan';
import {isRefreshEPGCacheParams, type RefreshEPGCacheParams} from './RefreshEPGCacheParams';

const TAG = 'Catalog';

export interface CatalogEvents {
  [CatalogEvent.ChannelsListRefreshed]: void;
  [CatalogEvent.ChannelListRefreshError]: void;
  [CatalogEvent.EPGPartiallyInitialized]: void;
  [CatalogEvent.EPGFullyInitialized]: void;
  [CatalogEvent.EPGRefreshed]: void;
  /** The events whose products were set. */
  [CatalogEvent.PPVEventsStateRefreshedInEPG]: EventObject[];
  /** The events whose `isRecorded` changed. */
  [CatalogEvent.EventsIsRecordedUpdated]: EventObject[];
  [CatalogEvent.PCSettingsChanged]: PCChangeStatus;
}

/** The catalogue's caches: lineup and guide, and what empties or refreshes each of them. */
export class GuideCatalog extends EventEmitter<CatalogEvents> {
  /**
   * Initialization replaces this object and the content cache, so read them from the catalogue
   * each time instead of keeping a reference. The guide and the entitled products remain the same
   * objects.
   */
  channelsCache = new ChannelsCache();
  contentCache = new ContentCache();
  readonly epg = new EPG();
  readonly entitledProducts = new EntitledProducts();

  constructor() {
    super();
    // The handlers are fields, and fields are set right after super returns, so they exist by the
    // time they are subscribed here.
    this.addListeners();
  }

  // Lifecycle

  async initialize(): Promise<void> {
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
    // Unsubscribing comes first, so that nothing the caches raise while they shut down is
    // forwarded. It must also happen while the field still holds the lineup that was subscribed
    // to.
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

  addListeners(): void {
    this.channelsCache.on(ChannelsCacheEvent.Refreshed, this.onChannelsRefreshed);
    this.channelsCache.on(ChannelsCacheEvent.NetworkConnectionError, this.onChannelsRefreshError);
    this.epg.on(EPGEvent.EPGCachePartiallyInitialized, this.onEPGPartiallyInitialized);
    this.epg.on(EPGEvent.EPGCacheFullyInitialized, this.onEPGFullyInitialized);
    this.epg.on(EPGEvent.EPGCacheRefreshed, this.onEPGRefreshed);
    this.epg.on(EPGEvent.PPVEventsStateRefreshed, this.onPPVEventsStateRefreshed);
  }

  /**
   * Has to mirror addListeners line by line. Each handler is a stored function, because a
   * subscription can only be taken back with the very function that was passed in.
   */
  removeListeners(): void {
    this.channelsCache.off(ChannelsCacheEvent.Refreshed, this.onChannelsRefreshed);
    this.channelsCache.off(ChannelsCacheEvent.NetworkConnectionError, this.onChannelsRefreshError);
    this.epg.off(EPGEvent.EPGCachePartiallyInitialized, this.onEPGPartiallyInitialized);
    this.epg.off(EPGEvent.EPGCacheFullyInitialized, this.onEPGFullyInitialized);
    this.epg.off(EPGEvent.EPGCacheRefreshed, this.onEPGRefreshed);
    this.epg.off(EPGEvent.PPVEventsStateRefreshed, this.onPPVEventsStateRefreshed);
  }

  /**
   * Builds a handler that sends its payload on unchanged under the catalogue's event. The text is
   * only for the log; without it the event is forwarded silently.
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
    customer.on(CustomerEvent.PCSettingsChanged, this.onPCSettingsChanged);
    customer.on(CustomerEvent.ProfileChangeFinished, this.onProfileChange);
    customer.on(CustomerEvent.CurrentProfileRefreshed, this.onProfileChange);
    // The profile that is current already is followed at once, since the events above only tell of
    // later changes.
    this.follow(customer.currentProfile);
  }

  private follow(profile: Profile | undefined): void {
    profile?.on(ProfileEvent.WatchListChange, this.onWatchListChange);
    profile?.on(ProfileEvent.ContinueWatchingChange, this.onContinueWatchingChange);
  }

  /**
   * Serves both a switch of profile and a refresh of the current one. The old profile is let go
   * before the new one is followed, so when both are the same object its subscriptions survive;
   * the other way round they would be removed again. Either side may be absent.
   */
  readonly onProfileChange = ({from, to}: ProfileChange): void => {
    from?.off(ProfileEvent.WatchListChange, this.onWatchListChange);
    from?.off(ProfileEvent.ContinueWatchingChange, this.onContinueWatchingChange);
    this.follow(to);
  };

  readonly onPCSettingsChanged = async ({pcChangeStatus, forceRefresh}: PCSettingsChange): Promise<void> => {
    try {
      // Only a forced change that really needs one reloads anything. The notification waits for
      // the reload, so listeners find the new lineup, and after a failed reload it isn't sent at
      // all.
      if (forceRefresh && pcChangeStatus === PCChangeStatus.NeedChange) {
        await this.refreshCache(CacheType.Channels, CacheType.Content);
      } else {
        // Keeps the notification asynchronous on this path too: listeners never run within the
        // call that reported the change.
        await Promise.resolve();
      }
    } catch (error) {
      Log.error(TAG, 'Refresh after a change of parental control failed', error);
      return;
    }
    this.notify(CatalogEvent.PCSettingsChanged, pcChangeStatus);
  };

  readonly onWatchListChange = (): void => {
    Log.debug(TAG, 'WatchList changed - removing WatchList items from ContentCache');
    this.contentCache.removeSpecialContent(SpecialFilter.WatchList);
  };

  readonly onContinueWatchingChange = (): void => {
    Log.debug(TAG, 'Continue Watching changed - removing items from ContentCache');
    this.contentCache.removeSpecialContent(SpecialFilter.ContinueWatching);
  };

  /** Never fails. The guide comes anew with the new lineup, in the new language. */
  async onUILanguageChange(): Promise<void> {
    // Restarts only the guide's cache, without the catalogue's own teardown, so the lineup object
    // and the subscriptions made here are left in place. This is done before the wait, so the old
    // guide is gone even if the reload fails.
    this.epg.uninitializeCache();
    this.epg.initializeCache();
    try {
      await this.refreshCache(CacheType.Channels, CacheType.Content, CacheType.EPG);
    } catch (error) {
      Log.error(TAG, 'UILanguageChanged: reload data failed', error);
    }
  }

  // Refresh

  /** Side by side, but the guide only after the lineup. Fails with the first failure. */
  async refreshCache(...wanted: (CacheType | RefreshEPGCacheParams)[]): Promise<void> {
    // Parameters with a window ask for the guide by themselves, and they win over the plain type:
    // given both, only the window is refreshed. Of several windows just the first one counts.
    const window = wanted.find(isRefreshEPGCacheParams);
    const wantsEPG = !!window || wanted.includes(CacheType.EPG);
    const refreshLineupAndGuide = async () => {
      // A failure here skips the guide, as the error leaves this function before the next line.
      if (wanted.includes(CacheType.Channels)) await this.refreshChannels();
      if (wantsEPG) await this.refreshEPG(window);
    };
    // The unwanted parts are plain false values, which count as done. When one part fails the
    // caller hears of it at once, but the others run on and may still change their caches.
    await Promise.all([
      refreshLineupAndGuide(),
      wanted.includes(CacheType.Content) && this.refreshContents(),
      wanted.includes(CacheType.Products) && this.refreshProducts(),
    ]);
  }

  async refreshChannels(): Promise<void> {
    this.channelsCache.clear();
    await this.channelsCache.getChannels();
  }

  refreshEPG(window?: RefreshEPGCacheParams): Promise<void> {
    return this.epg.refreshEPG(window);
  }

  async refreshContents(): Promise<void> {
    // Content is only dropped, not fetched again here.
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
    const {type, genre} = await profile.getCurrentChannelList();
    if (type === ChannelListType.Favorites) return profile.getFavoriteChannels();
    // A genre list for which no genre is stored falls back to the whole lineup.
    return type === ChannelListType.Genres && genre ? this.getAllChannels({genre}) : this.getAllChannels();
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

  updateNotEntitledChannelsByIds(ids: string[]): Promise<void> {
    return this.channelsCache.updateNotEntitledChannelsByIds(ids);
  }

  async setLastPlayedChannelId(id: string): Promise<void> {
    await mw.customer.getProfile().setLastPlayedChannelId(id);
  }

  /**
   * Tries the last played channel, then the configured default, then the first of the list. The
   * last played one counts only if it is in the profile's current list: with favourites 1 and 2
   * and a last played 7, the search goes on to the default. The default is looked up by id alone,
   * so it may lie outside that list. An empty list fails before the default is considered.
   */
  async getLastPlayedChannel(): Promise<ChannelObject> {
    const profile = mw.customer.getProfile();
    const [channels, lastId] = await Promise.all([this.getChannels(), profile.getLastPlayedChannelId()]);
    const [first] = channels;
    if (!first) {
      const message = 'Unable to find last played channel - channels lineup is missing';
      throw new Error(ErrorType.PlaybackNoChannelsAvailable, message);
    }
    const lastPlayed = channels.find(({id}) => id === lastId);
    if (lastPlayed) {
      Log.debug(TAG, 'Found last played channel with id', lastPlayed.id);
      return lastPlayed;
    }
    const defaultId = mw.configuration.defaultChannelID;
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

  /**
   * Asks for what is on one second after the end: for an event that ends at 21:00:00 that is
   * 21:00:01, clear of the moment the two events share. Being async, it turns an unknown channel
   * into a rejected promise instead of a direct throw.
   */
  async getNextEvent({channelId, end}: EventObject): Promise<EventObject> {
    return this.epg.getEvent(this.requireChannel(channelId, 'getNextEvent'), DateUtils.addSeconds(end, 1));
  }

  async getPreviousEvent({channelId, start}: EventObject): Promise<EventObject> {
    const channel = this.requireChannel(channelId, 'getPreviousEvent');
    // The mirror image: for a start at 20:00:00 the guide is asked about 19:59:59.
    return this.epg.getEvent(channel, DateUtils.subtractSeconds(start, 1));
  }

  private requireChannel(id: string, operation: string): ChannelObject {
    const channel = this.getChannelById(id);
    if (!channel) throw new Error(ErrorType.InvalidParameter, `${operation}: No channel with id ${id}`);
    return channel;
  }

  /** The very object that the guide hands out: a change of it shows everywhere. */
  getEpgCacheEventById(eventId: string, channelId: string): EventObject | null {
    const channel = this.getChannelById(channelId);
    // Searches only what has been loaded and requests nothing. An unknown channel, or one without
    // loaded parts, leaves an empty list to walk through and so gives null.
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
    // This filter also writes: it sets the new state on the event itself and keeps those that were
    // altered. An event missing from the answer is logged and left as it was.
    const changed = events.filter(event => {
      const isRecorded = recorded.get(event.id);
      if (typeof isRecorded !== 'boolean') {
        Log.error(TAG, 'updateEventsIsRecorded: failed to update isRecorded for event:', event);
        return false;
      }
      // An unset state counts as not recorded. An event with undefined and an answer of false is
      // therefore no change, and it keeps its undefined.
      if (isRecorded === !!event.isRecorded) return false;
      event.isRecorded = isRecorded;
      return true;
    });
    // Sent after every successful answer, even with an empty list; after a failed request nothing
    // is sent.
    this.notify(CatalogEvent.EventsIsRecordedUpdated, changed);
  }

  blockIdleActions(): void {
    this.epg.blockIdleActions();
  }

  unblockIdleActions(): Promise<void> {
    return this.epg.unblockIdleActions();
  }
}
