import {useEffect, useState, type ComponentType, type FunctionComponent, type ReactNode} from 'react';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {Reattempts} from '@/foundation/http/Reattempts';
import {fetchCode} from '@/platform/restart/fetchCode';

export type OnDemand<Props> = FunctionComponent<Props> & {
  /** Fetches the code ahead of its use. */
  preload: () => Promise<void>;
};

/** A function is given `retry` while the code has failed to come. */
type Fallback<Props> = ReactNode | ((props: Props, retry: (() => void) | undefined) => ReactNode);

type Outcome<Props> = {Component?: ComponentType<Props> | undefined; retry?: () => void};

/**
 * Like `lazy`, without suspending: React holds a fallback for 300 ms once it has shown it, however soon the
 * code arrives. Code that does not come leaves the fallback in its place, and is fetched again until it does.
 */
export function loadOnDemand<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  fallback: Fallback<Props> = null,
): OnDemand<Props> {
  let loaded: ComponentType<Props> | undefined;
  const read = async () => (loaded ??= await load());

  function Loading(props: Props) {
    const [{Component, retry}, setOutcome] = useState<Outcome<Props>>({Component: loaded});
    useEffect(() => {
      if (Component) return undefined;
      let isMounted = true;
      const reattempts = new Reattempts();
      const attempt = async (): Promise<void> => {
        try {
          const arrived = await fetchCode(read);
          if (isMounted) setOutcome({Component: arrived});
        } catch (error) {
          Log.error('loadOnDemand', 'Failed to fetch code', error);
          if (!isMounted) return;
          setOutcome({retry: attemptAtOnce});
          reattempts.schedule(() => void attempt());
        }
      };
      const attemptAtOnce = () => {
        setOutcome({});
        void attempt();
      };
      void attempt();
      return () => {
        isMounted = false;
        reattempts.end();
      };
    }, [Component]);
    if (Component) return <Component {...props} />;
    return typeof fallback === 'function' ? fallback(props, retry) : fallback;
  }
  return Object.assign(Loading, {preload: () => read().then(doNothing, doNothing)});
}
