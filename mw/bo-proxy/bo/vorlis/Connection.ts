import {Error, ErrorType, isUnavailabilityErrorType, toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {Timer} from '@/foundation/events';
import {
  defaultMaxRetries,
  HttpMethods,
  isWorthRetry,
  randomizedRetryPeriod,
  RetryManagerGroup,
} from '@/foundation/http';
import {toObject, type JsonObject} from '@/foundation/utils/json';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {BOEvent} from '../BOEvent';
import type {AdapterEvents} from '../composeAdapter';
import {isAnswerLost} from '../isAnswerLost';
import {Utils} from '../Utils';
import {validateResponse, type Validator} from './ErrorHandlers';
import type {RequestRecord} from './language/QueryDescription';
import {queryProps} from './language/queryProps';
import {resources} from './language/resources';
import {Resources} from './language/vocabulary';
import {sendRequestImpl, TAG} from './sendRequestImpl';

/** Called anew for each attempt, so that a retry asks by the description and the clock of its own moment. */
export type RequestBuilder = () => RequestRecord;

const reloadDelay = 30_000;

const isUnknownProperty = ({type}: Error) => type === ErrorType.BONotSupportedProperty;

/** What all areas share: the way to the server, and the knowledge of what it supports. */
export class Connection {
  private url = '';
  private readonly retryManagersGroup = new RetryManagerGroup();
  private loadResourcesLock: Promise<void> | undefined;
  private readonly reloadTimer = new Timer();
  private isClosed = false;

  constructor(readonly events: AdapterEvents) {}

  /** A stored description serves at once; the server's own follows when the start is over. */
  async setParameters(): Promise<void> {
    this.isClosed = false;
    this.url = await boProxy.sso.getBoUrl();
    resources.initializeStorage();
    if (!(await resources.loadFromCache())) return this.loadResources();
    queryProps.initialize();
    Log.info(TAG, 'resources loaded from cache');
    if (this.isClosed) return;
    this.reloadTimer.start(() => {
      this.loadResources().catch((error: unknown) => Log.error(TAG, 'failed to reload Resources', error));
    }, reloadDelay);
  }

  /** A later reload would take the next customer's token to this customer's server. */
  close(): void {
    this.isClosed = true;
    this.reloadTimer.stop();
  }

  loadResources(): Promise<void> {
    return (this.loadResourcesLock ??= this.discover().finally(() => {
      this.loadResourcesLock = undefined;
    }));
  }

  getToken(): Promise<string> {
    return Utils.getToken(error => this.events.notify(BOEvent.BOUnauthorized, error));
  }

  /** Posts a query document; by default any error block in the answer fails it. */
  async query(build: RequestBuilder, validate: Validator = validateResponse): Promise<JsonObject> {
    return toObject(await validate(await this.sendRequest('', build)));
  }

  /** The same for what charges or creates: it may have been done though its answer is lost, so it is sent once. */
  async queryOnce(build: RequestBuilder, validate: Validator = validateResponse): Promise<JsonObject> {
    return toObject(await validate(await this.sendRequest('', build, {isRepeatable: false})));
  }

  /** `mayReload`: a property that the server does not know is a reason to ask for its description again. */
  async sendRequest(
    path: string,
    build: RequestBuilder,
    {mayReload = true, isRepeatable = true} = {},
  ): Promise<unknown> {
    let token = '';
    const manager = this.retryManagersGroup.createManager({
      try: async () => {
        token = await this.getToken();
        return sendRequestImpl(`${this.url}/${path}`, build(), token);
      },
      isRetryNeeded: error => {
        if (isUnknownProperty(error)) return mayReload && isRepeatable && resources.shouldUpdate();
        if (error.type === ErrorType.BOInvalidAuthentication) return boProxy.sso.invalidateToken(token);
        return isWorthRetry(error) && (isRepeatable || !isAnswerLost(error));
      },
      maxRetries: error =>
        isUnknownProperty(error) ? 1 : defaultMaxRetries(error, mw.configuration.ssoTokenMaxRetries),
      retryPeriod: randomizedRetryPeriod,
      beforeRetry: async error => {
        Log.error(TAG, 'retry sendRequest failed', error);
        if (isUnknownProperty(error)) await this.loadResources();
      },
      onMaxRetryExceeded: () => Log.error(TAG, 'retry sendRequest undone: max retries exceeded'),
      shouldRunAgain: error => Utils.waitForUserActionIfNeeded(error, this.events),
      isOnce: !isRepeatable,
    });
    try {
      return await manager.try();
    } catch (failure) {
      const error = toError(failure);
      Log.error(TAG, 'sendRequest: httpFetch failed', error);
      this.announce(error);
      if (isRepeatable || !isUnknownProperty(error)) throw error;
      // The server may have failed only while it wrote its answer.
      this.loadResources().catch((reason: unknown) => Log.error(TAG, 'failed to reload Resources', reason));
      throw new Error(ErrorType.ParsingError, error.message).setUnderlyingError(error);
    }
  }

  private announce(error: Error): void {
    const {type} = error;
    if (isUnavailabilityErrorType(type)) {
      this.events.notify(BOEvent.BOUnavailable, error);
    } else if (type === ErrorType.BOInvalidAuthentication || type === ErrorType.BOInvalidCustomerID) {
      this.events.notify(BOEvent.BOUnauthorized, error);
    } else if (type === ErrorType.DeviceUnregistered) {
      this.events.notify(BOEvent.DeviceUnregistered);
    }
  }

  private async discover(): Promise<void> {
    // These must not wait for a reload: they are the reload.
    const get = async (path: string) =>
      validateResponse(await this.sendRequest(path, () => ({method: HttpMethods.GET}), {mayReload: false}));
    try {
      resources.initialize(await get('Resources'));
      queryProps.initialize();
      if (resources.hasProperties(Resources.Root, 'Features'))
        resources.initializeFeatures(await get('props/Features'));
      resources.saveStorage();
    } catch (error) {
      Log.error(TAG, 'failed to load resources', error);
      throw error;
    }
  }
}
