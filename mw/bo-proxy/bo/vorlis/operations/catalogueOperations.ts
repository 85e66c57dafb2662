/*
 * Answers the catalogue questions of the back office by pairing a query with the mapper that reads
 * its answer. Requests go to the connection as builder functions, which may run later than the
 * call, so whatever must belong to the moment of the call is read outside them. Lists are handed
 * to the pagers as callbacks that fetch a window, while single media are read at once. Changes go
 * two ways: bookmarks are written to the server, and updateMedia alters the media object it was
 * given.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isEvent, isTitle, TitleType, UpdateMediaParams} from '@/foundation/domain';
import {toObject} from '@/foundation/utils/json';
import type {CatalogueOperations} from '@/mw/bo-proxy/bo/BOAdapter';
import {refuse} from '@/mw/bo-proxy/bo/refusals';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {Connection, RequestBuilder} from '../Connection';
import {entriesOf} from '../language/answerHelpers';
import {EventMapper} from '../mappers/EventMapper';
import {SeasonMapper} from '../mappers/SeasonMapper';
import {SeriesMapper} from '../mappers/SeriesMapper';
import {TitleMapper} from '../mappers/TitleMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {PublisherSearchEngine} from '../search/PublisherSearchEngine';
import {TAG} from '../sendRequestImpl';
import {categoryContent} from './categoryContent';
import {pagesAcrossSeasons, pagesOf} from './pagers';

export function catalogueOperations(
  connection: Connection,
): Omit<CatalogueOperations, 'getEntitledProducts' | 'getProductById'> {
  const searchEngine = new PublisherSearchEngine(connection);

  const readTitle = async (build: RequestBuilder) =>
    TitleMapper.fromJSON((await connection.query(build))['Title'], TitleType.VOD);
  const readSeries = async (build: RequestBuilder) => (await connection.query(build))['Series'];
  const getTitleById = (id: string) => readTitle(() => VorlisQueries.getTitleById(id));

  async function setBookmark(media: MediaObject, position: number): Promise<void> {
    // Another viewer may be there before the request is written.
    const {id} = mw.customer.getProfile();
    // The position is cut to a whole number, so 61.9 is sent as 61.
    await connection.query(() => VorlisQueries.setBookmark(media, Math.floor(position), id));
  }

  return {
    ...refuse(ErrorType.NotSupported, ['getReelById', 'getAssetById']),
    getMediaByIds: async () => [],
    isSeenFilterAvailable: () => true,
    getAvailableVODSortOptions: () => [],

    getContent: (filters, query) => categoryContent(connection, filters, query),

    // All of them come as one page, which is therefore never full.
    getOwned: ({source}) =>
      pagesOf({pageSize: Infinity}, async () => {
        const titles = entriesOf(
          await connection.query(() => VorlisQueries.getOwnedTitles(source)),
          'Titles',
          'Title',
        );
        return {items: TitleMapper.toTitles(titles), count: titles.length};
      }),

    getTitleById,
    getEpisodeById: id => readTitle(() => VorlisQueries.getEpisodeById(id)),
    getSeriesById: async id => SeriesMapper.fromJSON(await readSeries(() => VorlisQueries.getSeriesById(id))),
    getSeriesSeasonsById: async id =>
      SeasonMapper.fromSeries(await readSeries(() => VorlisQueries.getSeriesSeasonsById(id))),

    // One callback lists the season ids and the other reads a window of one season, so the
    // episodes of a long series need not come in one answer.
    getSeriesEpisodesById: (id, query) =>
      pagesAcrossSeasons(
        query,
        async () =>
          SeasonMapper.getSeasonsIdsFromJson(await readSeries(() => VorlisQueries.getSeriesSeasonsIds(id))),
        async (seasonId, window) =>
          SeasonMapper.getTitlesFromJSON(
            await readSeries(() => VorlisQueries.getSeasonEpisodesById(seasonId, window, query)),
          ),
      ),

    getSeasonEpisodesById: (id, query) =>
      pagesOf(query, async window => {
        const season = await readSeries(() => VorlisQueries.getSeasonEpisodesById(id, window, query));
        // The count is that of the raw entries: if 20 come and the mapper keeps 19, the page still
        // counts as 20 and does not look short.
        return {
          items: SeasonMapper.getEpisodesFromJson(season),
          count: entriesOf(season, 'Titles', 'Title').length,
        };
      }),

    async getRecommendedEpisode({id}) {
      Log.warn(TAG, 'Fallbacking to first episode from series as a recommended episode');
      // One season with one episode is enough here; a series without episodes gives null.
      const series = await readSeries(() =>
        VorlisQueries.getSeriesEpisodesById(id, undefined, {seasonsLimit: 1, episodesLimit: 1}),
      );
      return SeriesMapper.getTitlesFromJSON(series)[0] ?? null;
    },

    // The order of the branches decides the error: bookmarks of a title miss the first one and end
    // as NotImplemented, while the entitlement of an event reaches the last and ends as
    // NotSupported.
    async updateMedia(media, what) {
      const type = media.getType();
      if (what === UpdateMediaParams.Bookmarks && isEvent(media)) {
        const {Event} = await connection.query(() => VorlisQueries.getBookmarkForEvent(media.id));
        EventMapper.applyBookmarkData(media, toObject(Event));
      } else if (what !== UpdateMediaParams.EntitlementState) {
        throw new Error(ErrorType.NotImplemented);
      } else if (isTitle(media)) {
        // The title is read anew, but just its entitlement state is copied, so the object that
        // callers hold stays the same.
        media.entitlementState = (await getTitleById(media.id)).entitlementState;
      } else {
        throw new Error(
          ErrorType.NotSupported,
          `Updating entitlement state is not supported for ${type} media type`,
        );
      }
    },

    setBookmark,
    // No removal is requested; the position is set back to 0.
    deleteBookmark: media => setBookmark(media, 0),

    search: request => searchEngine.search(request),
  };
}
