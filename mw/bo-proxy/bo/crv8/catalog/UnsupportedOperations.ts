import {Error, ErrorType} from '@/foundation/core/errors';
import {EventEmitter} from '@/foundation/events';
import type {
  PaymentOperations,
  RecordingOperations,
  SubscriptionOperations,
} from '@/mw/bo-proxy/bo/BOAdapter';
import type {BOEventPayloads} from '@/mw/bo-proxy/bo/BOEvent';

type Refusal = () => Promise<never>;

const refuse =
  (type: ErrorType): Refusal =>
  () =>
    Promise.reject(new Error(type));

const notSupported = refuse(ErrorType.NotSupported);
const notImplemented = refuse(ErrorType.NotImplemented);

const payments: Record<keyof PaymentOperations, Refusal> = {
  purchase: notSupported,
  getProducts: notSupported,
  createOrder: notSupported,
  getOrderById: notSupported,
  getOrderList: notSupported,
  cancelOrder: notSupported,
  startPayment: notSupported,
  startRepayment: notSupported,
  getPaymentMethods: notSupported,
  getCustomerPaymentMethodById: notSupported,
  getCustomerPaymentMethods: notSupported,
  getRemovableCards: notSupported,
  getAddCustomerPaymentMethodUrl: notSupported,
  addCustomerPaymentMethod: notSupported,
  deleteCustomerPaymentMethods: notSupported,
  getStripePublicKey: notSupported,
  getStripeClientSecret: notSupported,
  getAdyenConfiguration: notSupported,
  confirmAdyenPayment: notSupported,
};

const subscriptions: Record<keyof SubscriptionOperations, Refusal> = {
  getSubscriptions: notSupported,
  getSubscriptionById: notSupported,
  getMainSubscription: notSupported,
  getUserSubscriptions: notSupported,
  getUserSubscriptionsWithPaymentInfo: notSupported,
  getCurrentMainUserSubscriptions: notSupported,
  getUserSubscriptionsBySubscriptionId: notSupported,
  getUserSubscriptionPaymentStatus: notSupported,
  startSubscription: notSupported,
  updateSubscription: notSupported,
  getProration: notSupported,
  updateSubscriptionPaymentMethod: notSupported,
  revokeSubscription: notSupported,
  unrevokeSubscription: notSupported,
  getUnsubscribePreview: notSupported,
  unsubscribeSubscription: notSupported,
  unsubscribe: notSupported,
  payForSubscriptionBilling: notSupported,
  getSubscriptionPayments: notSupported,
  getSubscriptionsPaymentInfo: notSupported,
  redeemUserSubscriptionVoucher: notSupported,
  getVoucher: notSupported,
  getVoucherDetails: notSupported,
};

const recordings: Record<keyof RecordingOperations, Refusal> = {
  getNPVRQuota: notImplemented,
  scheduleRecording: notImplemented,
  deleteRecordings: notImplemented,
  cancelRecordings: notImplemented,
  resumeRecordings: notImplemented,
  updateRecording: notImplemented,
  getRecordings: notImplemented,
  getAllRecordingsCacheData: notImplemented,
  getRecordingsStatus: notImplemented,
  getIsRecorded: notImplemented,
};

class RefusingEmitter extends EventEmitter<BOEventPayloads> {}

Object.assign(RefusingEmitter.prototype, payments, subscriptions, recordings);

/** What a catalogue without commerce and recordings has to refuse; the tables name every operation. */
export const UnsupportedOperations = RefusingEmitter as new () => RefusingEmitter &
  PaymentOperations &
  SubscriptionOperations &
  RecordingOperations;
