import {SubscriptionStatus} from '@/foundation/domain';
import {useDisposableCallback} from '@/foundation/hooks';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {mw} from '@/mw/mw';
import {isOutcomeUnknown} from '@/mw/payment/paymentOutcome';
import {unknownToError} from '@/mw/payment/unknownToError';
import type {SubscriptionStartResult} from '@/mw/subscriptions/Subscriptions';
import {useStartOnce} from '../../shared/hooks/useStartOnce';

export interface StartCallbacks {
  onSuccess: (result: SubscriptionStartResult) => void;
  onError: (error: globalThis.Error) => void;
}

interface Options extends StartCallbacks {
  /** The ids of what is started: it starts again only when they change. */
  key: string;
  start: () => Promise<SubscriptionStartResult>;
  /** For a failure that is no error. */
  failureMessage?: string;
}

/** Starts a subscription that needs nothing more from the customer. */
export function useSubscriptionStart({key, start, failureMessage, ...callbacks}: Options): void {
  const onSuccess = useDisposableCallback(callbacks.onSuccess);
  const onError = useDisposableCallback(callbacks.onError);
  useStartOnce(key, () =>
    start().then(onSuccess, (error: unknown) => onError(unknownToError(error, failureMessage))),
  );
}

/** A start whose answer is lost, or whose order stays open, is still under way. */
const inProgressIfUnknown =
  (customerPaymentMethodType: PaymentMethodType) =>
  (error: unknown): SubscriptionStartResult => {
    if (!isOutcomeUnknown(error)) throw error;
    return {subscriptionStatus: SubscriptionStatus.CreationInProgress, customerPaymentMethodType};
  };

export const startFreeSubscription = (
  productId: string,
  currency: string,
): Promise<SubscriptionStartResult> =>
  mw.subscriptions
    .startFreeSubscription({productId, currency})
    .catch(inProgressIfUnknown(PaymentMethodType.Card));

export const startSubscriptionUsingVoucher = (code: string): Promise<SubscriptionStartResult> =>
  mw.subscriptions.startSubscriptionUsingVoucher(code).catch(inProgressIfUnknown(PaymentMethodType.Voucher));

export const useStartSubscriptionUsingVoucher = ({
  voucherCode,
  ...callbacks
}: StartCallbacks & {voucherCode: string}): void =>
  useSubscriptionStart({
    ...callbacks,
    key: voucherCode,
    start: () => startSubscriptionUsingVoucher(voucherCode),
    failureMessage: 'Error starting subscription plan using gift voucher',
  });
