/*
 * Draws a tile that sums up a subscription: name and description, then rows for status, period or
 * expiry, price and payment method. The subscription arrives in one of two shapes, a full
 * subscription object or the details of a payment, and getValues turns either into the same flat
 * set of texts, so the component need not know which it got. Values handed in by the caller take
 * precedence over derived ones where getValues reads them. The tile holds no state and loads
 * nothing.
 */
import type {TFunction} from 'i18next';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {UserSubscriptionStatus} from '@/foundation/domain';
import {useDateFormatter} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {isUserSubscriptionPaymentDetails} from '@/mw/commerce/subscriptionPlans';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {BankSlipInfo} from '@/mw/model/commerce/paymentSlips';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {UserSubscriptionPaymentDetails} from '@/mw/model/commerce/SubscriptionPayment';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {PaymentText} from '../../shared/PaymentText';
import {formatCurrency} from '../../shared/texts/formatCurrency';
import {
  getBillingPeriodDescription,
  getFormattedPrice,
  getPaymentTypeDescription,
} from '../../shared/texts/subscriptionTexts';
import {nonRecurringLabelHeight, NonRecurringPlanLabel, TopEdgeLabels} from '../plans/SubscriptionPlanLabel';
import {SubscriptionStatusRow, TextRow} from '../tiles/rows';
import {
  getUserSubscriptionInternalStatus,
  UserSubscriptionInternalStatus,
  type ShownSubscriptionStatus,
} from '../tiles/subscriptionStatus';

const {margins, popup, subscription} = dimensions;

/**
 * The top margin is half a label's height, which leaves room for the label on the tile's upper
 * edge. The fixed width is capped at 100% so that the tile cannot outgrow a narrow parent.
 */
const stylesUpdater = new StylesUpdater(({subscriptionScreen}) =>
  createStyles({
    tile: {
      alignSelf: 'stretch',
      gap: margins.large,
      marginTop: nonRecurringLabelHeight / 2,
      padding: margins.xLarge,
      paddingBottom: margins.large,
      borderRadius: popup.radius,
      backgroundColor: subscriptionScreen.warningBackground,
    },
    fixed: {alignSelf: 'center', width: subscription.summaryTile.width, maxWidth: '100%'},
    columns: {flexDirection: 'row', justifyContent: 'space-between'},
    first: {flex: 1},
  }),
);

export interface SubscriptionSummary {
  userSubscription: UserSubscriptionObject | UserSubscriptionPaymentDetails;
  /**
   * Read for a subscription object; payment details bring their own method type.
   */
  paymentMethodType?: PaymentMethodType | undefined;
  /**
   * Its name and description win over the subscription's. Payment details have neither, so without
   * a product both texts are empty.
   */
  product?: ProductObject | undefined;
  /** These three stand in for what the subscription says. */
  status?: ShownSubscriptionStatus | undefined;
  billingPeriod?: string | undefined;
  /**
   * Already formatted, currency included. A gift shows the word for a gift instead.
   */
  planPrice?: string | undefined;
  /** In place of the billing period. */
  expirationDate?: Date | undefined;
  /** Still to be paid. */
  bankSlipInfo?: BankSlipInfo | undefined;
  /**
   * Not drawn by the tile itself.
   */
  footnote?: string | undefined;
  /**
   * Counts as true when left out.
   */
  showStatus?: boolean | undefined;
  /**
   * Puts the name above the rows instead of beside them; when left out, mobile devices get one
   * column.
   */
  oneColumn?: boolean | undefined;
  /** As large as its place, with labels that line up. */
  flex?: boolean | undefined;
}

/**
 * Brings both shapes of subscription to the same fields. A given period or price is tested with
 * ||, so an empty string falls back to the derived text just as undefined does.
 */
function getValues(
  {userSubscription, product, ...given}: SubscriptionSummary,
  formatDate: (date: string) => string,
  t: TFunction,
) {
  // Payment details carry no status that is read here, so it follows from the method: a boleto is
  // paid later and shows as pending, any other type as active. The given status plays no part in
  // this branch.
  if (isUserSubscriptionPaymentDetails(userSubscription)) {
    const {
      amount,
      currency,
      currentPeriodStart,
      currentPeriodEnd,
      customerPaymentMethod: {type},
    } = userSubscription;
    return {
      name: product?.name ?? '',
      description: product?.description ?? '',
      status:
        type === PaymentMethodType.BoletoBancario
          ? UserSubscriptionInternalStatus.Pending
          : UserSubscriptionStatus.Active,
      periodLabel: t('subscription.tile.billingPeriod'),
      period:
        given.billingPeriod ||
        t('subscription.billingPeriod', {
          start: formatDate(currentPeriodStart),
          end: formatDate(currentPeriodEnd),
        }),
      price: given.planPrice || formatCurrency(amount, currency),
      payment: getPaymentTypeDescription({paymentMethodType: type, t}),
      nonRecurring: product?.nonRecurring,
    };
  }
  // A gift is not billed, so its period is labelled as one of activity and its price is replaced
  // by a word.
  const isGift = userSubscription.isGift();
  // For the status the caller's value comes first, then the internal status, and the
  // subscription's own one when the internal lookup yields nothing.
  return {
    name: product?.name ?? userSubscription.subscription.name,
    description: product?.description ?? userSubscription.subscription.description,
    status: given.status ?? getUserSubscriptionInternalStatus(userSubscription) ?? userSubscription.status,
    periodLabel: t(isGift ? 'subscription.tile.activityPeriod' : 'subscription.tile.billingPeriod'),
    period: given.billingPeriod || getBillingPeriodDescription({userSubscription, formatDate, t}),
    price: isGift ? t('subscription.tile.gift') : given.planPrice || getFormattedPrice({userSubscription, t}),
    payment: getPaymentTypeDescription({
      freePlan: userSubscription.isFree(),
      paymentMethodType: given.paymentMethodType,
      t,
    }),
    nonRecurring: userSubscription.nonRecurring,
  };
}

/** What was bought, changed or paid. */
export function SubscriptionSummaryTile(summary: SubscriptionSummary) {
  // The defaults apply to undefined alone, so an explicit false holds on mobile too. Inside, flex
  // is called short: it drops the fixed width and is passed on to the rows.
  const {expirationDate, showStatus = true, oneColumn = isMobile, flex: short = isMobile} = summary;
  const {t} = useTranslation();
  const {formatDate} = useDateFormatter();
  const styles = useStyles(stylesUpdater);
  const {name, description, status, periodLabel, period, price, payment, nonRecurring} = getValues(
    summary,
    formatDate,
    t,
  );
  // An expiration date takes the place of the period row, even when a period is known. The price
  // row disappears when its text is empty, while the payment row is always there.
  return (
    <View
      style={[styles.tile, !short && styles.fixed, !oneColumn && styles.columns]}
      testID="tile_subscription_summary"
    >
      <TopEdgeLabels>{nonRecurring && <NonRecurringPlanLabel />}</TopEdgeLabels>
      <View style={!oneColumn && styles.first}>
        <PaymentText textType={TextType.SubscriptionTileTitle} numberOfLines={1}>
          {name}
        </PaymentText>
        <PaymentText dimmed textType={TextType.SettingsDescription} numberOfLines={2}>
          {description}
        </PaymentText>
      </View>
      <View>
        {showStatus && (
          <SubscriptionStatusRow short={short} label={t('subscription.tile.status')} status={status} />
        )}
        {expirationDate ? (
          <TextRow
            short={short}
            label={t('subscription.tile.expirationDate')}
            value={formatDate(expirationDate)}
          />
        ) : (
          period && <TextRow short={short} label={periodLabel} value={period} />
        )}
        {price ? <TextRow short={short} label={t('subscription.tile.price')} value={price} /> : null}
        <TextRow short={short} label={t('subscription.tile.payment')} value={payment} />
      </View>
    </View>
  );
}
