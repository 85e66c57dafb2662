import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {mw} from '@/mw/mw';
import type {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PackagePayload} from './PackagePayload';
import type {AnalyticsReporter, EventIdData, PlayerEventContext, Reporter, ReportingEvents} from './Reporter';
import {ReportingEvent} from './ReportingEvent';

/** Stands for a reporter whose code is loaded when there is something to tell it; it hears everything in order. */
export class LateReporter<Kind extends Reporter = Reporter>
  extends EventEmitter<ReportingEvents>
  implements Reporter
{
  protected reporter: Kind | undefined;
  private loading: Promise<Kind> | undefined;

  constructor(private readonly load: () => Promise<Kind>) {
    super();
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
    this.mention(reporter => reporter.handleLogoutEvent());
  }

  handleKeepAliveError(): void {
    this.mention(reporter => reporter.handleKeepAliveError());
  }

  handlePlayerEvent(event: PlayerEvent, eventParams: unknown, context: PlayerEventContext): void {
    // The player goes on while the code is being loaded.
    const kept = this.reporter
      ? context
      : {...context, mainPlayerParameters: mw.players.main.getParameters()};
    this.mention(reporter => reporter.handlePlayerEvent(event, eventParams, kept));
  }

  handleUIEvent(event: string, params?: unknown): void {
    this.mention(reporter => reporter.handleUIEvent(event, params));
  }

  protected async tell<Answer>(action: (reporter: Kind) => Promise<Answer>): Promise<Answer> {
    return action(this.reporter ?? (await this.getLoaded()));
  }

  private mention(action: (reporter: Kind) => void): void {
    if (this.reporter) action(this.reporter);
    else {
      this.getLoaded()
        .then(action)
        .catch((error: unknown) => Log.error('LateReporter', 'Something was not reported', error));
    }
  }

  private getLoaded(): Promise<Kind> {
    this.loading ??= this.load().then(
      reporter => {
        reporter.on(ReportingEvent.Unauthorized, () => this.notify(ReportingEvent.Unauthorized));
        this.reporter = reporter;
        return reporter;
      },
      (error: unknown) => {
        this.loading = undefined;
        throw error;
      },
    );
    return this.loading;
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

  getCurrentEventIdData(): EventIdData | null {
    return this.reporter?.getCurrentEventIdData() ?? null;
  }
}
