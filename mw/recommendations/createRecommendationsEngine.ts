import {RecommendationsSource} from '@/foundation/domain';
import type {BOAdapter} from '@/mw/bo-proxy/bo/BOAdapter';
import {FakeEpgRecommendations} from './FakeEpgRecommendations';
import {FakeVodRecommendations} from './FakeVodRecommendations';
import {GenreRecommendations} from './GenreRecommendations';
import {MoreLikeThisRecommendations} from './MoreLikeThisRecommendations';

const engines = {
  [RecommendationsSource.Epg]: () => new FakeEpgRecommendations(),
  [RecommendationsSource.Vod]: (adapter: BOAdapter) => new FakeVodRecommendations(adapter),
  [RecommendationsSource.WatchedMovies]: (adapter: BOAdapter) => new MoreLikeThisRecommendations(adapter),
  [RecommendationsSource.WatchedGenre]: (adapter: BOAdapter) => new GenreRecommendations(adapter),
};

type Engines = typeof engines;

export const createRecommendationsEngine = <Source extends RecommendationsSource>(
  source: Source,
  adapter: BOAdapter,
): ReturnType<Engines[Source]> => engines[source]?.(adapter) as ReturnType<Engines[Source]>;
