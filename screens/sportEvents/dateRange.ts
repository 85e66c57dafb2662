export interface DateRange {
  start?: Date | undefined;
  end?: Date | undefined;
}

/** From the start of today to the same moment in a year; from 29 February that is 1 March. */
export function defaultSportEventDateFilter(now = new Date()): {start: Date; end: Date} {
  const [start, end] = [new Date(now), new Date(now)];
  start.setHours(0, 0, 0, 0);
  end.setFullYear(now.getFullYear() + 1);
  return {start, end};
}

/** Both push the other end along where it would be passed. */
export const withStart = ({end}: DateRange, start: Date): DateRange => ({
  start,
  end: end && start > end ? start : end,
});
export const withEnd = ({start}: DateRange, end: Date): DateRange => ({
  start: start && end < start ? end : start,
  end,
});
