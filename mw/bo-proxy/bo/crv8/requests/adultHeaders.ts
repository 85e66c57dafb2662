import {mw} from '@/mw/mw';
import type {ParentalControlRating} from '@/mw/parentalControl/ParentalControlRating';

/** The last rating that is not for adults only; the least restrictive one when there is no such. */
const highestAllowed = ({ratings, adultOnlyRatings}: ParentalControlRating): string | undefined =>
  ratings.slice(1).findLast(rating => !adultOnlyRatings.includes(rating)) ?? ratings[0];

/** Keeps what is for adults only out of the answers for a profile that may not see it. */
export function getAdultHeaders(): Record<string, string> | undefined {
  const {isPCEnabled, showAdultContent} = mw.customer.getProfile();
  if (!isPCEnabled || showAdultContent) return undefined;
  for (const authority of mw.configuration.supportedPCRatings) {
    const rating = authority.adultOnlyRatings.length ? highestAllowed(authority) : undefined;
    if (rating) return {'x-parental-rating': `${authority.authority},${rating}`};
  }
  return undefined;
}
