/*
 * Rebuilds a navigation state as its front tab alone, strips the parameters that equal the tab's
 * `initialParams`, and lets `getPathFromState` write the result.
 */
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import {getPathFromState, LinkingMode} from './hashPath';
import {getActiveRoute, toStack, withActiveTab, type LinkState} from './LinkState';

/** "#/tab/screen?…" for the screen in front, without what its tab gives it anyway. */
export function getAddressOf(state: LinkState, screens: readonly NavigationScreen[]): string {
  const tab = getActiveRoute(state);
  if (!tab) return '';
  const record = screens.find(({appRoute}) => appRoute === tab.name);
  // Values are compared with `!==`, so an equal but separate object still counts as different.
  const given = new Map(Object.entries(record?.initialParams ?? {}));
  // A tab that has no state yet is treated as showing just its root screen.
  const routes = (tab.state?.routes ?? [{name: record?.screenType ?? tab.name}]).map(
    ({name, params = {}}) => ({
      name,
      params: Object.fromEntries(Object.entries(params).filter(([key, value]) => value !== given.get(key))),
    }),
  );
  // `toStack` makes the last route the active one, so a tab `home` with `mediaDetail` on top ends
  // in `#/home/mediaDetail?mediaId=5`.
  return getPathFromState(
    withActiveTab({name: tab.name, state: toStack(routes)}),
    '',
    LinkingMode.ActiveRoute,
  );
}
