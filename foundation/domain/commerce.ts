/**
 * Sets the string values for products, payments, subscriptions, orders and vouchers. The status
 * enums are separate vocabularies that spell similar states differently, so a value of one has to
 * be mapped before it is compared with another.
 */
export enum ProductType {
  Free = 'Free',
  Subscription = 'Subscription',
  Transaction = 'Transaction',
  TransactionBuy = 'TransactionBuy',
  TransactionRent = 'TransactionRent',
  Unknown = 'Unknown',
}

export enum ProductFilter {
  entitled = 'entitled',
  notEntitled = 'notEntitled',
  available = 'available',
  subscription = 'subscription',
  hasOfferPrice = 'hasOfferPrice',
  hasPurchasedPrice = 'hasPurchasedPrice',
}

export enum PurchaseAuthorizationMethod {
  PurchasePin = 'PurchasePin',
  MasterPin = 'MasterPin',
  /**
   * A non-empty string and therefore truthy; compare with the member instead of testing the value
   * itself.
   */
  None = 'None',
}

export enum PaymentStatus {
  InProgress = 'IN_PROGRESS',
  Pending = 'PENDING',
  PendingAuthorization = 'PENDING_AUTHORIZATION',
  Success = 'SUCCESS',
  Error = 'ERROR',
}

/**
 * Written in lower case, unlike `PaymentStatus`: success is `succeeded` here and `SUCCESS` there.
 */
export enum PaymentUpdateStatus {
  Assigned = 'assigned',
  RequiresPaymentMethod = 'requires_payment_method',
  RequiresConfirmation = 'requires_confirmation',
  RequiresAction = 'requires_action',
  Processing = 'processing',
  Succeeded = 'succeeded',
}

/**
 * Holds the six strings of `PaymentUpdateStatus` plus `canceled`, yet TypeScript treats the two
 * enums as different types.
 */
export enum SubscriptionPaymentStatus {
  Assigned = 'assigned',
  Processing = 'processing',
  RequiresConfirmation = 'requires_confirmation',
  RequiresPaymentMethod = 'requires_payment_method',
  RequiresAction = 'requires_action',
  Succeeded = 'succeeded',
  Canceled = 'canceled',
}

export enum SubscriptionStatus {
  CreationInProgress = 'CREATION_IN_PROGRESS',
  CreationIncomplete = 'CREATION_INCOMPLETE',
  Started = 'STARTED',
  Unpaid = 'UNPAID',
  /**
   * The member is spelled with two l's and its value with one, while
   * `UserSubscriptionStatus.Cancelled` is `cancelled`. The two texts differ even when case is
   * ignored.
   */
  Cancelled = 'CANCELED',
  Error = 'ERROR',
}

export enum UserSubscriptionStatus {
  Active = 'active',
  Cancelled = 'cancelled',
  Delayed = 'delayed',
  GracePeriod = 'grace_period',
  Suspended = 'suspended',
  ActivationSoon = 'activation_soon',
  Paused = 'paused',
}

export enum OrderListItemType {
  CRV7PurchasedProductsBased = 'CRV7PurchasedProductsBased',
  CRV8OrderBased = 'CRV8OrderBased',
}

export enum OrderListHeadCell {
  Number = 'number',
  OrderNumber = 'orderNumber',
  OrderNumberShort = 'orderNumberShort',
  OrderItems = 'orderItems',
  Date = 'date',
  Status = 'status',
  Price = 'price',
  Button = 'button',
  ProductName = 'productName',
}

export enum VoucherDiscountType {
  Percentage = 'percentage',
  Amount = 'amount',
  Gift = 'gift',
}
