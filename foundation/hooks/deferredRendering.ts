import {isCancelResponse} from '@/foundation/core/async';
import {useCancelable, useSafeAwait} from './disposal';
import {useLazyEffect, useUnmountEffect} from './effects';
import {awaitInteractions} from './interactions';
import {useDebounce} from './rateLimits';
import {useFunction} from './useFunction';

/** Runs once interactions are over; a newer call replaces one that still waits, which rejects with `CancelResponse`. */
export const useDebounceByInteractions = <Args extends unknown[], T>(
  callback: (...args: Args) => T | PromiseLike<T>,
): ((...args: Args) => Promise<T>) => {
  const waitForInteractions = useCancelable(() => awaitInteractions());
  const safeAwait = useSafeAwait();
  return useFunction(async (...args: Args) => {
    waitForInteractions.cancel();
    await safeAwait(waitForInteractions());
    return callback(...args);
  });
};

type RenderOptions = {render: () => void; timeout: number};

/** Renders once no call has come for `timeout` ms and interactions are over. */
export const useDebouncedRender = ({render, timeout}: RenderOptions) => {
  const waitForInteractions = useCancelable(() => awaitInteractions());
  const safeAwait = useSafeAwait();
  const scheduleRender = useDebounce(async () => {
    try {
      await safeAwait(waitForInteractions());
    } catch (failure) {
      if (isCancelResponse(failure)) return;
      throw failure;
    }
    render();
  }, timeout);
  const cancelRender = useFunction((): void => {
    scheduleRender.abort();
    waitForInteractions.cancel();
  });
  useUnmountEffect(cancelRender);
  return {scheduleRender, cancelRender};
};

/** Renders at once when an immediate input changes, and later, when there is time, for the others. */
export const useDebouncedRendering = (
  options: RenderOptions,
  immediateInputs: readonly unknown[],
  debouncedInputs: readonly unknown[],
): void => {
  const {scheduleRender, cancelRender} = useDebouncedRender(options);
  useLazyEffect(() => {
    cancelRender();
    options.render();
  }, immediateInputs);
  useLazyEffect(() => {
    cancelRender();
    void scheduleRender();
  }, debouncedInputs);
};
