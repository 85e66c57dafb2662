/*
 * Offers the ways to cancel as radio tiles: at the end of the period and, if the preview promises
 * money back, today. It keeps no selection of its own; the parent passes refundSelected and
 * receives the preview token, or nothing, through onPress. While the preview is being fetched, or
 * if it brings no refund, a placeholder fills the second row.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import type {InteractiveProps} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {CoveringIndicator} from '@/components/payments/shared/CoveringIndicator';
import {RadioButton} from '@/components/payments/shared/lists/RadioButton';
import {SelectableTile} from '@/components/payments/shared/lists/SelectableTile';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {formatCurrency} from '@/components/payments/shared/texts/formatCurrency';
import {useDateFormatter} from '@/foundation/hooks';
import {isBigScreen, isMobile, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {UnsubscribePreview} from '@/mw/model/commerce/subscriptionAnswers';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';

const {margins} = dimensions;
/**
 * Shared by the option and the placeholder, so the popup keeps its height when a refund option of
 * one row takes the placeholder's place.
 */
const rowHeight = isBigScreen ? 72 : 56;

const styles = createStyles({
  options: {alignSelf: 'center', width: isPhone ? '100%' : '70%', gap: margins.small},
  option: {
    flexDirection: 'row',
    justifyContent: 'flex-start',
    gap: margins.medium,
    minHeight: rowHeight,
    paddingVertical: 0,
  },
  label: {flexShrink: 1},
  placeholder: {height: rowHeight},
});

interface OptionProps extends Pick<InteractiveProps, 'disabled' | 'onPress' | 'testID'> {
  label: string;
  selected: boolean;
}

/**
 * The radio button shows the selection on every platform; the tile itself is marked on mobile
 * only.
 */
const CancelSubscriptionOption = ({label, selected, ...props}: OptionProps) => (
  <SelectableTile {...props} marked={isMobile && selected} style={styles.option}>
    <RadioButton selected={selected} outerWidth={isBigScreen ? 30 : 20} />
    <PaymentText textType={TextType.SubscriptionCancelOption} style={styles.label}>
      {label}
    </PaymentText>
  </SelectableTile>
);

/**
 * The token is the whole selection: the parent derives refundSelected from whether it holds one.
 */
interface Props {
  userSubscription: UserSubscriptionObject;
  isFetchingData: boolean;
  unsubscribePreview: UnsubscribePreview | undefined;
  refundSelected: boolean;
  /** Without a token: at the end of the period. */
  onPress: (unsubscribePreviewToken?: string) => void;
}

export function CancelSubscriptionOptions({
  userSubscription,
  isFetchingData,
  unsubscribePreview,
  refundSelected,
  onPress,
}: Props) {
  const {t} = useTranslation();
  const {formatDate} = useDateFormatter();
  const {endTime} = userSubscription;
  // A preview of zero counts as no refund. With amountToRefund 0 the second option is left out and
  // the first is disabled, being the only choice and already selected; with 5 both can be pressed.
  const refund = unsubscribePreview && unsubscribePreview.amountToRefund > 0 ? unsubscribePreview : undefined;
  // The first option calls onPress without arguments on purpose: passed on directly, the press
  // event would arrive as a token and select the refund. Without an end time its label names no
  // date.
  return (
    <View style={styles.options}>
      <CancelSubscriptionOption
        label={
          endTime
            ? t('subscription.cancelSubscription.cancelOptionAtEnd', {endTime: formatDate(endTime)})
            : t('subscription.cancelSubscription.cancelSubscription')
        }
        selected={!refundSelected}
        disabled={!refund}
        onPress={() => onPress()}
        testID="button_cancel_at_end"
      />
      {refund && !isFetchingData ? (
        <CancelSubscriptionOption
          label={t('subscription.cancelSubscription.cancelOptionToday', {
            amountToRefund: formatCurrency(refund.amountToRefund, refund.currency),
          })}
          selected={refundSelected}
          onPress={() => onPress(refund.unsubscribePreviewToken)}
          testID="button_cancel_today"
        />
      ) : (
        <View style={styles.placeholder}>
          <CoveringIndicator visible={isFetchingData} />
        </View>
      )}
    </View>
  );
}
