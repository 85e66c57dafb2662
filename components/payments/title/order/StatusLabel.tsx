/*
 * Draws an order's status as a coloured, rounded label. The status selects both the background,
 * through a style stored under the enum value, and the translated name, through labelTitles. The
 * type decides how much of the name is shown and how wide the label is, while an errorText takes
 * the place of the name and brings its own text type and a second line.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {OrderStatus} from '@/foundation/domain';
import {isMobile} from '@/foundation/platform';
import {readableOn} from '@/foundation/ui/colors';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../shared/PaymentText';
import {labelTitles, ordersScreenPostProcess} from './orderLabels';

export enum StatusLabelType {
  Short,
  Medium,
  Long,
}

const {margins, statusLabel} = dimensions;

/**
 * The styles keyed by OrderStatus are looked up as styles[status], so a new status needs an entry
 * here for its background. A label is at least as wide as it is high, which keeps a single letter
 * from making it narrow.
 */
const stylesUpdater = new StylesUpdater(({table, popup}) =>
  createStyles({
    label: {
      minHeight: statusLabel.minHeight,
      minWidth: statusLabel.minHeight,
      maxWidth: '100%',
      borderRadius: 20,
      alignSelf: isMobile ? 'center' : 'flex-start',
      justifyContent: 'center',
    },
    pendingText: {color: readableOn(table.backgroundPending, popup.text)},
    padded: {paddingHorizontal: margins.medium},
    long: {minWidth: statusLabel.minWidth, paddingHorizontal: margins.small},
    [OrderStatus.Success]: {backgroundColor: table.backgroundSuccess},
    [OrderStatus.Failed]: {backgroundColor: table.backgroundFailure},
    [OrderStatus.Pending]: {backgroundColor: table.backgroundPending},
    [OrderStatus.PaymentFailed]: {backgroundColor: table.backgroundPaymentFailed},
    [OrderStatus.Unpaid]: {backgroundColor: table.backgroundUnpaid},
    [OrderStatus.Canceled]: {backgroundColor: table.backgroundCanceled},
  }),
);

interface Props {
  status: OrderStatus;
  /** In place of the status's name. */
  errorText?: string | undefined;
  type?: StatusLabelType | undefined;
  textType?: TextType | undefined;
}

/** The status of an order. */
export function StatusLabel({
  status,
  errorText,
  type = StatusLabelType.Long,
  textType = TextType.StatusLabel,
}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const name = t(labelTitles[status], ordersScreenPostProcess);
  // Short has the value 0, so it must be compared and not tested for truth. It shows the first
  // letter of the name without padding. Long adds its style after padded, so its small padding
  // replaces the medium one. An errorText is shown whole in all three types, and an empty one
  // falls back to the name.
  const isShort = type === StatusLabelType.Short;
  return (
    <View
      style={[
        styles.label,
        styles[status],
        !isShort && styles.padded,
        type === StatusLabelType.Long && styles.long,
      ]}
    >
      <PaymentText
        style={status === OrderStatus.Pending && styles.pendingText}
        centered
        numberOfLines={errorText ? 2 : 1}
        textType={errorText ? TextType.CalloutSmall : textType}
      >
        {errorText || (isShort ? name.charAt(0) : name)}
      </PaymentText>
    </View>
  );
}
