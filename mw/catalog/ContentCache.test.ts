import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {ContentQueryFlags, ProductType} from '@/foundation/domain';
import type {PageIterator} from '@/mw/bo-proxy/bo/BOAdapter';
import {EntitledProductObject} from '@/mw/bo-proxy/bo/EntitledProductObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ProductObject} from '@/mw/model/media/ProductObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {AnsweredConsent} from '@/mw/customer/consents';
import type {Profile} from '@/mw/customer/Profile';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {ContentCache, type ContentOptions} from './ContentCache';
import {EntitledProducts} from './EntitledProducts';

const titles = Array.from({length: 45}, (_, index) => new TitleObject(`${index}`));
const all = titles.map(({id}) => id);

const getContent = vi.fn(
  (_filters: CMSFilter[], {pageNumber = 0, pageSize}: ContentOptions): PageIterator => {
    let start = pageNumber * pageSize;
    return {
      next: async () => {
        requests += 1;
        const value: MediaObject[] = titles.slice(start, start + pageSize);
        start += pageSize;
        return {value, done: value.length < pageSize};
      },
    };
  },
);
const getRecommendations = vi.fn(async () => titles.slice(0, 1));
const profile = {
  watchList: titles.slice(0, 20),
  awaitWatchList: async () => profile.watchList,
  awaitContinueWatchingList: async () => [],
};
const consent = {name: 'consent-recommendations', accepted: true};
let requests = 0;
let cache: ContentCache;

const filter = (value = 'f', more: Partial<CMSFilter> = {}): CMSFilter[] => [
  {value, cacheTimeInMinutes: 30, isPersonal: false, isSpecial: false, ...more},
];
const walk = async (options: Partial<ContentOptions> = {}, filters = filter()) =>
  (await fetchWholeGeneratorContent(cache.getContent(filters, {pageSize: 20, ...options}))).map(({id}) => id);
/** How many requests the walk makes. */
const countRequests = async (...args: Parameters<typeof walk>) => {
  const before = requests;
  expect(await walk(...args)).toEqual(all);
  return requests - before;
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  consent.accepted = true;
  profile.watchList = titles.slice(0, 20);
  installMw({
    customer: {
      currentProfile: fake<Profile>(profile),
      getConsents: async () => [fake<AnsweredConsent>(consent)],
    },
  });
  setBoProxy(fake<BOProxy>({bo: {getContent, getRecommendations}}));
  cache = new ContentCache();
});
afterEach(() => void vi.useRealTimers());

describe('a list', () => {
  it('is fetched once, whatever the size of the pages', async () => {
    expect(await countRequests()).toBe(3);
    expect(await countRequests()).toBe(0);
    expect(await countRequests({pageSize: 50})).toBe(0);
    expect(await countRequests({sorting: {type: 'title', ascending: true}})).toBe(3);
    vi.advanceTimersByTime(30 * 60_000 + 1);
    expect(await countRequests()).toBe(3);
  });

  it('is kept apart for each set of filter parameters', async () => {
    const [today, tomorrow] = [{filterParameters: {day: '1'}}, {filterParameters: {day: '2'}}];
    expect(await countRequests()).toBe(3);
    expect(await countRequests(today)).toBe(3);
    expect(await countRequests(tomorrow)).toBe(3);
    expect(await countRequests(today)).toBe(0);
  });

  it('is not kept where its filter forbids it', async () => {
    const uncached = filter('f', {cacheTimeInMinutes: 0});
    expect(await countRequests({}, uncached)).toBe(3);
    expect(await countRequests({}, uncached)).toBe(3);
  });

  it('is continued where an earlier walk has stopped, or begun anew with larger pages', async () => {
    await cache.getContent(filter(), {pageSize: 20}).next();
    expect(await countRequests()).toBe(2);
    cache.clear();
    await cache.getContent(filter(), {pageSize: 20}).next();
    expect(await countRequests({pageSize: 30})).toBe(2);
  });

  it('holds every item once though two rows load it side by side', async () => {
    expect(await Promise.all([walk(), walk()])).toEqual([all, all]);
    expect(await countRequests()).toBe(0);
  });

  it('begins with its first page though the cache was emptied during a walk', async () => {
    const pages = cache.getContent(filter(), {pageSize: 20});
    await pages.next();
    cache.clear();
    await fetchWholeGeneratorContent(pages);
    expect(await countRequests()).toBe(3);
  });

  it('is not kept when the cache was emptied before it came', async () => {
    const late = walk();
    cache.clear();
    await late;
    expect(await countRequests()).toBe(3);
  });

  it('that came back empty is asked for again', async () => {
    getContent.mockReturnValueOnce({next: async () => ({value: [], done: true})});
    expect(await walk()).toEqual([]);
    expect(await countRequests()).toBe(3);
  });

  it.each([0, 1, 2])('is whole after page %i has failed, and keeps what it had', async failing => {
    const next = vi.fn<PageIterator['next']>().mockRejectedValue(new TypeError('lost'));
    for (let start = 0; start < 20 * failing; start += 20)
      next.mockResolvedValueOnce({value: titles.slice(start, start + 20), done: false});
    getContent.mockReturnValueOnce({next});
    await expect(walk()).rejects.toThrow('lost');
    expect((await walk({pageNumber: failing})).length).toBe(45 - 20 * failing);
    expect(await countRequests()).toBe(0);
  });

  it('is fetched again for details that it lacks', async () => {
    await walk();
    expect(await countRequests({contentQueryFlags: ContentQueryFlags.ShortSynopsis})).toBe(3);
    expect(await countRequests()).toBe(0);
  });
});

describe('a special list', () => {
  const special = (value: string, cacheTimeInMinutes = 0) =>
    filter(value, {isSpecial: true, cacheTimeInMinutes});

  it('comes from the profile and ends with a short page', async () => {
    const pages = cache.getContent(special('Watchlist'), {pageSize: 20});
    const [first, second] = [await pages.next(), await pages.next()];
    expect([first.value.length, first.done, second.value, second.done]).toEqual([20, false, [], true]);
    expect(await walk({}, special('ContinueWatching'))).toEqual([]);
  });

  it('of recommendations respects a refusal', async () => {
    const swimlaneLimits = {index: 1, requestedSwimlaneLimit: 2};
    expect(await walk({swimlaneLimits}, special('RecommendationsForWatchedMovie'))).toEqual(['0']);
    expect(getRecommendations).toHaveBeenCalledExactlyOnceWith({
      offset: 0,
      pageSize: 20,
      sources: ['watchedMovies'],
      swimlaneLimits,
    });
    consent.accepted = false;
    expect(await walk({}, special('VODRecommendations'))).toEqual([]);
    expect(getRecommendations).toHaveBeenCalledTimes(1);
  });

  it('is continued where an earlier walk has stopped', async () => {
    profile.watchList = titles;
    const watchList = special('Watchlist', 30);
    await cache.getContent(watchList, {pageSize: 20}).next();
    expect(await walk({}, watchList)).toEqual(all);
  });

  it('is dropped by name', async () => {
    await walk({}, special('Watchlist', 30));
    cache.removeSpecialContent('Watchlist');
    expect(cache.findContent(special('Watchlist', 30), {pageSize: 20})).toBeNull();
  });

  it('must be known', async () => {
    await expect(walk({}, special('Other'))).rejects.toThrow('Special filter Other not supported!');
  });
});

it('puts the media of one product together and keeps the products after a failure', async () => {
  const product = (id: string, type: ProductType) => Object.assign(new ProductObject(id), {type});
  const [single, subscription] = [product('1', ProductType.Free), product('2', ProductType.Subscription)];
  const getEntitledProducts = vi.fn(async () => [
    new EntitledProductObject(single),
    new EntitledProductObject(subscription, titles.slice(0, 1)),
    new EntitledProductObject(single, titles.slice(1, 2)),
    new EntitledProductObject(single, titles.slice(2, 3)),
  ]);
  setBoProxy(fake<BOProxy>({bo: {getEntitledProducts}}));
  const products = new EntitledProducts();
  await products.refresh();
  getEntitledProducts.mockRejectedValue(new TypeError('lost'));
  await expect(products.refresh()).rejects.toThrow('lost');
  expect(products.getProducts().map(({product: {id}, media}) => [id, media?.length])).toEqual([
    ['1', 2],
    ['2', 1],
  ]);
  expect(products.getProductsByType(ProductType.Subscription)).toHaveLength(1);
});
