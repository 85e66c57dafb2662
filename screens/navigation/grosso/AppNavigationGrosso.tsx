/*
 * Joins the tab state built from the screens with the menu bar entries derived from the menu, and
 * gives both to STBNavigationView. The press handler travels by context, where the view picks it
 * up.
 */
import {memo, useMemo} from 'react';
import {AppNavigationContextProvider} from '@/components/navigation/AppNavigationContext';
import {getScreensFromMenu, getSTBMenuProps} from '@/components/navigation/getScreensFromMenu';
import type {AppNavigationProps} from '../AppNavigationProps';
import {useTabs} from '../useTabs';
import {STBNavigationView} from './STBNavigationView';

/** Tabs under a menu bar. */
export const AppNavigationGrosso = memo(function AppNavigationGrosso({
  menu,
  onNavigationPress,
  screens,
}: AppNavigationProps) {
  // Memoized on the menu, so the entries keep their identity when only the screens or the handler
  // change.
  const stbMenuProps = useMemo(() => getSTBMenuProps(getScreensFromMenu(menu).items), [menu]);
  const tabs = useTabs(screens);
  return (
    <AppNavigationContextProvider onNavigationPress={onNavigationPress}>
      <tabs.NavigationContent>
        <STBNavigationView {...{tabs, screens, stbMenuProps}} />
      </tabs.NavigationContent>
    </AppNavigationContextProvider>
  );
});
