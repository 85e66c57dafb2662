/*
 * Holds the choice of plan in the wizard and keeps the price answer in step with it. Each render
 * derives the offer, the matching voucher code and a key from the state; a new key starts a new
 * request through getImmediateUpgradeParams. The answer carries the key it was asked with and is
 * used while that key is still the present one.
 */
import {useState} from 'react';
import {useNextProductId} from '@/components/payments/subscription/tiles/useNextProductId';
import {useAsyncRequest, useLazyEffect} from '@/foundation/hooks';
import {getUserSubscriptionOffer} from '@/mw/commerce/subscriptionPlans';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {findProductVoucherInfo} from '@/mw/commerce/vouchers';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {getUpgradeOption, isUpgradePossibleForStatus} from './changePlanTypes';
import {getImmediateUpgradeParams, getPlanCurrency, isHigherPlan} from './getImmediateUpgradeParams';
import {getOfferedPlans} from './isChangeToPlanAllowed';

/** The plan that is chosen in the wizard, and what changing to it costs. Only the answer for the present choice counts. */
export function usePlanChoice(
  subscription: SubscriptionObject,
  userSubscription: UserSubscriptionObject,
  onError: (error: unknown) => void,
) {
  const currentProductId = userSubscription.productId ?? '';
  // round has no meaning of its own; reset raises it to make the key differ.
  const [{productId, round}, setChoice] = useState({productId: currentProductId, round: 0});
  const [vouchers, setVouchers] = useState<ProductVoucherInfo[]>();
  const nextProductId = useNextProductId(userSubscription);

  const find = (wanted: string | undefined) => subscription.products.find(({id}) => id === wanted);
  const plans = getOfferedPlans(subscription, userSubscription);
  const currency = getPlanCurrency(userSubscription);
  const product = find(productId);
  // includes() compares by identity, which works because find and getOfferedPlans both hand out
  // the objects of subscription.products.
  const offer = product && plans.includes(product) ? getUserSubscriptionOffer(product, currency) : undefined;
  const voucherCode = offer && findProductVoucherInfo(vouchers, productId, offer.currency)?.code;

  const enabled = isUpgradePossibleForStatus(userSubscription.status) && subscription.products.length > 0;
  // Holds what can change the answer. Entering a voucher that fits the chosen plan changes
  // voucherCode and thereby asks for a new proration.
  const key = JSON.stringify([productId, offer?.price, voucherCode, userSubscription.status, round]);
  const {data, error} = useAsyncRequest(
    async () => ({
      key,
      params: await getImmediateUpgradeParams({
        subscription,
        userSubscription,
        selectedProductId: productId,
        voucherCode,
      }),
    }),
    [key],
    {enabled},
  );
  useLazyEffect(() => {
    if (error) onError(error);
  }, [error]);
  // data may still belong to an earlier key. Without this comparison the price of the previous
  // plan would show beside the new one until the next answer arrives.
  const answer = enabled && data?.key === key ? data : undefined;
  const isPending = enabled && !answer;

  return {
    plans,
    currency,
    productId,
    product,
    offer,
    currentProduct: find(currentProductId),
    nextProduct: find(nextProductId),
    isNew: productId !== currentProductId && productId !== nextProductId,
    vouchers,
    setVouchers,
    upgradeOption: getUpgradeOption(answer?.params),
    isPending,
    /** Other choices are settled without the back office. */
    isAskingForPrice:
      isPending && !userSubscription.isFree() && isHigherPlan(product, find(currentProductId)),
    select: (id: string) => setChoice({productId: id, round}),
    // Going back to the current plan while it is already chosen would leave the key as it was. The
    // raised round forces a fresh request even then.
    reset: () => setChoice({productId: currentProductId, round: round + 1}),
  };
}

export type PlanChoice = ReturnType<typeof usePlanChoice>;
