import {Error, type ErrorType} from '@/foundation/core/errors';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';

/** No subscription could be started for the order. */
export class SubscriptionStartError extends Error {
  constructor(
    type: ErrorType,
    message: string,
    readonly order: OrderObject,
  ) {
    super(type, message);
  }
}
