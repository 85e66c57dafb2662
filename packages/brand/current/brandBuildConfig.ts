/*
 * Holds the build settings of the standard brand. Features common to several platforms are defined
 * once and spread into each entry, and the demonstration brand in turn spreads this whole object,
 * so a change here reaches that brand too.
 */
import {
  AccountRegistrationType,
  PurchaseFlowType,
  type BrandBuildConfig,
  type PlatformFeatures,
} from '../BrandBuildConfig';

const fullService: PlatformFeatures = {
  AccountRegistration: AccountRegistrationType.Full,
  Purchase: PurchaseFlowType.Full,
};
/**
 * Named exactly like the feature, because the entries below insert it by shorthand.
 */
const ChromecastApplicationId = '4B415652';
/**
 * Shared by iOS and tvOS, which each add their own `app_identifier`.
 */
const apple = {team_id: 'KAVRINTV01', itc_team_id: '100000001', group_id: 'group.com.kavrintv.app'};

/**
 * `version` and `androidVersionCodeAddend` carry the same digits, 12.37.103 and 120_370_103, but
 * neither is computed from the other, so raise them together.
 */
export const brandBuildConfig: BrandBuildConfig = {
  name: {bigScreen: 'Kavrin TV', mobile: 'Kavrin TV'},
  keystore: 'kavrintv.keystore',
  platforms: {
    android: {id: 'com.kavrintv.app', features: {...fullService, ChromecastApplicationId}},
    androidtv: {id: 'com.kavrintv.tv', features: {}},
    amazonFireTV: {id: 'com.kavrintv.firetv', features: fullService},
    iOS: {
      appstore: {...apple, app_identifier: 'com.kavrintv.app'},
      features: {...fullService, ChromecastApplicationId, EnabledAppTrackingTransparency: false},
    },
    tizen: {app_identifier: 'KavrinTV01.KavrinTV', package_identifier: 'KavrinTV01', features: {}},
    web: {features: {...fullService, PaymentMethods: ['stripe', 'spinpro']}},
    webos: {app_identifier: 'com.kavrintv.webos', features: {}},
    tvOS: {
      appstore: {...apple, app_identifier: 'com.kavrintv.tv'},
      features: {EnabledAppTrackingTransparency: false},
    },
    vidaaOS: {features: {DeviceCapabilitesReporting: true}},
  },
  showCredentialsScreenSplashBackground: true,
  version: '12.37.103',
  androidVersionCodeBase: {androidtv: 1_200_000_000, default: 1_100_000_000},
  androidVersionCodeAddend: 120_370_103,
};
