/*
 * Recognises the links that the operator hands out and builds a navigation state for them. The
 * functions that make a route look for one route name and answer undefined for another, so
 * getStateFromPath can try them in turn. A screen from a letter stands alone in its tab, while a
 * title or a reel is put above Home. shouldHandleUrl tells in which application states such a link
 * is due; getStateFromPath doesn't check this itself, so callers ask first.
 */
import {AppState} from '@/components/app/AppState';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import {Log} from '@/foundation/core/log';
import {getURLSearchParams} from '@/foundation/core/urls';
import {MediaType} from '@/foundation/domain';
import {AppRoutes} from '@/foundation/ui/routes';
import {getNavigationPath, splitPath} from './linkQueries';
import {generateRouteKey, linkTag, toStack, withActiveTab, type LinkRoute, type LinkState} from './LinkState';

export const universalLinkingProtocol = 'https://';
export const assetRouteName = 'asset';
export const reelRouteName = 'reel';
export const emailChangeRouteName = 'email-change';
export const passwordResetRouteName = 'password-reset';

/**
 * Without an id there is no title to open, so "asset?id=" gives undefined. A missing or empty type
 * becomes MediaType.Title.
 */
export function getAssetRoute(routePart: string, query: string): LinkRoute | undefined {
  const {id, type} = getURLSearchParams(query);
  if (routePart !== assetRouteName || !id) return undefined;
  return {
    name: AppRoutes.MediaDetail,
    params: {mediaId: id, mediaType: type || MediaType.Title, contentLocation: ''},
  };
}

export function getReelRoute(routePart: string, query: string): LinkRoute | undefined {
  const {id} = getURLSearchParams(query);
  return routePart === reelRouteName && id ? {name: AppRoutes.Reel, params: {id}} : undefined;
}

export function getActivateNewEmailRoute(routePart: string, query: string): LinkRoute | undefined {
  const {token} = getURLSearchParams(query);
  return routePart === emailChangeRouteName && token
    ? {name: AppRoutes.ActivateNewEmail, params: {token}}
    : undefined;
}

/**
 * Unlike the change of e-mail, this asks for no token and puts none into the route's parameters.
 */
export const getPasswordResetRoute = (routePart: string): LinkRoute | undefined =>
  routePart === passwordResetRouteName ? {name: AppRoutes.PasswordReset, params: {}} : undefined;

/**
 * Content with an "id" key whatever its value, where getAssetRoute needs one that isn't empty.
 */
export const isAssetRoute = (link: string): boolean => {
  const [routePart, query] = splitPath(getNavigationPath(link));
  return routePart === assetRouteName && 'id' in getURLSearchParams(query);
};

/**
 * The comparison is strict: a Home screen that is absent, or whose disabled flag is undefined,
 * doesn't count.
 */
export const hasHomeScreen = (screens: readonly NavigationScreen[]): boolean =>
  screens.find(({screenType}) => screenType === String(AppRoutes.Home))?.disabled === false;

/** The links in the operator's letters are also for those who are not signed in. */
export function shouldHandleUrl(link: string | undefined, appState: AppState): boolean {
  const [routePart] = splitPath(getNavigationPath(link ?? ''));
  const isOfLetter = routePart === emailChangeRouteName || routePart === passwordResetRouteName;
  return appState === AppState.Ready || (isOfLetter && appState === AppState.LoginScreen);
}

/**
 * The first route also names the tab, hence the type that demands at least one. An asset gives the
 * tab Home with the stack Home, MediaDetail.
 */
function toState(stack: readonly [LinkRoute, ...LinkRoute[]], current: LinkState | undefined): LinkState {
  const [{name}] = stack;
  Log.info(linkTag, 'getStateFromPath: state for', ...stack.map(route => route.name));
  const state = toStack(stack.map(route => ({...route, key: generateRouteKey(route.name, 'screen')})));
  return withActiveTab({name, key: generateRouteKey(name, 'stack-navigator-route'), state}, current);
}

/** The state for a link that the operator hands out; none for any other. */
export function getStateFromPath(
  link: string,
  screens: readonly NavigationScreen[],
  current?: LinkState,
): LinkState | undefined {
  const [routePart, query] = splitPath(getNavigationPath(link));
  const ofLetter = getActivateNewEmailRoute(routePart, query) ?? getPasswordResetRoute(routePart);
  if (ofLetter) return toState([ofLetter], current);
  const aboveHome = getAssetRoute(routePart, query) ?? getReelRoute(routePart, query);
  if (!aboveHome) return undefined;
  // The letters were answered above and so don't depend on Home. Without it a title or reel gets
  // no state, and the caller decides what follows.
  if (hasHomeScreen(screens)) return toState([{name: AppRoutes.Home}, aboveHome], current);
  Log.warn(linkTag, 'getStateFromPath: home screen not available');
  return undefined;
}
