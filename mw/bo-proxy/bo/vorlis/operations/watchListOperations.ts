/*
 * Adds, removes and lists watch list entries for a profile. Media of various kinds are first
 * reduced to the title or series that the list holds, by the same function for adding and
 * removing. Titles and series then travel in separate requests, and reading the list joins the two
 * answers in the mapper.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isEvent, isTitle, MediaType} from '@/foundation/domain';
import {getMediaTitle, isSeriesEpisode} from '@/foundation/media/subtypes';
import {unique} from '@/foundation/utils';
import type {BOAdapter, WatchlistMediaInfo} from '@/mw/bo-proxy/bo/BOAdapter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {removeAll} from '../../remove';
import type {Connection} from '../Connection';
import {WatchListMapper} from '../mappers/WatchListMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {TAG} from '../sendRequestImpl';

type WatchListOperations = Pick<
  BOAdapter,
  'getWatchlistMediaInfo' | 'addMediaToWatchList' | 'removeMediaFromWatchList' | 'getWatchList'
>;

/**
 * The order of the checks matters. An episode is tested first, so an event showing an episode of
 * series s5 gives the series s5 and not the title of that episode. Other events give their title,
 * and a trailer gives its parent.
 */
function getWatchlistMediaInfo(media: MediaObject): WatchlistMediaInfo {
  const title = getMediaTitle(media);
  if (isSeriesEpisode(title)) return {mediaType: MediaType.Series, mediaId: title.episode.seriesId};
  if (isEvent(media)) return {mediaType: MediaType.Title, mediaId: media.title.id};
  const parentId = isTitle(media) && media.isTrailer && media.parentId;
  // For anything but a trailer parentId is false or undefined, and a trailer may lack a parent. In
  // these cases the item's own id is used.
  return {mediaType: media.getType(), mediaId: parentId || media.id};
}

export const watchListOperations = (connection: Connection): WatchListOperations => ({
  getWatchlistMediaInfo,

  async addMediaToWatchList({id}, media) {
    const {mediaType, mediaId} = getWatchlistMediaInfo(media);
    if (mediaType === MediaType.Series) {
      await connection.query(() => VorlisQueries.addSeriesToWatchList(id, mediaId));
    } else if (mediaType === MediaType.Title) {
      await connection.query(() => VorlisQueries.addTitleToWatchList(id, mediaId));
    } else {
      Log.error(TAG, `Unsupported Media type ${mediaType} - error adding to watchlist`);
      throw new Error(ErrorType.InvalidParameter);
    }
  },

  async removeMediaFromWatchList({id}, media) {
    // Mapped just as on adding, so removing an episode removes the entry of its series.
    const infos = media.map(getWatchlistMediaInfo);
    const idsOf = (ofSeries: boolean) =>
      infos
        .filter(({mediaType}) => (mediaType === MediaType.Series) === ofSeries)
        .map(({mediaId}) => mediaId);
    const titleIds = idsOf(false);
    // Several episodes of one series map to the same id, which should be asked for once.
    const seriesIds = unique(idsOf(true));
    // Both removals run side by side. If one fails the call rejects, though the other may still
    // have taken effect. An empty group leaves a plain 0 in the array, which Promise.all accepts,
    // and sends nothing.
    await Promise.all([
      titleIds.length &&
        removeAll(titleIds, some =>
          connection.query(() => VorlisQueries.removeTitlesFromWatchList(id, some)),
        ),
      seriesIds.length &&
        removeAll(seriesIds, some =>
          connection.query(() => VorlisQueries.removeSeriesFromWatchList(id, some)),
        ),
    ]);
  },

  // The mapper receives a pair in a fixed order, titles first and series second.
  getWatchList: async ({id}) =>
    WatchListMapper.fromJSONArray(
      await Promise.all([
        connection.query(() => VorlisQueries.getWatchList(id)),
        connection.query(() => VorlisQueries.getSeriesFromWatchList(id)),
      ]),
    ),
});
