/*
 * Decides whether the main menu is drawn, first from the configuration and the state of the
 * middleware, then from its events. Initialization shows the menu; a failed initialization or a
 * logout hides it.
 */
import {useContext} from 'react';
import {useAdaptedState, useEventListener} from '@/foundation/hooks';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {MWEvent} from '@/mw/MWEvent';
import {CheckSubscriptionContext} from './CheckSubscriptionContext';
import {useMiddleware} from './useMiddleware';

/** Whether the main menu is drawn: the bar of big screens or the tabs of phones. */
export const useShouldRenderMenu = (registrationCompleted?: boolean): boolean => {
  const mw = useMiddleware();
  const {visible: isRenewingSubscription} = useContext(CheckSubscriptionContext);
  const {blockedMobileWebApp, isLauncher, enabledRegistrationAppStoreRedirection} = mw.configuration;
  // The strict comparison makes an omitted argument count as registration not completed.
  const isSentToAppStore = registrationCompleted === true && enabledRegistrationAppStoreRedirection;
  const [isShown, setShown] = useAdaptedState(
    isSentToAppStore,
    () =>
      !blockedMobileWebApp && (mw.isInitialized || isLauncher || isRenewingSubscription) && !isSentToAppStore,
    last => last && !isSentToAppStore,
  );

  // On a launcher neither handler changes anything, so the menu outlasts a logout there.
  const hide = () => {
    if (!mw.configuration.isLauncher) setShown(false);
  };
  // A blocked web application starts without the menu, and this check keeps a later initialization
  // from bringing it up.
  const show = () => {
    if (!mw.configuration.isLauncher && !mw.configuration.blockedMobileWebApp) setShown(true);
  };
  useEventListener(MWEvent.initialized, show, mw);
  useEventListener(MWEvent.initializationFailed, hide, mw);
  useEventListener(BackOfficeEvent.loggedOut, hide, mw.bo);
  return isShown;
};
