import {DateUtils} from '@/foundation/core/dates';

/** What the back office has just called entitled has not ended yet: the clock of this device may be fast. */
export const toEntitlementEnd = (end: Date | undefined, isEntitled: boolean): Date | undefined => {
  const now = Date.now();
  return isEntitled && end && end.getTime() <= now ? new Date(now + DateUtils.msInDay) : end;
};
