import {
  NavigationContainerRefContext,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native';
import {createContext, useContext, useEffect, useState} from 'react';
import {useLazyEffect} from '@/foundation/hooks';

type State = NavigationState | PartialState<NavigationState>;

/** For what the application itself has to say, whatever page is in front. */
export const OutlivesPagesContext = createContext(false);

/** The keys of the routes in front, the outermost first. */
function getPage(state: State | undefined): (string | undefined)[] {
  const route = state?.routes[state.index ?? state.routes.length - 1];
  return route ? [route.key, ...getPage(route.state)] : [];
}

/** A navigator that has just been drawn adds its own routes, and a key where a link gave none. */
const isSamePage = (page: readonly unknown[], other: readonly unknown[]) =>
  page.every((key, depth) => !key || !other[depth] || key === other[depth]);

/** Runs once another page is in front than when the caller appeared, however the viewer got there. */
export function useOnPageLeft(onLeft: () => void): void {
  const container = useContext(NavigationContainerRefContext);
  const isBound = !useContext(OutlivesPagesContext);
  const [page] = useState(() => getPage(container?.getRootState()));
  const [isLeft, setLeft] = useState(false);
  useEffect(() => {
    const compare = () => setLeft(!isSamePage(page, getPage(container?.getRootState())));
    return isBound ? container?.addListener('state', compare) : undefined;
  }, [container, isBound, page]);
  // Not at once: whoever opens a page from a dialog closes that himself.
  useLazyEffect(() => {
    if (isLeft) onLeft();
  }, [isLeft]);
}
