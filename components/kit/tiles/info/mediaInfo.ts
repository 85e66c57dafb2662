/*
 * Collects the short texts that describe a media object, in the order a tile shows them. The kind
 * of media picks the list, and the helpers return either an empty list or undefined for what is
 * unknown. Those gaps are filtered out at the very end, so the caller can join the result without
 * meeting empty parts.
 */
import type {TFunction} from 'i18next';
import {DateUtils} from '@/foundation/core/dates';
import {isEvent, isRecording, isReel, isTitle, type Genre} from '@/foundation/domain';
import {
  getEpisodeAndSeasonNumber,
  getFormattedDuration,
  getMediaSubtypes,
  getProductionYear,
  getRatingToDisplay,
  getRecordingStatusLabel,
  isSeriesEpisode,
  type MediaSubtypes,
} from '@/foundation/media';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {MediaTileType} from '../MediaTileType';
import {eventDateString, getEventStart} from './eventDates';

const listOf = (text: string | undefined): string[] => (text ? [text] : []);

/** An episode tells its length only among the episodes of its series. */
export function getDurationInfo(
  event: MediaSubtypes['event'],
  title: MediaSubtypes['title'],
  episode: MediaSubtypes['episode'],
  reel: MediaSubtypes['reel'],
  tileType: MediaTileType = MediaTileType.Default,
): string[] {
  // An event always keeps its length, even when it shows an episode, because its absence is the
  // first condition here.
  const isListedElsewhere = !event && episode && isSeriesEpisode(title) && tileType !== MediaTileType.Episode;
  if (isListedElsewhere && !mw.configuration.showEpisodeDuration) return [];
  // The event comes first, so a film of 52 minutes in a one-hour slot is given as 1h.
  return listOf(getFormattedDuration(event ?? title ?? reel));
}

export const getGenresInfo = (genres: readonly Genre[]): string[] => listOf(genres[0]?.name);

function getSubject(title: TitleObject | undefined): string[] {
  if (!title) return [];
  const {genres, teams} = title.metadata;
  // A match is described by its teams, and the genre is used only when there are none.
  return teams.length ? teams.map(({name}) => name) : getGenresInfo(genres);
}

function getRecordingState(recording: RecordingObject, t: TFunction): string | undefined {
  const {event} = recording;
  if (!event) return undefined;
  const date = DateUtils.formatDate(event.start, mw.configuration.dateFormat);
  // Trimming removes the leading space when the status has no label, as for a deleted recording,
  // which shows just 10/07/2026.
  return `${getRecordingStatusLabel(recording, t)} ${date}`.trim();
}

/**
 * An event on now or a live broadcast goes without a day and shows only its start.
 */
const getDay = (event: EventObject, t: TFunction): string | undefined =>
  event.isNow || event.isLiveBroadcast ? undefined : eventDateString(event.start, t);

interface InfoOptions {
  t: TFunction;
  tileType?: MediaTileType | undefined;
  showEventStart?: boolean | undefined;
}

/** What a tile says of a recording, an event, a title or a reel, in this order. */
export function getInfoSections(media: MediaObject, options: InfoOptions): string[] {
  // The start is shown unless the option is explicitly false; undefined counts as true.
  const {t, tileType, showEventStart = true} = options;
  const {event, title, episode, reel} = getMediaSubtypes(media);
  const number = getEpisodeAndSeasonNumber(media, {padLength: 2, separator: '', showFullText: false});
  const rating = getRatingToDisplay(media);
  const duration = getDurationInfo(event, title, episode, reel, tileType);
  // With episode metadata hidden, an event keeps its times and length, while a title keeps its
  // length alone and may end up with no sections at all.
  const isBareEpisode = isSeriesEpisode(title) && mw.configuration.hideEpisodeMetadata;

  const getSections = (): (string | undefined)[] => {
    if (isRecording(media)) {
      return [number, rating, getRecordingState(media, t), getFormattedDuration(media)];
    }
    if (isEvent(media)) {
      const when = [showEventStart ? getEventStart(media) : undefined, getDay(media, t)];
      if (isBareEpisode) return [...when, ...duration];
      return [...when, number, rating, ...duration, ...getSubject(title)];
    }
    if (isTitle(media)) {
      if (isBareEpisode) return duration;
      return [number, getProductionYear(media), rating, ...duration, ...getSubject(media)];
    }
    return isReel(media) ? duration : [];
  };
  // An empty part left in would show up as two dots in a row once the sections are joined.
  return getSections().filter(section => section !== undefined && section !== '') as string[];
}
