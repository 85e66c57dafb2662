/*
 * Turns logins, selected UI events and failures into application events and queues them in
 * storage. Each handler picks an event type and a payload and passes them to `save`, the one place
 * where an `ApplicationEvent` is built. The queue leaves by another path: `preparePackagePayload`
 * gathers what is to be sent, and `cleanupStorageEvents` removes the events of a given package.
 * The id of the last reported customer is kept in the module and so is shared by all instances of
 * the reporter.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {deviceInfo} from '@/foundation/device';
import {UIEvent} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {appVersion} from '@/mw/configuration/environment';
import {mw} from '@/mw/mw';
import {atTime, eventTime} from '../eventTime';
import type {PackagePayload} from '../PackagePayload';
import type {AnalyticsReporter, ReportingEvents} from '../Reporter';
import {ApplicationReporterId, ViewershipReporterId} from '../reporterIds';
import {reportingManagers} from '../reportingManagers';
import {areKeysSecret} from '../secretKeys';
import {ApplicationEventsStorage} from '../storages/ApplicationEventsStorage';
import {ApplicationEvent, ApplicationEventType} from './ApplicationEvent';

const TAG = 'ApplicationReporter';

const popupEvents: Partial<Record<string, ApplicationEventType>> = {
  [UIEvent.InactivityPopupDisappeared]: ApplicationEventType.InactivityPopupDisappeared,
  [UIEvent.InactivityPopupDismissed]: ApplicationEventType.InactivityPopupDismissed,
  [UIEvent.InactivityPopupAppeared]: ApplicationEventType.InactivityPopupAppeared,
};

/** One opening counts for the whole run of the application, however often the same customer signs in. */
let lastReportedCustomerId = '';

interface FailureParams {
  error?: unknown;
  credentials?: {username?: string} | undefined;
}

/**
 * Checks no more than that there is an object: `{}` passes too and is later described with
 * `UnknownError` and no username.
 */
const isFailure = (params: unknown): params is FailureParams => typeof params === 'object' && params !== null;

/**
 * Gives undefined when the configuration turns this off. Spreading undefined adds nothing, so the
 * payload then has no `osParameters` key at all.
 */
const getOsParameters = () => {
  const osParameters = mw.configuration.isDeviceCapabilitesReportingEnabled
    ? deviceInfo.getExtendedParameters()
    : undefined;
  return osParameters && {osParameters};
};

/**
 * `Error` is the imported class, not the global one, so a native `TypeError` is reported as
 * `UnknownError`.
 */
const describeFailure = ({error}: FailureParams) => ({
  appVersion,
  errorCode: error instanceof Error ? error.type : ErrorType.UnknownError,
  ...getOsParameters(),
  uiLanguage: mw.configuration.uiLanguage,
});

const describeUser = (username: string | undefined, clientId?: string) => ({
  ...(username && {username}),
  ...(clientId && {clientId}),
});

/** Records visits and what happens to the application itself. */
export class ApplicationReporter extends EventEmitter<ReportingEvents> implements AnalyticsReporter {
  readonly reporterId = ApplicationReporterId;
  private readonly storage = new ApplicationEventsStorage(mw.configuration.reportingEventsLimit);

  /**
   * Remembers only the latest customer: logins of A, A give one event, while A, B, A give three.
   * An anonymous login is reported each time and clears the memory, so A is reported again after
   * it.
   */
  async handleLoginEvent(): Promise<void> {
    if (mw.customer.isAnonymous) {
      Log.info(TAG, 'Anonymous user logged in');
      lastReportedCustomerId = '';
    } else {
      const {id} = boProxy.sso.getIdentity();
      if (id === lastReportedCustomerId) {
        Log.info(TAG, 'The opening of the application has already been reported');
        return;
      }
      // Set before anything is awaited, so a second login of the same customer that overlaps this
      // one already finds the id and returns.
      lastReportedCustomerId = id;
    }
    // A profile without a language costs the event only that member; the opening is still saved.
    const uiLanguage = mw.customer.currentProfile?.uiLanguage;
    if (!uiLanguage) Log.error(TAG, 'Language is missing - sending open application event without it');
    await this.save(ApplicationEventType.OpenApplication, {
      ...getOsParameters(),
      ...(uiLanguage && {uiLanguage}),
      ...describeUser(boProxy.sso.getUserDetails().name, lastReportedCustomerId),
    });
  }

  async handleBeforeLogoutEvent(): Promise<void> {}

  handleLogoutEvent(): void {}

  handleKeepAliveError(): void {}

  handlePlayerEvent(): void {}

  /**
   * The saves are not awaited, so the caller goes on at once. Events that match no branch are
   * ignored.
   */
  handleUIEvent(event: string, params?: unknown): void {
    const popupEvent = popupEvents[event];
    if (popupEvent) void this.save(popupEvent);
    else if (event === UIEvent.LanguageChange) this.onLanguageChange(params);
    else if (event === UIEvent.LoginFailed) void this.onLoginFailed(params);
    else if (event === UIEvent.StartUpFailed) this.onStartUpFailed(params);
    else if (event === UIEvent.RCUPressed) this.onRCUPressed(params);
  }

  preparePackagePayload(): Promise<PackagePayload> {
    return this.storage.preparePackagePayload();
  }

  /**
   * A package without application events counts as an empty list.
   */
  cleanupStorageEvents({appEvents = []}: PackagePayload): Promise<void> {
    return this.storage.removeStorageEvents(appEvents);
  }

  /**
   * Application events are saved whole in one step, so there is no current one whose id could be
   * given.
   */
  getCurrentEventIdData(): null {
    return null;
  }

  private onLanguageChange(uiLanguage: unknown): void {
    if (typeof uiLanguage === 'string') void this.save(ApplicationEventType.LanguageChange, {uiLanguage});
    else Log.error(TAG, 'Language is missing - ignoring event');
  }

  private async onLoginFailed(params: unknown): Promise<void> {
    if (!isFailure(params)) {
      Log.error(TAG, 'handleUIEvent: LoginFailed: invalid parameters call');
      return;
    }
    // Time and failure are taken before the user lookup below, which may be slow; the event is to
    // carry the moment of the failure, not that of the answer.
    const time = eventTime();
    const failure = describeFailure(params);
    const username = params.credentials?.username;
    try {
      // A username from the credentials spares the lookup, and the event then has no `clientId`.
      const {name, customerId} = username
        ? {name: username, customerId: undefined}
        : await boProxy.sso.extractUserDetails();
      const payload = {...failure, ...describeUser(name, customerId)};
      // `atTime` holds only for the synchronous part of the action. `save` builds the event and
      // hands it to the storage without awaiting, so both steps still see the told time.
      await atTime(time, () => this.save(ApplicationEventType.LoginFailed, payload, ''));
    } catch (error) {
      // Reached when the lookup rejects: without a user the event is dropped, not saved in part.
      Log.error(TAG, 'Ignoring a failed login of an unknown user', error);
    }
  }

  private onStartUpFailed(params: unknown): void {
    if (isFailure(params)) void this.save(ApplicationEventType.OpenApplication, describeFailure(params), '');
    else Log.error(TAG, 'handleUIEvent: StartUpFailed: invalid parameters call');
  }

  /** Of interest only while somebody watches. */
  private onRCUPressed(keyCode: unknown): void {
    if (typeof keyCode !== 'number') {
      Log.error(TAG, 'handleUIEvent: keyCode is missing - ignoring event');
      return;
    }
    // Must come before the save, or the digits of a PIN would end up in the stored events.
    if (areKeysSecret()) return;
    // Called without `force`, so a key press never sets up the reporting; with no manager there is
    // no viewing, and the key is not saved.
    const viewing = reportingManagers()?.getReporterCurrentEventIdData(ViewershipReporterId);
    if (viewing?.eventId) void this.save(ApplicationEventType.RCUPressed, {keyCode});
  }

  /**
   * Leaves out the keys that were not given. The test against undefined lets an empty `profileId`
   * through to the event, which a test for truth would drop.
   */
  private save(
    appEventType: ApplicationEventType,
    payload?: Record<string, unknown>,
    profileId?: string,
  ): Promise<void> {
    return this.storage.saveEvent(
      new ApplicationEvent({
        appEventType,
        ...(payload && {payload}),
        ...(profileId !== undefined && {profileId}),
      }),
    );
  }
}
