import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';

/** A profile of that name that nobody here knows is the one whose answer was lost. */
export const findNewProfile = (profiles: readonly Profile[], name: string): Profile | undefined => {
  const known = new Set(mw.customer.profiles.map(({id}) => id));
  return profiles.find(profile => profile.name === name && !known.has(profile.id));
};
