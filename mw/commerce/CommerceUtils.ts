export * from './adyenFilters';
export * from './durations';
export * from './paymentMethods';
export * from './subscriptionPlans';
export * from './Voucher';
export * from './voucherAmounts';
export * from './VoucherReference';
export * from './vouchers';
