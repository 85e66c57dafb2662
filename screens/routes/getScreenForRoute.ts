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

/** Every call makes a new component: a navigator keeps them, or its screens would start anew. */
export const getScreenForRoute = (route: string, screen?: NavigationScreen): RouteComponent =>
  withScreenData<Omit<ScreenProps, 'screen'>>(withLayer(findScreen(route), route), route, screen);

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
