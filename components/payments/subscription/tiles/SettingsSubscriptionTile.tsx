import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {usePaymentMethodsKnown} from '@/components/kit/mwHooks';
import {createStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {getTextStyle, TextType} from '@/components/kit/text';
import {useAsyncRequest} from '@/foundation/hooks';
import {isBigScreen, isPhone, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import type {OpenPurchase} from '@/mw/payment/openPurchases';
import {isOxxoUnpaidOrder} from '../../shared/oxxo/isOxxoUnpaidOrder';
import {PaymentText} from '../../shared/PaymentText';
import {mapPaymentMethodIdToPaymentMethodType} from '../../shared/texts/paymentMethods';
import {getPaymentTypeDescription} from '../../shared/texts/subscriptionTexts';
import {usePendingPayments} from '../hooks/usePendingPayments';
import {nonRecurringLabelHeight, NonRecurringPlanLabel, TopEdgeLabels} from '../plans/SubscriptionPlanLabel';
import {getCurrentProduct} from './currentProduct';
import {FramedNote} from './FramedNote';
import {PlanPriceRow} from './PlanPriceRow';
import {getSubscriptionOf, isUserSubscription, type SubscriptionItem} from './prepareSubscriptions';
import {SubscriptionStatusRow, TextRow} from './rows';
import {
  getSubscriptionAction,
  getSubscriptionActionLabel,
  isBeingPaidFor,
  SubscriptionAction,
} from './subscriptionActions';
import {getUserSubscriptionInternalStatus} from './subscriptionStatus';
import {
  ManagementButtons,
  SettingsMakeBillingPaymentButton,
  SubscriptionTileOxxoButtons,
  TileButton,
  type ManagementProps,
} from './tileButtons';
import {useNextProductId} from './useNextProductId';
import {UserSubscriptionBillingDetails} from './UserSubscriptionBillingDetails';

const {margins, popup} = dimensions;
const none: OpenPurchase[] = [];
const titleType = isTablet ? TextType.Title2 : TextType.Title1;
const descriptionType = TextType.SettingsDescription;

const stylesUpdater = new StylesUpdater(({subscription: {tile, mainTile}, subscriptionPopup}) =>
  createStyles({
    container: {paddingTop: nonRecurringLabelHeight / 2},
    tile: {
      flexGrow: 1,
      gap: margins.large,
      padding: margins.xLarge,
      borderRadius: popup.radius,
      borderWidth: 2,
      borderColor: isBigScreen ? 'transparent' : subscriptionPopup.separator,
      backgroundColor: tile.background,
    },
    main: {backgroundColor: transparent(mainTile.background, dimensions.opacity.xxxlow)},
    columns: {flexGrow: 1, gap: margins.large},
    sideBySide: {flexDirection: 'row'},
    half: {flex: 1},
    texts: {gap: margins.xsmall},
    buttons: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: margins.medium},
  }),
);

export interface SubscriptionTileCallbacks {
  onManageSubscription: (userSubscription: UserSubscriptionObject) => void;
  onPurchaseSubscription: (item: SubscriptionItem) => void;
  onRestoreSubscription: (userSubscription: UserSubscriptionObject) => void;
  onResumePayment: (userSubscription: UserSubscriptionObject) => void;
  onMakePayment: ((payment: SubscriptionPayment) => void) | undefined;
  onShowOxxoReceipt: (userSubscriptionId: string) => void;
  onCancelUnpaidUserSubscription: (userSubscriptionId: string) => void;
}

interface Props extends Partial<SubscriptionTileCallbacks> {
  subscription: SubscriptionItem;
  /** What is among them is not for sale. */
  openPurchases?: readonly OpenPurchase[] | undefined;
  /** A new value reads the bills again. */
  fetchPaymentsTrigger?: unknown;
  bankSlipAllowed?: boolean | undefined;
  useMainStyle?: boolean | undefined;
  extendedProps?: ManagementProps | undefined;
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
}

function runAction(action: SubscriptionAction, {subscription: item, ...callbacks}: Props): void {
  if (action === SubscriptionAction.Purchase) callbacks.onPurchaseSubscription?.(item);
  if (!isUserSubscription(item)) return;
  if (action === SubscriptionAction.Manage || action === SubscriptionAction.ViewPlans)
    callbacks.onManageSubscription?.(item);
  if (action === SubscriptionAction.FinishPayment) callbacks.onResumePayment?.(item);
  if (action === SubscriptionAction.Restore) callbacks.onRestoreSubscription?.(item);
}

function usePlans(owned: UserSubscriptionObject | undefined, management: ManagementProps | undefined) {
  const enabled = Boolean(owned?.subscription.id && (management?.showPrice || management?.showRetryPayment));
  const {data} = useAsyncRequest(
    async () => owned && mw.subscriptions.getSubscriptionWithAllProducts(owned.subscription.id, owned.id),
    [owned],
    {enabled},
  );
  const nextId = useNextProductId(management?.showNextBillingInfo ? owned : undefined);
  return {
    current: owned && data && getCurrentProduct(owned, data),
    next: data?.products.find(({id}) => id === nextId),
  };
}

/** One subscription: in a list with its action, or in the management wizard with all that can be done. */
export const SettingsSubscriptionTile = memo(function SettingsSubscriptionTile(props: Props) {
  const {
    subscription: item,
    useMainStyle = false,
    extendedProps: management,
    bankSlipAllowed,
    fetchPaymentsTrigger,
    openPurchases = none,
  } = props;
  const {onMakePayment, onShowOxxoReceipt, onCancelUnpaidUserSubscription} = props;
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  usePaymentMethodsKnown();
  const owned = isUserSubscription(item) ? item : undefined;
  const {id, name, description} = getSubscriptionOf(item);
  const bills = usePendingPayments({
    userSubscription: bankSlipAllowed || onMakePayment ? owned : undefined,
    inputs: [
      fetchPaymentsTrigger,
      // What has left the record may be paid.
      openPurchases.flatMap(open => (open.kind === 'bill' || open.kind === 'card' ? open.id : [])).join(),
    ],
  });
  const {current, next} = usePlans(owned, management);

  const {purchaseFlowType} = mw.configuration;
  const action = getSubscriptionAction(item, purchaseFlowType, openPurchases);
  const isProcessed = isBeingPaidFor(item, openPurchases);
  const paymentType =
    owned &&
    getPaymentTypeDescription({
      freePlan: owned.isFree(),
      paymentMethodType: mapPaymentMethodIdToPaymentMethodType(owned.order.paymentMethodId),
      t,
    });
  const isSideBySide = useMainStyle && isTablet;
  // Tiles side by side line up.
  const linedUp = !useMainStyle &&
    !isPhone && {minHeight: 2 * (getTextStyle({textType: descriptionType}).lineHeight ?? 0)};

  return (
    <View style={[styles.container, props.containerStyle]} testID={`tile_subscription_${id}`}>
      <FocusParent style={[styles.tile, useMainStyle && styles.main, props.style]}>
        <TopEdgeLabels>{owned?.nonRecurring && <NonRecurringPlanLabel />}</TopEdgeLabels>
        <View style={[styles.columns, isSideBySide && styles.sideBySide]}>
          <View style={[styles.texts, isSideBySide && styles.half]}>
            <PaymentText textType={titleType} numberOfLines={2}>
              {name}
            </PaymentText>
            <PaymentText dimmed textType={descriptionType} numberOfLines={2} style={linedUp}>
              {description}
            </PaymentText>
          </View>
          {owned && (
            <View style={isSideBySide && styles.half}>
              <SubscriptionStatusRow
                label={t('subscription.tile.status')}
                status={getUserSubscriptionInternalStatus(owned, bills) ?? owned.status}
              />
              <UserSubscriptionBillingDetails
                userSubscription={owned}
                scheduledToCancel={action === SubscriptionAction.Restore}
              />
              {management?.showPrice && <PlanPriceRow userSubscription={owned} product={current} />}
              {paymentType ? <TextRow label={t('subscription.tile.payment')} value={paymentType} /> : null}
            </View>
          )}
        </View>
        <View style={styles.buttons}>
          {!management && action !== SubscriptionAction.None && (
            <TileButton
              text={getSubscriptionActionLabel(item, purchaseFlowType, t, action)}
              disabled={action === SubscriptionAction.Processing}
              onPress={() => runAction(action, props)}
            />
          )}
          {!management && (
            <SettingsMakeBillingPaymentButton
              {...{bills, openPurchases, bankSlipAllowed, onMakePayment}}
              isBeingPaidFor={isProcessed}
            />
          )}
          {owned && management && <ManagementButtons {...management} userSubscription={owned} />}
          {owned && onShowOxxoReceipt && onCancelUnpaidUserSubscription && isOxxoUnpaidOrder(owned.order) && (
            <SubscriptionTileOxxoButtons
              userSubscriptionId={owned.id}
              {...{onShowOxxoReceipt, onCancelUnpaidUserSubscription}}
            />
          )}
        </View>
      </FocusParent>
      {isProcessed && <FramedNote text={t('payments.paymentIsBeingProcessed')} />}
      {current && next && (
        <FramedNote text={t('subscription.nextBillingInfo', {current: current.name, next: next.name})} />
      )}
    </View>
  );
});
