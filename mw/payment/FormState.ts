export enum FormState {
  Idle = 'Idle',
  Loading = 'Loading',
  /** The card's issuer is asking its holder. */
  Authentication = 'Authentication',
  Success = 'Success',
  Error = 'Error',
}

export const isFormWaitingForUserAction = (state: FormState): boolean =>
  state === FormState.Idle || state === FormState.Authentication;
