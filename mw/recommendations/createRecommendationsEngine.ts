/*
 * Chooses the engine for a recommendations source through a table of factories. Each call builds a
 * new engine, so callers that want its kept titles reused must hold on to the instance.
 */
import {RecommendationsSource} from '@/foundation/domain';
import type {BOAdapter} from '@/mw/bo-proxy/bo/BOAdapter';
import {FakeEpgRecommendations} from './FakeEpgRecommendations';
import {FakeVodRecommendations} from './FakeVodRecommendations';
import {GenreRecommendations} from './GenreRecommendations';
import {MoreLikeThisRecommendations} from './MoreLikeThisRecommendations';
import type {WatchedRecommendationsSource} from './WatchedRecommendationsEngine';

/**
 * The union of what the engines need from the adapter.
 */
type Adapter = Pick<BOAdapter, 'getFakeVodRecommendationsSource'> & WatchedRecommendationsSource;

const engines = {
  [RecommendationsSource.Epg]: () => new FakeEpgRecommendations(),
  [RecommendationsSource.Vod]: (adapter: Adapter) => new FakeVodRecommendations(adapter),
  [RecommendationsSource.WatchedMovies]: (adapter: Adapter) => new MoreLikeThisRecommendations(adapter),
  [RecommendationsSource.WatchedGenre]: (adapter: Adapter) => new GenreRecommendations(adapter),
};

type Engines = typeof engines;

/**
 * The result type follows the argument: WatchedGenre is typed as GenreRecommendations, which gives
 * callers getSwimlaneName without a cast of their own.
 */
export const createRecommendationsEngine = <Source extends RecommendationsSource>(
  source: Source,
  adapter: Adapter,
): ReturnType<Engines[Source]> => engines[source]?.(adapter) as ReturnType<Engines[Source]>;
