/*
 * Keeps the viewer's watch list and bookmarks on the back end and builds the continue-watching
 * list from recently watched items. Adding to and removing from the watch list both take the id
 * from getWatchlistMediaInfo, so they agree on which entry a media object stands for. Reading goes
 * page by page through a generator, which getWatchList drains before mapping the items. Watch list
 * calls are given the profile, while bookmarks and recently watched items use the connection's
 * profile id.
 */
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isEvent, isTitle, MediaType} from '@/foundation/domain';
import {MediaUtils} from '@/foundation/media';
import {toArray, toNumber, toObject, toText} from '@/foundation/utils/json';
import type {ContinueWatchingLimits, WatchlistMediaInfo} from '@/mw/bo-proxy/bo/BOAdapter';
import type {Profile} from '@/mw/customer/Profile';
import {AssetTypes} from '@/mw/model/AssetTypes';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {removeEach} from '../../remove';
import {TAG, type Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {CRV8Utils} from '../CRV8Utils';
import {ContentMapper} from '../mappers/ContentMapper';
import {MediaMapper} from '../mappers/MediaMapper';
import {mediaFromAssets} from '../requests/mediaFromAssets';

const watchListPageSize = 100;
const noCacheHeaders = {'Cache-Control': 'no-cache'};

interface WatchListOptions {
  noCache?: boolean;
}

/**
 * The type is passed separately because it may differ from the media's own: an episode is listed
 * as its series. Undefined means that the media can't be put on the list.
 */
const assetTypeOf = (media: MediaObject, type: MediaType): string | undefined => {
  switch (type) {
    case MediaType.Series:
      return AssetTypes.Series;
    case MediaType.Title:
      // An empty text counts as missing too, hence || and the fall back to Movie.
      return toText(media.customProperties['assetType']) || AssetTypes.Movie;
    case MediaType.Event:
      return AssetTypes.Event;
    case MediaType.LiveEvent:
      return AssetTypes.LiveEvent;
    default:
      return undefined;
  }
};

/** The watch list, bookmarks and what the viewer goes on watching. */
export class ViewerLists {
  constructor(protected readonly connection: Connection) {}

  getWatchlistMediaInfo(media: MediaObject): WatchlistMediaInfo {
    // An event is judged by the title it shows, so a broadcast episode is treated like the episode
    // itself.
    const title = isEvent(media) ? media.title : isTitle(media) ? media : undefined;
    // Episode 'e5' of series 's1' gives Series and 's1': the series is listed, not the episode.
    if (MediaUtils.isSeriesEpisode(title)) {
      return {mediaType: MediaType.Series, mediaId: title.episode.seriesId};
    }
    // A trailer stands for the title it belongs to. Without a parent id it is listed under its own
    // id.
    const parentId = isTitle(media) && media.isTrailer ? media.parentId : undefined;
    return {mediaType: media.getType(), mediaId: parentId || media.id};
  }

  async addMediaToWatchList(profile: Profile, media: MediaObject): Promise<void> {
    const {mediaType, mediaId} = this.getWatchlistMediaInfo(media);
    const assetType = assetTypeOf(media, mediaType);
    // Checked before anything is sent, so unsupported media never reaches the back end.
    if (!assetType) {
      Log.error(TAG, `Unsupported Media type ${mediaType} - error adding to watchlist`);
      throw new Error(ErrorType.InvalidParameter);
    }
    return this.connection.requester.sendRequest(CRV8Api.addMediaToWatchList(profile.id, mediaId, assetType));
  }

  async removeMediaFromWatchList(profile: Profile, media: MediaObject[]): Promise<void> {
    // Two episodes of one series give the same id, and the set makes that a single removal.
    const ids = new Set(media.map(item => this.getWatchlistMediaInfo(item).mediaId));
    await removeEach(ids, id =>
      this.connection.requester.sendRequest(CRV8Api.removeMediaFromWatchList(profile.id, id)),
    );
  }

  async getWatchList(profile: Profile, options?: WatchListOptions): Promise<MediaObject[]> {
    const items = await fetchWholeGeneratorContent(this.getWatchlistGenerator(profile, options));
    return mediaFromAssets(items, item => ContentMapper.mediaFromJson(toObject(item)['assetMetadata']));
  }

  /** Raw items. */
  async *getWatchlistGenerator(
    profile: Profile,
    {noCache = false}: WatchListOptions = {},
  ): AsyncGenerator<unknown[], unknown[], undefined> {
    const headers = noCache ? noCacheHeaders : undefined;
    for (let page = 1; ; page++) {
      const paging = {page, size: watchListPageSize};
      const answer = await this.connection.requester.sendRequest(
        CRV8Api.getWatchList(profile.id, paging, headers),
      );
      const {content, totalElements} = toObject(answer);
      const items = [...toArray(content)];
      // With 250 elements, pages 1 and 2 are yielded and page 3 is the last, as 300 >= 250. An
      // empty page also ends the loop, even if the total promises more, so it can't run forever.
      const isLast = !items.length || page * watchListPageSize >= toNumber(totalElements);
      // The last page is returned, not yielded. A plain for await loop would drop it, so a
      // consumer must also take the return value.
      if (isLast) return items;
      yield items;
    }
  }

  // Bookmarks

  /** In seconds; -1 when there is none. */
  async getBookmark({id}: Pick<MediaObject, 'id'>): Promise<number> {
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.getBookmark(this.connection.profileId, id),
    );
    return CRV8Utils.bookmarkFromJson(answer);
  }

  async updateBookmark(media: MediaObject): Promise<void> {
    // When there is no bookmark, the -1 is handed on too.
    CRV8Utils.takeBookmark(media, await this.getBookmark(media));
  }

  async setBookmark(media: MediaObject, position: number): Promise<void> {
    const {requester, profileId} = this.connection;
    // Both at once: the page may be closing, or the profile changing.
    await Promise.all([
      requester.sendRequest(CRV8Api.setBookmark(media.id, profileId, position)),
      requester.sendRequest(CRV8Api.mediaRecentlyWatched(media.id, profileId)),
    ]);
  }

  /**
   * Position 0 is written in place of a delete request, so the media is also reported as recently
   * watched.
   */
  async deleteBookmark(media: MediaObject): Promise<void> {
    return this.setBookmark(media, 0);
  }

  // Continue watching

  async removeAssetFromContinueWatching(_media: MediaObject): Promise<void> {
    throw new Error(ErrorType.NotSupported);
  }

  async getRecentlyWatchedItems(size: number): Promise<MediaObject[]> {
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.getRecentlyWatchedItems(this.connection.profileId, size, 1),
    );
    // Items without progress are dropped after fetching, so fewer than size may come back even
    // when more exist.
    const begun = toArray(toObject(answer)['content']).filter(
      item => toNumber(toObject(item)['progress']) !== 0,
    );
    return mediaFromAssets(begun, MediaMapper.getMediaWithBookmark);
  }

  async getContinueWatching({
    vods,
    series,
    events,
    maxRequested,
  }: ContinueWatchingLimits): Promise<MediaObject[]> {
    // This limit applies before the split into kinds, so one kind can crowd out the others and
    // leave them below their own limits.
    const media = await this.getRecentlyWatchedItems(maxRequested);
    return [
      ...MediaMapper.getViewedVodTitles(vods, media),
      ...MediaMapper.getViewedSeriesTitles(series, media),
      ...MediaMapper.getViewedTSTVEvents(events, media),
    ];
  }
}
