import {compactMap} from '@/foundation/utils';
import {toList, toObject, toText} from '@/foundation/utils/json';
import type {PCRating} from '@/mw/model/media/PCRating';
import {mw} from '@/mw/mw';
import {filterPCRatings} from '@/mw/parentalControl/filterPCRatings';
import {PCType} from '@/mw/parentalControl/PCType';

export const RatingsMapper = {
  pcRatingFromJson(json: unknown): PCRating | undefined {
    const {mediaAuthority, rating} = toObject(json);
    const authority = toText(mediaAuthority);
    const value = toText(rating);
    return authority && value ? {authority, value, minimumAge: -1} : undefined;
  },

  /** This back office tells no ages, so under a policy by age its media carry no ratings. */
  pcRatingsFromJson(asset: unknown): PCRating[] {
    const ratings = toList(toObject(asset)['parentalRatings']);
    if (ratings.length === 0 || mw.configuration.pcPolicy.type !== PCType.RatingsBased) return [];
    return filterPCRatings(compactMap(ratings, RatingsMapper.pcRatingFromJson));
  },
};
