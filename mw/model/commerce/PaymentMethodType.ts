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
