/*
 * Wraps a component so that it can be removed and brought back by two functions it gets as props.
 * The wrapper itself stays mounted, so mount still works after unmount; the state of the wrapped
 * component is lost between.
 */
import {useEffect, useRef, useState, type ComponentType, type FunctionComponent} from 'react';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';

/** Each promise ends when the change has been drawn. */
export type MountSwitch = {mount: () => Promise<void>; unmount: () => Promise<void>};

/** Lets a component take itself off the screen, as it must before the application restarts. */
export function withMountSwitch<Props extends object>(
  Component: ComponentType<Props & MountSwitch>,
): FunctionComponent<Props> {
  function WithMountSwitch(props: Props) {
    const [request, setRequest] = useState({isMounted: true});
    // The resolvers of the changes not yet drawn. The effect empties the list as it reads it, so
    // each is called once.
    const waiting = useRef<(() => void)[]>([]);
    useEffect(() => {
      if (request) for (const resolve of waiting.current.splice(0)) resolve();
    }, [request]);
    const change = (isMounted: boolean) => {
      Log.debug('withMountSwitch', isMounted ? 'mount' : 'unmount');
      // A new object each time, even for the same answer. With a bare boolean, a second unmount
      // would change nothing, the effect would not run and its promise would hang.
      setRequest({isMounted});
      return new Promise<void>(resolve => waiting.current.push(resolve));
    };
    const mount = useFunction(() => change(true));
    const unmount = useFunction(() => change(false));
    return request.isMounted ? <Component {...props} {...{mount, unmount}} /> : null;
  }
  WithMountSwitch.displayName = `WithMountSwitch(${Component.displayName ?? 'Component'})`;
  return WithMountSwitch;
}
