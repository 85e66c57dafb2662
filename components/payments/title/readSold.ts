import {clone} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {EntitlementState, isEvent} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';

/** What was sold, as it is now. A title that cannot be read is on its way: the one at hand can still be bought. */
export async function readSold(media: PurchasableMedia): Promise<PurchasableMedia> {
  try {
    return await (isEvent(media) ? mw.catalog.getEventById(media.id) : mw.catalog.getTitleById(media.id));
  } catch (error) {
    Log.error('readSold', 'Failed to update the media', error);
    if (isEvent(media)) return media;
    return Object.assign(clone(media), {entitlementState: EntitlementState.EntitlementInProgress});
  }
}
