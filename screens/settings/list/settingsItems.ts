import {IconType} from '@/components/kit/icons/IconType';
import type {ListItemProps} from '@/components/kit/lists/basic';
import {isBigScreen, isMobile, isWeb} from '@/foundation/platform';
import {featureFlags} from '@/foundation/ui/constants';
import {AppRoutes as R} from '@/foundation/ui/routes';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {PCType} from '@/mw/parentalControl/PCType';
import {isLanguageSettingsAvailable, isTimeAndDateSettingsAvailable} from '../navigation/settingsRules';
import type {SettingsListProps} from './SettingsListProps';

interface Facts {
  profile: Profile | null | undefined;
  showLegal: boolean;
  showUserConsents: boolean;
}

type Row = [
  id: string,
  labelKey: string,
  icon: IconType,
  isShown: unknown,
  onPress: (() => void) | undefined,
  ...selectedBy: R[],
];

// prettier-ignore
function getAccountRows(on: SettingsListProps, {showLegal, showUserConsents}: Facts): Row[] {
  const settings = mw.configuration;
  const hasAccount = !mw.customer.isAnonymous;
  return [
    ['PersonalData', 'settings.personalData.title', IconType.PersonalData, hasAccount && settings.isPersonalDataEnabled, on.onPersonalDataPress, R.SettingsPersonalData],
    ['Customer', 'settings.customer', IconType.Customer, hasAccount, on.onCustomerIDPress, R.SettingsCustomer],
    ['Orders', 'settings.orders.title', IconType.Orders, hasAccount && settings.vodPurchasesEnabled, on.onSettingsOrdersPress, R.SettingsOrders, R.OrderDetails],
    ['Subscriptions', 'settings.subscriptions', IconType.Subscriptions, hasAccount && settings.subscriptionsEnabled, on.onSubscriptionsPress, R.SettingsSubscriptions, R.PaymentMethods],
    ['Devices', 'settings.registeredDevices', IconType.Device, hasAccount && !settings.isBlockedRegisteredDevicesScreen, on.onRegisteredDevicesPress, R.SettingsRegisteredDevices],
    ['Version', 'settings.appVersion', IconType.AppVersion, true, on.onApplicationVersionPress, R.SettingsAppVersion],
    ['Ads', 'settings.ads.ads', IconType.Ads, settings.syntheticIFAEnabled && isBigScreen && isWeb, on.onAdsSettingsPress, R.SettingsAds],
    ['Backoffice', 'settings.backoffice', IconType.Backoffice, settings.enabledBOSelection, on.onBackOfficeSelectorPress, R.SettingsBackOffice],
    ['Help', 'settings.help', IconType.Help, settings.helpURL, on.onHelpPress, R.SettingsHelp],
    ['Feedback', 'settings.feedback', IconType.Feedback, on.onFeedbackPress, on.onFeedbackPress, R.SettingsFeedback],
    ['ConsentsMandatory', 'settings.consents.menuMandatory', IconType.Legal, showLegal, on.onLegalPress, R.SettingsConsentsMandatory],
    ['ConsentsOptional', 'settings.consents.menuOptional', IconType.WatchListSidebar, showUserConsents, on.onConsentsPress, R.SettingsConsentsOptional],
  ];
}

// prettier-ignore
function getProfileRows(on: SettingsListProps, {profile}: Facts, accountItems: ListItemProps[]): Row[] {
  const settings = mw.configuration;
  const hasProfile = !mw.customer.isAnonymous && profile;
  const hasLimits = settings.pcPolicy.type !== PCType.RatingsBased || settings.supportedPCRatings.length > 0;
  return [
    ['Info', 'settings.profileName', IconType.Profile, hasProfile, on.onInfoPress, R.SettingsName],
    ['Channel lists', 'settings.channelLists', IconType.ChannelListSettings, featureFlags.channelLists, on.onChannelListsPress],
    ['Language', 'settings.language', IconType.Language, isLanguageSettingsAvailable(), on.onLanguagePress, R.SettingsLanguage],
    ['Time & Date', 'settings.timeAndDate', IconType.Time, isTimeAndDateSettingsAvailable(), on.onTimeAndDatePress],
    ['Parental Control', 'settings.parentalControl.parentalControl', IconType.ParentalControlSettings, hasProfile && hasLimits, on.onParentalControlPress, R.SettingsParentalControl],
    ['My PIN', 'settings.myPin', IconType.Pin, hasProfile, on.onMyPinPress, R.SettingsPin],
    ['deleteProfile', 'settings.deleteProfile', IconType.Trash, hasProfile && !profile.isMain && isMobile, on.onDeleteProfilePress, R.SettingsDeleteProfile],
    ['shareLogs', 'settings.shareLogs', IconType.MoreInfo, settings.isEnabledSharingLogs, on.onShareLogsPress],
    ['myAccount', 'settings.myAccount', IconType.Customer, isMobile, () => on.onMyAccountPress(accountItems)],
  ];
}

// prettier-ignore
const getSystemRows = (on: SettingsListProps): Row[] => [
  ['AndroidSettings', 'settings.androidSettings', IconType.SettingsAndroid, mw.configuration.isLauncher, on.onAndroidSettingsPress],
];

/** The rows that the configuration, the sign-in and the profile allow, by section. */
export function getSettingsItems(props: SettingsListProps, facts: Facts, t: (key: string) => string) {
  const toItems = (rows: Row[]): ListItemProps[] =>
    rows
      .filter(([, , , isShown]) => isShown)
      .map(([id, labelKey, leftIcon, , onPress, ...selectedBy]) => ({
        id,
        label: t(labelKey),
        leftIcon,
        rightIcon: IconType.ArrowRight,
        onPress,
        selected: selectedBy.some(route => route === props.activeRoute),
      }));
  const accountItems = toItems(getAccountRows(props, facts));
  return {
    accountItems,
    profileItems: toItems(getProfileRows(props, facts, accountItems)),
    systemItems: toItems(getSystemRows(props)),
  };
}
