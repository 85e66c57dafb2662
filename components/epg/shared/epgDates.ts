import {DateUtils} from '@/foundation/core/dates';
import {mw} from '@/mw/mw';

/** The local midnights that the guide can show, oldest first. */
export function getEpgDates(
  pastDays = mw.configuration.epgPastRange,
  futureDays = mw.configuration.epgFutureRange,
): Date[] {
  const today = new Date();
  return Array.from(
    {length: pastDays + 1 + futureDays},
    (_, index) => new Date(today.getFullYear(), today.getMonth(), today.getDate() - pastDays + index),
  );
}

/** The first and the last half hour of the guide. */
export function getEpgBoundaries(
  pastDays = mw.configuration.epgPastRange,
  futureDays = mw.configuration.epgFutureRange,
): [earliest: Date, latest: Date] {
  const today = new Date();
  const latest = DateUtils.addDays(today, futureDays);
  latest.setHours(23, 30, 0, 0);
  return [DateUtils.startOfDay(DateUtils.addDays(today, -pastDays)), latest];
}
