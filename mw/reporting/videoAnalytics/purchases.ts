/*
 * Translates what the purchase screens report into the text parameters of the analytics events for
 * a purchase that starts, finishes or fails. A guard first checks the payload; then each of the
 * three exported builders extends the same base of product, purchase type and genre with its own
 * event type and outcome. The price is not among these texts, so the caller must send it
 * separately.
 */
import {ErrorType} from '@/foundation/core/errors';
import {ProductType} from '@/foundation/domain';
import {MediaUtils} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Product} from '@/mw/model/media/Product';
import {
  YouboraEventType,
  YouboraPurchaseErrorCode,
  YouboraPurchaseResult,
  YouboraPurchaseResultCode,
  YouboraPurchaseType,
} from './vocabulary';

/** What the purchase screens report. */
export interface YouboraPurchaseParameters {
  /**
   * Only these three fields are used, so a caller need not have a whole product.
   */
  product: Pick<Product, 'id' | 'isPPV' | 'type'>;
  media?: MediaObject | undefined;
  price?: number | undefined;
  /**
   * Its mere presence marks a finished purchase as failed, even without a type.
   */
  error?: {type?: ErrorType} | undefined;
}

/**
 * Checks only that there is a product, not what it contains.
 */
export const isYouboraPurchaseParameters = (payload: unknown): payload is YouboraPurchaseParameters =>
  typeof payload === 'object' && payload !== null && 'product' in payload && !!payload.product;

/**
 * Undefined without media and also for media whose list of genres is empty.
 */
export const getFirstGenre = (media: MediaObject | undefined): string | undefined =>
  media && MediaUtils.getMetadataFromMedia(media).genres[0]?.name;

const getPurchaseType = ({isPPV, type}: YouboraPurchaseParameters['product']): YouboraPurchaseType => {
  // Tested first, so a subscription marked as PPV is reported as PPV.
  if (isPPV) return YouboraPurchaseType.PPV;
  return type === ProductType.Subscription ? YouboraPurchaseType.Subscription : YouboraPurchaseType.Content;
};

const createParams = ({product, media}: YouboraPurchaseParameters) => {
  // Without a genre the key is left out altogether: spreading false adds nothing.
  const genre = getFirstGenre(media);
  return {
    productId: product.id,
    purchaseType: getPurchaseType(product),
    ...(genre !== undefined && {genre}),
  };
};

/**
 * Undefined for a failure with no code of its own; the event then carries the result Failure and
 * no resultCode.
 */
const getResultCode = (error: YouboraPurchaseParameters['error']): YouboraPurchaseResultCode | undefined => {
  if (!error) return YouboraPurchaseResultCode.Ok;
  if (error.type === ErrorType.PurchaseExpenditureLimitReached) return YouboraPurchaseResultCode.CreditLimit;
  return error.type === ErrorType.IncorrectPin ? YouboraPurchaseResultCode.WrongPin : undefined;
};

export const createPurchaseStartedEventParams = (
  payload: YouboraPurchaseParameters,
): Record<string, string> => ({...createParams(payload), type: YouboraEventType.UserAction});

export const createPurchaseFinishedEventParams = (
  payload: YouboraPurchaseParameters,
): Record<string, string> => {
  // A wrong PIN gives Failure with WRONG_PIN, a timeout Failure alone, and no error Success with
  // OK.
  const resultCode = getResultCode(payload.error);
  return {
    ...createParams(payload),
    type: YouboraEventType.UserActionResult,
    result: payload.error ? YouboraPurchaseResult.Failure : YouboraPurchaseResult.Success,
    ...(resultCode && {resultCode}),
  };
};

/**
 * There are just two codes: whatever is not a timeout, a missing error included, is sent as
 * HTTP_ERROR_500.
 */
export const createPurchaseErrorEventParams = (
  payload: YouboraPurchaseParameters,
): Record<string, string> => ({
  ...createParams(payload),
  type: YouboraEventType.BackendError,
  code:
    payload.error?.type === ErrorType.HttpTimeout
      ? YouboraPurchaseErrorCode.Timeout
      : YouboraPurchaseErrorCode.HttpError500,
});
