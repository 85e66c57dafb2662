/*
 * Puts a heading above the list of plans and passes the list's settings through to it. It keeps no
 * state: the selection comes from the owner, and a pressed plan is reported back by id. For a list
 * that is only to be looked at, the handler is replaced by one that does nothing.
 */
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {ArrowButtonTheme} from '@/components/kit/selectors';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {doNothing} from '@/foundation/core/functions';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../shared/PaymentText';
import {SubscriptionProductList, type SubscriptionProductListProps} from './SubscriptionProductList';

const styles = createStyles({title: {marginBottom: dimensions.margins.medium}});

/**
 * The omitted props are fixed below, after the spread of the remaining ones. The inherited style
 * goes to the outer view, so the list has a separate style.
 */
interface Props extends Omit<SubscriptionProductListProps, 'onPress' | 'arrowButtonTheme'> {
  title?: string | undefined;
  productListStyle?: StyleProp<ViewStyle>;
  /**
   * Not called while isSelectable is false. The list itself does not check that flag before it
   * reports a plan, for instance after a swipe on a phone.
   */
  onProductSelect: (productId: string) => void;
}

/** A titled list of plans, to choose from or only to look at. */
export function SelectSubscription({
  title,
  style,
  productListStyle,
  onProductSelect,
  isSelectable = true,
  ...listProps
}: Props) {
  const {t} = useTranslation();
  return (
    <View style={style}>
      <PaymentText centered textType={TextType.SubscriptionPopupTitle} style={styles.title}>
        {title ?? t('payments.dialog.chooseSubscriptionPlan')}
      </PaymentText>
      <SubscriptionProductList
        {...listProps}
        isSelectable={isSelectable}
        style={productListStyle}
        arrowButtonTheme={ArrowButtonTheme.Secondary}
        onPress={isSelectable ? onProductSelect : doNothing}
      />
    </View>
  );
}
