import {inTime} from '@/foundation/core/async';
import {doNothing} from '@/foundation/core/functions';
import {mw} from '@/mw/mw';
import type {Profile} from './Profile';

/**
 * To be entered: the list it was chosen from may have stood open while a PIN was set on another device. Without an answer
 * within seconds the viewer enters by what is known.
 */
export const findPresentProfile = async (id: string): Promise<Profile | undefined> => {
  await inTime('profiles', mw.customer.readSettings()).catch(doNothing);
  return mw.customer.profiles.find(profile => profile.id === id);
};
