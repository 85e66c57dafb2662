/*
 * Answers on-demand rows from a single content source that the adapter names. A query first passes
 * a staleness check, which may reload the titles, and is then served from the kept list: items
 * sharing a genre with the given media, or a random pick when no media is given. The list, its
 * load time and the profile it was loaded for are rewritten by each load and decide together
 * whether the next query loads again.
 */
import {Log} from '@/foundation/core/log';
import {
  isEvent,
  isSeason,
  isSeries,
  isTitle,
  RecommendationsSource,
  type Metadata,
} from '@/foundation/domain';
import {filterLimited, shuffle} from '@/foundation/utils';
import type {BOAdapter} from '@/mw/bo-proxy/bo/BOAdapter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {cacheAge, generalLimit, similarLimit} from './limits';
import type {RecommendationsEngine, RecommendationsQuery} from './RecommendationsEngine';

const TAG = 'FakeRecommendations';
const pageSize = 50;

/**
 * An event is judged by the metadata of its title. Kinds not tested here give undefined, which
 * findSimilar takes as having no similar titles.
 */
const metadataOf = (media: MediaObject): Metadata | undefined => {
  if (isTitle(media) || isSeries(media) || isSeason(media)) return media.metadata;
  return isEvent(media) ? media.title.metadata : undefined;
};

/**
 * One common genre code is enough for a match; an item without metadata never matches.
 */
const genresIntersect =
  ({genres}: Metadata) =>
  (media: MediaObject): boolean =>
    metadataOf(media)?.genres.some(({code}) => genres.some(genre => genre.code === code)) ?? false;

/** Picks among the titles of one source that the back-office adapter names. */
export class FakeVodRecommendations implements RecommendationsEngine {
  movies: MediaObject[] = [];
  /** Whose they are: a child may not see all that a parent is recommended. */
  private profileId: string | undefined;
  moviesRetrieveTime = 0;
  /** The adapter names no source, and never will. */
  noSource = false;

  constructor(readonly boAdapter: Pick<BOAdapter, 'getFakeVodRecommendationsSource'>) {}

  async getRecommendations(query: RecommendationsQuery): Promise<MediaObject[]> {
    // This does not end the query: one that names both Epg and Vod is still answered from Vod.
    if (query.sources.includes(RecommendationsSource.Epg)) {
      Log.error(TAG, 'FakeVodRecommendationsEngine does not support epg recommendations!');
    }
    if (query.sources.includes(RecommendationsSource.Vod)) return this.loadVODRecommendations(query);
    Log.error(TAG, 'Source of recommendations not provided!');
    return [];
  }

  shouldLoadMovies(): boolean {
    if (this.noSource) return false;
    // An empty list counts as not loaded, so a source that returned no titles is asked again on
    // the next query.
    const isOutdated = Date.now() - this.moviesRetrieveTime > cacheAge;
    return !this.movies.length || isOutdated || this.profileId !== mw.customer.currentProfile?.id;
  }

  async loadVODRecommendations({media}: Pick<RecommendationsQuery, 'media'>): Promise<MediaObject[]> {
    if (this.shouldLoadMovies()) await this.loadMovies();
    return media ? this.findSimilar(media) : shuffle(this.movies).slice(0, generalLimit);
  }

  private async loadMovies(): Promise<void> {
    // Read before the awaits: if the profile changes during the load, the ids differ afterwards
    // and the next query loads again.
    const profileId = mw.customer.currentProfile?.id;
    const source = await this.boAdapter.getFakeVodRecommendationsSource();
    this.noSource = !source;
    // Just the first page is taken, so rows are picked from about 50 titles at most.
    this.movies = source ? (await mw.catalog.getContent([source], {pageSize}).next()).value : [];
    this.moviesRetrieveTime = Date.now();
    this.profileId = profileId;
  }

  /** Titles of a shared genre; any others only when there are none. */
  private findSimilar(media: MediaObject): MediaObject[] {
    const others = this.movies.filter(({id}) => id !== media.id);
    const metadata = metadataOf(media);
    const similar = metadata ? filterLimited(others, genresIntersect(metadata), similarLimit) : [];
    return similar.length > 0 ? similar : others.slice(0, similarLimit);
  }
}
