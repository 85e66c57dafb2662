/*
 * Connects the inbox of links, the navigation container and the page's address. The first render
 * resolves the held link for the initial state; later links come with the inbox's "arrived" event
 * and reset the root. State changes flow the other way, through onStateChange into the address,
 * and isArrival tells the writer whether to treat the state as a beginning or as a step of the
 * user. A link that resolves to "later" is not settled, so that it can be tried again.
 */
import type {NavigationState, PartialState} from '@react-navigation/native';
import {useRef, useState} from 'react';
import {AppState} from '@/components/app/AppState';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import {Log} from '@/foundation/core/log';
import {getHashPath} from '@/foundation/core/urls';
import {testAutomationFeatures} from '@/foundation/environment';
import {useEffectOnce, useEventListener, useFunction} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';
import {pageAddress} from '@/platform/pageAddress';
import type {NavigationRef} from '@/screens/navigation/NavigationRef';
import {isUniversalLinkingEnabled, type LinkInbox} from './LinkInbox';
import {getLeafRoute, linkTag, type LinkState} from './LinkState';
import {clearPageAddress, writePageAddress} from './pageAddressWriter';
import {getInitialState, resolveLink} from './resolveLink';

interface Options {
  inbox: LinkInbox;
  appState: AppState;
  navigationRef: NavigationRef;
  screens: readonly NavigationScreen[];
}

/** The library's type of a partial state differs from a link's only in what is read-only and optional. */
const toInitialState = (state: LinkState) => state as PartialState<NavigationState>;

/** For one navigation container: begins it where a waiting link leads, follows later ones, keeps the page's address. */
export function useLinking({inbox, appState, navigationRef, screens}: Options) {
  const isPageAddress = mw.configuration.webDeepLinkingEnabled;
  const isEnabled = isPageAddress || isUniversalLinkingEnabled;
  // With linking switched off, a held return link is still resolved; with nothing held the answer
  // is "never".
  const resolve = (current?: LinkState) =>
    inbox.held && (isEnabled || inbox.held.isReturn)
      ? resolveLink(inbox.held.link, {appState, screens, current, isPageAddress})
      : 'never';
  // Resolved in the initializer of the state, so later renders don't look at the inbox again for
  // it.
  const [first] = useState(() => resolve());
  const isArrival = useRef(true);

  const onStateChange = useFunction(() => {
    const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
    if (!isPageAddress || !state) return;
    // A link that waits for the sign-in stays in the address, and so survives a reload.
    const isWaiting = inbox.held && appState === AppState.LoginScreen;
    // Registration is the exception: it goes into the address even while a link waits.
    if (isWaiting && getLeafRoute(state)?.name !== String(AppRoutes.Registration)) return;
    writePageAddress(state, screens, isArrival.current);
    // Cleared after the write, so that the next change to another screen adds a history entry
    // instead of replacing one.
    isArrival.current = false;
  });

  useEffectOnce(() => {
    if (first !== 'later') inbox.settle();
    if (!isEnabled && pageAddress && getHashPath(pageAddress.read())) {
      Log.warn(linkTag, 'The hash path is not supported');
      clearPageAddress();
    }
    // Writes the address of the starting state. If the navigator isn't ready, nothing is written
    // and isArrival stays true for the next change.
    onStateChange();
  });

  const follow = () => {
    if (!isEnabled || !navigationRef.isReady()) return;
    const current = navigationRef.getRootState();
    const resolution = resolve(current);
    if (resolution === 'later') return;
    inbox.settle(appState === AppState.LoginScreen);
    // Set before resetRoot, because the state change that follows writes the address and reads
    // this flag.
    isArrival.current = true;
    // A link that leads nowhere opens the first screen of the menu, merged into the current
    // stacks.
    const state =
      resolution === 'never' ? getInitialState({appState, screens, current, isPageAddress}) : resolution;
    navigationRef.resetRoot(toInitialState(state));
  };
  useEventListener('arrived', follow, inbox);

  // Test automation reaches screens this way on devices that follow no links.
  const followLink = useFunction((link: string) => {
    const state = resolveLink(link, {
      appState,
      screens,
      current: navigationRef.getRootState(),
      isPageAddress: true,
    });
    // A link that must wait or leads nowhere leaves the shown screen as it is.
    if (typeof state !== 'string') navigationRef.resetRoot(toInitialState(state));
  });
  useEffectOnce(() => {
    if (testAutomationFeatures.exposeMiddleware) Object.assign(globalThis, {followLink});
  });

  // Both words give undefined, which leaves the first screen to the navigator.
  return {initialState: typeof first === 'string' ? undefined : toInitialState(first), onStateChange};
}
