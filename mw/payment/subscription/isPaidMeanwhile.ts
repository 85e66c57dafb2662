import {SubscriptionPaymentStatus} from '@/foundation/domain';
import {mw} from '@/mw/mw';

/** Asked when a held-back payment fails: another tab or device may have made it, which closes it for all others. */
export const isPaidMeanwhile = (userSubscriptionId: string): Promise<boolean> =>
  mw.subscriptions.getUserSubscriptionPaymentStatus(userSubscriptionId).then(
    status => status === SubscriptionPaymentStatus.Succeeded,
    () => false,
  );
