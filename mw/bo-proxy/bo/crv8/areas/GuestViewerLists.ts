import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {isTitle} from '@/foundation/domain';
import {compactMap} from '@/foundation/utils';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {AnonymousStorage} from '../AnonymousStorage';
import {CRV8Utils} from '../CRV8Utils';
import {ContentMapper} from '../mappers/ContentMapper';
import {ViewerLists} from './ViewerLists';

const TAG = 'AnonymousCRV8Adapter';

/** A guest's bookmarks stay on the device. */
export class GuestViewerLists extends ViewerLists {
  override getBookmark(media: Pick<MediaObject, 'id'>): Promise<number> {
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
      const media = ContentMapper.mediaFromJson(await this.connection.requestAsset(id));
      if (isTitle(media)) CRV8Utils.setBookmark(media, await this.getBookmark(media));
      return media;
    } catch (error) {
      if (isPassingError(error)) throw error;
      Log.error(TAG, 'getRecentlyWatchedItems failed to getAssetById', id, error);
      return undefined;
    }
  }
}
