/*
 * Supplies the values for connection, location, notifications, sign-on, guests and registration
 * that apply until a higher layer sets the same key. The back office's address and type are
 * deliberately not among them: they are typed in WithoutDefaults and have to come from a layer.
 */
import type {SelectableBackOffice} from '../ConfigurationTree';

/**
 * The cast on SelectableBO keeps the empty list from being typed as one that can hold nothing.
 * DemoFeatures is removed from the remote configuration, so these values can be changed by other
 * layers only.
 */
export const sessionDefaults = {
  Environment: {
    ApplicationStateChangeDelay: 0,
    NetworkConnectionStateChangeDelay: 0,
    VidaaOnlyAppUrl: '',
  },
  DeepLinking: {WebDeepLinkingEnabled: false},
  BOIntegration: {HTTPRequestTimeout: 15_000, SSOTokenMaxRetryCount: 3},
  LocationService: {
    EnabledLocationReporting: false,
    EnabledRefreshingOnNetworkChange: false,
    LocationCheckingInterval: 0,
    LocationForceUpdateInterval: 0,
    LocationDistanceFilter: 0,
  },
  NotificationService: {
    NotificationsMaxRetries: 3,
    NotificationsPingInterval: 2000,
    NotificationsRetryInterval: 60_000,
  },
  SSO: {
    HandsFreeAuthorization: {RetryNumber: 0, RetryBaseDelay: 10, RetryDelayChange: 0, RetryTolerance: 5},
    LogoutRequestRequired: false,
  },
  GuestBrowsing: {
    GuestBrowsingEnabled: false,
    SignUpSignInEnabledInSettings: true,
    SignUpSignInEnabledInMediaDetails: true,
    LoginScreenEnabled: true,
  },
  Registration: {
    EnabledAccountRegistration: false,
    RegistrationUseMailAsUsername: false,
    EnabledAppStoreRedirection: false,
    LiveChatLicenseNumber: 0,
    GtmEventNamePrefix: 'registration-step-',
  },
  DemoFeatures: {
    EnabledBOSelection: false,
    SelectableBO: [] as SelectableBackOffice[],
    DefaultBO: '' as string | null,
  },
  Debugging: {EnabledZvfdOverride: false, EnabledSharingLogs: true},
};
