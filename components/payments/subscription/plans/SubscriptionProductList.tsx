/*
 * Turns products into priced tiles in a paged row. For each product it finds the offer in the
 * wanted currency and the matching voucher, and from all of these it derives one tile size for the
 * whole row. The pager decides which tiles are in reach, and each tile gets its price data and a
 * handler that reports its product id. The selection stays with the owner.
 */
import type {ReactNode} from 'react';
import {useScreenInfo} from '@/components/kit/contexts';
import {Log} from '@/foundation/core/log';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getUserSubscriptionOffer} from '@/mw/commerce/subscriptionPlans';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {findProductVoucherInfo} from '@/mw/commerce/vouchers';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {PagedList} from '../../shared/lists/PagedList';
import type {PagedListProps} from '../../shared/lists/PagedListProps';
import {getTileStyle, productListDimensions} from '../../shared/lists/productListDimensions';
import {getTileSize, subscriptionMaxContainerWidth, visibleSubscriptionProducts} from './planListDimensions';
import {SubscriptionTile} from './SubscriptionTile';

const {tileMargin} = productListDimensions;

export interface SubscriptionProductListProps extends Pick<
  PagedListProps<ProductObject>,
  'style' | 'embeddedInPopup' | 'arrowButtonTheme'
> {
  /**
   * The order is kept in the row, and the pager's index is used to look up a product here.
   */
  products: readonly ProductObject[];
  /** Absent: the first offer of each plan. */
  currency?: string | undefined;
  vouchersInfo?: readonly ProductVoucherInfo[] | undefined;
  selectedProductId?: string | undefined;
  /**
   * Used for a discount of the offer itself; a voucher with its own billing period brings its own
   * end date.
   */
  discountedUntil?: string | undefined;
  markSelectedAsFocused?: boolean | undefined;
  /**
   * Only hides the radio marks. Presses and swipes still call onPress, so an owner of a read-only
   * list must pass a handler that does nothing.
   */
  isSelectable?: boolean | undefined;
  onPress: (productId: string) => void;
  renderSubscriptionStatusElement?: ((productId: string) => ReactNode) | undefined;
}

/** The plans of a subscription in a row. */
export function SubscriptionProductList(props: SubscriptionProductListProps) {
  const {
    products,
    currency,
    vouchersInfo,
    selectedProductId,
    discountedUntil,
    markSelectedAsFocused,
    isSelectable,
    onPress,
  } = props;
  // A product without a suitable offer stays in the list with an undefined offer, and its tile is
  // then disabled and has no price. Dropping it would shift the indexes that selectItem relies on.
  const plans = products.map(product => {
    // The voucher lookup below uses the currency of the offer found, because the currency prop may
    // be absent.
    const offer = getUserSubscriptionOffer(product, currency);
    return {
      id: product.id,
      product,
      offer,
      voucher: offer && findProductVoucherInfo(vouchersInfo, product.id, offer.currency),
    };
  });
  // One plan with a lost amount or a return policy makes every tile taller, which keeps the row
  // even. A lost amount of 0 does not count.
  const hasAdditionalPriceInfo = plans.some(
    ({offer, voucher}) => voucher?.details.lostAmount || offer?.discount?.lostAmount || offer?.returnPolicy,
  );
  const {width, height} = getTileSize(useScreenInfo().size.width, hasAdditionalPriceInfo);

  // A phone shows one plan, and that is the chosen one.
  const selectItem = (index: number) => {
    // The plans are mapped one to one from the products, so an index from the pager fits both
    // arrays. An index outside the list is logged and leaves the selection as it was.
    const product = products[index];
    if (product) onPress(product.id);
    else Log.error('SubscriptionProductList', 'selectItem: no product with index', index);
  };

  // The size given to the pager must be the one given to the tiles, or its paging would not match
  // what is drawn. Focus priority falls from left to right in list order: three plans get 3, 2 and
  // 1. Tiles out of reach are disabled so that they cannot be pressed.
  return (
    <PagedList
      items={plans}
      selectedItemId={selectedProductId}
      style={props.style}
      containerWidth={subscriptionMaxContainerWidth}
      tileWidth={width}
      tileHeight={height}
      tileMargin={tileMargin}
      visibleItems={visibleSubscriptionProducts}
      arrowButtonTheme={props.arrowButtonTheme}
      arrowMargin={dimensions.margins.small}
      embeddedInPopup={props.embeddedInPopup}
      onFirstVisibleItemIndexChanged={isPhone ? selectItem : undefined}
      renderItem={({item: {id, product, offer, voucher}, index, isOutOfReach, onFocus}) => (
        <SubscriptionTile
          {...{
            id,
            offer,
            voucher,
            width,
            height,
            discountedUntil,
            markSelectedAsFocused,
            isSelectable,
            onFocus,
          }}
          title={product.name}
          description={product.description}
          billingPeriod={product.billingPeriod}
          nonRecurring={product.nonRecurring}
          discount={offer?.discount}
          returnPolicy={offer?.returnPolicy}
          selected={id === selectedProductId}
          disabled={isOutOfReach}
          focusPriority={plans.length - index}
          onPress={() => onPress(id)}
          renderStatusElement={props.renderSubscriptionStatusElement}
          style={getTileStyle(index, plans.length, width + tileMargin)}
        />
      )}
    />
  );
}
