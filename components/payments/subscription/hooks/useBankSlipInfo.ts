/*
 * Gives the bank slip of a payment and a function that opens its download address; without a slip
 * there is no function to call.
 */
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import {browserPage} from '@/platform/payments/browserPage';

export function useBankSlipInfo({
  subscriptionPayment,
}: {
  subscriptionPayment: SubscriptionPayment | undefined;
}) {
  const bankSlipInfo = subscriptionPayment?.bankSlipInfo;
  return {
    bankSlipInfo,
    printBankSlip: bankSlipInfo && (() => browserPage.openWindow(bankSlipInfo.downloadUrl)),
  };
}
