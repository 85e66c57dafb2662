import {DateUtils} from '@/foundation/core/dates';

const day = (date: Date): string => DateUtils.formatDate(date, 'YYYY-MM-DD');

/** Name and value are encoded already. */
export const dateRangeFilterParameter = (name: string, from: Date, to: Date): Record<string, string> => ({
  [encodeURIComponent(`parameters[${name}:range]`)]: encodeURIComponent(`${day(from)},${day(to)}`),
});
