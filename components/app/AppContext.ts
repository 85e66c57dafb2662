import {createContext} from 'react';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';

export type Credentials = {username: string; password?: string | undefined};

/** The root's login, logout and error handling, for everything below it. */
export type AppContextValue = {
  /** What put the application into its error state, or stopped the registration of the device. */
  appError?: Error | undefined;
  /** It lasts: another login may succeed. */
  isStuck?: boolean;
  /** The last sign-in error, for the login screens. */
  authError?: Error | undefined;
  /** Whether the login area shows its error popup now. */
  errorVisible: boolean;
  setErrorVisible: (visible: boolean) => void;
  /** Clears `authError`. */
  clearError: () => void;
  onLoginPressed?: ((credentials?: Credentials) => Promise<void>) | undefined;
  /** Failures are handled inside. */
  loginAnonymously: () => Promise<void>;
  showLoginScreen: () => void;
  logout: (reason?: Error) => void;
  forceRelogin: () => void;
  /** Runs the whole start-up again. */
  reinitialize: () => void;
  backToLoginScreenWhenAccountActivationCanceled: () => void;
  /** Signs in with `inactiveAccountCredentials`. */
  tryLoginAgain: () => void;
  /** Of the build's environment. */
  defaultCredentials?: Credentials | undefined;
  inactiveAccountCredentials?: Credentials | undefined;
  /** Prefill the login form; held in memory only. */
  volatileCredentials?: Credentials | undefined;
  setVolatileCredentials: (credentials?: Credentials) => void;
};

export const AppContext = createContext<AppContextValue>({
  errorVisible: true,
  setErrorVisible: doNothing,
  clearError: doNothing,
  loginAnonymously: () => Promise.reject(new Error(ErrorType.UnknownError, 'AppContext is not initialized!')),
  showLoginScreen: doNothing,
  logout: doNothing,
  forceRelogin: doNothing,
  reinitialize: doNothing,
  backToLoginScreenWhenAccountActivationCanceled: doNothing,
  tryLoginAgain: doNothing,
  setVolatileCredentials: doNothing,
});
AppContext.displayName = 'AppContext';
