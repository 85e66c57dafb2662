/*
 * Turns a rating container into parental ratings and drops entries that lack an authority, a value
 * or an age. Under a ratings-based policy the whole list goes through filterPCRatings; otherwise
 * one rating remains.
 */
import {compactMap, maxBy} from '@/foundation/utils';
import {toList, toObject, toText} from '@/foundation/utils/json';
import type {PCRating} from '@/mw/model/media/PCRating';
import {mw} from '@/mw/mw';
import {filterPCRatings} from '@/mw/parentalControl/filterPCRatings';
import {PCType} from '@/mw/parentalControl/PCType';
import {toNumeric} from '../language/answerHelpers';

function pcRatingFromJson(json: unknown): PCRating | undefined {
  const rating = toObject(json);
  const authority = toText(rating['authority']);
  const value = toText(rating['value']);
  const minimumAge = toNumeric(rating['inferredMinimumAge']);
  // The age is compared with undefined because 0 is a valid age that a truth test would drop.
  return authority && value && minimumAge !== undefined ? {authority, minimumAge, value} : undefined;
}

export const RatingsMapper = {
  /** By age only the strictest rating counts. */
  fromJSON(container: unknown): PCRating[] {
    const ratings = compactMap(toList(toObject(container)['Rating']), pcRatingFromJson);
    if (!ratings.length) return [];
    if (mw.configuration.pcPolicy.type === PCType.RatingsBased) return filterPCRatings(ratings);
    // With >= a later rating of equal age replaces the earlier one: ages 12, 16, 16 give the
    // third.
    const strictest = maxBy(ratings, (candidate, best) => candidate.minimumAge >= best.minimumAge);
    return strictest ? [strictest] : [];
  },
};
