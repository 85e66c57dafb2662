/** What the application as a whole is doing; each state has its own tree below the root. */
export enum AppState {
  /** Start-up, login or logout in progress. */
  Loading = 'loading',
  LoadingUILanguageChange = 'loadingUILanguageChange',
  /** A profile must be chosen, or a switch is running. */
  LoadingProfileChange = 'loadingProfileChange',
  /** First boot of a device that asks for a pause. */
  DelayStartup = 'delayStartup',
  LoginScreen = 'loginScreen',
  /** The sign-on server asks for one more step. */
  LoginCustomStep = 'loginCustomStep',
  Consents = 'Consents',
  AppError = 'appError',
  Ready = 'ready',
  /** The main subscription must be renewed right after the login. */
  RenewSubscription = 'renewSubscription',
}

export const isLoadingState = (state: AppState): boolean =>
  [AppState.Loading, AppState.LoadingProfileChange, AppState.LoadingUILanguageChange].includes(state);
