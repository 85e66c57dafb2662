/*
 * Decides what to show once a purchase has ended. With an id the subscription is read first,
 * behind a spinner. If it is not active yet, a bank slip or an Oxxo receipt may be shown so that
 * the customer can pay; in the remaining cases the common page tells the purchase's status. The
 * summaries report back through the screen's callbacks for cancelling, refreshing and errors.
 */
import {useState} from 'react';
import {Spinner} from '@/components/login/Spinner';
import {useAccountEmail} from '@/components/payments/shared/hooks/useAccountEmail';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {isOxxoUnpaidOrder} from '@/components/payments/shared/oxxo/isOxxoUnpaidOrder';
import {useBankSlipInfo} from '@/components/payments/subscription/hooks/useBankSlipInfo';
import {usePendingPayments} from '@/components/payments/subscription/hooks/usePendingPayments';
import {SubscriptionBankSlipSummary} from '@/components/payments/subscription/summary/SubscriptionBankSlipSummary';
import {SubscriptionOxxoSummary} from '@/components/payments/subscription/summary/SubscriptionOxxoSummary';
import type {PendingSummaryProps} from '@/components/payments/subscription/summary/useCancelConfirmation';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {BankSlipInfo, OxxoPaymentInfo} from '@/mw/model/commerce/paymentSlips';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {
  CommonCheckSubscriptionResultScreen,
  type CommonResultProps,
} from './CommonCheckSubscriptionResultScreen';

/**
 * `userSubscription` is taken out because this step reads it by id and adds it for the common page
 * itself.
 */
interface Props extends Omit<CommonResultProps, 'userSubscription'> {
  /**
   * Undefined means that there is nothing to read: the status page comes at once, without a
   * spinner.
   */
  userSubscriptionId: string | undefined;
  /**
   * The slip if it is already at hand, which saves looking it up through the pending payments.
   */
  bankSlipInfo: BankSlipInfo | undefined;
  onBrowseCatalog: () => void;
  onSubscriptionCanceled: () => void;
  onError: () => void;
}

/**
 * Finds the slip in two stages: the pending authorization payment of the subscription first, then
 * the slip of that payment. Having no such payment is treated like a failed read, as both call
 * `onError`; otherwise the spinner would have no end.
 */
function BankSlipResultScreen({onError, ...props}: PendingSummaryProps & {onError: () => void}) {
  const {pendingAuthorizationPayment} = usePendingPayments({
    userSubscription: props.userSubscription,
    onNoPendingAuthorizationPayment: onError,
    onError,
  });
  const {bankSlipInfo} = useBankSlipInfo({subscriptionPayment: pendingAuthorizationPayment});
  return bankSlipInfo ? <SubscriptionBankSlipSummary {...props} bankSlipInfo={bankSlipInfo} /> : <Spinner />;
}

/**
 * Joins the Oxxo payment data with the account's email to make the receipt. Until there is an
 * email, the spinner is shown.
 */
function CheckSubscriptionOxxoResultScreen({
  oxxoPaymentInfo,
  onBrowseCatalog,
  onError,
  ...props
}: PendingSummaryProps & Pick<Props, 'onBrowseCatalog' | 'onError'> & {oxxoPaymentInfo: OxxoPaymentInfo}) {
  const email = useAccountEmail('OxxoSubscriptionResultScreen');
  useStartOnce(email, onError, email === '');
  return email ? (
    <SubscriptionOxxoSummary
      {...props}
      oxxoReceipt={{...oxxoPaymentInfo, email}}
      onBrowseCatalog={async () => onBrowseCatalog()}
    />
  ) : (
    <Spinner />
  );
}

/** A bank slip or an Oxxo receipt that is still to be paid, else the page of the purchase's status. */
export function CheckSubscriptionResultStep(props: Props) {
  const {userSubscriptionId: id, bankSlipInfo, onBrowseCatalog, onError} = props;
  const safeAwait = useSafeAwait();
  // The wrapping object tells "not read yet" from "read, but nothing found". After a failed read
  // it is `{userSubscription: undefined}`, which ends the spinner; a bare undefined would keep it
  // turning.
  const [read, setRead] = useState<{userSubscription: UserSubscriptionObject | undefined}>();
  useStartOnce(id, async () => {
    if (!id) return;
    // The error is caught before the waiting, so a failure arrives as undefined and the line that
    // sets the state is still reached.
    const userSubscription = await safeAwait(
      mw.subscriptions.getUserSubscriptionsWithPaymentInfoById(id).catch((error: unknown) => {
        Log.error('CheckSubscriptionResultStep', `fetchUserSubscription error: ${describeError(error)}`);
        return undefined;
      }),
    );
    // How the payment has gone is told even without its summary.
    setRead({userSubscription});
  });

  // Comes after the hooks above, as they must run at each render.
  if (id && !read) return <Spinner />;
  const userSubscription = read?.userSubscription;
  // An active subscription has nothing left to pay, and an unread one cannot fill a summary. Both
  // go on to the status page.
  if (userSubscription && !userSubscription.isActive()) {
    // Shared by the three summaries: their way back counts as a cancelled subscription, and an
    // activation refreshes the check.
    const pending = {
      userSubscription,
      onBack: props.onSubscriptionCanceled,
      onSubscriptionActivated: props.onRefresh,
    };
    const oxxoPaymentInfo = userSubscription.paymentInfo?.oxxoPaymentInfo;
    // The order matters. A slip at hand wins; next, the Boleto method alone is enough to go and
    // look for one; Oxxo comes last.
    if (bankSlipInfo) return <SubscriptionBankSlipSummary {...pending} bankSlipInfo={bankSlipInfo} />;
    if (props.paymentMethodType === PaymentMethodType.BoletoBancario)
      return <BankSlipResultScreen {...pending} onError={onError} />;
    // Payment data alone is not enough: once the order no longer counts as unpaid, the status page
    // is shown.
    if (oxxoPaymentInfo && isOxxoUnpaidOrder(userSubscription.order))
      return (
        <CheckSubscriptionOxxoResultScreen {...pending} {...{oxxoPaymentInfo, onBrowseCatalog, onError}} />
      );
  }
  // `userSubscription` may be undefined here; the page then leaves out its summary tile.
  return <CommonCheckSubscriptionResultScreen {...props} userSubscription={userSubscription} />;
}
