/*
 * Joins a currency picker to a list of the plans sold in that currency. The selection belongs to
 * the owner; from it and the products, each render derives the currency and the plans to show.
 * Presses, currency changes and corrections of an outdated selection all pass through one
 * function, which reports a plan together with its currency. The new pair takes effect when the
 * owner passes it back.
 */
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {ButtonSize, getButtonSizeStyle} from '@/components/kit/buttons';
import type {ArrowButtonTheme} from '@/components/kit/selectors';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {Log} from '@/foundation/core/log';
import {useLazyEffect} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../shared/PaymentText';
import type {SubscriptionPlanParams} from '../hooks/useSubscriptionPurchaseDetails';
import {CurrencySelect} from './CurrencySelect';
import {filterPlansByCurrency, getPlanCurrencies} from './planCurrencies';
import {subscriptionMaxListWidth} from './planListDimensions';
import {SubscriptionProductList, type SubscriptionProductListProps} from './SubscriptionProductList';

const TAG = 'SelectSubscription';
const {margins} = dimensions;

/**
 * On big screens the head is as wide as a full row of tiles, and the currency control is
 * positioned absolutely at its end so that it does not push the centred title aside. On other
 * screens the control stands below the title.
 */
const styles = createStyles({
  head: {
    gap: margins.medium,
    marginBottom: margins.medium,
    justifyContent: 'center',
    ...(isBigScreen && {
      alignSelf: 'center',
      width: subscriptionMaxListWidth,
      maxWidth: '100%',
      height: getButtonSizeStyle(ButtonSize.M).height,
    }),
  },
  currency: isBigScreen ? {position: 'absolute', end: 0} : {},
});

interface Props extends Pick<
  SubscriptionProductListProps,
  'products' | 'vouchersInfo' | 'markSelectedAsFocused'
> {
  /**
   * May be absent, or name a plan or currency that the products no longer have; the effect below
   * then asks the owner for a replacement.
   */
  selectedSubscriptionPlanParams?: SubscriptionPlanParams | undefined;
  onSubscriptionPlanSelect: (params: SubscriptionPlanParams) => void;
  containerStyle?: StyleProp<ViewStyle>;
  productListStyle?: StyleProp<ViewStyle>;
  currencySelectStyle?: StyleProp<ViewStyle>;
  productsListArrowButtonTheme?: ArrowButtonTheme | undefined;
  productsListEmbeddedInPopup?: boolean | undefined;
}

/** Lets a buyer choose a currency and a plan that is sold in it. The owner's selection is kept to what is shown. */
export function SelectSubscriptionPlan(props: Props) {
  const {products, selectedSubscriptionPlanParams: selection, onSubscriptionPlanSelect} = props;
  const {t} = useTranslation();
  const currencies = getPlanCurrencies(products);
  // With USD and EUR on sale, a selection in EUR keeps EUR, while one in GBP, or none, gives USD.
  // The empty string means that there is no currency at all, and it stops any selection from being
  // reported.
  const currency = currencies.find(code => code === selection?.currency) ?? currencies[0] ?? '';
  const plans = filterPlansByCurrency(products, currency);

  // Filters by the code it is given, not by the current currency, because a currency change
  // arrives before the plans are derived anew. If plan B is selected and the new currency sells A
  // and B, B stays; if it sells A and C, A is reported. With no plan sold, nothing is reported.
  const select = (wantedId: string | undefined, code: string) => {
    const sold = filterPlansByCurrency(products, code);
    const plan = sold.find(({id}) => id === wantedId) ?? sold[0];
    if (plan && code) onSubscriptionPlanSelect({productId: plan.id, currency: code});
  };
  // Both halves must match: the same plan in another currency is a different selection. An absent
  // selection never matches, since the currency is always a string.
  const isSelectionShown =
    selection?.currency === currency && plans.some(({id}) => id === selection.productId);
  // Reports the nearest valid pair when the owner's selection is not on show. Once the owner
  // adopts it, the condition holds and there is nothing more to report.
  useLazyEffect(() => {
    if (!isSelectionShown) select(selection?.productId, currency);
  }, [isSelectionShown, products, currency]);

  return (
    <View style={props.containerStyle}>
      <View style={styles.head}>
        <PaymentText centered textType={TextType.SubscriptionPopupTitle}>
          {t('payments.dialog.chooseSubscriptionPlan')}
        </PaymentText>
        {currencies.length > 1 && (
          <CurrencySelect
            currencies={currencies}
            selectedCurrency={currency}
            containerStyle={[styles.currency, props.currencySelectStyle]}
            onCurrencyChange={code => select(selection?.productId, code)}
          />
        )}
      </View>
      <SubscriptionProductList
        products={plans}
        currency={currency}
        vouchersInfo={props.vouchersInfo}
        selectedProductId={selection?.productId}
        markSelectedAsFocused={props.markSelectedAsFocused}
        arrowButtonTheme={props.productsListArrowButtonTheme}
        embeddedInPopup={props.productsListEmbeddedInPopup}
        style={props.productListStyle}
        onPress={id =>
          currency ? select(id, currency) : Log.error(TAG, 'onTilePress: no currency selected')
        }
      />
    </View>
  );
}
