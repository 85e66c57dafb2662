/*
 * Tests Profile together with its real helpers for lists, favourites, settings and avatar; only
 * the back office, the catalog and the configuration are faked. The variables at the top are what
 * those fakes answer with, so a test changes them or single operations of bo and then calls the
 * profile. The clock stands still until a test moves it, which makes timers for sorting and for
 * asking again run on command. beforeEach puts all of this back, including the storage of the
 * device.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {CacheType, ChannelListType, MediaType, TitleType, UIEvent} from '@/foundation/domain';
import {asyncStorage} from '@/foundation/storage';
import type {BOAdapter} from '@/mw/bo-proxy/bo/BOAdapter';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {Avatar} from './Avatar';
import {PinState} from './PinState';
import {places} from './places';
import {Profile} from './Profile';
import {ProfileEvent} from './ProfileEvent';

/**
 * Only the operations that a test needs are there; one that is missing cannot be called without
 * failing.
 */
type Operations = {[Name in keyof BOAdapter]?: BOAdapter[Name]};

let bo: Operations;
let watchList: MediaObject[];
let continueWatching: MediaObject[];
let enabledWatchlist: boolean;
let hasChannels: boolean;
const handleUIEvent = vi.fn();
const getContinueWatching = vi.fn(async () => continueWatching);
/**
 * Hands out a copy, as the manager sorts the array it takes in place and would otherwise reorder
 * what the test compares with.
 */
const getWatchList = vi.fn(async () => [...watchList]);

/**
 * Gives a function, so that the rejected promise comes into being only when the operation is
 * called.
 */
const reject = (type: ErrorType) => () => Promise.reject(new Error(type));
/**
 * Each call makes a separate object of the same viewer p1. The date format is one that the
 * configuration does not offer, so that the default has to step in.
 */
const make = () => new Profile({id: 'p1', name: 'Anna', dateFormat: 'unknown', pcRatings: {MPAA: 'G'}});

/** As the viewer who is there. */
const enter = () => {
  const profile = make();
  mw.customer.currentProfile = profile;
  return profile;
};

/**
 * Notes the names of the events in the order in which they come, whatever their kind, so a test
 * also sees those it did not expect.
 */
const record = (profile: Profile): string[] => {
  const events: string[] = [];
  for (const event of Object.values(ProfileEvent)) profile.on(event, () => events.push(event));
  return events;
};

beforeEach(async () => {
  // Only the clock and the timeouts are faked; promises go on by themselves. Months count from 0,
  // so this is 1 June 2030, 20:00.
  vi.useFakeTimers({toFake: ['Date', 'setTimeout', 'clearTimeout'], now: new Date(2030, 5, 1, 20)});
  vi.spyOn(Log, 'info').mockReturnValue();
  vi.spyOn(Log, 'error').mockReturnValue();
  handleUIEvent.mockClear();
  getContinueWatching.mockClear();
  // Needs a reset and not just a clear: one test lets each reading fail, and a clear would keep
  // that for the tests after it.
  getWatchList.mockReset().mockImplementation(async () => [...watchList]);
  await asyncStorage.clear();
  watchList = [];
  continueWatching = [];
  enabledWatchlist = true;
  hasChannels = true;
  installMw({
    configuration: {
      // A getter, so that a test can switch the feature off after the profile was made.
      get enabledWatchlist() {
        return enabledWatchlist;
      },
      watchlistMinSortTimeout: 2,
      favoriteChannelsSupported: true,
      keepStatesOfRecordings: false,
      enabledProtectAdultContentToggle: false,
      enabledProtectAdultContentByDefault: true,
      availableDateFormats: [{value: 'DD/MM/YYYY'}],
      availableTimeFormats: [{value: 'HH:mm'}],
      defaultDateFormat: 'DD/MM/YYYY',
      defaultTimeFormat: 'HH:mm',
      defaultUILanguage: 'en',
      defaultAudioLanguage: 'auto',
      defaultSubtitlesLanguage: 'off',
    },
    catalog: {
      getWatchList,
      getContinueWatching,
      // Read at each call, so that the lineup can vanish in the middle of a test.
      hasChannels: () => hasChannels,
      // The id "gone" stands for a favourite that the lineup does not know.
      getChannelById: (id: string) => (id === 'gone' ? undefined : new ChannelObject(id, id, id, 1)),
      setBookmark: async () => {},
    },
    customer: {currentProfile: undefined},
  });
  bo = {
    getProfile: async () => make(),
    setDataForProfile: vi.fn(async () => {}),
    // Here each title stands on the watch list as itself, so an addition can be shown even when
    // the list cannot be read again.
    getWatchlistMediaInfo: media => ({mediaId: media.id, mediaType: MediaType.Title}),
  };
  const sso = {getIdentity: () => ({id: 'customer'})};
  setBoProxy(fake<BOProxy>({bo: bo as never, reportingManager: {handleUIEvent}, sso: sso as never}));
});
afterEach(() => vi.useRealTimers());

describe('settings', () => {
  it('that are missing or unknown come from the configuration', () => {
    // The year of birth falls back to -1, and 2030 - (-1) makes the age of 2031.
    expect(make()).toMatchObject({
      dateFormat: 'DD/MM/YYYY',
      audioLanguage: 'auto',
      pinState: PinState.ProfilePinNotRequired,
      protectAdultContent: true,
      yearOfBirth: -1,
      age: 2031,
    });
  });

  it('change once the back office has taken them, and tell so only when they differ', async () => {
    const profile = make();
    const changed = vi.fn();
    profile.on(ProfileEvent.PropertiesChange, changed);
    await profile.setUILanguage('de');
    // The second call reaches the back office as well, but setProperty finds "de" already there
    // and stays silent, hence one event for two calls.
    await profile.setUILanguage('de');
    expect(changed).toHaveBeenCalledExactlyOnceWith({
      key: 'uiLanguage',
      from: expect.objectContaining({uiLanguage: 'en'}),
      to: expect.objectContaining({uiLanguage: 'de'}),
    });
    expect(handleUIEvent).toHaveBeenCalledWith(UIEvent.LanguageChange, 'de');

    // A refused value must leave no trace: the rating stays "G", and the count of events stays at
    // one.
    bo.setDataForProfile = reject(ErrorType.ProfileUpdateFailure);
    await expect(profile.setPCRating('MPAA', 'R')).rejects.toMatchObject({
      type: ErrorType.ProfileUpdateFailure,
    });
    expect(profile.pcRatings).toEqual({MPAA: 'G'});
    expect(changed).toHaveBeenCalledOnce();
  });

  it('keep both of two ratings that are chosen at once, and those of another device', async () => {
    const [profile, stored] = [make(), make()];
    // This second object plays the back office: it is what getProfile answers with and what
    // setDataForProfile writes to.
    stored.setProperty('pcRatings', {MPAA: 'G', FSK: '12'});
    bo.getProfile = async () => stored;
    bo.setDataForProfile = vi.fn(async (_, __, ratings) => stored.setProperty('pcRatings', ratings as never));
    // The first call reads G and 12 and writes R and 12; the second waits for that, reads R and 12
    // and adds TV. Had both read at once, the later write would have brought back the G.
    await Promise.all([profile.setPCRating('MPAA', 'R'), profile.setPCRating('TV', 'MA')]);
    expect(profile.pcRatings).toEqual({MPAA: 'R', FSK: '12', TV: 'MA'});
    expect(bo.setDataForProfile).toHaveBeenLastCalledWith(profile, 'pcRatings', profile.pcRatings);
  });

  it('refuse formats that are not offered', async () => {
    await expect(make().setDateFormat({value: 'YY'})).rejects.toMatchObject({
      type: ErrorType.ProfileUpdateFailure,
      message: 'YY is not one of allowed Date Formats',
    });
    // The format is checked before anything is sent.
    expect(bo.setDataForProfile).not.toHaveBeenCalled();
  });

  // All three fail with the same error; the last column tells whether the back office was asked.
  // Without a PIN that is set, or without one that was typed, the answer is known beforehand.
  it.each([
    ['1', PinState.ProfilePinNotSet, 0],
    ['1', PinState.DefaultPin, 1],
    ['', PinState.DefaultPin, 0],
  ])('check the PIN "%s" in state %s with %i requests', async (pin, pinState, calls) => {
    bo.verifyProfilePin = vi.fn(reject(ErrorType.IncorrectPin));
    const profile = new Profile({id: 'p', pinState});
    await expect(profile.checkPin(pin)).rejects.toMatchObject({type: ErrorType.IncorrectPin});
    expect(bo.verifyProfilePin).toHaveBeenCalledTimes(calls);
  });
});

describe('channels', () => {
  it('that are favourites keep their order, and unknown ones are not shown', async () => {
    const profile = make();
    // Before the first load nothing is a favourite, and the failed load that follows leaves it so.
    expect(profile.isFavoriteChannel('gone')).toBe(false);
    bo.getFavoriteChannels = reject(ErrorType.HttpTimeout);
    await expect(profile.getFavoriteChannels()).rejects.toMatchObject({type: ErrorType.HttpTimeout});
    bo.getFavoriteChannels = async () => ['2', 'gone', '1'];
    expect((await profile.getFavoriteChannels()).map(({id}) => id)).toEqual(['2', '1']);
    // The id still counts as a favourite, though the list of channels leaves it out for want of a
    // channel object.
    expect(profile.isFavoriteChannel('gone')).toBe(true);
    hasChannels = false;
    // Undefined and not empty: without a lineup the ids cannot be turned into channels.
    expect(profile.favoriteChannels).toBeUndefined();

    bo.addChannelToFavorites = async () => {};
    bo.getFavoriteChannels = reject(ErrorType.HttpTimeout);
    // The addition went through and only the reading after it failed, so this resolves. The
    // explicit refresh in the next line has nothing else to offer and rejects.
    await profile.addChannelToFavorites('3');
    await expect(profile.refreshFavoriteChannels()).rejects.toMatchObject({type: ErrorType.HttpTimeout});
  });

  it('are listed as last chosen on this device', async () => {
    // A new object for each step shows that the choice comes from the storage of the device and
    // not from a field.
    expect(await make().getCurrentChannelList()).toEqual({type: ChannelListType.All});
    const genre = {type: ChannelListType.Genres, genre: 'News'};
    await make().setCurrentChannelList(genre);
    expect(await make().getCurrentChannelList()).toEqual(genre);
    await make().setCurrentChannelList({type: ChannelListType.Favorites});
    expect(await make().getCurrentChannelList()).toEqual({type: ChannelListType.Favorites});
    // The stored choice is still Favorites, but an operator without favourites gets all channels.
    installMw({...mw, configuration: {...mw.configuration, favoriteChannelsSupported: false}});
    expect(await make().getCurrentChannelList()).toEqual({type: ChannelListType.All});
    // Broken JSON in the storage must not make the call fail; it counts as no choice.
    await asyncStorage.setVolatileItem('PROFILE_p1_currentChannelList', '{');
    expect(await make().getCurrentChannelList()).toEqual({type: ChannelListType.All});
  });
});

it('loads the picture of its avatar', async () => {
  const profile = new Profile({id: 'p', avatarId: 'fox'});
  const events = record(profile);
  bo.getAvatarById = async id => new Avatar(id, `${id}.png`);
  await profile.refreshAvatar();
  expect(profile.avatar?.url).toBe('fox.png');
  // A profile without an avatar has nothing to load and returns at once.
  await make().refreshAvatar();
  expect(events).toEqual([ProfileEvent.AvatarChange]);
});

describe('continue watching', () => {
  const title = (id: string, daysAgo = 0) => {
    const made = new TitleObject(id, id);
    made.lastViewDate = DateUtils.addDays(new Date(), -daysAgo);
    return made;
  };

  // Three readings of the same two titles give two events: the first fills the list, the second
  // finds no difference, and the third is forced.
  it('is sorted by the last view and tells of real changes only', async () => {
    const profile = enter();
    const events = record(profile);
    continueWatching = [title('old', 3), title('new', 1)];
    await profile.refreshContinueWatchingList();
    await profile.refreshContinueWatchingList();
    expect(events).toEqual([ProfileEvent.ContinueWatchingChange]);
    await profile.refreshContinueWatchingList(true);
    expect(events).toHaveLength(2);
    expect(profile.continueWatchingList.map(({id}) => id)).toEqual(['new', 'old']);

    // Another device has played on.
    continueWatching = [title('old', 3), Object.assign(title('new', 1), {bookmark: 600})];
    await profile.refreshContinueWatchingList();
    expect(events).toHaveLength(3);
    expect(profile.continueWatchingList[0]?.bookmark).toBe(600);
  });

  it('is no empty one when it could not be read', async () => {
    const profile = enter();
    continueWatching = [title('film', 1)];
    // The first failure is for the refresh, the second for the reading that
    // awaitContinueWatchingList starts when it finds the first one failed. Only the third call
    // succeeds; the last await finds a filled list and asks no more, which makes three calls.
    getContinueWatching.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
    const refreshed = profile.refreshContinueWatchingList();
    getContinueWatching.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
    await expect(profile.awaitContinueWatchingList()).rejects.toMatchObject({type: ErrorType.BOServerError});
    await refreshed;
    await expect(profile.awaitContinueWatchingList()).resolves.toHaveLength(1);
    await profile.awaitContinueWatchingList();
    expect(getContinueWatching).toHaveBeenCalledTimes(3);
  });

  it('names the titles that could not be removed, and passes events over', async () => {
    const items = [title('a'), title('b'), title('c'), new EventObject('e')];
    // Only "b" can be removed. The failure of "a" must not keep "b" and "c" from being tried, and
    // the event never gets here, hence three calls for four items.
    bo.removeAssetFromContinueWatching = vi.fn(async media => {
      if (media.id !== 'b') throw new Error(ErrorType.HttpTimeout);
    });
    await expect(enter().removeFromContinueWatchingList(items)).rejects.toMatchObject({
      notRemovedItems: [items[0], items[2]],
    });
    expect(bo.removeAssetFromContinueWatching).toHaveBeenCalledTimes(3);
    // One reading after all removals, not one for each.
    expect(getContinueWatching).toHaveBeenCalledOnce();
    // Only the event is left in this slice, so nothing can fail.
    await enter().removeFromContinueWatchingList(items.slice(3));

    const profile = enter();
    continueWatching = items.slice(0, 2);
    await profile.refreshContinueWatchingList();
    // The removal succeeds and the reading after it fails; then the list is corrected by hand and
    // keeps just "a".
    getContinueWatching.mockRejectedValueOnce(new Error(ErrorType.HttpTimeout));
    await profile.removeFromContinueWatchingList(items.slice(1, 2));
    expect(profile.continueWatchingList).toEqual(items.slice(0, 1));

    // When removals and the reading both fail, the caller still learns which titles are left and
    // not that the reading failed.
    getContinueWatching.mockRejectedValueOnce(new Error(ErrorType.HttpTimeout));
    await expect(enter().removeFromContinueWatchingList(items)).rejects.toMatchObject({
      notRemovedItems: [items[0], items[2]],
    });
  });

  it('never becomes that of who has come meanwhile', async () => {
    const profile = enter();
    const [film, other] = [title('film', 1), title('other', 2)];
    continueWatching = [film, other];
    await profile.refreshContinueWatchingList();
    // The viewer changes while the request is under way. A reading now would bring the list of p2,
    // so the list of p1 may only lose the film.
    bo.removeAssetFromContinueWatching = async () => {
      mw.customer.currentProfile = new Profile({id: 'p2'});
      continueWatching = [title('his', 1)];
    };
    await profile.removeFromContinueWatchingList([film]);
    expect(profile.continueWatchingList).toEqual([other]);
  });

  it('loses for good what was taken off before the operator had heard how far it was watched', async () => {
    const setBookmark = vi.fn(reject(ErrorType.BOServerError));
    const profile = make();
    Object.assign(mw, {
      catalog: fake({getContinueWatching, setBookmark, updateMedia: async () => {}}),
      customer: {currentProfile: profile},
    });
    // The catalog refuses the bookmark, so the position is kept for a later try. Removing the film
    // has to drop it too, or tellAll would send it and bring the film back.
    bo.removeAssetFromContinueWatching = async () => {};
    const film = Object.assign(title('film'), {readBookmark: 0});
    await expect(profile.setBookmark(film, 600)).rejects.toMatchObject({type: ErrorType.BOServerError});
    await profile.removeFromContinueWatchingList([film]);
    // Forgets the refused call above, so that only what tellAll sends is counted.
    setBookmark.mockClear();
    await places.tellAll();
    expect(setBookmark).not.toHaveBeenCalled();
  });

  it('is asked for in full with each look at it, as another device may have changed it', async () => {
    const profile = enter();
    getContinueWatching.mockRejectedValueOnce(new Error(ErrorType.HttpTimeout));
    await expect(profile.getFullContinueWatchingList()).rejects.toMatchObject({type: ErrorType.HttpTimeout});
    getContinueWatching.mockClear();
    await profile.getFullContinueWatchingList();
    await profile.getFullContinueWatchingList();
    // Both looks ask with the raised limits, though the first has already filled the list.
    const inFull = expect.objectContaining({vods: 25, series: 25});
    expect(getContinueWatching.mock.calls).toEqual([[inFull], [inFull]]);
  });
});

describe('the watch list', () => {
  const minutes = (count: number) => new Date(Date.now() + count * DateUtils.msInMin);
  const event = (
    id: string,
    start: number,
    end: number,
    traits: {recorded?: boolean; tstv?: boolean} = {},
  ) => {
    const made = new EventObject(id, id, undefined, minutes(start), minutes(end), 'c');
    made.isRecorded = traits.recorded ?? false;
    // hasTstv is a getter, so it has to be spied on and cannot be assigned.
    vi.spyOn(made, 'hasTstv', 'get').mockReturnValue(traits.tstv ?? false);
    return made;
  };

  it('orders the showings of a title, and again when one ends', async () => {
    const series = new TitleObject('s', 'S', TitleType.EPG);
    series.events = [
      event('future', 60, 90),
      event('gone', -90, -60),
      event('recorded', -90, -60, {recorded: true}),
      event('past', -90, -60, {tstv: true}),
      event('now', -10, 0.5, {tstv: true}),
    ];
    watchList = [series, new TitleObject('a', 'A')];
    const profile = make();
    const events = record(profile);
    await profile.refreshWatchlist();
    expect(profile.watchList.map(({id}) => id)).toEqual(['a', 's']);
    // What runs now leads; then come the two that are over but can still be watched, then the
    // future one. "gone" is over, neither recorded nor available, and drops out.
    expect(series.events.map(({id}) => id)).toEqual(['now', 'past', 'recorded', 'future']);

    // The same titles in another order are no change, so the count of events stays at one.
    watchList.reverse();
    await profile.refreshWatchlist();
    expect(events).toEqual([ProfileEvent.WatchListChange]);

    // "now" ends after half a minute, but the configured minimum of 2 minutes holds the sort back
    // until then: nothing at 119999 ms, an event at 120000.
    vi.advanceTimersByTime(2 * DateUtils.msInMin - 1);
    expect(events).toHaveLength(1);
    vi.advanceTimersByTime(1);
    expect(events).toHaveLength(2);
    // "now" has become a past showing. It started 10 minutes before the test began and "past" 90,
    // so it comes second.
    expect(series.events.map(({id}) => id)).toEqual(['past', 'now', 'recorded', 'future']);
  });

  it('passes on that an addition failed', async () => {
    bo.addMediaToWatchList = reject(ErrorType.HttpTimeout);
    await expect(make().addToWatchList(new TitleObject('a'))).rejects.toMatchObject({
      type: ErrorType.HttpTimeout,
    });
  });

  it('shows what was added and removed also when it cannot be read again', async () => {
    Object.assign(bo, {addMediaToWatchList: async () => {}, removeMediaFromWatchList: async () => {}});
    const profile = make();
    const [a, b] = [new TitleObject('a'), new TitleObject('b')];
    getWatchList.mockRejectedValue(new Error(ErrorType.HttpTimeout));
    // "b" is added twice and must be listed once, as the fallback looks for it before it appends.
    for (const media of [a, b, b]) await profile.addToWatchList(media);
    await profile.removeFromWatchList([a]);
    expect(profile.watchList).toEqual([b]);
  });

  it('is asked for until it comes, as long as the viewer is there', async () => {
    const [profile, other] = [make(), make()];
    // Both have the id p1, but only this very object is the current one, so only it asks again
    // after its failure.
    mw.customer.currentProfile = profile;
    watchList = [new TitleObject('a')];
    getWatchList.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
    await profile.refreshWatchlist();
    getWatchList.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
    await other.refreshWatchlist();
    await vi.advanceTimersByTimeAsync(3000);
    expect([profile.watchList, other.watchList]).toEqual([watchList, []]);
  });

  it('is the latest that was asked for, however late an earlier one comes', async () => {
    const profile = make();
    const late = createPromise<MediaObject[]>();
    // The first request hangs until the second has been answered; its empty list then comes too
    // late to count.
    getWatchList.mockReturnValueOnce(late.promise);
    const refreshed = profile.refreshWatchlist();
    watchList = [new TitleObject('a')];
    await profile.refreshWatchlist();
    late.resolve([]);
    await refreshed;
    expect(profile.watchList).toEqual(watchList);
  });

  it('is empty where the feature is off, also when that is known only after the profile was made', async () => {
    const profile = make();
    enabledWatchlist = false;
    watchList = [new TitleObject('a')];
    // The fake back office has no operation for additions, so this would reject if the request
    // were made at all.
    await profile.addToWatchList(new TitleObject('a'));
    await profile.refreshWatchlist({force: true});
    expect(profile.watchList).toEqual([]);
    expect(profile.isOnWatchList(new TitleObject('a'))).toBe(false);
  });
});

it('awaits a late lineup only for a while, and has the guide follow it all the same', async () => {
  const lineup = createPromise<void>();
  // Only the reading that includes the channels hangs; the guide would answer at once if it were
  // asked for.
  const refreshCache = vi.fn((...[cache]: CacheType[]) =>
    cache === CacheType.Channels ? lineup.promise : Promise.resolve(),
  );
  Object.assign(mw.catalog, {refreshCache});
  const refreshed = make().refresh();
  // Long enough for the wait for the lineup to give up. The guide must not have been asked for
  // yet, as it follows the lineup itself and not the end of the wait.
  await vi.advanceTimersByTimeAsync(3000);
  await refreshed;
  expect(refreshCache).not.toHaveBeenCalledWith(CacheType.EPG);
  lineup.resolve();
  // Moves no time, but lets the promises that are ready run.
  await vi.advanceTimersByTimeAsync(0);
  expect(refreshCache).toHaveBeenCalledWith(CacheType.EPG);
});

it('has the lists read for the object that has taken its place meanwhile', async () => {
  const lineup = createPromise<void>();
  Object.assign(mw.catalog, {refreshCache: () => lineup.promise});
  watchList = [new TitleObject('a')];
  // The refresh starts on an object that is replaced during the wait. The new one has the same id,
  // so the lists are read into it.
  const refreshed = make().refresh();
  const fresh = make();
  mw.customer.currentProfile = fresh;
  lineup.resolve();
  await refreshed;
  await vi.advanceTimersByTimeAsync(0);
  expect(fresh.watchList).toEqual(watchList);
});
