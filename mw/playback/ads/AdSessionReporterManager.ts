import {queued} from '@/foundation/core/async';
import {ErrorType} from '@/foundation/core/errors';
import {doNothingAsync, shortId} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {httpFetch} from '@/foundation/http';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Reporter, ReportingEvents} from '@/mw/reporting/Reporter';
import type {PlaybackParametersProvider} from '../PlaybackParameters';
import {PlayerError} from '../PlayerError';
import {PlayerEvent} from '../PlayerEvent';
import {PlayerUIEvent} from '../PlayerUIEvent';
import type {Ad} from './Ad';
import type {AdSessionInfo} from './AdSessionInfo';
import {TrackingEventsType, type TrackingEvent} from './TrackingEvent';

const TAG = 'AdSessionManager';

/** Seconds after an ad's start in which the start still counts. */
const startWindow = 1;
/** Reports come every second, or a little later: so far apart they still tell of one playback. */
const longestStep = 1.5;
/** Seconds before an ad's end from which on it counts as watched. */
const completionMargin = 1;

const quartiles = [
  [TrackingEventsType.FirstQuartile, 0.25],
  [TrackingEventsType.Midpoint, 0.5],
  [TrackingEventsType.ThirdQuartile, 0.75],
] as const;

enum ReportErrorType {
  NativePlayerError = 405,
  SessionError = 900,
}

const reportErrorTypes: {readonly [type: number]: ReportErrorType} = {
  [ErrorType.PlaybackSourceCorrupted]: ReportErrorType.NativePlayerError,
  [ErrorType.PlaybackSourceError]: ReportErrorType.NativePlayerError,
  [ErrorType.PlaybackSourceMissing]: ReportErrorType.NativePlayerError,
  [ErrorType.PlaybackSessionError]: ReportErrorType.SessionError,
  [ErrorType.PlaybackSessionGeneralError]: ReportErrorType.SessionError,
  [ErrorType.PlaybackLocationForbidden]: ReportErrorType.SessionError,
  [ErrorType.PlaybackVPNForbidden]: ReportErrorType.SessionError,
  [ErrorType.PlaybackEntitlementIssue]: ReportErrorType.SessionError,
};

/** Tells the ad server which of its ads the viewer sees, and how far. */
export class AdSessionReporterManager extends EventEmitter<ReportingEvents> implements Reporter {
  private activeAd: Ad | undefined;
  private lastPosition: number | undefined;
  /** The viewer has skipped: what is left of the ad does not count as watched. */
  private skipDuringAd = false;
  private isRewinding = false;
  /** Seconds of the active ad at which its progress is reported next. */
  private nextReportedProgress = 0;
  /** Reached before the ads were known. */
  private pendingPositions: number[] = [];
  private reportQueue = this.createQueue();

  constructor(
    private readonly url: string,
    private readonly session: AdSessionInfo,
    private readonly playbackParametersProvider: PlaybackParametersProvider,
  ) {
    super();
    session.on('initialized', () => this.processPendingPositions());
  }

  async initialize(): Promise<void> {
    this.reportQueue = this.createQueue();
    boProxy.reportingManager?.registerReporter(this);
  }

  async uninitialize(): Promise<void> {
    boProxy.reportingManager?.unregisterReporter(this);
  }

  getActiveAd(): Ad | undefined {
    return this.activeAd;
  }

  handleLoginEvent = doNothingAsync;
  handleBeforeLogoutEvent = doNothingAsync;
  handleLogoutEvent(): void {}
  handleKeepAliveError(): void {}

  handlePlayerEvent(event: PlayerEvent, params?: unknown): void {
    switch (event) {
      case PlayerEvent.Ready:
        void this.loadAds();
        break;
      case PlayerEvent.PositionChanged: {
        const position = this.playbackParametersProvider.getPosition();
        if (this.session.initialized) this.processPosition(position);
        else this.pendingPositions.push(position);
        break;
      }
      case PlayerEvent.Rewinding:
        this.isRewinding = true;
        this.skipDuringAd = true;
        break;
      case PlayerEvent.RewindStopped:
        this.isRewinding = false;
        break;
      case PlayerEvent.Error:
        if (params instanceof PlayerError) void this.reportError(params);
        break;
      default:
    }
  }

  handleUIEvent(event: string): void {
    switch (event) {
      case PlayerUIEvent.PlayerExtend:
        this.reportActiveAd(TrackingEventsType.PlayerExtend);
        break;
      case PlayerUIEvent.PlayerCollapse:
        this.reportActiveAd(TrackingEventsType.PlayerCollapse);
        break;
      case PlayerUIEvent.Skip:
        this.skipDuringAd = true;
        break;
      default:
    }
  }

  private async loadAds(): Promise<void> {
    if (this.session.initialized) return;
    try {
      await this.session.initialize();
    } catch (error) {
      // The session asks again by itself.
      Log.error(TAG, 'something went wrong while getting vmap', error);
    }
  }

  private processPendingPositions(): void {
    if (!this.session.initialized) return;
    const positions = this.pendingPositions;
    this.pendingPositions = [];
    for (const position of positions) this.processPosition(position);
  }

  private processPosition(position: number): void {
    if (position === this.lastPosition) return;
    if (position === 0) {
      Log.info(TAG, 'Position=0 ignored, awaiting non-zero position to start reporting.');
      return;
    }
    const ad = this.findAd(Math.round(position));
    if (ad !== this.activeAd) {
      this.restartActiveAd();
      this.activeAd = ad;
    }
    if (ad) this.reportPassing(ad, position);
    this.lastPosition = position;
  }

  private findAd(second: number): Ad | undefined {
    const found = this.session.adBreaks
      .flatMap(({ads}) => ads)
      .find(({timeOffset, duration}) => timeOffset < second && second <= timeOffset + duration);
    const {activeAd} = this;
    // The server may describe an ad anew while it plays: what has been reported of it still counts.
    const isSame = found && found.id === activeAd?.id && found.timeOffset === activeAd.timeOffset;
    return isSame ? activeAd : found;
  }

  /** A late report may miss the start window, but not an ad that was seen from its start. */
  private isAtStart({timeOffset}: Ad, position: number): boolean {
    if (Math.round(position) <= timeOffset + startWindow) return true;
    const last = this.lastPosition ?? -Infinity;
    return Math.round(last) <= timeOffset && position - last < longestStep;
  }

  private reportPassing(ad: Ad, position: number): void {
    const {timeOffset: start, duration} = ad;
    if (!this.isRewinding) {
      if (this.isAtStart(ad, position)) {
        this.reportNow(ad, TrackingEventsType.Start);
        this.reportNow(ad, TrackingEventsType.Impression);
      }
      if (ad.skipOffset > 0 && position >= start + this.nextReportedProgress) {
        this.nextReportedProgress += ad.skipOffset;
        this.reportInTurn(ad, TrackingEventsType.Progress);
      }
    }
    if (this.skipDuringAd) return;
    for (const [type, share] of quartiles) {
      if (position > start + Math.round(share * duration)) this.reportInTurn(ad, type);
    }
    if (position >= start + duration - completionMargin) this.reportNow(ad, TrackingEventsType.Complete);
  }

  /** What has been reported of the active ad counts no more: another pass is reported again. */
  private restartActiveAd(): void {
    this.activeAd?.resetEventsState();
    this.activeAd = undefined;
    this.nextReportedProgress = 0;
    if (!this.isRewinding) this.skipDuringAd = false;
  }

  private createQueue() {
    return queued<{event: TrackingEvent; ad: Ad}>(({event, ad}) => this.sendReport(event, ad));
  }

  private reportActiveAd(type: TrackingEventsType): void {
    if (this.activeAd) this.reportNow(this.activeAd, type);
  }

  private reportNow(ad: Ad, type: TrackingEventsType): void {
    const event = this.claimEvent(ad, type);
    if (event) void this.sendReport(event, ad);
  }

  /** After those reported before it. */
  private reportInTurn(ad: Ad, type: TrackingEventsType): void {
    const event = this.claimEvent(ad, type);
    if (event) this.reportQueue({event, ad});
  }

  /** What is reported but once in a pass counts as reported from now on. */
  private claimEvent(ad: Ad, type: TrackingEventsType): TrackingEvent | undefined {
    const event = ad.findEvent(type);
    if (!event || (event.reportOnlyOnce && event.reported)) return undefined;
    event.reported = true;
    return event;
  }

  /** To the stream's own address: only the query is the ad's. */
  private async sendReport(event: TrackingEvent, ad: Ad): Promise<void> {
    const query = event.url.split('?')[1];
    const base = this.url.split('?')[0];
    if (!query || !base) {
      Log.error(TAG, 'reportEvent: wrong trackingEvent url or base url', event.url, base);
      return;
    }
    try {
      await httpFetch(`${base}?${query}`, {}, {logId: shortId()});
      event.reportCount += 1;
      Log.info(
        TAG,
        `reported event type: ${event.type} of ad: ${String(ad)}. Times reported=${event.reportCount}`,
      );
    } catch (error) {
      event.reported = false;
      Log.error(
        TAG,
        `something went wrong while reporting event type: ${event.type} of ad: ${String(ad)}`,
        error,
      );
    }
  }

  private async reportError({type}: PlayerError): Promise<void> {
    const errorCode = reportErrorTypes[type];
    const template = this.activeAd?.errorUrl;
    if (!errorCode || !template) return;
    try {
      await httpFetch(template.replace(/\[ERRORCODE\]/gi, String(errorCode)), {}, {logId: shortId()});
      Log.debug(TAG, `reported player error, errorCode=${errorCode}`);
    } catch (error) {
      Log.debug(TAG, 'could not report the player error', error);
    }
  }
}
