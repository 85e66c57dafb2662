/*
 * Offers typed accessors over the settings that zvff holds, and combines some of them with
 * platform flags, back office features and the state of mw. The loader methods pass straight
 * through to zvff. The session accessors build on one another: logout support feeds guest
 * browsing, which feeds the login screen, which in turn feeds both sign-up entries. Several
 * language, format and parental control accessors also read mw, which must be set up before they
 * are used.
 */
import {
  isAmazonMobileBrowser,
  isAndroidMobileBrowser,
  isIOSMobileBrowser,
  isMobile,
} from '@/foundation/platform';
import {BODependantFeatures} from '@/mw/bo-proxy/bo/BODependantFeatures';
import {mw} from '@/mw/mw';
import {ParentalControlRating} from '@/mw/parentalControl/ParentalControlRating';
import {createPCPolicy, type PCPolicy} from '@/mw/parentalControl/PCPolicy';
import {AccountRegistrationType, PurchaseFlowType} from '@/packages/brand/current';
import type {
  BaseConfiguration,
  ConfigurationLayer,
  ConfigurationTree,
  DateTimeFormatOption,
  SelectableBackOffice,
} from './ConfigurationTree';
import {ContentSettings} from './ContentSettings';
import {zvff} from './zvff';

export {AccountRegistrationType, BODependantFeatures, PurchaseFlowType};

/**
 * The one reader of the layered configuration. Accessors read it at the moment of the call;
 * the few results that an instance keeps last until a logout brings the next instance.
 */
export class Configuration extends ContentSettings {
  /** Event queries then ask for time-shift properties. */
  public isAssetBasedTstvEnabled = true;
  /**
   * Stays null until the setter accepts a language; until then the getter uses its fallbacks.
   */
  private _uiLanguage: string | null = null;
  /**
   * Here null means not read yet, which an empty list does not: where no ratings are configured,
   * the stored empty list still prevents another reading.
   */
  private _supportedPCRating: ParentalControlRating[] | null = null;
  private _supportedPCAuthorities: string[] | null = null;
  private _pcPolicy: PCPolicy | null = null;

  public uninitialize(): void {}

  // The loader

  public getConfig(): ConfigurationTree {
    return zvff.getConfig();
  }

  public saveDevConfig(layer: ConfigurationLayer): Promise<void> {
    return zvff.saveDevConfig(layer);
  }

  public getDevConfig(): Promise<ConfigurationLayer | undefined> {
    return zvff.getDevConfig();
  }

  public setBackOffice(code: string): Promise<void> {
    return zvff.setBackOffice(code);
  }

  public setZvffProfile(name: string): void {
    zvff.setProfile(name);
  }

  public overrideBaseConfig(config: BaseConfiguration): void {
    zvff.overrideBaseConfig(config);
  }

  public get selectableBackOffices(): SelectableBackOffice[] {
    return zvff.getSelectableBackOffices();
  }

  public get backOfficeCode(): string {
    return zvff.getBackOfficeCode();
  }

  public get zvffProfileName(): string {
    return zvff.getProfileName();
  }

  public get chromecastZvfd(): BaseConfiguration {
    return zvff.getChromecastZvfd();
  }

  // Session

  public get locationServiceURL(): string | undefined {
    return this.environment.LocationServiceURL;
  }

  public get externalCookiesDomain(): string | null | undefined {
    return this.environment.ExternalCookiesDomain;
  }

  public get isLoginSessionRenewEnabled(): boolean {
    return isMobile && this.environment.SSOType === 'Vantor';
  }

  /**
   * All four conditions must hold. Their order matters too: where logout is not available, the
   * back office is not asked.
   */
  public get isGuestBrowsingEnabled(): boolean {
    return (
      this.isLogoutEnabled &&
      this.isFeatureBOSupported(BODependantFeatures.GuestBrowsing) &&
      zvff.getConfig().GuestBrowsing.GuestBrowsingEnabled &&
      this.environment.SSOType === 'Ostreva'
    );
  }

  /**
   * Where guests are not let in, the screen is on whatever its flag says, as users would otherwise
   * have no way in. The flag decides only while guest browsing is enabled.
   */
  public get isLoginScreenEnabled(): boolean {
    return zvff.getConfig().GuestBrowsing.LoginScreenEnabled || !this.isGuestBrowsingEnabled;
  }

  public get isSignUpSignInEnabledInSettings(): boolean {
    return zvff.getConfig().GuestBrowsing.SignUpSignInEnabledInSettings && this.isLoginScreenEnabled;
  }

  public get isSignUpSignInEnabledInMediaDetails(): boolean {
    return zvff.getConfig().GuestBrowsing.SignUpSignInEnabledInMediaDetails && this.isLoginScreenEnabled;
  }

  // Interface

  public get isTstvEnabled(): boolean {
    return this.isAssetBasedTstvEnabled;
  }

  public get welcomePage(): string {
    return this.isLauncher ? '' : zvff.getConfig().UI.UXMWelcomePageSlug;
  }

  public get AppStoreURI(): string {
    // The remote configuration leaves out the stores without an address.
    const {
      AmazonAppStoreURI = '',
      AppleAppStoreURI = '',
      GoogleAppStoreURI = '',
    } = zvff.getConfig().UI.AppStoreRedirectionBanner;
    // Checked before Android, so Amazon's address wins if a browser sets both flags. Outside these
    // mobile browsers the answer is an empty string.
    if (isAmazonMobileBrowser) return AmazonAppStoreURI;
    if (isAndroidMobileBrowser) return GoogleAppStoreURI;
    return isIOSMobileBrowser ? AppleAppStoreURI : '';
  }

  public get notificationsTriggerStyling(): boolean {
    return zvff.getConfig().UI.StylingTriggeringUseCases.includes('notification');
  }

  /** The picture types that a kind of media prefers for a purpose, the best one first. */
  public getPictureTypes(kind: string, purpose: string): string[] {
    // A missing schema, kind or purpose gives an empty list, so callers can loop over the result
    // without a check.
    return zvff.getConfig().UI.PicturesSelectionSchema?.[kind]?.[purpose] ?? [];
  }

  // Languages and formats

  public get uiLanguages(): string[] {
    return this.announcedLanguages ?? zvff.getConfig().Languages.AvailableUILanguages;
  }

  public get audioLanguages(): string[] {
    return this.announcedLanguages ?? zvff.getConfig().Languages.AvailableContentLanguages;
  }

  public get subtitlesLanguages(): string[] {
    return this.audioLanguages;
  }

  public get uiLanguage(): string {
    // Takes the first non-empty value of the user's choice, the configured default and the first
    // language offered. With no choice, no default and the list ['en', 'pl'], that is 'en'.
    return this._uiLanguage || this.defaultUILanguage || this.uiLanguages[0] || '';
  }

  /** Takes only one of `uiLanguages`. */
  public set uiLanguage(language: string) {
    // Any other value is ignored without an error and the earlier choice stays. The check runs
    // only here, so a stored language is not dropped when the list changes later.
    if (language && this.uiLanguages.includes(language)) this._uiLanguage = language;
  }

  public get availableDateFormats(): DateTimeFormatOption[] {
    // A copy, so that a caller may sort or extend the list without altering the configuration; the
    // option objects in it are still shared.
    return [...zvff.getConfig().ProfileSettings.AvailableDateFormats];
  }

  public get availableTimeFormats(): DateTimeFormatOption[] {
    return [...zvff.getConfig().ProfileSettings.AvailableTimeFormats];
  }

  public get dateFormat(): string {
    // Uses || and not ??, because a profile may hold an empty format, which must also give way to
    // the default.
    return mw.customer.currentProfile?.dateFormat || this.defaultDateFormat || '';
  }

  public get timeFormat(): string {
    return mw.customer.currentProfile?.timeFormat || this.defaultTimeFormat || '';
  }

  // Parental control

  public get enabledProtectAdultContentToggle(): boolean {
    return !this.isCrv8() && zvff.getConfig().ParentalControl.EnabledProtectAdultContentToggle;
  }

  public get supportedPCRatings(): ParentalControlRating[] {
    // The ratings are built once from the configuration of that moment; later layers do not change
    // them for this instance.
    this._supportedPCRating ??= (zvff.getConfig().ParentalControl.SupportedPCRatings ?? []).map(
      rating => new ParentalControlRating(rating),
    );
    return this._supportedPCRating;
  }

  public get supportedPCAuthorities(): string[] {
    // Goes through mw.configuration, so an instance must be installed in mw before this is read.
    // If it is this one, the call fixes its ratings as well.
    this._supportedPCAuthorities ??= mw.configuration.supportedPCRatings.map(({authority}) => authority);
    return this._supportedPCAuthorities;
  }

  public get pcPolicy(): PCPolicy {
    this._pcPolicy ??= createPCPolicy();
    return this._pcPolicy;
  }

  /** Those that the UX manager offers, once it has said so. */
  private get announcedLanguages(): string[] | undefined {
    const languages = mw.cms.getUILanguages();
    // Turns an empty list into undefined so that the ?? in the language accessors moves on to the
    // configured lists; an empty array would count as an answer there.
    return languages.length > 0 ? languages : undefined;
  }
}
