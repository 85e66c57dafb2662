/*
 * Wraps a load so that calls cannot overlap: a call made during a load resolves at once without
 * loading, and a failed load is logged and reported instead of rejecting.
 */
import {useRef} from 'react';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
import {describeItem, type DetailsParams} from './DetailsParams';

/** Runs one load at a time: what is asked for meanwhile is dropped. */
export function useSingleLoad(
  tag: string,
  params: DetailsParams,
  load: () => Promise<void>,
  onFailure: () => void,
): () => Promise<void> {
  const isRunning = useRef(false);
  return useFunction(async () => {
    if (isRunning.current)
      return Log.debug(tag, 'Ignoring request to load media before finishing the previous one');
    isRunning.current = true;
    try {
      await load();
    } catch (error) {
      Log.error(tag, `Failed to load ${describeItem(params)} - got error`, error);
      // Runs before the flag is cleared, so a new load requested synchronously from here is
      // dropped.
      onFailure();
    } finally {
      isRunning.current = false;
    }
  });
}
