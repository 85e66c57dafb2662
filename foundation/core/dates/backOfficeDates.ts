import {extendedMoment} from './extendedMoment';

interface JSONDateOptions {
  seconds?: boolean;
  zuluIndicator?: boolean;
}

/** ISO 8601 in UTC without milliseconds; equal instants give equal texts. */
export function convertJSDateToJSONDate(
  date: Date,
  {seconds = true, zuluIndicator = true}: JSONDateOptions = {},
): string {
  return date.toISOString().slice(0, seconds ? 19 : 16) + (zuluIndicator ? 'Z' : '');
}

const isoDate = /^\d{4}-\d\d-\d\d(T\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:?\d\d)?)?$/;

/** The runtime takes the 31st of February for a day in March. */
const isInCalendar = (day: string) => day.slice(8) <= '28' || new Date(day).toISOString().startsWith(day);

/** A text without a zone is in UTC; an unreadable one gives nothing. */
export function convertJSONDateToJSDate(text: string | null | undefined): Date | undefined {
  const [iso, time, , , zone] = isoDate.exec(text ?? '') ?? [];
  if (!iso) return undefined;
  // Not every runtime reads a zone without its colon.
  const date = new Date(time && !zone ? `${iso}Z` : iso.replace(/([+-]\d\d)(\d\d)$/, '$1:$2'));
  return Number.isNaN(date.getTime()) || !isInCalendar(iso.slice(0, 10)) ? undefined : date;
}

/** Seconds of an ISO 8601 duration; months and years count with their mean length. */
export const convertScormToSeconds = (duration: string): number =>
  extendedMoment.duration(duration).asSeconds();

/** Empty for no time at all, so that the caller leaves the argument out. */
export const convertSecondsToScorm = (seconds: number): string =>
  seconds > 0 ? extendedMoment.duration(seconds, 'seconds').toISOString() : '';

export const padTimeWithZeroes = (part: number): string => String(part).padStart(2, '0');

/** The local day, as the calendar view names its days. */
export const dateToDateString = (date: Date): string => extendedMoment(date).format('YYYY-MM-DD');
