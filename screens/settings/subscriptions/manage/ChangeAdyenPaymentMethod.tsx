/*
 * Replaces the payment method of a subscription with one entered in the Adyen form. Usually the
 * form finishes first and onSuccess then assigns the method; when the new method also pays the
 * open bill, makePayment assigns it beforehand and onSuccess only reports. The attempt ref carries
 * the method and any early status between these callbacks, so makePayment has to run before
 * confirmAdyenPayment. Each way ends in a message, which replaces the form and leads back to the
 * tile.
 */
import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {popupDefaultActions} from '@/components/kit/popups';
import {NoticePopup} from '@/components/payments/shared/NoticePopup';
import type {SubmitHandle} from '@/components/payments/shared/PaymentFormProps';
import {getAdyenFormErrorMessage} from '@/components/payments/shared/texts/paymentErrors';
import {useChangeToBoletoWarning} from '@/components/payments/subscription/hooks/useChangeToBoletoWarning';
import {useSubscriptionPurchase} from '@/components/payments/subscription/hooks/useSubscriptionPurchase';
import {ChoosePaymentMethodPopup} from '@/components/payments/subscription/methods/adyen/ChoosePaymentMethodPopup';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {SubscriptionStatus, TransactionReferenceType} from '@/foundation/domain';
import {useSafeAwait} from '@/foundation/hooks';
import {isNewMaestroCard} from '@/mw/commerce/paymentMethods';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {mw} from '@/mw/mw';
import type {AdyenDetails} from '@/mw/payment/adyen/AdyenCallbacks';
import {checkIfPaymentMethodIsComplete} from '@/mw/payment/adyen/adyenUtils';
import type {AdyenPaymentResultCode} from '@/mw/payment/adyenTypes';
import {describeError} from '@/mw/payment/describeError';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {isAdyenResultInProgress, pendingIfUnknown} from '@/mw/payment/paymentOutcome';
import {ResumeType} from '@/mw/payment/return/resumeTypes';
import {ChangeWaitingPopup, ConfirmChangePopup} from './changeMethodPopups';
import {
  getMessageForResponseStatus,
  mapPaymentStatusToChangePaymentMethodStatus,
  mapSubscriptionStatusToPaymentUpdateStatus,
} from './ChangePaymentMethodStatus';
import type {WizardFlowProps} from './wizardTypes';

const TAG = 'ChangeAdyenPaymentMethod';

/** Takes a new method through Adyen; a Maestro card or a bank slip also pays the open bill. */
export function ChangeAdyenPaymentMethod(props: WizardFlowProps) {
  const {
    userSubscription,
    order,
    pendingPayment,
    returnUrlParams,
    closeWizard,
    backToUserSubscriptionTile,
    onChangePaymentMethodResult,
  } = props;
  const userSubscriptionId = userSubscription.id;
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const {changeSubscriptionPaymentMethod} = useSubscriptionPurchase({paymentMethodId: PaymentMethodId.Adyen});
  // Follows the selection in the form, so that the warning can react before anything is submitted.
  const [paymentMethodType, setPaymentMethodType] = useState<PaymentMethodType>();
  const warning = useChangeToBoletoWarning({userSubscription, paymentMethodType});
  // The submit handle of a form that waits for the customer's confirmation; undefined while
  // nothing is to be confirmed.
  const [formToConfirm, setFormToConfirm] = useState<SubmitHandle>();
  const [isChanging, setChanging] = useState(false);
  const [message, setMessage] = useState<string>();
  // A ref and not state, because the callbacks read it within one running payment and must see
  // what the previous one wrote without waiting for a render.
  const attempt = useRef<{method: CustomerPaymentMethod; earlyStatus?: SubscriptionStatus | undefined}>(
    undefined,
  );

  // Two mappings turn the subscription's status into the notice: Started becomes Succeeded, then
  // Success, and shows payments.method.changedSuccessfully. The host gets the same status, with
  // the method if it is known.
  const showStatus = (subscriptionStatus: SubscriptionStatus, method: CustomerPaymentMethod | undefined) => {
    const status = mapPaymentStatusToChangePaymentMethodStatus(
      mapSubscriptionStatusToPaymentUpdateStatus(subscriptionStatus),
    );
    setMessage(getMessageForResponseStatus({status, t}));
    onChangePaymentMethodResult?.(status, method);
  };
  // Does not reject: a failure is logged, sets the message and gives undefined, which callers take
  // as having no status to show.
  const change = async (customerPaymentMethod: CustomerPaymentMethod) => {
    try {
      return (await safeAwait(changeSubscriptionPaymentMethod({userSubscriptionId, customerPaymentMethod})))
        .subscriptionStatus;
    } catch (error) {
      Log.error(TAG, 'onUpdateError', describeError(error));
      setMessage(t('payments.method.unexpectedError'));
      return undefined;
    }
  };

  // An open bill with Maestro skips the completeness check and assigns at once; an open bill with
  // BoletoBancario is checked and then assigned. Any other type, or no open bill, is checked and
  // left for onSuccess to assign. A failed check rejects before attempt is written.
  const makePayment = async ({
    customerPaymentMethod: method,
  }: {
    customerPaymentMethod: CustomerPaymentMethod;
  }) => {
    const isMaestro = method.type === PaymentMethodType.Maestro;
    if (!(pendingPayment && isMaestro)) await checkIfPaymentMethodIsComplete(method);
    // The bill is paid with whatever method the subscription has.
    const paysBill = pendingPayment && (isMaestro || method.type === PaymentMethodType.BoletoBancario);
    attempt.current = {method, earlyStatus: paysBill ? await change(method) : undefined};
    return method;
  };

  // A rejected confirmation passes through pendingIfUnknown, and what that returns is read like a
  // regular answer. The orderId stands after the spread and so wins over one in the details.
  const confirmAdyenPayment = async (orderId: string, details: AdyenDetails) => {
    const answer = await mw.payment.confirmAdyenPayment({...details, orderId}).catch(pendingIfUnknown);
    if (!attempt.current) throw new Error(ErrorType.UnknownError, 'No customer payment method');
    // A payment still in progress gets an early status even if nothing was assigned before.
    // onSuccess then shows it as being processed and does not call change.
    if (isAdyenResultInProgress(answer.resultCode))
      attempt.current.earlyStatus = SubscriptionStatus.CreationInProgress;
    return attempt.current.method;
  };

  // A failed read is only logged: the change has its status by then, so the result is still shown
  // and the host merely gets no method.
  const readAuthorized = (method: CustomerPaymentMethod) =>
    mw.payment.getCustomerPaymentMethodById(method.id).catch(() => {
      Log.error(
        TAG,
        `onChoosePaymentMethodSuccess: could not get customer payment method with id: ${method.id}`,
      );
      return undefined;
    });

  // An early status means there is nothing left to assign here. A result code in progress
  // overrides it: with Started and such a code the customer reads that the change is being
  // processed, not that it succeeded.
  const onSuccess = async (method: CustomerPaymentMethod, resultCode: AdyenPaymentResultCode) => {
    const earlyStatus = attempt.current?.earlyStatus;
    if (earlyStatus) {
      const current = isNewMaestroCard(method) ? await safeAwait(readAuthorized(method)) : method;
      showStatus(
        isAdyenResultInProgress(resultCode) ? SubscriptionStatus.CreationInProgress : earlyStatus,
        current,
      );
      return;
    }
    // Set before the call so that the waiting popup replaces the form. It is not reset, as both
    // outcomes of change set a message, which is rendered first.
    setChanging(true);
    const status = await change(method);
    if (status) showStatus(status, method);
  };

  // The message has to be tested before isChanging, which is still true when the result arrives.
  if (message !== undefined) return <NoticePopup message={message} onClose={backToUserSubscriptionTile} />;
  if (isChanging) return <ChangeWaitingPopup text={t('payments.method.changing')} onCancel={closeWizard} />;
  // Only a bill that refers to an order lends its referenceId; for other kinds of reference the id
  // is not that of an order.
  const orderId =
    pendingPayment?.referenceType === TransactionReferenceType.Order ? pendingPayment.referenceId : '';
  // The host's order is handed to the form as it is, so no new one is requested. In
  // returnUrlParams the ids come last and replace entries of the same name from the host.
  return (
    <>
      <ChoosePaymentMethodPopup
        {...{pendingPayment, makePayment, confirmAdyenPayment, onSuccess}}
        price={order.price}
        currency={order.currency}
        additionalText={warning}
        getOrder={() => Promise.resolve(order)}
        subscriptionId={userSubscriptionId}
        resumeType={ResumeType.ChangePaymentMethod}
        returnUrlParams={{...returnUrlParams, userSubscriptionId, orderId}}
        onSelectPaymentMethod={setPaymentMethodType}
        onChoosePaymentMethod={setFormToConfirm}
        onError={error => setMessage(getAdyenFormErrorMessage(error, t))}
        onCancel={backToUserSubscriptionTile}
      />
      {formToConfirm && (
        <ConfirmChangePopup
          actions={popupDefaultActions}
          onConfirm={() => {
            // Closes the question before submitting. The handle is still at hand in this closure,
            // so clearing the state does not lose it.
            setFormToConfirm(undefined);
            formToConfirm.submit();
          }}
          onCancel={() => setFormToConfirm(undefined)}
        />
      )}
    </>
  );
}
