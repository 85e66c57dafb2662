import {useState} from 'react';
import {usePaymentMethodsKnown} from '@/components/kit/mwHooks';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {findAsConfirmed} from '@/components/payments/shared/findAsConfirmed';
import {getBestOffer} from '@/components/payments/shared/texts/bestOffers';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {CacheType} from '@/foundation/domain';
import {useChangeEffect, useSafeAwait} from '@/foundation/hooks';
import {unknownToMWError} from '@/mw/model/commerce/transactionErrors';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {soldOtherwise} from '@/mw/payment/soldOtherwise';
import {PurchaseFlowType} from '@/packages/brand/BrandBuildConfig';
import {getOffered, type UpsellProduct} from './useUpsellProducts';

export enum UpsellWizardStep {
  Details,
  Purchase,
  ConfirmPurchase,
  AuthenticatePurchase,
  ConfirmUnsubscribe,
  AuthenticateUnsubscribe,
  Result,
}

export const lineupPendingKey = 'upsell.refreshChannelListFailed';

const failureKeys: Partial<Record<ErrorType, string>> = {
  [ErrorType.UnsubscribeAlreadyRequested]: 'upsell.unsubscribeAlreadyRequestedError',
  [ErrorType.RefreshChannelListFailed]: lineupPendingKey,
  [ErrorType.TransactionNotFinalized]: 'payments.paymentIsBeingProcessed',
  [ErrorType.PurchaseAlreadyAcquired]: 'payments.error.alreadyAcquiredPPV',
  [ErrorType.SubscriptionTimeout]: 'subscription.error.cost',
};

/** The steps of buying or cancelling an add-on on the operator's bill. */
export function useUpsellWizard(product: UpsellProduct, flowType: PurchaseFlowType, onRefreshed: () => void) {
  const safeAwait = useSafeAwait();
  const offer = getBestOffer(product.offers);
  const isForSale = !product.isEntitled && Boolean(offer?.price) && flowType !== PurchaseFlowType.Disabled;
  const [step, setStep] = useState(isForSale ? UpsellWizardStep.Purchase : UpsellWizardStep.Details);
  const arePaymentMethodsKnown = usePaymentMethodsKnown();
  useChangeEffect(() => {
    if (isForSale && step === UpsellWizardStep.Details) setStep(UpsellWizardStep.Purchase);
  }, [arePaymentMethodsKnown]);
  const [resultKey, setResultKey] = useState('');

  const showResult = (key: string) => {
    setResultKey(key);
    setStep(UpsellWizardStep.Result);
  };
  const [run, busy] = useSingleFlight(
    async (name: string, request: () => Promise<unknown>, onDone: () => void) => {
      try {
        await safeAwait(request());
        onDone();
      } catch (error) {
        Log.error('UpsellManagementWizard', name, describeError(error));
        showResult(failureKeys[unknownToMWError(error).type] ?? 'common.unexpectedError');
      }
    },
  );

  const productId = product.id;
  const buy = async () => {
    const sold = await getOffered();
    const confirmed = findAsConfirmed(sold, product);
    // What is missing there may be his already: the back office knows.
    if (!confirmed && sold.some(({id}) => id === productId)) throw soldOtherwise();
    const {id: offerId} = getBestOffer((confirmed ?? product).offers) ?? {};
    return mw.catalog.purchase(PurchaseMethod.Billing, {productId, offerId});
  };
  return {
    offer,
    step,
    setStep,
    resultKey,
    showResult,
    busy,
    purchase: () => void run('onPurchaseAuthenticated', buy, () => showResult('upsell.purchaseSuccess')),
    unsubscribe: () =>
      void run(
        'onUnsubscribeAuthenticated',
        () => mw.catalog.unsubscribe(PurchaseMethod.Billing, {productId}),
        () => showResult('upsell.unsubscribeSuccess'),
      ),
    refreshChannelList: () =>
      void run(
        'refreshChannelList',
        () => mw.catalog.refreshCache(CacheType.Channels, CacheType.Products),
        onRefreshed,
      ),
  };
}
