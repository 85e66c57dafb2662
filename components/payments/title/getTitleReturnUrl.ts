import {appendOptionsToUrl} from '@/foundation/core/urls';
import {AppRoutes} from '@/foundation/ui/routes';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';
import {browserPage} from '@/platform/payments/browserPage';

/** The title's details: wherever a payment was begun, they take up its return from the bank. */
export function getTitleReturnUrl(media: PurchasableMedia): string {
  const [page] = browserPage.getAddress().split('#');
  if (!page) return '';
  return appendOptionsToUrl(`${page}#/${AppRoutes.Home}/${AppRoutes.MediaDetail}`, {
    mediaId: media.id,
    mediaType: media.getType(),
  });
}
