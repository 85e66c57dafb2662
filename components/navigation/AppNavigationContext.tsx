/*
 * Hands the menu, its press handler and the state of the phone's overflow menu down to the
 * components below the provider. Each part has a default, used outside a provider as well as for a
 * prop left out: an empty menu, a handler that answers false, no screens and a setter that does
 * nothing.
 */
import {createContext, useContext, useMemo, type ReactNode} from 'react';
import {doNothing, returnFalse} from '@/foundation/core/functions';
import {useFunction} from '@/foundation/hooks';
import {Menu} from '@/mw/cms/model/Menu';
import type {NavigationScreen} from './NavigationScreen';

type AppNavigation = {
  /** The one that the navigator shows. */
  menu: Menu;
  /** Answers true when the root has dealt with the menu entry itself. */
  onNavigationPress: (routeName: string) => boolean;
  /** The entries of the phone's overflow menu. */
  screensInformation: readonly NavigationScreen[];
  setMobileMenuVisibility: (visible: boolean) => void;
};

/**
 * One shared array serves as the default; a new one on each render would defeat the memo in the
 * provider.
 */
const noScreens: readonly NavigationScreen[] = [];

export const AppNavigationContext = createContext<AppNavigation>({
  menu: Menu.empty,
  onNavigationPress: returnFalse,
  screensInformation: noScreens,
  setMobileMenuVisibility: doNothing,
});

export const useAppNavigationContext = (): AppNavigation => useContext(AppNavigationContext);

export function AppNavigationContextProvider({
  menu = Menu.empty,
  onNavigationPress: latestPress = returnFalse,
  screensInformation = noScreens,
  setMobileMenuVisibility = doNothing,
  children,
}: Partial<AppNavigation> & {children?: ReactNode}) {
  const onNavigationPress = useFunction(latestPress);
  // The memo spares consumers a render when the provider renders with the same parts. The setter
  // goes in as passed, so a caller that creates it anew each time changes the value each time.
  const value = useMemo(
    () => ({menu, onNavigationPress, screensInformation, setMobileMenuVisibility}),
    [menu, onNavigationPress, screensInformation, setMobileMenuVisibility],
  );
  return <AppNavigationContext value={value}>{children}</AppNavigationContext>;
}
