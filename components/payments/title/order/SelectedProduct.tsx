/*
 * Sums up one product and its offer as a column of centred texts: what kind of purchase it is, the
 * fee, the name, the description and a closing remark. getTexts picks the wording for rental,
 * pay-per-view or purchase, and the component only lays it out. Phones leave out the description
 * and get a margin below the name instead.
 */
import type {TFunction} from 'i18next';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import type {Product} from '@/mw/model/media/Product';
import {PaymentText} from '../../shared/PaymentText';
import {formatRentalDuration} from '../../shared/texts/durations';
import {formatCurrency} from '../../shared/texts/formatCurrency';

const {margins} = dimensions;

const styles = createStyles({
  summary: {gap: margins.medium},
  name: {marginBottom: isPhone ? margins.large : 0},
});

interface Props {
  product: Product & {duration?: number | undefined};
  offer: OfferObject;
}

function getTexts({product, offer}: Props, t: TFunction) {
  // The offer's period comes before the product's duration. Only null or undefined falls through,
  // so a rentalPeriod of 0 stays 0 and the product is not worded as a rental, even if it has a
  // duration.
  const period = offer.rentalPeriod ?? product.duration ?? 0;
  if (product.isAvailableToRent && period > 0)
    return {title: t('payments.dialog.rent'), label: formatRentalDuration(period, t)};
  if (product.isPPV) return {title: t('payments.dialog.ppvTitle'), label: t('payments.dialog.ppvDisclaimer')};
  return {title: t('payments.dialog.buy'), label: ''};
}

/** What is about to go on the operator's bill. */
export function SelectedProduct(props: Props) {
  const {product, offer} = props;
  const {t} = useTranslation();
  const {title, label} = getTexts(props, t);
  // An empty text gives null rather than an empty element, which would still take up a gap in the
  // column; getTexts returns such a label for a purchase.
  const renderLine = (text: string | undefined) =>
    text ? (
      <PaymentText centered textType={TextType.PaymentProductDescription}>
        {text}
      </PaymentText>
    ) : null;
  return (
    <View style={styles.summary}>
      <PaymentText centered textType={TextType.DialogTitle}>
        {title}
      </PaymentText>
      {renderLine(t('payments.dialog.addFee', {price: formatCurrency(offer.price, offer.currency)}))}
      <PaymentText centered textType={TextType.PaymentProductPrice} style={styles.name}>
        {product.name}
      </PaymentText>
      {!isPhone && renderLine(product.description)}
      {renderLine(label)}
    </View>
  );
}
