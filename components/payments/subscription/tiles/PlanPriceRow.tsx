import type {TFunction} from 'i18next';
import {useTranslation} from 'react-i18next';
import {TextType} from '@/components/kit/text';
import {getUserSubscriptionOffer} from '@/mw/commerce/subscriptionPlans';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {isOxxoUnpaidOrder} from '../../shared/oxxo/isOxxoUnpaidOrder';
import {PaymentText} from '../../shared/PaymentText';
import {formatDiscountDuration, formatSubscriptionDuration} from '../../shared/texts/durations';
import {formatCurrency} from '../../shared/texts/formatCurrency';
import {StruckPrice} from '../plans/SubscriptionTile';
import {Label, Row} from './rows';

function getPriceTexts(
  userSubscription: UserSubscriptionObject,
  {billingPeriod}: ProductObject,
  offer: OfferObject,
  t: TFunction,
) {
  const {order, voucher} = userSubscription;
  const isPaid = !userSubscription.isFree();
  const until = voucher?.discountedUntil;
  const discountedUntil = until && Date.now() <= new Date(until).getTime() ? until : undefined;
  const discountedPrice = discountedUntil ? (offer.discount?.price ?? voucher?.discountedPrice) : undefined;
  const period =
    isPaid && billingPeriod && !isOxxoUnpaidOrder(order)
      ? `/ ${formatSubscriptionDuration(billingPeriod, t)}`
      : '';
  return {
    struck: discountedPrice === undefined ? undefined : formatCurrency(offer.price, offer.currency),
    price: isPaid
      ? formatCurrency(discountedPrice ?? offer.price, offer.currency)
      : t('subscription.tile.free'),
    suffix: [period, discountedUntil && formatDiscountDuration(t, discountedUntil)].filter(Boolean).join(' '),
  };
}

/** What the customer pays for his plan; only the label until the plan is known. */
export function PlanPriceRow({
  userSubscription,
  product,
}: {
  userSubscription: UserSubscriptionObject;
  product: ProductObject | undefined;
}) {
  const {t} = useTranslation();
  const offer = product && getUserSubscriptionOffer(product, userSubscription.order.currency);
  const texts = product && offer && getPriceTexts(userSubscription, product, offer, t);
  return (
    <Row>
      <Label>{t('subscription.tile.price')}</Label>
      {texts?.struck !== undefined && <StruckPrice>{texts.struck}</StruckPrice>}
      {texts && <PaymentText textType={TextType.SubscriptionPrice}>{texts.price}</PaymentText>}
      {texts?.suffix ? (
        <PaymentText textType={TextType.SubscriptionPricePeriod}>{texts.suffix}</PaymentText>
      ) : null}
    </Row>
  );
}
