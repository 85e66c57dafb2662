import {AccountNotActivatedError, Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {ContentTypeValues, HttpMethods, RequestHeadersKeys, objectToRequestParams} from '@/foundation/http';
import {BOType} from '@/mw/bo-proxy/BOType';
import {locationService} from '@/mw/location/LocationService';
import {mw} from '@/mw/mw';
import {answerCustomStep} from './customLoginStep';
import {readCustomerData, readCustomerId, type CustomerData} from './customerData';
import type {LoginCredentials} from './LoginCredentials';
import {
  GrantType,
  validateOpenIdConfiguration,
  wellKnownConfigurationUri,
  type CustomStep,
  type LoginInfo,
  type OpenIdConfiguration,
  type TokenAnswer,
  type TokenInfo,
  type UserInfoAnswer,
} from './openId';
import {OpenIdClient, type OpenIdClientOptions} from './OpenIdClient';
import {mapConfigurationErrors, mapLogoutErrors, mapTokenErrors, mapUserInfoErrors} from './openIdErrors';
import {SecureStorage} from './SecureStorage';
import type {UserDetails} from './SSOAdapter';
import {SSOEvent} from './SSOEvent';
import {describeTokens, parseToken} from './tokenInfo';
import {Utils} from './Utils';
import {VorlisSSOAdapter} from './VorlisSSOAdapter';

type Headers = Record<string, string>;

const unavailableErrors = new Set([ErrorType.SSOInvalidResponse, ErrorType.SSOUnavailableError]);
const restBackOffices = new Set<string | undefined>([BOType.CRV8, BOType.CRV8CatalogOnly]);

/** One that was stored without its customer counts as everybody's. */
const isLoginOf = (customerId: string | undefined, login: LoginInfo): boolean =>
  Boolean(login.refreshToken) && (login.customerId ?? customerId) === (customerId ?? login.customerId);

const typeOf = (error: unknown): ErrorType | undefined => (error instanceof Error ? error.type : undefined);

/** Signs in at the operator's OpenID Connect server, with a password first and with the refresh token later. */
export class OstrevaSSOAdapter extends VorlisSSOAdapter {
  protected readonly storageName = 'OstrevaSSOAdapter-LoginInfo';
  protected readonly secureStorage = new SecureStorage<LoginInfo>(this.storageName);
  protected readonly requiredScope = 'openid profile';

  protected readonly baseRequestHeaders: Headers = {
    [RequestHeadersKeys.ContentType]: ContentTypeValues.ApplicationUrlEncoded,
    accept: ContentTypeValues.ApplicationJson,
  };
  protected readonly authorizationHeader: Headers | undefined;
  private readonly tag: string;
  private readonly client: OpenIdClient;
  private readonly url: string;
  private readonly boUrl: string;
  private readonly customerIDClaim: string | undefined;
  private readonly logoutRequestRequired: boolean;

  protected tokenInfo: TokenInfo | undefined;
  private customerId: string | undefined;
  private registrationCompleted = false;
  private countryCode: string | undefined;
  private userAccountGroups: string | undefined;

  constructor(clientOptions: OpenIdClientOptions = {tag: 'OstrevaSSOAdapter'}) {
    super();
    this.tag = clientOptions.tag;
    this.client = new OpenIdClient(clientOptions);
    const {environment, ssoLogoutRequestRequired} = mw.configuration;
    const {SSOClientId: clientId, SSOClientPassword: clientPassword} = environment;
    this.url = environment.SSOURL ?? '';
    this.boUrl = environment.BOURL;
    this.logoutRequestRequired = ssoLogoutRequestRequired;
    this.customerIDClaim = restBackOffices.has(environment.BOType)
      ? 'accountId'
      : (environment.SSOCustomerIDClaim ?? undefined);
    if (clientId || clientPassword) {
      this.authorizationHeader = {
        [RequestHeadersKeys.Authorization]: Utils.createAuthorizationHeader(
          clientId ?? '',
          clientPassword ?? '',
        ),
      };
    }
  }

  protected async loginImpl(credentials?: LoginCredentials): Promise<string> {
    const assertSession = this.sessionGuard();
    const loginInfo = await this.getLoginInfo();
    this.validateLoginParams(loginInfo, credentials);
    const configuration = await this.loadServerConfiguration();

    let tokenInfo: TokenInfo;
    const isFullLogin = this.isFullLoginNeeded(loginInfo, credentials);
    if (isFullLogin) {
      tokenInfo = await this.getSSOToken(configuration, credentials);
      while (tokenInfo.nextStep && tokenInfo.token) {
        assertSession();
        tokenInfo = await this.handleCustomAuthorizationStep(
          tokenInfo.nextStep,
          tokenInfo.token,
          configuration.token_endpoint,
        );
      }
    } else {
      if (this.tokenInfo) this.tokenInfo.loginInfo = loginInfo;
      try {
        tokenInfo = await this.refreshAccessToken(configuration, loginInfo);
      } catch (error) {
        assertSession();
        // A server that takes each refresh token once refuses all but one of the tabs that come together.
        const isOutdated = (await this.getLoginInfo()).refreshToken !== loginInfo.refreshToken;
        if (isOutdated && typeOf(error) === ErrorType.SSORefreshTokenUnauthorized) return this.loginImpl();
        throw error;
      }
    }
    assertSession();

    const reusesLoginInfo = tokenInfo.loginInfo === this.tokenInfo?.loginInfo;
    if (tokenInfo.loginInfo && !reusesLoginInfo && !isFullLogin) {
      // Before the user info: a rotated refresh token is the only one that the server still takes.
      if (this.tokenInfo) this.tokenInfo.loginInfo = tokenInfo.loginInfo;
      await this.saveRenewedLogin(
        tokenInfo.loginInfo,
        this.customerId ?? loginInfo.customerId,
        assertSession,
      );
    }

    const token = tokenInfo.token ?? '';
    // Credentials may be another account's.
    if (credentials || this.customerId === undefined || !this.registrationCompleted) {
      if (!this.customerIDClaim) {
        throw new Error(
          ErrorType.ImproperConfiguration,
          'The claim that holds the customer id is not configured',
        );
      }
      const customerData = await this.loadCustomerData(configuration, token, this.customerIDClaim);
      assertSession();
      const isOtherCustomer = this.customerId !== customerData.customerId;
      if (isOtherCustomer && this.customerId !== undefined) this.userDetails = {};
      // Without a refresh token of its own this login must not go on with the one that is kept.
      if (isOtherCustomer && isFullLogin && (reusesLoginInfo || !tokenInfo.loginInfo)) {
        delete tokenInfo.loginInfo;
        if (loginInfo.refreshToken) await this.saveLoginInfo({});
      }
      this.applyCustomerData(customerData);
    }

    // Only now: the login of somebody who could not get in must not replace the one that is kept.
    if (isFullLogin && tokenInfo.loginInfo && !reusesLoginInfo)
      await this.saveLoginInfo({...tokenInfo.loginInfo, customerId: this.customerId});

    assertSession();
    this.setIdentity(this.customerId ?? '');
    this.tokenInfo = tokenInfo;
    if (!isFullLogin) this.notify(SSOEvent.SSOTokenRenewed, {forced: false});
    return token;
  }

  private applyCustomerData(customerData: CustomerData): void {
    const {customerId} = customerData;
    this.customerId = customerId;
    this.setUserDetails({...customerData.userDetails, customerId});
    this.userAccountGroups = customerData.accountGroups;
    this.registrationCompleted = customerData.registrationCompleted;
  }

  /** The stored one first: another tab may have renewed it, and the server may take the older one no more. */
  protected async getLoginInfo(): Promise<LoginInfo> {
    const stored = await this.readLoginInfo();
    const own = this.tokenInfo?.loginInfo;
    return own && !isLoginOf(this.customerId, stored) ? own : stored;
  }

  private async readLoginInfo(): Promise<LoginInfo> {
    try {
      return (await this.secureStorage.read()) ?? {};
    } catch (error) {
      Log.error(this.tag, 'Reading login info failed', error);
      return {};
    }
  }

  override async hasSavedLogin(): Promise<boolean> {
    return Boolean((await this.getLoginInfo()).refreshToken);
  }

  /** Only in place of the same customer's: another tab may have signed out meanwhile, or somebody else in. */
  private async saveRenewedLogin(
    renewed: LoginInfo,
    customerId: string | undefined,
    assertSession: () => void,
  ): Promise<void> {
    const stored = await this.readLoginInfo();
    assertSession();
    if (isLoginOf(customerId, stored)) await this.saveLoginInfo({...renewed, customerId});
    else Log.info(this.tag, "The stored login is gone or somebody else's, not saving the renewed one");
  }

  private async saveLoginInfo(loginInfo: LoginInfo): Promise<void> {
    try {
      await this.secureStorage.save(loginInfo);
    } catch (error) {
      Log.error(this.tag, 'Saving login info failed', error);
    }
  }

  protected validateLoginParams(loginInfo: LoginInfo, credentials?: LoginCredentials): void {
    const sufficient = credentials ? credentials.username && credentials.password : loginInfo.refreshToken;
    if (!sufficient) throw new Error(ErrorType.SSONoCredentials);
  }

  protected isFullLoginNeeded(_loginInfo: LoginInfo, credentials?: LoginCredentials): boolean {
    return credentials !== undefined;
  }

  private async loadServerConfiguration(): Promise<OpenIdConfiguration> {
    try {
      const configuration = await this.client.send<OpenIdConfiguration>(
        this.url + wellKnownConfigurationUri,
        {
          method: HttpMethods.GET,
          headers: this.baseRequestHeaders,
        },
      );
      return validateOpenIdConfiguration(configuration);
    } catch (error) {
      throw mapConfigurationErrors(this.tag, error);
    }
  }

  protected async getSSOToken(
    configuration: OpenIdConfiguration,
    credentials?: LoginCredentials,
  ): Promise<TokenInfo> {
    if (!credentials) throw new Error(ErrorType.SSONoCredentials, 'Credentials are required to get token');
    const {username, password = ''} = credentials;
    try {
      return await this.requestGrant(configuration, {
        username,
        password,
        scope: this.requiredScope,
        grant_type: GrantType.Password,
      });
    } catch (error) {
      if (error instanceof Error && error.type === ErrorType.AccountNotActivated) {
        throw new AccountNotActivatedError(username, password, error.message);
      }
      throw this.mapTokenErrors(error);
    }
  }

  protected async refreshAccessToken(
    configuration: OpenIdConfiguration,
    {refreshToken, refreshTokenExpiration}: LoginInfo,
  ): Promise<TokenInfo> {
    if (!refreshToken) throw new Error(ErrorType.SSORefreshTokenExpired);
    try {
      return await this.requestGrant(configuration, {
        refresh_token: refreshToken,
        scope: this.requiredScope,
        grant_type: GrantType.RefreshToken,
      });
    } catch (error) {
      const refusal = this.mapTokenErrors(error);
      // The server decides: the clock may have been wrong when the token came, as that of a box at its start is.
      const isExpired = refreshTokenExpiration && refreshTokenExpiration <= Date.now();
      if (isExpired && refusal.type === ErrorType.SSORefreshTokenUnauthorized)
        throw new Error(ErrorType.SSORefreshTokenExpired);
      throw refusal;
    }
  }

  protected requestGrant(
    {token_endpoint}: OpenIdConfiguration,
    params: Record<string, string>,
  ): Promise<TokenInfo> {
    return this.generateToken(token_endpoint, objectToRequestParams(params), this.authorizationHeader);
  }

  private async generateToken(
    url: string,
    body: string,
    authorization: Headers | undefined,
  ): Promise<TokenInfo> {
    const answer = await this.client.send<TokenAnswer>(url, {
      method: HttpMethods.POST,
      headers: {...this.baseRequestHeaders, ...authorization},
      body,
    });
    const tokenInfo = parseToken(answer);
    if (answer?.country_code) this.countryCode = answer.country_code;
    const heldLoginInfo = this.tokenInfo?.loginInfo;
    if (!tokenInfo.loginInfo && heldLoginInfo?.refreshToken) {
      Log.info(this.tag, 'No refresh token in the answer, reusing the old one');
      tokenInfo.loginInfo = heldLoginInfo;
    }
    Log.info(this.tag, 'Got', describeTokens(tokenInfo));
    return tokenInfo;
  }

  private async handleCustomAuthorizationStep(
    step: CustomStep,
    token: string,
    url: string,
  ): Promise<TokenInfo> {
    try {
      const body = await answerCustomStep(step, request =>
        this.notify(SSOEvent.SSOUserActionNeeded, request),
      );
      return await this.generateToken(url, body, this.bearer(token));
    } catch (error) {
      if (typeOf(error) === ErrorType.SSOUnauthorized) throw new Error(ErrorType.SSOInvalidToken);
      throw this.mapTokenErrors(error);
    }
  }

  private bearer(token: string): Headers {
    return {[RequestHeadersKeys.Authorization]: `Bearer ${token}`};
  }

  private async loadCustomerData(
    {userinfo_endpoint}: OpenIdConfiguration,
    token: string,
    customerIDClaim: string,
  ): Promise<CustomerData> {
    try {
      const answer = await this.client.send<UserInfoAnswer>(userinfo_endpoint, {
        method: HttpMethods.POST,
        headers: {...this.baseRequestHeaders, ...this.bearer(token)},
      });
      return readCustomerData(answer, customerIDClaim);
    } catch (error) {
      throw mapUserInfoErrors(this.tag, error);
    }
  }

  async getToken(): Promise<string> {
    if (!this.isLoggedIn()) {
      Log.error(this.tag, 'Token requested before login');
      throw new Error(ErrorType.SSONotLoggedIn);
    }
    if (this.tokenInfo?.token && this.tokenInfo.tokenExpiration > Date.now()) return this.tokenInfo.token;
    try {
      return await this.requestToken();
    } catch (error) {
      return this.mapRequestTokenError(error);
    }
  }

  protected override mapRequestTokenError(error: unknown): never {
    const type = typeOf(error);
    if (type !== undefined && unavailableErrors.has(type)) {
      throw new Error(ErrorType.SSOUnavailableError).setUnderlyingError(error);
    }
    return super.mapRequestTokenError(error);
  }

  invalidateToken(token: string): void {
    if (this.tokenInfo?.token === token) delete this.tokenInfo.token;
  }

  async getBoUrl(): Promise<string> {
    return this.boUrl;
  }

  override async logout(): Promise<void> {
    if (this.logoutRequestRequired) {
      try {
        await this.sendLogoutRequest();
      } catch (error) {
        Log.error(this.tag, 'Logout request failed', error);
      }
    }
    this.tokenInfo = undefined;
    this.customerId = undefined;
    this.userAccountGroups = undefined;
    await super.logout();
    await this.secureStorage.forget();
  }

  private async sendLogoutRequest(): Promise<void> {
    // This tab's own: the customer may have signed in anew in another one.
    const loginInfo = this.tokenInfo?.loginInfo ?? (await this.readLoginInfo());
    const configuration = await this.loadServerConfiguration();
    if (!loginInfo.refreshToken) throw new Error(ErrorType.SSOLogoutRefreshTokenMissing);
    if (!this.isRefreshTokenValid(loginInfo)) throw new Error(ErrorType.SSOLogoutRefreshTokenExpired);
    if (!configuration.end_session_endpoint) throw new Error(ErrorType.SSOConfigurationNoEndSessionEndpoint);
    try {
      await this.client.send(configuration.end_session_endpoint, {
        method: HttpMethods.POST,
        headers: {...this.baseRequestHeaders, ...this.authorizationHeader},
        body: objectToRequestParams({refresh_token: loginInfo.refreshToken}),
      });
    } catch (error) {
      throw mapLogoutErrors(this.tag, error);
    }
  }

  private isRefreshTokenValid({refreshTokenExpiration}: LoginInfo): boolean {
    return refreshTokenExpiration === undefined || refreshTokenExpiration > Date.now();
  }

  override async extractUserDetails(): Promise<UserDetails> {
    if (Object.keys(this.userDetails).length) return this.userDetails;
    if (!this.customerIDClaim) return {};
    const {refreshToken} = await this.getLoginInfo();
    if (!refreshToken) return {};
    const customerId = readCustomerId(Utils.getPayloadFromJWTToken(refreshToken), this.customerIDClaim);
    return customerId ? {customerId} : {};
  }

  override isRegistrationCompleted(): boolean {
    return this.registrationCompleted;
  }

  override getCountryCode(): string | null {
    return locationService.getCountryCode() || this.countryCode || null;
  }

  override getUserAccountGroups(): string | null {
    return this.userAccountGroups ?? null;
  }

  isMasterPinSupported(): boolean {
    return false;
  }

  getMasterPin(): string {
    throw new Error(ErrorType.NotSupported);
  }

  async setMasterPin(): Promise<void> {
    throw new Error(ErrorType.NotSupported);
  }

  protected mapTokenErrors(error: unknown): Error {
    return mapTokenErrors(this.tag, error);
  }
}
