/*
 * Sorts catalog hits into the four lists of the search document and reduces each hit to the same
 * flat item. Kinds that the answer leaves out become empty lists.
 */
import {DateUtils} from '@/foundation/core/dates';
import {ContentType, isSeries} from '@/foundation/domain';
import {MediaUtils} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** What the catalog found, by kind of result. */
export type CatalogSearchAnswer = {
  channel?: MediaObject[];
  vod?: MediaObject[];
  /**
   * The three guide lists are joined into `event` in the order now, future, past.
   */
  epgNow?: MediaObject[];
  epgFuture?: MediaObject[];
  epgPast?: MediaObject[];
  epgPvr?: MediaObject[];
};

/**
 * Takes the content type first, so one call serves a whole list in `map`.
 */
const itemOf = (contentType: ContentType) => (media: MediaObject) => {
  // The metadata duration counts only where the media gives none or 0; it is in seconds, so 90
  // becomes 90,000.
  const {duration, productionYear} = MediaUtils.getMetadataFromMedia(media);
  // What was found comes without its contents.
  const length = MediaUtils.getMediaDuration(media, contentType) || duration * DateUtils.msInSec;
  return {
    id: media.id,
    name: media.name,
    isSeries: isSeries(media),
    duration: isSeries(media) ? 0 : length,
    poster: MediaUtils.getPictureUrl(media, {width: 480, height: 640})?.uri ?? '',
    productionYear,
    isBlocked: media.isBlocked(),
  };
};

/** The document in which the operating system's search takes results. */
export const systemSearchResult = ({
  channel = [],
  vod = [],
  epgNow = [],
  epgFuture = [],
  epgPast = [],
  epgPvr = [],
}: CatalogSearchAnswer) => ({
  title: vod.map(itemOf(ContentType.VOD)),
  event: [...epgNow, ...epgFuture, ...epgPast].map(itemOf(ContentType.LIVE)),
  channel: channel.map(itemOf(ContentType.UNKNOWN)),
  recording: epgPvr.map(itemOf(ContentType.NPVR)),
});
