/*
 * Wraps event payloads in a package with a header and posts them to the configured analytics
 * address. The sendXxxEvents methods funnel into sendPackage, which builds the package, passes it
 * to the requester and returns the server's answer or its failure. The requester's callbacks feed
 * back into the client: a refused token is invalidated through the proxy, and a final refusal
 * becomes an Unauthorized event. After clear() the instance has no address left and cannot send.
 */
import type {Error} from '@/foundation/core/errors';
import {shortId} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {deviceInfo, DeviceManager} from '@/foundation/device';
import {EventEmitter} from '@/foundation/events';
import {
  CRV8Requester,
  loggedUrl,
  type CRV8RequestDescriptor,
  type CRV8RequesterOptions,
} from '@/foundation/http';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {appVersion} from '@/mw/configuration/environment';
import {mw} from '@/mw/mw';
import type {PackagePayload} from './PackagePayload';
import {sendAnalytics} from './sendAnalytics';

const TAG = 'AnalyticsClient';

export enum AnalyticsClientEvents {
  /** The server refused the user's authorisation. */
  Unauthorized = 0,
}

/**
 * What a caller may override for a single package, such as a short timeout before logout.
 */
export type SendOptions = Pick<CRV8RequestDescriptor, 'timeout' | 'maxRetries'>;

interface PackageHeader {
  packageId: string;
  /** Milliseconds since the epoch. */
  packageTimestamp: number;
  /** IANA name. */
  timezone: string;
  appVersion: string;
  deviceType: string;
  deviceId: string;
  protocolVersion: string;
}

type AnalyticsPackage = {packageHeader: PackageHeader} & PackagePayload;

/** Empty before the back office has named the device. */
const getDeviceId = (): string => {
  try {
    return DeviceManager.getInstance().getId();
  } catch {
    return '';
  }
};

/** Posts packages of events to the analytics server. */
export class AnalyticsClient extends EventEmitter<{[AnalyticsClientEvents.Unauthorized]: Error}> {
  readonly protocolVersion = '3.3.0';
  private readonly requester: CRV8Requester;
  /** A server that refuses the renewed token, too, would have each package renew it. */
  private hasRenewedToken = false;

  /**
   * Guests get their own address and send no token. The configured retry period is in minutes: 1
   * becomes 60,000 milliseconds.
   */
  static fromMWConfiguration(isGuest: boolean): AnalyticsClient {
    const {configuration} = mw;
    return new AnalyticsClient({
      url: isGuest ? configuration.reportingURLForGuestBrowsing : configuration.reportingURL,
      tenant: configuration.environment.Tenant,
      // A function, so the retry number is read from the configuration when it is needed; the
      // other values are fixed at construction.
      maxRetries: () => mw.configuration.reportingRetryNumber,
      retryPeriod: configuration.reportingRetryPeriod * 60_000,
      useSSOToken: !isGuest,
    });
  }

  constructor(options: CRV8RequesterOptions) {
    super();
    // The address is shortened for the log, because its path or query may hold a key.
    Log.debug(TAG, 'Initializing', {...options, url: loggedUrl(options.url ?? '', true)});
    this.requester = new CRV8Requester({
      ...options,
      urlOnly: !!options.url,
      onInvalidateAuthorization: token => {
        // A run of refusals costs one invalidation: the flag goes up here and comes down only once
        // a package is accepted.
        if (!this.hasRenewedToken) boProxy.sso.invalidateToken(token);
        this.hasRenewedToken = true;
        return true;
      },
      onServiceUnauthorized: error => this.notify(AnalyticsClientEvents.Unauthorized, error),
    });
  }

  override clear(): void {
    super.clear();
    // A retry that still waits must not go out in the next user's name.
    this.requester.setUrl('');
  }

  /** Without events there is nothing to send. */
  async sendPackage(payload: PackagePayload, options: SendOptions = {}): Promise<unknown> {
    // The id and timestamp are set here, before the first attempt, so they tell when the package
    // was made and not when it arrived.
    const analyticsPackage = this.createPackage(payload);
    if (!analyticsPackage) return undefined;
    Log.debug(TAG, 'Sending analytic package', analyticsPackage);
    // The configured address may carry a key.
    const request = sendAnalytics(analyticsPackage, {secret: true});
    // The caller's options come last and so win over those in the request.
    const answer = await this.requester.sendRequest({...request, ...options});
    // A rejected request skips this line, so the flag survives until the server has accepted a
    // token.
    this.hasRenewedToken = false;
    return answer;
  }

  createPackage(payload: PackagePayload): AnalyticsPackage | undefined {
    const {viewershipEvent, appEvents, feedback} = payload;
    // Tests for absence, not emptiness: an empty array is truthy and would still be sent.
    if (!viewershipEvent && !appEvents && !feedback) {
      Log.debug(TAG, 'Ignoring package without the payload');
      return undefined;
    }
    // Absent parts are left out as keys altogether; a feedback package has just packageHeader and
    // feedback.
    return {
      packageHeader: this.createPackageHeader(),
      ...(viewershipEvent && {viewershipEvent}),
      ...(appEvents && {appEvents}),
      ...(feedback && {feedback}),
    };
  }

  /**
   * Built anew for each package, so a device id that becomes known later shows up from the next
   * package on.
   */
  createPackageHeader(): PackageHeader {
    return {
      packageId: shortId(),
      packageTimestamp: Date.now(),
      timezone: new Intl.DateTimeFormat().resolvedOptions().timeZone,
      appVersion,
      deviceType: deviceInfo.deviceType,
      deviceId: getDeviceId(),
      protocolVersion: this.protocolVersion,
    };
  }

  sendFeedbackEvents(feedback: NonNullable<PackagePayload['feedback']>): Promise<unknown> {
    return this.sendPackage({feedback});
  }

  sendViewershipEvents(viewershipEvent: NonNullable<PackagePayload['viewershipEvent']>): Promise<unknown> {
    return this.sendPackage({viewershipEvent});
  }

  sendAppEvents(appEvents: NonNullable<PackagePayload['appEvents']>): Promise<unknown> {
    return this.sendPackage({appEvents});
  }
}
