/** The routes that only the browser build serves. */
export enum WebOnlyRoutes {
  ActivateAccount = 'account-activation',
  ActivateNewEmail = 'email-change',
  AppStoreBanner = 'app-store-banner',
  PasswordReset = 'password-reset',
  PasswordResetTrigger = 'password-reset-trigger',
  ExternalRegistrationTest = 'external-registration-test',
}
