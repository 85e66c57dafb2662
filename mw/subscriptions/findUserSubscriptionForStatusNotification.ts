import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import type {PaymentMethod} from '@/mw/payment/PaymentMethod';

/** The main subscription that counts: an active one, else a paused one, else one that can be renewed. */
export const findUserSubscriptionForStatusNotification = (
  userSubscriptions: readonly UserSubscriptionObject[],
  paymentMethods: readonly PaymentMethod[],
): UserSubscriptionObject | undefined => {
  const isPayable = ({order}: UserSubscriptionObject) =>
    paymentMethods.some(({id}) => id === order.paymentMethodId);
  const renewable = userSubscriptions.filter(userSubscription => userSubscription.canBeRenewed());
  return (
    userSubscriptions.find(userSubscription => userSubscription.isActive()) ??
    userSubscriptions.find(userSubscription => userSubscription.isPaused()) ??
    renewable.find(isPayable) ??
    renewable[0]
  );
};
