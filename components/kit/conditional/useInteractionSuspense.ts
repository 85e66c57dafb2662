/*
 * Two hooks hold back rendering until `awaitInteractions` resolves. One waits once and turns a
 * boolean to true; the other waits anew for each value and reports the one whose wait has ended.
 * Both start waiting in an effect, so the first render is never ready.
 */
import {useEffect, useState} from 'react';
import {delay} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {useDisposableCallback, useEffectOnce, useSafeAwait} from '@/foundation/hooks';
import {awaitInteractions} from '@/foundation/hooks/interactions';

const TAG = 'InteractionSuspense';

export interface InteractionSuspenseOptions {
  debug?: boolean | undefined;
  debugName?: string | undefined;
  /** With `debug`: milliseconds to wait on top. */
  debugDelay?: number | undefined;
}

/** Whether the transition that was running at the mount is over. */
export function useInteractionSuspense(options: InteractionSuspenseOptions = {}): boolean {
  const {debug, debugDelay = 0, debugName} = options;
  const [ready, setReady] = useState(false);
  const finish = useDisposableCallback(() => setReady(true));
  useEffectOnce(() => {
    const start = Date.now();
    const wait = async () => {
      if (debug) Log.info(TAG, `Mounting InteractionSuspense debugName=[${debugName}], postponing render.`);
      await awaitInteractions();
      // A `debugDelay` without `debug` has no effect.
      if (debug && debugDelay) await delay(debugDelay);
      if (debug) {
        const elapsed = Date.now() - start;
        Log.info(
          TAG,
          `Rendering InteractionSuspense's debugName=[${debugName}] children. Render has been postponed by ${elapsed}ms.`,
        );
      }
      finish();
    };
    void wait();
  });
  return ready;
}

/** The last value for which the interactions have been waited for. */
export function useInteractionSuspenseReadyFor<Value>(value: Value): {readyFor?: Value} {
  const [state, setState] = useState<{readyFor?: Value}>({});
  const safeAwait = useSafeAwait();
  useEffect(() => {
    const wait = async () => {
      await safeAwait(awaitInteractions());
      // `value` is the one captured when this effect ran. Until the wait ends, the state keeps the
      // former value, so `readyFor` can lag behind the argument; before the first wait ends the
      // key is absent.
      setState({readyFor: value});
    };
    void wait();
  }, [value, safeAwait]);
  return state;
}
