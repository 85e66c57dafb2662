import {OrderStatus, PaymentStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {
  toArray,
  toInteger,
  toMember,
  toObject,
  toOptionalNumber,
  toOptionalText,
  toText,
} from '@/foundation/utils/json';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import type {SubscriptionPaymentInfo} from '@/mw/model/commerce/SubscriptionPaymentInfo';
import {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {OrderMapper} from './OrderMapper';
import {SubscriptionMapper} from './SubscriptionMapper';
import {VoucherDetailsMapper} from './VoucherDetailsMapper';

/** The back office only suspends a subscription whose Oxxo order was never paid and is cancelled by now. */
export function fixUserSubscriptionStatusForCancelledOxxoOrder(
  subscription: UserSubscriptionObject,
): UserSubscriptionObject {
  const {paymentMethodId, orderStatus} = subscription.order;
  if (
    subscription.isSuspended() &&
    paymentMethodId === PaymentMethodId.SpinPro &&
    orderStatus === OrderStatus.Canceled
  ) {
    subscription.status = UserSubscriptionStatus.Cancelled;
  }
  return subscription;
}

export const UserSubscriptionMapper = {
  subscriptionFromJson(json: unknown, paymentInfo?: SubscriptionPaymentInfo): UserSubscriptionObject {
    const answer = toObject(json);
    return fixUserSubscriptionStatusForCancelledOxxoOrder(
      new UserSubscriptionObject({
        id: toText(answer['id']),
        status: toMember(answer['status']),
        startTime: toText(answer['startTime']),
        endTime: toText(answer['endTime']),
        orderId: toText(answer['orderId']),
        changeToOrderId: toOptionalText(answer['changeToOrderId']),
        productId: toOptionalText(answer['productId']),
        subscription: SubscriptionMapper.subscriptionFromJson(answer['subscription']),
        revoked: answer['revoked'] === true,
        order: OrderMapper.orderFromJson(answer['order']),
        trial: answer['trial'],
        trialNow: answer['trialNow'] === true,
        nonRecurring: answer['nonRecurring'] === true,
        voucher: answer['voucher']
          ? VoucherDetailsMapper.userSubscriptionVoucherFromJson(answer['voucher'])
          : undefined,
        paymentInfo,
      }),
    );
  },

  /** Payments are needed only for the reference with which an Oxxo subscription is still to be paid. */
  subscriptionFromJsonArray: (
    json: unknown,
    paymentInfos: readonly SubscriptionPaymentInfo[] = [],
    payments?: readonly SubscriptionPayment[],
  ): UserSubscriptionObject[] =>
    toArray(json).map(subscription => {
      const id = toText(toObject(subscription)['id']);
      const paymentInfo = paymentInfos.find(({userSubscriptionId}) => userSubscriptionId === id);
      if (payments && paymentInfo?.customerPaymentMethodType === PaymentMethodType.Oxxo) {
        paymentInfo.oxxoPaymentInfo = payments.find(
          payment => payment.userSubscription.id === id && payment.status === PaymentStatus.InProgress,
        )?.oxxo;
      }
      return UserSubscriptionMapper.subscriptionFromJson(subscription, paymentInfo);
    }),

  subscriptionPaymentInfoFromJson(json: unknown): SubscriptionPaymentInfo {
    const info = toObject(json);
    const {clientSecret, paymentStatus} = toObject(info['extraParameters']);
    return {
      paymentSystem: toMember(info['paymentSystem']),
      customerPaymentMethodId: toOptionalNumber(toInteger(info['customerPaymentMethodId'])),
      customerPaymentMethodType: toMember(info['customerPaymentMethodType']),
      userSubscriptionId: toText(info['userSubscriptionId']),
      status: toMember(info['status']),
      extraParameters: {
        clientSecret: toOptionalText(clientSecret),
        paymentStatus: paymentStatus ? toMember(paymentStatus) : undefined,
      },
    };
  },

  subscriptionPaymentInfoFromJsonArray: (json: unknown): SubscriptionPaymentInfo[] =>
    toArray(json).map(UserSubscriptionMapper.subscriptionPaymentInfoFromJson),
};
