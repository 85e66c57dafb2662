import {newestAnswer} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {compactMap} from '@/foundation/utils';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import type {Profile} from './Profile';

const TAG = 'Profile';

/** A profile's favourites as the back office last told them. */
export class FavoriteChannels {
  /** Nothing before the first load. */
  ids: ReadonlySet<string> | undefined;
  private readonly ask = newestAnswer();

  constructor(
    private readonly profile: Profile,
    private readonly onLoaded: () => void,
  ) {}

  /** Those of the ids that the lineup knows, in the back office's order. Nobody can tell without a lineup. */
  get channels(): ChannelObject[] | undefined {
    if (!this.ids || !mw.catalog.hasChannels()) return undefined;
    return compactMap([...this.ids], id => mw.catalog.getChannelById(id));
  }

  async refresh(): Promise<void> {
    if (!mw.configuration.favoriteChannelsSupported) return;
    const isNews = this.ask();
    try {
      const ids = await boProxy.bo.getFavoriteChannels(this.profile);
      if (!isNews()) return;
      this.ids = new Set(ids);
      this.onLoaded();
    } catch (error) {
      Log.error(TAG, `Failed to refresh favorite channels on profile ${this.profile}`, error);
      throw error;
    }
  }

  async add(channelId: string): Promise<void> {
    await this.change('addChannelToFavorites', channelId);
  }

  async remove(channelId: string): Promise<void> {
    await this.change('removeChannelFromFavorites', channelId);
  }

  async get(): Promise<ChannelObject[]> {
    if (!this.ids) await this.refresh();
    return this.channels ?? [];
  }

  /** Done is done, also when the list cannot be read again. */
  private async change(
    operation: 'addChannelToFavorites' | 'removeChannelFromFavorites',
    channelId: string,
  ): Promise<void> {
    try {
      await boProxy.bo[operation](this.profile, channelId);
    } catch (error) {
      Log.error(TAG, `${operation} failed for channel ${channelId} on profile ${this.profile}`, error);
      throw error;
    }
    try {
      await this.refresh();
    } catch {
      if (!this.ids) return;
      const others = [...this.ids].filter(id => id !== channelId);
      this.ids = new Set(operation === 'addChannelToFavorites' ? [...others, channelId] : others);
      this.onLoaded();
    }
  }
}
