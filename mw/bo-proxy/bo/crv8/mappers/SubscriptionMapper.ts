import {convertScormToSeconds} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {
  isJsonObject,
  toAmount,
  toArray,
  toMember,
  toObject,
  toText,
  type JsonObject,
} from '@/foundation/utils/json';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {Proration, UnsubscribePreview} from '@/mw/model/commerce/subscriptionAnswers';
import {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import {mw} from '@/mw/mw';
import {decodeJWTPayload} from '@/mw/sso/JwsUtils';
import {ProductMapper} from './ProductMapper';

function payloadOf(token: string): JsonObject {
  try {
    const payload: unknown = JSON.parse(decodeJWTPayload(token));
    if (isJsonObject(payload)) return payload;
  } catch {
    // Told below, without the token's text.
  }
  throw new Error(ErrorType.ParsingError, 'Could not parse the payload of a preview token');
}

export const SubscriptionMapper = {
  subscriptionFromJson(json: unknown): SubscriptionObject {
    const plan = toObject(json);
    const products = toArray(plan['products']).map(ProductMapper.productFromJson);
    SubscriptionMapper.sortProducts(products);
    return new SubscriptionObject({
      id: toText(plan['id']),
      name: toText(plan['name']),
      description: toText(plan['description']),
      trialPeriod: convertScormToSeconds(toText(plan['trialPeriod'])),
      gracePeriod: toText(plan['gracePeriod']),
      suspensionPeriod: toText(plan['suspensionPeriod']),
      mainSubscription: plan['mainSubscription'] === true,
      products,
    });
  },

  subscriptionFromJsonArray: (json: unknown): SubscriptionObject[] =>
    toArray(json).map(SubscriptionMapper.subscriptionFromJson),

  getProductLevel: ({parent}: ProductObject): number => parent?.relation.level || 0,

  /** In place: by rising level, or the richest first where the operator wants it so. */
  sortProducts(products: ProductObject[]): void {
    const direction = mw.configuration.enabledRichPlansFirst ? -1 : 1;
    const {getProductLevel} = SubscriptionMapper;
    products.sort((a, b) => direction * (getProductLevel(a) - getProductLevel(b)));
  },

  prorationFromJson(json: unknown): Proration {
    const {prorationAmount, prorationPreviewToken} = toObject(json);
    const amount = toAmount(prorationAmount);
    const token = toText(prorationPreviewToken);
    if (!token) return {prorationAmount: amount};
    const payload = payloadOf(token);
    return {
      prorationAmount: amount,
      prorationPreviewToken: token,
      prorationBillingPeriod: {
        expiryDate: toText(payload['expiryDate']),
        originalBillingPeriodStart: toText(payload['originalBillingPeriodStart']),
        originalBillingPeriodEnd: toText(payload['originalBillingPeriodEnd']),
        targetBillingPeriodStart: toText(payload['targetBillingPeriodStart']),
        targetBillingPeriodEnd: toText(payload['targetBillingPeriodEnd']),
      },
    };
  },

  unsubscribePreviewFromJson(json: unknown): UnsubscribePreview {
    const unsubscribePreviewToken = toText(toObject(json)['unsubscribePreviewToken']);
    const payload = payloadOf(unsubscribePreviewToken);
    return {
      userSubscriptionId: toText(payload['userSubscriptionId']),
      productId: toText(payload['productId']),
      paymentSystem: toMember(payload['paymentSystem']),
      lastPaymentId: toText(payload['lastPaymentId']),
      billingPeriodStart: toText(payload['billingPeriodStart']),
      billingPeriodEnd: toText(payload['billingPeriodEnd']),
      amountToRefund: toAmount(payload['amountToRefund']),
      currency: toText(payload['currency']),
      expiryDate: toText(payload['expiryDate']),
      unsubscribePreviewToken,
    };
  },
};
