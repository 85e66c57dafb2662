/*
 * Turns the actions of subscription tiles into one open flow and draws the popup or wizard that
 * belongs to it. getTileCallbacks translates each tile event into an OpenFlow value, which the
 * owner of the state keeps and passes back to SubscriptionFlow as a prop. When a flow ends, the
 * handlers close it first and then reload what it may have changed. Some endings are also reported
 * to mw.subscriptions, because the main subscription may be a different one afterwards.
 */
import {SubscriptionOxxoReceiptPopup} from '@/components/payments/shared/oxxo/SubscriptionOxxoReceiptPopup';
import {CancelUnpaidSubscription} from '@/components/payments/subscription/cancelUnpaid/CancelUnpaidSubscription';
import {getSubscriptionOf} from '@/components/payments/subscription/tiles/prepareSubscriptions';
import type {SubscriptionTileCallbacks} from '@/components/payments/subscription/tiles/SettingsSubscriptionTile';
import {RedeemSubscriptionVoucherPopup} from '@/components/payments/subscription/vouchers/popup/RedeemSubscriptionVoucherPopup';
import {useNavigation} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {
  ResumedRedirectedRecurringPaymentType,
  type ResumedRecurringPayment,
} from '@/mw/payment/return/resumeTypes';
import {SubscriptionManagementWizard} from '../manage/SubscriptionManagementWizard';
import type {ManagementWizardCloseResult} from '../manage/wizardTypes';
import {PurchaseSubscription} from '../purchase/PurchaseSubscription';
import {ResumeSubscriptionPurchase} from '../purchase/ResumeSubscriptionPurchase';
import {RestoreSubscription} from '../RestoreSubscription';
import {RedirectedRecurringPayment} from '../resume/RedirectedRecurringPayment';

/** What a tile or a button of the screen has opened. */
export type OpenFlow =
  | {kind: 'manage' | 'finishPayment' | 'restore'; userSubscription: UserSubscriptionObject}
  | {kind: 'purchase'; subscriptionId: string}
  | {kind: 'payBill'; bill: ResumedRecurringPayment}
  | {kind: 'oxxoReceipt' | 'cancelUnpaid'; userSubscriptionId: string}
  | {kind: 'redeem'};

/**
 * Nothing is drawn or loaded here: every callback just describes the flow to open, and the data it
 * needs travels inside that description.
 */
export const getTileCallbacks = (open: (flow: OpenFlow) => void): SubscriptionTileCallbacks => ({
  onManageSubscription: userSubscription => open({kind: 'manage', userSubscription}),
  onResumePayment: userSubscription => open({kind: 'finishPayment', userSubscription}),
  onRestoreSubscription: userSubscription => open({kind: 'restore', userSubscription}),
  onPurchaseSubscription: item => {
    // An item without a subscription id cannot be bought, so the press opens nothing.
    const subscriptionId = getSubscriptionOf(item).id;
    if (subscriptionId) open({kind: 'purchase', subscriptionId});
  },
  // A bill paid from a tile takes the same shape as a payment resumed after a redirect, so
  // RedirectedRecurringPayment can serve both.
  onMakePayment: ({id: paymentId, userSubscription}) =>
    open({
      kind: 'payBill',
      bill: {
        type: ResumedRedirectedRecurringPaymentType.PayForBillingButton,
        params: {paymentId, userSubscription},
      },
    }),
  onShowOxxoReceipt: userSubscriptionId => open({kind: 'oxxoReceipt', userSubscriptionId}),
  onCancelUnpaidUserSubscription: userSubscriptionId => open({kind: 'cancelUnpaid', userSubscriptionId}),
});

/**
 * Kept outside the component so that its identity stays the same between renders.
 */
const returnUrlParams = {subRoute: AppRoutes.SettingsSubscriptions};

/**
 * Lists and payments are reloaded separately, as a flow may touch one without the other. onClose
 * must clear the flow in the owner, since this component keeps no state about being open.
 */
interface Props {
  flow: OpenFlow;
  reloadLists: () => void;
  reloadPayments: () => void;
  onClose: () => void;
}

/** Draws the flow, and reads again what it may have changed. */
export function SubscriptionFlow({flow, reloadLists, reloadPayments, onClose}: Props) {
  const navigation = useNavigation();
  const {purchaseFlowType} = mw.configuration;
  // Enough where the outcome shows in the lists; used for unpaid subscriptions that were activated
  // or cancelled.
  const closeAndReload = () => {
    onClose();
    reloadLists();
  };
  // For endings that may have given the customer another main subscription. A purchase runs
  // through here however it was closed, as its onClose passes no result on.
  const closeAndReport = () => {
    closeAndReload();
    mw.subscriptions.reportPotentialMainSubscriptionChange();
  };
  // The wizard says what has to be read again, so closing it without a change costs no reload. One
  // of the two reports is sent in any case: the loss of the main subscription has its own,
  // everything else counts as a potential change.
  const closeManagement = (result: ManagementWizardCloseResult) => {
    onClose();
    if (result.shouldFetchSubscriptions) reloadLists();
    if (result.shouldFetchPayments) reloadPayments();
    if (result.mainSubscriptionUnsubscribed) mw.subscriptions.reportMainSubscriptionUnsubscribed();
    else mw.subscriptions.reportPotentialMainSubscriptionChange();
  };
  // Paying a bill leaves the lists alone; the payments are read again even if the popup was closed
  // without paying.
  const closeBill = () => {
    onClose();
    reloadPayments();
  };

  // Each kind narrows the type of flow, which is what makes fields such as bill or subscriptionId
  // accessible in its case.
  switch (flow.kind) {
    case 'manage':
      return (
        <SubscriptionManagementWizard
          visible
          userSubscription={flow.userSubscription}
          {...{purchaseFlowType, navigation, returnUrlParams}}
          onClose={closeManagement}
        />
      );
    case 'purchase':
      return (
        <PurchaseSubscription
          displaySummary
          subscriptionId={flow.subscriptionId}
          returnUrlParams={returnUrlParams}
          onClose={closeAndReport}
        />
      );
    case 'finishPayment':
      return (
        <ResumeSubscriptionPurchase
          userSubscription={flow.userSubscription}
          returnUrlParams={returnUrlParams}
          onClose={closeAndReport}
        />
      );
    // A restore that was given up has changed nothing, so it closes without a reload or a report.
    case 'restore':
      return (
        <RestoreSubscription
          userSubscription={flow.userSubscription}
          purchaseFlowType={purchaseFlowType}
          onClose={restored => (restored ? closeAndReport() : onClose())}
        />
      );
    case 'payBill':
      return <RedirectedRecurringPayment resumedRecurringPayment={flow.bill} onClose={closeBill} />;
    case 'oxxoReceipt':
      return <SubscriptionOxxoReceiptPopup userSubscriptionId={flow.userSubscriptionId} onClose={onClose} />;
    case 'cancelUnpaid':
      return (
        <CancelUnpaidSubscription
          userSubscriptionId={flow.userSubscriptionId}
          onSubscriptionActivated={closeAndReload}
          onSubscriptionCancelled={closeAndReload}
          onSubscriptionCancellationAborted={onClose}
        />
      );
    // An activated voucher reloads the lists behind the popup but does not close it; closing is
    // left to the popup's own onClose.
    case 'redeem':
      return <RedeemSubscriptionVoucherPopup onVoucherActivated={reloadLists} onClose={onClose} />;
  }
}
