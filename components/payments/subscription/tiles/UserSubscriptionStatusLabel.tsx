/*
 * Draws the status of a subscription as a coloured pill with a translated title. The status is the
 * key for both the fill, taken from the theme through the updater, and the title, taken from the
 * shared title table. A status without a fill gets an outline instead.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {UserSubscriptionStatus} from '@/foundation/domain';
import {isBigScreen} from '@/foundation/platform';
import {readableOn} from '@/foundation/ui/colors';
import {dimensions} from '@/foundation/ui/dimensions';
import {buttonTextPostProcessor} from '../../shared/FormButton';
import {
  labelTitles,
  UserSubscriptionInternalStatus,
  type ShownSubscriptionStatus,
} from './subscriptionStatus';

const styles = createStyles({
  pill: {
    height: isBigScreen ? 36 : 24,
    paddingHorizontal: dimensions.margins.medium,
    borderRadius: 20,
    justifyContent: 'center',
  },
  text: {textAlign: 'center'},
});

/**
 * Keyed by the status values themselves, so a new status needs an entry here as well as in the
 * title table. An undefined colour, as for ActivationSoon, selects the outlined look.
 */
const colorsUpdater = new StylesUpdater(({subscriptionPopup: colors}) => ({
  text: colors.text,
  [UserSubscriptionStatus.Active]: colors.active,
  [UserSubscriptionStatus.Delayed]: colors.active,
  [UserSubscriptionStatus.Cancelled]: colors.cancelled,
  [UserSubscriptionStatus.GracePeriod]: colors.gracePeriod,
  [UserSubscriptionStatus.Suspended]: colors.suspended,
  [UserSubscriptionStatus.Paused]: colors.paused,
  [UserSubscriptionStatus.ActivationSoon]: undefined,
  [UserSubscriptionInternalStatus.RequiresAction]: colors.incomplete,
  [UserSubscriptionInternalStatus.RequiresPaymentMethod]: colors.incomplete,
  [UserSubscriptionInternalStatus.Pending]: colors.pending,
}));

export function UserSubscriptionStatusLabel({status}: {status: ShownSubscriptionStatus}) {
  const {t} = useTranslation();
  // The computed key picks the fill of this status, while text is the theme's plain text colour,
  // used for the outline and as the input for a readable colour on the fill.
  const {text, [status]: fill} = useStyles(colorsUpdater);
  // Delayed shares both the colour and the title of Active here.
  const named = status === UserSubscriptionStatus.Delayed ? UserSubscriptionStatus.Active : status;
  return (
    <View
      style={[styles.pill, fill ? {backgroundColor: fill} : {borderWidth: 2, borderColor: text}]}
      testID="label_subscription_status"
    >
      <ZelvoText
        textType={TextType.SubscriptionStatusLabel}
        numberOfLines={1}
        style={[styles.text, {color: fill ? readableOn(fill, text) : text}]}
      >
        {t(labelTitles[named], {postProcess: buttonTextPostProcessor})}
      </ZelvoText>
    </View>
  );
}
