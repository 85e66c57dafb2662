/*
 * Wraps the Stripe card form in a popup with its own submit and cancel buttons. usePaymentForm
 * connects the two: the form reports its state and handle through formProps, and the popup derives
 * from them which buttons work. With a product the order and the purchase terms surround the form,
 * without one the form stands alone under the title. Where payment kits are missing, a notice
 * takes the place of all this.
 */
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {useScreenInfo} from '@/components/kit/contexts';
import {createStyles} from '@/components/kit/styling';
import {Error, ErrorType} from '@/foundation/core/errors';
import {isBigScreen} from '@/foundation/platform';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {OfferObject, type ReturnPolicy} from '@/mw/model/commerce/OfferObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {isFormWaitingForUserAction} from '@/mw/payment/FormState';
import {hasPaymentKits} from '@/platform/payments/kits';
import {CoveringIndicator} from '../../../shared/CoveringIndicator';
import type {PaymentFormProps} from '../../../shared/PaymentFormProps';
import {SubscriptionPopup} from '../../../shared/SubscriptionPopup';
import {PurchaseTerms} from '../../../shared/terms/PurchaseTerms';
import {formPopupStyle} from '../../addMethod/formPopupStyle';
import {PaymentMethodAddingNotAllowedPopup} from '../../addMethod/PaymentMethodAddingNotAllowedPopup';
import {getPaymentActions} from '../../addMethod/sortAddPaymentMethodPopupActions';
import {usePaymentForm} from '../../addMethod/usePaymentForm';
import {getTileSize} from '../../plans/planListDimensions';
import {SubscriptionMakeOrder} from '../../plans/SubscriptionMakeOrder';
import {AddStripePaymentMethodForm} from './AddStripePaymentMethodForm';

const styles = createStyles({form: {width: isBigScreen ? 600 : '100%'}});

/**
 * The payment and its outcome stay with the parent: the three picked callbacks go straight to the
 * form.
 */
interface Props<Result> extends Pick<PaymentFormProps<Result>, 'makePayment' | 'onSuccess' | 'onError'> {
  title: string;
  positiveLabel: string;
  buttonStyle?: StyleProp<ViewStyle>;
  /** Given, the order is shown above the form. */
  product?: ProductObject | undefined;
  /**
   * Price and currency are put into a new OfferObject for the order summary; they are displayed
   * only when a product is given.
   */
  price: number;
  currency: string;
  voucher?: ProductVoucherInfo | undefined;
  returnPolicy?: ReturnPolicy | undefined;
  onCancel: () => void;
}

export function AddStripePaymentMethodPopup<Result>(props: Props<Result>) {
  const {title, product, price, currency, voucher, returnPolicy, makePayment, onSuccess, onError, onCancel} =
    props;
  // isIdle governs leaving: while the form is busy the cancel button is disabled and onModalClose
  // is undefined, so a running payment is not abandoned halfway. canSubmit governs the positive
  // button in the same way.
  const {handle, formState, isIdle, canSubmit, formProps} = usePaymentForm();
  // The second argument says whether a return policy is present. The call stands above the early
  // return, since useScreenInfo is a hook and must run on each render.
  const tile = getTileSize(useScreenInfo().size.width, Boolean(returnPolicy), true);
  // The notice's close goes to onCancel, so to the parent it looks the same as a user who cancels.
  if (!hasPaymentKits) return <PaymentMethodAddingNotAllowedPopup visible onClose={onCancel} />;

  // The button lies outside the form and reaches it through the handle. If none has been
  // registered yet, the press ends in onError and is not silently lost.
  const submit = () =>
    handle
      ? handle.submit()
      : onError(new Error(ErrorType.UnknownError, 'Add payment method form is not ready'));
  // Built once and placed in either layout below. The covering indicator lies over the form
  // whenever it is not waiting for the user, which blocks the fields during a submit.
  const form = (
    <View>
      <AddStripePaymentMethodForm
        {...formProps}
        {...{makePayment, onSuccess, onError}}
        formContainerStyle={styles.form}
      />
      <CoveringIndicator visible={!isFormWaitingForUserAction(formState)} />
    </View>
  );
  return (
    <SubscriptionPopup
      {...getPaymentActions({positiveDisabled: !canSubmit, negativeDisabled: !isIdle})}
      scrollable
      width={isBigScreen ? 920 : undefined}
      title={product ? undefined : title}
      childrenContainerStyle={formPopupStyle.content}
      positiveLabel={props.positiveLabel}
      menuButtonStyle={props.buttonStyle}
      onPositive={submit}
      onNegative={onCancel}
      onModalClose={isIdle ? onCancel : undefined}
    >
      {product ? (
        <SubscriptionMakeOrder
          {...{title, voucher, returnPolicy}}
          productName={product.name}
          billingPeriod={product.billingPeriod}
          offer={new OfferObject({price, currency})}
          tileWidth={tile.width}
          tileHeight={tile.height}
        >
          {form}
          <PurchaseTerms />
        </SubscriptionMakeOrder>
      ) : (
        form
      )}
    </SubscriptionPopup>
  );
}
