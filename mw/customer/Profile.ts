/*
 * Joins what belongs to one viewer: settings, watch list, continue watching, favourites, avatar
 * and choices kept on the device. Each part is held by a helper whose changes are passed on as
 * events of the profile. A change goes to the back office first and is then applied to the object
 * that stands for the viewer at that moment, as the profiles may be read anew during a request and
 * replace this one. Refreshes of the two lists of titles log their failures, while changes pass
 * them on to the caller.
 */
import {inTime} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {CacheType, ChannelListType, UIEvent} from '@/foundation/domain';
import {doNothing} from '@/foundation/utils';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {DateTimeFormatOption} from '@/mw/configuration/ConfigurationTree';
import {mw} from '@/mw/mw';
import {asksAgain} from './asksAgain';
import {Avatar} from './Avatar';
import {createWatchListManager} from './createWatchListManager';
import {ContinueWatchingEvent, DefaultContinueWatchingManager} from './DefaultContinueWatchingManager';
import {FavoriteChannels} from './FavoriteChannels';
import {PinState} from './PinState';
import {ObservedSettings} from './ObservedSettings';
import {ProfileEvent} from './ProfileEvent';
import {
  completeProfileSettings,
  isFormatAvailable,
  type GivenProfileSettings,
  type ProfileSettings,
} from './profileSettings';
import {ProfileType} from './ProfileType';
import {ViewerDeviceSettings, type ChannelListChoice} from './ViewerDeviceSettings';
import {WatchListEvent, type WatchListManager, type WatchListRefresh} from './WatchListManager';

const TAG = 'Profile';

export interface ProfileInit extends GivenProfileSettings {
  id: string;
  externalId?: string | undefined;
  type?: ProfileType | undefined;
  avatarId?: string | undefined;
}

/**
 * These three are what follow reads after a change. None of them rejects, so a change that has
 * succeeded does not fail because of the reading after it.
 */
const readWatchList = (profile: Profile) => profile.refreshWatchlist({noCache: true});
const readContinueWatching = (profile: Profile) => profile.refreshContinueWatchingList();
const readFavorites = (profile: Profile) => profile.refreshFavoriteChannels().catch(doNothing);

/** One viewer of the customer's account. A setting changes here only once the back office has taken it. */
export class Profile extends ObservedSettings {
  readonly id: string;
  externalId: string | undefined;
  type: ProfileType;
  private _avatar: Avatar | undefined;
  private readonly continueWatchingManager: DefaultContinueWatchingManager;
  /**
   * Compares the object and not the id: an older object of the same viewer stops asking again once
   * it has been replaced.
   */
  private readonly isCurrent = () => mw.customer.currentProfile === this;
  private readonly askForWatchList = asksAgain(this.isCurrent);
  private readonly askForContinueWatching = asksAgain(this.isCurrent);
  private readonly askForFavorites = asksAgain(this.isCurrent);
  /**
   * Avatars are asked for as long as the profile belongs to the customer, whoever is watching.
   */
  private readonly askForAvatar = asksAgain(() => mw.customer.profiles.includes(this));
  /**
   * The latest reading, be it running, done or failed. awaitWatchList joins it instead of asking a
   * second time.
   */
  private watchListReading: Promise<void> | undefined;
  private continueWatchingReading: Promise<void> | undefined;
  private createdWatchListManager: WatchListManager | undefined;
  private readonly favorites: FavoriteChannels;
  private readonly deviceSettings: ViewerDeviceSettings;
  /**
   * The end of the queue of rating changes. It holds no failure, so the next change can be chained
   * to it without a check.
   */
  private ratingsWritten: Promise<void> = Promise.resolve();

  constructor({id, externalId, type = ProfileType.Normal, avatarId, ...settings}: ProfileInit) {
    super(completeProfileSettings(settings));
    this.id = id;
    this.externalId = externalId;
    this.type = type;
    // Knows only its id until refreshAvatar has loaded the rest.
    this._avatar = avatarId ? new Avatar(avatarId) : undefined;
    this.deviceSettings = new ViewerDeviceSettings(id);
    // Loaded favourites are announced with the same event as a new choice of channel list, so a
    // listener cannot tell the two apart.
    this.favorites = new FavoriteChannels(this, () => this.notify(ProfileEvent.ChannelListChanged));
    this.continueWatchingManager = new DefaultContinueWatchingManager(this);
    this.continueWatchingManager.on(ContinueWatchingEvent.ContinueWatchingListChange, () =>
      this.notify(ProfileEvent.ContinueWatchingChange),
    );
  }

  /** Made at its first use: while the profiles are being loaded, nobody knows yet that the customer is a guest. */
  private get watchListManager(): WatchListManager {
    // The listener is added together with the manager, so the change is passed on once and not
    // once for each access.
    if (!this.createdWatchListManager) {
      this.createdWatchListManager = createWatchListManager(this);
      this.createdWatchListManager.on(WatchListEvent.WatchListChange, () =>
        this.notify(ProfileEvent.WatchListChange),
      );
    }
    return this.createdWatchListManager;
  }

  get isMain(): boolean {
    return this.type === ProfileType.Main;
  }

  get avatar(): Avatar | undefined {
    return this._avatar;
  }

  get watchList(): MediaObject[] {
    return this.watchListManager.watchList;
  }

  get continueWatchingList(): MediaObject[] {
    return this.continueWatchingManager.list;
  }

  get favoriteChannelIds(): ReadonlySet<string> | undefined {
    return this.favorites.ids;
  }

  get favoriteChannels(): ChannelObject[] | undefined {
    return this.favorites.channels;
  }

  /** The object that has taken its place, where the profiles have been read anew during a change. */
  private get present(): Profile {
    // Compared by id, as the object may be another. With nobody or someone else as the current
    // profile, this object stays in charge.
    const {currentProfile} = mw.customer;
    return currentProfile?.id === this.id ? currentProfile : this;
  }

  /** A changed list is read again by its own object; the present one may have read it before the change. */
  private async follow(change: Promise<void>, read: (present: Profile) => Promise<void>): Promise<void> {
    // A failed change rejects here, and nothing is read.
    await change;
    if (this.present !== this) await read(this.present);
  }

  // Settings

  setType(type: ProfileType): void {
    this.type = type;
  }

  async setName(name: string, pin?: string): Promise<void> {
    await this.logged('Error setting name', () => boProxy.bo.setNameForProfile(this, name, pin));
    // The present object is looked up after the request, not before: the profiles may have been
    // read anew while it was running.
    this.present.setProperty('name', name);
  }

  async setPin(pin: string): Promise<void> {
    // Leaves pinState as it is; that is changed by setPinState.
    await this.logged('Error setting pin', () => boProxy.bo.setPinForProfile(this, pin));
  }

  /** Rejects when the PIN is wrong. */
  async checkPin(pin: string): Promise<void> {
    // Neither a missing PIN nor a profile without one needs a request: both fail at once, with the
    // same error as a wrong PIN.
    if (!pin) throw new Error(ErrorType.IncorrectPin);
    if (this.pinState === PinState.ProfilePinNotSet) {
      Log.error(TAG, 'Unable to verify pin - profile pin is not set');
      throw new Error(ErrorType.IncorrectPin);
    }
    await this.logged('Error verifying pin', () => boProxy.bo.verifyProfilePin(this, pin));
  }

  async setModifiableProperty<Key extends keyof ProfileSettings>(
    key: Key,
    value: ProfileSettings[Key],
  ): Promise<void> {
    // The order matters: if the back office refuses, setProperty is not reached, the old value
    // stays and no event is sent.
    await this.logged(`Error setting ${key}`, () => boProxy.bo.setDataForProfile(this, key, value));
    this.present.setProperty(key, value);
  }

  setProtectAdultContent(enabled: boolean): Promise<void> {
    return this.setModifiableProperty('protectAdultContent', enabled);
  }

  setIsPCEnabled(enabled: boolean): Promise<void> {
    return this.setModifiableProperty('isPCEnabled', enabled);
  }

  setYearOfBirth(year: number): Promise<void> {
    return this.setModifiableProperty('yearOfBirth', year);
  }

  async setUILanguage(language: string): Promise<void> {
    await this.setModifiableProperty('uiLanguage', language);
    // Reported after each successful request, even when the language was the same before and no
    // change was announced.
    boProxy.reportingManager?.handleUIEvent(UIEvent.LanguageChange, language);
  }

  setPinState(state: PinState): Promise<void> {
    return this.setModifiableProperty('pinState', state);
  }

  async setDateFormat({value}: DateTimeFormatOption): Promise<void> {
    // Checked first, so an unknown format costs no request. The method is async, so the caller
    // gets a rejection and no exception.
    if (!isFormatAvailable(value, mw.configuration.availableDateFormats)) {
      throw new Error(ErrorType.ProfileUpdateFailure, `${value} is not one of allowed Date Formats`);
    }
    await this.setModifiableProperty('dateFormat', value);
  }

  async setTimeFormat({value}: DateTimeFormatOption): Promise<void> {
    if (!isFormatAvailable(value, mw.configuration.availableTimeFormats)) {
      throw new Error(ErrorType.ProfileUpdateFailure, `${value} is not one of allowed Time Formats`);
    }
    await this.setModifiableProperty('timeFormat', value);
  }

  setAudioLanguage(language: string): Promise<void> {
    return this.setModifiableProperty('audioLanguage', language);
  }

  setSubtitleLanguage(language: string): Promise<void> {
    return this.setModifiableProperty('subtitleLanguage', language);
  }

  setUIColor(color: string): Promise<void> {
    return this.setModifiableProperty('uiColor', color);
  }

  setCCEnabled(enabled: boolean): Promise<void> {
    return this.setModifiableProperty('ccEnabled', enabled);
  }

  setShowAdultContent(shown: boolean): Promise<void> {
    return this.setModifiableProperty('showAdultContent', shown);
  }

  setBlockUnratedEvents(blocked: boolean): Promise<void> {
    return this.setModifiableProperty('blockUnratedEvents', blocked);
  }

  setBlockUnratedMovies(blocked: boolean): Promise<void> {
    return this.setModifiableProperty('blockUnratedMovies', blocked);
  }

  /**
   * One after the other: each writes the whole map, so at once they would undo each other. Another device may have
   * changed it, too.
   */
  setPCRating(authority: string, rating: string): Promise<void> {
    const written = this.ratingsWritten.then(async () => {
      // Read inside the queued step, so that it sees what the change before it has written. With
      // MPAA G and FSK 12 stored, choosing MPAA R writes MPAA R and FSK 12.
      const {pcRatings} = await this.logged('Error reading ratings', () => boProxy.bo.getProfile(this.id));
      await this.setModifiableProperty('pcRatings', {...pcRatings, [authority]: rating});
    });
    // The caller gets the failure through written; the queue goes on without it, or one refused
    // rating would block all later ones.
    this.ratingsWritten = written.catch(doNothing);
    return written;
  }

  // Lists

  /** Never rejects, as all refreshes of lists. Only the lineup is awaited, and not for long. */
  async refresh(): Promise<void> {
    const lineup = mw.catalog.refreshCache(CacheType.Channels, CacheType.Content);
    // Also after a late one.
    lineup.then(() => this.refreshGuide(), doNothing);
    try {
      // Fails when the lineup fails and also when it takes too long; the lists are read in both
      // cases.
      await inTime('lineup', lineup);
    } catch (error) {
      Log.error(TAG, 'Error refreshing profile data:', error);
    }
    // Earlier they would take the few connections to a server from what leads home.
    const {currentProfile} = mw.customer;
    // The profiles may have been read anew meanwhile.
    if (currentProfile?.id !== this.id) return;
    // Neither is awaited, which is possible because both catch their own failures.
    void currentProfile.refreshWatchlist();
    void currentProfile.refreshContinueWatchingList();
  }

  /** From an older object of the same viewer: what is known of him counts until it is read anew. */
  takeOver({avatar, watchList, continueWatchingList, favoriteChannelIds}: Profile): void {
    // Keeps a picture that is already loaded, but only when the avatar is still the same one.
    if (avatar?.id === this.avatar?.id) this._avatar = avatar;
    // Copies, as the manager sorts the array it takes in place, and the older object still holds
    // its own.
    this.watchListManager.take([...watchList]);
    this.continueWatchingManager.take([...continueWatchingList]);
    // Set directly, so unlike a refresh this announces no change of the channel list.
    this.favorites.ids = favoriteChannelIds;
  }

  async refreshWatchlist(options?: WatchListRefresh): Promise<void> {
    try {
      // The assignment stands inside the callback, so that each new try replaces the failed
      // reading that awaitWatchList would otherwise join.
      await this.askForWatchList(() => (this.watchListReading = this.watchListManager.refresh(options)));
    } catch (error) {
      Log.error(TAG, 'Refresh watchlist failed with an error:', error);
    }
  }

  async refreshContinueWatchingList(force = false): Promise<void> {
    try {
      await this.askForContinueWatching(
        () => (this.continueWatchingReading = this.continueWatchingManager.refresh(force)),
      );
    } catch (error) {
      Log.error(TAG, 'Refresh continue watching failed with an error:', error);
    }
  }

  /** Once the list has been read: one that could not be is read again, and fails with that. */
  async awaitWatchList(): Promise<MediaObject[]> {
    // Goes to the manager directly and not through askForWatchList, so the caller gets the failure
    // instead of a log entry.
    const read = () => (this.watchListReading = this.watchListManager.refresh());
    // A filled list is returned without a request. For an empty one the latest reading is awaited
    // and, if it failed, made once more; without any reading the first one starts here. A list
    // that was read and is really empty is not asked for again.
    if (this.watchList.length === 0) await (this.watchListReading?.catch(read) ?? read());
    return this.watchList;
  }

  async awaitContinueWatchingList(): Promise<MediaObject[]> {
    const read = () => (this.continueWatchingReading = this.continueWatchingManager.refresh());
    // The same three cases as in awaitWatchList. If the repeated reading fails as well, it is kept
    // as the latest, so the next call tries anew.
    if (this.continueWatchingList.length === 0) await (this.continueWatchingReading?.catch(read) ?? read());
    return this.continueWatchingList;
  }

  async getFullContinueWatchingList(): Promise<MediaObject[]> {
    // Awaited even when the list is filled, as the short list may lack titles. A failure goes to
    // the caller.
    await this.continueWatchingManager.upgradeDataLimits();
    return this.continueWatchingList;
  }

  addToWatchList(media: MediaObject): Promise<void> {
    // The change has already begun when follow gets its promise; follow only adds the reading for
    // a replaced object.
    return this.follow(this.watchListManager.add(media), readWatchList);
  }

  removeFromWatchList(items: MediaObject[]): Promise<void> {
    return this.follow(this.watchListManager.remove(items), readWatchList);
  }

  isOnWatchList(media: MediaObject): boolean {
    return this.watchListManager.isOnWatchList(media);
  }

  setBookmark(media: MediaObject, position: number): Promise<void> {
    return this.follow(this.continueWatchingManager.setBookmark(media, position), readContinueWatching);
  }

  removeFromContinueWatchingList(items: MediaObject[]): Promise<void> {
    return this.follow(this.continueWatchingManager.remove(items), readContinueWatching);
  }

  isOnContinueWatchingList(media: MediaObject): boolean {
    return this.continueWatchingManager.isOnList(media);
  }

  // Channels

  refreshFavoriteChannels(): Promise<void> {
    // Passes failures on, unlike the refreshes of the two lists of titles, so a caller has to
    // handle them.
    return this.askForFavorites(() => this.favorites.refresh());
  }

  isFavoriteChannel(channelId: string): boolean {
    // Looks at the ids and not at the channels, so it also works without a lineup; before the
    // first load the answer is no.
    return this.favorites.ids?.has(channelId) ?? false;
  }

  addChannelToFavorites(channelId: string): Promise<void> {
    return this.follow(this.favorites.add(channelId), readFavorites);
  }

  removeChannelFromFavorites(channelId: string): Promise<void> {
    return this.follow(this.favorites.remove(channelId), readFavorites);
  }

  getFavoriteChannels(): Promise<ChannelObject[]> {
    return this.favorites.get();
  }

  async setCurrentChannelList(choice: ChannelListChoice): Promise<void> {
    // Stored before the event, so that a listener which asks for the current list gets the new
    // choice.
    await this.deviceSettings.setChannelList(choice);
    this.notify(ProfileEvent.ChannelListChanged);
  }

  /** Favourites that the operator keeps no more are all channels. */
  async getCurrentChannelList(): Promise<ChannelListChoice> {
    const choice = await this.deviceSettings.getChannelList();
    // Only the answer changes; the stored choice stays and counts again as soon as favourites are
    // supported.
    const isKept = choice.type !== ChannelListType.Favorites || mw.configuration.favoriteChannelsSupported;
    return isKept ? choice : {type: ChannelListType.All};
  }

  setLastPlayedChannelId(channelId: string): Promise<void> {
    return this.deviceSettings.setLastPlayedChannelId(channelId);
  }

  getLastPlayedChannelId(): Promise<string | undefined> {
    return this.deviceSettings.getLastPlayedChannelId();
  }

  // Avatar

  async setAvatar(avatar: Avatar): Promise<void> {
    await this.logged(`Failed to set avatar ${avatar}`, () => boProxy.bo.setAvatar(this, avatar));
    this.present.takeAvatar(avatar);
  }

  refreshAvatar(): Promise<void> {
    return this.askForAvatar(() => this.readAvatar());
  }

  private async readAvatar(): Promise<void> {
    // Remembered to be compared after loading: if setAvatar has put another object in place by
    // then, the loaded picture is dropped.
    const {avatar} = this;
    if (!avatar) return;
    const load = () => boProxy.bo.getAvatarById(avatar.id);
    const present = await this.logged(`Failed to refresh avatar ${avatar}`, load);
    // Another one may have been chosen meanwhile.
    if (this.avatar === avatar) this.takeAvatar(present);
  }

  async loadExternalId(): Promise<string> {
    // Once the id is known, further calls return it without a request.
    this.externalId ??= (await boProxy.bo.getProfile(this.id)).externalId ?? '';
    return this.externalId;
  }

  override toString(): string {
    return `Profile(id: "${this.id}", name: "${this.name}")`;
  }

  private takeAvatar(avatar: Avatar): void {
    // Announced even when the id is the same, as a loaded avatar brings its picture with it.
    this._avatar = avatar;
    this.notify(ProfileEvent.AvatarChange);
  }

  /**
   * Has to catch its own failure, since refresh starts it without waiting for it and nobody else
   * would handle a rejection.
   */
  private async refreshGuide(): Promise<void> {
    try {
      await mw.catalog.refreshCache(CacheType.EPG);
    } catch (error) {
      Log.error(TAG, 'Error refreshing profile data:', error);
    }
  }

  private async logged<T>(what: string, run: () => Promise<T>): Promise<T> {
    try {
      // The await is needed: a promise that was merely returned would reject outside this try, and
      // nothing would be logged.
      return await run();
    } catch (error) {
      Log.error(TAG, `${what} for profile ${this}`, error);
      throw error;
    }
  }
}
