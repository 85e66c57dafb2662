import type {ListItemProps} from '@/components/kit/lists/basic';
import type {AppRoutes} from '@/foundation/ui/routes';

type Press = () => void;

export interface SettingsListProps {
  /** The sub-screen in the pane of big screens. */
  activeRoute?: AppRoutes | undefined;
  onCustomerIDPress: Press;
  onAndroidSettingsPress: Press;
  onRegisteredDevicesPress: Press;
  onApplicationVersionPress: Press;
  onBackOfficeSelectorPress: Press;
  onInfoPress: Press;
  onChannelListsPress: Press;
  onLanguagePress: Press;
  onTimeAndDatePress: Press;
  onParentalControlPress: Press;
  onMyPinPress: Press;
  onDeleteProfilePress: Press;
  onLogoutPress: Press;
  onSignUpSignInPress: Press;
  onShareLogsPress: Press;
  onMyAccountPress: (accountItems: ListItemProps[]) => void;
  onAccountItemsChanged: (accountItems: ListItemProps[]) => void;
  onSettingsOrdersPress: Press;
  onHelpPress: Press;
  /** Without it there is no such row. */
  onFeedbackPress?: Press | undefined;
  onAdsSettingsPress: Press;
  onSubscriptionsPress: Press;
  onPersonalDataPress: Press;
  onConsentsPress: Press;
  onLegalPress: Press;
}
