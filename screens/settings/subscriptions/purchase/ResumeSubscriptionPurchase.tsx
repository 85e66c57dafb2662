/*
 * Takes up the payment of an existing order with the configured method. Stripe first needs the
 * payment to resume and Adyen the voucher kept for the order, and a spinner shows until that is
 * loaded. The data then goes to the same card and Adyen components that a new purchase uses. Their
 * result, or a failure to load, becomes end, which replaces the payment on screen.
 */
import type {TFunction} from 'i18next';
import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {getErrorCodeMessage} from '@/components/payments/shared/texts/paymentErrors';
import {SubscriptionPurchaseNotAllowedPopup} from '@/components/payments/subscription/methods/SubscriptionPurchaseNotAllowedPopup';
import {
  getFailureTexts,
  getPurchaseTexts,
  loadPurchaseSummary,
  type ResultTexts,
} from '@/components/payments/subscription/result/purchaseOutcome';
import {
  mapSubscriptionStatusToPurchaseStatus,
  PurchaseStatus,
  type SubscriptionPurchaseResult,
} from '@/components/payments/subscription/result/purchaseResult';
import {
  getUserSubscriptionToResumePayment,
  readCurrentProduct,
} from '@/components/payments/subscription/tiles/currentProduct';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {applyKeptVoucher} from '@/mw/payment/return/applyKeptVoucher';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {ReturnUrlParams} from '@/mw/payment/return/resumeTypes';
import {PurchaseFlowType} from '@/packages/brand/current';
import {AdyenPurchase, CardPurchase} from '../paymentMethod/paidPurchases';
import {PurchaseSubscriptionResult, type PurchaseEnd} from './PurchaseSubscriptionResult';

const TAG = 'ResumeSubscriptionPurchase';

/**
 * Follows the return type of the function that finds the payment, without null and undefined,
 * because the start below throws when nothing is found.
 */
type CardPayment = NonNullable<Awaited<ReturnType<typeof getUserSubscriptionToResumePayment>>>;

interface Props {
  userSubscription: UserSubscriptionObject;
  returnUrlParams?: ReturnUrlParams | undefined;
  onClose: () => void;
}

/**
 * Words the result of a card payment. Success has its own texts, which say that the payment is
 * complete and the subscription active; the other statuses use the common purchase texts without a
 * subscription name.
 */
function getCardTexts(
  {subscriptionStatus, customerPaymentMethodType}: SubscriptionPurchaseResult,
  t: TFunction,
): ResultTexts {
  const status = mapSubscriptionStatusToPurchaseStatus(subscriptionStatus, customerPaymentMethodType);
  if (status !== PurchaseStatus.Success) return getPurchaseTexts(status, undefined, t);
  return {
    title: t('subscription.purchase.paymentComplete'),
    message: t('subscription.purchase.subscriptionActive'),
  };
}

/** Finishes the payment of a subscription that was ordered before. */
export function ResumeSubscriptionPurchase({userSubscription, returnUrlParams, ...props}: Props) {
  const {id, order, subscription, paymentInfo} = userSubscription;
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [cardPayment, setCardPayment] = useState<CardPayment>();
  // The voucher is wrapped in an object to tell two cases apart: undefined means not loaded yet,
  // {voucher: undefined} means loaded and there is none. With the bare voucher, an order without
  // one would show the spinner forever.
  const [adyenPayment, setAdyenPayment] = useState<{voucher: ProductVoucherInfo | undefined}>();
  const [end, setEnd] = useState<PurchaseEnd>();
  const paymentMethodId = mw.payment.paymentMethod?.id;
  // Adyen's error popup has two ways to say that it is over.
  const isClosed = useRef(false);
  const onClose = () => {
    if (!isClosed.current) props.onClose();
    isClosed.current = true;
  };

  useStartOnce(id, async () => {
    // The message flow renders a notice whatever is loaded, so nothing is requested for it.
    if (mw.configuration.purchaseFlowType === PurchaseFlowType.Message) return;
    try {
      if (paymentMethodId === PaymentMethodId.Adyen)
        setAdyenPayment({
          voucher: await safeAwait(applyKeptVoucher(order, () => readCurrentProduct(userSubscription))),
        });
      // Adyen leaves here as well, with its voucher set; only Stripe has a payment to look up.
      // Methods that are neither have loaded nothing by this point.
      if (paymentMethodId !== PaymentMethodId.Stripe) return;
      const found = await safeAwait(getUserSubscriptionToResumePayment(userSubscription));
      // Thrown inside the try, so a payment that is not found is logged and shown in the same way
      // as a failed request.
      if (!found) throw new Error(ErrorType.UnknownError);
      setCardPayment(found);
    } catch (error) {
      Log.error(TAG, 'Could not get user subscription to resume payment', describeError(error));
      setEnd(getFailureTexts(getErrorCodeMessage(error, t), t));
    }
  });

  // The payment component stays on screen until the summary has arrived, since only setEnd
  // replaces it. With Oxxo payment info in the summary, the ending becomes a receipt.
  const onAdyenPurchase = async (result: SubscriptionPurchaseResult) => {
    const status = mapSubscriptionStatusToPurchaseStatus(
      result.subscriptionStatus,
      result.customerPaymentMethodType,
    );
    const summary = await safeAwait(loadPurchaseSummary(result));
    setEnd({...getPurchaseTexts(status, subscription.name, t), summary});
  };

  // Comes before the checks of end and the method, so the message flow cannot reach a payment
  // component.
  if (mw.configuration.purchaseFlowType === PurchaseFlowType.Message) {
    return (
      <PurchaseSubscriptionResult
        title={t('subscription.purchase.callCustomerService')}
        message=""
        isNotice
        onClose={onClose}
      />
    );
  }
  // Has to come before the switch: after a failed load the payment data is still undefined, and
  // the spinner would hide the failure.
  if (end) return <PurchaseSubscriptionResult {...end} onClose={onClose} />;
  // Cancelling uses the guarded onClose, so together with another closing callback it still closes
  // just once.
  const host = {subscriptionId: subscription.id, onCancel: onClose};
  switch (paymentMethodId) {
    case PaymentMethodId.Stripe:
      // An error that the card form has already shown closes the screen instead of being repeated
      // as a result.
      return cardPayment ? (
        <CardPurchase
          {...host}
          {...cardPayment}
          paymentInfo={paymentInfo}
          shouldShowLastPaymentError
          onPurchase={result => (result.errorWasShown ? onClose() : setEnd(getCardTexts(result, t)))}
        />
      ) : (
        <FullscreenActivityIndicator visible />
      );
    case PaymentMethodId.Adyen:
      // The price and currency come from the order and not from the product as it is sold now, so
      // the payment is for what was ordered.
      return adyenPayment ? (
        <AdyenPurchase
          {...host}
          {...adyenPayment}
          {...{order, returnUrlParams}}
          productId={order.productId}
          price={order.price}
          currency={order.currency}
          onErrorPopupClose={onClose}
          onPurchase={onAdyenPurchase}
        />
      ) : (
        <FullscreenActivityIndicator visible />
      );
    default:
      return <SubscriptionPurchaseNotAllowedPopup visible onClose={onClose} />;
  }
}
