/*
 * Checks the engine for on-demand titles against a stub catalog whose content iterator gives the
 * same 30 titles at each call. Calls to that iterator show when the engine loads and when it
 * answers from its cache. The clock is faked so that the cache's age can be set to the
 * millisecond.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Genre, Metadata, RecommendationsSource, TitleType} from '@/foundation/domain';
import {TitleObject} from '@/mw/model/media/TitleObject';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {Profile} from '@/mw/customer/Profile';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {FakeVodRecommendations} from './FakeVodRecommendations';

const {Epg, Vod} = RecommendationsSource;
const hour = 3_600_000;

const title = (id: string, genre: string) => {
  const metadata = Object.assign(new Metadata(), {genres: [new Genre(genre, genre)]});
  return new TitleObject(id, id, TitleType.VOD, metadata);
};
/**
 * Ids 0, 10 and 20 are dramas, the other 27 comedies.
 */
const movies = Array.from({length: 30}, (_, index) =>
  title(`${index}`, index % 10 === 0 ? 'drama' : 'comedy'),
);

const next = vi.fn(() => Promise.resolve({value: movies}));
const getFakeVodRecommendationsSource = vi.fn<() => Promise<CMSFilter | null>>();
/**
 * Installed by reference, so a test can switch the viewer by assigning currentProfile.
 */
const customer = {currentProfile: fake<Profile>({id: 'parent'})};
let engine: FakeVodRecommendations;

beforeEach(() => {
  vi.useFakeTimers();
  next.mockClear();
  // Also drops an answer that an earlier test set, such as null, before giving the default filter
  // again.
  getFakeVodRecommendationsSource.mockReset().mockResolvedValue(fake<CMSFilter>({}));
  installMw({catalog: {getContent: () => ({next})}, customer});
  engine = new FakeVodRecommendations({getFakeVodRecommendationsSource});
});
afterEach(() => void vi.useRealTimers());

const recommend = async (media?: TitleObject) =>
  (await engine.getRecommendations({sources: [Epg, Vod], media})).map(({id}) => id);

it('recommends titles that share a genre, never the title itself', async () => {
  // Title 0 is a drama, which leaves the two other dramas, in catalog order.
  expect(await recommend(movies[0])).toEqual(['10', '20']);
  // No title is a western, so the first ten others stand in, still without id 0.
  expect(await recommend(title('0', 'western'))).toEqual(['1', '2', '3', '4', '5', '6', '7', '8', '9', '10']);
  // Counting distinct ids shows that there are twenty and that none repeats.
  expect(new Set(await recommend()).size).toBe(20);
  expect(next).toHaveBeenCalledTimes(1);
});

it('loads again after an hour, and at once after a failure', async () => {
  // The failed call counts as the first and the retry as the second, since a failure isn't cached.
  next.mockRejectedValueOnce(new TypeError('lost'));
  await expect(recommend()).rejects.toThrow('lost');
  expect(await recommend()).toHaveLength(20);
  // At exactly one hour the titles are still served from the cache; one millisecond more brings
  // the third call.
  vi.advanceTimersByTime(hour);
  await recommend();
  expect(next).toHaveBeenCalledTimes(2);
  vi.advanceTimersByTime(1);
  await recommend();
  expect(next).toHaveBeenCalledTimes(3);
  // Another profile causes a load although the titles are fresh.
  customer.currentProfile = fake<Profile>({id: 'child'});
  await recommend();
  expect(next).toHaveBeenCalledTimes(4);
});

// The null answer is remembered too: the second query, though it names a title, doesn't ask for
// the source again.
it('asks no more when there is no source', async () => {
  getFakeVodRecommendationsSource.mockResolvedValue(null);
  expect([await recommend(), await recommend(movies[0])]).toEqual([[], []]);
  expect(getFakeVodRecommendationsSource).toHaveBeenCalledTimes(1);
});
