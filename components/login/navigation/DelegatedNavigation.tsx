import {
  NavigationContext,
  NavigationRouteContext,
  type NavigationProp,
  type ParamListBase,
  type Route,
} from '@react-navigation/native';
import type {ReactNode} from 'react';
import type {NavigationDelegate} from './NavigationDelegate';

interface Props {
  delegate: NavigationDelegate;
  route: Route<string>;
  children?: ReactNode;
}

/** Lets a screen that no navigator draws find a navigation object and a route. */
export const DelegatedNavigation = ({delegate, route, children}: Props) => (
  // The library's type also lists what only its own navigators call.
  <NavigationContext value={delegate as unknown as NavigationProp<ParamListBase>}>
    <NavigationRouteContext value={route}>{children}</NavigationRouteContext>
  </NavigationContext>
);
