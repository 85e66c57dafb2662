/*
 * Gathers recommendations from four engines and, where the configuration and the server's
 * relations allow it, from the server's own list for a given media object. The sources object
 * supplies the engines with watched movies, watched genres and a recommended category, and is also
 * spread into the returned operations. The engines are made once for each call of
 * recommendationOperations. Recommendations and swimlane names therefore come from the same
 * instances, and any state an engine keeps is shared between the two.
 */
import {Log} from '@/foundation/core/log';
import {RecommendationsSource} from '@/foundation/domain';
import {getMediaTitle} from '@/foundation/media/subtypes';
import {compactMap} from '@/foundation/utils';
import type {BOAdapter, RecommendationsRequest} from '@/mw/bo-proxy/bo/BOAdapter';
import {joinFound} from '@/mw/bo-proxy/bo/joinFound';
import {SpecialFilter, type CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {createRecommendationsEngine} from '@/mw/recommendations/createRecommendationsEngine';
import type {Connection} from '../Connection';
import {firstOf, listOf} from '../language/answerHelpers';
import {resources} from '../language/resources';
import {Relations, Resources} from '../language/vocabulary';
import {CategoryMapper, findSoftLink} from '../mappers/CategoryMapper';
import {TitleMapper} from '../mappers/TitleMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {TAG} from '../sendRequestImpl';

const {Epg, Vod, WatchedGenre, WatchedMovies} = RecommendationsSource;

const moreLikeThisLimit = 20;

/**
 * Logs why there is no category and gives null, so that each step of the lookup can give up in one
 * statement.
 */
function noSource(reason: string): null {
  Log.debug(TAG, `getFakeVodRecommendationsSource(): ${reason}`);
  return null;
}

/** What the engines ask of the back office. */
function recommendationSources(connection: Connection) {
  // Both watched lists differ only in their query and mapper. The profile is looked up when the
  // request is built, so a change of profile counts from the next request on.
  const readWatched = async (
    build: typeof VorlisQueries.getWatchedMoviesRecommendations,
    rows?: number,
    itemsPerRow?: number,
  ) =>
    listOf(
      await connection.query(() => build(mw.customer.getProfile().id, rows, itemsPerRow)),
      'Titles',
      'Title',
    );

  return {
    getWatchedMoviesRecommendations: async (rows?: number, itemsPerRow?: number) =>
      TitleMapper.toMoreLikeThisRecommendations(
        await readWatched(VorlisQueries.getWatchedMoviesRecommendations, rows, itemsPerRow),
      ),

    getWatchedGenresRecommendations: async (rows?: number, itemsPerRow?: number) =>
      TitleMapper.toGenreRecommendations(
        await readWatched(VorlisQueries.getWatchedGenresRecommendations, rows, itemsPerRow),
      ),

    /** The category that the operator recommends for the home page. */
    async getFakeVodRecommendationsSource(): Promise<CMSFilter | null> {
      // Takes three steps: the root category, its softlink, and the category that the link leads
      // to. Each depends on the one before, and a gap at any of them gives null, while a failed
      // query rejects.
      const root = firstOf(
        await connection.query(VorlisQueries.getRootCategorySoftLinks),
        'Categories',
        'Category',
      );
      if (!root) return noSource('there is no root category');
      const link = findSoftLink(root, 'OperatorRecommendationForHome');
      if (!link) return noSource('the root category has no usable OperatorRecommendationForHome softlink');
      const {Category} = await connection.query(() =>
        VorlisQueries.getSoftlinkCategory(link.slug, link.idType),
      );
      // The slug comes from the category that was reached, not from the link, whose slug may be of
      // another id type.
      const {slug} = CategoryMapper.menuFromJson(Category);
      if (!slug) return noSource('the softlink leads to no category');
      return {isPersonal: false, isSpecial: false, value: slug, cacheTimeInMinutes: 0};
    },
  };
}

export function recommendationOperations(connection: Connection) {
  const sources = recommendationSources(connection);
  const engines = {
    [Epg]: createRecommendationsEngine(Epg, sources),
    [WatchedMovies]: createRecommendationsEngine(WatchedMovies, sources),
    [WatchedGenre]: createRecommendationsEngine(WatchedGenre, sources),
    [Vod]: createRecommendationsEngine(Vod, sources),
  };

  // An engine that the request does not name is not asked and adds an empty list.
  const askEngine = async (
    source: RecommendationsSource,
    request: RecommendationsRequest,
  ): Promise<MediaObject[]> =>
    request.sources.includes(source) ? engines[source].getRecommendations(request) : [];

  async function getMoreLikeThis(media: MediaObject): Promise<MediaObject[]> {
    // The query needs the id of a title, so media without one gives an empty list and no request
    // is sent.
    const id = getMediaTitle(media)?.id;
    if (!id) return [];
    const answer = await connection.query(() => VorlisQueries.getRecommendations(id, moreLikeThisLimit));
    return TitleMapper.eventsOrTitlesFromJsonArray(
      compactMap(listOf(answer, 'Results', 'Result'), ({Title}) => Title),
    );
  }

  return {
    ...sources,

    async getRecommendations(request) {
      const {media} = request;
      // Both the configuration and the server's known relations must agree before the server is
      // asked.
      const isServerAsked =
        mw.configuration.moreLikeThisFromBO &&
        resources.hasRelation(Resources.Title, Relations.Recommendations);
      // For a media object the server's list takes the place of the Epg and Vod engines, whether
      // or not request.sources names them. Without media, or when the server is not asked, all
      // four engines are candidates. The watched engines come first in either case.
      return joinFound([
        askEngine(WatchedMovies, request),
        askEngine(WatchedGenre, request),
        ...(media && isServerAsked
          ? [getMoreLikeThis(media)]
          : [askEngine(Epg, request), askEngine(Vod, request)]),
      ]);
    },

    getSwimlaneDynamicTitle({value, index}) {
      // Compared with undefined because 0 is a valid index, that of the first swimlane.
      if (index === undefined) {
        Log.error(TAG, 'Unable to get swimlane dynamic title - filter index is missing');
        return '';
      }
      // Only the two watched filters have dynamic names; any other value gives an empty title.
      if (value === SpecialFilter.RecommendationsForWatchedMovie)
        return engines[WatchedMovies].getSwimlaneName(index);
      return value === SpecialFilter.RecommendationsForWatchedGenre
        ? engines[WatchedGenre].getSwimlaneName(index)
        : '';
    },
  } satisfies Partial<BOAdapter>;
}
