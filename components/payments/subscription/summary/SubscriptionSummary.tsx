import {useContext, useState} from 'react';
import {AppContext} from '@/components/app/AppContext';
import {Log} from '@/foundation/core/log';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {PurchaseStatus} from '../result/purchaseResult';
import type {SubscriptionPurchaseInfo} from './purchaseInfo';
import {SubscriptionBankSlipSummary} from './SubscriptionBankSlipSummary';
import {SubscriptionOxxoSummary} from './SubscriptionOxxoSummary';
import {SubscriptionPurchaseResult} from './SubscriptionPurchaseResult';
import {SubscriptionPurchaseSummary} from './SubscriptionPurchaseSummary';

interface Props {
  purchaseStatus: PurchaseStatus;
  purchaseInfo?: SubscriptionPurchaseInfo | undefined;
  hasFurtherStep: boolean;
  error?: unknown;
  onNext: () => Promise<unknown>;
  onBack: () => Promise<unknown>;
  onSubscriptionCancelled: () => void;
}

/** How the purchase of a new customer has ended. */
export function SubscriptionSummary({
  purchaseStatus,
  purchaseInfo,
  onSubscriptionCancelled,
  ...props
}: Props) {
  const {loginAnonymously} = useContext(AppContext);
  const [activated, setActivated] = useState<UserSubscriptionObject>();
  const info: SubscriptionPurchaseInfo | undefined =
    purchaseInfo && activated
      ? {paymentMethodType: purchaseInfo.paymentMethodType, userSubscription: activated}
      : purchaseInfo;
  const status = activated?.isActive() ? PurchaseStatus.Success : purchaseStatus;
  const browseCatalog = () =>
    loginAnonymously().catch((error: unknown) =>
      Log.error('SubscriptionSummary', 'browseCatalog: error during anonymous login', error),
    );

  if (info?.paymentMethodType) {
    const {userSubscription, paymentMethodType, bankSlip, oxxoReceipt} = info;
    const pending = {
      userSubscription,
      onBack: onSubscriptionCancelled,
      onSubscriptionActivated: setActivated,
    };
    if (status === PurchaseStatus.Success)
      return <SubscriptionPurchaseSummary {...{userSubscription, paymentMethodType}} onNext={props.onNext} />;
    if (bankSlip) return <SubscriptionBankSlipSummary {...pending} bankSlipInfo={bankSlip} />;
    if (oxxoReceipt)
      return (
        <SubscriptionOxxoSummary {...pending} oxxoReceipt={oxxoReceipt} onBrowseCatalog={browseCatalog} />
      );
  }
  return (
    <SubscriptionPurchaseResult
      {...props}
      purchaseStatus={status}
      userSubscription={info?.userSubscription}
      onBrowseCatalog={browseCatalog}
    />
  );
}
