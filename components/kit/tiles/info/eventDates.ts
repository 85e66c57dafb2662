/*
 * Formats the start, day and time span of events with the formats from the configuration. The day
 * is put into words only when it lies next to today; otherwise the date is written out.
 */
import type {TFunction} from 'i18next';
import {DateUtils} from '@/foundation/core/dates';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import {mw} from '@/mw/mw';

const {addDays, formatDate, isSameDay, startOfDay} = DateUtils;

export const getEventStart = ({start}: Pick<EventObject, 'start'>): string =>
  formatDate(start, mw.configuration.timeFormat);

/** Whether people would rather say the day than its date. */
export function eventDateShouldShowShortString(date: Date): boolean {
  const today = startOfDay(new Date());
  // Both bounds are exclusive. On 10 July they are 9 July 00:00 and 11 July 23:59:59.999, so
  // yesterday's very first and tomorrow's very last millisecond get the plain date.
  const lastInstant = addDays(today, 2).getTime() - 1;
  return date > addDays(today, -1) && date.getTime() < lastInstant;
}

/** "Today" and its neighbours, else the date. */
export function eventDateString(date: Date, t: TFunction): string {
  if (!eventDateShouldShowShortString(date)) return formatDate(date, mw.configuration.dateFormat);
  const now = new Date();
  if (isSameDay(date, now)) return t('common.today');
  // Today is already ruled out and the date lies within a day of it, so comparing with the present
  // moment is enough.
  return t(date < now ? 'common.yesterday' : 'common.tomorrow');
}

type Span = {start?: Date | undefined; end?: Date | undefined};

/** "20:15 - 21:00". */
export function getEventTimeInfo(
  {start, end}: Span,
  reversed = false,
  timeFormat = mw.configuration.timeFormat,
): string {
  // A missing end leaves the start alone without a dash, and an empty span gives an empty string.
  const times = [start, end].flatMap(date => (date ? formatDate(date, timeFormat) : [])).filter(Boolean);
  return (reversed ? times.reverse() : times).join(' - ');
}

interface LiveEventLabels {
  mainLabels: string[];
  country: string;
  language: string;
}

export function getLiveEventLabels({start, country, language}: LiveEventObject): LiveEventLabels {
  const {dateFormat, timeFormat} = mw.configuration;
  const mainLabels = [timeFormat, dateFormat].map(format => formatDate(start, format)).filter(Boolean);
  return {mainLabels, country, language};
}
