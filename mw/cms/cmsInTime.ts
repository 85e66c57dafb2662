import {inTime} from '@/foundation/core/async';

/** Milliseconds: more than a picture waits, for what comes in later changes the whole screen. */
const patience = 4000;

/**
 * For what a start can go on without: whether it has come in time. Rejects where it fails in time. A CMS that hangs
 * keeps a start waiting once, and then hardly.
 */
export const cmsInTime = async (loading: Promise<unknown>): Promise<boolean> => {
  let hasFailed = false;
  loading.catch(() => {
    hasFailed = true;
  });
  try {
    await inTime('CMS', loading, patience);
    return true;
  } catch (error) {
    if (hasFailed) throw error;
    return false;
  }
};
