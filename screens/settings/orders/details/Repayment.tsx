/*
 * Offers to pay a failed order again, as long as its product has not been acquired meanwhile. The
 * stage leads from the offer to the payment wizard and hides everything once a payment succeeds.
 * Closing the wizard without a payment waits for a cancellation, reads the order anew, passes it
 * to onChanged and brings the offer back.
 */
import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ZelvoButton} from '@/components/kit/buttons';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {getTitleReturnUrl} from '@/components/payments/title/getTitleReturnUrl';
import {isAcquired} from '@/components/payments/title/isAcquired';
import {StatusLabel} from '@/components/payments/title/order/StatusLabel';
import {useOpenTitlePayment} from '@/components/payments/title/useOpenTitlePayment';
import {PaymentWizard} from '@/components/payments/title/wizard/PaymentWizard';
import {Log} from '@/foundation/core/log';
import {OrderStatus} from '@/foundation/domain';
import {useSafeAwait} from '@/foundation/hooks';
import {PostProcessors} from '@/i18n';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {Product} from '@/mw/model/media/Product';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';
import {ActionBox} from './ActionBox';

interface Props {
  order: OrderObject;
  product: Product;
  media: PurchasableMedia;
  /** It was paid, by itself or by an order that has taken its place, or was cancelled. */
  onChanged: (order: OrderObject) => void;
}

/** Offers to pay an order whose payment has failed. */
export function Repayment({order, product, media, onChanged}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [stage, setStage] = useState<'offered' | 'paying' | 'ended'>('offered');
  // A ref and not state, because leave has to see the success at once: called before the next
  // render, it would still read the old value of a state variable.
  const isPaid = useRef(false);
  const onPaymentSuccess = (updated?: OrderObject) => {
    // Also a payment in progress allows no second one.
    isPaid.current = true;
    setStage('ended');
    // Without an order the parent keeps the one it has, but the offer is gone all the same.
    if (!updated) Log.error('OrderDetails', 'onPaymentSuccess: Missing order');
    else onChanged(updated);
  };
  const leave = async (cancellation?: Promise<void>) => {
    // The wizard may close after a success too, and going on would bring the offer back.
    if (isPaid.current) return;
    setStage('ended');
    try {
      // Has to finish before the order is read, or the answer could still hold the old status. If
      // either step fails, onChanged is not called and the offer returns with the order as it was.
      await safeAwait(cancellation);
      onChanged(await safeAwait(mw.catalog.getOrderById(order.id)));
    } catch (error) {
      Log.error('OrderDetails', 'The order could not be read anew:', describeError(error));
    }
    setStage('offered');
  };
  // If this is order 5 and the payment reports order 7, or none, order 5 itself is passed on, so
  // the parent does not switch to a different order.
  const openPayment = useOpenTitlePayment(media, (_media, updated) =>
    // Another order of the title may have been open.
    onPaymentSuccess(updated?.id === order.id ? updated : order),
  );
  // It may have been ordered anew since. Who cannot be told what he has is sold nothing.
  const {data: title} = useScreenData(() => mw.catalog.getTitleById(media.id), [media.id], {
    enabled: stage === 'offered',
  });
  // The title is undefined while it loads as well, so the offer appears only after the check has
  // been made.
  const isForSale = title !== undefined && !isAcquired(title, title, [product]);
  // The sale check counts only for the offer. During 'paying' it is passed over, so a change in
  // the title's data cannot unmount the wizard in the middle of a payment.
  if (stage === 'ended' || (stage === 'offered' && !isForSale)) return null;

  const note = (
    <StatusLabel status={OrderStatus.Failed} errorText={t('payments.orderDetails.payDescription')} />
  );
  return (
    <ActionBox note={note}>
      <ZelvoButton
        text={t('payments.orderDetails.pay', {postProcess: PostProcessors.ToUpperCase})}
        onPress={() => setStage('paying')}
      />
      <PaymentWizard
        {...{order, media, onPaymentSuccess}}
        visible={stage === 'paying'}
        products={[product]}
        returnUrl={getTitleReturnUrl(media)}
        onClose={cancellation => void leave(cancellation)}
      />
      {openPayment}
    </ActionBox>
  );
}
