/*
 * Draws one stored bank card as a selectable tile, and holds the card type guard and the badge for
 * the card in use that go with it. The tile reads brand, last four digits and expiry from the
 * card's display data and leaves presses and focus to the props passed through to SelectableTile.
 * It keeps no selection state of its own: the parent says which card is current and which is
 * selected.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import type {InteractiveProps} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import {useLocalized} from '@/i18n';
import type {Card, CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {RadioButton} from '../../../shared/lists/RadioButton';
import {SelectableTile} from '../../../shared/lists/SelectableTile';
import {PaymentText} from '../../../shared/PaymentText';
import {labelHeight} from '../../plans/SubscriptionPlanLabel';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({payments}) =>
  createStyles({
    tile: {borderRadius: getValue({defaultValue: 4, tablet: 7, desktopBrowser: 20})},
    mark: {height: labelHeight, justifyContent: 'center'},
    current: {
      paddingHorizontal: margins.large,
      paddingVertical: 2,
      borderWidth: 2,
      borderRadius: 20,
      borderColor: payments.product.border.focused,
    },
  }),
);

/**
 * Narrows a customer payment method to Card by its type field, so filtering a mixed list with it
 * yields Card[] without a cast.
 */
export const isCard = (method: CustomerPaymentMethod): method is Card =>
  method.type === PaymentMethodType.Card;

export function CurrentStatus() {
  const {t} = useTranslation();
  return (
    <View style={useStyles(stylesUpdater).current}>
      <PaymentText upperCase textType={TextType.SubscriptionStatusLabel}>
        {t('payments.card.current')}
      </PaymentText>
    </View>
  );
}

/**
 * The handlers and the disabled flag go on to SelectableTile untouched; style is merged with the
 * tile's own.
 */
interface Props extends Pick<InteractiveProps, 'onPress' | 'onFocus' | 'disabled' | 'style'> {
  card: Card;
  /** It pays for the subscription now. */
  current?: boolean | undefined;
  selected?: boolean | undefined;
  /**
   * Takes effect together with selected: the tile is marked when both are true, so a parent may
   * pass it to a whole row.
   */
  markSelectedAsFocused?: boolean | undefined;
}

export function CreditCardTile({
  card,
  current = false,
  selected = false,
  markSelectedAsFocused = false,
  style,
  ...props
}: Props) {
  const {t} = useTranslation();
  const {capitalize} = useLocalized();
  const styles = useStyles(stylesUpdater);
  // The length of brand also picks the text size below, to keep the name and digits on one line:
  // "visa" has 4 letters and gets Title1, "mastercard" has 10 and gets Title3.
  const {brand, lastFourDigits, expiryMonth, expiryYear} = card.displayData;
  return (
    <SelectableTile
      {...props}
      marked={markSelectedAsFocused && selected}
      style={[styles.tile, style]}
      testID={`tile_card_${lastFourDigits}`}
    >
      <PaymentText forceLTR textType={brand.length > 5 ? TextType.Title3 : TextType.Title1} numberOfLines={1}>
        {`${capitalize(brand)} ****${lastFourDigits}`}
      </PaymentText>
      <PaymentText
        dimmed
        textType={TextType.TileTitle}
      >{`${t('payments.card.expires')} ${expiryMonth}/${expiryYear}`}</PaymentText>
      <View style={styles.mark}>
        {current ? <CurrentStatus /> : <RadioButton selected={selected} outerWidth={isBigScreen ? 30 : 20} />}
      </View>
    </SelectableTile>
  );
}
