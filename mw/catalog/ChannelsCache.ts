import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType, isUnavailabilityErrorType, toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isEvent, isRecording, Location} from '@/foundation/domain';
import {EventEmitter, Timer} from '@/foundation/events';
import {Reattempts} from '@/foundation/http/Reattempts';
import {unique} from '@/foundation/utils';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';

const TAG = 'ChannelsCache';

export enum ChannelsCacheEvent {
  Refreshed = 'Refreshed',
  NetworkConnectionError = 'NetworkConnectionError',
}

/** The customer's channel lineup, and the channels outside it that events and recordings name. */
export class ChannelsCache extends EventEmitter<Record<ChannelsCacheEvent, void>> {
  private channels: ChannelObject[] = [];
  private channelsById = new Map<string, ChannelObject>();
  private sortedChannelsIds: string[] = [];
  private channelsGenres: string[] = [];
  /** Channel ids. */
  private channelsByGenre = new Map<string, string[]>();
  private notEntitledChannelsById = new Map<string, ChannelObject>();
  private readonly refreshTimer = new Timer();
  private readonly reattempts = new Reattempts();
  private lastRefreshDate: Date | null = null;
  private lastRefreshError: unknown = null;
  private refreshInProgress: Promise<void> | null = null;
  private networkConnectionProblemNotified = false;
  private isInUse = true;
  /** Changes with each `clear` and `renew`: a refresh begun before stores nothing any more. */
  private epoch = 0;

  /** Loads the lineup once; later it is at hand, also while it is refreshed. Fails while none could be read. */
  async getChannels({genre}: {genre?: string | undefined} = {}): Promise<ChannelObject[]> {
    const {epoch} = this;
    if (!this.isLineupKnown()) {
      if (this.refreshInProgress) await this.refreshInProgress;
      else if (!this.reattempts.isWaiting) await this.refresh();
    }
    if (epoch !== this.epoch && this.isInUse) return this.getChannels({genre});
    if (!this.isLineupKnown()) {
      Log.error(TAG, 'Channels list cache is empty and we failed to refresh one', this.lastRefreshError);
      throw toError(this.lastRefreshError);
    }
    if (!genre) return this.channels;
    const ids = this.channelsByGenre.get(genre) ?? [];
    return ids.flatMap(id => this.channelsById.get(id) ?? []);
  }

  getChannelById(id: string): ChannelObject | undefined {
    return this.channelsById.get(id) ?? this.notEntitledChannelsById.get(id);
  }

  isChannelEntitled(id: string): boolean {
    return this.channelsById.has(id);
  }

  getChannelsGenres(): string[] {
    return this.channelsGenres;
  }

  getSortedChannelsIds(): string[] {
    return this.sortedChannelsIds;
  }

  hasChannels(): boolean {
    return this.channels.length > 0;
  }

  /** Until then nobody knows whether the lineup is empty. */
  isLineupKnown(): boolean {
    return this.lastRefreshDate !== null;
  }

  // Refresh

  /** After a change: only what is asked for from now on counts. What is there stays until that has come. */
  async renew(): Promise<void> {
    this.epoch += 1;
    this.notEntitledChannelsById = new Map();
    await this.refresh();
    // Another change has come in between.
    while (this.refreshInProgress) await this.refreshInProgress;
  }

  async refresh(): Promise<void> {
    const operation = this.load();
    this.refreshInProgress = operation;
    try {
      await operation;
    } finally {
      if (this.refreshInProgress === operation) this.refreshInProgress = null;
    }
  }

  private async load(): Promise<void> {
    const started = new Date();
    const {epoch} = this;
    const isOvertaken = () => epoch !== this.epoch || !this.isInUse;
    Log.debug(TAG, 'Refreshing channels list at', started, 'last refresh:', this.lastRefreshDate ?? 'never');
    try {
      const [channels] = await Promise.all([boProxy.bo.getChannels(), mw.catalog.entitledProducts.refresh()]);
      const locations = await this.getLocations(channels);
      if (isOvertaken()) return;
      this.updateChannels(channels, locations);
      void this.refreshFavoriteChannels(mw.customer.getProfile());
    } catch (error) {
      if (isOvertaken()) return;
      this.onRefreshFailed(error);
      throw error;
    }
    this.lastRefreshDate = started;
    this.lastRefreshError = null;
    this.networkConnectionProblemNotified = false;
    this.reattempts.end();
    Log.info(TAG, `Channels list refreshed, it has ${this.channels.length} channels`);
    this.scheduleNextRefresh();
    this.notify(ChannelsCacheEvent.Refreshed);
  }

  /** Who wants to see them waits for them by himself. */
  private async refreshFavoriteChannels(profile: Profile): Promise<void> {
    try {
      await profile.refreshFavoriteChannels();
    } catch (error) {
      Log.error(TAG, 'refresh: failed to refreshFavoriteChannels', error);
    }
  }

  private onRefreshFailed(error: unknown): void {
    this.lastRefreshError = error;
    const type = error instanceof Error ? error.type : undefined;
    if (type === ErrorType.DeviceUnregistered) {
      mw.customer.once(CustomerEvent.DeviceRegistered, this.onDeviceRegistered);
      return;
    }
    if (type !== undefined && isUnavailabilityErrorType(type) && !this.networkConnectionProblemNotified) {
      this.networkConnectionProblemNotified = true;
      this.notify(ChannelsCacheEvent.NetworkConnectionError);
    }
    this.reattempts.schedule(() => void this.refreshByItself());
  }

  readonly onDeviceRegistered = (): void => {
    void this.refreshByItself();
  };

  private async refreshByItself(): Promise<void> {
    if (!this.isInUse) return;
    try {
      await this.refresh();
    } catch (error) {
      Log.error(TAG, 'Failed to refresh channels cache, got error', error);
    }
  }

  scheduleNextRefresh(delay = mw.configuration.epgChannelRefreshInterval * DateUtils.msInMin): void {
    if (!(delay > 0)) return;
    Log.debug(TAG, `Scheduling next channels list refresh in ${delay}ms`);
    this.refreshTimer.start(() => void this.refreshByItself(), delay);
  }

  private async getLocations({length}: ChannelObject[]): Promise<Map<string, Location>> {
    const {isDVBCapable, channelLocationsForAllAppsEnabled} = mw.configuration;
    const hasLocations = length > 0 && (isDVBCapable || channelLocationsForAllAppsEnabled);
    return hasLocations ? boProxy.bo.getChannelUrls() : new Map();
  }

  updateChannels(listed: ChannelObject[], locations: ReadonlyMap<string, Location>): void {
    // One that stands twice would lead the channel keys round in a circle.
    const channels = unique(listed, 'id');
    this.channels = channels;
    this.channelsById = new Map();
    this.channelsByGenre = new Map();
    for (const channel of channels) {
      channel.location = locations.get(channel.id) ?? new Location();
      this.channelsById.set(channel.id, channel);
      for (const genre of channel.genres ?? []) {
        const ids = this.channelsByGenre.get(genre);
        if (ids) ids.push(channel.id);
        else this.channelsByGenre.set(genre, [channel.id]);
      }
    }
    this.channelsGenres = [...this.channelsByGenre.keys()];
    this.sortedChannelsIds = channels.map(({id}) => id).sort(new Intl.Collator().compare);
  }

  // Channels outside the lineup

  /** Makes the channels of the events and recordings known. Never fails. */
  updateNotEntitledChannels(media: readonly MediaObject[]): Promise<void> {
    const ids = media.flatMap(item => {
      const channelId = isEvent(item) || isRecording(item) ? item.channelId : undefined;
      return channelId && !this.getChannelById(channelId) ? [channelId] : [];
    });
    return this.updateNotEntitledChannelsByIds(ids);
  }

  async updateNotEntitledChannelsByIds(ids: readonly string[]): Promise<void> {
    const wanted = [...new Set(ids)];
    if (!wanted.length) return;
    try {
      for (const channel of await boProxy.bo.getChannelsByIds(wanted)) {
        this.notEntitledChannelsById.set(channel.id, channel);
      }
    } catch (error) {
      Log.error(TAG, 'Failed to fetch not entitled channel, got error', error);
    }
  }

  // End

  /** Empties the cache; the next `getChannels` loads it again. */
  override clear(): void {
    this.channels = [];
    this.channelsById = new Map();
    this.channelsByGenre = new Map();
    this.channelsGenres = [];
    this.notEntitledChannelsById = new Map();
    this.sortedChannelsIds = [];
    this.lastRefreshDate = null;
    this.networkConnectionProblemNotified = false;
    this.refreshTimer.stop();
    this.reattempts.end();
    this.epoch += 1;
    this.refreshInProgress = null;
  }

  /** Of a refresh still under way nothing is kept and nothing follows. */
  uninitialize(): void {
    this.isInUse = false;
    this.clear();
  }
}
