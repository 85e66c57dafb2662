import {AppRoutes as R} from '@/foundation/ui/routes';

export const AccountSettingsRoutes: readonly R[] = [
  R.SettingsPersonalData,
  R.SettingsCustomer,
  R.SettingsOrders,
  R.OrderDetails,
  R.SettingsSubscriptions,
  R.PaymentMethods,
  R.SettingsRegisteredDevices,
  R.SettingsAppVersion,
  R.SettingsAds,
  R.SettingsBackOffice,
  R.SettingsHelp,
  R.SettingsFeedback,
  R.SettingsConsentsOptional,
  R.SettingsConsentsMandatory,
];

const subScreenRoutes: readonly unknown[] = [
  ...AccountSettingsRoutes,
  R.SettingsDeleteProfile,
  R.SettingsParentalControl,
  R.SettingsLanguage,
  R.SettingsTimeAndDate,
  R.SettingsName,
  R.SettingsPin,
  R.SettingsAccount,
];

/** Whether the pane of big screens can show it. */
export const isSubScreenRoute = (route: unknown): route is R => subScreenRoutes.includes(route);
