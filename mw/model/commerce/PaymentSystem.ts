/** The payment service that holds a customer's payment method or runs a payment. */
export enum PaymentSystem {
  Adyen = 'adyen',
  Stripe = 'stripe',
  Hyp = 'hyp',
  SpinPro = 'spinpro',
}
