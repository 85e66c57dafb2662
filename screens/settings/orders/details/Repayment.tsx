import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ZelvoButton} from '@/components/kit/buttons';
import {getTitleReturnUrl} from '@/components/payments/title/getTitleReturnUrl';
import {isAcquired} from '@/components/payments/title/isAcquired';
import {StatusLabel} from '@/components/payments/title/order/StatusLabel';
import {useOpenTitlePayment} from '@/components/payments/title/useOpenTitlePayment';
import {PaymentWizard} from '@/components/payments/title/wizard/PaymentWizard';
import {Log} from '@/foundation/core/log';
import {OrderStatus} from '@/foundation/domain';
import {useAsyncRequest} from '@/foundation/hooks';
import {PostProcessors} from '@/i18n';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {Product} from '@/mw/model/media/Product';
import {mw} from '@/mw/mw';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';
import {ActionBox} from './ActionBox';

interface Props {
  order: OrderObject;
  product: Product;
  media: PurchasableMedia;
  onPaid: (order: OrderObject) => void;
}

/** Offers to pay an order whose payment has failed. */
export function Repayment({order, product, media, onPaid}: Props) {
  const {t} = useTranslation();
  const [stage, setStage] = useState<'offered' | 'paying' | 'paid'>('offered');
  const onPaymentSuccess = (updated?: OrderObject) => {
    // Also a payment in progress allows no second one.
    setStage('paid');
    if (!updated) Log.error('OrderDetails', 'onPaymentSuccess: Missing order');
    else if (updated.id === order.id) onPaid(updated);
  };
  const openPayment = useOpenTitlePayment(media, (_media, updated) => onPaymentSuccess(updated));
  // It may have been ordered anew since. Who cannot be told what he has is sold nothing.
  const {data: title} = useAsyncRequest(() => mw.catalog.getTitleById(media.id), [media.id], {
    enabled: stage === 'offered',
  });
  const isForSale = title !== undefined && !isAcquired(title, title, [product]);
  if (stage === 'paid' || (stage === 'offered' && !isForSale)) return null;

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
        onClose={() => setStage(before => (before === 'paying' ? 'offered' : before))}
      />
      {openPayment}
    </ActionBox>
  );
}
