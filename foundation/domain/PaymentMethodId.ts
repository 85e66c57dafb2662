/**
 * Names the payment methods as lower-case string ids that compare by value.
 */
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
