/*
 * Holds the buttons of a subscription tile: paying a bill, dealing with an unpaid Oxxo order, and
 * managing the subscription. They share one button with common sizing. Each group decides from its
 * props and the platform which buttons to render, and leaves the work itself to callbacks or, for
 * a bank slip, to a hook.
 */
import {useTranslation} from 'react-i18next';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme, type ZelvoButtonProps} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {UserSubscriptionStatus} from '@/foundation/domain';
import {isAnyBrowser, isBigScreen, isPhone, isTablet} from '@/foundation/platform';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import type {OpenPurchase} from '@/mw/payment/openPurchases';
import {useBankSlipInfo} from '../hooks/useBankSlipInfo';
import type {usePendingPayments} from '../hooks/usePendingPayments';
import {isLiveStatus} from './subscriptionStatus';

/**
 * On a phone the buttons also grow to fill their line; elsewhere they keep to the minimum width
 * unless the text needs more.
 */
const styles = createStyles({
  button: {minWidth: isBigScreen ? 240 : 160, maxWidth: '100%', ...(isPhone && {flexGrow: 1})},
});

/**
 * The style is taken out of the props so that it adds to the shared one instead of replacing it.
 * Because scrollOnFocus stands before the spread, a caller can still turn it off.
 */
export const TileButton = ({style, ...props}: ZelvoButtonProps) => (
  <ZelvoButton scrollOnFocus {...props} style={[styles.button, style]} />
);

interface PaymentButtonProps {
  bills: ReturnType<typeof usePendingPayments>;
  openPurchases: readonly OpenPurchase[];
  /** Something else about the subscription is being paid for, which may settle the bill as well. */
  isBeingPaidFor: boolean;
  /**
   * When this is not set, the hook gets no payment, even if one awaits authorization.
   */
  bankSlipAllowed?: boolean | undefined;
  /**
   * Without this callback there is no payment button, though a bank slip can still be printed.
   */
  onMakePayment?: ((payment: SubscriptionPayment) => void) | undefined;
}

export function SettingsMakeBillingPaymentButton({
  bills: {pendingPayment, pendingAuthorizationPayment, isCurrent},
  openPurchases,
  isBeingPaidFor,
  bankSlipAllowed,
  onMakePayment,
}: PaymentButtonProps) {
  const {t} = useTranslation();
  // The hook is called unconditionally, as React requires, and the payment is left out when bank
  // slips are not allowed.
  const {printBankSlip} = useBankSlipInfo({
    subscriptionPayment: bankSlipAllowed ? pendingAuthorizationPayment : undefined,
  });
  // Printing the slip takes precedence over paying, so the two buttons never appear together.
  if (printBankSlip)
    return <TileButton text={t('payments.bankSlip.actions.print')} onPress={printBankSlip} />;
  // Returning null while something else is being paid for keeps the customer from paying the same
  // bill twice.
  if (!onMakePayment || !pendingPayment || isBeingPaidFor) return null;
  const isOpen = openPurchases.some(({kind, id}) => kind === 'bill' && id === pendingPayment.id);
  // Bills that are not current count as being paid too, so the button stays visible but disabled
  // until they are. For example, with no open purchase and isCurrent false it reads as processing.
  const isBeingPaid = isOpen || !isCurrent;
  return (
    <TileButton
      text={t(`subscription.tile.${isBeingPaid ? 'processing' : 'makePayment'}`)}
      disabled={isBeingPaid}
      onPress={() => onMakePayment(pendingPayment)}
    />
  );
}

interface OxxoButtonsProps {
  userSubscriptionId: string;
  onShowOxxoReceipt: (userSubscriptionId: string) => void;
  onCancelUnpaidUserSubscription: (userSubscriptionId: string) => void;
}

/**
 * A browser gets both buttons and a small-screen app only the receipt. A big-screen app gets
 * neither, so the fragment is empty there.
 */
export function SubscriptionTileOxxoButtons({
  userSubscriptionId: id,
  onShowOxxoReceipt,
  onCancelUnpaidUserSubscription,
}: OxxoButtonsProps) {
  const {t} = useTranslation();
  return (
    <>
      {(isAnyBrowser || !isBigScreen) && (
        <TileButton text={t('subscription.tile.oxxoReceipt')} onPress={() => onShowOxxoReceipt(id)} />
      )}
      {isAnyBrowser && (
        <TileButton
          text={t('subscription.tile.cancelOrder')}
          onPress={() => onCancelUnpaidUserSubscription(id)}
        />
      )}
    </>
  );
}

/** Turns a tile into the hub of the management wizard. */
export interface ManagementProps {
  /**
   * The flags only allow a button. Most are combined with the state of the subscription, so a true
   * flag doesn't guarantee that its button shows.
   */
  showChangePaymentMethod: boolean;
  showRetryPayment: boolean;
  showChangePlan: boolean;
  showCancelSubscription: boolean;
  showPrice: boolean;
  showNextBillingInfo: boolean;
  onChangePaymentMethod: (userSubscription: UserSubscriptionObject) => void;
  /**
   * Takes no subscription, unlike the callbacks around it, so the owner must already know which
   * payment to retry.
   */
  onRetryPayment: () => void;
  onChangePlan: (userSubscription: UserSubscriptionObject) => void;
  onCancelSubscription: (userSubscription: UserSubscriptionObject) => void;
  onRedeemCode: () => void;
}

export function ManagementButtons({
  userSubscription,
  ...props
}: ManagementProps & {userSubscription: UserSubscriptionObject}) {
  const {t} = useTranslation();
  const {status} = userSubscription;
  // Being read-only hides every button except retrying a payment, which depends on its flag alone.
  const canChange = !userSubscription.isReadOnly();
  // A code can be redeemed only on a paid plan that is Active, which is narrower than the live
  // statuses that allow a change of payment method: GracePeriod passes there but not here.
  const canRedeem =
    mw.subscriptions.voucherSubscriptionsEnabled() &&
    !userSubscription.isFree() &&
    status === UserSubscriptionStatus.Active;
  return (
    <>
      {canChange && props.showChangePaymentMethod && isLiveStatus(status) && (
        <TileButton
          text={t('payments.method.change')}
          onPress={() => props.onChangePaymentMethod(userSubscription)}
        />
      )}
      {canChange && canRedeem && (
        <TileButton text={t('payments.vouchers.redeemCode')} onPress={props.onRedeemCode} />
      )}
      {props.showRetryPayment && (
        <TileButton text={t('payments.method.retry')} onPress={props.onRetryPayment} />
      )}
      {canChange && props.showChangePlan && (
        <TileButton
          text={t('subscription.tile.changePlan')}
          onPress={() => props.onChangePlan(userSubscription)}
        />
      )}
      {canChange && props.showCancelSubscription && (
        <TileButton
          text={t('subscription.tile.cancelSubscription')}
          theme={ZelvoButtonTheme.Destructive}
          size={isTablet ? ButtonSize.L : ButtonSize.M}
          onPress={() => props.onCancelSubscription(userSubscription)}
        />
      )}
    </>
  );
}
