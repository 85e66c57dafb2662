import {Log} from '@/foundation/core/log';
import {Timer} from '@/foundation/events';
import {mw} from '@/mw/mw';
import {AnalyticsClientEvents, type AnalyticsClient, type SendOptions} from './AnalyticsClient';
import {LateAnalyticsReporter} from './LateReporter';
import type {PackagePayload} from './PackagePayload';
import type {AnalyticsReporter, EventIdData} from './Reporter';
import {ApplicationReporterId, ViewershipReporterId} from './reporterIds';
import {ReportingManager} from './ReportingManager';

const TAG = 'AnalyticsReportingManager';

/** Nobody waits long for a logout. */
const lastPackageOptions: SendOptions = {timeout: 500, maxRetries: () => 0};

/** Also sends the analytics reporters' events: at login, from time to time and before logout. */
export class AnalyticsReportingManager extends ReportingManager {
  private readonly analyticsReporters: AnalyticsReporter[] = [];
  private readonly timer = new Timer(true);
  /** The events that packages carry, until none is under way; a failed one gives its own back. */
  private readonly sentEventIds = new Set<string>();
  private packagesUnderWay = 0;

  /** The user is leaving: a login package that is still on its way must not start the timer. */
  private isOver = false;

  constructor(
    isGuest: boolean,
    private readonly analyticsClient: AnalyticsClient,
  ) {
    super(isGuest);
    const {reportingEnabled, reportingURL, reportingURLForGuestBrowsing, visitReportingEnabled} =
      mw.configuration;
    if (reportingEnabled && (isGuest ? reportingURLForGuestBrowsing : reportingURL)) {
      Log.debug(TAG, 'Registering viewership reporter');
      this.registerAnalyticsReporter(
        new LateAnalyticsReporter(
          ViewershipReporterId,
          async () => new (await import('./viewership/ViewershipReporter')).ViewershipReporter(),
        ),
      );
    }
    if (visitReportingEnabled) {
      Log.debug(TAG, 'Registering application reporter');
      this.registerAnalyticsReporter(
        new LateAnalyticsReporter(
          ApplicationReporterId,
          async () => new (await import('./application/ApplicationReporter')).ApplicationReporter(),
        ),
      );
    }
    analyticsClient.on(AnalyticsClientEvents.Unauthorized, this.onUnauthorized);
  }

  override clear(): void {
    super.clear();
    this.isOver = true;
    this.analyticsClient.off(AnalyticsClientEvents.Unauthorized, this.onUnauthorized);
    this.stopSendingPackages();
    // A package still on its way must not touch what the next user's reporters store.
    this.analyticsReporters.length = 0;
  }

  override async handleLoginEvent(): Promise<void> {
    this.isOver = false;
    await super.handleLoginEvent();
    await this.sendPackage();
    if (!this.isOver) this.startSendingPackages();
  }

  override async handleBeforeLogoutEvent(): Promise<void> {
    await super.handleBeforeLogoutEvent();
    this.isOver = true;
    this.stopSendingPackages();
    // The storage is about to be cleared: take along what waits for a retry.
    this.sentEventIds.clear();
    await this.sendPackage(lastPackageOptions);
  }

  registerAnalyticsReporter(reporter: AnalyticsReporter): void {
    this.analyticsReporters.push(reporter);
    this.registerReporter(reporter);
  }

  unregisterAnalyticsReporter(reporter: AnalyticsReporter): void {
    reporter.clear();
    const index = this.analyticsReporters.indexOf(reporter);
    if (index >= 0) this.analyticsReporters.splice(index, 1);
    this.unregisterReporter(reporter);
  }

  startSendingPackages(): void {
    const {reportingPeriod} = mw.configuration;
    // Without a period there are the packages of login and logout only.
    if (this.timer.isRunning() || reportingPeriod <= 0) return;
    Log.info(TAG, `Packages will be sent every ${reportingPeriod} minutes`);
    this.timer.start(() => void this.sendPackage(), reportingPeriod * 60_000);
  }

  stopSendingPackages(): void {
    if (!this.timer.isRunning()) return;
    Log.info(TAG, 'Stopping sending packages');
    this.timer.stop();
  }

  /** Never fails: what is not delivered stays for the next package. */
  async sendPackage(options?: SendOptions): Promise<void> {
    let payload: PackagePayload = {};
    this.packagesUnderWay++;
    try {
      payload = this.takeUnsent(await this.preparePackagePayload());
      await this.analyticsClient.sendPackage(payload, options);
      await this.cleanupStorageEvents(payload);
    } catch (error) {
      Log.error(TAG, 'Error occurred while sending analytics package - got error', error);
      for (const {eventId} of Object.values(payload).flat()) this.sentEventIds.delete(eventId);
    }
    if (--this.packagesUnderWay === 0) this.sentEventIds.clear();
  }

  /** Leaves out what another package, which may still be retrying, carries. */
  private takeUnsent(payload: PackagePayload): PackagePayload {
    const unsent: PackagePayload = {};
    for (const list of ['viewershipEvent', 'appEvents', 'feedback'] as const) {
      const events = payload[list]?.filter(({eventId}) => !this.sentEventIds.has(eventId)) ?? [];
      if (events.length > 0) unsent[list] = events;
      for (const {eventId} of events) this.sentEventIds.add(eventId);
    }
    return unsent;
  }

  async preparePackagePayload(): Promise<PackagePayload> {
    const payloads = await Promise.all(
      this.analyticsReporters.map(reporter => reporter.preparePackagePayload()),
    );
    return Object.assign({}, ...payloads);
  }

  async cleanupStorageEvents(delivered: PackagePayload): Promise<void> {
    await Promise.all(this.analyticsReporters.map(reporter => reporter.cleanupStorageEvents(delivered)));
  }

  getReporterCurrentEventIdData(reporterId: string): EventIdData | null | undefined {
    return this.analyticsReporters
      .find(reporter => reporter.reporterId === reporterId)
      ?.getCurrentEventIdData();
  }
}
