import type {ContentObject} from '@/mw/bo-proxy/bo/crv8/media/ContentObject';
import type {MediaObject} from '@/mw/bo-proxy/bo/crv8/media/MediaObject';

/** Knows what more an ad server should be told about a content. */
export interface AdService {
  getAdHeaders(playable: ContentObject, media: MediaObject): Promise<Record<string, unknown>>;
}
