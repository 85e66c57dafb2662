/*
 * Draws the whole application from the state held in the store of one AppMachine. Root creates the
 * machine, subscribes to the store and looks up the component for the current state in `trees`.
 * Alerts, notifications and the exit confirmation are built in Root and handed to that tree as
 * overlays, while the background, loading screen and debug views are drawn beside it. FramedRoot
 * places the providers around Root, and App adds the switch through which the machine can unmount
 * it all.
 */
import {useEffect, useSyncExternalStore} from 'react';
import {StyleSheet, View} from 'react-native';
import {SafeAreaProvider} from 'react-native-safe-area-context';
import {AppContext} from '@/components/app/AppContext';
import {AppState, isLoadingState} from '@/components/app/AppState';
import {uiReloadEmitter, UIReloadEmitter} from '@/components/app/uiReloadEmitter';
import {useScreenReaderDisable} from '@/components/app/useScreenReaderDisable';
import {DeveloperInfoView} from '@/components/debug/DeveloperInfoView';
import {NetworkDebugInfo} from '@/components/debug/NetworkDebugInfo';
import {OverscanDebugOverlay} from '@/components/debug/OverscanDebugOverlay';
import {useEASAlertModal} from '@/components/eas/useEASAlertModal';
import {ErrorBoundary} from '@/components/errors/ErrorBoundary';
import {UnrecoverableErrorFallback} from '@/components/errors/UnrecoverableErrorFallback';
import {fetchDialogs} from '@/components/kit/conditional/loadDialog';
import {TAFocusReporter, ZelvoInteractiveController} from '@/components/kit/focus';
import {ComponentCatalogueHost} from '@/components/developer/ComponentCatalogueHost';
import {AppScaleCheat} from '@/components/kit/layout/AppScaleCheat';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {AppBackground} from '@/components/screen/AppBackground';
import {LiveChatContextProvider} from '@/components/screen/liveChat';
import {SplashBackground} from '@/components/screen/SplashBackground';
import {startTimeout} from '@/foundation/core/async';
import {ErrorType} from '@/foundation/core/errors';
import {testAutomationFeatures} from '@/foundation/environment';
import {useDirection, useEventListener, useLazyValue} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {brandBuildConfig} from '@/packages/brand/current';
import {useAppLoadingScreen} from './app/loading/useAppLoadingScreen';
import {AppMachine} from './app/machine/AppMachine';
import type {AppValues} from './app/machine/AppStore';
import {TreeFrame} from './app/trees/TreeFrame';
import {ReadyTree, trees} from './app/trees/trees';
import {useAppContextValue} from './app/useAppContextValue';
import {useAppExitConfirmationPopup} from './app/useAppExitConfirmationPopup';
import {useNotificationsPopup} from './app/useNotificationsPopup';
import {useStartUp} from './app/useStartUp';
import {withMountSwitch, type MountSwitch} from './app/withMountSwitch';
import {linkInbox} from './links/LinkInbox';
import {LinkingContextProvider} from './links/LinkingContext';
import {AppNavigation} from './navigation/AppNavigation';

// Runs as the module loads, before anything is rendered.
TAFocusReporter.register();
if (testAutomationFeatures.exposeMiddleware) Object.assign(globalThis, {mw});

const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    frame: {...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: defaultColors.screenBackground},
  }),
);

/** Milliseconds from the end of the loading screen until the first screen certainly stands. */
const firstScreenTime = 1000;

// The same elements each time: the many steps of a start draw them once.
const splashBackground = <SplashBackground />;
const appBackground = <AppBackground />;
const debugOverlays = (
  <>
    <DeveloperInfoView />
    <NetworkDebugInfo />
    <OverscanDebugOverlay />
  </>
);

/** For a tree whose own frame has failed, or never arrived. */
const renderLastResort = () => (
  <TreeFrame>
    <UnrecoverableErrorFallback />
  </TreeFrame>
);

/** The loading screen gives way to whatever asks the viewer something. */
const isWaiting = (values: AppValues): boolean =>
  isLoadingState(values.state) &&
  ![
    // That of an inactive account stays while the login is tried again, but asks nothing here.
    values.appError?.type !== ErrorType.AccountNotActivated && values.appError,
    values.profileSwitchError,
    values.isChoosingProfile,
    values.profileToUnlock,
    values.isAskingUidAgreement,
  ].some(Boolean);

/** Draws the tree of the state that the middleware's events have led to. */
function Root({unmount: unmountApp}: MountSwitch) {
  // The alert and notification hooks must come before the machine, because its constructor takes
  // their callbacks.
  const {onEASAlertReceived, onEASAlertUpdated, easAlertVisible, renderEASAlertModal} = useEASAlertModal();
  const {onNotificationMessageUpdated, renderNotificationsPopup} = useNotificationsPopup();
  const app = useLazyValue(
    () => new AppMachine({unmountApp, onEASAlertReceived, onEASAlertUpdated, onNotificationMessageUpdated}),
  );
  // Both functions are passed without their object, so they must work without `this`. React also
  // needs getValues to return the same reference until something changes, or it would render
  // without end.
  const values = useSyncExternalStore(app.store.subscribe, app.store.getValues);
  const {state, isSignedIn} = values;
  const {exitConfirmation} = useAppExitConfirmationPopup(state);
  const loadingScreen = useAppLoadingScreen(state);
  const context = useAppContextValue(app, values);
  const styles = useStyles(stylesUpdater);
  const direction = useDirection();
  useScreenReaderDisable();
  useStartUp(app);
  // The arrow returns the result of `open`, which React takes as the cleanup for unmounting;
  // adding braces would drop it.
  useEffect(() => linkInbox.open(), []);
  useEventListener(UIReloadEmitter.Reload, app.entrance.refreshMenu, uiReloadEmitter);
  // The code arrives while the servers are being asked.
  useEffect(() => void (isSignedIn ? ReadyTree : AppNavigation).preload(), [isSignedIn]);
  const isLoading = isLoadingState(state);
  // Depends on the flag rather than the state, so moving between two states that are not loading
  // does not restart the delay. The result of startTimeout serves as the cleanup, which React runs
  // when loading begins again or Root unmounts.
  useEffect(() => {
    if (isLoading) return undefined;
    return startTimeout(() => void fetchDialogs(), firstScreenTime);
  }, [isLoading]);

  const Tree = trees[state];
  // Two of these also hold back the loading screen below: it comes after the tree and would
  // otherwise cover an alert or the exit confirmation.
  const overlays = {
    easAlertVisible,
    exitConfirmation,
    easAlert: renderEASAlertModal(),
    notification: renderNotificationsPopup(),
  };
  // With the brand's flag set, the splash stays behind every state but Ready; without it, the
  // ordinary background is used from the start.
  const hasSplash = brandBuildConfig.showCredentialsScreenSplashBackground && state !== AppState.Ready;
  // All loading states give the error boundary the same key, so it stays mounted through the steps
  // of a start. A change to or between other states gives a new key, which remounts the boundary
  // and clears an error it had caught.
  return (
    <View style={styles.frame} testID={`app_${state}`} {...{dir: direction}}>
      {hasSplash ? splashBackground : appBackground}
      <AppContext value={context}>
        <ErrorBoundary
          key={isLoadingState(state) ? AppState.Loading : state}
          renderErrorFallback={renderLastResort}
        >
          <Tree {...{app, values, inbox: linkInbox, overlays}} />
        </ErrorBoundary>
      </AppContext>
      {isWaiting(values) && !easAlertVisible && !exitConfirmation && loadingScreen}
      {debugOverlays}
    </View>
  );
}

/**
 * The providers are outside Root so that hooks called in Root itself can read their contexts.
 * AppContext is different: Root provides it, so only components below can read it.
 */
function FramedRoot(props: MountSwitch) {
  return (
    <ComponentCatalogueHost>
      <AppScaleCheat>
        <SafeAreaProvider>
          <ZelvoInteractiveController>
            <LinkingContextProvider>
              <LiveChatContextProvider>
                <Root {...props} />
              </LiveChatContextProvider>
            </LinkingContextProvider>
          </ZelvoInteractiveController>
        </SafeAreaProvider>
      </AppScaleCheat>
    </ComponentCatalogueHost>
  );
}
// React's tools and warnings show this name instead of FramedRoot.
FramedRoot.displayName = 'App';

/**
 * The wrapper supplies the `unmount` that Root hands to the machine, so whoever renders App passes
 * no props for it.
 */
export const App = withMountSwitch<object>(FramedRoot);
