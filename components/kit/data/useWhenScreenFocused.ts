import {isCancelResponse} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {useCancelable, useFunction, useNavigation, useSafeAwait} from '@/foundation/hooks';

const TAG = 'useWhenScreenFocused';

/**
 * Defers the callback until its screen is in front; of the calls that come meanwhile only the last one runs. Nothing is
 * drawn anew when the screen comes or goes.
 */
export const useWhenScreenFocused = <Args extends unknown[], T>(
  callback: (...args: Args) => T | PromiseLike<T>,
): ((...args: Args) => Promise<T | undefined>) => {
  const navigation = useNavigation();
  const waitForFocus = useCancelable(
    () =>
      new Promise<void>(resolve => {
        const stop = navigation?.addListener('focus', () => {
          stop?.();
          resolve();
        });
      }),
  );
  const safeAwait = useSafeAwait();
  const latest = useFunction(callback);

  return useFunction(async (...args: Args) => {
    if (!navigation?.isFocused()) {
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
