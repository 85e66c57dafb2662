import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {isTitle} from '@/foundation/domain';
import {compactMap} from '@/foundation/utils';
import type {CustomerData} from '@/mw/bo-proxy/bo/BOAdapter';
import type {Avatar} from '@/mw/customer/Avatar';
import {Device} from '@/mw/customer/Device';
import {Profile} from '@/mw/customer/Profile';
import {ProfileType} from '@/mw/customer/ProfileType';
import type {PaymentMethod} from '@/mw/payment/PaymentMethod';
import {AnonymousStorage} from './AnonymousStorage';
import type {ProfileChanges} from './catalog/ProfilesAdapter';
import {CRV8Adapter} from './CRV8Adapter';
import {CRV8Utils} from './CRV8Utils';
import type {MediaObject} from '@/mw/model/media/MediaObject';

const TAG = 'AnonymousCRV8Adapter';
const guestProfileId = '';

/** For a guest: what belongs to an account stays on the device. */
export class AnonymousCRV8Adapter extends CRV8Adapter {
  constructor() {
    super();
    AnonymousStorage.forgetCopies();
  }

  override async getCustomer(): Promise<CustomerData> {
    const profiles = await this.getProfiles();
    const [mainProfile] = profiles;
    return {id: '', isAnonymous: true, profiles, mainProfile, defaultProfileId: mainProfile?.id};
  }

  override async getProfiles(): Promise<Profile[]> {
    const properties = await AnonymousStorage.getProfileProperties();
    return [new Profile({...properties, id: guestProfileId, type: ProfileType.Main})];
  }

  override async updateProfile({id}: Profile, changes: ProfileChanges): Promise<void> {
    if (id === guestProfileId) await AnonymousStorage.setProfileProperties(changes);
    else Log.error(TAG, `Attempt to update not anonymous profile ${id}`);
  }

  override async getDefaultAvatar(): Promise<Avatar> {
    throw new Error(ErrorType.NotSupported);
  }

  override async getDevices(): Promise<Device[]> {
    const device = DeviceManager.getInstance();
    return [new Device(device.getId(), device.getDeviceName())];
  }

  override async getPaymentMethods(): Promise<PaymentMethod[]> {
    return [];
  }

  override async getWatchList(): Promise<MediaObject[]> {
    return [];
  }

  // Bookmarks

  override getBookmark(media: MediaObject): Promise<number> {
    return AnonymousStorage.getBookmark(media);
  }

  override setBookmark(media: MediaObject, position: number): Promise<void> {
    return AnonymousStorage.setBookmark(media, position);
  }

  override deleteBookmark(media: MediaObject): Promise<void> {
    return AnonymousStorage.deleteBookmark(media);
  }

  override async getRecentlyWatchedItems(count: number): Promise<MediaObject[]> {
    const ids = await AnonymousStorage.getRecentlyWatchedItemsIds(count);
    return compactMap(await Promise.all(ids.map(id => this.getRecentlyWatchedItem(id))), media => media);
  }

  private async getRecentlyWatchedItem(id: string): Promise<MediaObject | undefined> {
    try {
      const media = await this.getAssetById(id);
      if (isTitle(media)) CRV8Utils.setBookmark(media, await this.getBookmark(media));
      return media;
    } catch (error) {
      Log.error(TAG, 'getRecentlyWatchedItems failed to getAssetById', id, error);
      return undefined;
    }
  }

  // The back office does not count a guest's streams

  override async keepAlivePlaybackSession(): Promise<void> {
    Log.info(TAG, 'keepAlivePlaybackSession: ConcurrencyControl is disabled for anonymous customer');
  }

  override async deletePlaybackSession(): Promise<void> {
    Log.info(TAG, 'deletePlaybackSession: ConcurrencyControl is disabled for anonymous customer');
  }
}
