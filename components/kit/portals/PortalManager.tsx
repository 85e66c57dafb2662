/*
 * Keeps the names of open portals by priority and draws an outlet for each in stacking order.
 * `usePortalName` adds a name when its caller appears and removes it when the caller goes; the
 * manager flattens the lists into one order, which `PortalHost` draws and `useIsTopPortal`
 * consults. Separate contexts keep a caller that only needs the operations from rendering again
 * when the order changes.
 */
import {createContext, memo, useContext, useLayoutEffect, useMemo, useState, type ReactNode} from 'react';
import {portalLayerPriorities, type PortalLayerPriority} from '@/components/kit/focus';
import {doNothing} from '@/foundation/core/functions';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import {PortalProvider} from './PortalProvider';
import {WhitePortal} from './WhitePortal';

interface PortalOperations {
  createPortal: (priority: PortalLayerPriority) => string;
  removePortal: (name: string, priority: PortalLayerPriority) => void;
}

const OperationsContext = createContext<PortalOperations>({createPortal: () => '', removePortal: doNothing});
/** The lowest first: the last one is on top. */
const OrderedPortalsContext = createContext<readonly string[]>([]);
const AnyPortalContext = createContext(false);

/**
 * Within a priority the names stand in the order of opening. Regular "1" and "3" with an urgent
 * "2" are drawn as 1, 3, 2.
 */
type Portals = Partial<Record<PortalLayerPriority, readonly string[]>>;

const orderPortals = (portals: Portals): string[] =>
  [...portalLayerPriorities].reverse().flatMap(priority => portals[priority] ?? []);

/**
 * Shared by all managers and never reset, so a name is not reused after its portal is gone.
 */
let lastName = 0;

/** Keeps the portals that dialogs open; `PortalHost` below it draws them. */
export function PortalManager({children}: {children?: ReactNode}) {
  const [portals, setPortals] = useState<Portals>({});
  const operations = useLazyValue<PortalOperations>(() => ({
    createPortal: priority => {
      const name = String(++lastName);
      // Builds on the current state, so that several dialogs opening in one pass do not overwrite
      // each other.
      setPortals(current => ({...current, [priority]: [...(current[priority] ?? []), name]}));
      return name;
    },
    // The priority must be the one the portal was created with, or the name stays in its list.
    removePortal: (name, priority) =>
      setPortals(current => ({
        ...current,
        [priority]: current[priority]?.filter(other => other !== name),
      })),
  }));
  const ordered = useMemo(() => orderPortals(portals), [portals]);
  return (
    <PortalProvider>
      <OperationsContext value={operations}>
        <OrderedPortalsContext value={ordered}>
          <AnyPortalContext value={ordered.length > 0}>{children}</AnyPortalContext>
        </OrderedPortalsContext>
      </OperationsContext>
    </PortalProvider>
  );
}

/** Draws the open dialogs, one above the other. */
export const PortalHost = memo(function PortalHost() {
  return useContext(OrderedPortalsContext).map(name => <WhitePortal key={name} name={name} />);
});
PortalHost.displayName = 'PortalHost';

/** The name of a portal that lives as long as the caller. */
export function usePortalName(priority: PortalLayerPriority): string | undefined {
  const {createPortal, removePortal} = useContext(OperationsContext);
  const [name, setName] = useState<string | undefined>(undefined);
  const create = useFunction(() => {
    const created = createPortal(priority);
    // A falsy name means no portal, which callers see as undefined.
    setName(created || undefined);
    return created;
  });
  // The first render has no name yet; the layout effect supplies it before painting. A new
  // priority removes the old portal and creates another under a new name, on top of its group.
  useLayoutEffect(() => {
    const created = create();
    return () => removePortal(created, priority);
  }, [priority, create, removePortal]);
  return name;
}

export function useIsTopPortal(name: string | undefined): boolean {
  const ordered = useContext(OrderedPortalsContext);
  return name !== undefined && ordered.at(-1) === name;
}

/** Whether any dialog is open. */
export const useAnyModalVisible = (): boolean => useContext(AnyPortalContext);
