/*
 * Checks the context hooks under providers made by hand: the room at the bottom of a screen, which
 * cast control shows, when the main menu appears, and who gets the focus that the menu releases.
 * Expected heights are built from the same `dimensions` that the hooks read, so the tests check
 * how the parts are added up, not particular pixel values. The platform import stands first so
 * that it is evaluated before the modules under test.
 */
import '@/testing/platforms/phonebrowser';
import {NavigationContext, type NavigationProp, type ParamListBase} from '@react-navigation/native';
import {act, type ReactNode} from 'react';
import {SafeAreaInsetsContext} from 'react-native-safe-area-context';
import {expect, it, vi} from 'vitest';
import {ChromecastConnectionState} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {dimensions} from '@/foundation/ui/dimensions';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {MWEvent} from '@/mw/MWEvent';
import type {CastDevice} from '@/platform/chromecast';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {
  CheckSubscriptionContextProvider,
  ChromecastContext,
  STBMenuContext,
  STBMenuEvent,
  useExtraBottomHeight,
  useExtraBottomPadding,
  useIsChromecastFloatingButtonVisible,
  useIsChromecastRemoteControlVisible,
  useIsChromecastStatusBarVisible,
  useShouldRenderMenu,
  useSTBMenu,
  useTabBarDimensions,
  type ChromecastContextValue,
  type STBMenu,
} from '.';

const {tabBar, chromecast} = dimensions;
const inset = 20;
/**
 * The same sum as `getTabBarHeight` for this inset. The inset itself is not added; where a result
 * includes it, the test adds it separately.
 */
const barHeight = tabBar.actionsHeight + tabBar.paddingBottomOverSafeArea(inset) + tabBar.paddingTop;
const castHeight = chromecast.statusBar.height;

const wrapInsets = (children: ReactNode) => (
  <SafeAreaInsetsContext value={{top: 0, bottom: inset, left: 0, right: 0}}>{children}</SafeAreaInsetsContext>
);

const {Disconnected, Connecting, Connected, MediaConnecting, MediaConnected} = ChromecastConnectionState;

// The device count matters for the button only: `Disconnected` shows nothing with 0 devices and
// the button with 1, while `MediaConnecting` shows the status bar even with 0.
it.each([
  {state: Disconnected, devices: 0, visible: []},
  {state: Disconnected, devices: 1, visible: ['button']},
  {state: Connecting, devices: 1, visible: ['status']},
  {state: Connected, devices: 1, visible: ['button']},
  {state: MediaConnecting, devices: 0, visible: ['status']},
  {state: MediaConnected, devices: 1, visible: ['remote']},
])('makes room for what casting shows: $state with $devices devices', ({state, devices, visible}) => {
  // Just the two fields that the tested hooks read are given.
  const context = fake<ChromecastContextValue>({
    connectionState: {current: state, previous: Disconnected},
    availableDevices: Array<CastDevice>(devices).fill(fake<CastDevice>({})),
  });
  const hook = renderHook(
    () => ({
      button: useIsChromecastFloatingButtonVisible(),
      remote: useIsChromecastRemoteControlVisible(),
      status: useIsChromecastStatusBarVisible(),
      height: useExtraBottomHeight(5),
    }),
    null,
    {wrap: children => wrapInsets(<ChromecastContext value={context}>{children}</ChromecastContext>)},
  );
  const {height, ...shown} = hook.current;
  // Comparing the full list of visible controls also catches a second one that shows when it
  // should not.
  expect(Object.entries(shown).flatMap(([name, isShown]) => (isShown ? [name] : []))).toEqual(visible);
  // The 5 is the `extra` passed above. The cast height is added once, whichever of the controls is
  // visible.
  expect(height).toBe(5 + barHeight + (visible.length > 0 ? castHeight : 0));
});

it('computes the room of the tab bar', () => {
  const hook = renderHook(
    (chromecastVisible: boolean) => [
      useTabBarDimensions({chromecastVisible}),
      useExtraBottomPadding({flex: 1}),
    ],
    false,
    {wrap: wrapInsets},
  );
  // `useTabBarDimensions` counts the inset on top of the bar, while `useExtraBottomPadding` does
  // not; hence `full` in one expectation and `barHeight` in the other.
  const full = barHeight + inset;
  expect(hook.current).toEqual([
    {tabBarContainerHeight: full, portalContainerBottom: full, chromecastContainerHeight: 0},
    [{flex: 1}, {paddingBottom: barHeight}],
  ]);
  // No cast provider is present, so the remote height is the default 0 and the container takes the
  // height of the status bar instead.
  hook.rerender(true);
  expect(hook.current[0]).toEqual({
    tabBarContainerHeight: full,
    portalContainerBottom: full + castHeight,
    chromecastContainerHeight: castHeight,
  });
});

// The five entries of `shown` stand for the first render, then the state after initialization,
// logout, a second initialization and a failed initialization. With `isRenewing`, for example, the
// menu is there before the middleware is initialized, yet a logout still hides it.
it.each([
  {name: 'from the start of the middleware until the logout', shown: [false, true, false, true, false]},
  {name: 'from the first moment', isInitialized: true, shown: [true, true, false, true, false]},
  {name: 'always on a launcher', isLauncher: true, shown: [true, true, true, true, true]},
  {
    name: 'never where the web application is blocked',
    isBlocked: true,
    shown: [false, false, false, false, false],
  },
  {name: 'while the subscription is renewed', isRenewing: true, shown: [true, true, false, true, false]},
  {
    name: 'not to those sent to the store',
    isInitialized: true,
    isSentToStore: true,
    shown: [false, true, false, true, false],
  },
])(
  'shows the main menu $name',
  ({isInitialized, isLauncher, isBlocked, isRenewing, isSentToStore, shown}) => {
    // The logout is announced on `bo` and the initialization events on `mw` itself, so two
    // separate emitters prove that the hook listens to the right one for each.
    const bo = new EventEmitter();
    const mw = Object.assign(new EventEmitter(), {
      bo,
      modulesEmitter: new EventEmitter(),
      isInitialized: isInitialized ?? false,
      configuration: {
        blockedMobileWebApp: isBlocked ?? false,
        isLauncher: isLauncher ?? false,
        enabledRegistrationAppStoreRedirection: isSentToStore ?? false,
      },
    });
    // Has to precede the rendering, since the hook reads the configuration and subscribes to the
    // emitters of the installed middleware.
    installMw(mw as unknown as Parameters<typeof installMw>[0]);
    const hook = renderHook(() => useShouldRenderMenu(isSentToStore), null, {
      wrap: children => (
        <CheckSubscriptionContextProvider visible={isRenewing ?? false}>
          {children}
        </CheckSubscriptionContextProvider>
      ),
    });
    // `act` applies the state change before `current` is read, so the result is that of the new
    // render.
    const after = (emitter: EventEmitter, event: string) => {
      act(() => emitter.notify(event, undefined));
      return hook.current;
    };
    // The elements are evaluated from left to right, and each event acts on the state that the one
    // before has left; their order is part of the test.
    expect([
      hook.current,
      after(mw, MWEvent.initialized),
      after(bo, BackOfficeEvent.loggedOut),
      after(mw, MWEvent.initialized),
      after(mw, MWEvent.initializationFailed),
    ]).toEqual(shown);
  },
);

it('hands the focus that the menu releases to the screen in front', () => {
  const menuEventEmitter: STBMenu['menuEventEmitter'] = new EventEmitter();
  const menu = fake<STBMenu>({menuEventEmitter});
  const take = vi.fn();
  let isFocused = true;
  // `isFocused` reads the variable when called, so changing it affects the next rendering without
  // a new navigation object.
  const navigation = fake<NavigationProp<ParamListBase>>({
    isFocused: () => isFocused,
    addListener: () => () => {},
  });
  // Returns the running total of calls, which is not reset in between: 1 and then 1 again means
  // that the second release reached nobody.
  const release = () => {
    const hook = renderHook(() => useSTBMenu(take), null, {
      wrap: children => (
        <NavigationContext value={navigation}>
          <STBMenuContext value={menu}>{children}</STBMenuContext>
        </NavigationContext>
      ),
    });
    menuEventEmitter.notify(STBMenuEvent.FocusRelease, undefined);
    // Without this, the listener of the first rendering would still answer the second release and
    // raise the total to 2.
    hook.unmount();
    return take.mock.calls.length;
  };
  expect(release()).toBe(1);
  isFocused = false;
  expect(release()).toBe(1);
});
