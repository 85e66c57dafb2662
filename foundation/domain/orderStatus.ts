/**
 * Lists order states; `paymentFailed` is kept apart from the general `failed`.
 */
export enum OrderStatus {
  Pending = 'pending',
  Success = 'success',
  Failed = 'failed',
  Canceled = 'canceled',
  PaymentFailed = 'paymentFailed',
  Unpaid = 'unpaid',
}
