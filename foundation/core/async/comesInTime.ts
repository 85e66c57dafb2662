import {inTime} from './inTime';

/** For what its caller can go on without: whether it has come in time. Rejects where it fails in time. */
export const comesInTime = async (
  what: string,
  loading: Promise<unknown>,
  patience?: number,
): Promise<boolean> => {
  let hasFailed = false;
  loading.catch(() => {
    hasFailed = true;
  });
  try {
    await inTime(what, loading, patience);
    return true;
  } catch (error) {
    if (hasFailed) throw error;
    return false;
  }
};
