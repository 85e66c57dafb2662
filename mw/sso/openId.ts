import {Error, ErrorType} from '@/foundation/core/errors';
import {CustomSSOActionType, type CustomSSOActionChoice} from './CustomSSOActionRequest';
import type {LoginInfo} from './SecureStorage';

export enum GrantType {
  Password = 'password',
  RefreshToken = 'refresh_token',
  SerialNumber = 'com:ostreva:sso-login:grant-type:step:serial_number',
}

/** Interactive login steps by the grant type that the server names for them. */
export const customStepActionTypes: Partial<Record<string, CustomSSOActionType>> = {
  'com:ostreva:sso-login:grant-type:step:select-single-choice': CustomSSOActionType.SingleChoice,
  'com:ostreva:sso-login:grant-type:step:select-multi-choice': CustomSSOActionType.MultiChoice,
  'com:ostreva:sso-login:grant-type:step:input-value': CustomSSOActionType.InputValue,
};

export enum OpenIdErrorCode {
  AccountNotActivated = 'AccountNotActivated',
  InvalidClient = 'invalid_client',
  InvalidGrant = 'invalid_grant',
  UnauthorizedClient = 'unauthorized_client',
}

export enum UserRegistrationStatus {
  Complete = 'COMPLETE',
  Incomplete = 'INCOMPLETE',
}

export const wellKnownConfigurationUri = '/.well-known/openid-configuration';

/** The discovery document, once its required endpoints are known to be there. */
export interface OpenIdConfiguration {
  token_endpoint: string;
  userinfo_endpoint: string;
  end_session_endpoint?: string;
}

export type TokenEndpoint = Pick<OpenIdConfiguration, 'token_endpoint'>;

export const validateOpenIdConfiguration = (
  configuration: Partial<OpenIdConfiguration> | null,
): OpenIdConfiguration => {
  if (!configuration) throw new Error(ErrorType.SSOConfigurationInvalid);
  const {token_endpoint, userinfo_endpoint} = configuration;
  if (!token_endpoint) throw new Error(ErrorType.SSOConfigurationNoTokenEndpoint);
  if (!userinfo_endpoint) throw new Error(ErrorType.SSOConfigurationNoUserInfoEndpoint);
  return {...configuration, token_endpoint, userinfo_endpoint};
};

export interface CustomStep {
  step_id: string;
  grant_type: string;
  message_id: string;
  choices?: CustomSSOActionChoice[];
}

export interface TokenAnswer {
  access_token: string;
  token_type: string;
  /** Seconds, as is `refresh_expires_in`. */
  expires_in: number;
  refresh_token?: string;
  refresh_expires_in?: number;
  country_code?: string;
  next_step?: CustomStep;
}

/** Beside these members the answer holds the customer id, under a name that configuration gives. */
export interface UserInfoAnswer {
  username?: string;
  email?: string;
  accountGroups?: string[];
  registrationStatus?: UserRegistrationStatus;
  sub_is_subscriber_id?: boolean;
  [claim: string]: unknown;
}

export interface TokenInfo {
  token?: string;
  /** Milliseconds since the epoch. */
  tokenExpiration: number;
  loginInfo?: LoginInfo;
  nextStep?: CustomStep;
}
