/*
 * Holds the logic common to rows built from watched titles. A query names its row by index; the
 * engine loads the set of rows when it has none for the current profile or they are too old, then
 * returns the titles at that index. Subclasses supply the request, the source they answer for and
 * the wording of titles. getSwimlaneName reads the same kept rows without loading, so it has a
 * name to give only after getRecommendations has loaded them.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {RecommendationsSource} from '@/foundation/domain';
import type {WatchedRecommendations} from '@/mw/bo-proxy/bo/BOAdapter';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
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

/**
 * Kept as one object so that rows, owner and load time are replaced in a single step.
 */
interface Loaded {
  swimlanes: WatchedRecommendations[];
  profileId: string | undefined;
  time: number;
}

/** Rows made from what the profile has watched: one load serves all rows of a page for an hour. */
export abstract class WatchedRecommendationsEngine implements RecommendationsEngine {
  private loaded: Loaded | undefined;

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
    // Compared with undefined because 0 is the valid index of the first row.
    if (swimlaneLimits?.index === undefined) {
      throw new Error(ErrorType.InvalidParameter, 'Missing necessary parameters to fetch the recommendation');
    }
    const {index, requestedSwimlaneLimit, mediaLimit} = swimlaneLimits;
    // No rows counts as not loaded, so a profile without any is asked for again on the next query.
    // The limits of the query that triggers the load shape the whole set.
    if (!this.swimlanes.length || Date.now() - (this.loaded?.time ?? 0) > cacheAge) {
      // Taken before the await, so that rows requested for one profile are not labelled with
      // another that became current meanwhile.
      const profileId = mw.customer.currentProfile?.id;
      const swimlanes = await this.load(requestedSwimlaneLimit, mediaLimit);
      // Reached only on success; after a rejected load the old entry stays and the next query
      // tries again.
      this.loaded = {swimlanes, profileId, time: Date.now()};
    }
    // The getter checks the profile once more, so a switch during the load gives an empty row, as
    // does an index past the end.
    return this.swimlanes[index]?.titles ?? [];
  }

  /** What another viewer has watched is nobody else's business. */
  private get swimlanes(): WatchedRecommendations[] {
    const {loaded} = this;
    return loaded && loaded.profileId === mw.customer.currentProfile?.id ? loaded.swimlanes : [];
  }

  /** The title of the row; empty while it is not loaded. */
  getSwimlaneName(index: number): string {
    const swimlane = this.swimlanes[index];
    return swimlane ? this.translateTitle(swimlane.name) : '';
  }
}
