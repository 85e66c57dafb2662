import {Log} from '@/foundation/core/log';
import {isEvent} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';

/** What was sold, as it is now: what the screen holds still says that it can be bought. */
export async function readSold(media: PurchasableMedia): Promise<PurchasableMedia> {
  try {
    return await (isEvent(media) ? mw.catalog.getEventById(media.id) : mw.catalog.getTitleById(media.id));
  } catch (error) {
    Log.error('readSold', 'Failed to update the media', error);
    return media;
  }
}
