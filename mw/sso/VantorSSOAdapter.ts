/*
 * Signs in with a password or, without credentials, with the stored cookie, and keeps the session
 * id and both PINs in memory while the cookie and the device ids go to the secure storage. Logins
 * from any entry point pass through requestToken of the base class, which lets concurrent callers
 * share one request and calls back into loginImpl. A missing token is the sign to log in again:
 * whoever finds it expired just drops it, and the next getToken fetches another. PIN changes are
 * sent with that token and update the copies in memory according to what the server answered.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing, httpRequestLogPrefix, shortId} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {
  ContentTypeValues,
  HttpMethods,
  HttpStatus,
  RequestHeadersKeys,
  httpFetch,
  isUnavailableErrorCode,
} from '@/foundation/http';
import {mw} from '@/mw/mw';
import {createPinCheck} from './createPinCheck';
import {isTokenNew} from './isTokenNew';
import type {LoginCredentials} from './LoginCredentials';
import {renewalPace} from './renewalPace';
import {LoginInfoKey, type LoginInfo} from './SecureStorage';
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
const fixedParams = '&namespace_id=2&vas_id=1000';
/**
 * Counts the repeats after the first attempt, so a request is sent four times at most.
 */
const maxSessionRetries = 3;

/**
 * An accepted login: the answer with the fields that are proven not to be empty, for the memory,
 * and the login info for the storage.
 */
interface Authentication {
  answer: VantorAnswer & {sessionId: string; customerPin: string; payPin: string};
  loginInfo: LoginInfo;
}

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

/** Signs in at the server that speaks XML; its session id is the token. */
export class VantorSSOAdapter extends VorlisSSOAdapter {
  private readonly url = mw.configuration.environment.SSOURL ?? '';
  private readonly boUrl = mw.configuration.environment.BOURL;
  /**
   * Undefined while logged in means that the next getToken has to log in; whether somebody is
   * logged in depends on the identity alone.
   */
  private token: string | undefined;
  private tokenSince = 0;
  /**
   * Empty means not known, both here and for payPin: before a login, after a logout, or after a
   * change whose answer was lost.
   */
  private masterPinCode = '';
  private payPin = '';
  /**
   * Set by renewToken and handed to the listeners by the next getToken that succeeds with a login.
   */
  private tokenRenewForced = false;
  /**
   * Calls login rather than getToken, so refreshing the PINs sends no SSOTokenRenewed and leaves
   * login errors unmapped.
   */
  private readonly isPresentPin = createPinCheck(() => this.login());

  constructor(signal?: AbortSignal) {
    super(signal, LoginInfoKey.Vantor);
  }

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

  /**
   * A renewal authenticates inside secureStorage.renew, which gets the new login info as the
   * result of the callback; only a password login is saved here. All fields are set together at
   * the end, so a login that fails leaves the former session untouched.
   */
  protected async loginImpl(credentials?: LoginCredentials): Promise<string> {
    const isRenewal = !credentials;
    const {answer, loginInfo} = credentials
      ? await this.signIn(credentials)
      : await this.secureStorage.renew(({username = '', persistCookie = '', accounts}) =>
          this.authenticate({username, persistCookie}, accounts),
        );
    this.assertInUse({isRenewal});
    if (credentials) await this.secureStorage.save(loginInfo);
    // Checked once more because saving is a wait too, during which the sign-in may have been
    // aborted.
    this.assertInUse({isRenewal});
    this.token = answer.sessionId;
    this.tokenSince = Date.now();
    this.masterPinCode = answer.customerPin;
    this.payPin = answer.payPin;
    this.setIdentity(answer.customerId ?? '');
    return answer.sessionId;
  }

  private async signIn({username, password}: LoginCredentials): Promise<Authentication> {
    if (!username || !password) throw new Error(ErrorType.SSONoCredentials);
    // A store that cannot be read costs the ids of this device, but keeps nobody out.
    await this.secureStorage.get().catch(doNothing);
    // The accounts of all users are passed on, not just this one's, so that saving the new login
    // keeps the ids of the others.
    return this.authenticate({username, password}, this.secureStorage.known.accounts);
  }

  private async authenticate(
    subject: LoginSubject,
    accounts: LoginInfo['accounts'] = {},
  ): Promise<Authentication> {
    // The presence of the key decides, not its value: even an empty cookie selects the persistent
    // login.
    const type =
      'persistCookie' in subject
        ? SSOLoginRequestType.LoginPersistUserDeviceRequest
        : SSOLoginRequestType.AuthenticateUserDeviceRequest;
    const {username} = subject;
    // Ids from an earlier login of the same user are added if there are any; for an unknown user
    // name the spread adds nothing.
    const body = generateLoginRequestXml(type, {...accounts[username], ...subject});
    const answer = await this.sendLoginRequest(type, body);
    if (answer.code !== SSOStatusCode.StatusOk) throw handleErrorCode(answer.code);

    const {sessionId, persistCookie, appId, devicePublicId, customerPin, payPin} = answer;
    if (!sessionId) throw new Error(ErrorType.SSOInvalidResponse, "Response doesn't contain session id");
    if (!customerPin) throw new Error(ErrorType.SSOInvalidResponse, "Response doesn't contain customer PIN");
    if (!payPin) throw new Error(ErrorType.SSOInvalidResponse, "Response doesn't contain pay PIN");
    // The ids count only as a pair. If one is missing, nothing is spread below and an earlier pair
    // for this user stays.
    const ids = appId && devicePublicId && {[username]: {appId, deviceId: devicePublicId}};
    return {
      answer: {...answer, sessionId, customerPin, payPin},
      loginInfo: {username, ...(persistCookie && {persistCookie}), accounts: {...accounts, ...ids}},
    };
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
    // Covers reading the body as well as parsing it, so a body that breaks off also ends as
    // SSOInvalidResponse.
    try {
      return extractDataFromResponse(await response.text());
    } catch {
      throw new Error(ErrorType.SSOInvalidResponse, `Failed to parse SSO response: ${response.status}`);
    }
  }

  /**
   * Accepts no status but Ok, not even another successful one, and tells an unreachable server
   * from a wrong answer: 503 gives SSOUnavailableError, 404 SSOInvalidResponse.
   */
  private assertOk({status}: Response, invalidResponseMessage: string): void {
    if (status === HttpStatus.Ok) return;
    throw isUnavailableErrorCode(status)
      ? new Error(ErrorType.SSOUnavailableError, `SSO connection problem: ${status}`)
      : new Error(ErrorType.SSOInvalidResponse, `${invalidResponseMessage}${status}`);
  }

  /**
   * Never signs anybody in who is not logged in already, although the stored cookie might allow
   * it. A token at hand is returned without a request.
   */
  async getToken(): Promise<string> {
    if (!this.isLoggedIn()) throw new Error(ErrorType.SSONotLoggedIn);
    if (this.token) return this.token;
    let token: string;
    try {
      token = await this.requestToken();
    } catch (error) {
      // The method only throws; the return shows the compiler that token is assigned below.
      return this.mapRequestTokenError(error);
    }
    const forced = this.tokenRenewForced;
    // Cleared before the listeners are told, so that a renewToken called by one of them keeps its
    // own mark.
    this.tokenRenewForced = false;
    this.notify(SSOEvent.SSOTokenRenewed, {forced});
    return token;
  }

  /**
   * A token other than the present one needs no action, since getToken will hand out a different
   * one anyway. The present one is dropped only when renewalPace allows it; otherwise it stays and
   * its age decides the result.
   */
  invalidateToken(token: string): boolean {
    if (this.token !== token) return true;
    if (!renewalPace.isDue()) return isTokenNew(this.tokenSince);
    this.token = undefined;
    return true;
  }

  override async renewToken(): Promise<LoginRenewal> {
    this.tokenRenewForced = true;
    // Without this getToken would return the old token at once.
    this.token = undefined;
    await this.getToken();
    return {renewed: true};
  }

  async getBoUrl(): Promise<string> {
    return this.boUrl;
  }

  /**
   * Everything in memory, including the identity in the base class, is cleared before the first
   * wait, so isLoggedIn is false as soon as this has been called.
   */
  override async logout(): Promise<void> {
    this.token = undefined;
    this.masterPinCode = '';
    this.payPin = '';
    await super.logout();
  }

  override getDevicePublicId(): string {
    const {username = '', accounts} = this.secureStorage.known;
    const deviceId = accounts?.[username]?.deviceId;
    if (!deviceId) throw new Error(ErrorType.UnknownError, 'Public id is not available');
    return deviceId;
  }

  override isPurchasePinSupported(): boolean {
    return true;
  }

  override setPurchasePin(pin: string): Promise<void> {
    return this.updatePin(payPinSetting, pin, known => void (this.payPin = known));
  }

  override async verifyPurchasePin(pin: string): Promise<void> {
    // Passes a getter instead of the PIN, because the check may log in and must then compare with
    // the value which that login brought.
    if (!(await this.isPresentPin(pin, () => this.payPin))) throw new Error(ErrorType.IncorrectPin);
  }

  isMasterPinSupported(): boolean {
    return true;
  }

  getMasterPin(): string {
    return this.masterPinCode;
  }

  setMasterPin(pin: string): Promise<void> {
    return this.updatePin(masterPinSetting, pin, known => void (this.masterPinCode = known));
  }

  /**
   * Remembers the new PIN only after the server has accepted it. A refusal keeps the former one
   * and a lost answer empties it. Without an identity it rejects before anything is sent.
   */
  private async updatePin(
    {operation, parameter}: PinSetting,
    pin: string,
    keep: (known: string) => void,
  ): Promise<void> {
    const customerId = encodeURIComponent(this.getIdentity().id);
    await this.sendRequest(
      `${this.url}?op=${operation}&acc_pubid=${customerId}&${parameter}=${encodeURIComponent(pin)}`,
      () => keep(''),
    );
    keep(pin);
  }

  private async sendRequest(url: string, onLostAnswer: () => void, attempt = 0): Promise<void> {
    // Stands outside the catch below: if no token can be had, the change was never sent and the
    // known PIN still holds.
    const token = await this.getToken();
    const code = await this.readStatus(url, token).catch((error: unknown) => {
      // Nobody knows whether the PIN was changed: none counts until the next login brings the present one.
      onLostAnswer();
      throw error;
    });
    if (code === SSOStatusCode.StatusOk) return;
    if (code !== SSOStatusCode.SessionExpired) throw handleErrorCode(code);
    // Another caller may have renewed the token meanwhile, and that newer one must survive.
    // Dropping comes before the limit is checked, so that the expired token is not handed out
    // again after giving up.
    if (this.token === token) this.token = undefined;
    if (attempt >= maxSessionRetries) throw new Error(ErrorType.SSOUnauthorized);
    return this.sendRequest(url, onLostAnswer, attempt + 1);
  }

  private async readStatus(url: string, token: string): Promise<string | undefined> {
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
    return extractDataFromResponse(await response.text()).code;
  }
}
