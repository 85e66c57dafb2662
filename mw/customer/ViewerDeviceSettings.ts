import {Log} from '@/foundation/core/log';
import {ChannelListType} from '@/foundation/domain';
import {createLocalSettings, type LocalSettings} from '@/foundation/storage';

/** Which channels the viewer has chosen to see. */
export interface ChannelListChoice {
  type: ChannelListType;
  /** For a list of one genre. */
  genre?: string | undefined;
}

const lastPlayedChannelKey = 'Catalog-lastPlayedChannelId';
const channelListKey = 'currentChannelList';

const isChannelListType = (value: unknown): value is ChannelListType =>
  Object.values<unknown>(ChannelListType).includes(value);

const parseChoice = (text: string): ChannelListChoice => {
  const {type, genre} = JSON.parse(text) as {type?: unknown; genre?: unknown};
  if (!isChannelListType(type)) throw new TypeError(`Unknown channel list type ${String(type)}`);
  return typeof genre === 'string' ? {type, genre} : {type};
};

/** What a profile keeps on this device only. */
export class ViewerDeviceSettings {
  private readonly settings: LocalSettings;
  private channelList: ChannelListChoice | undefined;

  constructor(profileId: string) {
    this.settings = createLocalSettings(() => `PROFILE_${profileId}_`);
  }

  async setChannelList(choice: ChannelListChoice): Promise<void> {
    this.channelList = choice;
    await this.settings.set(channelListKey, JSON.stringify(choice));
  }

  async getChannelList(): Promise<ChannelListChoice> {
    if (this.channelList) return this.channelList;
    try {
      const text = await this.settings.get(channelListKey);
      // A choice made while the stored one was being read wins.
      this.channelList ??= text ? parseChoice(text) : {type: ChannelListType.All};
      return this.channelList;
    } catch (error) {
      Log.error('Profile', 'Failed to get current channel list from local settings', error);
      return {type: ChannelListType.All};
    }
  }

  setLastPlayedChannelId(channelId: string): Promise<void> {
    return this.settings.set(lastPlayedChannelKey, channelId);
  }

  async getLastPlayedChannelId(): Promise<string | undefined> {
    return (await this.settings.get(lastPlayedChannelKey)) ?? undefined;
  }
}
