import {useContext, useEffect, useState} from 'react';
import {AppContext, type Credentials} from '@/components/app/AppContext';
import {ErrorType, type Error} from '@/foundation/core/errors';
import {useFunction, useNavigation} from '@/foundation/hooks';

/** Starts a login and tells how the last one failed. The screen is gone while one runs: the root remembers. */
export function useLoginAttempt() {
  const {
    authError,
    clearError,
    defaultCredentials,
    volatileCredentials,
    setVolatileCredentials,
    onLoginPressed,
  } = useContext(AppContext);
  const navigation = useNavigation();
  const [dismissed, setDismissed] = useState<Error | undefined>(undefined);
  // Who has given up at a question of the sign-on server knows why he is here again.
  const isCanceled = authError?.type === ErrorType.SSOCanceledByUser;
  const error = authError && !isCanceled && authError !== dismissed ? authError : undefined;

  useEffect(() => navigation?.addListener('beforeRemove', () => clearError()), [navigation, clearError]);

  const dismissError = useFunction(() => setDismissed(authError));
  const login = useFunction((given: Credentials | undefined) => {
    const credentials = given ?? defaultCredentials;
    dismissError();
    setVolatileCredentials(credentials);
    void onLoginPressed?.(credentials);
  });
  const retry = () => login(volatileCredentials);
  /** The password was kept for the retry only. */
  const giveUp = () => {
    dismissError();
    if (volatileCredentials?.password) setVolatileCredentials({username: volatileCredentials.username});
  };
  return {error, dismissError, login, retry, giveUp};
}

export type LoginAttempt = ReturnType<typeof useLoginAttempt>;
