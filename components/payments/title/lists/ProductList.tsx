import {dimensions} from '@/foundation/ui/dimensions';
import type {Product} from '@/mw/model/media/Product';
import {PagedList} from '../../shared/lists/PagedList';
import type {PagedListProps} from '../../shared/lists/PagedListProps';
import {
  getTileStyle,
  productListDimensions,
  productMaxContainerWidth,
  visibleProducts,
} from '../../shared/lists/productListDimensions';
import {getBestOffer, getBestOfferInCurrency} from '../../shared/texts/bestOffers';
import {formatCurrency} from '../../shared/texts/formatCurrency';
import {ProductTile} from './ProductTile';
import {RentalLabel} from './RentalLabel';

const {width, height} = dimensions.payments.product.tile;
const {tileMargin} = productListDimensions;

export type ListedProduct = Pick<Product, 'id' | 'name' | 'description' | 'offers'>;

interface Props extends Pick<
  PagedListProps<ListedProduct>,
  'arrowButtonTheme' | 'embeddedInPopup' | 'style'
> {
  products: readonly ListedProduct[];
  selectedProductId?: string | undefined;
  currency?: string | undefined;
  onPress: (productId: string) => void;
  rentalLabel?: string | undefined;
}

/** The ways to buy or rent a title. */
export const ProductList = ({
  products,
  selectedProductId,
  currency,
  onPress,
  rentalLabel,
  ...listProps
}: Props) => (
  <PagedList
    {...listProps}
    items={products}
    selectedItemId={selectedProductId}
    containerWidth={productMaxContainerWidth}
    tileWidth={width}
    tileHeight={height}
    tileMargin={tileMargin}
    visibleItems={visibleProducts}
    arrowMargin={2 * dimensions.margins.xLarge}
    bottomComponent={rentalLabel ? <RentalLabel label={rentalLabel} /> : undefined}
    renderItem={({item: {id, name, description = '', offers}, index, isOutOfReach, onFocus}) => {
      const offer = currency ? getBestOfferInCurrency(offers, currency) : getBestOffer(offers);
      return (
        <ProductTile
          title={name}
          description={description}
          price={offer ? formatCurrency(offer.price, offer.currency) : ''}
          selected={id === selectedProductId}
          disabled={!offer || isOutOfReach}
          focusPriority={products.length - index}
          onPress={() => onPress(id)}
          onFocus={onFocus}
          style={getTileStyle(index, products.length, width + tileMargin)}
          testID={`tile_product_${id}`}
        />
      );
    }}
  />
);
