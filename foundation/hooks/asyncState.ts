import {useCallback, useState} from 'react';
import {isCancelResponse} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {useAwaitLeadingPromise, useSafeAwait} from './disposal';
import {useChangeEffect, useEffectOnce} from './effects';
import {useFunction} from './useFunction';

/** State loaded from promises, of which the latest one counts; without a promise the state is emptied. */
export const useAsyncState = <T>(loader?: () => Promise<T>) => {
  const [state, storeState] = useState<T | undefined>(undefined);
  const [loading, setLoading] = useState(true);
  const {awaitLeadingPromise, cancelLeadingPromise} = useAwaitLeadingPromise();

  const setState = useFunction(async (promise?: Promise<T> | null): Promise<void> => {
    if (!promise) {
      cancelLeadingPromise();
      storeState(undefined);
      setLoading(false);
      return;
    }
    setLoading(true);
    try {
      const result = await awaitLeadingPromise(promise);
      storeState(() => result);
    } catch (failure) {
      // The newer call decides what becomes of `loading`.
      if (isCancelResponse(failure)) return;
      setLoading(false);
      throw failure;
    }
    setLoading(false);
  });

  useEffectOnce(() => {
    if (loader)
      setState(loader()).catch((failure: unknown) => Log.warn('useAsyncState', 'First load failed', failure));
  });
  return {state, loading, setState};
};

/** State loaded at the start and again with each `update`; a failure leaves it as it was. */
export const useAsyncUpdater = <T>(loader: () => Promise<T>, onError?: (failure: unknown) => void) => {
  const [state, setState] = useState<T | undefined>(undefined);
  const [loading, setLoading] = useState(true);
  const safeAwait = useSafeAwait();

  const update = useFunction(async (): Promise<void> => {
    setLoading(true);
    try {
      const result = await safeAwait(loader());
      setState(() => result);
    } catch (failure) {
      onError?.(failure);
    }
    setLoading(false);
  });
  const clear = useCallback(() => setState(undefined), []);

  useEffectOnce(() => void update());
  return {state, loading, update, clear};
};

/** State computed by a function: at the start, when the function changes, and with each `update`. */
export const useUpdater = <T>(compute: () => T): {state: T; update: () => void} => {
  const [state, setState] = useState(compute);
  const update = useCallback(() => {
    const next = compute();
    setState(() => next);
  }, [compute]);
  useChangeEffect(update, [update]);
  return {state, update};
};
