/*
 * Builds a tab navigator in which each screen record is a tab with a stack of its own. The routes
 * of those stacks go to StackTabRouter, which uses them to aim navigations, and to the caller
 * along with the builder's result. returnToRoot works on the live navigation state.
 */
import {useNavigationBuilder} from '@react-navigation/native';
import {useMemo, type ComponentProps} from 'react';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import {getStackRoutesForRootRoute} from '@/components/navigation/stackRoutes';
import {useFunction} from '@/foundation/hooks';
import {getInitialTab} from './getTabScreens';
import {StackTabRouter, type TabStacks} from './routers';
import {Screen} from './Screen';
import {StackNavigator} from './StackNavigator';

type BackButtonRenderer = ComponentProps<typeof StackNavigator>['renderBackButton'];

/** The tab navigator that both device classes draw: a stack for each record, Back leading to the first tab. */
export function useTabs(screens: readonly NavigationScreen[], renderBackButton?: BackButtonRenderer) {
  // The tabs and the map of their stacks come from one memo, so the router cannot look up a tab
  // that is not among the children.
  const {children, stacks} = useMemo(() => {
    // The tab's name and its root screen may differ: `vod_kids` with the screenType `vod` is a tab
    // of its own whose stack starts at `vod`.
    const tabs = screens.map(({appRoute, screenType = appRoute, initialParams}) => ({
      appRoute,
      screenType,
      initialParams,
    }));
    return {
      stacks: new Map(tabs.map(tab => [tab.appRoute, getStackRoutesForRootRoute(tab.screenType, screens)])),
      children: tabs.map(({appRoute, screenType, initialParams}) => (
        <Screen key={appRoute} name={appRoute}>
          {() => <StackNavigator rootRoute={screenType} {...{screens, initialParams, renderBackButton}} />}
        </Screen>
      )),
    };
  }, [screens, renderBackButton]);
  const initialTab = getInitialTab(screens);
  // The stacks and the initial tab are passed as getters, because the router asks for them when it
  // handles an action or a change of routes.
  const builder = useNavigationBuilder(StackTabRouter, {
    children,
    initialRouteName: initialTab,
    backBehavior: 'initialRoute',
    getStacks: useFunction((): TabStacks => stacks),
    getInitialTab: useFunction(() => initialTab),
  });
  const {navigation} = builder;
  /** By the name of its root: a stack that a link has filled has no key to aim at yet. */
  const returnToRoot = () => {
    const {routes, index} = navigation.getState();
    const {name, state} = routes[index] ?? {};
    // A tab that has not been shown may have no state, and one with a single route is at its root
    // already; both are left alone. With `vod` and `details` in the tab `vod_kids`, this navigates
    // to `vod_kids` with the screen `vod`.
    if (name && state && state.routes.length > 1) navigation.navigate(name, {screen: stacks.get(name)?.[0]});
  };
  return {...builder, stacks, initialTab, returnToRoot};
}

export type Tabs = ReturnType<typeof useTabs>;
