import {isContent} from '@/foundation/domain';
import type {ContentObject} from '@/mw/model/media/ContentObject';
import type {Playable} from '@/mw/model/media/Playable';

/** Channels have none. */
export const getContent = (playable: Playable | null | undefined): ContentObject | null =>
  isContent(playable) ? playable : null;
