import {useTranslation} from 'react-i18next';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {BankSlipInfo} from '@/mw/model/commerce/paymentSlips';
import {BankSlipActionButtons} from '../result/BankSlipActionButtons';
import {SubscriptionSummaryFormResult} from './SubscriptionSummaryFormResult';
import {useCancelConfirmation, type PendingSummaryProps} from './useCancelConfirmation';

export function SubscriptionBankSlipSummary(props: PendingSummaryProps & {bankSlipInfo: BankSlipInfo}) {
  const {userSubscription, bankSlipInfo} = props;
  const {t} = useTranslation();
  const {askToCancel, confirmation} = useCancelConfirmation(props);
  return (
    <SubscriptionSummaryFormResult
      pending
      title={t('registration.subscriptionSummary.bankSlipTitle', {
        subscriptionName: userSubscription.subscription.name,
      })}
      subtitle={t('registration.subscriptionSummary.bankSlipAccessInfo')}
      userSubscription={userSubscription}
      paymentMethodType={PaymentMethodType.BoletoBancario}
    >
      <BankSlipActionButtons bankSlipInfo={bankSlipInfo} logoutAllowed onBack={askToCancel} />
      {confirmation}
    </SubscriptionSummaryFormResult>
  );
}
