import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {useErrorPopup} from '@/components/kit/popups';
import {logout} from '@/components/kit/profiles/logout';
import {isUnavailabilityErrorType, toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useDisposable, useFunction, useNavigation, useSafeAwait} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import type {ConsentsStates} from '@/mw/backOffice/BackOffice';
import {mw} from '@/mw/mw';

const TAG = 'RegistrationScreen';

/** The ways out of a registration: finishing it, leaving it, and the error whose popup leaves it. */
export function useRegistrationExits() {
  const {t} = useTranslation();
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();

  const onUnexpectedError = useFunction((failure: unknown) => {
    Log.error(TAG, 'Unexpected error:', failure);
    const mwError = toError(failure);
    const isOffline = isUnavailabilityErrorType(mwError.type);
    showError({
      mwError,
      title: t('registration.registrationResult.error.title'),
      message: t(isOffline ? 'common.noInternetConnectionMessage' : 'registration.unexpectedError.message'),
      icon: isOffline ? IconType.ErrorInternetConnection : IconType.ErrorUnknown,
    });
  });
  const openCredentials = () => navigation?.navigate(AppRoutes.Credentials, {});
  const leave = () => {
    if (mw.bo.isLoggedIn) safeAwait(logout()).catch(onUnexpectedError);
    else openCredentials();
  };
  const closeError = () => {
    onCloseErrorPopup();
    leave();
  };
  const finishRegistration = useDisposable(async (consentStates?: ConsentsStates) => {
    try {
      await mw.bo.finishRegistration(consentStates);
    } catch (failure) {
      Log.error(TAG, 'Error finishing account registration:', failure);
      onUnexpectedError(failure);
      throw failure;
    }
  });

  return {error, showError, closeError, onUnexpectedError, openCredentials, leave, finishRegistration};
}
