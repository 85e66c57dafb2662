/*
 * Tells how long media last, when they start and how far they have been played. Units need care:
 * event lengths are in milliseconds, while recordings, contents and metadata carry seconds.
 * `getMediaDuration` returns milliseconds, but `formatDuration` takes seconds, so each branch
 * converts as its source requires. The start texts go through `getMediaSubtypes`, so a single
 * recording shows the times of its event.
 */
import {DateUtils, extendedMoment} from '@/foundation/core/dates';
import {formatDuration, getTime} from '@/foundation/dates';
import {
  ContentType,
  DateTimeDistance,
  isContent,
  isEvent,
  isLiveEvent,
  isRecording,
  isReel,
  isSingleRecording,
  isTitle,
} from '@/foundation/domain';
import {i18n} from '@/i18n';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {getMediaSubtypes, type Maybe} from './subtypes';

const getLength = ({start, end}: EventObject) => end.getTime() - start.getTime();

/** Whoever has come so far has seen it. */
export const viewedCompletelyShare = 0.9;

/** Milliseconds of what is played as that content type. */
export function getMediaDuration(media: Maybe<MediaObject>, contentType: ContentType): number {
  switch (contentType) {
    // These three are measured by the event's schedule. The content type picks the source, and an
    // item that does not fit it gives 0: a title asked for as LIVE has no length.
    case ContentType.LIVE:
    case ContentType.NPLTV:
    case ContentType.TSTV:
      return isEvent(media) ? getLength(media) : 0;
    case ContentType.NPVR:
      return isSingleRecording(media) ? media.duration * DateUtils.msInSec : 0;
    case ContentType.VOD: {
      // The length belongs to what `getPlayable` returns, not to the item itself; a content
      // without a duration counts as 0.
      const playable = media?.getPlayable();
      return isContent(playable) ? (playable.duration || 0) * DateUtils.msInSec : 0;
    }
    default:
      return 0;
  }
}

export function getFormattedDuration(media: Maybe<MediaObject>): string | undefined {
  if (isSingleRecording(media) && media.duration > 0) return formatDuration(media.duration);
  // An event of one hour is 3,600,000 ms, passed on as 3600 seconds.
  if (isEvent(media)) return formatDuration(getLength(media) / DateUtils.msInSec);
  if (isTitle(media) && media.metadata.duration > 0) return formatDuration(media.metadata.duration);
  // Reels alone ask the formatter to include seconds.
  if (isReel(media) && media.metadata.duration > 0) {
    return formatDuration(media.metadata.duration, {formatSeconds: true});
  }
  return undefined;
}

/** The day of the event as people say it near today, else its date. */
export function formatStartDateForTile(
  media: Maybe<MediaObject>,
  showToday = false,
  format?: string,
): string | undefined {
  const {event} = getMediaSubtypes(media);
  if (!event) return undefined;
  const start = extendedMoment(event.start);
  switch (event.eventTimeDistance) {
    case DateTimeDistance.Yesterday:
      return i18n.t('common.yesterday');
    case DateTimeDistance.Today:
      // Undefined also stands for an item without an event, so a caller cannot tell the two apart
      // by the result.
      return showToday ? i18n.t('common.today') : undefined;
    case DateTimeDistance.Tomorrow:
      return i18n.t('common.tomorrow');
    case DateTimeDistance.UpcomingWeek:
      return start.format('dddd');
    default:
      // `format` matters only here; the nearer days ignore it. By default the year is left out
      // within the same year: '4 March', otherwise '4 March 2031'.
      return start.format(format || (event.isSameYear ? 'D MMMM' : 'D MMMM YYYY'));
  }
}

export function getStartHour(media: Maybe<MediaObject>, format: string): string | undefined {
  const {event} = getMediaSubtypes(media);
  return event && getTime(event.start, format);
}

export function getTimeWindow(media: Maybe<MediaObject>, format: string): string {
  const {event} = getMediaSubtypes(media);
  // Needs both ends, else the text is empty. With 'HH:mm' it reads like '20:00 - 21:30'.
  return event?.start && event.end ? `${getTime(event.start, format)} - ${getTime(event.end, format)}` : '';
}

/** Negative when the event has just ended; nothing when the channel shows none. */
export async function getMillisecondsToEndOfCurrentEvent(
  channel: ChannelObject,
): Promise<number | undefined> {
  const event = await mw.catalog.getCurrentEvent(channel);
  // The clock is read after the lookup has finished, so the time spent waiting is already taken
  // off.
  return event ? event.end.getTime() - Date.now() : undefined;
}

/** From 0 to 1; what was viewed of an event counts before what has passed of it. */
export function getPlaybackProgress(media: Maybe<MediaObject>): number {
  // A viewed progress of 0 counts as not viewed: an event half over that nobody has started gives
  // 0.5.
  if (isEvent(media)) return media.viewedProgress || media.progress;
  return isTitle(media) || isRecording(media) || isLiveEvent(media) ? media.progress : 0;
}
