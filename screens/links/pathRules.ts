/*
 * Judges and rewrites link paths before they become navigation state. validatePath answers whether
 * a path may be followed, and adjustInitialPathToMode shortens one to its root and last screen.
 * appendKnownVarsValues works on whole addresses, so that the switches set in one survive in the
 * next.
 */
import {Log} from '@/foundation/core/log';
import {appendOptionsToUrl, getHashQueryParameters} from '@/foundation/core/urls';
import {knownVars} from '@/foundation/environment';
import {extractRouteName} from '@/foundation/hooks/recordingsVisibility';
import {AppRoutes} from '@/foundation/ui/routes';
import {LinkingMode} from './hashPath';
import {getNavigationPath, splitPath} from './linkQueries';
import {linkTag} from './LinkState';

/** Whether the path may be followed: it is accepted, allowed, or names a root and routes of its stack. */
export function validatePath(
  path: string,
  accepted: ReadonlySet<string>,
  allowed: readonly string[],
  getTail: (root: string) => readonly string[],
): boolean {
  // Tested on the whole link and before the accepted set, so being accepted doesn't help such a
  // path.
  if (path.includes(AppRoutes.SettingsRegisteredDevices)) {
    Log.warn(linkTag, 'validatePath: route with not serializable params');
    return false;
  }
  const navigationPath = getNavigationPath(path);
  if (accepted.has(path) || !navigationPath) return true;
  const [routePart] = splitPath(navigationPath);
  // A list that isn't empty decides alone; the root and its stack are then not looked at.
  if (allowed.length > 0) return allowed.includes(routePart);
  const [tab = '', ...rest] = routePart.split('/');
  const root = extractRouteName(tab);
  return (
    Object.values<string>(AppRoutes).includes(root) &&
    rest.every(route => route === root || getTail(root).includes(route))
  );
}

/** They set the application up, whatever screen it shows. */
const lastingNames: readonly string[] = [...Object.values(knownVars), 'language'];

/** Carries the switches of the source's address over to the target. */
export function appendKnownVarsValues(target: string, source: string): string {
  // A switch that the target already names keeps the target's value.
  const present = getHashQueryParameters(target);
  const lasting = Object.entries(getHashQueryParameters(source)).filter(
    ([name]) => lastingNames.includes(name) && !(name in present),
  );
  if (lasting.length === 0) return target;
  // A target without a hash route gets "#/" first, so that the switches have a hash to go into.
  return appendOptionsToUrl(target.includes('#/') ? target : `${target}#/`, Object.fromEntries(lasting));
}

export function adjustInitialPathToMode(
  path: string,
  mode: LinkingMode,
  keptWhole: readonly string[],
): string {
  const [routePart, query] = splitPath(getNavigationPath(path));
  const segments = routePart.split('/');
  if (mode === LinkingMode.AllRoutes || keptWhole.includes(routePart) || segments.length <= 2) return path;
  // The screens in between are dropped: "#/home/a/b?id=1" becomes "#/home/b?id=1".
  return `#/${segments[0]}/${segments[segments.length - 1]}${query && `?${query}`}`;
}
