/*
 * Lists the payment methods as tiles with radio buttons. The selector keeps no choice itself: the
 * selected id comes from the owner, and a press hands the new id back through `onSelect`. Each
 * tile can also be used alone.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import type {InteractiveProps} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {isBigScreen, isMobile, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentMethodId, type PaymentMethod} from '@/mw/payment/PaymentMethod';
import {RadioButton} from '../../shared/lists/RadioButton';
import {SelectableTile} from '../../shared/lists/SelectableTile';
import {PaymentText} from '../../shared/PaymentText';

const {icon: iconSizes, margins} = dimensions;

/**
 * Phones stack the tiles; elsewhere they stand in a row, where `share` gives them equal widths. An
 * option has a fixed height, 90 on big screens and 56 on others, so it drops the vertical padding
 * to leave that height to its content.
 */
const styles = createStyles({
  selector: {flexDirection: isPhone ? 'column' : 'row', gap: margins.medium, marginVertical: margins.large},
  share: {flex: 1},
  option: {
    flexDirection: 'row',
    justifyContent: 'flex-start',
    gap: margins.medium,
    height: isBigScreen ? 90 : 56,
    paddingVertical: 0,
  },
  label: {flexShrink: 1},
});

const colorsUpdater = new StylesUpdater(({defaultColors}) => defaultColors);

interface OptionProps extends Pick<InteractiveProps, 'style' | 'testID'> {
  label: string;
  icon?: IconType | undefined;
  selected: boolean;
  onSelect: () => void;
}

/**
 * The tile itself is marked only on mobile; elsewhere the radio button alone shows the choice. The
 * label stays on one line and may shrink, so a long name is cut short instead of pushing past the
 * edge of the tile.
 */
export function PaymentMethodRadioButton({label, icon, selected, onSelect, style, testID}: OptionProps) {
  const colors = useStyles(colorsUpdater);
  return (
    <SelectableTile
      marked={isMobile && selected}
      onPress={onSelect}
      style={[styles.option, style]}
      testID={testID}
    >
      <RadioButton selected={selected} outerWidth={isBigScreen ? 30 : 20} />
      {icon && <Icon type={icon} size={iconSizes.medium} color={colors.icon} />}
      <PaymentText upperCase textType={TextType.CalloutBold} numberOfLines={1} style={styles.label}>
        {label}
      </PaymentText>
    </SelectableTile>
  );
}

interface Props {
  paymentMethods: readonly PaymentMethod[];
  /**
   * While it is undefined no tile is selected.
   */
  selectedPaymentMethodId: PaymentMethodId | undefined;
  onSelect: (id: PaymentMethodId) => void;
}

/**
 * `t` tries its keys in order and gives back the last one as it stands if none is translated. A
 * method without a label of its own therefore shows its `displayName`.
 */
export function PaymentMethodSelector({paymentMethods, selectedPaymentMethodId, onSelect}: Props) {
  const {t} = useTranslation();
  return (
    <View style={styles.selector} testID="payment_method_selector">
      {paymentMethods.map(({id, displayName}) => (
        <PaymentMethodRadioButton
          key={id}
          label={t([`subscription.purchase.popup.paymentMethodLabels.${id}`, displayName])}
          icon={id === PaymentMethodId.SpinPro ? IconType.Oxxo : undefined}
          selected={id === selectedPaymentMethodId}
          onSelect={() => onSelect(id)}
          style={!isPhone && styles.share}
          testID={`button_payment_method_${id}`}
        />
      ))}
    </View>
  );
}
