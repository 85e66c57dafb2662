import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ArrowButtonTheme} from '@/components/kit/selectors';
import {createStyles} from '@/components/kit/styling';
import {FormButton, buttonTextPostProcessor} from '@/components/payments/shared/FormButton';
import type {SubscriptionPlanParams} from '@/components/payments/subscription/hooks/useSubscriptionPurchaseDetails';
import type {PlanToPay} from '@/components/payments/subscription/methods/usePaymentMethodSelector';
import {subscriptionMaxListWidth} from '@/components/payments/subscription/plans/planListDimensions';
import {SelectSubscriptionPlan} from '@/components/payments/subscription/plans/SelectSubscriptionPlan';
import {useAppliedVoucher} from '@/components/payments/subscription/vouchers/useAppliedVoucher';
import {VoucherInput} from '@/components/payments/subscription/vouchers/VoucherInput';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {useChangeEffect} from '@/foundation/hooks';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {VoucherType} from '@/mw/commerce/Voucher';
import {filterProductVouchersInfo} from '@/mw/commerce/vouchers';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {mw} from '@/mw/mw';

const TAG = 'FormSelectPackageStep';
const styles = createStyles({
  voucherButton: {
    height: 60,
    alignSelf: 'center',
    ...(!isPhone && {width: dimensions.subscription.voucherInitialButtonWidth}),
  },
  buttons: isBigScreen
    ? {flexDirection: 'row', justifyContent: 'center', gap: dimensions.margins.large}
    : {flexDirection: 'column-reverse', alignItems: 'center'},
  button: {width: isPhone ? '100%' : 400},
  // Below the voucher they would lie under the edge of the screen.
  besideVoucher: {
    position: 'absolute',
    top: dimensions.margins.small,
    alignSelf: 'center',
    width: subscriptionMaxListWidth,
    maxWidth: '100%',
    pointerEvents: 'box-none',
  },
  buttonBesideVoucher: {width: 280, marginTop: 0, paddingHorizontal: dimensions.margins.medium},
  last: {marginStart: 'auto'},
});

interface Props {
  products: readonly ProductObject[];
  selectedSubscriptionPlanParams: SubscriptionPlanParams | undefined;
  /** While the chosen plan is looked into, no other can be chosen. */
  isBusy: boolean;
  onSubscriptionPlanSelect: (plan: PlanToPay) => void;
  onCancel?: (() => void) | undefined;
}

export function FormSelectPackageStep({
  products,
  selectedSubscriptionPlanParams: given,
  isBusy,
  onSubscriptionPlanSelect,
  onCancel,
}: Props) {
  const {t} = useTranslation();
  const [selection, setSelection] = useState(given);
  useChangeEffect(() => setSelection(given), [given]);
  const {products: shown, vouchersInfo, voucherType, setAppliedVoucher} = useAppliedVoucher(products);
  const label = (key: string) => t(key, {postProcess: buttonTextPostProcessor});

  const hasVoucher = mw.subscriptions.voucherInRegistrationEnabled();
  const isBeside = isBigScreen && hasVoucher;
  const buttonStyle = isBeside ? styles.buttonBesideVoucher : styles.button;

  const onNext = () => {
    if (!selection) return Log.error(TAG, 'onNext: no product selected');
    const {productId, currency} = selection;
    const product = shown.find(({id}) => id === productId);
    if (!product) return Log.error(TAG, 'onNext: no product with id', productId);
    return onSubscriptionPlanSelect({
      product,
      currency,
      vouchers: filterProductVouchersInfo(vouchersInfo, productId, currency),
    });
  };

  return (
    <View>
      <SelectSubscriptionPlan
        products={shown}
        vouchersInfo={vouchersInfo}
        selectedSubscriptionPlanParams={selection}
        onSubscriptionPlanSelect={isBusy ? doNothing : setSelection}
        markSelectedAsFocused
        productsListArrowButtonTheme={ArrowButtonTheme.Primary}
        productsListEmbeddedInPopup={false}
      />
      <View>
        {hasVoucher && (
          <VoucherInput
            products={products}
            subscriptionPlanParams={selection}
            initialButtonStyle={styles.voucherButton}
            onVoucherChange={setAppliedVoucher}
          />
        )}
        <View style={[styles.buttons, isBeside && styles.besideVoucher]}>
          {onCancel && (
            <FormButton
              testID="button_cancel"
              text={label('common.cancel')}
              style={buttonStyle}
              onPress={onCancel}
            />
          )}
          <FormButton
            positive
            testID="button_next"
            text={label(voucherType === VoucherType.Gift ? 'registration.payment.purchase' : 'common.next')}
            disabled={!selection}
            loading={isBusy}
            style={[buttonStyle, isBeside && styles.last]}
            onPress={onNext}
          />
        </View>
      </View>
    </View>
  );
}
