import {Log} from '@/foundation/core/log';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';

/** Whether the subscription runs on. The answer may have been lost, so after a failure the subscription tells. */
export async function unrevokeSubscription(
  userSubscription: UserSubscriptionObject,
  tag: string,
): Promise<boolean> {
  try {
    await mw.subscriptions.unrevokeSubscription(userSubscription);
    return true;
  } catch (error) {
    Log.error(
      tag,
      `upgrade: error while unrevoking user subscription with id ${userSubscription.id}`,
      describeError(error),
    );
    const now = await mw.subscriptions.getUserSubscriptionById(userSubscription.id).catch(() => undefined);
    return now !== undefined && !now.revoked && !now.isCancelled();
  }
}
