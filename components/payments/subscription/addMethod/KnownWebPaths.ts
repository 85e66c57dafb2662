/** Where the card page of a payment system ends. */
export enum KnownWebPaths {
  PaymentSuccess = '/success',
  PaymentError = '/error',
  PaymentCancel = '/cancel',
}
