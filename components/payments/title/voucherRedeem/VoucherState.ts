export enum VoucherState {
  Redeem = 'Redeem',
  Loading = 'Loading',
  Activated = 'Activated',
  RedeemError = 'RedeemError',
  /** Refused for the viewer's location, or for a proxy. */
  ForbiddenTransactionError = 'ForbiddenTransactionError',
}
