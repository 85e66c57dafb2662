/*
 * Follows the main player and keeps a stored record of the viewing that goes on, from its opening
 * to its close. Player events pass the wakeup check and the sequence before followPlayer sorts
 * them, so they wait while a new viewing is still looking up its programme. The open event and the
 * playback around it are separate state: an error, a sleep or a return to the foreground closes
 * the event but keeps the playback, and the next moved position opens another event from it. A
 * stop clears both.
 */
import {zelvoAppState, ZelvoAppStateEventType} from '@/foundation/core/appState';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {ContentType, PlaybackStopReason, UIEvent} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {atTime, eventTime} from '../eventTime';
import type {PackagePayload} from '../PackagePayload';
import {toPlayerEventParams, type PlayerEventParams} from '../playerEventParams';
import type {AnalyticsReporter, EventIdData, PlayerEventContext, ReportingEvents} from '../Reporter';
import {Sequence} from '../Sequence';
import {ViewershipEventsStorage} from '../storages/ViewershipEventsStorage';
import {ViewershipReporterId} from '../reporterIds';
import {WakeupDetectorState} from '../WakeupDetector';
import {withMainPlayer} from '../withMainPlayer';
import {toSeconds} from './AssetPositions';
import {createViewershipEvent, type Viewing} from './createViewershipEvent';
import {getContent} from './getContent';
import {findOpenViewings, holdViewing} from './openViewings';
import {SessionRunLog} from './SessionRunLog';
import type {SessionRunLogItem} from './SessionRunLogItem';
import {toViewershipError, ViewershipError} from './ViewershipError';
import type {ViewershipEvent} from './ViewershipEvent';
import {AssetType, EventType, ViewershipEventStatus} from './vocabulary';

const TAG = 'ViewershipReporter';

/**
 * Content types without an entry are not followed at all: handlePlayerEvent returns before it
 * touches any state.
 */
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
  /**
   * Both flags count as true when left out. False keeps the value that the event already has.
   */
  updateStopIndex?: boolean;
  updateDuration?: boolean;
}

/** What the viewings between a start and its stop have in common. */
interface Playback {
  /** Where it was last heard to be, in seconds. */
  position: number;
  /** The first position that it told. */
  begin?: number;
  /** The last programme that was told of. */
  programme?: EventObject;
  /**
   * Kept beside the event, because a viewing that continues this playback is created with it.
   */
  contentLocation: ContentLocation | '';
}

const nowInSeconds = () => eventTime() / 1000;
const missingEvent = () =>
  Log.info(TAG, 'Unable to update current viewership event - current event is missing');

/** Turns what players do into events that tell who watched what, how far and how it ended. */
export class ViewershipReporter extends EventEmitter<ReportingEvents> implements AnalyticsReporter {
  readonly reporterId = ViewershipReporterId;
  private readonly storage = new ViewershipEventsStorage(mw.configuration.reportingEventsLimit);
  private readonly wakeupDetector = mw.wakeupDetector;
  /** The viewing that goes on. */
  private viewershipEvent: ViewershipEvent | undefined;
  /**
   * Starts as a function that does nothing, so that no caller has to check. It can be called twice
   * for one viewing, by closeEvent and then by the next openEvent.
   */
  private releaseViewing = doNothing;
  /** Held while the programme of a viewing is being looked up: what follows belongs to that viewing. */
  private readonly sequence = new Sequence();
  /** Whatever ends a viewing under it, its next progress begins another one. */
  private playback: Playback | undefined;
  /** When the next position refreshes the stored event. */
  private nextUpdateTime = 0;
  /** Once per run of trick play. */
  private updatePositionOnRewinding = true;

  /**
   * Kept so that clear can remove it. Changes to states other than 'active' leave the viewing
   * open.
   */
  private readonly appStateSubscription = zelvoAppState.addEventListener(
    ZelvoAppStateEventType.Change,
    state => {
      if (state === 'active') this.onReturn();
    },
  );

  constructor() {
    super();
    this.wakeupDetector.on(WakeupDetectorState.Wakeup, this.onWakeup);
  }

  /**
   * Both subscriptions are to objects that outlive this reporter. onWakeup is an arrow function in
   * a field, so the reference taken off here is the very one that the constructor put on.
   */
  override clear(): void {
    super.clear();
    this.appStateSubscription.remove();
    this.wakeupDetector.off(WakeupDetectorState.Wakeup, this.onWakeup);
  }

  /** What an earlier run of the application left open has ended with it. */
  handleLoginEvent(): Promise<void> {
    return this.closeAllOpenEvents(ViewershipError.UnexpectedApplicationTermination);
  }

  handleBeforeLogoutEvent(): Promise<void> {
    return new Promise(resolve => {
      // Resolving with the promise of endPlayback makes the logout wait until the last viewing is
      // stored, even if the sequence delays the action.
      this.run(() => resolve(this.endPlayback()));
    });
  }

  handleLogoutEvent(): void {}

  handleKeepAliveError(): void {}

  handleUIEvent(event: string): void {
    if (event === UIEvent.AppClosure) this.run(() => void this.endPlayback());
  }

  preparePackagePayload(): Promise<PackagePayload> {
    return this.storage.preparePackagePayload();
  }

  cleanupStorageEvents({viewershipEvent = []}: PackagePayload): Promise<void> {
    return this.storage.removeStorageEvents(viewershipEvent);
  }

  /**
   * Null between two viewings, also while the programme of the next one is still being looked up
   * after a close.
   */
  getCurrentEventIdData(): EventIdData | null {
    if (!this.viewershipEvent) return null;
    const {eventId, eventTimestamp} = this.viewershipEvent;
    return {eventId, eventTimestamp};
  }

  handlePlayerEvent(event: PlayerEvent, eventParams: unknown, context: PlayerEventContext): void {
    const assetType = assetTypes[context.contentType];
    if (!assetType) return;
    // While the sequence is held the action runs later, when the main player may have moved on.
    // resume prefers the player parameters in the context to asking the player then.
    const kept = this.sequence.isHeld ? withMainPlayer(context) : context;
    this.run(() => this.followPlayer(event, eventParams, kept, assetType));
  }

  /** What slept ends before anything else happens. */
  private run(action: () => void): void {
    // Checked before the action is handed over, so that a close from onWakeup, which uses the same
    // sequence, gets in ahead of it.
    this.wakeupDetector.check();
    this.sequence.run(action);
  }

  private followPlayer(
    event: PlayerEvent,
    eventParams: unknown,
    context: PlayerEventContext,
    assetType: AssetType,
  ): void {
    // Logged before the switch, so that a stop or an error still reaches the log of the viewing
    // that it is about to close.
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
        // Noted even during trick play, hence ahead of the next check. Later positions do not
        // replace it.
        if (this.playback) this.playback.begin ??= position;
        // Positions told during trick play neither refresh the event nor open a new one.
        if (context.isRewinding) break;
        if (!this.viewershipEvent) this.resume(params, context, assetType);
        else if (this.isInToldProgramme(this.viewershipEvent, position)) {
          // The programme was told earlier, so a media update is made up from it, with the new
          // position as the place where the next viewing begins.
          const change = {event: this.playback?.programme, updatedOnPositionChangeRequest: true};
          this.handleMediaUpdate({...change, changedPosition: position}, context, assetType);
        } else if (eventTime() >= this.nextUpdateTime) {
          // Planned before the write, so that positions arriving while it is under way do not
          // start further ones.
          this.planNextUpdate(eventTime());
          void this.updateEvent({position: params.position});
        }
        break;
      case PlayerEvent.Stopped:
        void this.endPlayback(position);
        break;
      case PlayerEvent.StopRequested:
        // closeAtError takes the event away before its first await, so the endPlayback below finds
        // none and only clears the playback. If the error is one to log only, the event is still
        // there and endPlayback closes it as an ordinary stop.
        if (params.reason !== PlaybackStopReason.UserAction) void this.closeAtError(params.error, context);
        void this.endPlayback(position);
        break;
      case PlayerEvent.EndOfContent:
        // The playback is kept here, so that a viewer who seeks back from the end gets a new
        // viewing through resume.
        void this.closeEvent(EventType.EndOfContent, this.getEnd(context, assetType));
        break;
      case PlayerEvent.Error:
        void this.closeAtError(eventParams, context);
        break;
      case PlayerEvent.Rewinding:
        // Only the first event of a run stores a position. RewindStopped arms the flag for the
        // next run.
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
    // Must follow the switch: resume compares the new position with this one and would see no
    // movement if it were set earlier.
    if (this.playback) this.playback.position = position;
  }

  /** Its viewing was closed, and it goes on: after an error, a sleep, trick play or a return from the end. */
  private resume({position, ad}: PlayerEventParams, context: PlayerEventContext, assetType: AssetType): void {
    const {playRate} = context.mainPlayerParameters ?? mw.players.main.getParameters();
    // Nothing resumes after a stop, while paused, or without movement. After a last position of
    // 120, another 120 opens nothing, while 121 does.
    if (!this.playback || playRate === 0 || context.position === this.playback.position) return;
    // Within an ad the viewer's position is the ad's.
    const begin = ad ? context.position : position;
    this.createEvent(this.continueAt(begin, context.media, context, assetType));
  }

  /** Who seeks just after a sleep or trick play is told where he comes to before a viewing has begun again. */
  private isInToldProgramme({epgEvent, assetType}: ViewershipEvent, position: number): boolean {
    const {programme} = this.playback ?? {};
    // The end is exclusive, so a shared boundary belongs to the later programme. With the current
    // one from 1000 to 2000 and the told one from 2000 to 3000, position 2000 counts as having
    // crossed and 1999 does not.
    const isIn = ({start, end}: EventObject) => position >= toSeconds(start) && position < toSeconds(end);
    return assetType === AssetType.LIVE && !!programme && !!epgEvent && isIn(programme) && !isIn(epgEvent);
  }

  private continueAt(
    position: number | undefined,
    media: MediaObject,
    {allowingProduct: product, playbackSessionId}: PlayerEventContext,
    assetType: AssetType,
    items: SessionRunLogItem[] = [],
  ): Viewing {
    // A start-up time of 0 keeps handleReady from measuring one, for the stream was already
    // running. A missing position falls back to the default and marks the start index as open to
    // correction.
    return {
      position: position ?? this.getDefaultPosition(assetType),
      media,
      assetType,
      product,
      isStartIndexProper: position !== undefined,
      startUpTime: 0,
      playbackSessionId,
      contentLocation: this.playback?.contentLocation,
      items,
    };
  }

  private handleInitializeEvent(
    {position}: PlayerEventParams,
    {media, allowingProduct: product}: PlayerEventContext,
    assetType: AssetType,
  ): void {
    // Zero counts as no position here, so a later media update may still correct the start index.
    const isStartIndexProper = !!position;
    // A fresh object drops the first position and programme of the playback before. It is set
    // ahead of createEvent, which clears it again on failure.
    this.playback = {position: 0, contentLocation: ''};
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
    // The interval is configured in seconds and the clock runs in milliseconds: an interval of 30
    // planned at 1000000 falls due at 1030000.
    this.nextUpdateTime = now + mw.configuration.reportingEventsUpdateInterval * 1000;
  }

  private getDefaultPosition(assetType: AssetType): number {
    return assetType === AssetType.LIVE ? nowInSeconds() : 0;
  }

  /** What cannot be told of opens nothing. */
  private createEvent(viewing: Viewing): void {
    const onFailure = (error: unknown) => {
      // Without a playback resume does nothing, so the following positions do not repeat the
      // failed attempt. The next Initialize starts afresh.
      this.playback = undefined;
      Log.error(TAG, 'Failed to create new viewership event - got error', error);
    };
    try {
      const creation = createViewershipEvent(viewing);
      if (creation instanceof Promise) {
        // Player events that arrive during the lookup wait until the event is open. A failed
        // lookup passes through onFailure and then releases the sequence as well.
        this.sequence.hold();
        void creation.then(event => this.openEvent(event), onFailure).then(() => this.sequence.release());
      } else this.openEvent(creation);
    } catch (error) {
      // Reached when the media is refused before any lookup, since that error is thrown and not
      // given as a rejection.
      onFailure(error);
    }
  }

  private openEvent(event: ViewershipEvent): void {
    this.viewershipEvent = event;
    this.releaseViewing();
    // closeAllOpenEvents spares the ids that findOpenViewings returns, so a viewing is held for as
    // long as it is open.
    this.releaseViewing = holdViewing(event.eventId);
    // Counted from the start of the viewing and not from now, as a lookup may have taken time in
    // between.
    this.planNextUpdate(event.eventTimestamp);
    void this.storage.saveEvent(event);
  }

  private async handleReady({playbackSessionId}: PlayerEventContext): Promise<void> {
    const event = this.viewershipEvent;
    if (!event) return missingEvent();
    // Only the first Ready counts. An event stamped 1000 that is ready at 1850 gets 850
    // milliseconds, and a later Ready changes nothing.
    event.startUpTime ??= eventTime() - event.eventTimestamp;
    if (playbackSessionId) event.playbackSessionId = playbackSessionId;
    return this.storage.updateEvent(event);
  }

  private async updateContentLocation(
    contentLocation: NonNullable<PlayerEventParams['contentLocation']>,
  ): Promise<void> {
    const event = this.viewershipEvent;
    // Kept for the playback even when no event is open, so that the next viewing starts with it.
    if (this.playback) this.playback.contentLocation = contentLocation;
    if (!event) return missingEvent();
    event.contentLocation = contentLocation;
    return this.storage.updateEvent(event);
  }

  /**
   * closeEvent must pass its event, since it has already cleared the field that the default reads.
   */
  private async updateEvent(progress: Progress, event = this.viewershipEvent): Promise<void> {
    if (!event) return missingEvent();
    const {position, duration, updateStopIndex = true, updateDuration = true} = progress;
    // Time on the clock since the event began, pauses included: 10000 to 70400 milliseconds gives
    // 60 seconds.
    if (updateDuration) event.duration = Math.round((eventTime() - event.eventTimestamp) / 1000);
    if (updateStopIndex) {
      const {positions, reachedIndex} = event.sessionRunLog;
      if (positions.programmeStart !== undefined) {
        // With a programme start of 1000 and a length of 600, position 1300 gives 300. Position
        // 1610 gives 610, beyond the end, so the reached index is used if there is one. A missing
        // or zero position is replaced by the clock.
        const index = Math.round((position || nowInSeconds()) - positions.programmeStart);
        // The viewer may leave the next programme before anybody has told of it.
        event.stopIndex = index > positions.length ? (reachedIndex ?? index) : index;
      } else {
        // Without a programme start the position is the index itself. A position of 0 gives way to
        // the duration, and if that is missing too, the old stop index stays.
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
    const event = this.viewershipEvent;
    // At once: what the player tells while it is being stored belongs to no viewing, or to the next.
    this.viewershipEvent = undefined;
    // Makes a second close harmless, which callers rely on when a stop follows an error or a
    // sleep.
    if (!event) return;
    this.releaseViewing();
    event.status = ViewershipEventStatus.Closed;
    event.eventType = eventType;
    // Done before updateEvent, so that the closing reason is stored in the same write.
    event.sessionRunLog.updateLastSessionRunLogItemStopReason(eventType, errorCode);
    await this.updateEvent(progress, event);
  }

  /**
   * The default is read as the call begins, before the next line clears the playback. Logout and
   * closure of the application thus end at the last position heard.
   */
  private endPlayback(position = this.playback?.position): Promise<void> {
    this.playback = undefined;
    return this.closeEvent(EventType.StopPlayback, {position});
  }

  private async closeAtError(
    failure: unknown,
    {playbackSessionId, position}: PlayerEventContext,
  ): Promise<void> {
    // Such an error leaves the viewing open and without an error code.
    if (failure instanceof Error && failure.type === ErrorType.NativePlayerErrorToLogOnly) {
      const reason = 'native error can be ignored.';
      Log.info(TAG, `There is no need to close current viewership event - ${reason}`);
      return;
    }
    const errorCode = toViewershipError(failure);
    // Has to happen before closeEvent, which takes the event out of this field.
    if (this.viewershipEvent) {
      this.viewershipEvent.errorCode = errorCode;
      if (playbackSessionId) this.viewershipEvent.playbackSessionId = playbackSessionId;
    }
    await this.closeEvent(EventType.ErrorDuringPlayback, {position}, errorCode);
  }

  private async closeAllOpenEvents(errorCode: ViewershipError): Promise<void> {
    const eventType = EventType.ErrorDuringPlayback;
    const open = await findOpenViewings();
    await this.storage.updateStorageEvents(event => {
      // Spared are the viewing of this reporter and those found open elsewhere. The own id is read
      // anew for each stored event, as one may have opened during the wait.
      const isOver = event.eventId !== this.viewershipEvent?.eventId && !open.has(event.eventId);
      if (event.status !== ViewershipEventStatus.Open || !isOver) return event;
      // The items are copied because the update below changes them in place.
      const sessionRunLog = event.sessionRunLog.map(item => ({...item}));
      SessionRunLog.updateLastSessionRunLogItemStopReason(sessionRunLog, eventType, errorCode);
      // With no stop index stored, the viewing ends where it began: a start of 300 gives a stop of
      // 300.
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
        // The duration only matters where the position is 0, which updateEvent takes as missing.
        return {position, duration: getContent(playable)?.duration ?? 0};
    }
  }

  private readonly onReturn = (): void => {
    // Time spent in the background was not watched, so the event keeps the stop index and duration
    // of its last update.
    const progress = {updateStopIndex: false, updateDuration: false};
    this.run(() => void this.closeEvent(EventType.BackFromBackground, progress));
  };

  private readonly onWakeup = ({asleepSince}: {asleepSince: number}): void => {
    // Goes straight to the sequence, as run would start another wakeup check. closeEvent works out
    // the duration before its first await, so it still counts up to the moment of falling asleep.
    this.sequence.run(() =>
      atTime(asleepSince, () => {
        void this.closeEvent(EventType.BackFromBackground, {position: this.playback?.position});
      }),
    );
  };

  private handleMediaUpdate(
    params: PlayerEventParams,
    context: PlayerEventContext,
    assetType: AssetType,
  ): void {
    const current = this.viewershipEvent;
    // Remembered even when no viewing is open, for isInToldProgramme compares later positions with
    // it.
    if (this.playback && params.event) this.playback.programme = params.event;
    if (!current || !params.event) return;
    if (params.event.id !== current.epgEventId) {
      this.handleEventUpdate(current, params.event, params, context, assetType);
      return;
    }
    // The programme may have been looked up for a while.
    const position = this.playback?.begin || context.position;
    // The start is corrected at most once, and only if it was a default.
    if (!position || current.isStartIndexProper) return;
    const {programmeStart} = current.sessionRunLog.positions;
    // With a programme start of 1000 and a first position of 1250 the index is 250.
    const index = programmeStart === undefined ? position : Math.round(position - programmeStart);
    current.isStartIndexProper = true;
    current.startIndex = index;
    // The stop index moves along, so that the viewing has no length until the next update. Nothing
    // is written here; the next stored update carries the change.
    current.stopIndex = index;
    current.sessionRunLog.updateFirstSessionRunLogItemStartIndex(index);
  }

  /** Playback has come to another programme: one viewing ends, the next begins. */
  private handleEventUpdate(
    current: ViewershipEvent,
    programme: EventObject,
    {updatedOnPositionChangeRequest: isRequested, changedPosition}: PlayerEventParams,
    context: PlayerEventContext,
    assetType: AssetType,
  ): void {
    // The stop index is settled below, before this runs, so closing must not work it out again
    // from the position.
    const close = () => void this.closeEvent(EventType.EndOfContent, {updateStopIndex: false});
    // Trick play may lead farther: where it ends the next viewing begins.
    if (isRequested && context.isRewinding) return close();

    const {epgEvent, sessionRunLog} = current;
    // What the old log already holds of the new programme moves to the next viewing. Empty if the
    // log saw nothing of it.
    const items = sessionRunLog.handOver(programme, context.media.id);
    const [first] = items;
    const {reachedIndex} = sessionRunLog;
    // Without a reached index, a programme that simply ran out counts as seen to its end: one hour
    // gives 3600. After a requested change the last stop index stays.
    if (reachedIndex !== undefined) current.stopIndex = reachedIndex;
    else if (epgEvent && !isRequested && !first)
      current.stopIndex = toSeconds(epgEvent.end) - toSeconds(epgEvent.start);

    const start = toSeconds(programme.start);
    // A logged item is the most exact source: a start of 5000 and an item at 12 give 5012. Next
    // comes the told position, then the programme's start. A requested change without a position
    // stays undefined, and continueAt picks the default.
    const begin = first ? start + first.startIndex : (changedPosition ?? (isRequested ? undefined : start));
    // Live television counts since the epoch, time-shifted since the programme's start.
    const position = begin === undefined || assetType === AssetType.LIVE ? begin : begin - start;
    // The boundary was where the picture crossed it, whenever that is told.
    atTime(first ? Date.parse(first.startTime) : eventTime(), () => {
      // The old event must be closed first, because openEvent overwrites the field that holds it.
      // Passing the programme as the media spares the new viewing a catalogue lookup.
      close();
      this.createEvent(this.continueAt(position, programme, context, assetType, items));
    });
  }
}
