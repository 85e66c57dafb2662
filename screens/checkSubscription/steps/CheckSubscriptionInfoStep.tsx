/*
 * Tells the customer how the subscription stands and offers two ways on: to continue, or to leave.
 * The texts come from getCheckSubscriptionInfoMessages, and the configuration decides whether the
 * second button signs out or goes to the catalogue. The component keeps no state of its own; what
 * happens next is left to the host through the callbacks.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {usePaymentMethodsKnown} from '@/components/kit/mwHooks';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {LoginLogo} from '@/components/login/LoginLogo';
import {useLoginAreaBackPressCapture} from '@/components/login/navigation/useLoginAreaBackPressCapture';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {Log} from '@/foundation/core/log';
import {isDesktopBrowser, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {getCheckSubscriptionInfoMessages} from './getCheckSubscriptionInfoMessages';

const TAG = 'CheckSubscriptionInfoStep';
const texts = 'subscription.checkSubscriptionScreen';
const {margins} = dimensions;
const styles = createStyles({
  column: {
    flexGrow: 1,
    gap: margins.xxLarge,
    ...(isMobile
      ? {justifyContent: 'space-between', alignItems: 'center'}
      : {justifyContent: 'center', alignItems: 'flex-start', paddingHorizontal: 120}),
  },
  group: {gap: margins.large, maxWidth: '100%'},
  button: {width: isMobile ? 290 : 485},
});

interface Props {
  /**
   * Without one, the texts for a cancelled subscription are shown.
   */
  mainSubscription: UserSubscriptionObject | undefined;
  /** An overlay is open, and Back is its own. */
  isCovered: boolean;
  onContinue: () => void;
  onLogout: () => void;
  onStartBrowsing: () => void;
}

export function CheckSubscriptionInfoStep({
  mainSubscription,
  isCovered,
  onContinue,
  onLogout,
  onStartBrowsing,
}: Props) {
  const {t} = useTranslation();
  const arePaymentMethodsKnown = usePaymentMethodsKnown();
  // Until the payment methods are known, a purchase counts as allowed and the service is not
  // asked, so the description may change from the purchaseAllowed text to the purchaseNotAllowed
  // one afterwards.
  const {title, description} = getCheckSubscriptionInfoMessages(
    t,
    !arePaymentMethodsKnown || mw.subscriptions.subscriptionPurchaseAllowed(),
    mainSubscription,
  );
  // Shared by Back and, where the configuration blocks customers without a subscription, by the
  // second button.
  const signOut = () => {
    Log.debug(TAG, 'onCancel');
    onLogout();
  };
  // Returns true under an overlay as well; what is left out there is the signing out, so closing
  // an overlay with Back does not end the session.
  useLoginAreaBackPressCapture(() => {
    Log.debug(TAG, 'Back pressed');
    if (!isCovered) signOut();
    return true;
  });
  // The configuration changes the button and not Back, which signs out in both cases.
  const exit = mw.configuration.isBlockingWithoutSubsriptionEnabled
    ? {text: t(`${texts}.logout`), onPress: signOut}
    : {text: t(`${texts}.browseCatalog`), onPress: onStartBrowsing};

  return (
    <View style={styles.column}>
      {isMobile && <LoginLogo />}
      <View style={styles.group}>
        <PaymentText centered={isMobile} textType={TextType.RenewSubscriptionTitle}>
          {title}
        </PaymentText>
        <PaymentText centered={isMobile} textType={TextType.WelcomePageDescription}>
          {description}
        </PaymentText>
      </View>
      <FocusParent style={styles.group}>
        <ZelvoButton
          hasTvPreferredFocus
          useSpecialPrimaryStyling={isDesktopBrowser}
          text={t(`${texts}.continue`)}
          theme={isMobile ? ZelvoButtonTheme.Quinary : ZelvoButtonTheme.Primary}
          style={styles.button}
          onPress={onContinue}
        />
        <ZelvoButton
          {...exit}
          theme={isMobile ? ZelvoButtonTheme.Secondary : ZelvoButtonTheme.Primary}
          size={isMobile ? ButtonSize.L : ButtonSize.M}
          style={styles.button}
        />
      </FocusParent>
    </View>
  );
}
