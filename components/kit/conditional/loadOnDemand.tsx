import {useEffect, useState, type ComponentType, type FunctionComponent, type ReactNode} from 'react';
import {doNothing} from '@/foundation/core/functions';

export type OnDemand<Props> = FunctionComponent<Props> & {
  /** Fetches the code ahead of its use; a failure shows only when the component is drawn. */
  preload: () => Promise<void>;
};

/**
 * Like `lazy`, without suspending: React holds a fallback for 300 ms once it has shown it, however soon the
 * code arrives. A failed load is thrown to the nearest error boundary and tried again at the next use.
 */
export function loadOnDemand<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  fallback: ReactNode | ((props: Props) => ReactNode) = null,
): OnDemand<Props> {
  let loaded: ComponentType<Props> | undefined;
  const fetchCode = async () => (loaded ??= await load());

  function Loading(props: Props) {
    const [{Component, failure}, setOutcome] = useState<{Component?: typeof loaded; failure?: Error}>({
      Component: loaded,
    });
    useEffect(() => {
      if (Component) return;
      fetchCode().then(
        arrived => setOutcome({Component: arrived}),
        (cause: unknown) =>
          setOutcome({
            failure: Object.assign(new Error(String(cause), {cause}), {name: 'ChunkLoadError'}),
          }),
      );
    }, [Component]);
    if (failure) throw failure;
    if (Component) return <Component {...props} />;
    return typeof fallback === 'function' ? fallback(props) : fallback;
  }
  return Object.assign(Loading, {preload: () => fetchCode().then(doNothing, doNothing)});
}
