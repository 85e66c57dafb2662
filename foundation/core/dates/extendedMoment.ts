import dayjs, {type ConfigType, type Dayjs} from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat.js';
import durations, {type Duration, type DurationUnitType} from 'dayjs/plugin/duration.js';
import isBetween from 'dayjs/plugin/isBetween.js';
import utc from 'dayjs/plugin/utc.js';
import {formatDuration, type DurationFormatOptions} from './formatDuration';

declare module 'dayjs/plugin/duration.js' {
  interface Duration {
    format(template: string, options?: DurationFormatOptions): string;
  }
}

/** The day of a month as an ordinal number, by language. */
const ordinals: Record<string, (day: number) => string> = {
  de: day => `${day}.`,
  el: day => `${day}η`,
  es: day => `${day}º`,
  fr: day => (day === 1 ? '1er' : `${day}`),
  he: String,
  it: day => `${day}º`,
  nl: day => `${day}${day === 1 || day === 8 || day >= 20 ? 'ste' : 'de'}`,
  pt: day => `${day}º`,
  ru: day => `${day}-го`,
};

type Name = 'month' | 'weekday';

// The runtime knows the names in every language, so the library's own language files stay out of the bundle.
function names(language: string, part: Name, options: Intl.DateTimeFormatOptions) {
  let formatter: Intl.DateTimeFormat | undefined;
  return (date: number) => {
    formatter ??= new Intl.DateTimeFormat(language, {timeZone: 'UTC', ...options});
    return formatter.formatToParts(date).find(({type}) => type === part)?.value ?? '';
  };
}

function monthNames(language: string, month: 'long' | 'short') {
  const alone = names(language, 'month', {month});
  // Beside a day number some languages bend the name ("9 июля").
  const withDay = names(language, 'month', {month, day: 'numeric'});
  return (date: Dayjs, format: string) => {
    const day = Date.UTC(date.year(), date.month(), date.date());
    return /D/.test(format) ? withDay(day) : alone(day);
  };
}

function weekdayNames(language: string, weekday: 'long' | 'short' | 'narrow') {
  const nameOf = names(language, 'weekday', {weekday});
  const firstSunday = 4;
  let all: string[] | undefined;
  return () => (all ??= Array.from({length: 7}, (_, day) => nameOf(Date.UTC(2026, 0, firstSunday + day))));
}

dayjs.extend(advancedFormat);
dayjs.extend(durations);
dayjs.extend(isBetween);
dayjs.extend(utc);

for (const [name, ordinal] of Object.entries(ordinals)) {
  // The text is formatted once more: the brackets keep its letters from being read as fields.
  const locale = {name, formats: {}, relativeTime: {}, ordinal: (day: number) => `[${ordinal(day)}]`};
  dayjs.locale(
    Object.defineProperties(locale, {
      weekdays: {get: weekdayNames(name, 'long')},
      weekdaysShort: {get: weekdayNames(name, 'short')},
      weekdaysMin: {get: weekdayNames(name, 'narrow')},
      // The library takes functions for the months; its types do not say so.
      months: {value: monthNames(name, 'long')},
      monthsShort: {value: monthNames(name, 'short')},
    }),
    undefined,
    true,
  );
}

Object.assign(Object.getPrototypeOf(dayjs.duration(0)), {
  format(this: Duration, template: string, options?: DurationFormatOptions) {
    return formatDuration(this.asSeconds(), template, options);
  },
});

/** The one date library instance; localisation keeps its language on that of the user interface. */
export const extendedMoment = Object.assign((date?: ConfigType) => dayjs(date), {
  /** The same moment, read by the clock of UTC. */
  utc: (date?: ConfigType) => dayjs.utc(date),
  /** An unreadable text lasts no time. */
  duration(length: number | string, unit?: DurationUnitType): Duration {
    const duration = typeof length === 'string' ? dayjs.duration(length) : dayjs.duration(length, unit);
    return Number.isNaN(duration.asMilliseconds()) ? dayjs.duration(0) : duration;
  },
  /** Takes the first of these languages that the library knows; tells the one in effect. */
  locale: (codes: readonly string[] = []): string => dayjs.locale(codes.find(code => code in dayjs.Ls)),
  locales: (): string[] => Object.keys(dayjs.Ls),
});
