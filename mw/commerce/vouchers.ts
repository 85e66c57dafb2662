/*
 * Turns a voucher code into the product prices it applies to, and searches such results later. The
 * payment service resolves the code; a discount voucher is then tried on each price reference of
 * each product, while a gift voucher stops at the first subscription plan that takes it. A voucher
 * that fits nothing raises InvalidVoucherCodeError, so callers need not test for an empty match,
 * except that applyDiscountVoucherCode answers an empty product list with an empty result. The
 * lookups at the end match the collected entries by product, currency and payment method.
 */
import {ProductType} from '@/foundation/domain';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {mw} from '@/mw/mw';
import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {getUserSubscriptionOffer} from './subscriptionPlans';
import {isGiftVoucherDetails, VoucherType, type DiscountVoucher, type GiftVoucher} from './Voucher';
import {VoucherReferenceType, getVoucherReferences, type ProductVoucherInfo} from './VoucherReference';

/** The code is good, but not for what the user wants to apply it to. */
export class InvalidVoucherCodeError extends globalThis.Error {}

export interface AppliedDiscountVouchers {
  type: 'discount';
  vouchers: ProductVoucherInfo[];
}

export interface AppliedGiftVoucher {
  type: 'gift';
  voucher: ProductVoucherInfo;
}

/** A gift either extends the running subscription or buys the plan. */
type AppliedGiftVoucherCode = AppliedGiftVoucher &
  ({currentSubscriptionEndDate: Date} | {purchaseDetails: {product: ProductObject; offer: OfferObject}});

const getPaymentMethodIds = () => mw.payment.paymentMethods.map(({id}) => id);

export const applyDiscountVoucher = (
  voucher: DiscountVoucher,
  products: readonly ProductObject[],
): ProductVoucherInfo[] => {
  const paymentMethodIds = getPaymentMethodIds();
  // One entry arises per accepted reference, not per product: two products with two references
  // each can give four entries. A reference that the voucher declines adds nothing.
  const vouchers = products.flatMap(product =>
    getVoucherReferences(product, paymentMethodIds).flatMap(reference => {
      const {paymentMethodId, price, currency} = reference;
      const details = voucher.apply({paymentMethodId, productId: product.id, price, currency});
      return details ? [{code: voucher.code, details, reference}] : [];
    }),
  );
  if (!vouchers.length) {
    throw new InvalidVoucherCodeError('Discount voucher cannot be applied to any product');
  }
  return vouchers;
};

export const applyGiftVoucher = (
  voucher: GiftVoucher,
  plans: readonly ProductObject[],
): ProductVoucherInfo => {
  const paymentMethodIds = getPaymentMethodIds();
  for (const plan of plans) {
    if (plan.type !== ProductType.Subscription) continue;
    const details = voucher.apply({productId: plan.id});
    // The first reference alone stands for the plan. A plan with no reference for the current
    // payment methods is passed over even if the voucher accepts it, and the loop goes on to the
    // next one.
    const [reference] = getVoucherReferences(plan, paymentMethodIds);
    if (details && reference) return {code: voucher.code, details, reference};
  }
  throw new InvalidVoucherCodeError('Gift voucher cannot be applied to any product');
};

export const applyVoucherCode = async (
  code: string,
  products: readonly ProductObject[],
): Promise<AppliedDiscountVouchers | AppliedGiftVoucher> => {
  const voucher = await mw.payment.getVoucher(code);
  return voucher.type === VoucherType.Gift
    ? {type: 'gift', voucher: applyGiftVoucher(voucher, products)}
    : {type: 'discount', vouchers: applyDiscountVoucher(voucher, products)};
};

export const applyDiscountVoucherCode = async (
  code: string,
  products: readonly ProductObject[],
): Promise<AppliedDiscountVouchers> => {
  // Returns before the payment service is asked, so with no products the code itself goes
  // unchecked.
  if (!products.length) return {type: 'discount', vouchers: []};
  const voucher = await mw.payment.getVoucher(code);
  if (voucher.type === VoucherType.Gift)
    throw new InvalidVoucherCodeError('Only discount vouchers can be used');
  return {type: 'discount', vouchers: applyDiscountVoucher(voucher, products)};
};

/**
 * Runs its requests in sequence, each needing the one before: the voucher names the product, the
 * product's parent names the subscription, and both ids together fetch the plan. A failed check
 * throws before the next request goes out.
 */
export const applyGiftVoucherCode = async (code: string): Promise<AppliedGiftVoucherCode> => {
  const giftVoucher = await mw.payment.getVoucher(code);
  if (giftVoucher.type !== VoucherType.Gift)
    throw new InvalidVoucherCodeError('Only gift vouchers can be used');

  const {productId} = giftVoucher;
  const product = await mw.catalog.getProductById(productId);
  if (product.type !== ProductType.Subscription || !('parent' in product) || !product.parent) {
    throw new InvalidVoucherCodeError(`Product ${productId} is not a subscription plan`);
  }
  const subscriptionId = product.parent.id;
  const plan = await mw.subscriptions.getSubscriptionPlanById(subscriptionId, productId);
  // Comes before the user's subscriptions are fetched, so a voucher that does not fit the plan
  // ends here.
  const voucher = applyGiftVoucher(giftVoucher, [plan]);

  const userSubscriptions = await mw.subscriptions.getUserSubscriptions();
  // An inactive subscription to the same product family does not count; the user then gets
  // purchase details as a newcomer would.
  const current = userSubscriptions.find(
    userSubscription => userSubscription.subscription.id === subscriptionId && userSubscription.isActive(),
  );
  // An active subscription can only be extended if it is for the same plan and was itself a gift.
  // The result then carries its present end date instead of an offer to buy.
  if (current) {
    if (current.productId !== plan.id) {
      throw new InvalidVoucherCodeError(
        `User already has an active different plan for subscription ${subscriptionId}`,
      );
    }
    if (!current.isGift()) {
      throw new InvalidVoucherCodeError(
        `User already has an active non-gift plan for subscription ${subscriptionId}`,
      );
    }
    return {
      type: 'gift',
      voucher,
      currentSubscriptionEndDate: new Date(current.endTime),
    };
  }

  // No currency is passed, so this is the plan's first offer; it is missing only when the plan has
  // none.
  const offer = getUserSubscriptionOffer(plan);
  if (!offer) throw new InvalidVoucherCodeError(`No supported offers in subscription plan ${plan.id}`);
  return {type: 'gift', voucher, purchaseDetails: {product: plan, offer}};
};

const isForProduct = ({reference}: ProductVoucherInfo, productId: string) =>
  reference.referenceType === VoucherReferenceType.Product && reference.referenceId === productId;

/** Each price has its own reduced one. */
const isInCurrency = ({details, reference}: ProductVoucherInfo, currency: string) =>
  isGiftVoucherDetails(details) || reference.currency === currency;

/** Without a payment method: for the current one. */
export const findProductVoucherInfo = (
  vouchers: readonly ProductVoucherInfo[] | undefined,
  productId: string,
  currency: string,
  paymentMethodId: PaymentMethodId | undefined = mw.payment.paymentMethod?.id,
): ProductVoucherInfo | undefined =>
  paymentMethodId &&
  vouchers?.find(
    voucher =>
      isForProduct(voucher, productId) &&
      isInCurrency(voucher, currency) &&
      (isGiftVoucherDetails(voucher.details) || voucher.reference.paymentMethodId === paymentMethodId),
  );

/**
 * Unlike the search above, this keeps the entries of all payment methods, so one product can give
 * several. An undefined list stays undefined, which differs from an empty list where nothing
 * matched.
 */
export const filterProductVouchersInfo = (
  vouchers: readonly ProductVoucherInfo[] | undefined,
  productId: string,
  currency: string,
): ProductVoucherInfo[] | undefined =>
  vouchers?.filter(voucher => isForProduct(voucher, productId) && isInCurrency(voucher, currency));

export const getGiftVoucherCode = (
  vouchers: readonly ProductVoucherInfo[] | undefined,
): string | undefined => {
  // Exactly one entry must exist, and it must be a gift. Two entries give undefined even if both
  // are gifts, and so does an undefined or empty list.
  const [only, ...others] = vouchers ?? [];
  return only && !others.length && isGiftVoucherDetails(only.details) ? only.code : undefined;
};
