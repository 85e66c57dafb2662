/*
 * Turns the application's error in the context into what the user sees. getErrorPopupProps gives
 * the general popup, or null for DeviceUnregistered and AccountNotActivated, for which a component
 * of their own is drawn instead. While the login is stuck, the general popup can get signing out
 * as a second button.
 */
import {useContext} from 'react';
import {useTranslation} from 'react-i18next';
import {AppContext} from '@/components/app/AppContext';
import {ErrorPopup} from '@/components/kit/popups';
import {
  AccountAlreadyRegisteredPopup,
  AccountAlreadyRegisteredPopupType,
} from '@/components/login/AccountAlreadyRegisteredPopup';
import {useLoginAreaBackPressCapture} from '@/components/login/navigation/useLoginAreaBackPressCapture';
import {ErrorType} from '@/foundation/core/errors';
import {mw} from '@/mw/mw';
import {DeviceRegistrationErrorHandler} from './DeviceRegistrationErrorHandler';
import {getErrorPopupProps} from './errorPopupProps';

/** Drawn before its siblings, so that the device list is asked for the key first. */
function SignOutOnBack() {
  const {logout} = useContext(AppContext);
  useLoginAreaBackPressCapture(() => {
    logout();
    return true;
  });
  return null;
}

/** Says why the application cannot go on, and offers the way out. */
export function AppErrorPopups() {
  const {t} = useTranslation();
  const context = useContext(AppContext);
  const {appError: error} = context;
  // The context is passed whole because it brings forceRelogin, reinitialize and logout, from
  // which the popup's handlers are picked.
  const popup = error && getErrorPopupProps({...context, t, error});
  // A launcher has a second button of its own.
  const signOut = context.isStuck &&
    !popup?.onRetry &&
    mw.isConfigurationInitialized &&
    mw.configuration.isLogoutEnabled && {
      onPositive: popup?.onClose,
      positiveButtonLabel: popup?.buttonLabel,
      onNegative: context.logout,
      negativeButtonLabel: t('common.logout'),
    };
  // signOut is spread after popup, so its two buttons come on top. Where one of its conditions
  // fails there is nothing to spread, and the popup keeps the one button described by onClose and
  // buttonLabel.
  return (
    <>
      <SignOutOnBack />
      {popup && <ErrorPopup {...popup} {...signOut} />}
      {error?.type === ErrorType.DeviceUnregistered && <DeviceRegistrationErrorHandler error={error} logo />}
      {error?.type === ErrorType.AccountNotActivated && (
        <AccountAlreadyRegisteredPopup
          visible
          type={AccountAlreadyRegisteredPopupType.Login}
          emailOrUsername={context.inactiveAccountCredentials?.username ?? ''}
          onClose={context.backToLoginScreenWhenAccountActivationCanceled}
          onTryLoginAgain={context.tryLoginAgain}
        />
      )}
    </>
  );
}
