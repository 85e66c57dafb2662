import {useFunction, useSynchronizedState} from '@/foundation/hooks';
import {DataFetcherState} from './DataFetcher';

/** The state of a list. Changes are told at once: one that lasts for less than a frame counts as well. */
export const useDataFetcherState = (onChange: (state: DataFetcherState) => void) => {
  const [{state, getStateSync}, setState] = useSynchronizedState(DataFetcherState.Initializing);
  const change = useFunction((next: DataFetcherState): void => {
    if (getStateSync() === next) return;
    setState(next);
    onChange(next);
  });
  return [state, change] as const;
};
