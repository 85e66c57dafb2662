/*
 * Draws the visited tabs with the menu bar on top and decides what a menu press or the back key
 * does. useMenuBar holds the bar's state and focus, useNotifications the launcher's dialogs, and
 * useTabs, called by the parent, the navigation. A press on the bar passes through
 * onMenuButtonPress, which either runs a special action or goes on to navigateToScreen. Focus
 * moves between two sibling parents, screens and bar, inside a root that traps it.
 */
import {useContext, useMemo, useRef, useState} from 'react';
import {AppContext} from '@/components/app/AppContext';
import {MenuFocusDebugger} from '@/components/debug/MenuFocusDebugger';
import {STBMenuContext, STBMenuState, STBMenuStateContext} from '@/components/kit/contexts/stbMenu';
import {useShouldRenderMenu} from '@/components/kit/contexts/useShouldRenderMenu';
import {FocusParent, MouseAwareView, type InteractiveHandle} from '@/components/kit/focus';
import {ProfileSelect} from '@/components/kit/profiles/ProfileSelect';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {useAppNavigationContext} from '@/components/navigation/AppNavigationContext';
import {getRouteInitialParams} from '@/components/navigation/getScreensFromMenu';
import type {NavigationScreen, STBMenuEntry} from '@/components/navigation/NavigationScreen';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {Log} from '@/foundation/core/log';
import type {FocusParentHandle} from '@/foundation/focus';
import {useBackPressCapture, useFunction, useTimer} from '@/foundation/hooks';
import {closeApplication} from '@/foundation/nativeActions';
import {dimensions} from '@/foundation/ui/dimensions';
import {AppRoutes} from '@/foundation/ui/routes';
import {CustomMenuItemRoute, DefaultMenuItemScreen} from '@/mw/cms/predefinedMenus';
import {mw} from '@/mw/mw';
import {getInitialTab} from '../getTabScreens';
import {ScreensContainer} from '../ScreensContainer';
import type {Tabs} from '../useTabs';
import {STBMenu} from './bar/STBMenu';
import {useNotifications} from './notifications/useNotifications';
import {useMenuBar} from './useMenuBar';
import {useShortcuts} from './useShortcuts';

const TAG = 'STBNavigationView';
const {height} = dimensions.mainMenu;
// Above the top of the screens for the arrows, also where the bar lies over them.
const barOffset = {y: -height};

/**
 * A hidden bar stays mounted and is only moved up by its own height, out of view. The screens are
 * pushed down by the same height, but only while the bar stands above them.
 */
const styles = createStyles({
  belowBar: {marginTop: height},
  bar: {position: 'absolute', top: 0, width: '100%', height},
  hiddenBar: {top: -height},
});

/**
 * Fetched when the first of the notification views is to be shown.
 */
const NotificationDialogs = loadOnDemand(
  async () => (await import('./notifications/NotificationDialogs')).NotificationDialogs,
);

/**
 * The keys of stbMenuProps are compared with the appRoute of the screens, so both must use the
 * same names.
 */
type Props = {tabs: Tabs; screens: readonly NavigationScreen[]; stbMenuProps: Record<string, STBMenuEntry>};

/** The current tab under the menu bar, and the way of the focus between the two. */
export function STBNavigationView({tabs, screens, stbMenuProps}: Props) {
  const {state, descriptors, navigation} = tabs;
  const currentTab = state.routes[state.index]?.name;
  // Only tabs with an entry in the bar can be the initial item. If there are none, getInitialTab
  // falls back to the empty route, which may itself lack an entry; the shortcuts therefore get
  // undefined in that case.
  const initialItem = getInitialTab(screens.filter(({appRoute}) => appRoute in stbMenuProps));
  const {onNavigationPress} = useAppNavigationContext();
  const {setErrorVisible} = useContext(AppContext);
  const hasBar = useShouldRenderMenu();
  const notifications = useNotifications();
  const isPanelVisible = notifications.shown.panel;
  // Reads the navigation state at the time of the call, not of the render. A tab whose stack has
  // no state yet counts as one route and so as being at its root; a second route on the stack
  // makes this false.
  const isAtRoot = () => (navigation.getState().routes[state.index]?.state?.routes.length ?? 1) === 1;
  const bar = useMenuBar({hasBar, isAtRoot, isPanelVisible});
  const {menu, menuState, menuHasFocus, hasFocus} = bar;
  // Filled by onReady once the screens' focus parent exists; until then a request to focus it does
  // nothing.
  const screensParent = useRef<FocusParentHandle | undefined>(undefined);
  const epgButtonRef = useRef<InteractiveHandle>(null);
  const [isChoosingProfile, setChoosingProfile] = useState(false);
  const {setTimer} = useTimer();

  // Choosing the tab that is already open moves the focus from the bar down into its screen
  // instead of navigating. A tab without a record is treated like a disabled one: the press is
  // logged and nothing moves.
  function navigateToScreen(tab: string): void {
    Log.info(TAG, `Menu item ${tab} chosen`);
    const record = screens.find(({appRoute}) => appRoute === tab);
    if (!record || record.disabled) Log.info(TAG, `Menu item ${tab} is disabled`);
    else if (tab === currentTab) screensParent.current?.focus();
    else {
      // The route's own parameters are spread last, so they override those of the record under the
      // same key. They are passed on to the screen named by screenType inside the tab.
      const params = {...record.initialParams, ...getRouteInitialParams(tab)};
      navigation.navigate(tab, {screen: record.screenType, params});
    }
  }
  // The ref belongs to a button in the bar and is empty while that button isn't mounted;
  // focusMenuBy must then cope with undefined.
  const focusGuide = () => bar.focusMenuBy(epgButtonRef.current?.forceFocus);
  useShortcuts({
    tabs,
    initialItem: initialItem in stbMenuProps ? initialItem : undefined,
    navigateToScreen,
    focusGuide,
  });

  // Entries that do something in place instead of opening a tab. They are looked up by the same
  // name that the bar passes on a press.
  const actions: Partial<Record<string, () => void>> = {
    [DefaultMenuItemScreen.LauncherNotifications]: notifications.open,
    [DefaultMenuItemScreen.ProfileSelection]: () => setChoosingProfile(true),
    [DefaultMenuItemScreen.Quit]: closeApplication,
    // The press doesn't wait for the assistant; a failed start is caught and logged, so it can't
    // become an unhandled rejection.
    [CustomMenuItemRoute.SearchAssistant]: () =>
      void mw.system
        .startSearchAssistant()
        .catch((error: unknown) => Log.warn('STBMenu', 'Start search assistant failed', error)),
  };
  // The order matters. A hidden bar ignores presses, then the handler from the context may take
  // the press, then the in-place actions run, and only what is left navigates.
  const onMenuButtonPress = useFunction((tab: string) => {
    if (menuState === STBMenuState.Hidden || onNavigationPress(tab)) return;
    // Returns before the launcher branch, so opening the notifications isn't followed by closing
    // their panel.
    const act = actions[tab];
    if (act) return act();
    // On a launcher the panel is closed before the tab changes. Choosing the credentials tab also
    // makes the error visible, and the navigation still follows.
    if (mw.configuration.isLauncher) {
      notifications.close('panel');
      if (tab === String(AppRoutes.Credentials)) setErrorVisible(true);
    }
    return navigateToScreen(tab);
  });

  // True means that the key has been used up here, false leaves it to others. From another tab it
  // first goes back through the tab history; with no history left, or on the initial tab, it
  // brings the focus to the menu.
  useBackPressCapture(() => {
    Log.info(TAG, 'backKeyHandler');
    // Up has led here from a pushed screen: the key is that screen's.
    if (!isAtRoot() && !bar.isPermanent) return false;
    if (currentTab !== initialItem && navigation.canGoBack()) {
      Log.info(TAG, 'keyHandler >>> keyHandler goBack');
      navigation.goBack();
      return true;
    }
    if (!menu.isMenuFocused()) {
      menu.focusMenu();
      return true;
    }
    // The menu is already focused at this point. A launcher gives the focus back and keeps the
    // key; any other application lets the key through.
    if (mw.configuration.isLauncher) bar.releaseFocus();
    return mw.configuration.isLauncher;
  }, menuHasFocus);

  // Navigation is requested first, and the profile choice is closed from a timer of 0, after the
  // current call has finished.
  const addProfile = () => {
    navigation.navigate(AppRoutes.CreateProfileWizard, {});
    setTimer(() => setChoosingProfile(false), 0);
  };

  return (
    <STBMenuContext value={menu}>
      <STBMenuStateContext value={useMemo(() => ({hasFocus}), [hasFocus])}>
        <FocusParent debugName="ROOT" trapFocus enterStrategy="byPriority" style={defaultStyles.flex1}>
          <FocusParent
            debugName="ScreensContainer"
            focusPriority={1}
            onReady={handle => (screensParent.current = handle)}
            style={[defaultStyles.flex1, hasBar && menuState === STBMenuState.Above && styles.belowBar]}
          >
            <ScreensContainer {...{state, descriptors}} />
            <MenuFocusDebugger menuHasFocus={menuHasFocus} />
          </FocusParent>
          {hasBar && (
            <FocusParent
              debugName="STBMenu"
              // A screen that hides it takes its focus, at once or with what it has yet to load.
              active={!(menuState === STBMenuState.Hidden && menuHasFocus)}
              enterStrategy="byPriority"
              virtualOffset={barOffset}
              onReady={bar.onBarReady}
              onFocusEscape={bar.autoHide}
              style={[styles.bar, menuState === STBMenuState.Hidden && styles.hiddenBar]}
            >
              <MouseAwareView
                captureStaticHover
                cursorPointerOnHover={false}
                onHoverChange={bar.onHoverChange}
                style={defaultStyles.flex1}
              >
                <STBMenu
                  {...{currentTab, epgButtonRef, onMenuButtonPress}}
                  {...notifications.indicator}
                  menuProps={stbMenuProps}
                  displayState={menuState}
                  notificationPanelVisible={isPanelVisible}
                  onFocusEnter={bar.onFocusEnter}
                  onFocusEscape={bar.onFocusEscape}
                />
              </MouseAwareView>
              <ProfileSelect
                visible={isChoosingProfile}
                onClose={() => setChoosingProfile(false)}
                onAddNewPress={addProfile}
              />
            </FocusParent>
          )}
          {Object.values(notifications.shown).includes(true) && (
            <NotificationDialogs notifications={notifications} />
          )}
        </FocusParent>
      </STBMenuStateContext>
    </STBMenuContext>
  );
}
