/*
 * Supplies the watched-film variant of the rows: caching and the choice of a row by index stay in
 * the base class, which calls in here to fetch rows and to word their titles.
 */
import {RecommendationsSource} from '@/foundation/domain';
import {i18n} from '@/i18n';
import type {WatchedRecommendations} from '@/mw/bo-proxy/bo/BOAdapter';
import {WatchedRecommendationsEngine} from './WatchedRecommendationsEngine';

/** Titles like a film that the profile watched. */
export class MoreLikeThisRecommendations extends WatchedRecommendationsEngine {
  protected readonly tag = 'MoreLikeThisRecommendations';
  protected readonly source = RecommendationsSource.WatchedMovies;

  protected load(swimlanes?: number, titlesPerSwimlane?: number): Promise<WatchedRecommendations[]> {
    return this.boAdapter.getWatchedMoviesRecommendations(swimlanes, titlesPerSwimlane);
  }

  /**
   * The argument is the row's name, so Comedy gives "Because you watched Comedy" in English.
   */
  protected translateTitle(movie: string): string {
    return i18n.t('recommendations.moreLikeThis.title', {movie});
  }
}
