import {isCancelResponse} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {
  useCancelable,
  useFunction,
  useNavigationFocusState,
  useSafeAwait,
  useWaitForStateChange,
} from '@/foundation/hooks';
import {NavigationFocusState} from '@/foundation/hooks/screenFocus';

const TAG = 'useWhenScreenFocused';

/** Defers the callback until its screen is in front; of the calls that come meanwhile only the last one runs. */
export const useWhenScreenFocused = <Args extends unknown[], T>(
  callback: (...args: Args) => T | PromiseLike<T>,
): ((...args: Args) => Promise<T | undefined>) => {
  const state = useNavigationFocusState();
  const waitForState = useWaitForStateChange(state);
  const waitForFocus = useCancelable(() => waitForState(NavigationFocusState.IsFocused));
  const safeAwait = useSafeAwait();
  const latest = useFunction(callback);

  return useFunction(async (...args: Args) => {
    if (state !== NavigationFocusState.IsFocused) {
      waitForFocus.cancel();
      try {
        await safeAwait(waitForFocus());
      } catch (failure) {
        if (!isCancelResponse(failure))
          Log.error(TAG, 'Error while waiting for screen to become focused', failure);
        return undefined;
      }
      Log.debug(TAG, 'Screen focused, run callback');
    }
    return latest(...args);
  });
};
