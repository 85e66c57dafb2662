/*
 * Joins the operations of the machine and seven values of the store into one context value. The
 * operations are made through useLazyValue, which is given no dependencies, so the caller must
 * keep to one machine.
 */
import {useMemo} from 'react';
import type {AppContextValue} from '@/components/app/AppContext';
import {useLazyValue} from '@/foundation/hooks';
import type {AppMachine} from './machine/AppMachine';
import type {AppValues} from './machine/AppStore';

/**
 * The functions are taken off their objects and later called alone, so they must work without
 * their own this. The satisfies clause checks the names against AppContextValue yet keeps the
 * precise type for the spread below.
 */
const getOperations = ({store, login, reinitialize}: AppMachine) =>
  ({
    reinitialize,
    onLoginPressed: login.onLoginPressed,
    loginAnonymously: login.loginAnonymously,
    showLoginScreen: login.showLoginScreen,
    logout: login.logout,
    forceRelogin: login.forceRelogin,
    tryLoginAgain: login.tryLoginAgain,
    backToLoginScreenWhenAccountActivationCanceled: login.backToLoginScreenWhenAccountActivationCanceled,
    clearError: () => store.set({authError: undefined}),
    setErrorVisible: errorVisible => store.set({errorVisible}),
    setVolatileCredentials: volatileCredentials => store.set({volatileCredentials}),
  }) satisfies Partial<AppContextValue>;

/** A new record only when one of its own values changes. */
export function useAppContextValue(app: AppMachine, values: AppValues): AppContextValue {
  const {
    appError,
    isStuck,
    authError,
    errorVisible,
    defaultCredentials,
    inactiveAccountCredentials,
    volatileCredentials,
  } = values;
  const operations = useLazyValue(() => getOperations(app));
  // A new value must be added to the destructuring, the record and the dependencies. Left out of
  // the last, it would stay stale until another one changed.
  return useMemo(
    () => ({
      ...operations,
      appError,
      isStuck,
      authError,
      errorVisible,
      defaultCredentials,
      inactiveAccountCredentials,
      volatileCredentials,
    }),
    [
      operations,
      appError,
      isStuck,
      authError,
      errorVisible,
      defaultCredentials,
      inactiveAccountCredentials,
      volatileCredentials,
    ],
  );
}
