/*
 * Posts logins, logouts and the course of film playback to the partner's address, one event per
 * request. `handlePlayerEvent` lets through only on-demand content managed by Toolbox and maps
 * each player event to a named report. Everything ends in `sendRequest`, which first completes the
 * profile id, then gets the token, and only then has the body built. Nothing is queued: without an
 * address or a token, or after a refusal, the event is logged and lost. One playback's state lasts
 * until its close, the user's until logout.
 */
import {httpRequestLogPrefix, shortId} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {ContentManager, ContentType} from '@/foundation/domain';
import {EventEmitter, Timer} from '@/foundation/events';
import {ContentTypeValues, httpFetch, HttpMethods, RequestHeadersKeys} from '@/foundation/http';
import {withinBoundaries} from '@/foundation/utils';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {ContentObject} from '@/mw/model/media/ContentObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {Utils} from '@/mw/sso/Utils';
import {toPlayerEventParams} from '../playerEventParams';
import type {PlayerEventContext, Reporter, ReportingEvents} from '../Reporter';
import {getContent} from '../viewership/getContent';

const TAG = 'ToolboxReporter';
/**
 * In milliseconds, so five minutes.
 */
const streamingProgressPeriod = 300_000;

type PlaybackEvent = {name: string; value?: {code: unknown; description: unknown}};
type Document = Record<string, unknown>;

/** Share of the duration in percent at which each milestone is reached. */
const milestones = [
  [10, 'progressmark'],
  [25, 'firstquartile'],
  [50, 'midpoint'],
  [75, 'thirdquartile'],
  [95, 'complete'],
  [99, 'ended'],
] as const;

/** Tells the partner whose films the catalogue offers who signs in and how their films are watched. */
export class ToolboxReporter extends EventEmitter<ReportingEvents> implements Reporter {
  /**
   * Set at login and emptied at logout, so it also tells whether there is a login left to close.
   */
  private playerId = '';
  private profileId = '';
  /** The stream that buffered last. */
  private contentUrl: string | undefined = '';
  /**
   * The token from which `storedToolboxToken` was derived. The two belong together and must be
   * changed together.
   */
  private storedSSOToken = '';
  private storedToolboxToken = '';
  /**
   * Milestones already told for the current playback; emptied at its close, so that the next one
   * starts afresh.
   */
  private readonly reachedMilestones = new Set<string>();
  private readonly streamingProgressTimer = new Timer(true);
  /** A requested stop has been told; the player may confirm it. */
  private isCloseReported = false;

  /**
   * Without stopping the timer, a reporter that is no longer wanted would go on sending progress.
   */
  override clear(): void {
    super.clear();
    this.streamingProgressTimer.stop();
  }

  async handleLoginEvent(): Promise<void> {
    Log.debug(TAG, 'logging in');
    this.playerId = DeviceManager.getInstance().getId();
    this.profileId = mw.customer.mainProfile?.externalId ?? '';
    Log.info(TAG, `initializing with params: playerId: ${this.playerId}, profileId: ${this.profileId}`);
    // The body is passed as a function because the external id may still be missing here;
    // `sendRequest` loads it before the body is built.
    await this.sendRequest(() => this.prepareLoginLogoutBody('login'));
  }

  async handleBeforeLogoutEvent(): Promise<void> {}

  handleLogoutEvent(): void {
    // A logout may be announced twice; there is nobody to report the second time.
    if (!this.playerId) return;
    Log.debug(TAG, 'logging out');
    // Built at once, unlike the login's, because the ids are emptied below before the request gets
    // as far as needing its body.
    const body = this.prepareLoginLogoutBody('logout');
    this.send(() => body);
    this.playerId = '';
    this.profileId = '';
    this.storedSSOToken = '';
    this.storedToolboxToken = '';
  }

  handleKeepAliveError(): void {}

  handleUIEvent(): void {}

  handlePlayerEvent(event: PlayerEvent, eventParams: unknown, context: PlayerEventContext): void {
    // Content of other kinds or other managers is normal here and is passed over without a
    // complaint, unlike a missing `ingestId` below.
    const content = this.canHandle(context) ? getContent(context.playable) : null;
    if (!content) return;
    const {ingestId} = content.externalIds;
    if (!ingestId) {
      Log.error(TAG, 'Error ingestId not provided, it must be provided for every toolbox content');
      return;
    }
    Log.debug(TAG, 'scheduling events...');
    const {url, position, playRate} = toPlayerEventParams(eventParams);
    switch (event) {
      case PlayerEvent.Buffering:
        this.onBuffering(ingestId, url);
        break;
      case PlayerEvent.Ready:
        this.onReady(ingestId);
        break;
      case PlayerEvent.PositionChanged:
        this.onPositionChanged(ingestId, content, position);
        break;
      case PlayerEvent.ParametersChanged:
        // A rate of 0 is a pause and any other a resume. The player also announces changes without
        // a rate, such as a new position, and those are not reported.
        if (playRate !== undefined) this.report(ingestId, {name: playRate === 0 ? 'pause' : 'resume'});
        break;
      case PlayerEvent.StopRequested:
      case PlayerEvent.Stopped:
        this.onStopped(ingestId, event);
        break;
      case PlayerEvent.Error:
        this.onError(ingestId, eventParams);
        break;
      default:
    }
  }

  private canHandle({contentType, playable}: PlayerEventContext): boolean {
    return contentType === ContentType.VOD && playable?.getContentManager() === ContentManager.Toolbox;
  }

  private onBuffering(ingestId: string, url: string | undefined): void {
    this.isCloseReported = false;
    // The same address twice in a row means that a running stream has stalled; a different one
    // means a new stream. The close resets `contentUrl`, so replaying the same film starts with
    // `start-buffering`.
    const name = url === this.contentUrl ? 're-buffering' : 'start-buffering';
    this.contentUrl = url;
    this.report(ingestId, {name});
  }

  private onReady(ingestId: string): void {
    this.isCloseReported = false;
    // A further `Ready` during playback leaves the running timer alone, so the five-minute rhythm
    // is not set back.
    if (!this.streamingProgressTimer.isRunning()) {
      const reportProgress = () => this.report(ingestId, {name: 'StreamingProgress'});
      this.streamingProgressTimer.start(reportProgress, streamingProgressPeriod);
    }
    this.report(ingestId, {name: 'start'});
  }

  private onPositionChanged(ingestId: string, {duration}: ContentObject, position = 0): void {
    // A duration of 0 yields infinity, which is limited to 100, or NaN for position 0, which `||
    // 0` turns into 0. Position 96 of 1000 is 9.6, rounds to 10 and so reaches the first
    // milestone.
    const percent = withinBoundaries(0, 100, Math.round((position / duration) * 100) || 0);
    for (const [share, name] of milestones) {
      // Goes on through the list instead of stopping at the first hit: a jump to 60 percent
      // reports the marks at 10, 25 and 50, in that order.
      if (percent < share || this.reachedMilestones.has(name)) continue;
      this.reachedMilestones.add(name);
      this.report(ingestId, {name});
    }
  }

  /** The player confirms only those stops that nobody asked for. */
  private onStopped(ingestId: string, event: PlayerEvent): void {
    // Swallows the `Stopped` that follows a `StopRequested`, so one playback has one close. The
    // next buffering or ready lowers the flag again.
    if (this.isCloseReported) return;
    // Stays false for a `Stopped` that came unasked, since no confirmation will follow that one.
    this.isCloseReported = event === PlayerEvent.StopRequested;
    Log.debug(TAG, 'clearing reporter...');
    this.contentUrl = '';
    this.reachedMilestones.clear();
    this.streamingProgressTimer.stop();
    this.report(ingestId, {name: 'close'});
  }

  /**
   * An error that is no object leaves both values undefined, and `JSON.stringify` then omits them.
   */
  private onError(ingestId: string, error: unknown): void {
    const {type: code, message: description} = toPlayerEventParams(error);
    this.report(ingestId, {name: 'playbackError', value: {code, description}});
  }

  /**
   * The body is built late, inside `sendRequest`, so `playerID` is the one held at that moment.
   */
  private report(ingestId: string, event: PlaybackEvent): void {
    this.send(() => ({
      events: [{...event, number: 1}],
      content: {id: ingestId},
      playerID: this.playerId,
      version: 2,
    }));
  }

  private prepareLoginLogoutBody(name: 'login' | 'logout'): Document {
    return {
      // The partner's own spelling.
      ...(this.profileId && {user: {profiledId: this.profileId}}),
      events: [{name, number: 1}],
      playerID: this.playerId,
      version: 2,
    };
  }

  /**
   * For handlers that cannot wait. A rejection, such as a failed connection, ends in the log here
   * instead of going unhandled.
   */
  private send(getBody: () => Document): void {
    this.sendRequest(getBody).catch((error: unknown) => Log.error(TAG, 'Error sending a report', error));
  }

  private async sendRequest(getBody: () => Document): Promise<void> {
    const {toolboxEventsURL} = mw.configuration;
    if (!toolboxEventsURL) {
      Log.error(TAG, 'Error Toolbox not initialized');
      return;
    }
    // Has to come before `getBody`, which for a login reads the profile id that this step may fill
    // in.
    await this.initializeProfileId();
    const token = await this.getToolboxToken();
    if (!token) {
      Log.error(TAG, 'there is no toolboxToken');
      return;
    }
    const logId = shortId();
    const response = await httpFetch(
      toolboxEventsURL,
      {
        method: HttpMethods.POST,
        headers: {
          [RequestHeadersKeys.ContentType]: ContentTypeValues.ApplicationJson,
          [RequestHeadersKeys.Authorization]: token,
        },
        body: JSON.stringify(getBody()),
      },
      // The configured address may carry a key.
      {logId, secret: true},
    );
    // A refused request is not repeated. Only a rejection of the fetch itself reaches the caller.
    if (response.ok) return;
    const prefix = httpRequestLogPrefix(logId);
    Log.error(TAG, `${prefix} Error sending Toolbox request. Response status: ${response.status}`);
  }

  private async initializeProfileId(): Promise<void> {
    // Loads only while no id is known. After a failure the request goes out without a user, and
    // the next one tries again.
    if (this.profileId) return;
    const {mainProfile} = mw.customer;
    if (!mainProfile) {
      Log.error(TAG, 'initializeProfileId: main profile not set');
      return;
    }
    try {
      this.profileId = await mainProfile.loadExternalId();
      if (!this.profileId) Log.warn(TAG, 'initializeProfileId: profile external id not set');
    } catch (error) {
      Log.error(TAG, 'initializeProfileId: failed to get profile external id', error);
    }
  }

  /** The operator's token holds the partner's. */
  private async getToolboxToken(): Promise<string> {
    const ssoToken = await boProxy.sso.getToken();
    // The token is asked for on every request but decoded only when it has changed.
    if (ssoToken !== this.storedSSOToken) {
      this.storedSSOToken = ssoToken;
      const {toolboxToken} = Utils.getPayloadFromJWTToken(ssoToken);
      // A token without a usable claim empties the stored value, so the partner token of an
      // earlier login is not sent along with a new one.
      this.storedToolboxToken = typeof toolboxToken === 'string' && toolboxToken ? `JWT ${toolboxToken}` : '';
    }
    return this.storedToolboxToken;
  }
}
