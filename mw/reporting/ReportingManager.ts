/*
 * Passes logins, logouts, player events and UI events on to a list of reporters in the order of
 * their registration. The configuration decides which ones the constructor adds; they are
 * LateReporters, so their code is fetched only when there is something to tell. The login and
 * before-logout handlers wait for the reporters, the others do not. An Unauthorized from a
 * registered reporter is announced again as the manager's own.
 */
import type {Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {mw} from '@/mw/mw';
import type {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {LateReporter} from './LateReporter';
import type {PlayerEventContext, Reporter, ReportingEvents} from './Reporter';
import {ReportingEvent} from './ReportingEvent';

/** Hands whatever happens to every reporter. */
export class ReportingManager extends EventEmitter<ReportingEvents> {
  /** Replaced as a whole: a reporter may leave while an event goes round. */
  private reporters: readonly Reporter[] = [];

  constructor(isGuest: boolean) {
    super();
    const {toolboxEnabled, youbora} = mw.configuration;
    if (toolboxEnabled && !isGuest) {
      this.registerReporter(
        new LateReporter(async () => new (await import('./partner/ToolboxReporter')).ToolboxReporter()),
      );
    }
    if (youbora.EnabledYoubora) {
      Log.info('ReportingManager', 'initialize: youbora enabled');
      this.registerReporter(
        new LateReporter(
          async () => new (await import('./videoAnalytics/YouboraReporter')).YouboraReporter(),
        ),
      );
    }
    // Calls through this, so a subclass's override runs too, such as the one that sends a last
    // package. clear() takes the call back.
    mw.bo.setToAsyncCallBeforeLogout(() => this.handleBeforeLogoutEvent());
  }

  override clear(): void {
    super.clear();
    mw.bo.clearAsyncCallBeforeLogout();
    for (const reporter of this.reporters) reporter.clear();
  }

  async handleLoginEvent(): Promise<void> {
    // All reporters are told before anything is awaited. If one rejects, so does the whole, but
    // the others carry on.
    await Promise.all(this.reporters.map(reporter => reporter.handleLoginEvent()));
  }

  async handleBeforeLogoutEvent(): Promise<void> {
    await Promise.all(this.reporters.map(reporter => reporter.handleBeforeLogoutEvent()));
  }

  handleLogoutEvent(): void {
    for (const reporter of this.reporters) reporter.handleLogoutEvent();
  }

  handleKeepAliveError(): void {
    for (const reporter of this.reporters) reporter.handleKeepAliveError();
  }

  handlePlayerEvent(event: PlayerEvent, eventParams: unknown, context: PlayerEventContext): void {
    for (const reporter of this.reporters) reporter.handlePlayerEvent(event, eventParams, context);
  }

  handleUIEvent(event: string, params?: unknown): void {
    for (const reporter of this.reporters) reporter.handleUIEvent(event, params);
  }

  registerReporter(reporter: Reporter): void {
    this.reporters = [...this.reporters, reporter];
    reporter.on(ReportingEvent.Unauthorized, this.onUnauthorized);
  }

  unregisterReporter(reporter: Reporter): void {
    reporter.off(ReportingEvent.Unauthorized, this.onUnauthorized);
    const place = this.reporters.indexOf(reporter);
    // Removes one entry at most: an unknown reporter has place -1, which matches no index.
    this.reporters = this.reporters.filter((_, index) => index !== place);
  }

  /**
   * A bound field, so that on() and off() get the same function and it can be handed over without
   * its object.
   */
  protected readonly onUnauthorized = (error: Error): void => this.notify(ReportingEvent.Unauthorized, error);
}
