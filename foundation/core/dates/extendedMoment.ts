import moment, {type Moment} from 'moment';
import addDurationFormat from 'moment-duration-format';
import {extendMoment} from 'moment-range';

interface DurationFormatOptions {
  trim?: 'large' | 'small' | 'both' | 'all' | false;
  stopTrim?: string;
  usePlural?: boolean;
  useGrouping?: boolean;
  precision?: number;
}

declare module 'moment' {
  interface Duration {
    format(template: string, options?: DurationFormatOptions): string;
  }
}

const languages = ['de', 'el', 'es', 'fr', 'he', 'it', 'nl', 'pt', 'ru'];

type Name = 'month' | 'weekday';

// The runtime knows the names in every language, so the library's own language files stay out of the bundle.
function names(language: string, part: Name, options: Intl.DateTimeFormatOptions) {
  let formatter: Intl.DateTimeFormat | undefined;
  return (date: Moment) => {
    formatter ??= new Intl.DateTimeFormat(language, {timeZone: 'UTC', ...options});
    const day = Date.UTC(date.year(), date.month(), date.date());
    return formatter.formatToParts(day).find(({type}) => type === part)?.value ?? '';
  };
}

function monthNames(language: string, month: 'long' | 'short') {
  const alone = names(language, 'month', {month});
  // Beside a day number some languages bend the name ("9 июля").
  const withDay = names(language, 'month', {month, day: 'numeric'});
  return (date: Moment, format = '') => (/D/.test(format) ? withDay(date) : alone(date));
}

for (const language of languages) {
  // The library outlives this module when a changed file is loaded anew.
  if (moment.locales().includes(language)) continue;
  moment.defineLocale(language, {
    months: monthNames(language, 'long'),
    monthsShort: monthNames(language, 'short'),
    weekdays: names(language, 'weekday', {weekday: 'long'}),
    weekdaysShort: names(language, 'weekday', {weekday: 'short'}),
    weekdaysMin: names(language, 'weekday', {weekday: 'narrow'}),
  });
}
// Each definition makes itself the global language.
moment.locale('en');

const library = Object.assign(moment, {default: moment});
// By itself the extension would reach for a copy of the library of its own.
addDurationFormat(library);

/** The one date library instance; localisation keeps its language on that of the user interface. */
export const extendedMoment = extendMoment(library);
