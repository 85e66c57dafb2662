import {ErrorType, MWOrderError} from '@/foundation/core/errors';

/** Its price, its time or its reduction is no longer what the customer has confirmed. */
export const soldOtherwise = () =>
  new MWOrderError(ErrorType.SubscriptionTimeout, 'It is not sold as it was confirmed');

const reasons = new Set([
  ErrorType.SubscriptionTimeout,
  // In the words of the back office: the order does not fit what is sold, its product is gone, or is there already.
  ErrorType.HttpBadRequest,
  ErrorType.HttpNotFound,
  ErrorType.HttpConflict,
]);

/** Who hears this reads anew what is sold, and asks again. */
export const isSoldOtherwise = (error: unknown): boolean =>
  error instanceof MWOrderError && reasons.has(error.type);
