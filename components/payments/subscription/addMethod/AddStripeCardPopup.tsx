/*
 * Puts the Stripe card form into a popup whose buttons act on it from outside. The form reports
 * its state and its handle through formProps, and the hook turns them into what the buttons need:
 * confirming calls submit on the handle, and the result comes back through onSuccess or onError.
 * Since the card is only to be stored, makePayment hands it back without charging anything.
 */
import {useTranslation} from 'react-i18next';
import {isPhone} from '@/foundation/platform';
import {FormState} from '@/mw/payment/FormState';
import {subscriptionPopupWidth} from '../../shared/commonPopup';
import {CoveringIndicator} from '../../shared/CoveringIndicator';
import {SubscriptionPopup} from '../../shared/SubscriptionPopup';
import {AddStripePaymentMethodForm} from '../methods/stripe/AddStripePaymentMethodForm';
import type {AddCardCallbacks} from './AddCreditCardPopup';
import {formPopupStyle} from './formPopupStyle';
import {getPaymentActions} from './sortAddPaymentMethodPopupActions';
import {usePaymentForm} from './usePaymentForm';

export function AddStripeCardPopup({onSuccess, onError, onCancel}: AddCardCallbacks) {
  const {t} = useTranslation();
  const {handle, formState, canSubmit, formProps} = usePaymentForm();
  // While a card is being added the cancel button is disabled and the popup gets no close handler,
  // so the customer cannot leave half way; the indicator covers the form for the same time.
  const isAdding = formState === FormState.Loading;
  return (
    <SubscriptionPopup
      {...getPaymentActions({positiveDisabled: !canSubmit, negativeDisabled: isAdding})}
      width={subscriptionPopupWidth}
      title={t('payments.method.addCardPopupTitle')}
      scrollable={isPhone}
      childrenContainerStyle={formPopupStyle.content}
      positiveLabel={t('payments.method.confirmAddCard')}
      onPositive={handle?.submit}
      onNegative={onCancel}
      onModalClose={isAdding ? undefined : onCancel}
    >
      <AddStripePaymentMethodForm
        {...formProps}
        makePayment={card => Promise.resolve(card)}
        onSuccess={onSuccess}
        onError={onError}
      />
      <CoveringIndicator visible={isAdding} />
    </SubscriptionPopup>
  );
}
