import {useLayoutEffect, useRef, type ReactNode} from 'react';
import {usePortalRegistry} from './PortalProvider';

interface Props {
  name: string;
  children?: ReactNode;
}

/** The source of a portal: its children are drawn in the outlet of that name. */
export function BlackPortal({name, children}: Props) {
  const registry = usePortalRegistry('BlackPortal');
  const sent = useRef<ReactNode>(undefined);
  // Before the screen is painted: what opens is there at once.
  useLayoutEffect(() => {
    sent.current = children;
    registry.render(name, children);
  }, [name, children, registry]);
  useLayoutEffect(() => () => registry.unmount(name, sent.current), [name, registry]);
  return null;
}
BlackPortal.displayName = 'BlackPortal';

export {BlackPortal as NamedPortal};
