import {inTime, newestAnswer} from '@/foundation/core/async';
import {Error, Errors, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {ConsentSlug, ConsentType, FeedbackEvent, PictureMode} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {createLocalSettings} from '@/foundation/storage';
import {loadLastLanguage} from '@/i18n/language';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {CookieName} from '@/mw/backOffice/CookieName';
import type {
  AccountData,
  Consent,
  ConsentInfo,
  CustomerData,
  ProfileProperties,
  RegistrationRequest,
} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {cmsInTime} from '@/mw/cms/cmsInTime';
import {mw} from '@/mw/mw';
import type {ExternalCookiesHandler} from '@/mw/network/ExternalCookiesHandler';
import {
  getProfilePCSettingChanged,
  isProfilePCChanged,
  PCChangeStatus,
} from '@/mw/parentalControl/PCChangeStatus';
import {legacyCredentialsStorage} from '@/mw/sso/LegacyCredentialsStorage';
import type {LoginCredentials} from '@/mw/sso/LoginCredentials';
import {asksAgain} from './asksAgain';
import type {Avatar} from './Avatar';
import {AvatarsCache} from './AvatarsCache';
import {ConsentsSortPredicates, findUndecided, markAnswers, type AnsweredConsent} from './consents';
import {CustomerEvent, type CustomerEvents, type ProfileChange} from './CustomerEvent';
import {Device} from './Device';
import {preloadGuide} from './preloadGuide';
import type {Profile} from './Profile';
import {ProfileEvent, type ProfilePropertiesChange} from './ProfileEvent';
import {isPCPropertyChanged, pcProperties} from './profileSettings';
import {tabStore} from '@/platform/keyValueStore/tabStore';
import {reloadMark} from './reloadMark';
import {runTasks} from './runTasks';
import {stopPlayback} from './stopPlayback';

const TAG = 'Customer';

const registrationFailures = new Map<unknown, CustomerEvent>([
  [ErrorType.TooManyDevices, CustomerEvent.TooManyDevices],
  [ErrorType.TooManyDeviceSwaps, CustomerEvent.TooManyDeviceSwaps],
]);

/** What a change on another device changes on the whole screen here, besides the language. */
const shownEverywhere = ['dateFormat', 'timeFormat', ...pcProperties] as const;

const lastUsedProfileKey = 'last_used_profile_id';

/** Which lists the current profile loads anew together with the profiles; all where nothing is said. */
export interface ProfilesRefresh {
  refreshWatchlist?: boolean;
  refreshContinueWatching?: boolean;
  refreshFavoriteChannels?: boolean;
  /** Nothing at all, while the profiles are those that are known. */
  onlyWhenChanged?: boolean;
}

interface ProfilesReading extends ProfilesRefresh {
  /** A language that another device has chosen builds all screens anew: away from home it has to wait. */
  isAtHome?: () => boolean;
  /** Nobody is asked when they cannot be read. */
  isUnattended?: boolean;
}

const describeProfiles = (profiles: readonly Profile[]): string =>
  JSON.stringify(profiles.map(each => [each.id, each.type, each.avatar?.id, each.getProperties()]));

/** The signed-in customer with the profiles, for the life of one login. */
export class Customer extends EventEmitter<CustomerEvents> {
  consentsInfo: ConsentInfo[] | undefined;
  acceptedEULAVersion: string | undefined;
  customData: CustomerData['customData'];
  mainProfile: Profile | undefined;
  currentProfile: Profile | undefined;
  private guest = false;
  currentDevice: Device | undefined;
  id: string | undefined;
  externalId: string | undefined;
  defaultProfileId = '';
  regionId: string | undefined;
  stylingName = '';
  profiles: Profile[] = [];
  readonly avatarsCache = new AvatarsCache();
  /** Of the first profiles; never rejects. */
  private avatarsReading = Promise.resolve();
  private loadLastUsedProfileOnInit = true;
  /** After a logout the other modules belong to the next customer. */
  private uninitialized = false;
  private readonly askForProfiles = newestAnswer();
  private readonly askForNews = asksAgain(() => !this.uninitialized);
  private languageChanges = 0;
  /** Nobody knows how far it has come: the next one, also to the same profile, does all of it. */
  private failedChange: ProfileChange | undefined;
  /** The list of devices could not be read: this one may well be in it. */
  private mayBeRegistered = false;

  constructor(private readonly externalCookiesHandler: ExternalCookiesHandler) {
    super();
  }

  get isAnonymous(): boolean {
    return this.guest;
  }

  getCustomData(): CustomerData['customData'] {
    return this.customData;
  }

  // Purchase PIN

  async checkPurchasePin(pin: string): Promise<void> {
    try {
      await boProxy.bo.verifyPurchasePin(pin);
    } catch (error) {
      Log.error(TAG, 'Error verifying purchase pin:', error);
      throw error;
    }
  }

  async setPurchasePin(pin: string): Promise<void> {
    try {
      await boProxy.bo.setPurchasePin(pin);
    } catch (error) {
      Log.error(TAG, 'Error setting purchase pin:', error);
      throw error;
    }
  }

  // Consents

  async setConsent(name: string, version: string, accepted: boolean, customerId?: string): Promise<void> {
    const consent = `consent: ${name}, version: ${version}, accepted: ${accepted}`;
    try {
      await boProxy.bo.setConsent(name, version, accepted, customerId);
      Log.info(TAG, `Successfully updated ${consent}`);
    } catch (error) {
      Log.error(TAG, `Could not update ${consent}, error:`, error);
      throw error;
    }
  }

  /** Everything that the operator asks consent for, with the customer's answers. */
  async getConsents(
    compare = ConsentsSortPredicates.byTitle,
    includeDecisions = true,
  ): Promise<AnsweredConsent[]> {
    try {
      const [consents, decisions] = await Promise.all([
        mw.cms.getConsentList(),
        includeDecisions ? mw.cms.getConsentInfoList() : [],
      ]);
      Log.info(TAG, `Received consents: ${consents.length}, decisions: ${decisions.length}`);
      return markAnswers([...consents].sort(compare), decisions);
    } catch (error) {
      Log.error(TAG, 'Could not retrieve consents:', error);
      throw error;
    }
  }

  /** What the account holder has yet to decide on. */
  async getNewConsents(compare = ConsentsSortPredicates.byType(ConsentType.Mandatory)): Promise<Consent[]> {
    if (this.isAnonymous) {
      Log.info(TAG, 'New consents are not available in anonymous mode');
      return [];
    }
    if (!this.currentProfile?.isMain) {
      Log.info(TAG, 'New consents are available only for main profiles');
      return [];
    }
    if (!this.mainProfile) {
      Log.error(TAG, 'Unable to get new consents - main profile is missing');
      throw Errors.MainProfileNotFound;
    }
    try {
      const [consents, decisions] = await Promise.all([mw.cms.getConsentList(), mw.cms.getConsentInfoList()]);
      const undecided = findUndecided(consents, decisions)
        // Its earlier acceptance may still be on the way into the consents.
        .filter(({name, version}) => name !== ConsentSlug.ZelvoEula || version !== this.acceptedEULAVersion)
        .sort(compare);
      Log.info(TAG, `Got ${undecided.length} new consents`);
      return undecided;
    } catch (error) {
      Log.error(TAG, 'Failed to get new consents - got error', error);
      return [];
    }
  }

  /** The licence was once accepted outside the consents; takes such an answer over without waiting. */
  migrateEULAConsent(): void {
    const name = ConsentSlug.ZelvoEula;
    const version = this.acceptedEULAVersion;
    if (!version || this.consentsInfo?.some(consent => consent.name === name && consent.accepted)) return;
    Log.info(TAG, `Migrating EULA consent version ${version} to new consents`);
    this.consentsInfo?.push({name, version, accepted: true});
    this.setConsent(name, version, true).catch((error: unknown) => {
      Log.error(TAG, 'Error while migrating EULA consent', error);
    });
  }

  // Account

  async register(account: RegistrationRequest): Promise<unknown> {
    let answer: unknown;
    try {
      answer = await boProxy.bo.registerAccount(account);
    } catch (error) {
      Log.error(TAG, 'Registration error', error);
      this.notify(CustomerEvent.RegistrationError);
      throw error;
    }
    this.notify(CustomerEvent.Registered);
    return answer;
  }

  async getAccount(): Promise<AccountData> {
    return boProxy.bo.getAccount();
  }

  async validate(account: AccountData): Promise<unknown> {
    return boProxy.bo.validateAccount(account);
  }

  async update(changes: AccountData): Promise<unknown> {
    return boProxy.bo.updateAccount(changes);
  }

  async sendAccountActivationNotification(emailOrUsername: string): Promise<unknown> {
    return boProxy.bo.sendAccountActivationNotification(emailOrUsername);
  }

  async requestAccountDelete(): Promise<unknown> {
    return boProxy.bo.requestAccountDelete();
  }

  /** With the code that the customer has been sent. */
  async deleteAccount(code: string): Promise<unknown> {
    return boProxy.bo.deleteAccount(code);
  }

  // Before any login

  static async activateAccount(accountId: string, token: string): Promise<unknown> {
    return boProxy.bo.activateAccount(accountId, token);
  }

  static async resetPassword(emailOrUsername: string): Promise<unknown> {
    return boProxy.bo.resetPassword(emailOrUsername);
  }

  static async setPassword(password: string, token: string): Promise<unknown> {
    return boProxy.bo.setPassword(password, token);
  }

  static async requestEmailChange(): Promise<unknown> {
    return boProxy.bo.requestEmailChange();
  }

  static async verifyChangeEmailCode(code: string): Promise<unknown> {
    return boProxy.bo.verifyChangeEmailCode(code);
  }

  static async verifyNewEmail(email: string, code: string): Promise<unknown> {
    return boProxy.bo.verifyNewEmail(email, code);
  }

  static async confirmChangeEmail(token: string): Promise<unknown> {
    return boProxy.bo.confirmChangeEmail(token);
  }

  // Feedback and saved credentials

  async sendFeedback(feedbackKey: string, freeText?: string): Promise<void> {
    if (!boProxy.analytics) throw new Error(ErrorType.NotImplemented, 'Analytics client not initialized');
    const event = new FeedbackEvent(feedbackKey, freeText);
    await boProxy.analytics.sendFeedbackEvents([FeedbackEvent.eventToPayloadEvent(event)]);
  }

  async getSavedCredentials(): Promise<Partial<LoginCredentials> | undefined> {
    const saved = await legacyCredentialsStorage.getSavedCredentials();
    if (saved) return saved;
    const username = this.externalCookiesHandler.getCookie(CookieName.UserName);
    return username ? {username} : undefined;
  }

  async clearSavedCredentials(): Promise<void> {
    this.externalCookiesHandler.clearCookie(CookieName.UserName);
    await legacyCredentialsStorage.clearSavedCredentials();
  }

  async registerDevice(): Promise<void> {
    if (this.currentDevice) {
      Log.info(TAG, 'There is no need to register a device');
      this.notify(CustomerEvent.DeviceRegistered);
      return;
    }
    Log.info(TAG, 'Registering a device');
    const manager = DeviceManager.getInstance();
    const device = new Device(manager.getId(), manager.getDeviceName());
    try {
      const registering = boProxy.bo.registerDevice(device);
      await (this.mayBeRegistered ? inTime('devices', registering) : registering);
    } catch (error) {
      Log.error(TAG, 'Register device failed:', error);
      const limit = registrationFailures.get(error instanceof Error ? error.type : undefined);
      if (limit || !this.mayBeRegistered) {
        this.notify(limit ?? CustomerEvent.FailedToRegisterNewDevice);
        throw error;
      }
    }
    this.currentDevice = device;
    this.notify(CustomerEvent.DeviceRegistered);
  }

  async unregisterDevices(devices: Device[], pin?: string): Promise<void> {
    await boProxy.bo.unregisterDevices(devices, pin);
  }

  async getRegisteredDevices(): Promise<Device[]> {
    return boProxy.bo.getDevices();
  }

  /** Nothing when this device is not among the registered ones, or when they cannot be asked for. */
  async getCurrentDevice(): Promise<Device | undefined> {
    const deviceId = DeviceManager.getInstance().getId();
    try {
      return (await inTime('devices', boProxy.bo.getDevices())).find(({id}) => id === deviceId);
    } catch (error) {
      Log.error(TAG, 'Getting device id failed:', error);
      this.mayBeRegistered = true;
      return undefined;
    }
  }

  private readonly onDeviceUnregistered = (): void => {
    this.currentDevice = undefined;
    this.mayBeRegistered = false;
    this.notify(CustomerEvent.DeviceUnregistered);
  };

  private readonly localSettings = createLocalSettings(
    () => `BO_${mw.configuration.backOfficeCode}_CUSTOMER_${this.id ?? this.externalId}_`,
  );

  async initialize(): Promise<void> {
    const [data, device] = await Promise.all([
      boProxy.bo.getCustomer(),
      this.getCurrentDevice(),
      this.avatarsCache.initialize(),
    ]);
    if (this.uninitialized) return;
    this.notify(CustomerEvent.CustomerAndAvatarsInitialized);
    this.takeData(data);
    if (data.profiles?.length) {
      this.profiles = data.profiles;
      this.notify(CustomerEvent.ProfileListUpdate, this.profiles);
      this.avatarsReading = this.refreshAvatars();
      void this.avatarsReading.then(() => this.notify(CustomerEvent.ProfileListUpdate, this.profiles));
    }
    if (data.mainProfile) this.mainProfile = data.mainProfile;
    if (data.pvrQuota) mw.pvr.setPVRQuota(data.pvrQuota);
    this.currentDevice = device;
    this.migrateEULAConsent();
    mw.bo.on(BackOfficeEvent.deviceUnregistered, this.onDeviceUnregistered);
    this.notify(CustomerEvent.CustomerDataLoaded);
  }

  /** A cast receiver plays for one profile and needs no list. */
  async baseInitalize(profileId: string, mainProfileId?: string): Promise<void> {
    this.currentProfile = await boProxy.bo.getProfile(profileId);
    if (this.currentProfile.isMain) this.mainProfile = this.currentProfile;
    else if (mainProfileId) this.mainProfile = await boProxy.bo.getProfile(mainProfileId);
    this.currentDevice = await this.getCurrentDevice();
  }

  async baseAnonymousInitialize(): Promise<void> {
    const {isAnonymous, mainProfile} = await boProxy.bo.getCustomer();
    this.guest = isAnonymous === true;
    if (mainProfile) {
      this.mainProfile = mainProfile;
      this.currentProfile = mainProfile;
    }
    this.currentDevice = await this.getCurrentDevice();
  }

  uninitialize(): void {
    this.uninitialized = true;
    mw.bo.off(BackOfficeEvent.deviceUnregistered, this.onDeviceUnregistered);
    void this.avatarsCache.uninitialize();
    this.clear();
    this.currentProfile?.off(ProfileEvent.PropertiesChange, this.onProfilePropertiesChange);
    this.profiles = [];
    this.mainProfile = undefined;
    this.currentProfile = undefined;
    this.currentDevice = undefined;
    this.regionId = undefined;
  }

  setRegionId(id: string | undefined): void {
    this.regionId = id;
  }

  setLoadLastUsedProfileOnInit(load: boolean): void {
    this.loadLastUsedProfileOnInit = load;
  }

  private takeData(data: CustomerData): void {
    this.id = data.id || undefined;
    this.externalId = data.externalId || undefined;
    this.regionId = data.regionId || undefined;
    this.defaultProfileId = data.defaultProfileId ?? '';
    this.stylingName = data.stylingName ?? '';
    this.consentsInfo = data.consentsInfo;
    this.acceptedEULAVersion = data.acceptedEULAVersion;
    this.customData = data.customData;
    this.guest = data.isAnonymous === true;
  }

  // The current profile

  /** Ends in a selected profile, or in the event that asks the user for a PIN or a choice. */
  async initProfiles(): Promise<void> {
    try {
      const profile = await this.getInitialProfile();
      if (!profile) {
        Log.info(TAG, 'No initial profile found. Profile choice required.');
        this.notify(CustomerEvent.ProfileChoiceRequired);
      } else if (profile.isPinRequired && !(await reloadMark.read()).reloaded) {
        Log.info(TAG, `Profile ${profile.name} pin required.`);
        this.notify(CustomerEvent.ProfilePinRequired, profile);
      } else {
        await this.setProfile(profile);
      }
    } finally {
      reloadMark.forget();
    }
  }

  async getInitialProfile(): Promise<Profile | undefined> {
    const reload = await reloadMark.read();
    const wantsLastUsed = this.loadLastUsedProfileOnInit || (reload.reloaded && reload.profileSelected);
    // Another tab may have another viewer.
    const lastUsedIds = wantsLastUsed
      ? [await tabStore?.getItem(lastUsedProfileKey), await this.localSettings.get(lastUsedProfileKey)]
      : [];
    const [lastUsed] = lastUsedIds.flatMap(lastUsedId => this.profiles.filter(({id}) => id === lastUsedId));
    return lastUsed ?? (this.profiles.length === 1 ? this.profiles[0] : undefined);
  }

  async clearLastUsedProfile(): Promise<void> {
    await tabStore?.removeItem(lastUsedProfileKey);
    await this.localSettings.remove(lastUsedProfileKey);
  }

  getProfile(): Profile {
    if (!this.currentProfile) {
      Log.error(TAG, 'getProfile: no current profile');
      throw new Error(ErrorType.UnknownError, 'No current profile');
    }
    return this.currentProfile;
  }

  isProfileSelected(): boolean {
    return !!this.currentProfile;
  }

  /** The profile is current from the start of the change on, even when a later step fails. */
  async setProfile(profile?: Profile | null, pin?: string | null): Promise<void> {
    const {currentProfile, failedChange} = this;
    // Who has been asked for his PIN may have been read anew meanwhile.
    const to = this.profiles.find(({id}) => id === profile?.id) ?? profile ?? undefined;
    if (to === currentProfile && !failedChange) {
      Log.info(TAG, 'New profile is the same as current, not changing');
      this.notify(CustomerEvent.ProfileChangeFinished, {to, from: to});
      return;
    }
    const {from} = failedChange ?? {from: currentProfile};
    this.failedChange = undefined;
    // It writes the place in a film for the current profile: that of who has watched it.
    const stopping = stopPlayback();
    this.currentProfile = to;
    this.notify(CustomerEvent.ProfileChangeStarted, {to, from});
    try {
      await Promise.allSettled([stopping]);
      if (to) await boProxy.sso.switchProfile(to, pin ?? '');
      this.followIfCurrent(to);
      this.followIfCurrent(currentProfile);
      if (this.currentProfile) await this.rememberProfile(this.currentProfile.id);
      await this.onProfileChange({to, from}, stopping, failedChange !== undefined);
    } catch (error) {
      Log.error(TAG, 'Changing the profile failed', error);
      // A later one may have succeeded.
      if (to?.id === this.currentProfile?.id) this.failedChange = {to, from};
      this.notify(CustomerEvent.ProfileChangeFailed, error);
      throw error;
    }
    Log.info(TAG, 'Successfully changed profile to:', String(to));
    // The profiles may have been read anew meanwhile.
    const present = to?.id === this.currentProfile?.id ? this.currentProfile : to;
    this.notify(CustomerEvent.ProfileChangeFinished, {to: present, from});
  }

  /** A full storage keeps nobody from watching. */
  private async rememberProfile(id: string): Promise<void> {
    try {
      await tabStore?.setItem(lastUsedProfileKey, id);
      await this.localSettings.set(lastUsedProfileKey, id);
    } catch (error) {
      Log.error(TAG, 'The profile could not be remembered', error);
    }
  }

  /** By the end of a switch another one may have overtaken it. */
  private followIfCurrent(profile: Profile | undefined): void {
    const follow = profile === this.currentProfile ? 'on' : 'off';
    profile?.[follow](ProfileEvent.PropertiesChange, this.onProfilePropertiesChange);
  }

  private onProfileChange(
    {to, from}: ProfileChange,
    stopping: Promise<void>,
    isAfterFailure: boolean,
  ): Promise<void> {
    const tasks = [
      () => stopping,
      async () => {
        const [oldLanguage, newLanguage] = [from?.uiLanguage ?? '', to?.uiLanguage];
        if (newLanguage === undefined || (oldLanguage === newLanguage && !isAfterFailure)) return;
        Log.info(TAG, `Updating UI language from ${oldLanguage} to ${newLanguage}`);
        await this.handleUILanguageChange(oldLanguage, newLanguage, false);
      },
      () => to?.refresh(),
      () => {
        if (!from) void preloadGuide();
      },
      () => {
        if (isAfterFailure || isProfilePCChanged({to, from}))
          void this.handlePCSettingsChange(PCChangeStatus.NeedChange, false);
      },
    ];
    return runTasks(tasks.map(task => () => (this.uninitialized ? undefined : task())));
  }

  private readonly onProfilePropertiesChange = ({from, to, key}: ProfilePropertiesChange): void => {
    switch (key) {
      case 'name':
        this.notify(CustomerEvent.ProfileListUpdate, this.profiles);
        break;
      case 'uiLanguage':
        this.handleUILanguageChange(from.uiLanguage, to.uiLanguage, true).catch((error: unknown) => {
          Log.error(TAG, 'Failed to update customer language - got error', error);
        });
        break;
      case 'dateFormat':
        this.notify(CustomerEvent.DateFormatChanged, {from: from.dateFormat, to: to.dateFormat});
        break;
      case 'timeFormat':
        this.notify(CustomerEvent.TimeFormatChanged, {from: from.timeFormat, to: to.timeFormat});
        break;
      case 'isPCEnabled':
        this.notify(CustomerEvent.PCEnabledChanged, {from: from.isPCEnabled, to: to.isPCEnabled});
        break;
    }
    const status = getProfilePCSettingChanged({key, to});
    if (status !== undefined) void this.handlePCSettingsChange(status, true);
  };

  async handleUILanguageChange(from: string, to: string, forceRefresh: boolean): Promise<void> {
    const change = ++this.languageChanges;
    mw.configuration.uiLanguage = to;
    if (forceRefresh) await this.readInNewLanguage();
    if (change === this.languageChanges) this.notify(CustomerEvent.UILanguageChanged, {from, to});
  }

  private async readInNewLanguage(): Promise<void> {
    await mw.catalog.onUILanguageChange();
    await this.refreshCurrentLists();
  }

  async handlePCSettingsChange(pcChangeStatus: PCChangeStatus, forceRefresh: boolean): Promise<void> {
    if (forceRefresh) await this.refreshCurrentLists();
    this.notify(CustomerEvent.PCSettingsChanged, {pcChangeStatus, forceRefresh});
  }

  private async refreshCurrentLists(): Promise<void> {
    const profile = this.currentProfile;
    await Promise.all([profile?.refreshWatchlist({force: true}), profile?.refreshContinueWatchingList(true)]);
  }

  getSavedUILanguage(): Promise<string> {
    return loadLastLanguage();
  }

  // All profiles

  /** Answers with the error of a creation that succeeded only in part. */
  async addProfile(properties: ProfileProperties, pin?: string): Promise<{error: Error | undefined}> {
    const {profileCreated, error} = await boProxy.bo.createProfile(properties, pin);
    if (error) Log.error(TAG, 'Some errors occurred when creating new profile:', error);
    else if (profileCreated) Log.info(TAG, 'Successfully created new profile!');
    if (!profileCreated) throw error ?? new Error(ErrorType.ProfileCreationFailure);
    await this.refreshProfiles();
    return {error};
  }

  async deleteProfile(profile: Profile, pin?: string): Promise<void> {
    if (profile.isMain) throw new Error(ErrorType.ProfileCannotRemoveMaster);
    await boProxy.bo.deleteProfile(profile, pin);
    // Lists that are still on their way may hold it.
    this.askForProfiles()();
    this.profiles = this.profiles.filter(({id}) => id !== profile.id);
    this.notify(CustomerEvent.ProfileListUpdate, this.profiles);
    if (this.currentProfile?.id === profile.id) await this.setProfile();
  }

  /** Never rejects. */
  async refreshProfiles(options?: ProfilesRefresh): Promise<void> {
    try {
      await this.readProfiles(options);
    } catch (error) {
      Log.error(TAG, 'error while refresh profiles', error);
    }
  }

  private async readProfiles(options?: ProfilesReading): Promise<void> {
    const isNews = this.askForProfiles();
    const known = describeProfiles(this.profiles);
    const profiles = await boProxy.bo.getProfiles(options);
    if (!isNews() || this.uninitialized) return undefined;
    // What has been changed here meanwhile may be newer than the answer.
    if (describeProfiles(this.profiles) !== known) return this.readProfiles(options);
    const {currentProfile} = this;
    if (currentProfile && !options?.isAtHome?.())
      profiles.find(({id}) => id === currentProfile.id)?.setProperty('uiLanguage', currentProfile.uiLanguage);
    if (options?.onlyWhenChanged && describeProfiles(profiles) === known) return undefined;
    for (const profile of profiles) {
      const earlier = this.profiles.find(({id}) => id === profile.id);
      if (earlier) profile.takeOver(earlier);
    }
    this.profiles = profiles;
    this.mainProfile = this.profiles.find(({isMain}) => isMain);
    await this.updateCurrentProfile(this.profiles, options);
    await this.refreshAvatars();
    this.notify(CustomerEvent.ProfileListUpdate, this.profiles);
    await this.leaveRemovedProfile();
  }

  /** Of all profiles, without the lists. Rejects when they could not be read. */
  readSettings(): Promise<void> {
    return this.readProfiles({
      isUnattended: true,
      onlyWhenChanged: true,
      refreshWatchlist: false,
      refreshContinueWatching: false,
      refreshFavoriteChannels: false,
    });
  }

  /** For who comes back: what other devices have changed meanwhile, also in the viewer's own lists. Never rejects. */
  async catchUp(isAtHome: () => boolean): Promise<void> {
    const profile = this.currentProfile;
    await Promise.all([
      this.askForNews(() => this.readProfiles({onlyWhenChanged: true, isAtHome})).catch((error: unknown) =>
        Log.error(TAG, 'The profiles could not be read anew', error),
      ),
      profile?.refreshWatchlist({noCache: true}),
      profile?.refreshContinueWatchingList(),
      profile?.refreshFavoriteChannels().catch(doNothing),
    ]);
  }

  /** Another device has removed it: nothing would play with it any more. */
  private async leaveRemovedProfile(): Promise<void> {
    const {currentProfile, profiles, mainProfile} = this;
    if (!currentProfile || !mainProfile || profiles.some(({id}) => id === currentProfile.id)) return;
    Log.warn(TAG, 'The current profile has been removed elsewhere');
    await this.setProfile();
  }

  /** Puts the fresh object of the current profile in its place; the listeners follow it by the event. */
  async updateCurrentProfile(profiles: readonly Profile[], options: ProfilesRefresh = {}): Promise<void> {
    const from = this.currentProfile;
    const to = from && profiles.find(({id}) => id === from.id);
    if (!to) return;
    this.currentProfile = to;
    to.on(ProfileEvent.PropertiesChange, this.onProfilePropertiesChange);
    if (to.uiLanguage !== from.uiLanguage) {
      void this.readInNewLanguage();
      // At once: who leaves home now would find the texts in one language, and the films in the other.
      await this.handleUILanguageChange(from.uiLanguage, to.uiLanguage, false);
    }
    const {refreshWatchlist = true, refreshContinueWatching = true, refreshFavoriteChannels = true} = options;
    const refreshedData = {
      watchlist: refreshWatchlist,
      continueWatching: refreshContinueWatching,
      favoriteChannels: refreshFavoriteChannels && mw.catalog.hasChannels(),
    };
    if (isPCPropertyChanged(to, from)) {
      await to.refresh();
    } else {
      await Promise.all([
        refreshedData.watchlist && to.refreshWatchlist(),
        refreshedData.continueWatching && to.refreshContinueWatchingList(),
        // Those read before still count.
        refreshedData.favoriteChannels && to.refreshFavoriteChannels().catch(doNothing),
      ]);
    }
    // By now another viewer may have come.
    const present = this.currentProfile;
    if (present?.id === from.id) {
      this.notify(CustomerEvent.CurrentProfileRefreshed, {to: present, from, refreshedData});
      for (const key of shownEverywhere) {
        if (present[key] !== from[key]) this.onProfilePropertiesChange({from, to: present, key});
      }
    }
    if (to !== from) from.clear();
  }

  // Avatars

  async refreshAvatars(): Promise<void> {
    if (!mw.configuration.avatarsEnabled || this.isAnonymous) return;
    const reading = Promise.all(
      this.profiles.map(async profile => {
        try {
          await profile.refreshAvatar();
        } catch (error) {
          Log.error(TAG, 'Failed to refresh the avatars.', error);
        }
      }),
    );
    if (await cmsInTime(reading)) return;
    void reading.then(() => this.notify(CustomerEvent.ProfileListUpdate, this.profiles));
  }

  async getAvatars(): Promise<Avatar[]> {
    return mw.configuration.avatarsEnabled ? boProxy.bo.getAvatars() : [];
  }

  async getAvatarPictureUrl(
    avatar: Avatar | undefined,
    size: number,
    mode = PictureMode.FIT,
  ): Promise<string> {
    let known = avatar;
    if (avatar && !avatar.url) {
      await this.avatarsReading;
      known = this.profiles.find(profile => profile.avatar?.id === avatar.id)?.avatar ?? avatar;
    }
    return this.avatarsCache.getPictureUrl(known, size, mode);
  }
}
