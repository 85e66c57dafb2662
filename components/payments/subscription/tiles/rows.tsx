/*
 * Lays out the label and value rows of the tiles. Both kinds of row put a dimmed label first and
 * differ in what follows it: bold text, or the status pill.
 */
import type {ReactNode} from 'react';
import {View, type StyleProp, type TextStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../shared/PaymentText';
import type {ShownSubscriptionStatus} from './subscriptionStatus';
import {UserSubscriptionStatusLabel} from './UserSubscriptionStatusLabel';

const {margins} = dimensions;

/**
 * Rows wrap, so a value that doesn't fit beside its label moves below it. The short style is a
 * minimum width: labels under 30% of the row are padded to the same width, and longer ones still
 * push their value along.
 */
const styles = createStyles({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: margins.small,
    marginBottom: margins.small,
  },
  short: {minWidth: '30%'},
});

interface RowProps {
  label: string;
  /** The labels of several rows line up. */
  short?: boolean | undefined;
  textStyle?: StyleProp<TextStyle>;
}

export const Row = ({children}: {children: ReactNode}) => <View style={styles.row}>{children}</View>;

/**
 * The style passed in comes after the short one in the array, so it wins where both set the same
 * property.
 */
export const Label = ({
  children,
  short,
  style,
}: {
  children: string;
  short?: boolean | undefined;
  style?: StyleProp<TextStyle>;
}) => (
  <PaymentText dimmed textType={TextType.SettingsDescription} style={[short && styles.short, style]}>
    {children}
  </PaymentText>
);

export const TextRow = ({label, value, short, textStyle}: RowProps & {value: string}) => (
  <Row>
    <Label short={short} style={textStyle}>
      {label}
    </Label>
    <PaymentText textType={TextType.SettingsDescriptionBold} style={textStyle}>
      {value}
    </PaymentText>
  </Row>
);

/**
 * The text style reaches the label only, as the pill has its own.
 */
export const SubscriptionStatusRow = ({
  label,
  status,
  short,
  textStyle,
}: RowProps & {status: ShownSubscriptionStatus}) => (
  <Row>
    <Label short={short} style={textStyle}>
      {label}
    </Label>
    <UserSubscriptionStatusLabel status={status} />
  </Row>
);
