import {useRef} from 'react';
import {awaitImmediate} from '@/foundation/core/async';
import {isWebOS} from '@/foundation/platform';
import {useUnmountEffect} from './effects';
import {interactionScheduler} from './interactionScheduler';
import {useDebounce} from './rateLimits';
import {useFunction} from './useFunction';

/** Ends when the interactions and animations now running are over. */
export const awaitInteractions = (withoutScheduler = isWebOS): Promise<void> =>
  withoutScheduler ? awaitImmediate() : new Promise(resolve => interactionScheduler.runAfter(resolve));

/** While its handle is open, work that awaits the end of interactions waits. */
export const useInteractionHandle = (clearDelay = 0) => {
  const held = useRef<number | undefined>(undefined);
  const clear = useFunction((): void => {
    if (held.current !== undefined) interactionScheduler.close(held.current);
    held.current = undefined;
  });
  const debouncedClear = useDebounce(clear, clearDelay);

  const create = useFunction((): void => {
    debouncedClear.abort();
    // The new one first: no moment passes without an open handle.
    const handle = interactionScheduler.open();
    clear();
    held.current = handle;
  });
  const scheduleClear = useFunction(() => void debouncedClear());
  const createTemporary = useFunction((): void => {
    create();
    scheduleClear();
  });
  useUnmountEffect(() => {
    debouncedClear.abort();
    clear();
  });
  return {create, clear, scheduleClear, createTemporary};
};
