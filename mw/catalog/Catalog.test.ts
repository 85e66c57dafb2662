import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {
  CacheType,
  CatalogEvent,
  ChannelListType,
  EntitlementState,
  Picture,
  PictureMode,
  PictureType,
} from '@/foundation/domain';
import {doNothing} from '@/foundation/core/functions';
import {EventEmitter} from '@/foundation/events';
import type {BOAdapter} from '@/mw/bo-proxy/bo/BOAdapter';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {ContentObject} from '@/mw/model/media/ContentObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {InvalidMedia} from '@/mw/model/media/InvalidMedia';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import type {Customer} from '@/mw/customer/Customer';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {places} from '@/mw/customer/places';
import type {Profile} from '@/mw/customer/Profile';
import {ProfileEvent} from '@/mw/customer/ProfileEvent';
import {PCChangeStatus} from '@/mw/parentalControl/PCChangeStatus';
import {getPurchasePrefix} from '@/mw/payment/hasOpenPurchases';
import {openPurchases} from '@/mw/payment/openPurchases';
import {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {purchaseStore} from '@/mw/payment/purchaseStore';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {Catalog} from './Catalog';
import type {ContentOptions} from './ContentCache';
import {EPGCacheEvent} from './EPGCache';
import {createTimespans, EPGTimespan} from './EPGTimespan';
import {getBestPictureUrl} from './getBestPictureUrl';

/**
 * The mock factory below is moved above the imports, and vi.hoisted moves this object along with
 * it. The factory's functions read it at each call, so a test changes the screen by assigning to
 * it, and the change lasts until the next assignment.
 */
const screen = vi.hoisted(() => ({ratio: 1, width: 1920}));
vi.mock('react-native', async importOriginal => ({
  ...(await importOriginal<object>()),
  PixelRatio: {get: () => screen.ratio},
  Dimensions: {get: () => ({width: screen.width, height: 1440})},
}));

/**
 * This same object is the first channel of the lineup, so a timespan that a test attaches to it
 * belongs to the channel the catalog knows.
 */
const one = new ChannelObject('1', 'One', 'First channel', 1);
const lineup = [one, new ChannelObject('2', 'Two', 'Second channel', 2)];
const lastPlayed = vi.fn(async (): Promise<string | undefined> => undefined);
/**
 * Clearing the mocks before each test forgets their calls, not a value set with mockResolvedValue.
 * A test that depends on the kind of list therefore sets it itself.
 */
const channelList = vi.fn(async () => ({type: ChannelListType.All}));
const profile = {
  getCurrentChannelList: channelList,
  // The favourites hold channel 2 alone, which makes channel 1 the example of one that is in the
  // lineup but missing from the favourites.
  getFavoriteChannels: async () => lineup.slice(1),
  getLastPlayedChannelId: lastPlayed,
  refreshFavoriteChannels: async () => {},
};
const configuration = {
  epgChannelRefreshInterval: 360,
  isDVBCapable: false,
  channelLocationsForAllAppsEnabled: false,
  defaultChannelID: '',
  areVodFiltersEnabled: true,
  getPictureTypes: () => ['landscape', 'portrait'],
};
/**
 * Any id gets a channel, so whatever the catalog asks for by id becomes known. Tests can then tell
 * from getChannelById whether it asked.
 */
const getChannelsByIds = vi.fn(async (ids: string[]) => ids.map(id => new ChannelObject(id, id, id, 9)));
let catalog: Catalog;

/**
 * Each call replaces the whole proxy: the defaults return, with only the members given now laid
 * over them. Overrides from an earlier call in the same test are gone.
 */
const install = (bo: Parameters<typeof fake<BOAdapter>>[0] = {}) =>
  setBoProxy(
    fake<BOProxy>({
      bo: {getChannels: async () => lineup, getEntitledProducts: async () => [], getChannelsByIds, ...bo},
      sso: {getIdentity: () => new CustomerIdentity('A1')},
    }),
  );

beforeEach(() => {
  // The clock is faked before the Catalog is constructed, so timers that it starts belong to the
  // fake clock and move just when a test advances it.
  vi.useFakeTimers();
  vi.clearAllMocks();
  install();
  catalog = new Catalog();
  installMw({
    catalog,
    configuration: {...configuration},
    customer: {getProfile: () => fake<Profile>(profile)},
  });
});
afterEach(() => {
  // The catalog is shut down while the clock is still fake; timers made under that clock could not
  // be cleared through the real functions.
  catalog.uninitialize();
  vi.useRealTimers();
});

describe('refreshCache', () => {
  it('takes the guide after the lineup', async () => {
    const steps: string[] = [];
    vi.spyOn(catalog, 'refreshChannels').mockImplementation(async () => {
      // The pause lets other work overtake the channels. Contents then come first in the steps,
      // since they do not wait, while the guide still comes after the channels, which shows that
      // it does.
      await Promise.resolve();
      steps.push('channels');
    });
    vi.spyOn(catalog, 'refreshEPG').mockImplementation(
      async window => void steps.push(window ? 'window' : 'guide'),
    );
    vi.spyOn(catalog, 'refreshContents').mockImplementation(async () => void steps.push('contents'));
    await catalog.refreshCache(CacheType.Channels, CacheType.EPG, CacheType.Content);
    // The object form carries a window that is handed on to refreshEPG; the plain cache type calls
    // it without one, hence 'guide' before and 'window' here.
    const window = {channels: lineup, startTime: new Date(), endTime: new Date()};
    await catalog.refreshCache({cacheType: CacheType.EPG, ...window});
    expect(steps).toEqual(['contents', 'channels', 'guide', 'window']);
  });

  it('fails with the lineup and then leaves the guide alone', async () => {
    // refreshChannels is not mocked this time, so the failure of getChannels travels through the
    // real method and has to reach the caller.
    install({getChannels: () => Promise.reject(new Error(ErrorType.BOServerError))});
    const refreshEPG = vi.spyOn(catalog, 'refreshEPG');
    await expect(catalog.refreshCache(CacheType.Channels, CacheType.EPG)).rejects.toMatchObject({
      type: ErrorType.BOServerError,
    });
    expect(refreshEPG).not.toHaveBeenCalled();
  });
});

it('still tells of the guide after a change of the language', async () => {
  const listener = vi.fn();
  catalog.on(CatalogEvent.EPGFullyInitialized, listener);
  // The change of language replaces the guide's cache, so a listener bound to the old object would
  // hear nothing. The event is therefore raised on the new cache and must arrive once.
  const before = catalog.epg.epgCache;
  await catalog.onUILanguageChange();
  expect(catalog.epg.epgCache).not.toBe(before);
  catalog.epg.epgCache.notify(EPGCacheEvent.FullyInitialized);
  expect(listener).toHaveBeenCalledTimes(1);

  // Here a failing lineup does not stop the guide, unlike in refreshCache: the change of language
  // resolves and refreshEPG is still called.
  install({getChannels: () => Promise.reject(new Error(ErrorType.BOServerError))});
  const refreshEPG = vi.spyOn(catalog, 'refreshEPG');
  await catalog.onUILanguageChange();
  expect(refreshEPG).toHaveBeenCalledOnce();
});

describe('the last played channel', () => {
  // The columns are remembered id, kind of list, default id and expected id. Favourites hold just
  // channel 2, so a remembered 1 falls back to 2. A default of 1 is taken although it is no
  // favourite. With the default y unknown as well, the first channel of the list, 1, is left.
  it.each([
    ['is remembered', '2', ChannelListType.All, '', '2'],
    ['is missing from the list', '1', ChannelListType.Favorites, '', '2'],
    ['is missing, but there is a default one', 'x', ChannelListType.Favorites, '1', '1'],
    ['is missing, and so is the default one', 'x', ChannelListType.All, 'y', '1'],
  ])('%s', async (_case, id, type, defaultChannelID, expected) => {
    installMw({
      catalog,
      configuration: {...configuration, defaultChannelID},
      customer: {getProfile: () => fake<Profile>(profile)},
    });
    await catalog.getAllChannels();
    lastPlayed.mockResolvedValue(id);
    channelList.mockResolvedValue({type});
    expect((await catalog.getLastPlayedChannel()).id).toBe(expected);
  });

  it('is one of all channels where no favourites are left', async () => {
    const getProfile = () => fake<Profile>({...profile, getFavoriteChannels: async () => []});
    installMw({catalog, configuration, customer: {getProfile}});
    lastPlayed.mockResolvedValue('2');
    channelList.mockResolvedValue({type: ChannelListType.Favorites});
    expect((await catalog.getLastPlayedChannel()).id).toBe('2');
    // The empty favourites stay empty for getChannels, while getWatchedChannels falls back to the
    // whole lineup; the remembered channel 2 is looked up there.
    expect([await catalog.getChannels(), await catalog.getWatchedChannels()]).toEqual([[], lineup]);
  });

  it('cannot be without a lineup', async () => {
    // With no channel at all there is nothing to fall back to, so the promise rejects instead of
    // giving undefined.
    install({getChannels: async () => []});
    channelList.mockResolvedValue({type: ChannelListType.All});
    await expect(catalog.getLastPlayedChannel()).rejects.toMatchObject({
      type: ErrorType.PlaybackNoChannelsAvailable,
    });
  });
});

describe('answers', () => {
  const event = (id: string, channelId: string) =>
    new EventObject(id, id, undefined, undefined, undefined, channelId);

  it('make the channels known that they name', async () => {
    install({
      getEventById: async () => event('e', '50'),
      // The page comes with done already true, as the return value of a generator would. Its
      // events have to be looked at all the same.
      getSeasonEpisodesById: () => ({next: async () => ({value: [event('e', '51')] as never, done: true})}),
    });
    await catalog.getEventById('e');
    await catalog.getSeasonEpisodesById('s', {pageSize: 5}).next();
    // Channel 50 is known because an event named it. Channel 51 is not yet, since the episodes
    // were asked for without includeTvEvents; the next call sets that option and finds it.
    expect(['50', '51'].map(id => catalog.getChannelById(id)?.id)).toEqual(['50', undefined]);
    const last = await catalog.getSeasonEpisodesById('s', {pageSize: 5, includeTvEvents: true}).next();
    expect([last.done, catalog.getChannelById('51')?.id]).toEqual([true, '51']);
  });

  it.each(['getTitleById', 'getEpisodeById', 'getSoftlinkTitle', 'getRecommendedEpisode'] as const)(
    'of %s know before the operator where the viewer is, and what he is paying for',
    async read => {
      // Each call makes a new film with a bookmark of 0 from the server, so the 600 expected below
      // cannot come from the object given to places.keep.
      const film = () => Object.assign(new TitleObject('film'), {readBookmark: 0});
      install({
        [read]: async () => film(),
        setBookmark: () => Promise.reject(new Error(ErrorType.HttpTimeout)),
      });
      installMw({catalog, customer: {currentProfile: fake<Profile>({id: 'p1'})}});
      // Saving the place fails with a timeout, yet the position of 600 stays known on the device
      // and wins over the server's 0.
      await expect(places.keep('p1', film(), 600)).rejects.toMatchObject({type: ErrorType.HttpTimeout});
      // The four methods take different arguments; the cast lets one test call them all without
      // any, as the mocked back office ignores them.
      const readTitle: (...query: never[]) => Promise<TitleObject | null> = catalog[read].bind(catalog);
      vi.spyOn(openPurchases, 'list').mockResolvedValue([{kind: 'title', id: 'film', since: 0, details: {}}]);
      // The key consists of the prefix, the kind and the id, and matches the open purchase of the
      // line above. Together they mark the film as being paid for.
      await purchaseStore.setItem(`${getPurchasePrefix()}title-film`, '');
      expect(await readTitle()).toMatchObject({
        bookmark: 600,
        entitlementState: EntitlementState.EntitlementInProgress,
      });
    },
  );

  it('of a list leave out what is of no known kind, and go on after it', async () => {
    const pages: MediaObject[][] = [[new InvalidMedia()], [new InvalidMedia(), new TitleObject('t')]];
    // The order of the two properties matters: shift runs before the length is read. The first
    // page thus leaves one page and is not done, the second leaves none and is.
    install({getContent: () => ({next: async () => ({value: pages.shift() ?? [], done: !pages.length})})});
    const filter = {value: 'f', cacheTimeInMinutes: 0, isPersonal: false, isSpecial: false};
    const found = await fetchWholeGeneratorContent(catalog.getContent([filter], {pageSize: 2}));
    // The first page is empty once the invalid media is removed, but that must not end the list,
    // or t would never be reached.
    expect(found.map(({id}) => id)).toEqual(['t']);
  });

  it('of a list go on after a failure with the page that is missing', async () => {
    const asked: number[] = [];
    async function* getContent(_filters: unknown, {pageNumber = 0}: ContentOptions) {
      for (let page = pageNumber; ; page += 1) {
        asked.push(page);
        // Just the second request fails. An async generator that has thrown is finished, so the
        // catalog has to start another one at page 1; going on with the old one would only say
        // done.
        if (page === 1 && asked.length === 2) throw new Error(ErrorType.BOServerError);
        const titles = [new TitleObject(`${page}`)];
        if (page === 2) return titles;
        yield titles;
      }
    }
    install({getContent});
    const filter = {value: 'f', cacheTimeInMinutes: 0, isPersonal: false, isSpecial: false};
    const pages = catalog.getContent([filter], {pageSize: 1});
    await pages.next();
    await expect(pages.next()).rejects.toThrow();
    expect((await fetchWholeGeneratorContent(pages)).map(({id}) => id)).toEqual(['1', '2']);
    // Page 0 is read, page 1 fails, a new generator reads page 1 again and then page 2. Page 0 is
    // not asked for twice, and the last page arrives although it is returned and not yielded.
    expect(asked).toEqual([0, 1, 1, 2]);
  });

  it('of a search hold the channels whose names begin with the phrase', async () => {
    // The null stands for a channel with no event now. It must neither break the lookup of channel
    // 52 nor be removed, since the same array is expected back.
    const epgNow = Promise.resolve([event('e', '52'), null as never]);
    install({search: () => ({channel: Promise.resolve([...lineup]), epgNow})});
    const {channel, epgNow: now} = catalog.search({phrase: 'FIRST', sources: []});
    // The back office returns both channels; the catalog keeps the one called First channel and
    // ignores upper and lower case.
    expect((await channel)?.map(({id}) => id)).toEqual(['1']);
    expect(await now).toBe(await epgNow);
    expect(catalog.getChannelById('52')).toBeDefined();
  });

  it('tell which events are recorded, by the objects of the guide', async () => {
    installMw({catalog, configuration: {...configuration, keepStatesOfRecordings: false}});
    const events = ['a', 'b', 'c'].map(id => event(id, '1'));
    // Event a is recorded, b is not, and c is missing from the answer. Only a is announced.
    install({getIsRecorded: async () => new Map(Object.entries({a: true, b: false}))});
    const listener = vi.fn();
    catalog.on(CatalogEvent.EventsIsRecordedUpdated, listener);
    await catalog.updateEventsIsRecorded(events);
    expect(listener).toHaveBeenCalledExactlyOnceWith([events[0]]);
    // A failure is swallowed: the call resolves and the listener hears nothing new.
    install({getIsRecorded: () => Promise.reject(new Error(ErrorType.BOServerError))});
    await catalog.updateEventsIsRecorded(events);
    expect(listener).toHaveBeenCalledTimes(1);
  });
});

it('finds the next programme also while nobody tells whether it can be restarted', async () => {
  const at = (minutes: number) => new Date(Date.now() + minutes * 60_000);
  const [ended, next] = [
    new EventObject('e1', '', undefined, at(-90), at(-60), '1'),
    new EventObject('e2', '', undefined, at(-60), at(-30), '1'),
  ];
  ended.tstvContents = [new ContentObject('c')];
  // This promise never settles, so getNextEvent has to stop waiting by its own timer. Awaiting it
  // here would hang, as the fake clock moves only in the line that advances it by three seconds.
  install({getEventById: () => new Promise(doNothing)});
  await catalog.getAllChannels();
  const span = new EPGTimespan('k', one);
  span.fill([ended, next]);
  // The timespan puts both programmes into the guide of channel 1, where the catalog can find them
  // next to each other.
  createTimespans(one).set('k', span);
  vi.spyOn(catalog.epg, 'getEvent').mockResolvedValue(next);
  const found = vi.fn();
  void catalog.getNextEvent(ended).then(found);
  await vi.advanceTimersByTimeAsync(3000);
  expect(found).toHaveBeenCalledWith(next);
});

it('remembers for a while that a programme has no time shift, but not that nobody has answered', async () => {
  const at = (minutes: number) => new Date(Date.now() + minutes * 60_000);
  const [ended, running] = [
    new EventObject('e1', '', undefined, at(-90), at(-60), '1'),
    new EventObject('e2', '', undefined, at(-60), at(60), '1'),
  ];
  ended.tstvContents = [new ContentObject('c')];
  // The first call fails; later ones answer with a programme that has no time shift.
  const getEventById = vi
    .fn(async () => new EventObject('e2'))
    .mockRejectedValueOnce(new Error(ErrorType.BOServerError));
  install({getEventById});
  await catalog.getAllChannels();
  const span = new EPGTimespan('k', one);
  span.fill([ended, running]);
  createTimespans(one).set('k', span);
  const zap = async () => {
    await catalog.readTimeShift(running);
    return getEventById.mock.calls.length;
  };
  // The counts are totals after each zap. The first asks and fails, which is not remembered, so
  // the second asks again and gets an answer. The third uses that answer and the total stays 2.
  // Ten minutes later the answer has expired, and the total becomes 3.
  expect([await zap(), await zap(), await zap()]).toEqual([1, 2, 2]);
  await vi.advanceTimersByTimeAsync(600_000);
  expect(await zap()).toBe(3);
});

describe('a purchase', () => {
  // The guide's event and the purchased media are separate objects with the same id, so a test can
  // tell which of them the catalog updates.
  const stored = Object.assign(new EventObject('e', 'E', undefined, undefined, undefined, '1'), {
    isPPV: true,
  });
  const media = Object.assign(new EventObject('e', 'E', undefined, undefined, undefined, '1'), {isPPV: true});
  const buy = () => catalog.purchase(PurchaseMethod.Stripe, {media, orderId: '5'});

  it('shows in the guide', async () => {
    install({purchase: async () => ({productId: 'p'})});
    await catalog.getAllChannels();
    const requestUpdate = vi.spyOn(catalog.epg.eventPPVUpdateManager, 'requestUpdate');
    await buy();
    // The event is not in the guide yet, so there is nothing to update. After the timespan is
    // filled, the second purchase must pass on the stored object itself, not the media that was
    // bought.
    expect(requestUpdate).not.toHaveBeenCalled();
    const span = new EPGTimespan('k', one);
    span.fill([stored]);
    createTimespans(one).set('k', span);
    expect(await buy()).toEqual({productId: 'p'});
    expect(requestUpdate.mock.lastCall?.[0][0]).toBe(stored);
  });

  it('tells when only the refresh after it has failed', async () => {
    const cause = new Error(ErrorType.NetworkNoConnection);
    install({
      purchase: async () => ({productId: 'p', needToRefreshChannels: true}),
      getChannels: () => Promise.reject(cause),
    });
    const reset = vi.spyOn(catalog.epg.eventPPVUpdateManager, 'resetStateForEvent');
    // The purchase went through and just the reload of the channels failed, so the error has a
    // type of its own and carries the original one as its cause. The state kept for the event is
    // reset all the same.
    await expect(buy()).rejects.toMatchObject({type: ErrorType.RefreshChannelListFailed, cause});
    expect(reset).toHaveBeenCalledWith(media);
  });
});

it('follows the lists and the parental control of the current profile', async () => {
  const [from, to] = [
    new EventEmitter<Record<ProfileEvent, void>>(),
    new EventEmitter<Record<ProfileEvent, void>>(),
  ];
  const customer = Object.assign(new EventEmitter<Record<CustomerEvent, unknown>>(), {currentProfile: from});
  const dropped = vi.spyOn(catalog.contentCache, 'removeSpecialContent');
  const refreshCache = vi.spyOn(catalog, 'refreshCache').mockResolvedValue();
  const listener = vi.fn();
  catalog.on(CatalogEvent.PCSettingsChanged, listener);
  catalog.addCustomerEventListeners(customer as unknown as Customer);
  from.notify(ProfileEvent.WatchListChange);
  expect(dropped.mock.calls).toEqual([['Watchlist']]);
  customer.notify(CustomerEvent.ProfileChangeFinished, {from, to});
  // A change of profile drops both lists at once, as they belonged to the former profile.
  expect(dropped.mock.calls.slice(1)).toEqual([['Watchlist'], ['ContinueWatching']]);
  from.notify(ProfileEvent.WatchListChange);
  to.notify(ProfileEvent.ContinueWatchingChange);
  // The old profile's event no longer has an effect, while the new one's does. One removal and
  // then two came before, so slice(3) leaves just the last.
  expect(dropped.mock.calls.slice(3)).toEqual([['ContinueWatching']]);

  const change = (pcChangeStatus: PCChangeStatus) =>
    customer.notify(CustomerEvent.PCSettingsChanged, {pcChangeStatus, forceRefresh: true});
  change(PCChangeStatus.NeedRefresh);
  // Advancing by 0 ms lets pending promises run, which an immediate check would miss.
  await vi.advanceTimersByTimeAsync(0);
  // NeedRefresh is passed on to listeners without loading anything; NeedChange reloads channels
  // and contents as well, but not the guide.
  expect([refreshCache.mock.calls.length, listener.mock.calls]).toEqual([0, [[PCChangeStatus.NeedRefresh]]]);
  change(PCChangeStatus.NeedChange);
  await vi.advanceTimersByTimeAsync(0);
  expect(refreshCache).toHaveBeenCalledExactlyOnceWith(CacheType.Channels, CacheType.Content);
  expect(listener).toHaveBeenLastCalledWith(PCChangeStatus.NeedChange);
});

describe('pictures', () => {
  const picture = (width: number, height: number, type = 'landscape') =>
    new Picture(type, `${width}x${height}`, width, height);

  // Each case gives the box, the sizes on offer and the size expected. Cover agrees with a picture
  // shrunk to fit but never enlarged: in a box of 400 by 225, 300x300 shrinks to 225x225 and
  // covers 50625, while 200x100 covers 20000. In a box of 100 by 100, 400x200 and 200x100 both
  // come to 100x50, so the smaller file wins; 80x40 covers more than 40x20.
  it.each([
    [
      'the exact size',
      [300, 300],
      [
        [400, 225],
        [300, 300],
      ],
      '300x300',
    ],
    [
      'the next larger of the same shape',
      [400, 225],
      [
        [1280, 720],
        [640, 360],
        [300, 169],
      ],
      '640x360',
    ],
    [
      'the largest smaller one of the same shape',
      [400, 200],
      [
        [100, 50],
        [200, 100],
        [900, 100],
      ],
      '200x100',
    ],
    [
      'the one that covers most',
      [400, 225],
      [
        [200, 100],
        [300, 300],
      ],
      '300x300',
    ],
    [
      'the smaller of equal cover',
      [100, 100],
      [
        [400, 200],
        [200, 100],
      ],
      '200x100',
    ],
    [
      'the smaller of equal cover, whatever the rounding',
      [640, 360],
      [
        [1200, 900],
        [800, 600],
      ],
      '800x600',
    ],
    [
      'the larger of those that are too small',
      [100, 100],
      [
        [40, 20],
        [80, 40],
      ],
      '80x40',
    ],
    [
      'any of unknown size',
      [100, 100],
      [
        [0, 0],
        [0, 0],
      ],
      '0x0',
    ],
  ] as [string, [number, number], [number, number][], string][])('take %s', (_case, box, sizes, expected) =>
    expect(
      getBestPictureUrl(
        sizes.map(size => picture(...size)),
        ...box,
      )?.url,
    ).toBe(expected),
  );

  it('are asked for in the pixels of the screen and of the kind that the purpose wants', () => {
    const getPictureUrl = vi.fn(
      ({url}: Picture, width: number, height: number) => `${url} ${width} ${height}`,
    );
    install({getPictureUrl});
    const urlOf = (pictures: Picture[], width: number, height: number) =>
      catalog.getPictureUrl(
        Object.assign(new TitleObject('t'), {pictures}),
        PictureType.Tile,
        width,
        height,
        PictureMode.FIT,
      );
    screen.ratio = 3;
    // A ratio of 3 would make this 6000 by 3000. The width is held at 3840, and the height shrinks
    // by the same factor of 0.64 to 1920, which keeps the shape.
    expect(urlOf([picture(1, 1)], 2000, 1000)).toBe('1x1 3840 1920');
    // There the application is drawn larger.
    screen.width = 2560;
    screen.ratio = 1;
    // At a width of 2560 the size grows by half even with a pixel ratio of 1.
    expect(urlOf([picture(1, 1)], 200, 100)).toBe('1x1 300 150');
    screen.width = 1366;
    screen.ratio = 2;
    const both = [picture(200, 100, 'Portrait'), picture(64, 36, 'Landscape')];
    // The box comes to 200 by 100 pixels, exactly the size of the portrait picture. The landscape
    // one is taken nevertheless, so for a tile the kind counts before the size.
    expect(urlOf(both, 100, 50)).toBe('64x36 200 100');
    expect(urlOf([], 100, 50)).toBe('');
  });
});
