import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import type {ErrorPopupData} from '@/components/kit/popups';
import {logout} from '@/components/kit/profiles/logout';
import {ErrorType, isUnavailabilityErrorType, toError} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {useDisposable, useFunction, useNavigation, useSafeAwait} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import type {ConsentsStates} from '@/mw/backOffice/BackOffice';
import {mw} from '@/mw/mw';

const TAG = 'RegistrationScreen';

interface ShownError extends ErrorPopupData {
  /** What "OK" does in place of leaving. */
  goOn?: (() => void) | undefined;
}

/** For what there is no form without: after a passing failure "OK" reads once more, then it leaves. Never rejects. */
export type ReadOrLeave = <T>(failed: string, read: () => Promise<T>, texts?: ErrorPopupData) => Promise<T>;

/** The ways out of a registration: finishing it, leaving it, and the error whose popup leaves it after a no. */
export function useRegistrationExits() {
  const {t} = useTranslation();
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const [error, showError] = useState<ShownError>();

  const explain = (failure: unknown, goOn?: () => void, texts?: ErrorPopupData) => {
    Log.error(TAG, 'Unexpected error:', failure);
    const mwError = toError(failure);
    const isOffline = isUnavailabilityErrorType(mwError.type);
    // What nobody can name would come again.
    const isPassing = isPassingError(failure) && mwError.type !== ErrorType.UnknownError;
    showError({
      mwError,
      goOn: isPassing ? goOn : undefined,
      ...(texts ?? {
        // Whoever is signed in has an account, and may have paid.
        title: mw.bo.isLoggedIn ? undefined : t('registration.registrationResult.error.title'),
        message: t(isOffline ? 'common.noInternetConnectionMessage' : 'registration.unexpectedError.message'),
        icon: isOffline ? IconType.ErrorInternetConnection : IconType.ErrorUnknown,
      }),
    });
  };
  /** Where nothing stands that could be pressed again. */
  const failAndLeave = useFunction((failure: unknown) => explain(failure));
  /** After a passing failure "OK" leads back to the form as it stands. */
  const onUnexpectedError = useFunction((failure: unknown) => explain(failure, doNothing));
  const readOrLeave: ReadOrLeave = useFunction(
    (failed, read, texts) =>
      new Promise(resolve => {
        const ask = (again?: () => void) =>
          void safeAwait(read()).then(resolve, (failure: unknown) => {
            Log.error(TAG, failed, failure);
            explain(failure, again, texts);
          });
        ask(() => ask());
      }),
  );

  const openCredentials = () => navigation?.navigate(AppRoutes.Credentials, {});
  const leave = () => {
    if (mw.bo.isLoggedIn) safeAwait(logout()).catch(failAndLeave);
    else openCredentials();
  };
  const closeError = () => {
    showError(undefined);
    (error?.goOn ?? leave)();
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

  return {
    error,
    showError,
    closeError,
    onUnexpectedError,
    failAndLeave,
    readOrLeave,
    openCredentials,
    leave,
    finishRegistration,
  };
}
