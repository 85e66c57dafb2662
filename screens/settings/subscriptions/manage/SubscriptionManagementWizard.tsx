/*
 * Shows one user subscription with the actions possible on it, and gives way to the flow of the
 * action that is chosen. `useManagedSubscription` supplies the data; early returns then deal with
 * missing plans, an empty plan list and the guard popup, in that order. Once an order is there,
 * `option` picks a flow, which gets the shared `flow` props and ends through `closeWizard` or goes
 * back through `backToUserSubscriptionTile`. Without an option or an order the popup around the
 * tile is drawn.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useStripePublicKey} from '@/components/kit/mwHooks';
import {ErrorPopup} from '@/components/kit/popups';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {createStyles} from '@/components/kit/styling';
import {subscriptionPopupWidth} from '@/components/payments/shared/commonPopup';
import {SubscriptionPopup} from '@/components/payments/shared/SubscriptionPopup';
import {useOpenPurchases} from '@/components/payments/subscription/hooks/useOpenPurchases';
import {usePaymentsManagementGuardPopup} from '@/components/payments/subscription/PaymentsManagementGuardPopup';
import {SettingsSubscriptionTile} from '@/components/payments/subscription/tiles/SettingsSubscriptionTile';
import {
  getSubscriptionAction,
  isBeingPaidFor,
  SubscriptionAction,
} from '@/components/payments/subscription/tiles/subscriptionActions';
import {Log} from '@/foundation/core/log';
import {SubscriptionPaymentStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {useChangeEffect, useFunction} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {PurchaseFlowType} from '@/packages/brand/current';
import {ChangePlan} from '../changePlan/ChangePlan';
import {getOfferedPlans} from '../changePlan/isChangeToPlanAllowed';
import {CancelSubscription} from './CancelSubscription';
import {changePaymentMethodFlows, retryPaymentFlows} from './paymentFlows';
import {RedeemCode} from './RedeemCode';
import {useManagedSubscription} from './useManagedSubscription';
import {
  defaultCloseResult,
  WizardOption,
  type ManagementWizardCloseResult,
  type WizardHostProps,
} from './wizardTypes';

const TAG = 'SubscriptionManagementWizard';

const styles = createStyles({
  tile: isBigScreen ? {width: 900, alignSelf: 'center'} : {marginBottom: dimensions.margins.large},
});

interface Props extends WizardHostProps {
  visible: boolean;
  userSubscription: UserSubscriptionObject;
  purchaseFlowType: PurchaseFlowType;
  /**
   * Typed by the second parameter of the guard hook, so the two cannot drift apart.
   */
  navigation?: Parameters<typeof usePaymentsManagementGuardPopup>[1];
  showChangePlan?: boolean | undefined;
  /** In place of the wizard's own rule. */
  showRetryPayment?: boolean | undefined;
  onLoaded?: (() => void) | undefined;
  onClose: (result: ManagementWizardCloseResult) => void;
}

/**
 * Holds only if there is payment info, the payment requires action and the subscription is
 * suspended or in its grace period. `Suspended` with `RequiresAction` gives true, `Active` with
 * the same payment status gives false, and so does a payment status not yet read.
 */
const awaitsCardHolder = (
  {paymentInfo, status}: UserSubscriptionObject,
  paymentStatus: SubscriptionPaymentStatus | undefined,
) =>
  paymentInfo !== undefined &&
  paymentStatus === SubscriptionPaymentStatus.RequiresAction &&
  (status === UserSubscriptionStatus.Suspended || status === UserSubscriptionStatus.GracePeriod);

/**
 * The plan already held does not count as an offer. If `family` is the only plan offered and also
 * the current `productId`, the answer is false and `isChangePlanSupported` is not asked.
 */
const canChangePlan = (userSubscription: UserSubscriptionObject, subscription: SubscriptionObject) =>
  getOfferedPlans(subscription, userSubscription).some(({id}) => id !== userSubscription.productId) &&
  mw.subscriptions.isChangePlanSupported(userSubscription);

/** The hub from which one subscription is changed, paid or cancelled. */
export function SubscriptionManagementWizard(props: Props) {
  // What is left in `hostProps` are the callbacks and payment data of the host, which go on to the
  // flows without being read here.
  const {
    visible,
    userSubscription: given,
    purchaseFlowType,
    navigation,
    showChangePlan = true,
    showRetryPayment,
    onLoaded,
    onClose,
    ...hostProps
  } = props;
  const {t} = useTranslation();
  const [chosenOption, setOption] = useState<WizardOption>();
  // The option is cleared first, so a wizard that its host keeps mounted does not come back in the
  // flow it was closed from.
  const closeWizard = useFunction((result: ManagementWizardCloseResult = defaultCloseResult) => {
    setOption(undefined);
    onClose(result);
  });
  // Takes no argument, so that whatever a hook or popup passes along cannot end up as the close
  // result.
  const close = () => closeWizard();
  const {userSubscription, subscription, order, paymentStatus, reload} = useManagedSubscription({
    userSubscription: given,
    onLoaded,
    onFailed: close,
  });
  // What is owed is paid once, in whichever way.
  const isBeingPaid = isBeingPaidFor(userSubscription, useOpenPurchases());
  // A read-only subscription keeps its tile in every case. Another one goes straight to the plans
  // when purchases are disabled or when it is cancelled or revoked.
  const onlyShowsPlans =
    !userSubscription.isReadOnly() &&
    (purchaseFlowType === PurchaseFlowType.Disabled ||
      userSubscription.isCancelled() ||
      userSubscription.revoked);
  // The viewer's choice comes before the default. `ChangePlan` is 0 in the enum, so an option has
  // to be compared with undefined; a test for truth would take this one for no choice.
  const option = chosenOption ?? (onlyShowsPlans ? WizardOption.ChangePlan : undefined);
  // Acts on the end of a payment, not on its beginning: at true nothing happens, and back at false
  // the subscription is read again if no option is open. Closing an option does not run this
  // effect, as `option` is not among its dependencies.
  useChangeEffect(() => {
    // An open option shows how its own payment goes, and reads it anew when it closes.
    if (!isBeingPaid && option === undefined) void reload();
  }, [isBeingPaid]);
  const stripeApiKey = useStripePublicKey(close);
  const guard = usePaymentsManagementGuardPopup(undefined, navigation);

  // The hooks all stand above this line, because React needs the same calls on each render and the
  // returns below come and go. Failed plans do not leave the indicator standing for good:
  // `onFailed` closes the wizard.
  if (!subscription) return <FullscreenActivityIndicator visible={visible} />;
  // The plans were read but there are none, so no flow would have anything to work with; leaving
  // the error leaves the wizard.
  if (subscription.products.length === 0)
    return <ErrorPopup error={{message: t('payments.vouchers.noAssignedProducts')}} onClose={close} />;
  if (guard.popupVisible) return guard.renderPopup();

  // With `??` the host can also forbid the retry by passing false. The wizard's own rule counts
  // only when the host says nothing.
  const retryPaymentEnabled = showRetryPayment ?? awaitsCardHolder(userSubscription, paymentStatus);
  const paymentMethodId = mw.payment.paymentMethod?.id;
  // Undefined when no payment method is known or the table has no entry for it. The button is
  // still shown then, and pressing it is only logged.
  const ChangePaymentMethodFlow = paymentMethodId && changePaymentMethodFlows[paymentMethodId];
  const RetryPayment = paymentMethodId && retryPaymentFlows[paymentMethodId];

  // The flows take the order as given. Until it has been read a chosen option waits in the state
  // with the popup still on screen, and its flow opens with the render that brings the order.
  if (order) {
    const closeOption = () => setOption(undefined);
    // Leaves the flow at once and reads the subscription behind it. Where `onlyShowsPlans` holds,
    // clearing the option leads to the plans again and not to the tile.
    const backToUserSubscriptionTile = () => {
      closeOption();
      void reload();
    };
    // Gets `closeWizard` and not `close`, so that a flow can hand its own result to the host.
    const flow = {
      ...hostProps,
      visible,
      userSubscription,
      subscription,
      order,
      purchaseFlowType,
      retryPaymentEnabled,
      stripeApiKey,
      closeWizard,
      backToUserSubscriptionTile,
    };
    if (option === WizardOption.ChangePlan) return <ChangePlan {...flow} />;
    if (option === WizardOption.ChangePaymentMethod && ChangePaymentMethodFlow)
      return <ChangePaymentMethodFlow {...flow} />;
    if (option === WizardOption.CancelSubscription)
      return <CancelSubscription {...flow} enableSubscriptionRefund />;
    // Waits for the reload before it leaves, so the tile comes back with the new voucher and not
    // with the old one for a moment.
    if (option === WizardOption.RedeemCode)
      return <RedeemCode {...flow} onVoucherActivated={() => reload().then(closeOption)} />;
    if (option === WizardOption.RetryPayment && RetryPayment) return <RetryPayment {...flow} />;
  }

  // Makes the press handlers of the two payment options. Unless the purchase flow is `Full`, the
  // press goes to the guard, whose popup may take over above. The other three options are set
  // directly, without this check.
  const choosePaymentOption = (wanted: WizardOption, name: string, isSupported: boolean) => () => {
    if (purchaseFlowType !== PurchaseFlowType.Full) guard.onActionPress();
    else if (isSupported) setOption(wanted);
    else Log.error(TAG, `${name} is not supported by ${paymentMethodId}`);
  };
  // Decides the title only; the buttons follow their own flags below. Where `onlyShowsPlans`
  // holds, the popup is drawn without a tile, which is the case until the order has been read.
  const isManaged = getSubscriptionAction(userSubscription, purchaseFlowType) === SubscriptionAction.Manage;
  return (
    <SubscriptionPopup
      visible={visible}
      scrollable={isBigScreen}
      width={subscriptionPopupWidth}
      title={t(`subscription.manage.${isManaged ? 'actionsAllowed' : 'actionsNotAllowed'}.title`)}
      negativeLabel={t('common.close')}
      onClose={close}
    >
      {!onlyShowsPlans && (
        <SettingsSubscriptionTile
          useMainStyle
          subscription={userSubscription}
          containerStyle={styles.tile}
          extendedProps={{
            showPrice: true,
            showNextBillingInfo: true,
            showChangePaymentMethod: !userSubscription.isFree() && !isBeingPaid,
            showRetryPayment: retryPaymentEnabled && !isBeingPaid,
            showChangePlan: showChangePlan && canChangePlan(userSubscription, subscription),
            showCancelSubscription: userSubscription.canBeCancelled(),
            onChangePaymentMethod: choosePaymentOption(
              WizardOption.ChangePaymentMethod,
              'Change payment method',
              Boolean(ChangePaymentMethodFlow),
            ),
            onRetryPayment: choosePaymentOption(
              WizardOption.RetryPayment,
              'Retry payment',
              Boolean(RetryPayment),
            ),
            onRedeemCode: () => setOption(WizardOption.RedeemCode),
            onChangePlan: () => setOption(WizardOption.ChangePlan),
            onCancelSubscription: () => setOption(WizardOption.CancelSubscription),
          }}
        />
      )}
    </SubscriptionPopup>
  );
}
