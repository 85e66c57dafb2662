/**
 * Defines the shape of a brand's build settings: general values for the whole brand, and per
 * platform its identifiers and features. The values of this enum, not its member names, are the
 * keys under `platforms`, so a brand writes `androidtv` or `vidaaOS`. Changing a value therefore
 * means changing the brands' configurations with it.
 */
export enum BuildPlatform {
  Tizen = 'tizen',
  WebOS = 'webos',
  Web = 'web',
  iOS = 'iOS',
  tvOS = 'tvOS',
  Android = 'android',
  AndroidLauncher = 'androidLauncher',
  AndroidTv = 'androidtv',
  AmazonFireTV = 'amazonFireTV',
  Vidaa = 'vidaaOS',
}

export enum AccountRegistrationType {
  Full = 'Full',
  Message = 'Message',
  Disabled = 'Disabled',
}

export enum AuthenticationType {
  Credentials = 'Credentials',
  SerialNumber = 'SerialNumber',
}

/**
 * Has one choice more than account registration: `Redirect`.
 */
export enum PurchaseFlowType {
  Full = 'Full',
  Message = 'Message',
  Redirect = 'Redirect',
  Disabled = 'Disabled',
}

export enum ReleaseTrack {
  Beta = 'beta',
  Internal = 'internal',
}

/** What a brand enables on one platform. */
export type PlatformFeatures = {
  AccountRegistration?: AccountRegistrationType;
  Authentication?: AuthenticationType;
  Purchase?: PurchaseFlowType;
  /** The preferred method first; none listed, none offered. */
  PaymentMethods?: string[];
  ChromecastApplicationId?: string;
  EnabledAppTrackingTransparency?: boolean;
  /**
   * The brands' configurations use this very spelling, so a correction has to be made everywhere
   * at once.
   */
  DeviceCapabilitesReporting?: boolean;
  EnabledSharingLogs?: boolean;
  /**
   * This delay is in seconds, the one below in milliseconds.
   */
  FirstBootAction?: {DelayStartupInSeconds?: number};
  NetworkConnectionRefreshDelayInMS?: number;
  RestoreLegacyCredentials?: boolean;
};

type BrandPlatform = {
  /** Of the store package. */
  id?: string;
  appstore?: {app_identifier: string; team_id: string; itc_team_id: string; group_id: string};
  app_identifier?: string;
  package_identifier?: string;
  features?: PlatformFeatures;
};

export type BrandBuildConfig = {
  /** Display name by kind of device. */
  name: {bigScreen: string; mobile: string};
  keystore: string;
  /**
   * Partial, so a platform may be absent and a lookup has to allow for undefined.
   */
  platforms: Partial<Record<BuildPlatform, BrandPlatform>>;
  showCredentialsScreenSplashBackground: boolean;
  /** Major, minor, patch. */
  version: string;
  androidVersionCodeBase: {androidtv: number; default: number};
  androidVersionCodeAddend: number;
  paymentMethodSelectionEnabled?: boolean;
  countryCodeOverrideAllowed?: boolean;
  universalLinking?: {enabled: boolean; associatedDomain: string; associatedPath: string};
};
