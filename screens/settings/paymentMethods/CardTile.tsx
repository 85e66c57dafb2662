/*
 * Shows one payment card as a pressable tile with its brand, last four digits and expiry date.
 * What a press means is left to the parent, which receives the card itself. The checkbox only
 * displays the selection and appears when the card may be removed.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Checkbox} from '@/components/kit/buttons';
import {Interactive} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';
import type {Card} from '@/mw/model/commerce/CustomerPaymentMethod';

const {margins} = dimensions;
const {width, height, borderWidth, radius} = dimensions.payments.cardTile;

/**
 * The border is always there, transparent until focus colours it, so the content does not shift
 * when focus arrives. Half of xLarge as margin puts a full xLarge between neighbouring tiles, and
 * the grid's width counts on that.
 */
const stylesUpdater = new StylesUpdater(({button, input, settingsScreen}) =>
  createStyles({
    tile: {
      ...defaultStyles.noOutline,
      width,
      height,
      borderWidth,
      margin: margins.xLarge / 2,
      padding: margins.xLarge,
      justifyContent: 'space-between',
      borderRadius: radius,
      borderColor: 'transparent',
      backgroundColor: input.background.unfocused,
    },
    focused: {borderColor: button.primary.background.focused},
    bottom: {flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between'},
    text: {color: settingsScreen.contentText},
  }),
);

interface Props {
  card: Card;
  isRemovable: boolean;
  selected: boolean;
  onPress: (card: Card) => void;
}

export function CardTile({card, isRemovable, selected, onPress}: Props) {
  const {t} = useTranslation();
  const {capitalize} = useLocalized();
  const styles = useStyles(stylesUpdater);
  // Month and year are printed as they come, without padding: 4 and 2030 read "4/2030".
  const {brand, lastFourDigits, expiryMonth, expiryYear} = card.displayData;
  return (
    <Interactive
      testID={`tile_card_${lastFourDigits}`}
      onPress={() => onPress(card)}
      style={styles.tile}
      styleFocused={[styles.tile, styles.focused]}
    >
      <ZelvoText textType={TextType.Title5} numberOfLines={1} style={styles.text}>
        {`${capitalize(brand)} ****${lastFourDigits}`}
      </ZelvoText>
      <View style={styles.bottom}>
        <View>
          <ZelvoText
            textType={TextType.CalloutSmall}
            style={styles.text}
          >{`${t('payments.card.expires')}:`}</ZelvoText>
          <ZelvoText textType={TextType.Body} style={styles.text}>{`${expiryMonth}/${expiryYear}`}</ZelvoText>
        </View>
        {isRemovable && <Checkbox selected={selected} testID="card_checkbox" />}
      </View>
    </Interactive>
  );
}
