/*
 * Holds the contents of portals between the place that declares them and the outlet that draws
 * them. `BlackPortal` sends a node to the registry, which stores it and notifies the listeners of
 * that name. The provider keeps one registry for its lifetime, so new contents do not change the
 * context value.
 */
import {createContext, useContext, type ReactNode} from 'react';
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {useLazyValue} from '@/foundation/hooks';

const TAG = 'ZelvoPortal';

/** What is shown in the outlets, by portal name; each change is told under that name. */
class PortalRegistry {
  readonly renderNotifier = new EventEmitter<Record<string, void>>();
  private readonly nodes = new Map<string, ReactNode>();

  readonly getNode = (name: string): ReactNode => this.nodes.get(name);

  readonly render = (name: string, content: ReactNode): void => {
    if (!this.nodes.has(name)) Log.debug(TAG, `Mounting portal: "${name}".`);
    else if (this.nodes.get(name) === content) return;
    // Stored before the notice goes out, so a listener that calls `getNode` reads the new node.
    this.nodes.set(name, content);
    this.renderNotifier.notify(name);
  };

  readonly unmount = (name: string, content: ReactNode): void => {
    // Only the node still shown may be removed: if B has replaced A, a late unmount of A leaves B
    // in place.
    if (!this.nodes.has(name) || this.nodes.get(name) !== content) {
      Log.debug(
        TAG,
        `Attemped unmounting portal: "${name}", but portal had been already replaced by new node.`,
      );
      return;
    }
    Log.debug(TAG, `Unmounting portal: "${name}".`);
    this.nodes.delete(name);
    this.renderNotifier.notify(name);
  };
}

const PortalContext = createContext<PortalRegistry | undefined>(undefined);

export const PortalProvider = ({children}: {children?: ReactNode}) => (
  <PortalContext value={useLazyValue(() => new PortalRegistry())}>{children}</PortalContext>
);

export function usePortalRegistry(user: string): PortalRegistry {
  const registry = useContext(PortalContext);
  if (!registry) throw new Error(`Do not use ${user} outside PortalProvider.`);
  return registry;
}
