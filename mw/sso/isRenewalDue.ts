import {DateUtils} from '@/foundation/core/dates';

/** In its last minutes a token is renewed beside what it is used for: a page that closes has no time for that. */
const lead = 2 * DateUtils.msInMin;

/** `since`: when the token came. One that is short-lived anyway is used for half of its life. */
export const isRenewalDue = (since: number, expiration: number, now = Date.now()): boolean =>
  now > expiration - Math.min(lead, (expiration - since) / 2);
