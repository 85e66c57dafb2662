import {comesInTime} from '@/foundation/core/async';

/** Milliseconds: more than a picture waits, for what comes in later changes the whole screen. */
const patience = 3000;

/** A CMS that hangs keeps a start waiting once, and then hardly. */
export const cmsInTime = (loading: Promise<unknown>): Promise<boolean> =>
  comesInTime('CMS', loading, patience);
