import type {BOType} from '@/mw/bo-proxy/BOType';
import type {ParentalControlRatingInit} from '@/mw/parentalControl/ParentalControlRating';
import type {defaults} from './defaults';

export type SelectableBackOffice = {code: string; name: string};
/** `label` is the text shown for the format, or its translation key. */
export type DateTimeFormatOption = {label?: string | null; value: string};
export type StylingUseCase =
  | 'profile-change'
  | 'home-screen-indicator'
  | 'restore-to-foreground'
  | 'open-home-screen'
  | 'button-in-settings'
  | 'popup'
  | 'notification';
export type SearchTab = 'all' | 'channels' | 'movies' | 'tv' | 'reels';
export type WatchlistTab = 'series' | 'movies' | 'tv';
export type QualityLimit = {platform: 'android' | 'androidTv' | 'ios' | 'tvos'; maxResolution: number};

/** Keys that hold nothing until an operator's layer supplies them. */
type WithoutDefaults = {
  Environment: {
    BOURL: string;
    BOType: BOType;
    SSOType: 'Ostreva' | 'Vantor' | 'None';
    Tenant?: string | null;
    SSOURL?: string | null;
    SSOCustomerIDClaim?: string | null;
    SSOClientId?: string | null;
    SSOClientPassword?: string | null;
    DefaultCredentials?: {username?: string | null; password?: string | null};
    UXMURL?: string | null;
    UXMTenant?: string | null;
    EnabledRemoteZVFD?: boolean;
    LocationServiceURL?: string;
    ExternalCookiesDomain?: string | null;
    ImageServiceURL?: string;
    ImageServiceSecurityKey?: string;
  };
  NotificationService: {NotificationsServerURL?: string | null};
  UI: {MainMenuSlug?: string | null};
  ParentalControl: {SupportedPCRatings?: ParentalControlRatingInit[]};
  EPG: {DefaultChannelID?: string | null; EPGChannelsFilteringGenresCS?: string | null};
};

type Defaults = typeof defaults;

/** The merged configuration: sections of keys. */
export type ConfigurationTree = {
  [Section in keyof Defaults]: Defaults[Section] &
    (Section extends keyof WithoutDefaults ? WithoutDefaults[Section] : unknown);
};

/** Any subset of sections with any subset of keys; other members steer the loader. */
export type ConfigurationLayer = {[member: string]: unknown};

export type BackOfficeEntry = ConfigurationLayer & {
  /** Another entry, applied before this one. */
  UseFeatures?: string;
};

export type ConfigurationProfile = ConfigurationLayer & {
  /** Another profile, applied before this one. */
  UseProfile?: string;
  BackOffices?: Record<string, BackOfficeEntry>;
};

export type BaseConfiguration = {Profiles?: Record<string, ConfigurationProfile>};
