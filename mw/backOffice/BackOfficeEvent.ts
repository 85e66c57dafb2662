import type {Error} from '@/foundation/core/errors';
import type {BOUserActionRequiredPayload} from '@/mw/bo-proxy/bo/BOEvent';
import type {CustomSSOActionRequest} from '@/mw/sso/CustomSSOActionRequest';

export enum BackOfficeEvent {
  backOfficeChange = 'backOfficeChange',
  backOfficeChanged = 'backOfficeChanged',
  backOfficeChangeFailed = 'backOfficeChangeFailed',
  backOfficeUnavailable = 'backOfficeUnavailable',
  parametersSet = 'parametersSet',
  loginRequired = 'loginRequired',
  loginInProgress = 'loginInProgress',
  loginDelayed = 'loginDelayed',
  loginUserActionRequired = 'loginUserActionRequired',
  loggedIn = 'loggedIn',
  loggedInRegistrationIncomplete = 'loggedInRegistrationIncomplete',
  loginError = 'loginError',
  loginSessionRenewed = 'loginSessionRenewed',
  logoutInProgress = 'logoutInProgress',
  loggedOut = 'loggedOut',
  zvffProfileSet = 'zvffProfileSet',
  remoteZvfdError = 'remoteZvfdError',
  playbackLocationForbidden = 'playbackLocationForbidden',
  backOfficeConfigInitialized = 'backOfficeConfigInitialized',
  backOfficeConfigChanged = 'backOfficeConfigChanged',
  deviceUnregistered = 'deviceUnregistered',
  userActionRequired = 'userActionRequired',
  showLogoutPrompt = 'showLogoutPrompt',
  customerChangedElsewhere = 'customerChangedElsewhere',
  tokenRenewed = 'tokenRenewed',
}

export interface BackOfficeEvents {
  [BackOfficeEvent.backOfficeChange]: void;
  [BackOfficeEvent.backOfficeChanged]: void;
  [BackOfficeEvent.backOfficeChangeFailed]: void;
  [BackOfficeEvent.backOfficeUnavailable]: Error;
  [BackOfficeEvent.parametersSet]: void;
  [BackOfficeEvent.loginRequired]: void;
  [BackOfficeEvent.loginInProgress]: void;
  /** What is saved could not be used, as the sign-on server gave no verdict: to be tried again. */
  [BackOfficeEvent.loginDelayed]: Error;
  [BackOfficeEvent.loginUserActionRequired]: CustomSSOActionRequest;
  /** Whether the login ends an account registration. */
  [BackOfficeEvent.loggedIn]: boolean | undefined;
  [BackOfficeEvent.loggedInRegistrationIncomplete]: void;
  [BackOfficeEvent.loginError]: Error;
  [BackOfficeEvent.loginSessionRenewed]: void;
  [BackOfficeEvent.logoutInProgress]: void;
  /** The reason, where the logout had one. */
  [BackOfficeEvent.loggedOut]: Error | undefined;
  [BackOfficeEvent.zvffProfileSet]: void;
  [BackOfficeEvent.remoteZvfdError]: Error;
  [BackOfficeEvent.playbackLocationForbidden]: void;
  [BackOfficeEvent.backOfficeConfigInitialized]: void;
  [BackOfficeEvent.backOfficeConfigChanged]: void;
  [BackOfficeEvent.deviceUnregistered]: void;
  [BackOfficeEvent.userActionRequired]: BOUserActionRequiredPayload;
  /** The sign-on's own no. */
  [BackOfficeEvent.showLogoutPrompt]: Error;
  /** Another tab has signed out, or in: this one has to start anew with whoever is signed in now. */
  [BackOfficeEvent.customerChangedElsewhere]: void;
  [BackOfficeEvent.tokenRenewed]: void;
}
