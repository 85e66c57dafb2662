import {createContext, useContext, useMemo, type ReactNode} from 'react';
import type {AppRoutes} from '@/foundation/ui/routes';
import type {SettingsNavigators, SubRouteProps} from './useSettingsNavigation';

interface Pane {
  navigators: SettingsNavigators;
  subRoute: AppRoutes | undefined;
  settingsRouteProps: SubRouteProps | undefined;
}

const SettingsNavigationContext = createContext<Pane | undefined>(undefined);
const noProps = {};

/** Only big screens have it: elsewhere a sub-screen reads its own route. */
export function SettingsNavigationContextProvider({children, ...props}: Pane & {children?: ReactNode}) {
  const {navigators, subRoute, settingsRouteProps} = props;
  const pane = useMemo(
    () => ({navigators, subRoute, settingsRouteProps}),
    [navigators, subRoute, settingsRouteProps],
  );
  return <SettingsNavigationContext value={pane}>{children}</SettingsNavigationContext>;
}
SettingsNavigationContextProvider.displayName = 'SettingsNavigationContextProvider';

export const useSettingsNavigators = () => useContext(SettingsNavigationContext)?.navigators;

export const useSettingsSubRoute = () => useContext(SettingsNavigationContext)?.subRoute;

/** What the navigator has given to the sub-screen; a reload leaves none of it. */
export const useSettingsRouteProps = <Params extends object = Record<string, unknown>>() =>
  (useContext(SettingsNavigationContext)?.settingsRouteProps ?? noProps) as SubRouteProps<Partial<Params>>;
