/*
 * Derives its answers from the configured BOType, the back office behind boProxy, the device and
 * the brand's features for the current platform. Several getters rest on isCrv7 and isCrv8 alone,
 * so a change to either of these shifts them together. Nothing is stored here: a getter asks its
 * source again on each call. The `environment` section comes from the parent class, whose getters
 * are built from tables when its module loads.
 */
import {deviceInfo} from '@/foundation/device';
import type {PurchaseAuthorizationMethod} from '@/foundation/domain';
import {isWeb} from '@/foundation/platform';
import {BODependantFeatures} from '@/mw/bo-proxy/bo/BODependantFeatures';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {BOType} from '@/mw/bo-proxy/BOType';
import type {PinProtectionLevel} from '@/mw/customer/PinProtectionLevel';
import {mw} from '@/mw/mw';
import {
  AccountRegistrationType,
  AuthenticationType,
  PurchaseFlowType,
  type PlatformFeatures,
} from '@/packages/brand/current';
import {getPlatformFeatures} from './environment';
import {SettingsReader} from './SettingsReader';
import {zvff} from './zvff';

/** What the back office, the brand and the device allow. While no back office is set up, asking it throws. */
export class ServiceSettings extends SettingsReader {
  public isCrv7(): boolean {
    return this.environment.BOType === BOType.CRV7;
  }

  /**
   * The catalog-only variant counts as CRV8 too. BOType has no default, so isCrv7 and isCrv8 are
   * both false until a layer sets it; neither can stand for the opposite of the other.
   */
  public isCrv8(): boolean {
    const {BOType: type} = this.environment;
    return type === BOType.CRV8 || type === BOType.CRV8CatalogOnly;
  }

  // Back office

  public isFeatureBOSupported(feature: BODependantFeatures): boolean {
    return boProxy.bo.isFeatureSupported(feature);
  }

  public get pinProtectionLevel(): PinProtectionLevel {
    return boProxy.bo.getPinProtectionLevel();
  }

  public get isPurchasePinSupported(): boolean {
    return boProxy.bo.isPurchasePinSupported();
  }

  public get purchaseAuthorizationMethod(): PurchaseAuthorizationMethod {
    return boProxy.bo.getPurchaseAuthorizationMethod();
  }

  /**
   * May be asked before a back office is set up: the first check then answers false instead of
   * letting the second throw.
   */
  public get favoriteChannelsSupported(): boolean {
    return boProxy.initialized && this.isFeatureBOSupported(BODependantFeatures.Favorites);
  }

  /**
   * For an anonymous customer the back office is not asked at all.
   */
  public get enabledContinueWatchingManagement(): boolean {
    return (
      !mw.customer.isAnonymous && this.isFeatureBOSupported(BODependantFeatures.RemoveFromContinueWatching)
    );
  }

  public get areVodFiltersEnabled(): boolean {
    return !this.isCrv8();
  }

  public get isLazyEntitlementCheckEnabled(): boolean {
    return this.isCrv8();
  }

  public get isPersonalDataEnabled(): boolean {
    return this.isCrv8();
  }

  public get areBingePurchasesAllowed(): boolean {
    return this.isCrv7();
  }

  public get isOverwriteUserAgentEnabled(): boolean {
    return this.isCrv7();
  }

  // Device

  public get isLauncher(): boolean {
    return deviceInfo.isLauncher();
  }

  public get isDVBCapable(): boolean {
    return deviceInfo.isDVBCapable();
  }

  // Brand

  public get handsFreeAuthenticationEnabled(): boolean {
    return getPlatformFeatures().Authentication === AuthenticationType.SerialNumber;
  }

  /**
   * Follows the brand alone: serial number authentication turns logout off, and a brand that names
   * no method leaves it on.
   */
  public get isLogoutEnabled(): boolean {
    return !this.handsFreeAuthenticationEnabled;
  }

  public get registrationType(): AccountRegistrationType {
    // The configuration can only switch registration off; its kind comes from the brand. With the
    // switch on and no kind named by the brand, the result is still Disabled.
    if (this.isCrv7() || !zvff.getConfig().Registration.EnabledAccountRegistration) {
      return AccountRegistrationType.Disabled;
    }
    return getPlatformFeatures().AccountRegistration ?? AccountRegistrationType.Disabled;
  }

  public get purchaseFlowType(): PurchaseFlowType {
    return getPlatformFeatures().Purchase ?? PurchaseFlowType.Disabled;
  }

  public get firstBootAction(): PlatformFeatures['FirstBootAction'] {
    return getPlatformFeatures().FirstBootAction;
  }

  public get networkConnectionRefreshDelayInMS(): number {
    return getPlatformFeatures().NetworkConnectionRefreshDelayInMS ?? 0;
  }

  public get isEnabledSharingLogs(): boolean {
    if (isWeb) return false;
    // A `false` from the brand wins as well, since `??` passes over null and undefined only. The
    // configuration decides just where the brand is silent.
    return getPlatformFeatures().EnabledSharingLogs ?? zvff.getConfig().Debugging.EnabledSharingLogs;
  }

  public get isDeviceCapabilitesReportingEnabled(): boolean {
    return getPlatformFeatures().DeviceCapabilitesReporting ?? false;
  }
}
