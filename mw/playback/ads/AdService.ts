import type {ContentObject} from '@/mw/model/media/ContentObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** Knows what more an ad server should be told about a content. */
export interface AdService {
  getAdHeaders(playable: ContentObject, media: MediaObject): Promise<Record<string, unknown>>;
}
