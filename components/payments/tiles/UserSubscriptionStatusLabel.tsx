/*
 * Shows a subscription's status as a coloured pill with a translated title. The style sheet is
 * keyed by the status values themselves, so one lookup finds the colour and a second table,
 * `labelTitles`, the text.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {UserSubscriptionStatus} from '@/foundation/domain';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {buttonTextPostProcessor} from '../result/FormButton';
import {
  labelTitles,
  UserSubscriptionInternalStatus,
  type ShownSubscriptionStatus,
} from './subscriptionStatus';

/**
 * Each status that can be shown needs an entry here, or its pill has no background. Delayed shares
 * the colour of Active, and both statuses that wait for the user share the incomplete colour.
 * ActivationSoon has an outline in the text's colour in place of a fill.
 */
const stylesUpdater = new StylesUpdater(({subscriptionPopup: colors}) =>
  createStyles({
    pill: {
      height: isBigScreen ? 36 : 24,
      paddingHorizontal: dimensions.margins.medium,
      borderRadius: 20,
      justifyContent: 'center',
    },
    text: {color: colors.text, textAlign: 'center'},
    [UserSubscriptionStatus.Active]: {backgroundColor: colors.active},
    [UserSubscriptionStatus.Delayed]: {backgroundColor: colors.active},
    [UserSubscriptionStatus.Cancelled]: {backgroundColor: colors.cancelled},
    [UserSubscriptionStatus.GracePeriod]: {backgroundColor: colors.gracePeriod},
    [UserSubscriptionStatus.Suspended]: {backgroundColor: colors.suspended},
    [UserSubscriptionStatus.Paused]: {backgroundColor: colors.paused},
    [UserSubscriptionStatus.ActivationSoon]: {borderWidth: 2, borderColor: colors.text},
    [UserSubscriptionInternalStatus.RequiresAction]: {backgroundColor: colors.incomplete},
    [UserSubscriptionInternalStatus.RequiresPaymentMethod]: {backgroundColor: colors.incomplete},
    [UserSubscriptionInternalStatus.Pending]: {backgroundColor: colors.pending},
  }),
);

export function UserSubscriptionStatusLabel({status}: {status: ShownSubscriptionStatus}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // Delayed is titled as Active, so `labelTitles` is never asked for it. The style lookup below
  // still uses the real status, which is why Delayed has a style entry of its own.
  const named = status === UserSubscriptionStatus.Delayed ? UserSubscriptionStatus.Active : status;
  return (
    <View style={[styles.pill, styles[status]]} testID="label_subscription_status">
      <ZelvoText textType={TextType.SubscriptionStatusLabel} numberOfLines={1} style={styles.text}>
        {t(labelTitles[named], {postProcess: buttonTextPostProcessor})}
      </ZelvoText>
    </View>
  );
}
