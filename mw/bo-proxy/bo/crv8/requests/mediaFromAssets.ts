import {MediaType} from '@/foundation/domain';
import {toArray} from '@/foundation/utils/json';
import {readMedia} from '@/mw/bo-proxy/bo/readMedia';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentMapper} from '../mappers/ContentMapper';

/** Without those that cannot be read. */
export const mediaFromAssets = (assets: unknown, read = ContentMapper.mediaFromJson): MediaObject[] =>
  readMedia(toArray(assets), read).filter(media => media.getType() !== MediaType.InvalidMedia);
