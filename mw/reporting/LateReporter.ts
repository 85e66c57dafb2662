/*
 * Queues what a reporter is told while its code is being fetched, then replays it. The handlers
 * wrap their calls as actions for mention(), which puts them through the sequence and starts a
 * load if there is none. fetchReporter() sets the reporter and releases the queue; from then on
 * actions run at once. tell() adds a promise for callers that need an answer. A failed load
 * empties the queue, rejects those promises and lets the next call try again.
 */
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import type {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PackagePayload} from './PackagePayload';
import type {AnalyticsReporter, EventIdData, PlayerEventContext, Reporter, ReportingEvents} from './Reporter';
import {ReportingEvent} from './ReportingEvent';
import {Sequence} from './Sequence';
import {withMainPlayer} from './withMainPlayer';

/** Stands for a reporter whose code is loaded when there is something to tell it; it hears everything in order. */
export class LateReporter<Kind extends Reporter = Reporter>
  extends EventEmitter<ReportingEvents>
  implements Reporter
{
  protected reporter: Kind | undefined;
  /**
   * Stays set after a successful load, so it also tells that the reporter has heard of something;
   * clear() and handleLogoutEvent() rely on that. Only a failed load unsets it.
   */
  private loading: Promise<void> | undefined;
  /** Held until the reporter is there. */
  private readonly sequence = new Sequence();

  constructor(private readonly load: () => Promise<Kind>) {
    super();
    this.sequence.hold();
  }

  override clear(): void {
    super.clear();
    if (this.loading) this.mention(reporter => reporter.clear());
  }

  handleLoginEvent(): Promise<void> {
    return this.tell(reporter => reporter.handleLoginEvent());
  }

  handleBeforeLogoutEvent(): Promise<void> {
    return this.tell(reporter => reporter.handleBeforeLogoutEvent());
  }

  handleLogoutEvent(): void {
    // Who has heard of nothing has nothing to end.
    if (this.loading) this.mention(reporter => reporter.handleLogoutEvent());
  }

  handleKeepAliveError(): void {
    this.mention(reporter => reporter.handleKeepAliveError());
  }

  handlePlayerEvent(event: PlayerEvent, eventParams: unknown, context: PlayerEventContext): void {
    // A held event is replayed when the player has moved on, so its parameters are taken now.
    const kept = this.sequence.isHeld ? withMainPlayer(context) : context;
    this.mention(reporter => reporter.handlePlayerEvent(event, eventParams, kept));
  }

  handleUIEvent(event: string, params?: unknown): void {
    this.mention(reporter => reporter.handleUIEvent(event, params));
  }

  protected tell<Answer>(action: (reporter: Kind) => Promise<Answer>): Promise<Answer> {
    return new Promise((resolve, reject) => {
      // A rejection by the reporter itself comes through resolve(), which follows the action's
      // promise; reject is only for a load that failed.
      this.mention(reporter => resolve(action(reporter)), reject);
    });
  }

  private mention(action: (reporter: Kind) => void, onLost: (error: unknown) => void = doNothing): void {
    this.sequence.run(() => {
      if (this.reporter) action(this.reporter);
    });
    if (this.reporter) return;
    this.loading ??= this.fetchReporter();
    // Every call made during a load adds its own handler, so one failure reaches all who wait. The
    // default keeps it from becoming an unhandled rejection.
    this.loading.catch(onLost);
  }

  private async fetchReporter(): Promise<void> {
    try {
      const reporter = await this.load();
      reporter.on(ReportingEvent.Unauthorized, error => this.notify(ReportingEvent.Unauthorized, error));
      // Must be set before the release: queued actions look for the reporter and would do nothing
      // without it.
      this.reporter = reporter;
      this.sequence.release();
    } catch (error) {
      Log.error('LateReporter', 'Something was not reported', error);
      this.loading = undefined;
      this.sequence.forgetWaiting();
      throw error;
    }
  }
}

export class LateAnalyticsReporter extends LateReporter<AnalyticsReporter> implements AnalyticsReporter {
  constructor(
    readonly reporterId: string,
    load: () => Promise<AnalyticsReporter>,
  ) {
    super(load);
  }

  preparePackagePayload(): Promise<PackagePayload> {
    return this.tell(reporter => reporter.preparePackagePayload());
  }

  cleanupStorageEvents(delivered: PackagePayload): Promise<void> {
    return this.tell(reporter => reporter.cleanupStorageEvents(delivered));
  }

  /**
   * Answers at once and does not start a load: null until the reporter is there.
   */
  getCurrentEventIdData(): EventIdData | null {
    return this.reporter?.getCurrentEventIdData() ?? null;
  }
}
