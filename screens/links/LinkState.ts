export type LinkRoute = {key?: string; name: string; params?: object | undefined; state?: LinkState};

/** A navigation state as links know it; the navigators fill in the rest. */
export type LinkState = {type?: string; key?: string; index?: number; routes: readonly LinkRoute[]};

export const linkTag = 'useLinking';

export const generateRouteKey = (name: string, tag: string): string => `${name}-${tag}`;

export const getActiveRoute = (state: LinkState | undefined): LinkRoute | undefined =>
  state?.routes[state.index ?? 0];

/** The screen in front. */
export function getLeafRoute(state: LinkState | undefined): LinkRoute | undefined {
  const route = getActiveRoute(state);
  return (route?.state && getLeafRoute(route.state)) ?? route;
}

export const toStack = (routes: readonly LinkRoute[]): LinkState => ({
  type: 'stack',
  index: routes.length - 1,
  routes,
});

/** That tab in front; the others stay as they are. */
export const withActiveTab = (tab: LinkRoute, current?: LinkState): LinkState => ({
  type: 'tab',
  index: 0,
  routes: [tab, ...(current?.routes.filter(({name}) => name !== tab.name) ?? [])],
});
