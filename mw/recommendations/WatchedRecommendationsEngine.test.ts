/*
 * Runs one scenario against both watched-row engines, with a shared mock in place of the two
 * adapter methods. The steps build on each other: the number of loads is cumulative, and the fake
 * clock and the current profile are moved on to make the kept rows expire or change hands.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {RecommendationsSource} from '@/foundation/domain';
import type {Profile} from '@/mw/customer/Profile';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {GenreRecommendations} from './GenreRecommendations';
import {MoreLikeThisRecommendations} from './MoreLikeThisRecommendations';

const hour = 3_600_000;
const rows = ['Drama', 'Comedy'].map(name => ({name, titles: [new TitleObject(name)]}));
const load = vi.fn(() => Promise.resolve(rows));
const adapter = {getWatchedGenresRecommendations: load, getWatchedMoviesRecommendations: load};

const customer = {currentProfile: fake<Profile>({id: 'one'})};

beforeEach(() => {
  vi.useFakeTimers();
  customer.currentProfile = fake<Profile>({id: 'one'});
  installMw({customer});
  load.mockClear();
});
afterEach(() => void vi.useRealTimers());

it.each([
  [GenreRecommendations, RecommendationsSource.WatchedGenre, 'More from Comedy'],
  [MoreLikeThisRecommendations, RecommendationsSource.WatchedMovies, 'Because you watched Comedy'],
])('%o loads all rows of a page at once and for an hour', async (Engine, source, name) => {
  const engine = new Engine(adapter);
  const recommend = async (index?: number, sources = [source]) => {
    // Three rows are requested but the mock has two, so index 2 is a valid place with nothing in
    // it.
    const swimlaneLimits = {index, requestedSwimlaneLimit: 3, mediaLimit: 5};
    return (await engine.getRecommendations({sources, swimlaneLimits})).map(({id}) => id);
  };
  expect(engine.getSwimlaneName(1)).toBe('');
  expect(await recommend(0)).toEqual(['Drama']);
  expect([await recommend(1), await recommend(2)]).toEqual([['Comedy'], []]);
  // Three queries, one load: the limits of the first query were passed on.
  expect(load).toHaveBeenCalledExactlyOnceWith(3, 5);
  expect([engine.getSwimlaneName(1), engine.getSwimlaneName(2)]).toEqual([name, '']);

  // The age must exceed the hour, hence the extra millisecond.
  vi.advanceTimersByTime(hour + 1);
  load.mockRejectedValueOnce(new TypeError('lost'));
  await expect(recommend(1)).rejects.toThrow('lost');
  // The failed load left nothing that counts as fresh, so this query makes the third load.
  expect(await recommend(1)).toEqual(['Comedy']);
  expect(load).toHaveBeenCalledTimes(3);

  await expect(recommend()).rejects.toThrow('Missing necessary parameters to fetch the recommendation');
  expect(await recommend(0, [RecommendationsSource.Vod])).toEqual([]);
  // Neither a missing index nor a foreign source reaches the adapter.
  expect(load).toHaveBeenCalledTimes(3);

  customer.currentProfile = fake<Profile>({id: 'another'});
  // The rows are still held but belong to profile "one", so the name is empty until the new
  // profile loads its own.
  expect(engine.getSwimlaneName(1)).toBe('');
  await recommend(1);
  expect(load).toHaveBeenCalledTimes(4);
});
