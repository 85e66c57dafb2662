import {asyncStorage} from '@/foundation/storage';
import type {CrossLoginDataEntry, CrossLoginDataProvider} from '@/mw/backOffice/CrossLoginDataProvider';
import {filterSupportedPaymentMethods} from '@/mw/commerce/paymentMethods';
import type {PaymentMethod, PaymentMethodId} from './PaymentMethod';

const moveSelectedPaymentMethodToBegin = (
  paymentMethods: PaymentMethod[],
  selectedId: string,
): PaymentMethod[] => {
  const selected = paymentMethods.find(({id}) => id === selectedId);
  return selected
    ? [selected, ...paymentMethods.filter(paymentMethod => paymentMethod !== selected)]
    : paymentMethods;
};

/** Remembers the chosen payment method, also over a logout. */
export class PaymentMethodSelector implements CrossLoginDataProvider {
  static readonly storageKey = 'Payment-paymentMethodId';
  paymentMethodId: PaymentMethodId | undefined;

  async getSupportedPaymentMethods(
    paymentMethods: PaymentMethod[],
    preferredId?: PaymentMethodId,
  ): Promise<PaymentMethod[]> {
    if (!paymentMethods.length) return paymentMethods;
    const selectedId = preferredId ?? (await asyncStorage.getSecureItem(PaymentMethodSelector.storageKey));
    const ordered = selectedId
      ? moveSelectedPaymentMethodToBegin(paymentMethods, selectedId)
      : paymentMethods;
    const [first] = ordered;
    if (first) {
      this.paymentMethodId = first.id;
      await asyncStorage.setSecureItem(PaymentMethodSelector.storageKey, first.id);
    }
    return filterSupportedPaymentMethods(ordered);
  }

  async getCrossLoginData(): Promise<CrossLoginDataEntry[]> {
    return this.paymentMethodId ? [{key: PaymentMethodSelector.storageKey, value: this.paymentMethodId}] : [];
  }
}
