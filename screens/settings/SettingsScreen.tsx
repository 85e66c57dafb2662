/*
 * Prepares what the two settings layouts have in common and renders the one for the platform. The
 * pin gate comes first, because its authorizeWithPin goes into the navigation; the navigators that
 * come out of it then feed the feedback entry and the row handlers. Handlers and modals are built
 * here and passed down, so both layouts answer the same presses with the same actions and popups.
 */
import {useState} from 'react';
import {useShareLogs} from '@/components/errors/useShareLogs';
import {logout} from '@/components/kit/profiles/logout';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useCheckSubscriptionStatusOnUnmount} from '@/components/payments/subscription/hooks/useCheckSubscriptionStatusOnUnmount';
import {LogoutOverlay} from '@/components/settings/LogoutOverlay';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {isMobile} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {useFeedbackEntry} from './feedback/useFeedbackEntry';
import type {SettingsListProps} from './list/SettingsListProps';
import {useSettingsNavigation} from './navigation/useSettingsNavigation';
import {SettingsScreenGrosso} from './SettingsScreenGrosso';
import {SettingsScreenPiccolo} from './SettingsScreenPiccolo';
import {usePinGate} from './usePinGate';

const TAG = 'SettingsScreen';
/**
 * Picked once when the module loads. The component type therefore stays the same from render to
 * render, and React does not remount the layout with its state.
 */
const Layout = isMobile ? SettingsScreenPiccolo : SettingsScreenGrosso;

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({container: {flex: 1, backgroundColor: settingsScreen.background}}),
);

// A refusal has been logged, and the session goes on.
const onLogout = () => void logout().catch(doNothing);
/**
 * Needs nothing from the component, so it keeps one identity. A failure is logged and the viewer
 * stays on the settings.
 */
const onAndroidSettingsPress = () =>
  void mw.system
    .openSystemSettings()
    .catch((error: unknown) => Log.error(TAG, 'openSystemSettings() error', error));

/** The root of all that a viewer can configure. */
export default function SettingsScreen() {
  const styles = useStyles(stylesUpdater);
  const [isLogoutModalVisible, setLogoutModalVisible] = useState(false);
  const gate = usePinGate();
  const navigation = useSettingsNavigation(gate.authorizeWithPin);
  const {navigators} = navigation;
  const feedback = useFeedbackEntry(navigators.feedback);
  const {startShareLogs} = useShareLogs();
  useCheckSubscriptionStatusOnUnmount();

  // Rows that merely navigate take their navigator as it is. The others act here: logging out
  // first opens the overlay to ask, whereas signing up or in calls onLogout at once.
  const handlers: SettingsListProps = {
    onCustomerIDPress: navigators.customerID,
    onRegisteredDevicesPress: navigators.registeredDevices,
    onApplicationVersionPress: navigators.applicationVersion,
    onBackOfficeSelectorPress: navigators.backOfficeSelector,
    onInfoPress: navigators.info,
    onChannelListsPress: navigators.channelLists,
    onLanguagePress: navigators.language,
    onTimeAndDatePress: navigators.timeAndDate,
    onParentalControlPress: navigators.parentalControl,
    onMyPinPress: navigators.myPin,
    onDeleteProfilePress: navigators.deleteProfile,
    onMyAccountPress: navigators.myAccount,
    onAccountItemsChanged: navigators.updateMyAccount,
    onSettingsOrdersPress: navigators.settingsOrders,
    onHelpPress: navigators.help,
    onAdsSettingsPress: navigators.adsSettings,
    onSubscriptionsPress: navigators.subscriptions,
    onPersonalDataPress: navigators.personalData,
    onConsentsPress: navigators.consentsOptional,
    onLegalPress: navigators.consentsMandatory,
    onFeedbackPress: feedback.onFeedbackPress,
    // The braceless void drops the promise, so the row gets no return value to deal with.
    onShareLogsPress: () => void startShareLogs(),
    onLogoutPress: () => setLogoutModalVisible(true),
    onSignUpSignInPress: onLogout,
    onAndroidSettingsPress,
  };
  // These are elements, not a component: the layout decides where they stand, while the flags that
  // open them stay in this screen and its hooks. They therefore work alike in either layout.
  const modals = (
    <>
      {feedback.modals}
      <LogoutOverlay
        visible={isLogoutModalVisible}
        onClose={() => setLogoutModalVisible(false)}
        onLogout={onLogout}
      />
      {gate.modals}
    </>
  );
  return <Layout {...navigation} style={styles.container} handlers={handlers} modals={modals} />;
}
SettingsScreen.displayName = 'SettingsScreen';
