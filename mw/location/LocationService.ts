/*
 * Fetches a country code over HTTP at start and whenever the network connects, keeps the latest
 * result and notifies listeners after each lookup. A lookup passes through the retry manager to a
 * single GET request, which carries the device's position unless Wi-Fi is connected. Errors from
 * the request are logged and end as a null code. `initialize` also starts the periodic location
 * reporting, and `uninitialize` invalidates whatever is still pending by raising `run`.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {httpRequestLogPrefix, shortId} from '@/foundation/core/functions';
import {NetworkConnectionEvent, nativeLocationModule} from '@/foundation/device';
import {EventEmitter} from '@/foundation/events';
import {
  ContentTypeValues,
  HttpMethods,
  HttpStatus,
  RequestHeadersKeys,
  RetryManager,
  httpFetch,
  randomizedRetryPeriod,
  getGPSInfo,
} from '@/foundation/http';
import {mw} from '@/mw/mw';
import {LocationReportingService} from './LocationReportingService';

const TAG = 'SSOLocationService';
/**
 * Counts the repeats after the first attempt, so one lookup sends at most four requests.
 */
const maxRetries = 3;

export enum SSOLocationEvent {
  CountryCodeChanged = 'countryCodeChanged',
}

/** Knows the country that the device is in, as a server of the operator tells it. */
export class SSOLocationService extends EventEmitter<{[SSOLocationEvent.CountryCodeChanged]: void}> {
  private url: string | undefined;
  private countryCode: string | null = null;
  private isWifiConnected = false;
  private readonly locationReportingService = new LocationReportingService();
  /** What is still under way when the service stops must not reach its next run. */
  private run = 0;

  async initialize(url?: string): Promise<void> {
    const run = this.run;
    this.url = url;
    Log.info(TAG, `Initialize. Url: ${url}`);
    // Registered before the first await, so a Wi-Fi change during start-up already counts for the
    // first request.
    if (url) mw.networkConnectionManager.on(NetworkConnectionEvent.WifiStateChanged, this.wifiStateChanged);
    try {
      await nativeLocationModule.initialize();
    } catch (error) {
      Log.warn(TAG, 'Failed to initialize native location module', error);
    }
    // `uninitialize` may have run during the await; going on would add listeners that nothing
    // removes any more.
    if (run !== this.run) return;
    await this.refreshCountryCode();
    if (run !== this.run) return;
    // Added only after the first lookup, so a connection reported during start-up does not cause a
    // second one alongside it.
    if (url) mw.networkConnectionManager.on(NetworkConnectionEvent.NetworkConnected, this.refreshCountryCode);
    this.locationReportingService.initialize();
  }

  uninitialize(): void {
    Log.debug(TAG, 'Uninitialize');
    this.run++;
    mw.networkConnectionManager.off(NetworkConnectionEvent.NetworkConnected, this.refreshCountryCode);
    mw.networkConnectionManager.off(NetworkConnectionEvent.WifiStateChanged, this.wifiStateChanged);
    nativeLocationModule.uninitialize();
    this.locationReportingService.uninitialize();
    // The code is cleared without a notification, so listeners are not told of it.
    this.countryCode = null;
  }

  getCountryCode(): string | null {
    return this.countryCode;
  }

  /**
   * A field with an arrow function, so that the same reference can be given to `on` and `off`.
   */
  private readonly refreshCountryCode = async (): Promise<void> => {
    if (!this.url) return;
    const run = this.run;
    const countryCode = await this.fetchCountryCode(this.url);
    if (run !== this.run) return;
    Log.info(TAG, `Setting country code: ${countryCode}`);
    // A failed lookup replaces an earlier code with null, and listeners are notified in that case
    // too.
    this.countryCode = countryCode;
    this.notify(SSOLocationEvent.CountryCodeChanged);
  };

  private async fetchCountryCode(url: string): Promise<string | null> {
    Log.debug(TAG, `Fetching country code. Url: ${url}`);
    try {
      const answer = (await this.sendRequest(url)) as {geo_code?: unknown} | null;
      const countryCode = answer?.geo_code;
      // The body may be JSON null or hold a code of another type, such as 48. The error is caught
      // just below and gives null, with no retry, as the request itself succeeded.
      if (typeof countryCode !== 'string') throw new Error(ErrorType.SSOInvalidResponse);
      Log.debug(TAG, `Fetched country code: ${countryCode}`);
      return countryCode;
    } catch (error) {
      Log.error(TAG, 'Error while fetching country code:', error);
      return null;
    }
  }

  private async sendRequest(url: string): Promise<unknown> {
    const retries = new RetryManager<unknown>({
      // Each attempt builds its request anew, so a retry uses the Wi-Fi state and position of that
      // moment.
      try: () => this.sendGetRequest(url),
      maxRetries: () => maxRetries,
      retryPeriod: randomizedRetryPeriod,
      beforeRetry: async error => Log.warn(TAG, 'Retry sendRequest failed', error),
      onMaxRetryExceeded: error => Log.error(TAG, 'Retry sendRequest undone: max retries exceeded', error),
    });
    try {
      return await retries.try();
    } catch (error) {
      Log.error(TAG, 'SendRequest: httpFetch failed', error);
      throw error;
    }
  }

  private async sendGetRequest(url: string): Promise<unknown> {
    const gpsInfo = this.isWifiConnected ? null : getGPSInfo();
    const headers = {
      [RequestHeadersKeys.ContentType]: ContentTypeValues.ApplicationUrlEncoded,
      ...(gpsInfo && {[RequestHeadersKeys.CrvGpsInfo]: gpsInfo}),
    };
    Log.debug(TAG, 'Request headers:', headers);
    const logId = shortId();
    const response = await httpFetch(url, {method: HttpMethods.GET, headers}, {logId});
    // Only status 200 counts as an answer; a body that is not valid JSON rejects the returned
    // promise.
    if (response.status === HttpStatus.Ok) return response.json();
    Log.error(TAG, httpRequestLogPrefix(logId), 'Request response:', response.status, response.statusText);
    throw this.httpResponseToErrorCode(response);
  }

  /**
   * The error type matters to the retries: the tests expect 408 to be tried again, but 400 and 500
   * to fail at once.
   */
  private httpResponseToErrorCode({status}: Response): Error {
    switch (status) {
      case HttpStatus.BadRequest:
        Log.error(TAG, 'Bad request to SSO, Crv-Gps-Info header format is invalid');
        return new Error(ErrorType.SSOCrvGpsInfoHeaderInvalidFormat);
      case HttpStatus.RequestTimeout:
        return new Error(ErrorType.HttpTimeout);
      default:
        return new Error(ErrorType.SSOUnknownError);
    }
  }

  private readonly wifiStateChanged = (connected: boolean): void => {
    Log.debug(TAG, `Wifi state changed. Connected: ${connected}`);
    // Takes effect with the next request; the change alone does not start a lookup.
    this.isWifiConnected = connected;
  };
}

export const locationService = new SSOLocationService();
