import {
  StackRouter,
  TabRouter,
  type CommonActions,
  type ParamListBase,
  type Router,
  type StackNavigationState,
  type StackRouterOptions,
  type TabNavigationState,
  type TabRouterOptions,
} from '@react-navigation/native';

/** The library's type of a reset does not fit its own builder under our compiler's rule for optional members. */
type Action = Exclude<CommonActions.Action, {type: 'RESET'}>;
type StackRouting = Router<StackNavigationState<ParamListBase>, Action>;
type TabRouting = Router<TabNavigationState<ParamListBase>, Action>;
type Navigate = Extract<CommonActions.Action, {type: 'NAVIGATE'}>;

/** The routes of each tab's stack, its root first, by the name of the tab. */
export type TabStacks = ReadonlyMap<string, readonly string[]>;

/** Navigating to a route that is already in the stack goes back to it; only `push` makes a second one. */
export function ReturningStackRouter(options: StackRouterOptions): StackRouting {
  const router = StackRouter(options) as StackRouting;
  return {
    ...router,
    getStateForAction: (state, action, config) =>
      router.getStateForAction(
        state,
        action.type === 'NAVIGATE' ? {...action, payload: {...action.payload, pop: true}} : action,
        config,
      ),
  };
}

function aimAtStack(action: Navigate, stacks: TabStacks, currentTab: string | undefined): Navigate {
  const {name, params} = action.payload;
  const root = stacks.get(name)?.[0];
  if (root !== undefined) {
    const isForRoot = params && Object.keys(params).length > 0 && !('screen' in params);
    return isForRoot ? {...action, payload: {name, params: {screen: root, params}}} : action;
  }
  const tab = [currentTab ?? '', ...stacks.keys()].find(candidate => stacks.get(candidate)?.includes(name));
  return tab ? {...action, payload: {name: tab, params: {screen: name, params, initial: false}}} : action;
}

type StackTabRouterOptions = TabRouterOptions & {getStacks: () => TabStacks; getInitialTab: () => string};

/**
 * Tabs that each hold a stack. Parameters sent to a tab reach the root of its stack, and a route that is no tab
 * opens in one that holds it, also if that has never been shown. When another menu takes the current tab away, the
 * initial one follows.
 */
export function StackTabRouter({getStacks, getInitialTab, ...options}: StackTabRouterOptions): TabRouting {
  const router = TabRouter(options) as TabRouting;
  return {
    ...router,
    getStateForRouteNamesChange: (state, config) => {
      const next = router.getStateForRouteNamesChange(state, config);
      const isLost = !config.routeNames.includes(state.routes[state.index]?.name ?? '');
      const initial = isLost && next.routes.find(({name}) => name === getInitialTab());
      return initial ? router.getStateForRouteFocus(next, initial.key) : next;
    },
    getStateForAction: (state, action, config) =>
      router.getStateForAction(
        state,
        action.type === 'NAVIGATE'
          ? aimAtStack(action, getStacks(), state.routes[state.index]?.name)
          : action,
        config,
      ),
  };
}
