import type {FunctionComponent} from 'react';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import type {ScreenProps} from '@/components/navigation/routeParams';
import {getStackRoutesForRootRoute} from '@/components/navigation/stackRoutes';
import {withLayer} from '@/components/screen/withLayer';
import {withScreenData} from '@/components/screen/withScreenData';
import {AppRoutes} from '@/foundation/ui/routes';
import type {RouteEntry} from './RouteEntry';
import {routeTable} from './routeTable';

type RouteComponent = FunctionComponent<Omit<ScreenProps, 'screen'>>;

const entries: Partial<Record<string, RouteEntry>> = routeTable;
const findScreen = (route: string) => (entries[route] ?? routeTable[AppRoutes.Home])();

export const preloadScreen = (route: string): Promise<void> => findScreen(route).preload();

const held = new Map<string, {Screen: ReturnType<RouteEntry>; component: RouteComponent}>();

/** The same for an equal record: what is shown must not start anew when the menu comes late or changes elsewhere. */
function getScreenForRoute(route: string, screen?: NavigationScreen): RouteComponent {
  const key = JSON.stringify([route, screen]);
  // Another configuration may have another screen for the route.
  const Screen = findScreen(route);
  const last = held.get(key);
  if (last?.Screen === Screen) return last.component;
  const component = withScreenData<Omit<ScreenProps, 'screen'>>(withLayer(Screen, route), route, screen);
  held.set(key, {Screen, component});
  return component;
}

export const getRoutesStackForRoute = (
  root: string,
  screens: readonly NavigationScreen[],
): {route: string; component: RouteComponent}[] =>
  getStackRoutesForRootRoute(root, screens).map(route => ({
    route,
    component: getScreenForRoute(
      route,
      screens.find(({appRoute}) => appRoute === route),
    ),
  }));
