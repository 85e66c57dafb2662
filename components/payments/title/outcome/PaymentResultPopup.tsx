/*
 * Shows how a payment ended, in one of three forms chosen by result.step: an error, a
 * confirmation, or a note that the payment is still in progress. Errors get their texts from
 * getPaymentErrorTexts and may offer a retry; the other two report the order to the caller when
 * the popup is closed. The caller owns the visibility: the popup is always drawn as visible and
 * only calls back.
 */
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {
  Popup,
  popupDefaultActions,
  popupNegativeActions,
  popupPositiveActions,
} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {DateUtils} from '@/foundation/core/dates';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StripeError, StripeErrorType} from '@/mw/model/commerce/StripeError';
import type {PaymentResult} from '@/mw/payment/title/finalizePayment';
import type {OpenPayment} from '@/mw/payment/title/openPayments';
import {PaymentWizardStep} from '@/mw/payment/title/PaymentWizardStep';
import {PaymentText} from '../../shared/PaymentText';
import {formatRentalDuration} from '../../shared/texts/durations';
import type {PaymentFlowProps} from '../PaymentFlowProps';
import {getPaymentErrorTexts} from './getPaymentErrorTexts';

const styles = createStyles({
  message: {marginVertical: dimensions.margins.large},
  bold: {fontWeight: 'bold'},
});

/**
 * Only a failed connection or an API error of Stripe is worth the same attempt again; other
 * errors, including other Stripe types, offer no retry.
 */
const isRetriable = (error: unknown) =>
  error instanceof StripeError &&
  (error.type === StripeErrorType.ApiConnectionError || error.type === StripeErrorType.ApiError);

interface Props extends Pick<PaymentFlowProps, 'onPaymentSuccess'> {
  result: PaymentResult;
  product: OpenPayment['product'] | undefined;
  onRetry?: (() => void) | undefined;
  onClose: () => void;
}

function Confirmation({product}: Pick<Props, 'product'>) {
  const {t} = useTranslation();
  const {name = '', duration} = product ?? {};
  // Without a product, or with a duration that is missing or 0, the text speaks of a purchase
  // instead of a rental.
  if (!duration) return t('payments.dialog.purchased', {name});
  // Whole days are worded as a count: 48 hours give 2. Anything under a day gives 0, so 6 hours go
  // to formatRentalDuration on a new line of their own.
  const days = Math.floor(duration / DateUtils.msInDay);
  return (
    <>
      {`${t('payments.dialog.rented', {name})}${days ? ` ${t('payments.dialog.forPeriod')}` : '\n'}`}
      <PaymentText textType={TextType.DialogMessage} style={styles.bold}>
        {days ? t('payments.dialog.day', {count: days}) : formatRentalDuration(duration, t)}
      </PaymentText>
    </>
  );
}

/** The last step of a card payment. */
export function PaymentResultPopup({result, product, onPaymentSuccess, onRetry, onClose}: Props) {
  const {t} = useTranslation();
  const plainActions = isBigScreen ? popupNegativeActions : popupPositiveActions;
  const buttons = {negativeLabel: t('common.close'), menuHasPreferredFocus: true};
  const messageProps = {
    centered: true,
    textType: TextType.DialogMessage,
    style: styles.message,
    testID: 'popup_message_1',
  };

  if (result.step === PaymentWizardStep.Error) {
    const {message, ...heading} = getPaymentErrorTexts(result.error, t);
    // A retry needs a big screen, a handler and a retriable error. In all other cases the positive
    // action closes the popup, just as the negative one does.
    const choices =
      isBigScreen && onRetry && isRetriable(result.error)
        ? {actions: popupDefaultActions, positiveLabel: t('payments.retry'), onPositive: onRetry}
        : {actions: plainActions, onPositive: onClose};
    return (
      <Popup
        visible
        {...heading}
        {...buttons}
        {...choices}
        icon={IconType.ErrorEntitlement}
        onNegative={onClose}
        onModalClose={onClose}
      >
        <PaymentText {...messageProps}>{message}</PaymentText>
      </Popup>
    );
  }

  const isConfirmed = result.step === PaymentWizardStep.PaymentConfirmed;
  // Runs for a payment in progress as well as for a confirmed one, so onPaymentSuccess does not
  // prove that the money has arrived. The order is reported before onClose, while the caller still
  // has the popup's surroundings in place.
  const leave = () => {
    onPaymentSuccess(result.order, undefined, undefined, result.media);
    onClose();
  };
  return (
    <Popup visible {...buttons} actions={isConfirmed ? popupNegativeActions : plainActions} onClose={leave}>
      <PaymentText {...messageProps}>
        {isConfirmed ? <Confirmation product={product} /> : t('payments.dialog.inProgress')}
      </PaymentText>
    </Popup>
  );
}
