/*
 * Keeps the customer's choice of plan and derives from it the product, its offer and a matching
 * voucher.
 */
import {useMemo, useState} from 'react';
import {getUserSubscriptionOffer} from '@/mw/commerce/subscriptionPlans';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {findProductVoucherInfo} from '@/mw/commerce/vouchers';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';

export interface SubscriptionPlanParams {
  productId: string;
  currency: string;
}

export interface SubscriptionPurchaseDetails {
  product: ProductObject;
  offer: OfferObject;
  voucher: ProductVoucherInfo | undefined;
}

/** The plan that is chosen, and what it costs. */
export function useSubscriptionPurchaseDetails({
  products,
  vouchers,
}: {
  products: readonly ProductObject[] | undefined;
  vouchers?: readonly ProductVoucherInfo[] | undefined;
}) {
  // Only the product id and currency are stored. The objects are looked up again when the lists
  // change, so the details never hold a product from an earlier list.
  const [subscriptionPlanParams, setSubscriptionPlanParams] = useState<SubscriptionPlanParams>();
  const purchaseDetails = useMemo((): SubscriptionPurchaseDetails | undefined => {
    const product = products?.find(({id}) => id === subscriptionPlanParams?.productId);
    const offer = product && getUserSubscriptionOffer(product, subscriptionPlanParams?.currency);
    // Needs both product and offer: if the chosen product leaves the list, the details become
    // undefined while the choice itself stays. A missing voucher does not matter. It is looked up
    // by the currency of the offer found, not by the one asked for.
    return (
      product &&
      offer && {product, offer, voucher: findProductVoucherInfo(vouchers, product.id, offer.currency)}
    );
  }, [products, vouchers, subscriptionPlanParams]);
  return {subscriptionPlanParams, setSubscriptionPlanParams, purchaseDetails};
}
