/*
 * Turns an avatar into the local address of its picture and falls back on the default avatar.
 * `initialize` prepares the images cache and starts reading the default avatar; `getPictureUrl`
 * waits for that reading only when the avatar's own picture cannot be had. A failed lookup is
 * logged and gives an empty string.
 */
import {Log} from '@/foundation/core/log';
import {PictureMode} from '@/foundation/domain';
import {generateImageRequest, ImagesCache} from '@/foundation/files';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {cmsInTime} from '@/mw/cms/cmsInTime';
import {mw} from '@/mw/mw';
import type {Avatar} from './Avatar';

const TAG = 'AvatarsCache';

/** Keeps the pictures of avatars on the device; all operations do nothing while avatars are switched off. */
export class AvatarsCache {
  private defaultAvatar: Avatar | undefined;
  /** Never rejects. */
  private defaultReading = Promise.resolve();
  private initialized = false;

  constructor(private readonly imagesCache = new ImagesCache()) {}

  async initialize(): Promise<void> {
    if (!mw.configuration.avatarsEnabled) return;
    await this.imagesCache.initialize();
    // Not awaited, so a slow answer does not hold up the start; `getPictureUrl` awaits it when
    // needed.
    this.defaultReading = this.loadDefaultAvatar();
    this.initialized = true;
  }

  async uninitialize(): Promise<void> {
    if (!this.initialized) return;
    this.initialized = false;
    this.defaultAvatar = undefined;
    await this.imagesCache.uninitialize();
  }

  /** Never rejects. */
  async loadDefaultAvatar(): Promise<void> {
    if (!mw.configuration.avatarsEnabled) return;
    try {
      await cmsInTime(this.readDefaultAvatar());
    } catch (error) {
      Log.error(TAG, 'Failed to load default avatar.', error);
      // A failed reload also drops a default avatar that was read earlier.
      this.defaultAvatar = undefined;
    }
  }

  private async readDefaultAvatar(): Promise<void> {
    this.defaultAvatar = await boProxy.bo.getDefaultAvatar();
    Log.info(TAG, `Loaded default avatar ${this.defaultAvatar}`);
  }

  /** The default avatar stands in for one whose picture cannot be had; empty without either. */
  async getPictureUrl(avatar: Avatar | undefined, size: number, mode = PictureMode.FIT): Promise<string> {
    const url = await this.getLocalUrl(avatar, size, mode);
    if (!url) await this.defaultReading;
    // Equal addresses mean that the default picture has just been tried in vain, so a second
    // request is spared. Two missing avatars compare equal as well and end here with an empty
    // string.
    if (url || this.defaultAvatar?.url === avatar?.url) return url;
    return this.getLocalUrl(this.defaultAvatar, size, mode);
  }

  async getLocalUrl(avatar: Avatar | undefined, size: number, mode: PictureMode): Promise<string> {
    if (!avatar || !mw.configuration.avatarsEnabled) return '';
    if (!avatar.url) {
      Log.warn(TAG, `Unable to get local URL for avatar ${avatar} - URL is missing`);
      return '';
    }
    const failure = `Failed to get image's local URL for avatar ${avatar}`;
    try {
      const {imageKey, imageRequest} = generateImageRequest(avatar.url, size, size, mode);
      // The answer is looked up under the key of the request; an absent key means that there is no
      // picture.
      const url = (await this.imagesCache.getImages('avatars', {[imageKey]: imageRequest}))[imageKey];
      if (url) Log.debug(TAG, `Local URL for avatar ${avatar}: ${url}`);
      else Log.error(TAG, failure);
      return url ?? '';
    } catch (error) {
      Log.error(TAG, failure, error);
      return '';
    }
  }
}
