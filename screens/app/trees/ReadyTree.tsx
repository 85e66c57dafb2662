/*
 * Draws the signed-in application: the navigation, the start route, the linking modal, the
 * overlays and the debugging aids. The logo and subscription contexts stand outside
 * NavigatingTree, while ReadyProviders goes in through it and so lies within the navigation
 * container. The order of the children is the order in which they are mounted.
 */
import {ZelvoATVFocusPlaceholder} from '@/components/app/ZelvoATVFocusPlaceholder';
import {LogoContext} from '@/components/brand/LogoContext';
import {DebugPortals} from '@/components/debug/DebugPortals';
import {DeveloperModePopup} from '@/components/debug/DeveloperModePopup';
import {FramerateDebugger} from '@/components/debug/FramerateDebugger';
import {AppInactivityMonitor} from '@/components/inactivity/AppInactivityMonitor';
import {CheckSubscriptionContextProvider} from '@/components/kit/contexts';
import {OutlivesPagesContext} from '@/components/kit/popups/useOnPageLeft';
import {TopLevelPortal} from '@/components/portals/TopLevelPortal';
import {BORequestRetryer} from '@/components/retry/BORequestRetryer';
import {useEffectOnce} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {LinkingModal} from '@/screens/links/LinkingModal';
import {awaitedActivation} from '@/screens/registration/stages/awaitedActivation';
import {NavigatingTree} from './NavigatingTree';
import {ReadyProviders} from './ReadyProviders';
import {StartRoute} from './StartRoute';
import type {TreeProps} from './TreeProps';

export function ReadyTree(props: TreeProps) {
  const {app, values, overlays} = props;
  // Read from the configuration at each render, not held in state: a change there shows at the
  // next redraw and does not cause one.
  const {blockedMobileWebApp, enabledRegistrationAppStoreRedirection} = mw.configuration;
  // Whoever has signed in awaits no letter, and the next customer here must not see his name.
  useEffectOnce(() => {
    if (!mw.customer.isAnonymous) awaitedActivation.forget();
  });
  // A blocked mobile web application is sent to the store in any case; otherwise both the setting
  // and a completed registration are needed. With blocked false, redirection true and registration
  // not completed, the result is false and the navigator gets no store screens.
  const isSentToStore =
    blockedMobileWebApp || (enabledRegistrationAppStoreRedirection && values.registrationCompleted);
  // StartRoute needs the navigationRef of this very container, hence its place inside the render
  // function. The retryer and the notification share OutlivesPagesContext, which marks them as not
  // belonging to a page. The inactivity monitor is mounted on big screens alone.
  return (
    <LogoContext value={values.operatorLogoUrl}>
      <CheckSubscriptionContextProvider
        visible={values.isCheckingSubscription}
        mainSubscription={values.mainSubscription}
      >
        <NavigatingTree {...props} Providers={ReadyProviders} withAppStoreNavigation={isSentToStore}>
          {({navigation, navigationRef}) => (
            <>
              <ZelvoATVFocusPlaceholder />
              <DeveloperModePopup />
              {navigation}
              <StartRoute {...{app, navigationRef}} />
              <LinkingModal authorized />
              {overlays.easAlert}
              {overlays.exitConfirmation}
              <OutlivesPagesContext value>
                <BORequestRetryer />
                {overlays.notification}
              </OutlivesPagesContext>
              {isBigScreen && <AppInactivityMonitor />}
              <TopLevelPortal />
              <DebugPortals />
              <FramerateDebugger />
            </>
          )}
        </NavigatingTree>
      </CheckSubscriptionContextProvider>
    </LogoContext>
  );
}
