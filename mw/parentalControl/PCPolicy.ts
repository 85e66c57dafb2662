import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import type {PCRating} from '@/mw/model/media/PCRating';
import type {Profile} from '@/mw/customer/Profile';
import {PCType} from './PCType';

/** Decides, from its ratings, whether a media item is blocked for a profile. */
export interface PCPolicy {
  readonly type: PCType;
  isBlocked(profile: Profile, ratings: PCRating[]): boolean;
}

const blocksByRatings = (profile: Profile, ratings: PCRating[]): boolean =>
  ratings.some(({authority, value}) => {
    const chosen = profile.pcRatings[authority];
    if (chosen === undefined) return false;
    const configured = mw.configuration.supportedPCRatings.find(rating => rating.authority === authority);
    return configured?.ratingsMap.get(chosen)?.includes(value) ?? false;
  });

/** Only the first rating counts. */
const blocksByAge = (profile: Profile, [rating]: PCRating[]): boolean =>
  !!rating && rating.minimumAge > profile.age;

export function createPCPolicy(): PCPolicy {
  const {configuration} = mw;
  // The REST back office tells no ages: judged by them, nothing would ever be locked.
  const type = configuration.isCrv8() ? PCType.RatingsBased : configuration.parentalControlPolicy;
  if (!type) Log.warn('PCPolicy', 'PC policy not set falling back to age based PC');
  return {
    type: type || PCType.AgeBased,
    isBlocked: type === PCType.RatingsBased ? blocksByRatings : blocksByAge,
  };
}
