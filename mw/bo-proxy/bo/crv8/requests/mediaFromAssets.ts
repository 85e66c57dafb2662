import {Log} from '@/foundation/core/log';
import {toArray} from '@/foundation/utils/json';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentMapper} from '../mappers/ContentMapper';

/** An asset that cannot be read is left out, so that it does not take the others with it. */
export const mediaFromAssets = (assets: unknown, read = ContentMapper.mediaFromJson): MediaObject[] =>
  toArray(assets).flatMap(asset => {
    try {
      return [read(asset)];
    } catch (error) {
      Log.error('CRV8CatalogAdapter', 'Left out an asset that could not be read', error);
      return [];
    }
  });
