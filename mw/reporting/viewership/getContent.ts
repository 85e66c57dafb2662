import {isContent} from '@/foundation/domain';
import type {ContentObject} from '@/mw/bo-proxy/bo/crv8/media/ContentObject';
import type {Playable} from '@/mw/bo-proxy/bo/crv8/media/Playable';

/** Channels have none. */
export const getContent = (playable: Playable | null | undefined): ContentObject | null =>
  isContent(playable) ? playable : null;
