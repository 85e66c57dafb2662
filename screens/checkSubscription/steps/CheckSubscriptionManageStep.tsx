/*
 * Opens the subscription management wizard inside the check, without a change of plan and with the
 * retry of a payment forced on in one case. The host's props are spread first, so the values fixed
 * here win over them.
 */
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {SubscriptionManagementWizard} from '@/screens/settings/subscriptions/manage/SubscriptionManagementWizard';
import type {WizardHostProps} from '@/screens/settings/subscriptions/manage/wizardTypes';

export function CheckSubscriptionManageStep(
  props: WizardHostProps & {userSubscription: UserSubscriptionObject; onClose: () => void},
) {
  const {paymentInfo} = props.userSubscription;
  // Retry is forced on when such a payment is pending; otherwise undefined is passed, not false,
  // so the prop counts as not given.
  const isMaestro =
    paymentInfo?.paymentSystem === PaymentSystem.Adyen &&
    paymentInfo.customerPaymentMethodType === PaymentMethodType.Maestro;
  return (
    <SubscriptionManagementWizard
      {...props}
      visible
      showChangePlan={false}
      showRetryPayment={props.pendingPayment && isMaestro ? true : undefined}
      purchaseFlowType={mw.configuration.purchaseFlowType}
    />
  );
}
