import {Error, ErrorType} from '@/foundation/core/errors';
import {httpRequestLogPrefix, shortId} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {
  ContentTypeValues,
  HttpMethods,
  HttpStatus,
  RequestHeadersKeys,
  httpFetch,
  isUnavailableErrorCode,
} from '@/foundation/http';
import type {CrossLoginDataEntry} from '@/mw/backOffice/CrossLoginDataProvider';
import {mw} from '@/mw/mw';
import type {LoginCredentials} from './LoginCredentials';
import {SecureStorage} from './SecureStorage';
import type {LoginRenewal} from './SSOAdapter';
import {SSOEvent} from './SSOEvent';
import {
  SSOLoginRequestType,
  SSOStatusCode,
  extractDataFromResponse,
  generateLoginRequestXml,
  handleErrorCode,
  type LoginSubject,
  type VantorAnswer,
} from './vantorProtocol';
import {VorlisSSOAdapter} from './VorlisSSOAdapter';

const TAG = 'VantorSSOAdapter';
const storageName = 'VantorSSOAdapter-LoginInfo';
const fixedParams = '&namespace_id=2&vas_id=1000';
const maxSessionRetries = 3;

interface PinSetting {
  operation: string;
  parameter: string;
}

const masterPinSetting: PinSetting = {
  operation: 'UserManagement/SetAdminParentalCode',
  parameter: 'usr_pin_code',
};
const payPinSetting: PinSetting = {
  operation: 'UserManagement/SetAdminPaymentCode',
  parameter: 'usr_pay_code',
};

interface LoginInfo {
  username?: string;
  /** Logs the last user in without a password. */
  persistCookie?: string;
  /** By user name, what the server gave this device; outlives a logout. */
  accounts: Record<string, {appId: string; deviceId: string}>;
}

/** Signs in at the server that speaks XML; its session id is the token. */
export class VantorSSOAdapter extends VorlisSSOAdapter {
  private readonly secureStorage = new SecureStorage<LoginInfo>(storageName);
  private readonly url = mw.configuration.environment.SSOURL ?? '';
  private readonly boUrl = mw.configuration.environment.BOURL;
  private loginInfo: LoginInfo | undefined;
  private token: string | undefined;
  private masterPinCode = '';
  private payPin = '';
  private tokenRenewForced = false;

  protected override async requestToken(credentials?: LoginCredentials): Promise<string> {
    Log.info(TAG, 'requestToken: started');
    try {
      const token = await super.requestToken(credentials);
      Log.info(TAG, 'requestToken: successful');
      return token;
    } catch (error) {
      Log.error(TAG, 'requestToken: failed', error);
      throw error;
    }
  }

  protected async loginImpl(credentials?: LoginCredentials): Promise<string> {
    const assertSession = this.sessionGuard();
    const loginInfo = await this.getLoginInfo();
    assertSession();
    this.loginInfo = loginInfo;

    const subject = this.getLoginSubject(loginInfo, credentials);
    const type =
      'persistCookie' in subject
        ? SSOLoginRequestType.LoginPersistUserDeviceRequest
        : SSOLoginRequestType.AuthenticateUserDeviceRequest;
    const answer = await this.sendLoginRequest(type, generateLoginRequestXml(type, subject));
    assertSession();
    if (answer.code !== SSOStatusCode.StatusOk) throw handleErrorCode(answer.code);

    const token = this.applyAnswer(loginInfo, subject.username, answer);
    try {
      // A renewal only in place of the same user's: another tab may have signed out, or somebody else in.
      const isKept =
        Boolean(credentials) || (await this.secureStorage.read())?.username === loginInfo.username;
      assertSession();
      if (isKept) await this.secureStorage.save(loginInfo);
    } catch (error) {
      assertSession();
      Log.error(TAG, 'Saving login info failed', error);
    }
    return token;
  }

  private getLoginSubject(loginInfo: LoginInfo, credentials?: LoginCredentials): LoginSubject {
    const username = credentials?.username || loginInfo.username;
    const password = credentials?.password;
    const persistCookie = credentials ? undefined : loginInfo.persistCookie;
    if (!username) throw new Error(ErrorType.SSONoCredentials);
    const known = {username, ...loginInfo.accounts[username]};
    if (persistCookie) return {...known, persistCookie};
    if (password) return {...known, password};
    throw new Error(ErrorType.SSONoCredentials);
  }

  private async sendLoginRequest(type: SSOLoginRequestType, body: string): Promise<VantorAnswer> {
    const response = await httpFetch(
      `${this.url}?op=${type}${fixedParams}`,
      {
        method: HttpMethods.POST,
        headers: {[RequestHeadersKeys.ContentType]: ContentTypeValues.TextXml},
        credentials: 'include',
        body,
      },
      {logId: shortId(), secret: true},
    );
    this.assertOk(response, 'Failed to retrieve SSO token: ');
    try {
      return extractDataFromResponse(await response.text());
    } catch {
      throw new Error(ErrorType.SSOInvalidResponse, `Failed to parse SSO response: ${response.status}`);
    }
  }

  private assertOk({status}: Response, invalidResponseMessage: string): void {
    if (status === HttpStatus.Ok) return;
    throw isUnavailableErrorCode(status)
      ? new Error(ErrorType.SSOUnavailableError, `SSO connection problem: ${status}`)
      : new Error(ErrorType.SSOInvalidResponse, `${invalidResponseMessage}${status}`);
  }

  /** Takes over all of the answer or, when it is incomplete, nothing. */
  private applyAnswer(loginInfo: LoginInfo, username: string, answer: VantorAnswer): string {
    const {sessionId, persistCookie, appId, devicePublicId, customerPin, payPin, customerId = ''} = answer;
    if (!sessionId) throw new Error(ErrorType.SSOInvalidResponse, "Response doesn't contain session id");
    if (!customerPin) throw new Error(ErrorType.SSOInvalidResponse, "Response doesn't contain customer PIN");
    if (!payPin) throw new Error(ErrorType.SSOInvalidResponse, "Response doesn't contain pay PIN");

    // The former user's cookie would sign that user in under the new name.
    if (loginInfo.username !== username) delete loginInfo.persistCookie;
    loginInfo.username = username;
    if (persistCookie) loginInfo.persistCookie = persistCookie;
    if (appId && devicePublicId) loginInfo.accounts[username] = {appId, deviceId: devicePublicId};
    this.token = sessionId;
    this.masterPinCode = customerPin;
    this.payPin = payPin;
    this.setIdentity(customerId);
    return sessionId;
  }

  private async getLoginInfo(): Promise<LoginInfo> {
    if (this.loginInfo) return this.loginInfo;
    try {
      return (await this.secureStorage.get()) ?? {accounts: {}};
    } catch (error) {
      Log.error(TAG, 'Reading login info failed', error);
      return {accounts: {}};
    }
  }

  override async hasSavedLogin(): Promise<boolean> {
    return Boolean((await this.getLoginInfo()).persistCookie);
  }

  async getToken(): Promise<string> {
    if (!this.isLoggedIn()) throw new Error(ErrorType.SSONotLoggedIn);
    if (this.token) return this.token;
    let token: string;
    try {
      token = await this.requestToken();
    } catch (error) {
      return this.mapRequestTokenError(error);
    }
    const forced = this.tokenRenewForced;
    this.tokenRenewForced = false;
    this.notify(SSOEvent.SSOTokenRenewed, {forced});
    return token;
  }

  invalidateToken(token: string): void {
    if (this.token === token) this.token = undefined;
  }

  override async renewToken(): Promise<LoginRenewal> {
    this.tokenRenewForced = true;
    this.token = undefined;
    await this.getToken();
    return {renewed: true};
  }

  async getBoUrl(): Promise<string> {
    return this.boUrl;
  }

  override async logout(): Promise<void> {
    this.token = undefined;
    this.loginInfo = undefined;
    this.masterPinCode = '';
    this.payPin = '';
    await super.logout();
    await this.secureStorage.forget();
  }

  override async getCrossLoginData(): Promise<CrossLoginDataEntry[]> {
    if (!this.loginInfo) return [];
    const {accounts} = this.loginInfo;
    return [{key: storageName, value: JSON.stringify({accounts})}];
  }

  override getDevicePublicId(): string {
    const {username = '', accounts} = this.loginInfo ?? {accounts: {}};
    const deviceId = accounts[username]?.deviceId;
    if (!deviceId) throw new Error(ErrorType.UnknownError, 'Public id is not available');
    return deviceId;
  }

  override isPurchasePinSupported(): boolean {
    return true;
  }

  override async setPurchasePin(pin: string): Promise<void> {
    await this.updatePin(payPinSetting, pin);
    this.payPin = pin;
  }

  override async verifyPurchasePin(pin: string): Promise<void> {
    if (pin && pin === this.payPin) return;
    if (pin && this.isLoggedIn()) {
      // Another device may have changed it: each login brings the present one.
      this.token = undefined;
      await this.getToken();
    }
    if (!pin || pin !== this.payPin) throw new Error(ErrorType.IncorrectPin);
  }

  isMasterPinSupported(): boolean {
    return true;
  }

  getMasterPin(): string {
    return this.masterPinCode;
  }

  async setMasterPin(pin: string): Promise<void> {
    await this.updatePin(masterPinSetting, pin);
    this.masterPinCode = pin;
  }

  private updatePin({operation, parameter}: PinSetting, pin: string): Promise<void> {
    const customerId = encodeURIComponent(this.getIdentity().id);
    return this.sendRequest(
      `${this.url}?op=${operation}&acc_pubid=${customerId}&${parameter}=${encodeURIComponent(pin)}`,
    );
  }

  private async sendRequest(url: string, attempt = 0): Promise<void> {
    const token = await this.getToken();
    const logId = shortId();
    const response = await httpFetch(
      url,
      {
        method: HttpMethods.POST,
        headers: {[RequestHeadersKeys.Cookie]: `JSESSIONID=${token}`},
        credentials: 'include',
      },
      {logId, secret: true},
    );
    this.assertOk(response, `${httpRequestLogPrefix(logId)} Invalid response from SSO: `);
    const {code} = extractDataFromResponse(await response.text());
    if (code === SSOStatusCode.StatusOk) return;
    if (code !== SSOStatusCode.SessionExpired) throw handleErrorCode(code);
    this.invalidateToken(token);
    if (attempt >= maxSessionRetries) throw new Error(ErrorType.SSOUnauthorized);
    return this.sendRequest(url, attempt + 1);
  }
}
