/*
 * Holds a customer's subscription and answers what may be done with it. The answers are worked out
 * on each call from the status, the flags and the order, so changing a field changes them at once.
 * Most rules build on whether the plan is free, which looks at the order's price, store and
 * currency; external, read-only, renewable and cancellable follow from there.
 */
import {UserSubscriptionStatus} from '@/foundation/domain';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {OrderObject} from './OrderObject';
import type {SubscriptionObject} from './SubscriptionObject';
import type {SubscriptionPaymentInfo} from './SubscriptionPaymentInfo';

export interface UserSubscriptionVoucher {
  code: string;
  /**
   * Zero is a real price here; only a missing value lets the order's price stand.
   */
  discountedPrice?: number | undefined;
  discountedUntil?: string | undefined;
}

export interface UserSubscriptionInit {
  id: string;
  status: UserSubscriptionStatus;
  startTime: string;
  endTime: string;
  orderId: string;
  changeToOrderId?: string | undefined;
  productId?: string | undefined;
  subscription: SubscriptionObject;
  revoked: boolean;
  order: OrderObject;
  trial?: unknown;
  trialNow: boolean;
  nonRecurring: boolean;
  voucher?: UserSubscriptionVoucher | undefined;
  paymentInfo?: SubscriptionPaymentInfo | undefined;
}

/**
 * Statuses that count as active besides Active itself. Paused, Suspended and Cancelled are absent,
 * so isActive is false for them.
 */
const activeStatuses: ReadonlySet<UserSubscriptionStatus> = new Set([
  UserSubscriptionStatus.Active,
  UserSubscriptionStatus.ActivationSoon,
  UserSubscriptionStatus.Delayed,
  UserSubscriptionStatus.GracePeriod,
]);

/** The customer's subscription to a plan. */
export class UserSubscriptionObject {
  id: string;
  status: UserSubscriptionStatus;
  /** Date texts, as the back office writes them. */
  startTime: string;
  endTime: string;
  orderId: string;
  /** The order of a change of plan that takes effect at the next billing. */
  changeToOrderId: string | undefined;
  productId: string | undefined;
  subscription: SubscriptionObject;
  /** Cancelled at the end of the period. */
  revoked: boolean;
  order: OrderObject;
  trial: unknown;
  trialNow: boolean;
  nonRecurring: boolean;
  voucher: UserSubscriptionVoucher | undefined;
  paymentInfo: SubscriptionPaymentInfo | undefined;

  /**
   * Copies the fields without checking them; the order and the subscription stay the caller's own
   * objects.
   */
  constructor(init: UserSubscriptionInit) {
    this.id = init.id;
    this.status = init.status;
    this.startTime = init.startTime;
    this.endTime = init.endTime;
    this.orderId = init.orderId;
    this.changeToOrderId = init.changeToOrderId;
    this.productId = init.productId;
    this.subscription = init.subscription;
    this.revoked = init.revoked;
    this.order = init.order;
    this.trial = init.trial;
    this.trialNow = init.trialNow;
    this.nonRecurring = init.nonRecurring;
    this.voucher = init.voucher;
    this.paymentInfo = init.paymentInfo;
  }

  /** Paid with a voucher. */
  isGift(): boolean {
    return this.order.paymentMethodId === PaymentMethodId.Voucher;
  }

  /** An app store's order without a currency costs something that the store does not tell. */
  isFree(): boolean {
    if (this.order.price !== 0) return false;
    // A store order of 0 with currency EUR is free, but without a currency it is not, and so
    // counts as external. Outside the stores a price of 0 is free unless a voucher paid, which
    // keeps a gift cancellable.
    return this.order.isPurchasedInExternalStore() ? !!this.order.currency : !this.isGift();
  }

  /** Billed by an app store. */
  isExternal(): boolean {
    return !this.isFree() && this.order.isPurchasedInExternalStore();
  }

  /**
   * A plan bought once becomes read-only when its trial is over; during the trial it is not.
   */
  isReadOnly(): boolean {
    return this.isExternal() || (this.nonRecurring && !this.trialNow);
  }

  isActive(): boolean {
    return activeStatuses.has(this.status);
  }

  isPaused(): boolean {
    return this.status === UserSubscriptionStatus.Paused;
  }

  isSuspended(): boolean {
    return this.status === UserSubscriptionStatus.Suspended;
  }

  isCancelled(): boolean {
    return this.status === UserSubscriptionStatus.Cancelled;
  }

  canBeRenewed(): boolean {
    return !this.nonRecurring && !this.isFree() && this.isSuspended();
  }

  /**
   * The status and isReadOnly play no part: a Stripe plan bought once for 5 is read-only and can
   * still be cancelled.
   */
  canBeCancelled(): boolean {
    return !this.revoked && !this.isFree() && !this.isExternal();
  }

  /**
   * isFree looks at the order's price instead, so a plan of 5 discounted to 0 costs 0 without
   * being free.
   */
  getPrice(): number {
    return this.voucher?.discountedPrice ?? this.order.price;
  }
}
