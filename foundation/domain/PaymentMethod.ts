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

/** The payment service that holds a customer's payment method or runs a payment. */
export enum PaymentSystem {
  Adyen = 'adyen',
  Stripe = 'stripe',
  Hyp = 'hyp',
  SpinPro = 'spinpro',
}

/** The kind of a customer's payment method. */
export enum PaymentMethodType {
  Card = 'card',
  BoletoBancario = 'boleto_bancario',
  Maestro = 'maestro',
  AppleStore = 'apple_store',
  GoogleStore = 'google_store',
  AmazonStore = 'amazon_store',
  PayPal = 'paypal',
  Roku = 'roku',
  Oxxo = 'oxxo',
  Voucher = 'voucher',
}

/** Paid after the purchase, by a bank slip or at a counter. */
export const isPaidLater = (type: PaymentMethodType | undefined) =>
  type === PaymentMethodType.BoletoBancario || type === PaymentMethodType.Oxxo;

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

export type CheckoutForm = 'Stripe' | 'Adyen';

interface Abilities {
  code?: PurchaseMethod;
  /** Pays on its own; the others only beside one that takes them. */
  isPrimary?: true;
  takesOthers?: true;
  isStore?: true;
  /** Keeps what the customer pays with, and charges it for plans and their changes. */
  system?: PaymentSystem;
  /** Where it is always the same. */
  type?: PaymentMethodType;
  /** Whose form takes the payment for a title, also once more. */
  form?: CheckoutForm;
  /** Another plan is paid by the difference. */
  prorates?: true;
  /** An unpaid order can be cancelled. */
  cancels?: true;
}

const {Stripe, Billing, Adyen, Hyp, ITunes, GooglePlay, Amazon, Roku, SpinPro, Voucher} = PaymentMethodId;
const {Card, Oxxo} = PaymentMethodType;

// prettier-ignore
const abilities: Partial<Record<string, Abilities>> = {
  [Stripe]: {code: PurchaseMethod.Stripe, isPrimary: true, takesOthers: true, system: PaymentSystem.Stripe, type: Card, form: 'Stripe', cancels: true},
  [Billing]: {code: PurchaseMethod.Billing, isPrimary: true},
  [Adyen]: {code: PurchaseMethod.Adyen, isPrimary: true, system: PaymentSystem.Adyen, form: 'Adyen', prorates: true},
  [Hyp]: {code: PurchaseMethod.Hyp, isPrimary: true, system: PaymentSystem.Hyp, type: Card, prorates: true},
  [ITunes]: {isPrimary: true, isStore: true},
  [GooglePlay]: {isPrimary: true, isStore: true},
  [Amazon]: {isPrimary: true, isStore: true},
  [Roku]: {isPrimary: true, isStore: true},
  [SpinPro]: {code: PurchaseMethod.SpinPro, type: Oxxo, cancels: true},
  [Voucher]: {code: PurchaseMethod.Voucher, type: PaymentMethodType.Voucher},
} satisfies Record<PaymentMethodId, Abilities>;

/** What a payment method can do. Servers may name one that is not known here. */
export const abilitiesOf = (id: PaymentMethodId | undefined): Abilities => abilities[id ?? ''] ?? {};

export const isPrimaryPaymentMethod = (id: PaymentMethodId) => !!abilitiesOf(id).isPrimary;
export const isExternalStorePaymentMethod = (id: PaymentMethodId) => !!abilitiesOf(id).isStore;
export const areCustomerPaymentMethodsSupported = (id: PaymentMethodId) => !!abilitiesOf(id).system;
export const isSecondaryPaymentMethodsSupported = (id: PaymentMethodId) => !!abilitiesOf(id).takesOthers;
/** The payment methods that the back office handles itself. */
export const isCorvanaPaymentMethod = (id: PaymentMethodId) =>
  id !== Voucher && abilitiesOf(id).code !== undefined;
export const isPaidByCard = (id: PaymentMethodId) => abilitiesOf(id).type === Card;

export const isSecondaryPaymentMethod = (id: PaymentMethodId) =>
  !isPrimaryPaymentMethod(id) && id !== Voucher;

export const createPaymentMethod = (id: PaymentMethodId): PaymentMethod => ({
  id,
  displayName: `payments.method.${id}`,
  managedByExternalStore: isExternalStorePaymentMethod(id),
  primary: isPrimaryPaymentMethod(id),
  customerPaymentMethodsSupported: areCustomerPaymentMethodsSupported(id),
  customerPaymentMethodsRemovable: isPaidByCard(id),
  secondaryPaymentMethodsSupported: isSecondaryPaymentMethodsSupported(id),
});
