/*
 * Fetches what a details page shows: the item itself, recommendations, and the recordings of a
 * series and its seasons. The route parameters give an id and a media type, and the type picks the
 * catalogue call. Recordings are reached from the top down, from the series to its season
 * recordings and from one of those to the recorded episodes. Failures of the underlying calls are
 * not caught here, so callers must handle rejections.
 */
import {
  isEvent,
  isSingleRecording,
  MediaType,
  RecommendationsSource,
  RecordingType,
} from '@/foundation/domain';
import {isInvalidTitle} from '@/foundation/media';
import type {Extra} from '@/mw/bo-proxy/bo/extra';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import type {DetailsParams} from './DetailsParams';

const recommendationsCount = 20;

async function loadTitle(
  id: string,
  softlink: DetailsParams['softlink'],
  extra: Extra,
): Promise<TitleObject> {
  // A softlink id means nothing without its type, so this fails before any request is made.
  if (softlink && !softlink.idType)
    throw new Error('Failed to load title from softlink - missing softlink idType');
  // The extra is used only for a lookup by catalogue id; the softlink lookup does not take it.
  const title = await (softlink?.idType
    ? mw.catalog.getSoftlinkTitle(id, softlink.idType)
    : mw.catalog.getTitleById(id, extra));
  if (isInvalidTitle(title)) throw new Error('Loaded title is invalid.');
  return title;
}

export function getMediaId({softlink, mediaId}: DetailsParams): string {
  // The softlink's id wins over mediaId. An empty id is refused like a missing one.
  const id = softlink?.id ?? mediaId;
  if (!id) throw new Error('Unable load media - There is no media id');
  return id;
}

/** Whatever the route names but a series; a recording is shown as its event, a download as its title. */
export async function loadSingleMedia(params: DetailsParams, extra: Extra): Promise<MediaObject> {
  const id = getMediaId(params);
  switch (params.mediaType) {
    case MediaType.Title:
    case MediaType.Download:
      return loadTitle(id, params.softlink, extra);
    case MediaType.Event:
    // The id is used as an event id for recordings too, so the route has to carry the event's id.
    case MediaType.Recording:
      return mw.catalog.getEventById(id);
    case MediaType.LiveEvent:
      return mw.catalog.getLiveEventById(id);
    default:
      throw new Error(`Unable load media - media type ${params.mediaType} is not supported`);
  }
}

export async function loadRecommendations(media: MediaObject): Promise<MediaObject[]> {
  const source = isEvent(media) ? RecommendationsSource.Epg : RecommendationsSource.Vod;
  return mw.catalog.getRecommendations(recommendationsCount, [source], media);
}

export async function loadSeasonRecordings(series: SeriesObject): Promise<RecordingObject[]> {
  if (!mw.configuration.isNPVRPossible) return [];
  // The first recording found for the series serves as the parent of its seasons. An empty list
  // leaves it undefined, and the answer is then empty without a second request.
  const [parentRecording] = await mw.pvr.getRecordings({media: series});
  return parentRecording ? mw.pvr.getRecordings({parentRecording, type: RecordingType.Series}) : [];
}

export async function loadRecordedEpisodes(seasonRecording: RecordingObject): Promise<EventObject[]> {
  const recordings = await mw.pvr.getRecordings({
    parentRecording: seasonRecording,
    type: RecordingType.Single,
  });
  // The filter drops whatever is not a single recording, and only then is the event read.
  return recordings.filter(isSingleRecording).map(({event}) => event);
}

/**
 * Keeps the first item with each id and the order of the rest: a, b, a becomes a, b. When seasons
 * are merged, the catalogue's come first, so they win over the same season taken from a recording.
 */
export const withoutRepeats = <Item extends {id: string}>(items: readonly Item[]): Item[] => {
  const seen = new Set<string>();
  // Set.add returns the set, which is truthy, so a new id is remembered and kept in one
  // expression.
  return items.filter(({id}) => !seen.has(id) && seen.add(id));
};

/** A season that has left the catalogue lives on in its recordings. */
export const mergeSeasons = (seasons: readonly SeriesObject[], recordings: readonly RecordingObject[]) =>
  withoutRepeats([...seasons, ...recordings.flatMap(({series}) => series ?? [])]);
