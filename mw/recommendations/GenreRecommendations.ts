/*
 * Supplies the genre variant of the watched rows: the base class checks the query, keeps the
 * loaded rows and picks one by index, calling back here for the adapter request and the title
 * wording.
 */
import {RecommendationsSource} from '@/foundation/domain';
import {i18n} from '@/i18n';
import type {WatchedRecommendations} from '@/mw/bo-proxy/bo/BOAdapter';
import {WatchedRecommendationsEngine} from './WatchedRecommendationsEngine';

/** More titles of a genre that the profile watches. */
export class GenreRecommendations extends WatchedRecommendationsEngine {
  protected readonly tag = 'GenreRecommendations';
  protected readonly source = RecommendationsSource.WatchedGenre;

  protected load(swimlanes?: number, titlesPerSwimlane?: number): Promise<WatchedRecommendations[]> {
    return this.boAdapter.getWatchedGenresRecommendations(swimlanes, titlesPerSwimlane);
  }

  /**
   * The row named Comedy becomes "More from Comedy" in English.
   */
  protected translateTitle(genre: string): string {
    return i18n.t('recommendations.byGenre.title', {genre});
  }
}
