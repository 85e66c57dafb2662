/*
 * Translates between navigation states and the hash part of an address. Writing walks from the
 * outer navigator down through the active routes and adds segments on the way; reading takes the
 * first segment as the tab and stacks the others above its root screen. Both directions filter
 * parameters by the rules in `linkParams`, so a link neither shows nor sets anything else. Keys
 * derive from names and positions, so the same link gives the same keys again.
 */
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import {WebOnlyRoutes} from '@/components/payments/subscription/addMethod/WebOnlyRoutes';
import {Log} from '@/foundation/core/log';
import {removeLeadingTrailingSlashes} from '@/foundation/core/urls';
import {AppRoutes} from '@/foundation/ui/routes';
import {readLinkParams, writeLinkParams, type Params} from './linkParams';
import {getNavigationPath, splitPath} from './linkQueries';
import {generateRouteKey, linkTag, toStack, type LinkRoute, type LinkState} from './LinkState';
import {getAssetRoute, getReelRoute, hasHomeScreen} from './specialLinks';

/** How much of a navigation state a path carries. */
export enum LinkingMode {
  /**
   * At each level the active route alone.
   */
  ActiveRoute = 'activeRoute',
  /**
   * The screens of a stack, each with its own query; of tabs still just the active one.
   */
  AllRoutes = 'allRoutes',
  /**
   * The innermost navigator on the active branch, its root screen included, with a query on the
   * last screen only.
   */
  LastNavigatorRoutes = 'lastNavigatorRoutes',
}

function writeParams({name, params = {}}: LinkRoute): string {
  const query = writeLinkParams(name, params);
  return query && `?${query}`;
}

/**
 * `before` is what the outer navigators have written, and `tabAbove` the tab around this one. The
 * recursion follows the active route and returns its result directly, so the path ends in the
 * innermost navigator.
 */
function writePath(state: LinkState, mode: LinkingMode, before = '', tabAbove?: string): string {
  const {type, index = 0, routes} = state;
  const hasTabs = type === 'tab' || type === 'drawer';
  let path = before;
  for (const [place, route] of routes.entries()) {
    // Tabs are alternatives, so the ones beside the active tab are left out in every mode. Screens
    // beside the active one in a stack are left out only in `ActiveRoute`.
    if (place !== index && (hasTabs || mode === LinkingMode.ActiveRoute)) continue;
    // A tab and its root screen may share a name: `home` with `home` and `mediaDetail` gives
    // `/home/mediaDetail`, without a second `/home`. In `LastNavigatorRoutes` the segment of the
    // tab is gone, so the root has to be written.
    const repeatsTab = type === 'stack' && place === 0 && route.name === tabAbove;
    if (!repeatsTab || mode === LinkingMode.LastNavigatorRoutes) path += `/${encodeURIComponent(route.name)}`;
    if (place === index && route.state) {
      return writePath(
        route.state,
        mode,
        mode === LinkingMode.LastNavigatorRoutes ? '' : path,
        hasTabs ? route.name : tabAbove,
      );
    }
    // Also reached by a root screen whose name was skipped; its query then lands behind the tab,
    // as in `/settings?orderId=1`.
    if (mode === LinkingMode.AllRoutes || place === routes.length - 1) path += writeParams(route);
  }
  return path;
}

export function getPathFromState(state: LinkState, basePath: string, mode: LinkingMode): string {
  const path = writePath(state, mode);
  return path ? `${basePath}#${path}` : basePath;
}

/**
 * Each name becomes a tab with a stack of one screen of that name. `params` goes to all of these
 * screens, not just to the one at `index`.
 */
export const createRootStateObject = (
  rootRoutes: readonly string[],
  index = 0,
  params?: object,
): LinkState => ({
  index,
  routes: rootRoutes.map(name =>
    createRoot(name, [{name, key: generateRouteKey(name, 'root-screen'), params}]),
  ),
});

const createRoot = (name: string, stack: readonly LinkRoute[]): LinkRoute => ({
  name,
  key: generateRouteKey(name, 'root-navigator'),
  state: toStack(stack),
});

function readSegments(link: string): {name: string; params: Params}[] {
  try {
    // Names are decoded after the split, so decoding cannot add a separator. Empty segments, as
    // from a doubled slash, are dropped.
    return removeLeadingTrailingSlashes(getNavigationPath(link))
      .split('/')
      .map(splitPath)
      .filter(([routePart]) => routePart)
      .map(([routePart, query]) => ({
        name: decodeURIComponent(routePart),
        params: readLinkParams(routePart, query),
      }));
  } catch {
    Log.error(linkTag, 'getStateFromPath: error while parsing navigationPath');
    // One malformed escape discards the whole link, and without segments `getStateFromPath`
    // answers undefined.
    return [];
  }
}

/** One tab with the stack that the path names; none where the initial state is to be shown. */
export function getStateFromPath(
  link: string,
  screens: readonly NavigationScreen[],
  mode: LinkingMode,
  current?: LinkState,
): LinkState | undefined {
  const [root, ...rest] = readSegments(link);
  if (!root) return undefined;
  const record = screens.find(({appRoute}) => appRoute === root.name);
  if (record?.disabled) {
    Log.warn(linkTag, `getStateFromPath: screen for rootRoute: ${root.name} is disabled`);
    return undefined;
  }
  // The later tabs of a screen have names of their own, and the path names both.
  const rootScreen = record?.screenType ?? root.name;
  // The root screen answers to both the tab's name and its screen type; without a record the two
  // are the same.
  const isRoot = (name: string) => name === root.name || name === rootScreen;
  const [only, ...more] = rest;
  // The root's query stands behind the tab, as in `#/settings?orderId=1`, or behind the screen
  // type if that is the only further segment and differs from the tab's name. In other paths the
  // root gets no parameters.
  const rootParams = !only
    ? root.params
    : more.length === 0 && only.name !== root.name && isRoot(only.name)
      ? only.params
      : undefined;
  // The screens now open in this tab. Their parameters complete the link, because an address
  // leaves out what only a screen may hand over.
  const shown =
    mode === LinkingMode.AllRoutes ? [] : current?.routes.find(({name}) => name === root.name)?.state?.routes;
  // The link's parameters are spread last and win: an open `vodCategory` keeps its `parentLabel`
  // but takes `menuSlug` from the link. Positions are counted before root names are filtered out,
  // so the number in a key is the place in the path.
  const above = rest
    .map(({name, params}, place) => ({
      name,
      key: generateRouteKey(name, `screen-${place}`),
      params: {...shown?.find(route => route.name === name)?.params, ...params},
    }))
    .filter(({name}) => !isRoot(name));
  const first = {name: rootScreen, key: generateRouteKey(rootScreen, 'root-screen'), params: rootParams};
  return {index: 0, routes: [createRoot(root.name, [first, ...above])]};
}

/** For the pages that only browsers have, and for the links to an asset or a reel. */
export function getStateFromExternalPath(
  link: string,
  screens: readonly NavigationScreen[],
): LinkState | undefined {
  const [routePart, query] = splitPath(getNavigationPath(link));
  // Such a page stands alone, with no tab or stack around it.
  if (Object.values<string>(WebOnlyRoutes).includes(routePart)) return {routes: [{name: routePart}]};
  const route = getAssetRoute(routePart, query) ?? getReelRoute(routePart, query);
  // The content is stacked above Home, so without a Home screen there is nowhere to put it.
  if (!route || !hasHomeScreen(screens)) return undefined;
  const home = {name: AppRoutes.Home, key: generateRouteKey(AppRoutes.Home, 'root-screen')};
  // The key takes the name from the link, not that of the screen: `#/asset?id=1` opens
  // `mediaDetail` under `asset-route`.
  return {index: 0, routes: [createRoot(AppRoutes.Home, [home, {...route, key: `${routePart}-route`}])]};
}
