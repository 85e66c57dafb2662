/*
 * Tells a screen whether the navigators above it are all in front, and runs a callback when that
 * ends. The parents are collected once for each navigation object, their focus and blur events
 * trigger a new reading, and the answer is always read from the navigators themselves.
 */
import {NavigationContext, type NavigationProp, type ParamListBase} from '@react-navigation/native';
import {useCallback, useContext, useMemo, useSyncExternalStore} from 'react';
import {Log} from '@/foundation/core/log';
import {useChangeEffect} from '@/foundation/hooks';

type Options = {debugName?: string};
type Navigation = NavigationProp<ParamListBase>;

/**
 * Nearest parent first, without the navigation passed in. No navigation or no parent gives an
 * empty list, for which every() is true: such a screen counts as focused.
 */
const getAncestors = (navigation: Navigation | undefined): Navigation[] => {
  const ancestors: Navigation[] = [];
  for (let above = navigation?.getParent(); above; above = above.getParent()) ancestors.push(above);
  return ancestors;
};

/** Whether every navigator above shows the stack of the calling screen, whichever of its screens is in front. */
export const useIsStackFocused = (_options?: Options): boolean => {
  const navigation = useContext(NavigationContext);
  // Kept between renders so that subscribe keeps its identity; a new one would make
  // useSyncExternalStore subscribe again.
  const ancestors = useMemo(() => getAncestors(navigation), [navigation]);
  const subscribe = useCallback(
    (onChange: () => void) => {
      const subscriptions = ancestors.flatMap(above => [
        above.addListener('focus', onChange),
        above.addListener('blur', onChange),
      ]);
      return () => subscriptions.forEach(unsubscribe => unsubscribe());
    },
    [ancestors],
  );
  return useSyncExternalStore(subscribe, () => ancestors.every(above => above.isFocused()));
};

export const useOnStackBlurred = (callback: () => void, options?: Options): void => {
  const isFocused = useIsStackFocused(options);
  useChangeEffect(() => {
    if (isFocused) return;
    if (options?.debugName) Log.debug('useOnStackBlurred', options.debugName);
    callback();
  }, [isFocused]);
};
