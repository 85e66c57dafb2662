import {useState} from 'react';
import {useLazyEffect} from '@/foundation/hooks';

const settleTime = 250;

/** Loads once the inputs have stopped changing; only the latest answer counts, and the last one shows until then. */
export function useSettledLoad<Item>(
  load: () => Promise<readonly Item[]>,
  onError: (error: unknown) => void,
  inputs: readonly unknown[],
): {items: readonly Item[]; isLoading: boolean} {
  const [state, setState] = useState<{items: readonly Item[]; isLoading: boolean}>({
    items: [],
    isLoading: true,
  });
  useLazyEffect(() => {
    let isLatest = true;
    const run = async () => {
      const items = await load().catch((error: unknown) => {
        onError(error);
        return [];
      });
      if (isLatest) setState({items, isLoading: false});
    };
    setState(last => (last.isLoading ? last : {...last, isLoading: true}));
    const timer = setTimeout(() => void run(), settleTime);
    return () => {
      isLatest = false;
      clearTimeout(timer);
    };
  }, inputs);
  return state;
}
