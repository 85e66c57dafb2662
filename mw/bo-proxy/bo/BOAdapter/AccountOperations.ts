/** What the account holds, by field code; grouped fields stand in a record named after the group. */
export interface AccountData {
  firstName?: string | undefined;
  surname?: string | undefined;
  email?: string | undefined;
  username?: string | undefined;
  [field: string]: unknown;
}

export interface RegistrationField {
  code: string;
  group: string;
  type: string;
  required: boolean;
  /** Translation key of the field's title. */
  tmId: string;
  validation?: {max?: number; [rule: string]: unknown};
  [member: string]: unknown;
}

export interface RegistrationSubStep {
  id: string;
  fields: RegistrationField[];
}

export interface RegistrationStep {
  action: string;
  subSteps?: RegistrationSubStep[] | undefined;
  /** Addresses of an external registration page by build platform. */
  externalRegistration?: {url: {default: string; [platform: string]: string}};
}

export interface RegistrationConfiguration {
  steps: RegistrationStep[];
  /** Without it a new account waits for its activation message to be answered. */
  autoActivationEnabled: boolean;
  emailAsUsername: boolean;
}

export interface RegistrationRequest {
  accountData: AccountData;
  /** By consent name. */
  userConsents: Record<string, boolean>;
}

export interface AccountOperations {
  getRegistrationConfiguration(): Promise<RegistrationConfiguration>;
  registerAccount(request: RegistrationRequest): Promise<unknown>;
  finishAccountRegistration(): Promise<unknown>;
  activateAccount(account: string, confirmationCode: string): Promise<unknown>;
  sendAccountActivationNotification(emailOrUsername: string): Promise<unknown>;

  getAccount(): Promise<AccountData>;
  /** A refusal carries the errors of the fields as a `ValidationError`. */
  validateAccount(account: AccountData): Promise<unknown>;
  updateAccount(changes: AccountData): Promise<unknown>;

  resetPassword(emailOrUsername: string): Promise<unknown>;
  setPassword(password: string, resetToken: string): Promise<unknown>;

  requestEmailChange(): Promise<unknown>;
  /** The code sent to the old address. */
  verifyChangeEmailCode(code: string): Promise<unknown>;
  verifyNewEmail(email: string, code: string): Promise<unknown>;
  confirmChangeEmail(token: string): Promise<unknown>;

  requestAccountDelete(): Promise<unknown>;
  deleteAccount(code: string): Promise<unknown>;
}
