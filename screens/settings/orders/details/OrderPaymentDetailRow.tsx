/*
 * Draws one line of a payment summary: the description at the start and, at the other end, a text
 * value, a status label or both, depending on what the row carries. Rows with a status are centred
 * vertically.
 */
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {StatusLabel, StatusLabelType} from '@/components/payments/title/order/StatusLabel';
import {isBigScreen} from '@/foundation/platform';
import type {PaymentRow} from './orderTexts';

/**
 * Description and value may each take half of the width at most, so a long one wraps and cannot
 * push the other out.
 */
const styles = createStyles({
  row: {flexDirection: 'row', justifyContent: 'space-between'},
  centered: {alignItems: 'center'},
  description: {maxWidth: '50%'},
  value: {maxWidth: '50%', textAlign: 'right'},
});

/**
 * An empty value becomes null and is not left to &&, which would put the bare string into a View,
 * where React Native accepts text only inside a text component.
 */
export const OrderPaymentDetailRow = ({description, value, orderStatus}: PaymentRow) => (
  <View style={[styles.row, orderStatus && styles.centered]}>
    <PaymentText textType={TextType.OrderDetailsRowDescription} style={styles.description}>
      {description}
    </PaymentText>
    {value ? (
      <PaymentText textType={TextType.OrderDetailRowValue} style={styles.value}>
        {value}
      </PaymentText>
    ) : null}
    {orderStatus && (
      <StatusLabel
        status={orderStatus}
        type={isBigScreen ? StatusLabelType.Long : StatusLabelType.Medium}
        textType={TextType.StatusLabelDetails}
      />
    )}
  </View>
);
