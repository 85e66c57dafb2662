export enum PaymentMethodId {
  Stripe = 'stripe',
  Billing = 'billing',
  Adyen = 'adyen',
  Hyp = 'hyp',
  ITunes = 'itunes',
  GooglePlay = 'googleplay',
  Amazon = 'amazon',
  Roku = 'roku',
  SpinPro = 'spinpro',
  Voucher = 'voucher',
}

/** How the back office's `purchase` operation is told what a product is bought with. */
export enum PurchaseMethod {
  Voucher = 0,
  Stripe = 1,
  Billing = 2,
  Adyen = 3,
  Hyp = 4,
  ITunes = 5,
  GooglePlay = 6,
  Amazon = 7,
  Roku = 8,
  SpinPro = 9,
}

export interface PaymentMethod {
  id: PaymentMethodId;
  /** Translation key. */
  displayName: string;
  managedByExternalStore: boolean;
  primary: boolean;
  customerPaymentMethodsSupported: boolean;
  customerPaymentMethodsRemovable: boolean;
  secondaryPaymentMethodsSupported: boolean;
}

const paymentMethodIds = new Set<string>(Object.values(PaymentMethodId));

export const isPaymentMethodId = (text: string): text is PaymentMethodId => paymentMethodIds.has(text);

const {Stripe, Billing, Adyen, Hyp, ITunes, GooglePlay, Amazon, Roku, SpinPro, Voucher} = PaymentMethodId;

const isOneOf = (...ids: PaymentMethodId[]) => {
  const members = new Set(ids);
  return (id: PaymentMethodId) => members.has(id);
};

export const isPrimaryPaymentMethod = isOneOf(Stripe, Billing, Adyen, Hyp, ITunes, GooglePlay, Amazon, Roku);
export const isExternalStorePaymentMethod = isOneOf(ITunes, GooglePlay, Amazon, Roku);
export const areCustomerPaymentMethodsSupported = isOneOf(Stripe, Adyen, Hyp);
export const isSecondaryPaymentMethodsSupported = isOneOf(Stripe);
/** The payment methods that the back office handles itself. */
export const isCorvanaPaymentMethod = isOneOf(Stripe, Billing, Adyen, Hyp, SpinPro);
const areCustomerPaymentMethodsRemovable = isOneOf(Stripe, Hyp);

export const isSecondaryPaymentMethod = (id: PaymentMethodId) =>
  !isPrimaryPaymentMethod(id) && id !== Voucher;

export const createPaymentMethod = (id: PaymentMethodId): PaymentMethod => ({
  id,
  displayName: `payments.method.${id}`,
  managedByExternalStore: isExternalStorePaymentMethod(id),
  primary: isPrimaryPaymentMethod(id),
  customerPaymentMethodsSupported: areCustomerPaymentMethodsSupported(id),
  customerPaymentMethodsRemovable: areCustomerPaymentMethodsRemovable(id),
  secondaryPaymentMethodsSupported: isSecondaryPaymentMethodsSupported(id),
});
