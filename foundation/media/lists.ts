/*
 * Sorts, thins out and searches lists of media, events and recordings. The comparators are made
 * for Array.sort and come in pairs, the descending one derived from the ascending one. The finders
 * return undefined when nothing fits.
 */
import {isEvent, isRecording, isSeries, isTitle} from '@/foundation/domain';
import {unique} from '@/foundation/utils';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {getMetadataFromMedia, type Maybe} from './subtypes';

type Compare<T> = (a: T, b: T) => number;
type Viewed = object & {lastViewDate?: Date | undefined};

/**
 * Swapping the arguments turns the order round but leaves a 0 as it is, so equal items are not
 * reordered by a stable sort.
 */
const reverse =
  <T>(compare: Compare<T>): Compare<T> =>
  (a, b) =>
    compare(b, a);

export const compareByTitleAscending: Compare<MediaObject> = (a, b) => a.name.localeCompare(b.name);
export const compareByTitleDescending = reverse(compareByTitleAscending);

export const compareByProductionYearAscending: Compare<MediaObject> = (a, b) =>
  getMetadataFromMedia(a).productionYear - getMetadataFromMedia(b).productionYear;
export const compareByProductionYearDescending = reverse(compareByProductionYearAscending);

/**
 * If either date is missing the two count as equal, in both directions.
 */
export const compareByLastViewDateAscending: Compare<Viewed> = (a, b) =>
  a.lastViewDate && b.lastViewDate ? a.lastViewDate.getTime() - b.lastViewDate.getTime() : 0;
export const compareByLastViewDateDescending = reverse(compareByLastViewDateAscending);

export const getUniqueEvents = (events: readonly EventObject[]): EventObject[] => unique(events, 'id');

export const findPlayableRecording = (recordings: readonly RecordingObject[]): RecordingObject | undefined =>
  recordings.find(recording => recording.isPlayAllowed());

/**
 * An event is looked up by the id of the recorded event. For a series the list is ignored and the
 * caller's seriesRecording is handed back, which may be undefined.
 */
export function getRecordingForMedia(
  media: Maybe<MediaObject>,
  recordings: readonly RecordingObject[],
  seriesRecording?: RecordingObject,
): RecordingObject | undefined {
  if (isEvent(media)) return recordings.find(({event}) => event?.id === media.id);
  return isSeries(media) ? seriesRecording : undefined;
}

/**
 * Returns the media itself rather than a boolean, so the caller gets the narrowed type along with
 * the answer.
 */
export const filterMediaNotExcludedFromContinueWatching = (
  media: MediaObject,
): RecordingObject | TitleObject | undefined =>
  (isRecording(media) || isTitle(media)) && !media.excludedFromContinueWatching ? media : undefined;
