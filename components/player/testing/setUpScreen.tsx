/*
 * Builds the surroundings in which a hook of the players can run without an application: fake
 * timers, an installed middleware with a scripted player, navigation and parental control. The
 * returned render mounts a hook inside Screen, which supplies the contexts. The other returned
 * functions change the player, the focus, the network or the route and wrap what they set off in
 * act, so that React has settled before the test looks. Setting up comes first, since the hooks
 * read the installed middleware.
 */
import {
  NavigationContext,
  NavigationRouteContext,
  type NavigationProp,
  type ParamListBase,
} from '@react-navigation/native';
import {act, useSyncExternalStore, type ReactNode} from 'react';
import {onTestFinished, vi} from 'vitest';
import {
  ParentalControlContext,
  type ParentalControl,
} from '@/components/kit/parentalControl/parentalControlContext';
import {NetworkConnectionEvent} from '@/foundation/device/NetworkConnectionEvent';
import {EventEmitter} from '@/foundation/events';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import type {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {ScriptedPlayer} from './ScriptedPlayer';

type Members = Parameters<typeof installMw>[0];

/** Lets that time pass, and everything end that was under way. */
export const pass = (milliseconds = 0) =>
  act(async () => {
    // The async variant also lets promises settle between timers, so even 0 milliseconds finishes
    // work that waits only for resolved promises.
    await vi.advanceTimersByTimeAsync(milliseconds);
  });

/** Sends the application to the background, or brings it back. */
export async function setInBackground(isHidden: boolean): Promise<void> {
  // The document's own visibilityState has no setter, hence the redefinition. It must stay
  // configurable, or the next call with the other value would throw.
  Object.defineProperty(document, 'visibilityState', {
    value: isHidden ? 'hidden' : 'visible',
    configurable: true,
  });
  // The property is changed before the event, because listeners read it when they are called.
  await act(async () => void document.dispatchEvent(new Event('visibilitychange')));
}

/** A screen in front with a scripted player, its own route and a clock that stands still, for the players' hooks. */
export function setUpScreen(members: Members = {}, initialParams: object = {}) {
  vi.useFakeTimers();
  const main = new ScriptedPlayer();
  const network = Object.assign(new EventEmitter<Record<string, void>>(), {networkConnected: true});
  const middleware = new EventEmitter<Record<string, {renewed: boolean}>>();
  const silent = {on: () => {}, off: () => {}};
  // Bound, since the two methods are spread into another object and would lose their emitter
  // there. What a test notifies on middleware thus reaches the listeners of the installed one.
  const emitter: object = {on: middleware.on.bind(middleware), off: middleware.off.bind(middleware)};
  // The order of the spreads decides who wins. Members may replace on and off, but not players or
  // the silent parts that follow. The customer, catalog and configuration of a test are merged
  // over the defaults, so giving one setting keeps the others.
  installMw({
    ...emitter,
    ...members,
    players: {main},
    bo: silent,
    pvr: silent,
    inactivityMonitor: silent,
    modulesEmitter: silent,
    networkConnectionManager: network,
    customer: {...silent, currentProfile: undefined, ...members.customer},
    catalog: {...silent, getChannelById: () => undefined, ...members.catalog},
    configuration: {
      playbackRetryDelayInSeconds: 30,
      playbackRetryLimit: 0,
      isLoginSessionRenewEnabled: true,
      ...members.configuration,
    },
  });

  setBoProxy(fake<BOProxy>({reportingManager: undefined}));

  const changes = new EventEmitter<Record<string, void>>();
  // Returns its own unsubscription, as both addListener and useSyncExternalStore require.
  const subscribe = (event: string, listener: () => void) => {
    changes.on(event, listener);
    return () => changes.off(event, listener);
  };
  let route = {key: 'screen', name: 'Screen', params: initialParams};
  let isFocused = true;
  const navigation = {
    goBack: vi.fn(),
    navigate: vi.fn(),
    dispatch: vi.fn(),
    getParent: () => undefined,
    isFocused: () => isFocused,
    addListener: subscribe,
    setParams(params: object) {
      // A new object each time, because useSyncExternalStore compares snapshots by identity and
      // would skip a route changed in place. With {a: 1} at first, setParams({b: 2}) leaves {a: 1,
      // b: 2}.
      route = {...route, params: {...route.params, ...params}};
      changes.notify('params');
    },
  };
  const navigationMembers: object = navigation;
  const navigationProp = fake<NavigationProp<ParamListBase>>(navigationMembers);

  /** The ids that parental control blocks. */
  const locked = new Set<string>();
  const unlockMedia = vi.fn<ParentalControl['unlockMedia']>(async () => true);
  const control = fake<ParentalControl>({
    shouldBeCheckedForPC: () => true,
    // Looks into the set on each call, so a test may add or remove ids after rendering. Absent
    // media is not blocked.
    isMediaBlocked: media => !!media && locked.has(media.id),
    unlockMedia,
  });

  // Made once per setup: a function created during rendering would make React subscribe anew each
  // time.
  const followParams = (listener: () => void) => subscribe('params', listener);
  const Screen = ({children}: {children: ReactNode}) => (
    <NavigationContext value={navigationProp}>
      <NavigationRouteContext value={useSyncExternalStore(followParams, () => route)}>
        <ParentalControlContext value={control}>{children}</ParentalControlContext>
      </NavigationRouteContext>
    </NavigationContext>
  );

  // The document and the clock outlast a single test, so both are put back for the next one.
  onTestFinished(async () => {
    await setInBackground(false);
    vi.useRealTimers();
  });

  return {
    main,
    middleware,
    navigation,
    locked,
    unlockMedia,
    getParams: () => route.params,
    Screen,
    render<Props, Result>(useHook: (props: Props) => Result, props: NoInfer<Props>) {
      const hook = renderHook(useHook, props, {wrap: children => <Screen>{children}</Screen>});
      onTestFinished(hook.unmount);
      return hook;
    },
    /** An event of the player, and all that follows from it. */
    emit: (event: PlayerEvent, payload?: unknown) => act(async () => main.notify(event, payload)),
    setFocused: (focused: boolean) =>
      act(async () => {
        // The flag changes before the event, so that a listener asking isFocused gets the new
        // answer.
        isFocused = focused;
        changes.notify(focused ? 'focus' : 'blur');
      }),
    setOnline: (online: boolean) =>
      act(async () => {
        // As with the focus, the state is set first and told afterwards.
        network.networkConnected = online;
        network.notify(NetworkConnectionEvent[online ? 'NetworkConnected' : 'NetworkDisconnected']);
      }),
  };
}
