import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {Spinner} from '@/components/login/Spinner';
import {CoveringIndicator} from '@/components/payments/shared/CoveringIndicator';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {PurchaseTerms} from '@/components/payments/shared/terms/PurchaseTerms';
import {AddPaymentMethodModal} from '@/components/payments/subscription/addMethod/AddPaymentMethodModal';
import {getPaymentActions} from '@/components/payments/subscription/addMethod/sortAddPaymentMethodPopupActions';
import {usePaymentForm} from '@/components/payments/subscription/addMethod/usePaymentForm';
import {useSubscriptionPurchase} from '@/components/payments/subscription/hooks/useSubscriptionPurchase';
import type {SubscriptionPurchaseDetails} from '@/components/payments/subscription/hooks/useSubscriptionPurchaseDetails';
import type {StartCallbacks} from '@/components/payments/subscription/hooks/useSubscriptionStart';
import {
  OxxoSubscriptionStartOverlay,
  SubscriptionStartOverlay,
} from '@/components/payments/subscription/methods/startOverlays';
import {AddStripePaymentMethodForm} from '@/components/payments/subscription/methods/stripe/AddStripePaymentMethodForm';
import {SubscriptionPurchaseNotAllowedPopup} from '@/components/payments/subscription/methods/SubscriptionPurchaseNotAllowedPopup';
import {SubscriptionPaymentPopup} from '@/components/payments/subscription/plans/SubscriptionPaymentPopup';
import {isBigScreen} from '@/foundation/platform';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {isFormWaitingForUserAction} from '@/mw/payment/FormState';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {hasPaymentKits} from '@/platform/payments/kits';
import {SubscriptionPurchaseError} from './SubscriptionPurchaseError';

const styles = createStyles({card: {width: isBigScreen ? 600 : '100%', alignSelf: 'center'}});

interface Props extends SubscriptionPurchaseDetails, StartCallbacks {
  paymentMethodId: PaymentMethodId;
  onCancel: () => void;
}

const toPurchaseError = ({product, offer}: Props, failure: unknown) =>
  new SubscriptionPurchaseError('Error starting subscription plan', product.id, offer, failure);

function useCardPurchase(props: Props) {
  const {
    paymentMethodId,
    product,
    offer: {price, currency},
    voucher,
  } = props;
  const {loading, render, purchaseSubscription} = useSubscriptionPurchase({
    paymentMethodId,
    onInitializationError: props.onError,
  });
  const makePayment = (customerPaymentMethod: CustomerPaymentMethod) =>
    purchaseSubscription({
      productId: product.id,
      paymentMethodId,
      price,
      currency,
      customerPaymentMethod,
      voucher,
    }).catch((error: unknown) => {
      throw toPurchaseError(props, error);
    });
  return {loading, render, makePayment};
}

function HypPurchasePopup(props: Props) {
  const {makePayment} = useCardPurchase(props);
  const [card, setCard] = useState<CustomerPaymentMethod>();
  return card ? (
    <SubscriptionStartOverlay
      startKey={props.product.id}
      start={() => makePayment(card)}
      onSuccess={props.onSuccess}
      onError={props.onError}
    />
  ) : (
    <AddPaymentMethodModal onSuccess={setCard} onError={props.onError} onCancel={props.onCancel} />
  );
}

function StripePurchasePopup(props: Props) {
  const {product, offer, voucher, onSuccess, onError, onCancel} = props;
  const {t} = useTranslation();
  const {loading, render, makePayment} = useCardPurchase(props);
  const {handle, formState, isIdle, canSubmit, formProps} = usePaymentForm();
  return (
    <SubscriptionPaymentPopup
      {...{product, offer, voucher, onCancel}}
      {...getPaymentActions({positiveDisabled: !canSubmit, negativeDisabled: !isIdle})}
      positiveLabel={t('subscription.purchase.popup.purchase')}
      negativeLabel={t('subscription.purchase.popup.cancel')}
      onPositive={() => handle?.submit()}
      onModalClose={isIdle ? onCancel : undefined}
    >
      {render()}
      {loading ? (
        <Spinner />
      ) : (
        <View>
          <PaymentText centered textType={TextType.SubscriptionPopupSubtitle}>
            {t('payments.order.creditCard.number')}
          </PaymentText>
          <AddStripePaymentMethodForm
            {...formProps}
            {...{makePayment, onSuccess, onError}}
            formContainerStyle={styles.card}
          />
          <PurchaseTerms />
          <CoveringIndicator visible={!isFormWaitingForUserAction(formState)} />
        </View>
      )}
    </SubscriptionPaymentPopup>
  );
}

/** Pays for a plan by one payment method. */
export function PaymentMethodPurchasePopup(props: Props) {
  const {paymentMethodId, product, offer, voucher, onSuccess} = props;
  if (paymentMethodId === PaymentMethodId.SpinPro)
    return (
      <OxxoSubscriptionStartOverlay
        {...{product, offer, voucher, onSuccess}}
        onError={error => props.onError(toPurchaseError(props, error))}
      />
    );
  if (paymentMethodId === PaymentMethodId.Hyp) return <HypPurchasePopup {...props} />;
  if (paymentMethodId === PaymentMethodId.Stripe && hasPaymentKits) return <StripePurchasePopup {...props} />;
  return <SubscriptionPurchaseNotAllowedPopup visible onClose={props.onCancel} />;
}
