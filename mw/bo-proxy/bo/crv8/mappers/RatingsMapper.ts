import {compactMap} from '@/foundation/utils';
import {toList, toObject, toText} from '@/foundation/utils/json';
import type {PCRating} from '@/mw/model/media/PCRating';
import {filterPCRatings} from '@/mw/parentalControl/filterPCRatings';

export const RatingsMapper = {
  pcRatingFromJson(json: unknown): PCRating | undefined {
    const {mediaAuthority, rating} = toObject(json);
    const authority = toText(mediaAuthority);
    const value = toText(rating);
    return authority && value ? {authority, value, minimumAge: -1} : undefined;
  },

  pcRatingsFromJson(asset: unknown): PCRating[] {
    const ratings = toList(toObject(asset)['parentalRatings']);
    return ratings.length === 0 ? [] : filterPCRatings(compactMap(ratings, RatingsMapper.pcRatingFromJson));
  },
};
