/*
 * Debounces a load by 250 ms and feeds its outcome into one state object. Each run of the effect
 * has its own `isLatest` flag, which the cleanup clears so that an answer still under way cannot
 * overwrite newer state.
 */
import {useState} from 'react';
import {useLazyEffect} from '@/foundation/hooks';
import {useReattempts} from '@/foundation/hooks/useReattempts';

const settleTime = 250;

/**
 * Loads once the inputs have stopped changing, and again until it succeeds. Only the latest answer counts; the last
 * one shows until then.
 */
export function useSettledLoad<Item>(
  load: () => Promise<readonly Item[]>,
  onError: (error: unknown) => void,
  inputs: readonly unknown[],
): {items: readonly Item[]; isLoading: boolean} {
  const [state, setState] = useState<{items: readonly Item[]; isLoading: boolean}>({
    items: [],
    isLoading: true,
  });
  const {current: reattempts} = useReattempts();
  useLazyEffect(() => {
    let isLatest = true;
    const run = async () => {
      try {
        const items = await load();
        if (isLatest) setState({items, isLoading: false});
      } catch (error) {
        // Reported even when the inputs have moved on; only the state and the repeat are skipped
        // then.
        onError(error);
        if (!isLatest) return;
        setState({items: [], isLoading: true});
        reattempts.schedule(() => void run());
      }
    };
    // Returning the same object lets React skip a render when loading is already shown.
    setState(last => (last.isLoading ? last : {...last, isLoading: true}));
    const timer = setTimeout(() => void run(), settleTime);
    return () => {
      isLatest = false;
      clearTimeout(timer);
      reattempts.end();
    };
  }, inputs);
  return state;
}
