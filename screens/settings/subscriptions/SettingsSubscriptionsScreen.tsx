/*
 * Lists the customer's subscriptions and the plans on offer, and opens the flows that act on them.
 * Tiles and buttons put a flow into state, SubscriptionFlow renders it, and closing clears the
 * state. Data is refreshed in two ways: reload fetches the lists again, while a counter passed to
 * the tiles triggers only their payments. Actions resumed after a redirect use the same two ways.
 */
import {useMemo, useState} from 'react';
import {useTranslation} from 'react-i18next';
import type {StyleProp, ViewStyle} from 'react-native';
import {STBMenuState} from '@/components/kit/contexts';
import {usePaymentMethodsKnown} from '@/components/kit/mwHooks';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {CoveringIndicator} from '@/components/payments/shared/CoveringIndicator';
import {UndecidedPurchases} from '@/components/payments/shared/UndecidedPurchases';
import {usePaymentsManagementGuardPopup} from '@/components/payments/subscription/PaymentsManagementGuardPopup';
import {
  getSubscriptionOf,
  isUserSubscription,
  type SubscriptionItem,
} from '@/components/payments/subscription/tiles/prepareSubscriptions';
import {SettingsSubscriptionTile} from '@/components/payments/subscription/tiles/SettingsSubscriptionTile';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useNavigation} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {useLocalized} from '@/i18n';
import {mw} from '@/mw/mw';
import {ResumeType} from '@/mw/payment/return/resumeTypes';
import {PurchaseFlowType} from '@/packages/brand/current';
import {useSettingsNavigators, withPinProtection} from '../navigation';
import {getTileCallbacks, SubscriptionFlow, type OpenFlow} from './list/SubscriptionFlow';
import {SubscriptionsFailure} from './list/SubscriptionsFailure';
import {SubscriptionsViewGrosso} from './list/SubscriptionsViewGrosso';
import {SubscriptionsViewPiccolo} from './list/SubscriptionsViewPiccolo';
import {useSubscriptionLists} from './list/useSubscriptionLists';
import {ResumeRedirectedAction} from './resume/ResumeRedirectedAction';

/**
 * Chosen once at module level, so the component type stays the same between renders and the list
 * is not remounted.
 */
const SubscriptionsView = isBigScreen ? SubscriptionsViewGrosso : SubscriptionsViewPiccolo;
const headerUpdater = new StylesUpdater(({settingsScreen}) => ({
  backgroundColor: settingsScreen.headerBackground,
}));

function Subscriptions() {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  usePaymentMethodsKnown();
  const {mainItem, otherItems, openPurchases, isLoading, hasFailed, reload} = useSubscriptionLists();
  // At most one flow is open; undefined means none, and opening another replaces it.
  const [flow, setFlow] = useState<OpenFlow>();
  // Only a change of this number matters, not its value: going from 0 to 1 signals the tiles to
  // fetch their payments.
  const [paymentsRound, setPaymentsRound] = useState(0);
  // The empty dependency list is sound because setFlow keeps its identity, so the tiles get the
  // same callbacks on each render.
  const callbacks = useMemo(() => getTileCallbacks(setFlow), []);
  const guard = usePaymentsManagementGuardPopup(useSettingsNavigators(), useNavigation());
  // Counts from the last state, so calls in quick succession each add one. After a resumed action
  // this is enough unless it was a purchase or a change of payment method, which reload the lists.
  const reloadPayments = () => setPaymentsRound(last => last + 1);

  const {purchaseFlowType, subscriptionRedeemCodeEnabled} = mw.configuration;
  // Payment methods can be managed only when purchases are not disabled and the payment layer
  // supports it. The button then goes through the guard, whose popup is rendered further down.
  const managesMethods =
    purchaseFlowType !== PurchaseFlowType.Disabled && mw.payment.paymentMethodsManagementSupported;
  // Each button is spread in under its own condition, so the array holds none, one or both and has
  // no empty entries.
  const buttons = [
    ...(managesMethods ? [{text: t('subscription.managePaymentMethods'), onPress: guard.onActionPress}] : []),
    ...(subscriptionRedeemCodeEnabled
      ? [{text: t('subscription.redeemCode'), onPress: () => setFlow({kind: 'redeem'})}]
      : []),
  ];

  // Passed to both list layouts, so a tile gets the same key, callbacks and payment rules wherever
  // the layout puts it.
  const renderTile = (item: SubscriptionItem, containerStyle?: StyleProp<ViewStyle>) => {
    // Undefined for a plan that is merely on offer. Such a tile gets neither a payment action nor
    // a bank slip, since both checks need a subscription that the customer has.
    const owned = isUserSubscription(item) ? item : undefined;
    const {id, mainSubscription} = getSubscriptionOf(item);
    // A subscription that is bought keeps its tile, and with it the focus.
    const place = otherItems.filter(other => getSubscriptionOf(other).id === id).indexOf(item);
    // The key joins the subscription id with the item's place among the other items of the same
    // id. Two entries for id 7 get 7_0 and 7_1, which keeps them distinct, and an item that is not
    // in otherItems gets 7_-1. Using the item's own id instead would remount the tile once an
    // offer turns into a purchase.
    return (
      <SettingsSubscriptionTile
        key={`${id}_${place}`}
        {...callbacks}
        subscription={item}
        openPurchases={openPurchases}
        useMainStyle={mainSubscription}
        containerStyle={containerStyle}
        fetchPaymentsTrigger={paymentsRound}
        onMakePayment={
          owned && mw.subscriptions.isMakePaymentAllowed(owned) ? callbacks.onMakePayment : undefined
        }
        bankSlipAllowed={owned && mw.subscriptions.isBankSlipPaymentAllowed(owned)}
      />
    );
  };

  const headerStyle = useStyles(headerUpdater);
  const title = t('settings.subscriptions');
  // A failure replaces the list alone; the indicator, the popups and the flows are rendered beside
  // it and remain available, so a retry can show its progress.
  return (
    <ZelvoScreen
      testID={isBigScreen ? 'screen_subscriptions' : 'screen_settings_subscriptions'}
      embedded={isBigScreen}
      menuState={STBMenuState.Above}
      showLiveChat
      showBigScreenHeader
      bigScreenHeaderProps={{title: toUpperCase(title), style: headerStyle}}
      mobileHeaderProps={{title}}
    >
      {hasFailed ? (
        <SubscriptionsFailure onRetry={reload} />
      ) : (
        <SubscriptionsView {...{mainItem, otherItems, buttons, renderTile}} />
      )}
      <CoveringIndicator visible={isLoading} />
      {guard.renderPopup()}
      <UndecidedPurchases />
      {flow && (
        <SubscriptionFlow
          flow={flow}
          reloadLists={reload}
          reloadPayments={reloadPayments}
          onClose={() => setFlow(undefined)}
        />
      )}
      <ResumeRedirectedAction
        onClose={type =>
          type === ResumeType.Purchasing || type === ResumeType.ChangePaymentMethod
            ? reload()
            : reloadPayments()
        }
      />
    </ZelvoScreen>
  );
}

/** The plans on offer beside those that the customer has, and all that can be done with them. */
export const SettingsSubscriptionsScreen = withPinProtection(Subscriptions);

/**
 * The default export is the wrapped screen as well, so neither way of importing it skips the PIN
 * protection.
 */
export default SettingsSubscriptionsScreen;
