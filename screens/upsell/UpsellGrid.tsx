/*
 * Lays out the add-ons as tiles in one of two ways, chosen by the kind of device. Both layouts
 * turn the list of ids being paid into a flag for each tile and hand the remaining props through
 * unchanged.
 */
import {ScrollView} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {useDataFetcherFactoryFromArray} from '@/components/kit/data/DataFetcher';
import {ReanimatedGrid} from '@/components/kit/grids/animated/ReanimatedGrid';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {PurchaseFlowType} from '@/packages/brand/BrandBuildConfig';
import {UpsellTile} from './UpsellTile';
import type {UpsellProduct} from './useUpsellProducts';

const {margins, subscription} = dimensions;

const styles = createStyles({
  grid: {flex: 1, overflow: 'hidden'},
  wrapped: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: margins.xxLarge},
});

interface Props {
  products: readonly UpsellProduct[];
  /** The ids of those whose payment is under way. */
  beingPaid: readonly string[];
  purchaseFlowType: PurchaseFlowType;
  onPress: (product: UpsellProduct) => void;
}

/**
 * Here the grid moves the focus: it gives each tile a ref and staticallyFocused. A tile that gets
 * the latter draws a plain view without press handling, so its ref is the way a press reaches it.
 */
function UpsellGridGrosso({products, beingPaid, ...tileProps}: Props) {
  const dataFetcherFactory = useDataFetcherFactoryFromArray(products);
  return (
    <ReanimatedGrid
      focusOnAppear
      passStaticFocusToElement
      dataFetcherFactory={dataFetcherFactory}
      itemSize={subscription.upsellTile}
      minimumSpacing={margins.small}
      maximumSpacing={subscription.upsellTile.width}
      rowSpacing={margins.xxLarge}
      style={styles.grid}
      renderItem={({data, ref, staticallyFocused}) => (
        <UpsellTile
          {...tileProps}
          {...{ref, staticallyFocused}}
          product={data}
          isBeingPaid={beingPaid.includes(data.id)}
        />
      )}
    />
  );
}

/**
 * No ref or staticallyFocused is passed, so each tile takes touches and focus by itself.
 */
function UpsellGridPiccolo({products, beingPaid, ...tileProps}: Props) {
  return (
    <ScrollView contentContainerStyle={useExtraBottomPadding(styles.wrapped)}>
      {products.map(product => (
        <UpsellTile
          key={product.id}
          {...tileProps}
          product={product}
          isBeingPaid={beingPaid.includes(product.id)}
        />
      ))}
    </ScrollView>
  );
}

/**
 * Chosen once when the module loads. The component type therefore stays the same between renders,
 * and the differing hooks of the two layouts never mix.
 */
export const UpsellGrid = isBigScreen ? UpsellGridGrosso : UpsellGridPiccolo;
