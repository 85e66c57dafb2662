import {View} from 'react-native';
import type {InteractiveProps} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {RadioButton} from '../../shared/lists/RadioButton';
import {SelectableTile} from '../../shared/lists/SelectableTile';
import {PaymentText} from '../../shared/PaymentText';

const {width, height} = dimensions.payments.product.tile;

const styles = createStyles({
  tile: {width, height},
  title: {height: isBigScreen ? 76 : 62, justifyContent: 'center'},
  description: {height: 140, justifyContent: 'center', overflow: 'hidden'},
});

interface Props extends Pick<
  InteractiveProps,
  'disabled' | 'focusPriority' | 'onPress' | 'onFocus' | 'style' | 'testID'
> {
  title: string;
  description: string;
  price: string;
  selected?: boolean | undefined;
}

export const ProductTile = ({title, description, price, selected = false, style, ...props}: Props) => (
  <SelectableTile {...props} marked={isMobile && selected} style={[styles.tile, style]}>
    <View style={styles.title}>
      <PaymentText centered textType={TextType.PaymentProductTitle} numberOfLines={2}>
        {title}
      </PaymentText>
    </View>
    <View style={styles.description}>
      <PaymentText
        centered
        dimmed
        textType={TextType.PaymentProductDescription}
        numberOfLines={isBigScreen ? 4 : 5}
      >
        {description}
      </PaymentText>
    </View>
    <PaymentText centered textType={TextType.PaymentProductPrice} numberOfLines={1}>
      {price}
    </PaymentText>
    <RadioButton selected={selected} />
  </SelectableTile>
);
