/*
 * Drives the navigation hooks with a fake screen from `makeScreen`, whose `focus`, `blur` and
 * `changeState` play the part of the navigator, while `wrap` puts the hook inside it. Several
 * hooks are also rendered without a wrap, to fix what they do outside of a navigator. The last
 * test leaves screens aside and filters routes and screens by whether recordings are possible.
 */
import {NavigationRouteContext} from '@react-navigation/native';
import {act, type ReactNode} from 'react';
import {describe, expect, it, vi} from 'vitest';
import {PVREvent} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {AppRoutes} from '@/foundation/ui/routes';
import {installMw} from '@/testing/installMw';
import {
  extractRouteName,
  useFilteredRoutes,
  useFilteredScreens,
  useFocusOnAppear,
  useIsNavigationGoBackTriggered,
  useIsScreenFocused,
  useOnAppear,
  useOnNavigationDidFocus,
} from '.';
import {FocusParentUtilityContext} from './focusParentUtility';
import {useRouteParams} from './navigation';
import {OffScreenView} from './OffScreenView';
import {makeScreen} from './testing/makeScreen';
import {modes, renderHook} from './testing/renderHook';

describe.each(modes)('$mode', ({strict}) => {
  it('tells the component when it comes into view and leaves it', () => {
    const log: string[] = [];
    const use = () =>
      useOnAppear(
        () => log.push('appear'),
        blurred => log.push(`disappear ${blurred}`),
      );
    const {focus, blur, wrap} = makeScreen(false);
    const hook = renderHook(use, null, {strict, wrap});
    expect([log, hook.current.current]).toEqual([[], false]);
    focus();
    blur();
    focus();
    hook.unmount();
    // The argument tells the two ways of leaving apart: true for a blur, false for an unmount
    // while still in view.
    expect(log).toEqual(['appear', 'disappear true', 'appear', 'disappear false']);

    // Emptied in place, because the callbacks push to this same array.
    log.length = 0;
    const outside = renderHook(use, null, {strict});
    // Outside of a navigator the component counts as in view from the start. Strict mode may add
    // earlier entries by mounting twice, so just the end of the log is compared.
    expect(log.at(-1)).toBe('appear');
    outside.unmount();
    expect(log.slice(-2)).toEqual(['appear', 'disappear false']);
  });

  it('tells whether the navigator went back', async () => {
    const {changeState, blur, wrap} = makeScreen();
    const hook = renderHook(() => useIsNavigationGoBackTriggered(), null, {strict, wrap});
    changeState('stack', 2);
    expect(await hook.current()).toBe(false);
    // The question is asked before the state changes. The hook reads its flag one microtask later,
    // so the step from index 2 to 1 still counts.
    const answer = hook.current();
    changeState('stack', 1);
    expect(await answer).toBe(true);
    // The index falls from 1 to 0, but under another key, and a switch to another navigator is no
    // way back.
    changeState('tabs', 0);
    expect(await hook.current()).toBe(false);
    changeState('tabs', 3);
    // Going from 3 to 0 under the same key sets the flag; the blur must then reset it, or the next
    // visit would start with an old answer.
    changeState('tabs', 0);
    blur();
    expect(await hook.current()).toBe(false);
  });
});

it('gives the flags of a screen', () => {
  const outside = renderHook(() => useIsScreenFocused(), null);
  expect(outside.current).toEqual({
    isScreenFocused: false,
    inFocusedNavigationContext: true,
    inNavigationContext: false,
    isScreenBlurred: false,
    inBlurredNavigationContext: false,
    renderedOffScreen: false,
  });
  const {blur, wrap} = makeScreen();
  const hook = renderHook(() => useIsScreenFocused(), null, {
    wrap: children => wrap(<OffScreenView rendersOffScreen>{children}</OffScreenView>),
  });
  expect(hook.current).toMatchObject({isScreenFocused: true, isScreenBlurred: false});
  blur();
  // The screen itself is blurred, but content that renders off screen is still treated as being in
  // a focused context.
  expect(hook.current).toMatchObject({
    isScreenBlurred: true,
    inBlurredNavigationContext: false,
    inFocusedNavigationContext: true,
    renderedOffScreen: true,
  });
});

it('runs a callback with each focus and moves the focus into its parent', () => {
  const [callback, focusParent] = [vi.fn(), vi.fn()];
  const {focus, blur, wrap} = makeScreen();
  const hook = renderHook(
    (onFocus: () => void) => {
      useOnNavigationDidFocus(onFocus);
      useFocusOnAppear();
    },
    callback,
    {
      wrap: children =>
        wrap(<FocusParentUtilityContext value={{focus: focusParent}}>{children}</FocusParentUtilityContext>),
    },
  );
  blur();
  focus();
  expect([callback.mock.calls.length, focusParent.mock.calls.length]).toEqual([2, 2]);
  const next = vi.fn();
  hook.rerender(next);
  // A changed callback runs at once while the screen is in focus, so callers who want one run per
  // focus must pass a stable function.
  expect(next).toHaveBeenCalledTimes(1);
  // With neither a screen nor a focus parent around it, the hook must simply not throw.
  renderHook(() => useFocusOnAppear(), null);
});

it('reads the parameters of the route', () => {
  const route = {key: 'k', name: 'Reel', params: {id: 5}};
  const wrap = (children: ReactNode) => (
    <NavigationRouteContext value={route}>{children}</NavigationRouteContext>
  );
  expect(renderHook(() => useRouteParams<{id: number}>().id, null, {wrap}).current).toBe(5);
  expect(renderHook(() => useRouteParams(), null).current).toEqual({});
});

it('hides the recordings while they are not possible', () => {
  const pvr = new EventEmitter();
  // The name carries a suffix, so the filter has to compare the part before the first underscore.
  const routes = [{name: `${AppRoutes.Pvr}_1_2`}, {name: AppRoutes.Home}];
  const screens = [{appRoute: AppRoutes.Pvr}, {appRoute: AppRoutes.Home}];
  installMw({pvr, configuration: {isNPVRPossible: false}});
  const hook = renderHook(() => [useFilteredRoutes(routes), useFilteredScreens(screens)], null);
  // Both lists are still whole here; the configuration takes effect with the quota event below.
  expect(hook.current).toEqual([routes, screens]);
  act(() => pvr.notify(PVREvent.PVRQuotaChanged));
  expect(hook.current).toEqual([[routes[1]], [screens[1]]]);
  installMw({pvr, configuration: {isNPVRPossible: true}});
  act(() => pvr.notify(PVREvent.PVRQuotaChanged));
  // When nothing is filtered out the same array comes back, which spares dependants a needless
  // change.
  expect(hook.current[0]).toBe(routes);
  expect(['a_b_c', 'abc'].map(extractRouteName)).toEqual(['a', 'abc']);
});
