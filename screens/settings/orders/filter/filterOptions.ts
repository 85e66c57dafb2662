/** The statuses as the back office names them, with the keys of their labels. */
export const SettingsOrdersFilterOptionsKeys = {
  ALL: 'filter.all',
  DELIVERED: 'filter.success',
  DELIVERY_FAILED: 'filter.failed',
  CANCELED: 'filter.canceled',
  PAYMENT_FAILED: 'filter.paymentFailed',
  PENDING_DELIVERY: 'filter.pending',
  PROCESSING_PAYMENT: 'filter.processingPayment',
  PENDING_PAYMENT: 'filter.unpaid',
};

export type OrdersFilter = keyof typeof SettingsOrdersFilterOptionsKeys;

export const noFilter: OrdersFilter = 'ALL';

export const orderFilters = Object.keys(SettingsOrdersFilterOptionsKeys).filter(
  (key): key is OrdersFilter => key in SettingsOrdersFilterOptionsKeys,
);
