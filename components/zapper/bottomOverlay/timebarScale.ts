import {DateUtils} from '@/foundation/core/dates';
import {ceilWithEpsilon} from '@/foundation/utils';

/** Of one hour. */
export const tileWidth = 70;
const minuteWidth = tileWidth / DateUtils.minInHour;

/** The bar counts whole minutes, and rounds up: the present one has already begun. */
export const getPresentMinute = (): Date => {
  const now = Date.now();
  return new Date(now - (now % DateUtils.msInMin));
};

/** Places on a bar over these days. It counts elapsed time: a day may have 23 or 25 hours. */
export function createTimebarScale(dates: readonly Date[]) {
  const begin = dates[0] ?? DateUtils.startOfDay(new Date());
  const end = DateUtils.addDays(dates.at(-1) ?? begin, 1);
  const minutesTo = (time: Date) => (time.getTime() - begin.getTime()) / DateUtils.msInMin;
  return {
    slotCount: Math.ceil(minutesTo(end) / DateUtils.minInHour),
    /** The last whole minute. */
    lastPosition: (minutesTo(end) - 1) * minuteWidth,
    timeOfSlot: (slot: number) => DateUtils.addHours(begin, slot),
    positionOf: (time: Date) => ceilWithEpsilon(minutesTo(time)) * minuteWidth,
    timeAt: (position: number) => DateUtils.addMinutes(begin, ceilWithEpsilon(position / minuteWidth)),
  };
}
