/*
 * Runs the guest adapter against a test operator and checks what a guest can do without an
 * account: keep a profile and bookmarks on the device, browse, and see prices. The operator is
 * started once, while each test opens a session of its own and builds a new adapter. Tests that
 * need a profile call enter first; watch then sets bookmarks, and recentIds reads back what the
 * adapter offers to go on with.
 */
import {afterAll, beforeAll, beforeEach, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {isTitle} from '@/foundation/domain';
import {asyncStorage} from '@/foundation/storage';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {zvff} from '@/mw/configuration/zvff';
import {PinState} from '@/mw/customer/PinState';
import {Profile} from '@/mw/customer/Profile';
import {AnonymousSSOAdapter} from '@/mw/sso/AnonymousSSOAdapter';
import {LoginInfoKey, SecureStorage} from '@/mw/sso/SecureStorage';
import type {Operator} from '@/operator/startOperator';
import {fake} from '@/testing/fake';
import {OperatorSession} from '@/testing/OperatorSession';
import {AnonymousCRV8Adapter} from './AnonymousCRV8Adapter';
import {AnonymousStorage} from './AnonymousStorage';

// Vitest moves this call above the imports, so the modules loaded there already get the empty
// function.
vi.mock('@/mw/customer/stopPlayback', () => ({stopPlayback: async () => {}}));

let operator: Operator;
let session: OperatorSession;
let adapter: AnonymousCRV8Adapter;

beforeAll(async () => {
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  operator = await OperatorSession.startOperator();
});
afterAll(() => operator.close());

// The order counts. The proxy is set twice because the adapter is built while the first one, which
// has the sso but no `bo`, is in place; the second adds the adapter. The device id comes last,
// since the adapter generates it.
beforeEach(async () => {
  session = await OperatorSession.open(operator);
  await session.prepare();
  const sso = new AnonymousSSOAdapter(new SecureStorage(LoginInfoKey.Ostreva));
  const proxy = {sso, initialized: true, reportingManager: null, analytics: null};
  setBoProxy(fake<BOProxy>(proxy));
  adapter = new AnonymousCRV8Adapter();
  setBoProxy(fake<BOProxy>({...proxy, bo: adapter}));
  await adapter.setParameters();
  DeviceManager.getInstance().setId(adapter.generateCpeId());
});

/**
 * Loads the guest's profiles and selects the first, as the app needs a current profile before
 * anything personal works.
 */
const enter = async () => {
  await session.customer.initialize();
  const [profile] = session.customer.profiles;
  if (!profile) throw new TypeError('No profile');
  await session.customer.setProfile(profile);
  return profile;
};

/**
 * Sets the bookmark at a share of the duration. Media that is not a title, such as an event,
 * counts as 3600 long, so a share of 0.1 gives 360.
 */
const watch = async (id: string, share: number) => {
  const media = await adapter.getAssetById(id);
  const duration = isTitle(media) ? media.metadata.duration : 3600;
  await adapter.setBookmark(media, duration * share);
  return media;
};
const recentIds = async () => (await adapter.getRecentlyWatchedItems(5)).map(({id}) => id);

it('a guest has one profile, which the device keeps with the defaults of its first change', async () => {
  const profile = await enter();
  expect(session.customer.isAnonymous).toBe(true);
  expect(profile).toMatchObject({id: '', name: '', isMain: true, pinState: PinState.ProfilePinNotRequired});
  const {uiLanguage} = profile;

  // The three changes run at the same time and all have to survive, so saving one must not
  // overwrite another.
  await Promise.all([profile.setName('Guest'), profile.setYearOfBirth(1990), profile.setIsPCEnabled(true)]);
  // The default language changes after the first save, yet the profile keeps the language it had:
  // the defaults were stored along with that change.
  zvff.applyConfig({ProfileSettings: {DefaultUILanguage: 'pl'}});
  const other = new Profile({id: '42'});
  // An update for a foreign id has no effect: there is still one profile, and its name is still
  // Guest.
  await adapter.updateProfile(other, {name: 'Somebody'});
  const [kept, ...others] = await adapter.getProfiles();
  expect(others).toEqual([]);
  expect(kept).toMatchObject({name: 'Guest', yearOfBirth: 1990, isPCEnabled: true, uiLanguage});
  await expect(adapter.setDataForProfile(profile, 'id', '1')).rejects.toMatchObject({
    type: ErrorType.NotImplemented,
  });
  await profile.setIsPCEnabled(false);
});

it('goes on with the latest film or episode and the latest event', async () => {
  await enter();
  const {value: events} = await adapter
    .getContent([{value: 'tonight', isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0}], {
      pageSize: 1,
    })
    .next();
  // Should the page be empty, the id is '' and the requests below fail.
  const eventId = events?.[0]?.id ?? '';
  const first = await watch('movie-001', 0.5);
  await watch('movie-002', 0.5);
  expect((await adapter.getTitleById('movie-002')).bookmark).toBeGreaterThan(0);
  // The second film has taken the place of the first, whose bookmark is gone and reads as 0.
  expect(await adapter.getBookmark(first)).toBe(0);
  await watch(eventId, 0.1);
  // Both sides are sorted because the order is not what is tested; the event and the film are kept
  // side by side.
  expect((await recentIds()).toSorted()).toEqual([eventId, 'movie-002'].toSorted());
  // Events are allowed for in the limits, yet the result holds just the film.
  const limits = {vods: 5, series: 5, events: 5, pvr: 0, maxRequested: 5};
  expect((await adapter.getContinueWatching(limits)).map(({id}) => id)).toEqual(['movie-002']);

  // At 95 percent the film counts as finished and leaves the list; the event at 10 percent stays.
  await watch('movie-002', 0.95);
  expect(await recentIds()).toEqual([eventId]);
  const {value: episodes} = await adapter.getSeriesEpisodesById('series-01', {pageSize: 1}).next();
  // A finished episode, unlike a finished film, keeps its bookmark. It is stored with its series
  // and marked as completely viewed, which leaves a point from which the series can go on.
  const episode = await watch(episodes?.[0]?.id ?? '', 0.95);
  expect(await adapter.getBookmark(episode)).toBeGreaterThan(0);
  expect((await AnonymousStorage.getBookmarks())[episode.getType()]).toMatchObject([
    {mediaId: episode.id, seriesId: 'series-01', isViewedCompletely: true},
  ]);

  // A 503 says nothing about whether the asset exists, so the whole list is refused. A 404 means
  // that it is gone, so it is left out and the rest is returned.
  await session.nextAnswer({path: `*/asset/${eventId}`, status: 503});
  await expect(recentIds()).rejects.toMatchObject({type: ErrorType.BOBadResponse});
  await session.nextAnswer({path: `*/asset/${eventId}`, status: 404});
  expect(await recentIds()).toEqual([episode.id]);
  await adapter.deleteBookmark(episode);
  // The event is back, so the single 404 did not delete its bookmark.
  expect(await recentIds()).toEqual([eventId]);
});

it('leaves nothing to the next guest', async () => {
  const profile = await enter();
  await profile.setName('First');
  await watch('movie-001', 0.5);
  // Clearing the device's storage is what parts one guest from the next. The new adapter then has
  // to start from defaults, without a name or bookmarks.
  await asyncStorage.clear();
  const next = new AnonymousCRV8Adapter();
  expect((await next.getProfiles())[0]?.name).toBe('');
  expect(await AnonymousStorage.getBookmarks()).toEqual({});
});

// Operations that concern an account answer with an empty list or NotSupported, so that callers
// need no special path for guests.
it('sees what is free and what the rest costs, and has nothing of an account', async () => {
  await enter();
  expect((await adapter.getChannels()).length).toBeGreaterThan(0);
  const title = await adapter.getTitleById('movie-010');
  expect(title.isEntitled).toBe(false);
  expect(title.contents[0]?.products.length).toBeGreaterThan(0);
  expect(await adapter.getPaymentMethods()).toEqual([]);
  expect(await adapter.getWatchList()).toEqual([]);
  await expect(adapter.getDefaultAvatar()).rejects.toMatchObject({type: ErrorType.NotSupported});

  // Without a device id there is no device to list, so the call rejects. Once an id is set, the
  // guest's own device is the whole list.
  DeviceManager.getInstance().unintialize();
  await expect(adapter.getDevices()).rejects.toMatchObject({type: ErrorType.UnknownError});
  DeviceManager.getInstance().setId('device-1');
  expect(await adapter.getDevices()).toEqual([
    {id: 'device-1', name: 'Living room', isCustomerManaged: true},
  ]);
  // Looks back over the session's requests, so it has to come after the calls above: none of them
  // may have reached an account, activity or device address.
  const requests = await session.requests('/bo/');
  expect(requests.filter(({address}) => /accounts|vieweractivity|device-manager/.test(address))).toEqual([]);
});
