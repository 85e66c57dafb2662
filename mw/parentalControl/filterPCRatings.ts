import {mw} from '@/mw/mw';
import type {PCRating} from '@/mw/model/media/PCRating';

/** Keeps the ratings of the configured authorities, in the order in which those are configured. */
export function filterPCRatings(ratings: PCRating[]): PCRating[] {
  const authorities = mw.configuration.supportedPCAuthorities;
  return ratings
    .filter(({authority}) => authorities.includes(authority))
    .sort((a, b) => authorities.indexOf(a.authority) - authorities.indexOf(b.authority));
}
