import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {RecommendationsSource} from '@/foundation/domain';
import type {WatchedRecommendations} from '@/mw/bo-proxy/bo/BOAdapter';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {cacheAge} from './limits';
import type {RecommendationsEngine, RecommendationsQuery} from './RecommendationsEngine';

/** The back-office adapter, as far as these rows need it. */
export interface WatchedRecommendationsSource {
  getWatchedGenresRecommendations(
    swimlanes?: number,
    titlesPerSwimlane?: number,
  ): Promise<WatchedRecommendations[]>;
  getWatchedMoviesRecommendations(
    swimlanes?: number,
    titlesPerSwimlane?: number,
  ): Promise<WatchedRecommendations[]>;
}

/** Rows made from what the profile has watched: one load serves all rows of a page for an hour. */
export abstract class WatchedRecommendationsEngine implements RecommendationsEngine {
  recommendationsSwimlanes: WatchedRecommendations[] = [];
  moviesRetrieveTime = 0;

  protected abstract readonly tag: string;
  protected abstract readonly source: RecommendationsSource;

  constructor(readonly boAdapter: WatchedRecommendationsSource) {}

  protected abstract load(swimlanes?: number, titlesPerSwimlane?: number): Promise<WatchedRecommendations[]>;

  protected abstract translateTitle(name: string): string;

  async getRecommendations(query: RecommendationsQuery): Promise<TitleObject[]> {
    if (query.sources.includes(this.source)) return this.loadRecommendations(query);
    Log.error(this.tag, 'Source of recommendations not provided!');
    return [];
  }

  async loadRecommendations({
    swimlaneLimits,
  }: Pick<RecommendationsQuery, 'swimlaneLimits'>): Promise<TitleObject[]> {
    if (swimlaneLimits?.index === undefined) {
      throw new Error(ErrorType.InvalidParameter, 'Missing necessary parameters to fetch the recommendation');
    }
    if (this.shouldLoadMovies()) {
      try {
        this.recommendationsSwimlanes = await this.load(
          swimlaneLimits.requestedSwimlaneLimit,
          swimlaneLimits.mediaLimit,
        );
        this.moviesRetrieveTime = Date.now();
      } catch (error) {
        this.recommendationsSwimlanes = [];
        Log.error(this.tag, 'Error fetching recommendations:', error);
      }
    }
    return this.recommendationsSwimlanes[swimlaneLimits.index]?.titles ?? [];
  }

  shouldLoadMovies(): boolean {
    return this.recommendationsSwimlanes.length === 0 || Date.now() - this.moviesRetrieveTime > cacheAge;
  }

  /** The title of the row; empty while it is not loaded. */
  getSwimlaneName(index: number): string {
    const swimlane = this.recommendationsSwimlanes[index];
    return swimlane ? this.translateTitle(swimlane.name) : '';
  }
}
