import {useContext, useState} from 'react';
import {useEventListener} from '@/foundation/hooks';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {MWEvent} from '@/mw/MWEvent';
import {CheckSubscriptionContext} from './CheckSubscriptionContext';
import {useMiddleware} from './useMiddleware';

/** Whether the main menu is drawn: the bar of big screens or the tabs of phones. */
export const useShouldRenderMenu = (registrationCompleted?: boolean): boolean => {
  const mw = useMiddleware();
  const {visible: isRenewingSubscription} = useContext(CheckSubscriptionContext);
  const {blockedMobileWebApp, isLauncher, enabledRegistrationAppStoreRedirection} = mw.configuration;
  const isSentToAppStore = registrationCompleted === true && enabledRegistrationAppStoreRedirection;
  const [isShown, setShown] = useState(
    () =>
      !blockedMobileWebApp && (mw.isInitialized || isLauncher || isRenewingSubscription) && !isSentToAppStore,
  );
  const [wasSentToAppStore, setWasSentToAppStore] = useState(isSentToAppStore);
  if (isSentToAppStore !== wasSentToAppStore) {
    setWasSentToAppStore(isSentToAppStore);
    if (isSentToAppStore) setShown(false);
  }

  const hide = () => {
    if (!mw.configuration.isLauncher) setShown(false);
  };
  const show = () => {
    if (!mw.configuration.isLauncher && !mw.configuration.blockedMobileWebApp) setShown(true);
  };
  useEventListener(MWEvent.initialized, show, mw);
  useEventListener(MWEvent.initializationFailed, hide, mw);
  useEventListener(BackOfficeEvent.loggedOut, hide, mw.bo);
  return isShown;
};
