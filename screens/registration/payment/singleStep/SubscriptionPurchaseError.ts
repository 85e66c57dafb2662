import type {OfferObject} from '@/mw/model/commerce/OfferObject';

/** A plan could not be started at this offer. */
export class SubscriptionPurchaseError extends Error {
  constructor(
    message: string,
    readonly productId: string,
    readonly offer: OfferObject,
    override readonly cause?: unknown,
  ) {
    super(message);
  }
}
