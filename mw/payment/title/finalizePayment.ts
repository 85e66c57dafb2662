import {Log} from '@/foundation/core/log';
import type {PurchaseResult} from '@/mw/bo-proxy/bo/BOAdapter';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {mw} from '@/mw/mw';
import {describeError} from '../describeError';
import {PaymentMethodId, PurchaseMethod} from '../PaymentMethod';
import {isBeingPaid} from '../paymentOutcome';
import type {OpenPayment} from './openPayments';
import {PaymentWizardStep} from './PaymentWizardStep';
import type {PurchasableMedia} from './PurchasableMedia';

const TAG = 'finalizePayment';

export type PaymentResult =
  | {
      step: PaymentWizardStep.PaymentConfirmed;
      order: OrderObject | undefined;
      media: PurchasableMedia | undefined;
    }
  | {step: PaymentWizardStep.PaymentInProgress; order?: undefined; media?: undefined}
  | {step: PaymentWizardStep.Error; error: unknown};

/** Nothing when the answer lists a product's contents. */
export const getPurchasedMedia = ({result}: PurchaseResult): PurchasableMedia | undefined =>
  result && 'next' in result ? undefined : result;

/** Tells the back office of a payment that has been made. */
export async function finalizePayment(
  media: PurchasableMedia,
  {orderId, paymentMethodId, orderStatus}: Omit<OpenPayment, 'product'>,
): Promise<PaymentResult> {
  // The order knows its own method: any other code than these two would buy it anew, or be refused.
  const method = paymentMethodId === PaymentMethodId.Adyen ? PurchaseMethod.Adyen : PurchaseMethod.Stripe;
  try {
    const answer = await mw.catalog.purchase(method, {orderId, load: true, media, orderStatus});
    const step = PaymentWizardStep.PaymentConfirmed;
    return {step, order: answer.updatedOrder, media: getPurchasedMedia(answer)};
  } catch (error) {
    Log.info(TAG, `Order ${orderId} is not finalized:`, describeError(error));
    return isBeingPaid(error)
      ? {step: PaymentWizardStep.PaymentInProgress}
      : {step: PaymentWizardStep.Error, error};
  }
}

/** A failure is only logged. */
export async function cancelOrder(orderId: string): Promise<void> {
  Log.debug(TAG, `cancelOrder: canceling order ${orderId}`);
  try {
    await mw.catalog.cancelOrder(orderId);
  } catch (error) {
    Log.error(TAG, `cancelOrder: error canceling order ${orderId}`, describeError(error));
  }
}
