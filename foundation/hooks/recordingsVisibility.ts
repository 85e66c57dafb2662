/*
 * Filters navigation routes and screens by whether network recording is possible. A quota event
 * from `mw.pvr` makes the shared hook read the configuration again, and both exported hooks differ
 * only in how they recognise an entry for recordings.
 */
import {useMemo, useState} from 'react';
import {PVREvent} from '@/foundation/domain';
import {AppRoutes} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';
import {useEventListener} from './useEventListener';

/** Leaves out the recordings while network recording is not possible; nothing until the quota is known. */
const useWithoutRecordings = <T>(
  items: readonly T[],
  isForRecordings: (item: T) => boolean,
): readonly T[] => {
  const [hidden, setHidden] = useState(false);
  useEventListener(PVREvent.PVRQuotaChanged, () => setHidden(!mw.configuration.isNPVRPossible), mw.pvr);
  // With nothing to hide, the very array passed in comes back, so its identity is kept.
  return useMemo(
    () => (hidden ? items.filter(item => !isForRecordings(item)) : items),
    [items, hidden, isForRecordings],
  );
};

/** The part before the first "_". */
export const extractRouteName = (name: string): string => name.replace(/_.*$/s, '');

/**
 * Defined outside the hooks so that its identity is stable; a new function per render would defeat
 * the memo above.
 */
const isPvrRoute = ({name}: {name: string}): boolean => extractRouteName(name) === AppRoutes.Pvr;
const isPvrScreen = ({appRoute}: {appRoute?: string}): boolean => appRoute === AppRoutes.Pvr;

export const useFilteredRoutes = <Route extends {name: string}>(routes: readonly Route[]): readonly Route[] =>
  useWithoutRecordings(routes, isPvrRoute);

export const useFilteredScreens = <Screen extends {appRoute?: string}>(
  screens: readonly Screen[],
): readonly Screen[] => useWithoutRecordings(screens, isPvrScreen);
