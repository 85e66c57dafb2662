/*
 * Gives the translated warning for a change to a bank slip that could cost the customer access, or
 * `undefined` when none is due.
 */
import {useTranslation} from 'react-i18next';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';

/** A bank slip may not be paid before the period ends. */
export function useChangeToBoletoWarning({
  userSubscription,
  paymentMethodType,
}: {
  userSubscription: UserSubscriptionObject;
  paymentMethodType: PaymentMethodType | undefined;
}): string | undefined {
  const {t} = useTranslation();
  // The method is compared first, so the risk is worked out only for a bank slip; with no method
  // chosen there is no warning.
  return paymentMethodType === PaymentMethodType.BoletoBancario &&
    mw.subscriptions.isChangeToBoletoRisky(userSubscription)
    ? t('subscription.purchase.adyen.loseAccessWarning', {
        days: mw.subscriptions.getMinDaysToSafeChangeToBoleto(),
      })
    : undefined;
}
