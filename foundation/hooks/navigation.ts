import {
  NavigationContext,
  NavigationRouteContext,
  type NavigationProp,
  type ParamListBase,
  type RouteProp,
} from '@react-navigation/native';
import {useContext, useEffect, useRef} from 'react';
import {emptyObject} from '@/foundation/core/functions';
import {useSafeAwait} from './disposal';
import {useOnDisappear} from './screenFocus';
import {useFunction} from './useFunction';

export enum NavigationEvents {
  onNavigationStateChange = 'onNavigationStateChange',
}

/** The navigation object of the enclosing screen; none outside of a navigator. */
export const useNavigation = (): NavigationProp<ParamListBase> | undefined => useContext(NavigationContext);

export const useRoute = (): RouteProp<ParamListBase> | undefined => useContext(NavigationRouteContext);

/** The parameters of the current route; a link may have left any of them out. */
export const useRouteParams = <Params extends object = Record<string, unknown>>(): Partial<Params> =>
  (useRoute()?.params ?? emptyObject) as Partial<Params>;

type NavigatorState = {key: string; index: number};

/** Tells whether the navigation that brought the screen into view went back within its navigator. */
export const useIsNavigationGoBackTriggered = (): (() => Promise<boolean>) => {
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const wentBack = useRef(false);
  const lastState = useRef<NavigatorState | undefined>(navigation?.getState());

  useEffect(
    () =>
      navigation?.addListener('state', ({data: {state}}) => {
        if (!state) return;
        const {key, index} = lastState.current ?? {key: undefined, index: 0};
        wentBack.current = state.key === key && state.index < index;
        lastState.current = state;
      }),
    [navigation],
  );
  useOnDisappear(() => {
    wentBack.current = false;
  });
  // A change that is being delivered right now counts as well.
  return useFunction(() => safeAwait(Promise.resolve().then(() => wentBack.current)));
};
