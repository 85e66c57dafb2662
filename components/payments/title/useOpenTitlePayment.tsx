/*
 * Looks up whether a title has an open payment and returns the element that deals with it. The
 * request yields the payment together with the title's id, ResumedPayment settles it, and the
 * ended state then takes it off the screen. With no payment left to settle, UndecidedPurchases is
 * drawn instead.
 */
import {useState, type ReactNode} from 'react';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {isTitle} from '@/foundation/domain';
import {useAsyncRequest, useRouteParams, useSafeAwait} from '@/foundation/hooks';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {openPayments, type OpenPayment} from '@/mw/payment/title/openPayments';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';
import {UndecidedPurchases} from '../shared/UndecidedPurchases';
import {readSold} from './readSold';

const ResumedPayment = loadOnDemand(async () => (await import('./outcome/ResumedPayment')).ResumedPayment);

/** Ends the payment that a reload or the bank's page has left open for the title. Draw what it returns. */
export function useOpenTitlePayment(
  media: MediaObject | null | undefined,
  onPaid: (media: PurchasableMedia, order: OrderObject | undefined) => void,
): ReactNode {
  const title = isTitle(media) ? media : undefined;
  const safeAwait = useSafeAwait();
  const {redirectResult} = useRouteParams<{redirectResult: string | number}>();
  const {data} = useAsyncRequest(async () => {
    if (!title) return undefined;
    // A redirectResult means that the user has just come back from the payment page, so the
    // payment is fetched without asking whether it is unconfirmed. The request depends on the id
    // alone: ResumedPayment clearing the parameter does not call for another one.
    const isUnconfirmed = !redirectResult && (await openPayments.isUnconfirmed(title.id));
    return {mediaId: title.id, payment: isUnconfirmed ? undefined : await openPayments.get(title.id)};
  }, [title?.id]);
  const [ended, setEnded] = useState<OpenPayment>();

  // Data may still belong to the title shown before; its payment must not be settled against the
  // new one.
  if (!title || data?.mediaId !== title.id) return null;
  const {payment} = data;
  // Orders are compared by id, so a different payment is still taken up after one has ended.
  if (!payment || payment.orderId === ended?.orderId) return <UndecidedPurchases />;
  const end = () => setEnded(payment);
  const finish = async (order: OrderObject | undefined, named: PurchasableMedia | undefined) =>
    onPaid(named ?? (await safeAwait(readSold(title))), order);
  return (
    <ResumedPayment
      key={payment.orderId}
      media={title}
      payment={payment}
      onPaymentSuccess={(order, _productId, _offerId, named) => void finish(order, named)}
      onUnpaid={end}
      onClose={end}
    />
  );
}
