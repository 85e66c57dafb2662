/*
 * Runs a request in an effect and keeps its progress, error and data in one state object. Each run
 * has its own isCurrent flag, which the cleanup lowers, so a late answer to an older request is
 * dropped.
 */
import {useState} from 'react';
import {useLazyEffect} from './effects';

interface RequestState<T> {
  isLoading: boolean;
  error: unknown;
  /** Kept while a newer request runs. */
  data: T | undefined;
}

/** Loads at the start and whenever a dependency changes; only the latest request counts. */
export function useAsyncRequest<T>(
  request: () => Promise<T>,
  dependencies: readonly unknown[] = [],
  {enabled = true}: {enabled?: boolean} = {},
): RequestState<T> {
  const [state, setState] = useState<RequestState<T>>({
    isLoading: enabled,
    error: undefined,
    data: undefined,
  });

  useLazyEffect(() => {
    if (!enabled) return undefined;
    let isCurrent = true;
    const load = async () => {
      try {
        const data = await request();
        if (isCurrent) setState({isLoading: false, error: undefined, data});
      } catch (error) {
        if (isCurrent) setState({isLoading: false, error, data: undefined});
      }
    };
    // The initial state is already loading, so the first run returns the same object and causes no
    // extra render.
    setState(last => (last.isLoading ? last : {isLoading: true, error: undefined, data: last.data}));
    void load();
    return () => {
      isCurrent = false;
    };
  }, [enabled, ...dependencies]);

  return state;
}
