/*
 * Turns a link into a navigation state, or into a word saying that it must wait or leads nowhere.
 * resolveLink first tries the operator's special links; a page address that isn't one of them goes
 * on to resolveAddress, which checks it against the application state, the tabs and the path
 * rules. What passes is merged into the current stacks by mergeIntoCurrent, which getInitialState
 * also uses for its fallback. Nothing is stored or navigated here: the caller applies the result.
 */
import {AppState} from '@/components/app/AppState';
import {isPinProtected} from '@/components/navigation/isPinProtected';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import {getStackTail} from '@/components/navigation/stackRoutes';
import {WebOnlyRoutes} from '@/components/payments/subscription/addMethod/WebOnlyRoutes';
import {Log} from '@/foundation/core/log';
import {AppRoutes} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';
import {isBackFromBank} from '@/mw/payment/return/isBackFromBank';
import {AccountRegistrationType} from '@/packages/brand/current';
import {getInitialTab} from '@/screens/navigation/getTabScreens';
import {getAddressOf} from './getAddressOf';
import {getStateFromPath as getStateFromHashPath, LinkingMode} from './hashPath';
import {needsMemory} from './linkParams';
import {getNavigationPath, splitPath} from './linkQueries';
import {getActiveRoute, linkTag, toStack, withActiveTab, type LinkRoute, type LinkState} from './LinkState';
import {adjustInitialPathToMode, validatePath} from './pathRules';
import {getStateFromPath, shouldHandleUrl} from './specialLinks';

interface LinkSituation {
  appState: AppState;
  screens: readonly NavigationScreen[];
  /** None while the navigator has yet to start. */
  current?: LinkState | undefined;
  /** The link is the page's own address, which may name any screen. */
  isPageAddress: boolean;
}

/** "later": in another state of the application. "never": the link leads nowhere. */
type Resolution = LinkState | 'later' | 'never';

/**
 * In this mode adjustInitialPathToMode cuts a path of three or more segments to its root and last
 * screen.
 */
const mode = LinkingMode.ActiveRoute;
const loginRoots: string[] = [AppRoutes.Credentials, AppRoutes.Welcome, AppRoutes.Registration];
const resetTrigger: string = WebOnlyRoutes.PasswordResetTrigger;

/** Keeps the screens that are already there: the browser's Back returns to one instead of building it anew. */
function mergeIntoCurrent(tab: LinkRoute, {current, screens}: LinkSituation): LinkState {
  const shownTab = current?.routes.find(({name}) => name === tab.name);
  const shown = shownTab?.state?.routes;
  const linked = tab.state?.routes ?? [];
  const anew = linked.filter(({name}) => !needsMemory(name));
  // With no stack to keep, the linked one is taken, less the screens that need memory.
  if (!shownTab || !shown) return withActiveTab({...tab, state: toStack(anew)}, current);
  // Two stacks count as the same when they give the same address, so parameters that the address
  // leaves out don't matter.
  const addressOf = (stack: readonly LinkRoute[]) =>
    getAddressOf(withActiveTab({...tab, state: toStack(stack)}), screens);
  const wanted = addressOf(linked);
  // The longest run from the bottom with the wanted address wins. With home, mediaDetail and
  // mediaPlayer shown, a link to that mediaDetail keeps the first two and drops the player.
  const known = shown
    .map((_, place) => shown.slice(0, place + 1))
    .filter(stack => addressOf(stack) === wanted)
    .pop();
  const pushed = anew.slice(1).map(({name, params}) => ({name, params}));
  // A shown screen with the name of a pushed one gives way, so a link to another title replaces
  // the open mediaDetail instead of piling up a second.
  const below = shown.filter(({name}) => !pushed.some(route => route.name === name));
  // For a link to the tab alone: its first screen stays with its key and takes the link's
  // parameters.
  const root = shown.slice(0, 1).map(route => ({...route, params: linked[0]?.params}));
  const stack = known ?? (pushed.length > 0 ? [...below, ...pushed] : root);
  return withActiveTab({...shownTab, params: undefined, state: toStack(stack)}, current);
}

/** The first screen of the menu, for a link that leads nowhere. */
export function getInitialState(situation: LinkSituation): LinkState {
  // The tab goes by its appRoute, but its stack begins with the screenType, which may differ;
  // without a matching screen the name serves for both.
  const name = getInitialTab(situation.screens);
  const root = situation.screens.find(({appRoute}) => appRoute === name)?.screenType ?? name;
  return mergeIntoCurrent({name, state: toStack([{name: root}])}, situation);
}

/**
 * The application state is judged before the path, so a link that must wait is "later" even if its
 * path would turn out to be unsupported.
 */
function resolveAddress(link: string, situation: LinkSituation): Resolution {
  const {appState, screens, current} = situation;
  const [routePart] = splitPath(getNavigationPath(link));
  const segments = routePart.split('/');
  const [root = ''] = segments;
  const isReturn = isBackFromBank(link);
  const isOfLogin = loginRoots.includes(root);
  const hasTab = screens.some(({appRoute}) => appRoute === root);

  if (appState === AppState.LoginScreen) {
    if (!isOfLogin) return 'later';
    // The login area picks its first screen itself.
    if (!current && !isReturn && !segments.includes(AppRoutes.PasswordResetTriggerScreen)) return 'never';
    const mayRegister = mw.configuration.registrationType === AccountRegistrationType.Full;
    if (segments.includes(AppRoutes.Registration) && !mayRegister) return 'never';
  } else if (appState !== AppState.Ready && !(hasTab && (isReturn || current))) return 'later';

  const screenTypes = screens.map(({screenType}) => screenType);
  // With both lists empty, validatePath lets the root and its stack tail decide.
  if (!hasTab || !validatePath(link, new Set(), [], route => getStackTail(route, screenTypes))) {
    Log.warn(linkTag, 'getStateFromPath: unsupported path');
    return 'never';
  }
  // What asks for the PIN is opened by the settings, which do the asking.
  const isBarred = !isReturn && segments.some(isPinProtected);
  // A barred path is cut to its tab, and its query goes too: "#/settings/x?y=1" becomes
  // "#/settings".
  const path = isBarred ? `#/${root}` : adjustInitialPathToMode(link, mode, []);
  const tab = getActiveRoute(getStateFromHashPath(path, screens, mode));
  return tab ? mergeIntoCurrent(tab, situation) : 'never';
}

/** Where a link leads in this state of the application. */
export function resolveLink(link: string, situation: LinkSituation): Resolution {
  const {appState, screens, current, isPageAddress} = situation;
  const [routePart] = splitPath(getNavigationPath(link));
  if (!routePart) return 'never';
  const isDue = shouldHandleUrl(link, appState);
  // Special links come first, since their names are not the tab roots that resolveAddress expects.
  const special = isDue ? getStateFromPath(link, screens, current) : undefined;
  if (special) return special;
  // On a device, a link that was examined and isn't special is dropped; one that isn't due has not
  // been examined yet and waits.
  if (!isPageAddress) return isDue ? 'never' : 'later';
  // The trigger's address is a single segment; rewritten under Credentials it passes the login
  // check and opens above that screen.
  const isTrigger = routePart === resetTrigger;
  return resolveAddress(
    isTrigger ? `#/${AppRoutes.Credentials}/${AppRoutes.PasswordResetTriggerScreen}` : link,
    situation,
  );
}
