/*
 * Draws the login state. NavigatingTree supplies the navigation and its ref, and the function
 * given as its child places them among the overlays. The welcome page reaches the screens through
 * WelcomeScreenContext rather than through route parameters.
 */
import {useMemo} from 'react';
import {ZelvoATVFocusPlaceholder} from '@/components/app/ZelvoATVFocusPlaceholder';
import {DeveloperModePopup} from '@/components/debug/DeveloperModePopup';
import {TopLevelPortal} from '@/components/portals/TopLevelPortal';
import {LoginScreenNavigationHandler} from '@/screens/login/LoginScreenNavigationHandler';
import {WelcomeScreenContext} from '@/screens/login/welcome/WelcomeScreenContext';
import {NavigatingTree} from './NavigatingTree';
import type {TreeProps} from './TreeProps';

export function LoginTree(props: TreeProps) {
  const {app, values, overlays} = props;
  const {welcomePage} = values;
  const loading = values.authError !== undefined;
  // Memoised, so that a redraw of this tree with the same inputs does not redraw the readers of
  // the context. The promise of loginAnonymously is dropped by void, so nobody here waits for it.
  const welcome = useMemo(
    () => ({loading, welcomePage, onBrowseWithoutAccountPressed: () => void app.login.loginAnonymously()}),
    [app, loading, welcomePage],
  );
  // The same Boolean(welcomePage) goes to the navigator and to the handler, and the two must agree
  // on whether there is a welcome screen. With a linked initial state the handler is not mounted
  // at all, which leaves the linked route in place.
  return (
    <WelcomeScreenContext value={welcome}>
      <NavigatingTree {...props} withWelcomeScreen={Boolean(welcomePage)}>
        {({navigation, navigationRef, isLinked}) => (
          <>
            <ZelvoATVFocusPlaceholder />
            <DeveloperModePopup />
            {navigation}
            {overlays.easAlert}
            {overlays.exitConfirmation}
            <TopLevelPortal />
            {!isLinked && (
              <LoginScreenNavigationHandler
                navigationRef={navigationRef}
                welcomeScreenAvailable={Boolean(welcomePage)}
              />
            )}
          </>
        )}
      </NavigatingTree>
    </WelcomeScreenContext>
  );
}
