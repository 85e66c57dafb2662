/*
 * Drives a customer through choices and changes of profile, refreshed profile lists, device
 * registration, consents and the account. Customer events and the marks left by the mocks go into
 * one shared array, `steps`, so a single comparison shows what ran and in which order. Each test
 * starts with a new customer, an empty storage and a fresh back office, and then sets the members
 * of `bo` or the variables that the mocks read when they are called. Many tests empty `steps`
 * midway to look only at what follows. Promises that a test resolves itself bring about late
 * answers and overlapping calls.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {awaitImmediate, createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {ConsentType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {asyncStorage} from '@/foundation/storage';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import type {BOAdapter, Consent, ConsentInfo} from '@/mw/bo-proxy/bo/BOAdapter';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import type {ExternalCookiesHandler} from '@/mw/network/ExternalCookiesHandler';
import {PCChangeStatus} from '@/mw/parentalControl/PCChangeStatus';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {Avatar} from './Avatar';
import {ConsentsSortPredicates} from './consents';
import {Customer} from './Customer';
import {CustomerEvent} from './CustomerEvent';
import {Device} from './Device';
import {PinState} from './PinState';
import {Profile, type ProfileInit} from './Profile';
import {ProfileEvent} from './ProfileEvent';
import {ProfileType} from './ProfileType';

const steps = vi.hoisted((): string[] => []);
/**
 * `vi.mock` is moved above the imports, and the factory below reads this object as soon as the
 * mocked module is loaded; an ordinary constant would not be initialized by then.
 */
const reload = vi.hoisted(() => ({reloaded: true, profileSelected: true}));

vi.mock('@/mw/developer/bundleReload', () => ({bundleReloadState: Promise.resolve(reload)}));
// Names the profile that is current at the moment of the call. This proves that playback stops
// while the former profile is still in place: `undefined` at the first change, `a` on the way from
// `a` to `b`.
vi.mock('./stopPlayback', () => ({
  stopPlayback: async () => void steps.push(`stop playback of ${customer.currentProfile?.id}`),
}));
vi.mock('./preloadGuide', () => ({preloadGuide: async () => void steps.push('preload guide')}));

/**
 * Every operation is optional: `beforeEach` supplies only `getDevices`, and a test adds those that
 * its own path calls.
 */
type Operations = {[Name in keyof BOAdapter]?: BOAdapter[Name]};

let customer: Customer;
let bo: Operations;
let session: EventEmitter<{[BackOfficeEvent.deviceUnregistered]: void}>;
let switchProfile: () => Promise<void>;
let consents: Consent[];
let decisions: ConsentInfo[];

/**
 * Gives a function, so that the rejected promise comes into being only when the operation is
 * called. One made in advance could be reported as unhandled before anybody awaits it.
 */
const reject = (type: ErrorType) => () => Promise.reject(new Error(type));

/**
 * A profile whose `refresh` only leaves a mark. Its other methods stay real, which the tests of
 * the watch list and of property changes need.
 */
const profile = (id: string, init: Partial<ProfileInit> = {}): Profile => {
  const made = new Profile({id, name: id, uiLanguage: 'en', ...init});
  vi.spyOn(made, 'refresh').mockImplementation(async () => void steps.push(`refresh ${id}`));
  return made;
};

beforeEach(async () => {
  vi.spyOn(Log, 'info').mockReturnValue();
  vi.spyOn(Log, 'error').mockReturnValue();
  // A change of profile writes to this storage and the choice of the initial one reads from it, so
  // leftovers would carry over into the next test.
  await asyncStorage.clear();
  // Emptied in place, because the mocks and the listeners hold on to this very array.
  steps.length = 0;
  consents = [];
  decisions = [];
  // Takes the part of `mw.bo`: through `session.notify` a test announces that the back office has
  // dropped the device.
  session = new EventEmitter();
  switchProfile = async () => void steps.push('switch at sign-on');
  const formats = [{value: 'DD/MM/YYYY'}, {value: 'MM/DD/YYYY'}];
  installMw({
    bo: session as never,
    configuration: {
      uiLanguage: 'en',
      avatarsEnabled: false,
      enabledWatchlist: true,
      enabledProtectAdultContentToggle: false,
      enabledProtectAdultContentByDefault: true,
      availableDateFormats: formats,
      availableTimeFormats: [{value: 'HH:mm'}],
      defaultDateFormat: 'DD/MM/YYYY',
      defaultTimeFormat: 'HH:mm',
      defaultUILanguage: 'en',
      defaultAudioLanguage: 'auto',
      defaultSubtitlesLanguage: 'off',
      backOfficeCode: 'Prod',
    },
    catalog: {
      hasChannels: () => false,
      onUILanguageChange: async () => void steps.push('reload catalog'),
      getWatchList: async () => [],
      getContinueWatching: async () => [],
    },
    cms: {getConsentList: async () => consents, getConsentInfoList: async () => decisions},
    // What a profile could not read is asked for again, perhaps in a later test.
    get customer() {
      // Read at each access: the customer is created only after `installMw`, so a plain property
      // would hold the one of the previous test, or `undefined` in the first.
      return customer;
    },
  });
  bo = {getDevices: async () => []};
  // Looks up `switchProfile` at the time of the call, so a test can replace it after the proxy has
  // been set.
  const sso = {switchProfile: () => switchProfile()};
  // The proxy gets this `bo` object, so tests have to set its members; a new object assigned to
  // the variable would not reach it. The feedback test at the end relies on `analytics` being
  // null.
  setBoProxy(fake<BOProxy>({sso, bo: bo as never, reportingManager: null, analytics: null}));
  // The registration test lists a device with this same id, by which the customer recognizes
  // itself among the account's devices.
  DeviceManager.getInstance().setId('this-device');
  customer = new Customer(fake<ExternalCookiesHandler>({getCookie: () => 'anna', clearCookie: () => {}}));
  // Together with the back office code `Prod` this id makes up the key
  // `BO_Prod_CUSTOMER_c1_last_used_profile_id`, which the tests of the initial profile write
  // themselves.
  customer.id = 'c1';
  for (const event of Object.values(CustomerEvent)) customer.on(event, () => steps.push(event));
});

describe('the initial profile', () => {
  // The first choice of this file follows a reload; every later one must not.
  it('is entered without its PIN right after the application has reloaded itself, but only then', async () => {
    customer.profiles = [profile('a', {pinState: PinState.ProfilePinRequired}), profile('b')];
    // With this off, only the reload can explain why `a` is entered at once.
    customer.setLoadLastUsedProfileOnInit(false);
    await asyncStorage.setVolatileItem('BO_Prod_CUSTOMER_c1_last_used_profile_id', 'a');
    await customer.initProfiles();
    expect(customer.getProfile().id).toBe('a');

    await customer.setProfile();
    steps.length = 0;
    // The reload no longer counts. With the setting off the viewer has to choose, and with it on
    // `a` is found as the last used one but its PIN is asked for. `steps` is not emptied in
    // between, so the second list contains the first.
    await customer.initProfiles();
    expect(steps).toEqual([CustomerEvent.ProfileChoiceRequired]);
    customer.setLoadLastUsedProfileOnInit(true);
    await customer.initProfiles();
    expect(steps).toEqual([CustomerEvent.ProfileChoiceRequired, CustomerEvent.ProfilePinRequired]);
  });

  // With a single profile the stored id does not matter: `gone` matches nobody and `a` is still
  // chosen. With two, the same `gone` gives `undefined` instead of the first in the list.
  it.each([
    ['the only one', ['a'], 'gone', 'a'],
    ['the last used one', ['a', 'b'], 'b', 'b'],
    ['nobody, when the last used one is gone', ['a', 'b'], 'gone', undefined],
  ])('is %s', async (_case, ids, lastUsed, expected) => {
    await asyncStorage.setVolatileItem('BO_Prod_CUSTOMER_c1_last_used_profile_id', lastUsed);
    customer.profiles = ids.map(id => profile(id));
    expect((await customer.getInitialProfile())?.id).toBe(expected);
  });
});

describe('a change of profile', () => {
  it('runs its steps in order and loads the guide only for the first profile', async () => {
    const [a, b] = [profile('a'), profile('b', {uiLanguage: 'de', isPCEnabled: true})];
    await customer.setProfile(a);
    const change = ['ProfileChangeStarted', 'switch at sign-on'];
    // Sign-on is switched before the new profile is refreshed, and the end is reported only after
    // all the rest. The language is told even though `a` speaks the configured `en`, since no
    // profile came before it.
    expect(steps).toEqual([
      'stop playback of undefined',
      ...change,
      'UILanguageChanged',
      'refresh a',
      'preload guide',
      'PCSettingsChanged',
      'ProfileChangeFinished',
    ]);
    steps.length = 0;
    await customer.setProfile(b);
    expect(steps).toEqual([
      'stop playback of a',
      ...change,
      'UILanguageChanged',
      'refresh b',
      'PCSettingsChanged',
      'ProfileChangeFinished',
    ]);
    steps.length = 0;
    // Choosing the current profile again does no work but still reports the end, so whoever waits
    // for `ProfileChangeFinished` is not left hanging.
    await customer.setProfile(b);
    expect(steps).toEqual(['ProfileChangeFinished']);
  });

  it('does not fail because the storage is full', async () => {
    // Every write fails. The single call shows that the write was tried, and the last step that
    // its failure did not stop the change.
    const write = vi.spyOn(asyncStorage, 'setVolatileItem').mockRejectedValue(new TypeError('full'));
    await customer.setProfile(profile('a'));
    expect(write).toHaveBeenCalledOnce();
    expect(steps.at(-1)).toBe('ProfileChangeFinished');
    // The storage is shared by the tests of this file, so a write that went on failing could reach
    // the following ones.
    write.mockRestore();
  });

  it('tells of a failure and keeps the new profile', async () => {
    switchProfile = reject(ErrorType.IncorrectPin);
    const a = profile('a');
    await expect(customer.setProfile(a)).rejects.toMatchObject({type: ErrorType.IncorrectPin});
    // The stop of playback is cut off as the first step. After the refused sign-on neither the
    // language nor a refresh may follow, only the failure.
    expect(steps.slice(1)).toEqual(['ProfileChangeStarted', 'ProfileChangeFailed']);
    expect(customer.currentProfile).toBe(a);
  });

  it.each(['a', 'b'])('that has failed is made up for by the next one, to %s', async next => {
    const profiles = {a: profile('a'), b: profile('b', {uiLanguage: 'de', isPCEnabled: true})};
    await customer.setProfile(profiles.a);
    // Only the first refresh of `b` fails; by then `b` is already the current profile, as the test
    // above shows.
    vi.spyOn(profiles.b, 'refresh').mockRejectedValueOnce(new Error(ErrorType.BOServerError));
    await expect(customer.setProfile(profiles.b)).rejects.toMatchObject({type: ErrorType.BOServerError});
    steps.length = 0;
    const finished = vi.fn();
    customer.on(CustomerEvent.ProfileChangeFinished, finished);
    const to = profiles[next as 'a' | 'b'];
    await customer.setProfile(to);
    // For `b` this is a choice of the current profile, which normally gives
    // `ProfileChangeFinished` alone. After a failure that shortcut must not apply, or the language
    // and the parental control of `b` would never be told.
    expect(steps).toEqual(expect.arrayContaining(['UILanguageChanged', 'PCSettingsChanged']));
    // Two in both cases: `a` was refreshed at the start and again on the return, `b` once in vain
    // and once more now.
    expect(to.refresh).toHaveBeenCalledTimes(2);
    // Those who have followed the first one must hear that he has gone.
    expect(finished).toHaveBeenCalledWith({to, from: profiles.a});
  });

  it.each(['a', 'c'])('that one to %s overtakes leaves only the current profile heard', async name => {
    const profiles = ['a', 'b', 'c'].map(id => profile(id));
    const [first, second] = profiles;
    const next = profiles.find(({id}) => id === name);
    await customer.setProfile(first);
    const late = createPromise<void>();
    switchProfile = () => late.promise;
    const overtaken = customer.setProfile(second);
    switchProfile = async () => {};
    await customer.setProfile(next);
    late.resolve();
    await overtaken;
    // A new name makes the customer report `ProfileListUpdate` at once for a profile it listens
    // to, so an entry in `steps` betrays a listener. One left behind on an overtaken or former
    // profile would put a second name into `heard`.
    const heard = profiles.filter(each => {
      steps.length = 0;
      each.setProperty('name', 'new');
      return steps.length > 0;
    });
    expect(heard).toEqual([next]);
  });

  it('ends with a logout', async () => {
    // The customer logs out in the middle of the change. The call still resolves, and neither a
    // finish nor a failure is reported for a viewer who has gone.
    switchProfile = async () => customer.uninitialize();
    await customer.setProfile(profile('a'));
    expect(steps.slice(1)).toEqual(['ProfileChangeStarted']);
  });

  it('follows the deletion of the current profile, which the main one is spared', async () => {
    const [main, child] = [profile('main', {type: ProfileType.Main}), profile('child', {isPCEnabled: true})];
    bo.deleteProfile = async () => void steps.push('delete');
    customer.profiles = [main, child];
    await customer.setProfile(child);
    steps.length = 0;
    const pcSettingsChanged = vi.fn();
    customer.on(CustomerEvent.PCSettingsChanged, pcSettingsChanged);
    await customer.deleteProfile(child);
    // The back office deletes first and the list is updated next; only then does the usual change
    // begin, this time to nobody.
    expect(steps.slice(0, 4)).toEqual([
      'delete',
      'ProfileListUpdate',
      'stop playback of child',
      'ProfileChangeStarted',
    ]);
    expect(pcSettingsChanged).toHaveBeenCalledWith({
      pcChangeStatus: PCChangeStatus.NeedChange,
      forceRefresh: false,
    });
    expect(customer.isProfileSelected()).toBe(false);
    // `getProfile` throws without a current profile, so code that may run in that state has to ask
    // `isProfileSelected` first.
    expect(() => customer.getProfile()).toThrow('No current profile');

    steps.length = 0;
    // Refused before the back office is asked: a call to `bo.deleteProfile` would have left
    // `delete` in `steps`.
    await expect(customer.deleteProfile(main)).rejects.toMatchObject({
      type: ErrorType.ProfileCannotRemoveMaster,
    });
    expect(steps).toEqual([]);
  });
});

// Each row gives the complete outcome in order. `isPCEnabled` reports its own event and the
// general one, `blockUnratedEvents` just the general one, and the catalog is reloaded before a new
// language is told.
it.each([
  ['name', 'x', ['ProfileListUpdate']],
  ['dateFormat', 'MM/DD/YYYY', ['DateFormatChanged']],
  ['uiLanguage', 'de', ['reload catalog', 'UILanguageChanged']],
  ['isPCEnabled', false, ['PCEnabledChanged', 'PCSettingsChanged']],
  ['blockUnratedEvents', true, ['PCSettingsChanged']],
  ['uiColor', 'red', []],
] as const)('a change of the current profile’s %s to %s leads to %j', async (key, value, expected) => {
  // Parental control starts switched on, so that setting it to `false` is a real change.
  const current = profile('a', {isPCEnabled: true});
  await customer.setProfile(current);
  steps.length = 0;
  current.setProperty(key, value);
  // `setProperty` returns before the consequences are through: a language is told only when the
  // asynchronous reload of the catalog is over.
  await awaitImmediate();
  expect(steps).toEqual(expected);
});

it('of two languages chosen quickly only the last one is told', async () => {
  const german = createPromise<void>();
  // Only the first reload hangs, and the change back to `en` is requested before it ends. When it
  // does end, `de` is outdated and must not be announced, so the one event left goes from `de` to
  // `en`.
  vi.spyOn(mw.catalog, 'onUILanguageChange').mockReturnValueOnce(german.promise);
  const told = vi.fn();
  customer.on(CustomerEvent.UILanguageChanged, told);
  const changes = [
    customer.handleUILanguageChange('en', 'de', true),
    customer.handleUILanguageChange('de', 'en', true),
  ];
  german.resolve();
  await Promise.all(changes);
  expect(told.mock.calls).toEqual([[{from: 'de', to: 'en'}]]);
});

describe('fresh profiles', () => {
  it('bring the language and the formats that another device has chosen', async () => {
    await customer.setProfile(profile('a'));
    bo.getProfiles = async () => [profile('a', {uiLanguage: 'de', dateFormat: 'MM/DD/YYYY'})];
    steps.length = 0;
    await customer.refreshProfiles();
    await awaitImmediate();
    // The date format takes effect at once. The time format is the same in both profiles and must
    // not be reported.
    expect(steps).toContain('DateFormatChanged');
    expect(steps).not.toContain('TimeFormatChanged');
    // All screens would be built anew, away from the settings or a film. What is read there speaks the profile's language.
    await customer.catchUp(() => false);
    // The callback has refused the language, so neither the event nor the property may change;
    // `de` is kept for later.
    expect(steps).not.toContain('UILanguageChanged');
    expect(customer.currentProfile?.uiLanguage).toBe('en');
    // Event and property have to switch together: a listener that is told `de` must already find
    // `de` in the current profile.
    customer.on(CustomerEvent.UILanguageChanged, ({to}) => {
      expect([to, customer.currentProfile?.uiLanguage]).toEqual(['de', 'de']);
    });
    await customer.catchUp(() => true);
    expect(steps).toEqual(expect.arrayContaining(['reload catalog', 'UILanguageChanged']));
  });

  it('lock for who comes back what has been locked elsewhere, and leave all alone where nothing has', async () => {
    const current = profile('a');
    customer.profiles = [current];
    await customer.setProfile(current);
    bo.getProfiles = async () => [profile('a')];
    steps.length = 0;
    await customer.catchUp(() => true);
    // The answer brings a new object with equal content. The customer keeps the old instance and
    // reports nothing, so nobody has to rebuild a screen on coming back.
    expect([customer.currentProfile === current, steps]).toEqual([true, []]);
    bo.getProfiles = async () => [profile('a', {isPCEnabled: true})];
    await customer.catchUp(() => true);
    await awaitImmediate();
    expect(customer.currentProfile?.isPCEnabled).toBe(true);
    expect(steps).toEqual(expect.arrayContaining(['PCEnabledChanged', 'PCSettingsChanged']));
  });

  it('replace the current one, whose lists stay and whose listeners have gone over by then', async () => {
    // Two instances with the same id: the second one takes the place of the first.
    const [old, fresh] = [profile('a'), profile('a')];
    await customer.setProfile(old);
    const film = new TitleObject('film');
    // Returned once only, so a film found in `fresh` later can have come only from `old`.
    vi.spyOn(mw.catalog, 'getWatchList').mockResolvedValueOnce([film]);
    await old.refreshWatchlist();
    customer.profiles = [old];
    vi.spyOn(mw.catalog, 'hasChannels').mockReturnValue(true);
    // This failure must not stop the replacement. `favoriteChannels` is still `true` in the event,
    // so the flag does not promise that the reading succeeded.
    vi.spyOn(fresh, 'refreshFavoriteChannels').mockRejectedValue(new Error(ErrorType.BOServerError));
    bo.getProfiles = async () => [fresh];
    const refreshed = vi.fn();
    customer.on(CustomerEvent.CurrentProfileRefreshed, refreshed);
    const listener = vi.fn();
    old.on(ProfileEvent.PropertiesChange, listener);
    await customer.refreshProfiles({refreshWatchlist: false});
    expect(refreshed).toHaveBeenCalledWith({
      to: fresh,
      from: old,
      refreshedData: {watchlist: false, continueWatching: true, favoriteChannels: true},
    });
    expect(customer.currentProfile).toBe(fresh);
    expect(fresh.watchList).toEqual([film]);
    // The listener was registered on `old` but has moved to `fresh`, so a change of the replaced
    // instance no longer reaches it.
    old.setProperty('name', 'other');
    expect(listener).not.toHaveBeenCalled();
  });

  it('without the current one, which another device has removed, end its use', async () => {
    await customer.setProfile(profile('child'));
    // The list lacks `child`, the current profile. Its use ends like any other change, with
    // `ProfileChangeFinished` and nobody selected.
    bo.getProfiles = async () => [profile('main', {type: ProfileType.Main})];
    await customer.refreshProfiles();
    expect(customer.isProfileSelected()).toBe(false);
    expect(steps.at(-1)).toBe('ProfileChangeFinished');
  });

  it('that come late do not take away a newer one, nor bring back a deleted one', async () => {
    const [main, made, gone] = [profile('main', {type: ProfileType.Main}), profile('made'), profile('gone')];
    const late = createPromise<Profile[]>();
    bo.getProfiles = () => late.promise;
    const overtaken = customer.refreshProfiles();
    bo.createProfile = async () => ({profileCreated: true, error: undefined});
    bo.getProfiles = async () => [main, gone, made];
    await customer.addProfile({name: 'made'});
    bo.deleteProfile = async () => {};
    await customer.deleteProfile(gone);
    await customer.setProfile(made);
    // This older answer lacks `made` and still holds `gone`. Taken as it is, it would end the use
    // of the selected profile and revive the deleted one; what must remain is `main` and `made`.
    late.resolve([main, gone]);
    await overtaken;
    expect([customer.currentProfile, ...customer.profiles]).toEqual([made, main, made]);
  });

  it('are asked for by nobody who has signed out meanwhile', async () => {
    customer.profiles = [profile('a')];
    const late = createPromise<Profile[]>();
    const getProfiles = vi.fn(() => late.promise);
    bo.getProfiles = getProfiles;
    const reading = customer.refreshProfiles();
    customer.uninitialize();
    late.resolve([profile('a')]);
    await reading;
    // The logout has emptied the list and the late answer must not fill it again. The count of one
    // shows that no further reading is started.
    expect([getProfiles.mock.calls.length, customer.profiles]).toEqual([1, []]);
  });

  it('count also for who is chosen from the earlier ones', async () => {
    const child = profile('b');
    customer.profiles = [profile('a'), child];
    bo.getProfiles = async () => [profile('a'), profile('b', {isPCEnabled: true})];
    await customer.refreshProfiles();
    // A screen may still hold an instance from before the refresh. The customer goes by the fresh
    // state of that profile; otherwise a lock set on another device would be missed.
    await customer.setProfile(child);
    expect(customer.currentProfile?.isPCEnabled).toBe(true);
  });

  it('in a language that is not shown yet do not keep it from the next viewer', async () => {
    const [anna, ben] = [profile('a'), profile('b', {uiLanguage: 'de'})];
    await customer.setProfile(anna);
    bo.getProfiles = async () => [profile('a', {uiLanguage: 'de'}), ben];
    await customer.refreshProfiles();
    steps.length = 0;
    // The screens still show `en`, since the new `de` of the first profile is held back. Compared
    // with that pending value the `de` of the second would look like no change, and the screens
    // would stay in the wrong language.
    await customer.setProfile(ben);
    expect(steps).toContain('UILanguageChanged');
  });

  it('show nobody else, and no older state of him, to who follows the current one', async () => {
    const [anna, ben] = [profile('a'), profile('b')];
    customer.profiles = [anna, ben];
    await customer.setProfile(anna);
    let followed: unknown;
    // Together the next two listeners act like a screen that takes its profile from events alone.
    // It must end up with the very instance that the customer holds.
    customer.on(CustomerEvent.ProfileChangeFinished, ({to}) => (followed = to));
    customer.on(CustomerEvent.CurrentProfileRefreshed, ({to}) => (followed = to));

    // Read while the switch is under way.
    const switching = createPromise<void>();
    switchProfile = () => switching.promise;
    const change = customer.setProfile(ben);
    // The refresh replaces the instance that `setProfile` was given, so the event at the end of
    // the change has to carry the new one.
    bo.getProfiles = async () => [profile('a'), profile('b', {name: 'Ben'})];
    await customer.refreshProfiles();
    switching.resolve();
    await change;
    expect(followed).toBe(customer.currentProfile);

    // His lists come when he has left.
    const list = createPromise<never[]>();
    vi.spyOn(mw.catalog, 'getWatchList').mockReturnValueOnce(list.promise);
    const refresh = customer.refreshProfiles();
    // Lets the refresh get as far as the watch list, which stays open until the viewer has left
    // for the other profile.
    await awaitImmediate();
    await customer.setProfile(customer.profiles[0]);
    list.resolve([]);
    await refresh;
    // The refresh that ends late must not report the profile that was left, or the follower would
    // go back to it.
    expect(followed).toBe(customer.currentProfile);
  });

  it('that cannot be had change nothing', async () => {
    customer.profiles = [profile('a')];
    bo.getProfiles = reject(ErrorType.HttpTimeout);
    // The call resolves although the reading fails: the earlier list stays and no event is sent.
    await customer.refreshProfiles();
    expect(customer.profiles).toHaveLength(1);
    expect(steps).toEqual([]);
  });
});

it('an avatar that is still being read is shown once, as itself', async () => {
  Object.assign(mw.configuration, {avatarsEnabled: true});
  const anna = profile('a', {avatarId: 'fox'});
  bo.getCustomer = async () => ({id: 'c1', profiles: [anna]});
  bo.getDefaultAvatar = async () => new Avatar('default', 'http://default');
  bo.getAvatarById = async id => {
    // Puts the answer off by a turn, so that the avatar can still be without its address when the
    // start is over.
    await awaitImmediate();
    return new Avatar(id, `http://${id}`);
  };
  const show = vi
    .spyOn(customer.avatarsCache, 'getPictureUrl')
    .mockImplementation(async avatar => avatar?.url ?? '');
  await customer.initialize();
  expect(await customer.getAvatarPictureUrl(anna.avatar, 40)).toBe('http://fox');
  // One call means that the picture was asked for only once the avatar was known, and not for the
  // default one in the meantime.
  expect(show).toHaveBeenCalledOnce();
});

describe('the device', () => {
  // The two limits have events of their own and any other failure, here a time-out, the general
  // one. In each case the caller gets the original error type as well.
  it.each([
    [ErrorType.TooManyDevices, 'TooManyDevices'],
    [ErrorType.TooManyDeviceSwaps, 'TooManyDeviceSwaps'],
    [ErrorType.HttpTimeout, 'FailedToRegisterNewDevice'],
  ])('that is refused with %s gives %s', async (type, event) => {
    bo.registerDevice = reject(type);
    await expect(customer.registerDevice()).rejects.toMatchObject({type});
    expect(steps).toEqual([event]);
  });

  it('is registered once, until the back office drops it', async () => {
    bo.getCustomer = async () => ({id: 'c1', isAnonymous: true});
    bo.getDevices = async () => [new Device('other', ''), new Device('this-device', 'TV')];
    await customer.initialize();
    // `bo` has no `registerDevice` here: the device is found in the list under its own id, so the
    // back office need not register it again.
    await customer.registerDevice();
    expect(steps).toEqual(['CustomerAndAvatarsInitialized', 'CustomerDataLoaded', 'DeviceRegistered']);
    session.notify(BackOfficeEvent.deviceUnregistered);
    expect(customer.currentDevice).toBeUndefined();
    expect(steps.at(-1)).toBe('DeviceUnregistered');
  });

  it('may well be registered where the devices cannot be read: a refused registration says nothing then', async () => {
    bo.getCustomer = async () => ({id: 'c1', isAnonymous: true});
    bo.getDevices = reject(ErrorType.BOBadResponse);
    bo.registerDevice = reject(ErrorType.FailedToRegisterNewDevice);
    await customer.initialize();
    // With the list unread, a refusal may only mean that the device is registered already. The
    // call therefore resolves and reports `DeviceRegistered`.
    await customer.registerDevice();
    expect(steps.at(-1)).toBe('DeviceRegistered');
    // Now it is certain that the device is not registered, so the same refusal counts as a
    // failure.
    session.notify(BackOfficeEvent.deviceUnregistered);
    await expect(customer.registerDevice()).rejects.toThrow();
    expect(steps.at(-1)).toBe('FailedToRegisterNewDevice');
  });

  it('a logout during the start leaves the next customer alone', async () => {
    // The answer belongs to a session that ended while it was on its way. Neither its id nor its
    // quota may be taken over.
    bo.getCustomer = async () => {
      customer.uninitialize();
      return {id: 'late', pvrQuota: {available: 1, remaining: 1}};
    };
    await customer.initialize();
    expect(customer.id).toBe('c1');
  });
});

describe('consents', () => {
  // The title is the name in capitals, so an order by title can be read off the names.
  const consent = (
    name: string,
    version = '1',
    type = ConsentType.Optional,
    isDefaultChecked = false,
  ): Consent => ({
    name,
    title: name.toUpperCase(),
    version,
    type,
    isDefaultChecked,
    consent: '',
  });

  beforeEach(() => {
    const {Mandatory, Optional} = ConsentType;
    // Listed backwards, so that a missing sort would show. Only `d` is ticked by default, and its
    // version is newer than the one answered below; `c` has no answer.
    consents = [
      consent('d', '2', Optional, true),
      consent('c', '1', Mandatory),
      consent('b', '1'),
      consent('a', '1'),
    ];
    decisions = [
      {name: 'd', version: '1', accepted: false},
      {name: 'b', version: '1', accepted: false},
      {name: 'a', version: '1', accepted: true},
    ];
  });

  it('carry the answer to their very version, else the default', async () => {
    const answers = async (...args: Parameters<Customer['getConsents']>) =>
      (await customer.getConsents(...args)).map(({name, accepted}) => [name, accepted]);
    // `a` and `b` keep their answers. `c` has none and gets its default, `false`; the refusal of
    // `d` was for version 1, so version 2 gets its default, `true`.
    const expected = [
      ['a', true],
      ['b', false],
      ['c', false],
      ['d', true],
    ];
    expect(await answers()).toEqual(expected);
    // The mandatory `c` comes first and the rest follow by title. With `false` the answers are
    // left out: `a` drops from its accepted `true` to its default `false`.
    expect(await answers(ConsentsSortPredicates.byTypeAndTitle(ConsentType.Mandatory), false)).toEqual([
      ['c', false],
      ['a', false],
      ['b', false],
      ['d', true],
    ]);
  });

  it('are new to the account holder without an answer to their version', async () => {
    const main = profile('a', {type: ProfileType.Main});
    customer.currentProfile = main;
    // Without a known main profile the question cannot be decided, so the call rejects instead of
    // giving an empty list.
    await expect(customer.getNewConsents()).rejects.toMatchObject({type: ErrorType.MainProfileNotFound});
    customer.mainProfile = main;
    // A refusal counts as an answer, so `b` is not asked about again. The answer to `d` was for an
    // older version, so it is new.
    expect((await customer.getNewConsents()).map(({name}) => name)).toEqual(['c', 'd']);
    customer.currentProfile = profile('b');
    expect(await customer.getNewConsents()).toEqual([]);
  });

  it('ask nobody for a licence whose acceptance is still being taken over', async () => {
    consents.push(consent('zelvo-eula', '3', ConsentType.Mandatory));
    // Never settles, which keeps the acceptance on its way while the new consents are asked for.
    bo.setConsent = () => new Promise(() => {});
    customer.mainProfile = customer.currentProfile = profile('a', {type: ProfileType.Main});
    customer.acceptedEULAVersion = '3';
    customer.migrateEULAConsent();
    expect((await customer.getNewConsents()).map(({name}) => name)).toEqual(['c', 'd']);
  });

  it('take over a licence that was accepted outside of them, once', () => {
    bo.setConsent = vi.fn(reject(ErrorType.HttpTimeout));
    customer.migrateEULAConsent();
    expect(bo.setConsent).not.toHaveBeenCalled();
    customer.acceptedEULAVersion = '3';
    // A refusal of version 1 does not stand in the way of the acceptance of version 3.
    customer.consentsInfo = [{name: 'zelvo-eula', version: '1', accepted: false}];
    customer.migrateEULAConsent();
    // Sends nothing more: the first request is still open, and its later failure must not surface
    // here either.
    customer.migrateEULAConsent();
    expect(bo.setConsent).toHaveBeenCalledExactlyOnceWith('zelvo-eula', '3', true, undefined);
  });
});

describe('the account', () => {
  it('tells how a registration went', async () => {
    const request = {accountData: {}, userConsents: {}};
    bo.registerAccount = async () => ({});
    await customer.register(request);
    bo.registerAccount = reject(ErrorType.ValidationError);
    // The failure goes two ways: to the caller with its type kept, and to listeners as
    // `RegistrationError`.
    await expect(customer.register(request)).rejects.toMatchObject({type: ErrorType.ValidationError});
    expect(steps).toEqual(['Registered', 'RegistrationError']);
  });

  it('knows the user name of the operator’s page, and takes no feedback without a client', async () => {
    // The name is the value that the mocked cookie handler returns; no password comes with it.
    expect(await customer.getSavedCredentials()).toEqual({username: 'anna'});
    await expect(customer.sendFeedback('k', 'text')).rejects.toMatchObject({
      type: ErrorType.NotImplemented,
      message: 'Analytics client not initialized',
    });
  });
});
