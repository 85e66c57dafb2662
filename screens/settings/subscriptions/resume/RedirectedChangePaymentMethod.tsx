/*
 * Completes a change of payment method after the viewer returns from a redirect, and shows the
 * outcome in a notice. finishChange turns the data of the return into a status and a message,
 * while the component shows a waiting text. Closing passes the status on to the host, with the
 * user subscription id if the return carried one.
 */
import type {TFunction} from 'i18next';
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {NoticePopup} from '@/components/payments/shared/NoticePopup';
import {SubscriptionPopup} from '@/components/payments/shared/SubscriptionPopup';
import {getResumedChangePaymentMethodErrorMessage} from '@/components/payments/shared/texts/paymentErrors';
import {WaitingMessage} from '@/components/payments/shared/WaitingMessage';
import {Log} from '@/foundation/core/log';
import {PaymentUpdateStatus} from '@/foundation/domain';
import {describeError} from '@/mw/payment/describeError';
import {confirmRedirectedBill} from '@/mw/payment/return/readReturn';
import {
  ResumedChangePaymentMethodType,
  type ResumedChangePaymentMethod,
} from '@/mw/payment/return/resumeTypes';
import {assignPaymentMethod} from '@/mw/payment/subscription/subscriptionPurchase';
import {
  ChangePaymentMethodStatus,
  getMessageForResponseStatus,
  mapPaymentStatusToChangePaymentMethodStatus,
} from '../manage/ChangePaymentMethodStatus';

const TAG = 'RedirectedChangePaymentMethod';

interface Outcome {
  status: ChangePaymentMethodStatus;
  message: string;
}

/**
 * Failures come back as an Outcome with the Error status and not as a rejection, which is why the
 * component chains only a then to it.
 */
async function finishChange(resumed: ResumedChangePaymentMethod, t: TFunction): Promise<Outcome> {
  const failed = (error: unknown, message: string) => {
    Log.error(TAG, 'Error changing the payment method', describeError(error));
    return {status: ChangePaymentMethodStatus.Error, message};
  };
  // The return itself may already have failed. There are no params to confirm then, and the
  // message is worded from the error that came along.
  if (resumed.type === ResumedChangePaymentMethodType.Error)
    return failed(resumed.error, getResumedChangePaymentMethodErrorMessage(resumed.error, t));
  const {params} = resumed;
  const confirm = async () => {
    // The params come in two shapes. With a customerPaymentMethod there is nothing left to confirm
    // and it is assigned to the subscription; otherwise the redirect result is confirmed against
    // its order.
    if ('customerPaymentMethod' in params)
      return assignPaymentMethod(params.userSubscriptionId, params.customerPaymentMethod.id);
    const {inProgress} = await confirmRedirectedBill(params.orderId, params.redirectResult);
    // A bill still in progress counts as Processing, so the viewer is not told that the change has
    // succeeded.
    return inProgress ? PaymentUpdateStatus.Processing : PaymentUpdateStatus.Succeeded;
  };
  try {
    // Awaited inside the try, so a rejection from either branch of confirm reaches the catch
    // below.
    const status = mapPaymentStatusToChangePaymentMethodStatus(await confirm());
    return {status, message: getMessageForResponseStatus({status, t})};
  } catch (error) {
    // Its own message may quote the address, which anybody may have written.
    return failed(error, t('payments.method.unexpectedError'));
  }
}

interface Props {
  resumedChangePaymentMethod: ResumedChangePaymentMethod;
  onClose: (status: ChangePaymentMethodStatus, userSubscriptionId: string | undefined) => void;
}

export function RedirectedChangePaymentMethod({resumedChangePaymentMethod: resumed, onClose}: Props) {
  const {t} = useTranslation();
  const [outcome, setOutcome] = useState<Outcome>();
  useStartOnce(undefined, () => finishChange(resumed, t).then(setOutcome));
  // A resumed error has no params, so its id is passed on as undefined.
  const close = () =>
    onClose(
      outcome?.status ?? ChangePaymentMethodStatus.Error,
      'params' in resumed ? resumed.params.userSubscriptionId : undefined,
    );
  return outcome ? (
    <NoticePopup message={outcome.message} onClose={close} />
  ) : (
    <SubscriptionPopup actions={[]} onModalClose={close}>
      <WaitingMessage text={t('payments.method.loadingPaymentMethods')} />
    </SubscriptionPopup>
  );
}
