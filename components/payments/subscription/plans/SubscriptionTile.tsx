/*
 * Draws one plan as a card with its labels, title, description, price and radio mark, and a status
 * element across the bottom edge. The price texts are computed from the offer on each render and
 * handed to a small price component, which decides which of them to show. Without an offer there
 * is no price and the card is disabled. The struck-through price style is exported for use
 * elsewhere.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import type {InteractiveProps} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import {RadioButton} from '../../shared/lists/RadioButton';
import {SelectableTile} from '../../shared/lists/SelectableTile';
import {PaymentText} from '../../shared/PaymentText';
import {getTilePriceInfo, type PlanPrice} from './getTilePriceInfo';
import {
  labelHeight,
  NonRecurringPlanLabel,
  SubscriptionPlanLabel,
  TopEdgeLabels,
} from './SubscriptionPlanLabel';

const {margins} = dimensions;
/**
 * Half of this height lies over the card and half below it, as the padding under the card is 20.
 */
const statusRowHeight = 40;
/**
 * Spread into the radio button, so the keys must match its prop names.
 */
const radio = getValue({
  mobile: {outerWidth: 20, innerWidth: 12},
  defaultValue: {outerWidth: 30, innerWidth: 18},
});

/**
 * The outer place reserves room for what sticks out of the card: half a label above, which is 20
 * or 15, and half the status row below. Without this padding the overhang would fall outside the
 * tile's own box. The status row ignores pointer events, so a press on it is not taken from the
 * card.
 */
const stylesUpdater = new StylesUpdater(({subscription: {discount}}) =>
  createStyles({
    place: {paddingTop: labelHeight / 2, paddingBottom: statusRowHeight / 2},
    card: {flexGrow: 1, paddingVertical: margins.xLarge, justifyContent: 'space-evenly', gap: margins.small},
    price: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'center',
      alignItems: 'baseline',
      columnGap: margins.xsmall,
    },
    struck: {textDecorationLine: 'line-through', textDecorationColor: discount.textDecorationColor},
    discount: {backgroundColor: discount.background},
    status: {
      position: 'absolute',
      bottom: 0,
      start: 0,
      end: 0,
      height: statusRowHeight,
      alignItems: 'center',
      justifyContent: 'center',
      pointerEvents: 'none',
    },
  }),
);

/**
 * The text must already be formatted, as it is shown as it is.
 */
export function StruckPrice({children}: {children: string}) {
  return (
    <PaymentText dimmed textType={TextType.StrikethroughLabel} style={useStyles(stylesUpdater).struck}>
      {children}
    </PaymentText>
  );
}

/**
 * The list price is struck through only when a discounted price exists, so a discount price of 0
 * still counts. The period follows a slash, which is left out with it when there is no text, as
 * for a free plan.
 */
function Price({info}: {info: ReturnType<typeof getTilePriceInfo>}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // The policy sentence needs both values, so it is shown only when both are defined.
  const {returnPolicyPrice: price, returnPolicyPeriod: period} = info;
  return (
    <>
      <View style={styles.price}>
        {info.discounted !== undefined && <StruckPrice>{info.base}</StruckPrice>}
        <PaymentText textType={TextType.SubscriptionPrice}>{info.formatted}</PaymentText>
        {info.billingInfo !== '' && (
          <PaymentText
            centered
            textType={
              info.discountInfo ? TextType.SubscriptionDiscountInfo : TextType.SubscriptionPricePeriod
            }
          >
            {`/ ${info.billingInfo}`}
          </PaymentText>
        )}
      </View>
      {info.lostAmountWarning !== undefined && (
        <PaymentText centered textType={TextType.Callout} numberOfLines={1}>
          {info.lostAmountWarning}
        </PaymentText>
      )}
      {price !== undefined && period !== undefined && (
        <PaymentText centered dimmed textType={TextType.SubscriptionReturnPolicy} numberOfLines={4}>
          {t('subscription.returnPolicyDescription', {price, period})}
        </PaymentText>
      )}
    </>
  );
}

/**
 * The offer is taken out of the price props and declared again below, because a tile may have to
 * show a plan that has none.
 */
interface Props
  extends
    Omit<PlanPrice, 'offer'>,
    Pick<InteractiveProps, 'disabled' | 'focusPriority' | 'onPress' | 'onFocus' | 'style'> {
  id?: string | undefined;
  title: string;
  description?: string | undefined;
  offer: OfferObject | undefined;
  nonRecurring?: boolean | undefined;
  selected?: boolean | undefined;
  /**
   * Controls the radio mark only; whether the card can be pressed depends on disabled and on the
   * offer.
   */
  isSelectable?: boolean | undefined;
  /**
   * The mark needs this flag and the selection together; selected alone only fills the radio
   * button.
   */
  markSelectedAsFocused?: boolean | undefined;
  width?: number | undefined;
  /** It grows for texts that need more. */
  height?: number | undefined;
  /**
   * Called with an empty string when the tile has no id.
   */
  renderStatusElement?: ((id: string) => ReactNode) | undefined;
}

/** One plan with its price. */
export function SubscriptionTile(props: Props) {
  // The defaults make a bare tile an unselected one with a radio mark, so a summary has to turn
  // the mark off.
  const {
    id = '',
    title,
    description,
    offer,
    selected = false,
    isSelectable = true,
    focusPriority,
    onPress,
    onFocus,
  } = props;
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // Spreading the props passes on the voucher, discount and return policy; the offer is repeated
  // because here it is known to be defined.
  const info = offer && getTilePriceInfo({...props, offer}, t);
  // The height is a minimum, so long texts stretch the tile, and the card grows to fill what the
  // padding leaves.
  return (
    <View style={[styles.place, {width: props.width, minHeight: props.height}, props.style]}>
      <SelectableTile
        {...{focusPriority, onPress, onFocus}}
        disabled={props.disabled || !offer}
        marked={props.markSelectedAsFocused && selected}
        style={styles.card}
        testID={`tile_plan_${id}`}
      >
        <TopEdgeLabels>
          {info?.formattedDiscount !== undefined && (
            <SubscriptionPlanLabel forceLTR text={info.formattedDiscount} style={styles.discount} />
          )}
          {props.nonRecurring && <NonRecurringPlanLabel />}
        </TopEdgeLabels>
        <PaymentText centered textType={TextType.SubscriptionTileTitle} numberOfLines={2}>
          {title}
        </PaymentText>
        {description ? (
          <PaymentText centered dimmed textType={TextType.SubscriptionTileDescription} numberOfLines={3}>
            {description}
          </PaymentText>
        ) : null}
        {info && <Price info={info} />}
        {isSelectable && <RadioButton {...radio} selected={selected} />}
      </SelectableTile>
      <View style={styles.status}>{props.renderStatusElement?.(id)}</View>
    </View>
  );
}
