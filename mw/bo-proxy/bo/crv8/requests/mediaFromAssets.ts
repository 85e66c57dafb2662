import {Log} from '@/foundation/core/log';
import {MediaType} from '@/foundation/domain';
import {toArray} from '@/foundation/utils/json';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentMapper} from '../mappers/ContentMapper';

/** An asset of an unknown kind, or one that cannot be read, is left out and does not take the others with it. */
export const mediaFromAssets = (assets: unknown, read = ContentMapper.mediaFromJson): MediaObject[] =>
  toArray(assets).flatMap(asset => {
    try {
      const media = read(asset);
      return media.getType() === MediaType.InvalidMedia ? [] : [media];
    } catch (error) {
      Log.error('CRV8CatalogAdapter', 'Left out an asset that could not be read', error);
      return [];
    }
  });
