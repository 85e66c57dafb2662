/*
 * Gets an access token from an OpenID Connect server, keeps it in memory and hands it out to
 * callers until it runs out. A login asks for the server's configuration, trades typed credentials
 * or the stored refresh token for a new token, and reads the customer's data where these are not
 * yet known. The token, the time it came and the customer id are shared state: login sets them,
 * getToken and invalidateToken work on the token, and logout clears it together with the customer
 * id. Failures are mapped to typed errors on the way up, and the type decides whether a login is
 * tried again, forgotten or reported.
 */
import {delay} from '@/foundation/core/async';
import {AccountNotActivatedError, Error, ErrorType} from '@/foundation/core/errors';
import {isRefusal} from '@/foundation/core/errors/isRefusal';
import {doNothing} from '@/foundation/core/functions';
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
  type OpenIdConfiguration,
  type TokenAnswer,
  type TokenEndpoint,
  type TokenInfo,
  type UserInfoAnswer,
} from './openId';
import {isRenewalDue} from './isRenewalDue';
import {isTokenNew} from './isTokenNew';
import {OpenIdClient, type OpenIdClientOptions} from './OpenIdClient';
import {mapConfigurationErrors, mapLogoutErrors, mapTokenErrors, mapUserInfoErrors} from './openIdErrors';
import {LoginInfoKey, type LoginInfo} from './SecureStorage';
import type {UserDetails} from './SSOAdapter';
import {renewalPace} from './renewalPace';
import {SSOEvent} from './SSOEvent';
import {describeTokens, parseToken} from './tokenInfo';
import {Utils} from './Utils';
import {VorlisSSOAdapter} from './VorlisSSOAdapter';

type Headers = Record<string, string>;

/**
 * Both mean that the sign-on gave no usable answer; mapRequestTokenError turns either into
 * SSOUnavailableError.
 */
const unavailableErrors = new Set([ErrorType.SSOInvalidResponse, ErrorType.SSOUnavailableError]);
/**
 * Typed to take undefined, so that a configuration without a back office type can be looked up
 * too. For the members the customer id claim is fixed as accountId, whatever SSOCustomerIDClaim
 * says.
 */
const restBackOffices = new Set<string | undefined>([BOType.CRV8, BOType.CRV8CatalogOnly]);

/** Milliseconds for the address that the sign-on had before: in front of today's, and after its no. */
const [formerPatience, latePatience] = [3000, 10_000];

/**
 * Error is the imported class here, not the global one, so a plain JavaScript error has no type
 * and matches none of the checks below.
 */
const typeOf = (error: unknown): ErrorType | undefined => (error instanceof Error ? error.type : undefined);

const isUnauthorized = (error: unknown): boolean =>
  typeOf(error) === ErrorType.SSORefreshTokenUnauthorized || typeOf(error) === ErrorType.SSOUnauthorized;

/** Signs in at the operator's OpenID Connect server, with a password first and with the refresh token later. */
export class OstrevaSSOAdapter extends VorlisSSOAdapter {
  protected readonly requiredScope = 'openid profile';

  protected readonly baseRequestHeaders: Headers = {
    [RequestHeadersKeys.ContentType]: ContentTypeValues.ApplicationUrlEncoded,
    accept: ContentTypeValues.ApplicationJson,
  };
  /**
   * Stays undefined where neither a client id nor a client password is configured; spreading it
   * then adds no header.
   */
  protected readonly authorizationHeader: Headers | undefined;
  private readonly tag: string;
  private readonly client: OpenIdClient;
  private readonly url: string;
  private readonly boUrl: string;
  private readonly customerIDClaim: string | undefined;
  private readonly logoutRequestRequired: boolean;

  protected tokenInfo: TokenInfo | undefined;
  /**
   * Clock time in milliseconds of the last login or renewal that went through. Together with the
   * expiration it tells getToken when a renewal is due, and invalidateToken whether the token is
   * still new.
   */
  private tokenSince = 0;
  /**
   * From the last valid configuration loaded by this instance. It goes before the address stored
   * with the login, and is what renew writes back to storage.
   */
  private tokenEndpoint: string | undefined;
  /** The latest refresh token that was used. One that is refused is stored no more, but still names its customer. */
  private usedRefreshToken: string | undefined;
  /**
   * Undefined until a login has loaded the customer data, and again after logout; that makes the
   * next login load them even if it is a mere renewal.
   */
  private customerId: string | undefined;
  private registrationCompleted = false;
  private countryCode: string | undefined;
  private userAccountGroups: string | undefined;

  constructor(signal?: AbortSignal, clientOptions: OpenIdClientOptions = {tag: 'OstrevaSSOAdapter'}) {
    super(signal, LoginInfoKey.Ostreva);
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
    // One of the two is enough; the other goes into the header as an empty string.
    if (clientId || clientPassword) {
      this.authorizationHeader = {
        [RequestHeadersKeys.Authorization]: Utils.createAuthorizationHeader(
          clientId ?? '',
          clientPassword ?? '',
        ),
      };
    }
  }

  /**
   * Credentials lead to a full login, their absence to a renewal with the stored refresh token.
   * Fields that describe the session change late, after the requests have succeeded, so a failed
   * attempt leaves the earlier token and customer in place.
   */
  protected async loginImpl(credentials?: LoginCredentials): Promise<string> {
    const isFullLogin = await this.isFullLoginNeeded(credentials);
    const assertInUse = () => this.assertInUse({isRenewal: !isFullLogin});
    const asking = this.loadServerConfiguration();
    // A renewal can finish without ever awaiting this promise. The empty handler keeps its failure
    // from becoming an unhandled rejection, while those who do await it still get the error.
    asking.catch(doNothing);
    let tokenInfo = isFullLogin ? await this.signIn(await asking, credentials) : await this.renew(asking);
    // Asked again after each group of waits, before their results are stored or applied.
    assertInUse();

    // Credentials may be another account's.
    if (isFullLogin || this.customerId === undefined || !this.registrationCompleted) {
      // A renewal for a known customer with completed registration skips this block, so with a
      // known token endpoint it can succeed even while the configuration cannot be loaded.
      const configuration = await asking;
      let customerData: CustomerData;
      try {
        customerData = await this.loadCustomerData(configuration, tokenInfo);
      } catch (error) {
        // Nothing has been saved yet at this point, so a failed full login leaves the stored one
        // untouched.
        if (isFullLogin) throw error;
        if (isRefusal(error)) await this.secureStorage.forget();
        // Only a token that the user info endpoint rejects is worth a second renewal. That happens
        // once: an error from the second loading goes straight to the caller.
        if (typeOf(error) !== ErrorType.SSOInvalidToken) throw error;
        // The device may have slept since the token came.
        tokenInfo = await this.renew(asking);
        customerData = await this.loadCustomerData(configuration, tokenInfo);
      }
      assertInUse();
      // Must come before applyCustomerData: saveLogin compares the new customer id with
      // this.customerId, which has to be the previous customer's still.
      if (isFullLogin) await this.saveLogin(tokenInfo, customerData);
      assertInUse();
      this.applyCustomerData(customerData);
    }

    // Also reached by renewals that skipped the block above; they go on with the customer id from
    // an earlier login.
    this.setIdentity(this.customerId ?? '');
    this.tokenInfo = tokenInfo;
    this.tokenSince = Date.now();
    if (!isFullLogin) this.notify(SSOEvent.SSOTokenRenewed, {forced: false});
    return tokenInfo.token ?? '';
  }

  private async signIn(
    configuration: OpenIdConfiguration,
    credentials?: LoginCredentials,
  ): Promise<TokenInfo> {
    let tokenInfo = await this.getSSOToken(configuration, credentials);
    // Each answer may ask for one more step, and its token authorizes the answer to that step.
    // With two steps there are three token requests: the password, then one per step. The loop
    // ends with the first answer that lacks a step or a token.
    while (tokenInfo.nextStep && tokenInfo.token) {
      this.assertInUse();
      tokenInfo = await this.handleCustomAuthorizationStep(
        tokenInfo.nextStep,
        tokenInfo.token,
        configuration.token_endpoint,
      );
    }
    return tokenInfo;
  }

  private renew(asking: Promise<OpenIdConfiguration>): Promise<TokenInfo> {
    return this.secureStorage.renew(async info => {
      // Noted before the request, so that extractUserDetails can still read the customer from it
      // if the server refuses it.
      this.usedRefreshToken = info.refreshToken;
      const renewed = await this.renewBesideDiscovery(info, asking);
      // Read after the wait, because the configuration may have arrived meanwhile. If A was stored
      // and the configuration names B, B is stored, even if the renewal itself still succeeded at
      // A.
      const {tokenEndpoint} = this;
      // Today's address is kept also where the refresh token stays the same.
      return !tokenEndpoint || tokenEndpoint === info.tokenEndpoint
        ? renewed
        : {...renewed, loginInfo: {...renewed.loginInfo, tokenEndpoint}};
    });
  }

  /** At the address that held last time, beside the question for today's. */
  private async renewBesideDiscovery(
    info: LoginInfo,
    asking: Promise<OpenIdConfiguration>,
  ): Promise<TokenInfo> {
    const known = this.tokenEndpoint ?? info.tokenEndpoint;
    if (!known) return this.refreshAccessToken(await asking, info);
    // Started without waiting. The same promise is raced several times below, and running out of
    // patience does not cancel the request, so a late answer can still be used.
    const renewal = this.refreshAccessToken({token_endpoint: known}, info);
    const hasMoved = asking.then(({token_endpoint}) => token_endpoint !== known);
    // Some take a refresh token only once: who was asked first gets a moment to answer.
    const renewalWithin = (patience: number) =>
      Promise.race([renewal, delay(patience).then(() => Promise.reject(new Error(ErrorType.HttpTimeout)))]);
    try {
      // With an unchanged address, or a configuration that failed to load, the renewal alone
      // decides. If the address has moved, the old one gets 3 more seconds from the moment this is
      // known, and then counts as timed out.
      return await Promise.race([
        renewal,
        hasMoved.then(
          isSo => (isSo ? renewalWithin(formerPatience) : renewal),
          () => renewal,
        ),
      ]);
    } catch (error) {
      // A failure at the known address is final only once the configuration confirms that address.
      // If the configuration could not be loaded, this await throws its error instead of the
      // renewal's.
      if (!(await hasMoved)) throw error;
      // Say the move is known after 1 second and the old address times out at 4. If the new one
      // refuses at 5, perhaps because the old one has used up the token, an answer from the old
      // one is still taken until 15.
      return this.refreshAccessToken(await asking, info).catch((refusal: unknown) =>
        renewalWithin(latePatience).catch(() => {
          // The new address is the one in force, so its error is reported rather than the old
          // one's failure or timeout.
          throw refusal;
        }),
      );
    }
  }

  /** Only once the customer is in: who could not get in must not replace the login that is kept. */
  private async saveLogin({loginInfo}: TokenInfo, {customerId}: CustomerData): Promise<void> {
    // A login without a refresh token leaves the stored one alone if the customer is the same.
    // After a start or a logout this.customerId is undefined, so any customer counts as another
    // and the stored login is emptied.
    if (loginInfo) await this.secureStorage.save(loginInfo);
    // Without a refresh token of its own this login must not go on with another customer's.
    else if (customerId !== this.customerId) await this.secureStorage.save({});
  }

  private applyCustomerData(customerData: CustomerData): void {
    const {customerId} = customerData;
    // Details of the previous customer are dropped first, so that none of them remain beside the
    // new ones.
    if (this.customerId !== customerId) this.userDetails = {};
    this.customerId = customerId;
    this.setUserDetails({...customerData.userDetails, customerId});
    this.userAccountGroups = customerData.accountGroups;
    this.registrationCompleted = customerData.registrationCompleted;
  }

  /** Else with the login that is stored; fails where neither is there. */
  protected async isFullLoginNeeded(credentials?: LoginCredentials): Promise<boolean> {
    // Given credentials must have both parts non-empty. If one is missing the login fails, even
    // where a stored login would do.
    const isSufficient = credentials
      ? credentials.username && credentials.password
      : await this.secureStorage.hasLogin();
    if (!isSufficient) throw new Error(ErrorType.SSONoCredentials);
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
      const valid = validateOpenIdConfiguration(configuration);
      // Set only after validation, so an invalid answer leaves the last good address in use.
      this.tokenEndpoint = valid.token_endpoint;
      return valid;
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
      // Checked on the error as it came, before mapTokenErrors. The new error carries the typed
      // name and password along for whoever handles the activation.
      if (error instanceof Error && error.type === ErrorType.AccountNotActivated) {
        throw new AccountNotActivatedError(username, password, error.message);
      }
      // The sign-on says the same of a mistyped password and of a login that is over.
      if (typeOf(error) === ErrorType.SSORefreshTokenUnauthorized) throw new Error(ErrorType.SSOUnauthorized);
      throw this.mapTokenErrors(error);
    }
  }

  protected async refreshAccessToken(
    configuration: TokenEndpoint,
    {refreshToken, refreshTokenExpiration}: LoginInfo,
  ): Promise<TokenInfo> {
    // Without a refresh token there is nothing to send, so it is treated like an expired one and
    // no request is made.
    if (!refreshToken) throw new Error(ErrorType.SSORefreshTokenExpired);
    try {
      return await this.requestUntypedGrant(configuration, {
        refresh_token: refreshToken,
        scope: this.requiredScope,
        grant_type: GrantType.RefreshToken,
      });
    } catch (error) {
      // Timeouts, network failures and the like pass unchanged, so they are not taken for a
      // refusal of the refresh token.
      if (!isUnauthorized(error)) throw error;
      // The server decides: the clock may have been wrong when the token came, as that of a box at its start is.
      const isExpired = refreshTokenExpiration && refreshTokenExpiration <= Date.now();
      // The expiration only chooses the name of a refusal that has already happened. Without a
      // known expiration it is reported as unauthorized.
      throw new Error(isExpired ? ErrorType.SSORefreshTokenExpired : ErrorType.SSORefreshTokenUnauthorized);
    }
  }

  /** For what nobody has typed. Only the sign-on itself refuses that: a page is some gateway's on the way to it. */
  protected async requestUntypedGrant(
    configuration: TokenEndpoint,
    params: Record<string, string>,
  ): Promise<TokenInfo> {
    try {
      return await this.requestGrant(configuration, params);
    } catch (error) {
      const failure = this.mapTokenErrors(error);
      // An unauthorized failure without an error code becomes an unexpected endpoint error, which
      // refreshAccessToken passes on instead of reporting the refresh token as refused.
      throw isUnauthorized(failure) && failure.code === undefined
        ? new Error(ErrorType.SSOTokenEndpointUnexpectedError, failure.message)
        : failure;
    }
  }

  protected requestGrant(
    {token_endpoint}: TokenEndpoint,
    params: Record<string, string>,
  ): Promise<TokenInfo> {
    return this.generateToken(token_endpoint, objectToRequestParams(params), this.authorizationHeader);
  }

  /**
   * Password, refresh and custom step requests all end here; they differ in the body and in the
   * authorization header, which is the client's for grants and the bearer token for steps.
   */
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
    // Kept with the refresh token, so that the next renewal, even by a new instance, can start
    // before the configuration has arrived.
    if (tokenInfo.loginInfo) tokenInfo.loginInfo.tokenEndpoint = url;
    if (answer?.country_code) this.countryCode = answer.country_code;
    Log.info(this.tag, 'Got', describeTokens(tokenInfo));
    return tokenInfo;
  }

  private async handleCustomAuthorizationStep(
    step: CustomStep,
    token: string,
    url: string,
  ): Promise<TokenInfo> {
    try {
      const body = await answerCustomStep(step, this.signal, request =>
        this.notify(SSOEvent.SSOUserActionNeeded, request),
      );
      return await this.generateToken(url, body, this.bearer(token));
    } catch (error) {
      // Here the bearer token from the previous answer was refused, not the user's password, hence
      // another type than in getSSOToken.
      if (typeOf(error) === ErrorType.SSOUnauthorized) throw new Error(ErrorType.SSOInvalidToken);
      throw this.mapTokenErrors(error);
    }
  }

  private bearer(token: string): Headers {
    return {[RequestHeadersKeys.Authorization]: `Bearer ${token}`};
  }

  private async loadCustomerData(
    {userinfo_endpoint}: OpenIdConfiguration,
    {token = ''}: TokenInfo,
  ): Promise<CustomerData> {
    const {customerIDClaim} = this;
    // Checked before the request, since without the claim name the answer could not be tied to a
    // customer.
    if (!customerIDClaim) {
      throw new Error(
        ErrorType.ImproperConfiguration,
        'The claim that holds the customer id is not configured',
      );
    }
    try {
      const answer = await this.client.send<UserInfoAnswer>(userinfo_endpoint, {
        method: HttpMethods.POST,
        headers: {...this.baseRequestHeaders, ...this.bearer(token)},
      });
      return readCustomerData(answer, customerIDClaim);
    } catch (error) {
      // loginImpl looks for exactly this type to decide on a second renewal.
      if (typeOf(error) === ErrorType.SSOUnauthorized) throw new Error(ErrorType.SSOInvalidToken);
      throw mapUserInfoErrors(this.tag, error);
    }
  }

  async getToken(): Promise<string> {
    if (!this.isLoggedIn()) {
      Log.error(this.tag, 'Token requested before login');
      throw new Error(ErrorType.SSONotLoggedIn);
    }
    if (this.tokenInfo?.token && this.tokenInfo.tokenExpiration > Date.now()) {
      // Renews in the background while the caller gets the current token at once. A failure can be
      // ignored because that token has not expired, and a later call can try again.
      if (isRenewalDue(this.tokenSince, this.tokenInfo.tokenExpiration)) this.requestToken().catch(doNothing);
      return this.tokenInfo.token;
    }
    // Reached when the token has expired or invalidateToken has removed it; now the caller has to
    // wait for the renewal.
    try {
      return await this.requestToken();
    } catch (error) {
      return this.mapRequestTokenError(error);
    }
  }

  protected override mapRequestTokenError(error: unknown): never {
    const type = typeOf(error);
    if (type !== undefined && unavailableErrors.has(type)) {
      // The original error stays attached as the underlying one, so the exact cause is not lost.
      throw new Error(ErrorType.SSOUnavailableError).setUnderlyingError(error);
    }
    return super.mapRequestTokenError(error);
  }

  invalidateToken(token: string): boolean {
    // The token has been replaced or removed already, so a late complaint about an old one does
    // not cost the current one.
    if (this.tokenInfo?.token !== token) return true;
    if (!renewalPace.isDue()) return isTokenNew(this.tokenSince);
    // Removes just the token, which makes the next getToken wait for a renewal. The pace check
    // above limits how often that happens; when it is not due, the token stays and the result
    // tells whether it is new.
    delete this.tokenInfo.token;
    return true;
  }

  async getBoUrl(): Promise<string> {
    return this.boUrl;
  }

  override async logout(): Promise<void> {
    // Nobody who signs out waits for the server to take leave of him.
    if (this.logoutRequestRequired) {
      // The stored login is read here and handed over, before super.logout runs, so the request
      // works with the login as it was at sign-out.
      this.sendLogoutRequest(this.secureStorage.known).catch((error: unknown) =>
        Log.error(this.tag, 'Logout request failed', error),
      );
    }
    this.tokenInfo = undefined;
    this.usedRefreshToken = undefined;
    this.customerId = undefined;
    this.userAccountGroups = undefined;
    await super.logout();
  }

  private async sendLogoutRequest(loginInfo: LoginInfo): Promise<void> {
    // These errors reach nobody but the log, as logout does not await the request. The local
    // checks spare a request that has no usable refresh token.
    if (!loginInfo.refreshToken) throw new Error(ErrorType.SSOLogoutRefreshTokenMissing);
    if (!this.isRefreshTokenValid(loginInfo)) throw new Error(ErrorType.SSOLogoutRefreshTokenExpired);
    const configuration = await this.loadServerConfiguration();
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
    // An unknown expiration counts as valid, which leaves the decision to the server.
    return refreshTokenExpiration === undefined || refreshTokenExpiration > Date.now();
  }

  override async extractUserDetails(): Promise<UserDetails> {
    // Loaded details win. Otherwise the customer id is read from the payload of the stored refresh
    // token, or of the last used one, without a request; the result is empty if neither yields an
    // id.
    if (Object.keys(this.userDetails).length) return this.userDetails;
    if (!this.customerIDClaim) return {};
    const {refreshToken = this.usedRefreshToken} = await this.secureStorage.get();
    if (!refreshToken) return {};
    const customerId = readCustomerId(Utils.getPayloadFromJWTToken(refreshToken), this.customerIDClaim);
    return customerId ? {customerId} : {};
  }

  override isRegistrationCompleted(): boolean {
    return this.registrationCompleted;
  }

  override getCountryCode(): string | null {
    // The location comes first and the country from the token answer second. Empty strings are
    // passed over as well, and null means that neither is known.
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
