import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {isAnswerLost} from '@/mw/bo-proxy/bo/isAnswerLost';
import {pollUntil, type SafeAwait} from '@/mw/payment/subscription/pollUntil';

const interval = 1000;
/** A cancellation that has not shown by then has not arrived. */
const patience = 20_000;

/**
 * Ends it with its period, or today for a refund. Answers with nothing when it is cancelled: after a failure the
 * subscription tells, and when the answer was lost it may take a while to.
 */
export async function endSubscription(
  userSubscription: UserSubscriptionObject,
  refundToken: string | undefined,
  safeAwait: SafeAwait,
): Promise<ErrorType | undefined> {
  const {id} = userSubscription;
  const {subscriptions} = mw;
  const readIfCancelled = async () => {
    const now = await subscriptions.getUserSubscriptionById(id);
    return now.isCancelled() || (!refundToken && now.revoked) ? now : undefined;
  };
  try {
    await (refundToken
      ? subscriptions.unsubscribeSubscription(refundToken)
      : subscriptions.revokeSubscription(userSubscription));
    return undefined;
  } catch (error) {
    Log.error('CancelSubscription', `Error cancelling user subscription ${id}`, describeError(error));
    const type = error instanceof Error ? error.type : ErrorType.UnknownError;
    if (await readIfCancelled().catch(() => undefined)) return undefined;
    const isUnknown = error instanceof Error && isAnswerLost(error.cause);
    return isUnknown && (await pollUntil(readIfCancelled, interval, safeAwait, patience)) ? undefined : type;
  }
}
