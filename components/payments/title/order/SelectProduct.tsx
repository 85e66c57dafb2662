/*
 * Puts a centred title above the list of products to choose from and hands the choice to the
 * caller as a product id. It keeps no selection of its own: the selected id comes in as a prop.
 */
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {ArrowButtonTheme} from '@/components/kit/selectors';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../shared/PaymentText';
import {ProductList, type ListedProduct} from '../lists/ProductList';

const styles = createStyles({title: {marginBottom: dimensions.margins.xxxLarge}});

interface Props {
  products: readonly ListedProduct[];
  selectedProductId?: string | undefined;
  onProductSelect: (productId: string) => void;
  rentalLabel?: string | undefined;
  style?: StyleProp<ViewStyle>;
}

/**
 * Whatever is not named here goes on to ProductList unchanged, so a prop added to Props reaches
 * the list without further code.
 */
export function SelectProduct({onProductSelect, style, ...listProps}: Props) {
  const {t} = useTranslation();
  return (
    <View style={style}>
      <PaymentText centered textType={TextType.Title1} style={styles.title}>
        {t('payments.dialog.chooseOption')}
      </PaymentText>
      <ProductList
        {...listProps}
        embeddedInPopup
        onPress={onProductSelect}
        arrowButtonTheme={ArrowButtonTheme.Secondary}
      />
    </View>
  );
}
