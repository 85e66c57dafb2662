import {useCallback, useSyncExternalStore, type ReactNode} from 'react';
import {usePortalRegistry} from './PortalProvider';

interface Props {
  name: string;
  /** Shown while nothing has been sent here. */
  children?: ReactNode;
}

/** The outlet of a portal. */
export function WhitePortal({name, children}: Props) {
  const {getNode, renderNotifier} = usePortalRegistry('WhitePortal');
  const subscribe = useCallback(
    (redraw: () => void) => {
      renderNotifier.on(name, redraw);
      return () => renderNotifier.off(name, redraw);
    },
    [name, renderNotifier],
  );
  return useSyncExternalStore(subscribe, () => getNode(name)) ?? children;
}
