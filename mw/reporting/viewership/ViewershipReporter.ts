import {zelvoAppState, ZelvoAppStateEventType} from '@/foundation/core/appState';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {ContentType, PlaybackStopReason, UIEvent} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {eventTime} from '../eventTime';
import type {PackagePayload} from '../PackagePayload';
import {toPlayerEventParams, type PlayerEventParams} from '../playerEventParams';
import type {AnalyticsReporter, EventIdData, PlayerEventContext, ReportingEvents} from '../Reporter';
import {Sequence} from '../Sequence';
import {ViewershipEventsStorage} from '../storages/ViewershipEventsStorage';
import {ViewershipReporterId} from '../reporterIds';
import {WakeupDetectorState} from '../WakeupDetector';
import {withMainPlayer} from '../withMainPlayer';
import {createViewershipEvent, type Viewing} from './createViewershipEvent';
import {getContent} from './getContent';
import {findOpenViewings, holdViewing} from './openViewings';
import {SessionRunLog} from './SessionRunLog';
import {toViewershipError, ViewershipError} from './ViewershipError';
import type {ViewershipEvent} from './ViewershipEvent';
import {AssetType, EventType, ViewershipEventStatus} from './vocabulary';

const TAG = 'ViewershipReporter';

const assetTypes: Partial<Record<ContentType, AssetType>> = {
  [ContentType.VOD]: AssetType.VOD,
  [ContentType.LIVE]: AssetType.LIVE,
  [ContentType.NPLTV]: AssetType.LIVE,
  [ContentType.NPVR]: AssetType.PVR,
  [ContentType.TSTV]: AssetType.TSTV,
};

/** Where a viewing has come to. */
interface Progress {
  /** Seconds. */
  position?: number | undefined;
  /** Stands in for a missing position. */
  duration?: number | undefined;
  updateStopIndex?: boolean;
  updateDuration?: boolean;
}

const nowInSeconds = () => eventTime() / 1000;
const toSeconds = (date: Date) => date.getTime() / 1000;
const missingEvent = () =>
  Log.info(TAG, 'Unable to update current viewership event - current event is missing');

/** Turns what players do into events that tell who watched what, how far and how it ended. */
export class ViewershipReporter extends EventEmitter<ReportingEvents> implements AnalyticsReporter {
  readonly reporterId = ViewershipReporterId;
  private readonly storage = new ViewershipEventsStorage(mw.configuration.reportingEventsLimit);
  private readonly wakeupDetector = mw.wakeupDetector;
  /** The viewing that goes on. */
  private viewershipEvent: ViewershipEvent | undefined;
  private releaseViewing = doNothing;
  /** Held while the programme of a viewing is being looked up: what follows belongs to that viewing. */
  private readonly sequence = new Sequence();
  /** What the viewer has reached while trick play goes on. */
  private afterRewinding: {programme: EventObject} | undefined;
  /** When the next position refreshes the stored event. */
  private nextUpdateTime = 0;
  /** Once per run of trick play. */
  private updatePositionOnRewinding = true;

  private readonly appStateSubscription = zelvoAppState.addEventListener(
    ZelvoAppStateEventType.Change,
    state => {
      if (state === 'active') this.onInterruption();
    },
  );

  constructor() {
    super();
    this.wakeupDetector.on(WakeupDetectorState.Wakeup, this.onInterruption);
  }

  override clear(): void {
    super.clear();
    this.appStateSubscription.remove();
    this.wakeupDetector.off(WakeupDetectorState.Wakeup, this.onInterruption);
  }

  /** What an earlier run of the application left open has ended with it. */
  handleLoginEvent(): Promise<void> {
    return this.closeAllOpenEvents(ViewershipError.UnexpectedApplicationTermination);
  }

  handleBeforeLogoutEvent(): Promise<void> {
    return new Promise(resolve => {
      this.sequence.run(() => resolve(this.closeEvent(EventType.StopPlayback)));
    });
  }

  handleLogoutEvent(): void {}

  handleKeepAliveError(): void {}

  handleUIEvent(event: string): void {
    if (event === UIEvent.AppClosure) this.sequence.run(() => void this.closeEvent(EventType.StopPlayback));
  }

  preparePackagePayload(): Promise<PackagePayload> {
    return this.storage.preparePackagePayload();
  }

  cleanupStorageEvents({viewershipEvent = []}: PackagePayload): Promise<void> {
    return this.storage.removeStorageEvents(viewershipEvent);
  }

  getCurrentEventIdData(): EventIdData | null {
    if (!this.viewershipEvent) return null;
    const {eventId, eventTimestamp} = this.viewershipEvent;
    return {eventId, eventTimestamp};
  }

  handlePlayerEvent(event: PlayerEvent, eventParams: unknown, context: PlayerEventContext): void {
    const assetType = assetTypes[context.contentType];
    if (!assetType) return;
    const kept = this.sequence.isHeld ? withMainPlayer(context) : context;
    this.sequence.run(() => this.followPlayer(event, eventParams, kept, assetType));
  }

  private followPlayer(
    event: PlayerEvent,
    eventParams: unknown,
    context: PlayerEventContext,
    assetType: AssetType,
  ): void {
    this.viewershipEvent?.sessionRunLog.handleEvent({event, eventParams, additionalParams: context});
    const params = toPlayerEventParams(eventParams);
    const {position} = context;
    switch (event) {
      case PlayerEvent.Initialize:
        this.handleInitializeEvent(params, context, assetType);
        break;
      case PlayerEvent.Ready:
        void this.handleReady(context);
        break;
      case PlayerEvent.PositionChanged:
        if (!this.viewershipEvent || context.isRewinding || eventTime() < this.nextUpdateTime) break;
        this.planNextUpdate(eventTime());
        void this.updateEvent({position: params.position});
        break;
      case PlayerEvent.Stopped:
        void this.closeEvent(EventType.StopPlayback, {position});
        break;
      case PlayerEvent.StopRequested:
        if (params.reason === PlaybackStopReason.UserAction) {
          void this.closeEvent(EventType.StopPlayback, {position});
        } else void this.closeAtError(params.error, context.playbackSessionId);
        break;
      case PlayerEvent.EndOfContent:
        void this.closeEvent(EventType.EndOfContent, this.getEnd(context, assetType));
        break;
      case PlayerEvent.Error:
        void this.closeAtError(eventParams, context.playbackSessionId);
        break;
      case PlayerEvent.Rewinding:
        if (!this.updatePositionOnRewinding) break;
        this.updatePositionOnRewinding = false;
        void this.updateEvent({position});
        break;
      case PlayerEvent.RewindStopped:
        this.updatePositionOnRewinding = true;
        break;
      case PlayerEvent.ParametersChanged:
        if (params.contentLocation) void this.updateContentLocation(params.contentLocation);
        break;
      case PlayerEvent.MediaUpdate:
        this.handleMediaUpdate(params, context, assetType);
        break;
      default:
    }
  }

  private handleInitializeEvent(
    {position}: PlayerEventParams,
    {media, allowingProduct: product}: PlayerEventContext,
    assetType: AssetType,
  ): void {
    const isStartIndexProper = !!position;
    this.createEvent({
      // Live television at 0 plays what is on air.
      position: position || this.getDefaultPosition(assetType),
      media,
      assetType,
      product,
      isStartIndexProper,
    });
  }

  private planNextUpdate(now: number): void {
    this.nextUpdateTime = now + mw.configuration.reportingEventsUpdateInterval * 1000;
  }

  private getDefaultPosition(assetType: AssetType): number {
    return assetType === AssetType.LIVE ? nowInSeconds() : 0;
  }

  /** What cannot be told of opens nothing. */
  private createEvent(viewing: Viewing): void {
    this.afterRewinding = undefined;
    const onFailure = (error: unknown) =>
      Log.error(TAG, 'Failed to create new viewership event - got error', error);
    try {
      const creation = createViewershipEvent(viewing);
      if (creation instanceof Promise) {
        this.sequence.hold();
        void creation.then(event => this.openEvent(event), onFailure).then(() => this.sequence.release());
      } else this.openEvent(creation);
    } catch (error) {
      onFailure(error);
    }
  }

  private openEvent(event: ViewershipEvent): void {
    this.viewershipEvent = event;
    this.releaseViewing();
    this.releaseViewing = holdViewing(event.eventId);
    this.planNextUpdate(event.eventTimestamp);
    void this.storage.saveEvent(event);
  }

  private async handleReady({playbackSessionId}: PlayerEventContext): Promise<void> {
    const event = this.viewershipEvent;
    if (!event) return missingEvent();
    event.startUpTime ??= eventTime() - event.eventTimestamp;
    if (playbackSessionId) event.playbackSessionId = playbackSessionId;
    return this.storage.updateEvent(event);
  }

  private async updateContentLocation(
    contentLocation: NonNullable<PlayerEventParams['contentLocation']>,
  ): Promise<void> {
    const event = this.viewershipEvent;
    if (!event) return missingEvent();
    event.contentLocation = contentLocation;
    return this.storage.updateEvent(event);
  }

  private async updateEvent(progress: Progress, event = this.viewershipEvent): Promise<void> {
    if (!event) return missingEvent();
    const {position, duration, updateStopIndex = true, updateDuration = true} = progress;
    if (updateDuration) event.duration = Math.round((eventTime() - event.eventTimestamp) / 1000);
    if (updateStopIndex) {
      const {epgEvent, assetType} = event;
      if (assetType === AssetType.LIVE && epgEvent) {
        event.stopIndex = Math.round((position || nowInSeconds()) - toSeconds(epgEvent.start));
      } else {
        const stop = position || duration;
        if (stop !== undefined) event.stopIndex = Math.round(stop);
      }
    }
    return this.storage.updateEvent(event);
  }

  /** Completes when the ended viewing is stored. */
  private async closeEvent(
    eventType: EventType,
    progress: Progress = {},
    errorCode?: ViewershipError,
  ): Promise<void> {
    this.afterRewinding = undefined;
    const event = this.viewershipEvent;
    // At once: what the player tells while it is being stored belongs to no viewing, or to the next.
    this.viewershipEvent = undefined;
    if (!event) return;
    this.releaseViewing();
    event.status = ViewershipEventStatus.Closed;
    event.eventType = eventType;
    event.sessionRunLog.updateLastSessionRunLogItemStopReason(eventType, errorCode);
    await this.updateEvent(progress, event);
  }

  private async closeAtError(failure: unknown, playbackSessionId: string | undefined): Promise<void> {
    if (failure instanceof Error && failure.type === ErrorType.NativePlayerErrorToLogOnly) {
      const reason = 'native error can be ignored.';
      Log.info(TAG, `There is no need to close current viewership event - ${reason}`);
      return;
    }
    const errorCode = toViewershipError(failure);
    if (this.viewershipEvent) {
      this.viewershipEvent.errorCode = errorCode;
      if (playbackSessionId) this.viewershipEvent.playbackSessionId = playbackSessionId;
    }
    await this.closeEvent(EventType.ErrorDuringPlayback, {}, errorCode);
  }

  private async closeAllOpenEvents(errorCode: ViewershipError): Promise<void> {
    const eventType = EventType.ErrorDuringPlayback;
    const open = await findOpenViewings();
    await this.storage.updateStorageEvents(event => {
      const isOver = event.eventId !== this.viewershipEvent?.eventId && !open.has(event.eventId);
      if (event.status !== ViewershipEventStatus.Open || !isOver) return event;
      const sessionRunLog = event.sessionRunLog.map(item => ({...item}));
      SessionRunLog.updateLastSessionRunLogItemStopReason(sessionRunLog, eventType, errorCode);
      const stopIndex = event.stopIndex || event.startIndex;
      return {...event, status: ViewershipEventStatus.Closed, eventType, errorCode, stopIndex, sessionRunLog};
    });
  }

  private getEnd({position, playable}: PlayerEventContext, assetType: AssetType): Progress {
    switch (assetType) {
      // Follows the clock.
      case AssetType.LIVE:
        return {};
      case AssetType.TSTV:
        return {position};
      default:
        return {position, duration: getContent(playable)?.duration ?? 0};
    }
  }

  private readonly onInterruption = (): void => {
    const progress = {updateStopIndex: false, updateDuration: false};
    this.sequence.run(() => void this.closeEvent(EventType.BackFromBackground, progress));
  };

  private handleMediaUpdate(
    params: PlayerEventParams,
    context: PlayerEventContext,
    assetType: AssetType,
  ): void {
    if (this.afterRewinding && params.event) this.afterRewinding.programme = params.event;
    const current = this.viewershipEvent;
    if (!current || !params.event) return;
    if (params.event.id !== current.epgEventId) {
      this.handleEventUpdate(current, params.event, params, context, assetType);
      return;
    }
    const {position} = context;
    if (!position || current.isStartIndexProper) return;
    const {epgEvent} = current;
    const index =
      assetType === AssetType.LIVE && epgEvent ? Math.round(position - toSeconds(epgEvent.start)) : position;
    current.isStartIndexProper = true;
    current.startIndex = index;
    current.stopIndex = index;
    current.sessionRunLog.updateFirstSessionRunLogItemStartIndex(index);
  }

  /** Playback has come to another programme: one viewing ends, the next begins. */
  private handleEventUpdate(
    {epgEvent}: ViewershipEvent,
    programme: EventObject,
    {updatedOnPositionChangeRequest, changedPosition}: PlayerEventParams,
    {position, isRewinding, allowingProduct}: PlayerEventContext,
    assetType: AssetType,
  ): void {
    // Live television counts since the epoch, time-shifted since the programme's start.
    const toPosition = (time: number, {start}: EventObject) =>
      assetType === AssetType.LIVE ? time : time - toSeconds(start);
    const open = (media: EventObject, begin: number | undefined) =>
      this.createEvent({
        position: begin ?? this.getDefaultPosition(assetType),
        media,
        assetType,
        product: allowingProduct,
        isStartIndexProper: begin !== undefined,
        startUpTime: 0,
      });
    if (!updatedOnPositionChangeRequest) {
      const end = epgEvent ? toPosition(toSeconds(epgEvent.end), epgEvent) : position;
      void this.closeEvent(EventType.EndOfContent, {position: end});
      open(programme, toPosition(toSeconds(programme.start), programme));
      return;
    }
    void this.closeEvent(EventType.EndOfContent, {updateStopIndex: false});
    if (isRewinding) void this.openAfterRewinding(programme, open);
    else open(programme, changedPosition === undefined ? undefined : toPosition(changedPosition, programme));
  }

  /** Unless something else ends or begins before. */
  private async openAfterRewinding(
    programme: EventObject,
    open: (media: EventObject, begin: number | undefined) => void,
  ): Promise<void> {
    const reached = {programme};
    this.afterRewinding = reached;
    const begin = await this.awaitEndOfRewinding();
    if (this.afterRewinding === reached) open(reached.programme, begin);
  }

  /** The first position after trick play. */
  private awaitEndOfRewinding(): Promise<number | undefined> {
    const {main} = mw.players;
    return new Promise(resolve => {
      main.once(PlayerEvent.RewindStopped, () =>
        main.once(PlayerEvent.PositionChanged, ({position}) => resolve(position)),
      );
    });
  }
}
