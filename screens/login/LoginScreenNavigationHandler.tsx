/*
 * Picks the first screen of the login area when it mounts, and renders nothing. The page's address
 * is consulted first: it may ask for a guest login, which needs no navigation, or for
 * registration, which an incomplete account also leads to. Otherwise the choice falls between
 * Welcome and Credentials, unless a link has already opened its own screen. Navigation goes
 * through whenReady, and the flag isAddressSpent outlives the component, so a later mount ignores
 * the address.
 */
import type {NavigationContainerRef, ParamListBase} from '@react-navigation/native';
import {useContext, type RefObject} from 'react';
import {AppContext} from '@/components/app/AppContext';
import {logout} from '@/components/kit/profiles/logout';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {getHashPath, getHashQueryParams, getHashQueryString} from '@/foundation/core/urls';
import {useEffectOnce} from '@/foundation/hooks';
import {isAnyBrowser, isWeb} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';
import {AccountRegistrationType} from '@/packages/brand/current';
import {readLinkParams} from '@/screens/links/linkParams';

const TAG = 'LoginScreenNavigationHandler';

type Navigation = NavigationContainerRef<ParamListBase>;

const {ActivateNewEmail, Credentials, PasswordReset, PasswordResetTriggerScreen, Registration, Welcome} =
  AppRoutes;
/**
 * Registration may be addressed directly or as a screen above Credentials.
 */
const registrationPaths: readonly string[] = [Registration, `${Credentials}/${Registration}`];
const linkedRoutes: readonly string[] = [ActivateNewEmail, PasswordReset, PasswordResetTriggerScreen];

// The address outlives what it has asked for. Followed again, a failing guest login would loop, a guest could never
// reach the login, and who signs out of a registration would land in a new one.
let isAddressSpent = false;

function takeAddress(): {asksForGuest: boolean; asksForRegistration: boolean} {
  // Read before the flag is set. The first call may answer true; a second one answers false twice,
  // whatever the address says.
  const counts = !isAddressSpent && !mw.bo.isLoggedIn;
  isAddressSpent = true;
  return {
    asksForGuest: counts && getHashQueryParams().guestMode === 'true',
    asksForRegistration: counts && isAnyBrowser && registrationPaths.includes(getHashPath()),
  };
}

/** The navigator's code may still be on its way. Answers how to stop waiting. */
function whenReady(navigation: Navigation, open: () => void): () => void {
  // Both are needed: a container may report ready while there is still no root state.
  const isReady = () => navigation.isReady() && navigation.getRootState() !== undefined;
  if (isReady()) {
    open();
    return doNothing;
  }
  const stop = navigation.addListener('state', () => {
    if (!isReady()) return;
    // Stops listening before it opens, since opening navigates, and that state change would call
    // this listener again.
    stop();
    open();
  });
  return stop;
}

interface Props {
  navigationRef: RefObject<Navigation | null>;
  welcomeScreenAvailable: boolean;
}

/** Decides, once, on which screen the login area opens. */
export function LoginScreenNavigationHandler({navigationRef, welcomeScreenAvailable}: Props) {
  const {authError, loginAnonymously} = useContext(AppContext);

  useEffectOnce(() => {
    const navigation = navigationRef.current;
    // Taken before any branch, so the address is spent even when another path is chosen.
    const {asksForGuest, asksForRegistration} = takeAddress();
    // A failed guest login is just logged here; no screen is opened in its place.
    if (asksForGuest) {
      loginAnonymously().catch((error: unknown) => Log.error(TAG, 'Error during anonymous login', error));
      return undefined;
    }
    const mayRegister = mw.configuration.registrationType === AccountRegistrationType.Full;
    if (mayRegister && (asksForRegistration || mw.bo.isLoggedIntoAnIncompleteAccount())) {
      // The address supplies parameters in a browser; elsewhere registration starts with none.
      const params = isAnyBrowser ? readLinkParams(Registration, getHashQueryString()) : {};
      if (navigation) return whenReady(navigation, () => navigation.navigate(Registration, params));
      const reason = new Error(
        ErrorType.UnknownError,
        'Unable to open registration screen, navigation is not ready',
      );
      // With no navigator to show registration, the user is signed out and the reason goes along.
      logout({reason}).catch(doNothing);
      return undefined;
    }
    // Outside the web and without an error, the navigator's own first screen stays.
    if (!navigation || (!isWeb && !authError)) return undefined;
    return whenReady(navigation, () => {
      // Checked inside the callback, as the current route is known once the navigator is ready. A
      // screen that a link opened must not be covered.
      if (linkedRoutes.includes(navigation.getCurrentRoute()?.name ?? '')) return;
      // After a failed sign-in Welcome is skipped, even if it is available, and Credentials opens.
      navigation.navigate(welcomeScreenAvailable && !authError ? Welcome : Credentials, {});
    });
  });
  return null;
}
