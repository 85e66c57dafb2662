import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {formStyles} from '@/components/form/formStyles';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {FormButton, buttonTextPostProcessor} from '@/components/payments/shared/FormButton';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {SubscriptionPopup} from '@/components/payments/shared/SubscriptionPopup';
import {PurchaseTerms} from '@/components/payments/shared/terms/PurchaseTerms';
import {WaitingMessage} from '@/components/payments/shared/WaitingMessage';
import {usePaymentForm} from '@/components/payments/subscription/addMethod/usePaymentForm';
import type {SubscriptionPurchaseDetails} from '@/components/payments/subscription/hooks/useSubscriptionPurchaseDetails';
import type {StartCallbacks} from '@/components/payments/subscription/hooks/useSubscriptionStart';
import {AddAdyenPaymentMethodForm} from '@/components/payments/subscription/methods/adyen/AddAdyenPaymentMethodForm';
import {AdyenFormFrame} from '@/components/payments/subscription/methods/adyen/AdyenFormFrame';
import {useAdyenSubscriptionPayment} from '@/components/payments/subscription/methods/adyen/useAdyenSubscriptionPayment';
import {Log} from '@/foundation/core/log';
import {removeHashQueryParamsFromUrl} from '@/foundation/core/urls';
import {useDisposableCallback} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {isFormWaitingForUserAction} from '@/mw/payment/FormState';
import type {SubscriptionStartResult} from '@/mw/subscriptions/Subscriptions';
import {browserPage} from '@/platform/payments/browserPage';

const styles = createStyles({
  step: {width: '100%', maxWidth: dimensions.registration.stepContainer.width, alignSelf: 'center'},
});

function PaymentInProgress() {
  const {t} = useTranslation();
  return (
    <SubscriptionPopup title={t('common.pleaseWait')} actions={[]}>
      <WaitingMessage text={t('payments.paymentIsBeingProcessed')} />
    </SubscriptionPopup>
  );
}

export function RegistrationAdyenPaymentStep({
  product,
  offer,
  voucher,
  onBack,
  ...callbacks
}: SubscriptionPurchaseDetails & StartCallbacks & {onBack: () => void}) {
  const {t} = useTranslation();
  const {currency} = offer;
  const payment = useAdyenSubscriptionPayment({productId: product.id, price: offer.price, currency, voucher});
  const {handle, formState, isIdle, canSubmit, formProps} = usePaymentForm();
  const [isSubmitEnabled, setSubmitEnabled] = useState(true);
  const onError = useDisposableCallback(callbacks.onError);
  const onSuccess = useDisposableCallback((result: SubscriptionStartResult) => {
    payment.forgetOrder();
    callbacks.onSuccess(result);
  });
  const submit = () => {
    Log.debug('RegistrationAdyenPaymentStep', 'submit: submitting payment form data');
    handle?.submit();
  };

  return (
    <View style={styles.step}>
      <PaymentText centered textType={TextType.SubscriptionPopupTitle}>
        {t('registration.payment.title')}
      </PaymentText>
      <AdyenFormFrame>
        <AddAdyenPaymentMethodForm
          {...payment.formProps}
          {...formProps}
          {...{onSuccess, onError}}
          amount={{amount: payment.price, currency}}
          returnUrl={removeHashQueryParamsFromUrl(browserPage.getAddress())}
          onSubmitEnabledStateChanged={setSubmitEnabled}
        />
      </AdyenFormFrame>
      <PurchaseTerms />
      <FormButton
        positive
        testID="button_purchase"
        text={t('registration.payment.purchase', {postProcess: buttonTextPostProcessor})}
        disabled={!canSubmit || !isSubmitEnabled}
        style={formStyles.column}
        onPress={submit}
      />
      <FormButton
        testID="button_back"
        text={t('common.back', {postProcess: buttonTextPostProcessor})}
        disabled={!isIdle}
        style={formStyles.column}
        onPress={onBack}
      />
      {!isFormWaitingForUserAction(formState) && <PaymentInProgress />}
    </View>
  );
}
