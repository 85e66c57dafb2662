import {timeout} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {shallowEqual} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {
  CatalogEvent,
  isEvent,
  isSingleRecording,
  OngoingEventRecording,
  PVREvent,
  RecordingStatus,
  RecordingType,
  SortRecordingsBy,
} from '@/foundation/domain';
import {EventEmitter, Timer} from '@/foundation/events';
import {Reattempts} from '@/foundation/http/Reattempts';
import {MediaUtils} from '@/foundation/media';
import type {
  GuardTimes,
  PVRQuota,
  RecordingCacheData,
  RecordingChanges,
  RecordingsCache,
  RecordingsQuery,
} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {places} from '@/mw/customer/places';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import {getGuardTimeChoices, getTuneTime, type GuardTimeChoices} from './guardTimes';
import {JitteredTimer} from './JitteredTimer';

const TAG = 'PVR';

interface PVREvents {
  [PVREvent.PVRQuotaChanged]: PVRQuota;
  [PVREvent.PVRRecordingsChanged]: void;
}

/** As a screen gathers them: the event may be missing still. */
export interface ScheduleParameters {
  type: RecordingType;
  event?: EventObject | undefined;
  guardTimes?: GuardTimes | undefined;
  isDeleteProtected?: boolean | undefined;
  startTime?: undefined;
  /** The scope of a series recording. */
  [option: string]: unknown;
}

const invalid = (message: string): Error => new Error(ErrorType.InvalidParameter, message);

const noQuota: PVRQuota = {available: 0, remaining: 0};

/** From when an event that is on air is recorded; nothing leaves it to the back office. */
const getOngoingStart = (event: EventObject): Date | undefined => {
  const channel = mw.catalog.getChannelById(event.channelId);
  if (!channel) throw invalid("can't schedule for unknown channel for live event");
  switch (channel.ongoingEventRecording) {
    case OngoingEventRecording.FromTunePoint: {
      const tuned = getTuneTime(channel);
      if (!tuned) return new Date();
      return tuned > event.start ? tuned : event.start;
    }
    case OngoingEventRecording.FromStart:
      return event.start;
    case OngoingEventRecording.NotAllowed:
      throw invalid(
        'Failed to create query to schedule a new recording - recording ongoing event on this channel is forbidden',
      );
    default:
      return undefined;
  }
};

/** The recordings that the back office keeps for the customer. */
export class PVR extends EventEmitter<PVREvents> {
  readonly cachedData: RecordingsCache = new Map();
  quota: PVRQuota = noQuota;
  private readonly quotaTimer = new Timer(true);
  readonly refreshTimer = new JitteredTimer(true);
  private readonly reattempts = new Reattempts();
  private readonly lateRefreshes = new Set<number>();
  /** Changes with each logout: an action begun before it refreshes nothing. */
  private epoch = 0;

  readonly getCachedData = (id: string): RecordingCacheData | undefined => this.cachedData.get(id);

  readonly cacheRecordingData = (recording: RecordingObject): void => {
    const {event, recordingType, recordOnlyNewSince, seedEventId, series, status} = recording;
    const isSeries = recordingType === RecordingType.Series;
    const id = isSeries ? series?.id : event?.id;
    if (!id || status === undefined) return;
    this.cachedData.set(id, {status, recordingType, ...(isSeries && {seedEventId, recordOnlyNewSince})});
  };

  async getRecordings(query: RecordingsQuery): Promise<RecordingObject[]> {
    const recordings = await places.correctAll(boProxy.bo.getRecordings(query));
    recordings.forEach(this.cacheRecordingData);
    return recordings;
  }

  /** Replaces all states at once. Silent: nobody is told. */
  async updateRecordingsList(silent = false): Promise<void> {
    if (!mw.configuration.keepStatesOfRecordings) return;
    const states = await boProxy.bo.getAllRecordingsCacheData();
    this.cachedData.clear();
    for (const [id, state] of states) this.cachedData.set(id, state);
    if (!silent) mw.catalog.notify(CatalogEvent.EventsIsRecordedUpdated, []);
  }

  async updateRecordingStateMap(events: EventObject[]): Promise<void> {
    if (!events.length) return;
    const states = await boProxy.bo.getRecordingsStatus(events);
    if (!states.size) {
      this.removeDeletedRecordingsFromCache(events);
      return;
    }
    const changed = [...states].filter(([id, state]) => !shallowEqual(state, this.cachedData.get(id)));
    for (const [id, state] of changed) this.cachedData.set(id, state);
    const changedIds = new Set(changed.map(([id]) => id));
    const changedEvents = events.filter(({id}) => changedIds.has(id));
    mw.catalog.notify(CatalogEvent.EventsIsRecordedUpdated, changedEvents);
  }

  removeDeletedRecordingsFromCache(items: MediaObject[]): void {
    for (const {id} of items) this.cachedData.delete(id);
    mw.catalog.notify(CatalogEvent.EventsIsRecordedUpdated, items.filter(isEvent));
  }

  async getAndUpdateEventsRecordingState(recordings: RecordingObject[]): Promise<void> {
    await this.updateRecordingStateMap(await this.getRecordingsEvents(recordings));
  }

  /** The recorded events: of single recordings as they are, of series those that the guide holds. */
  async getRecordingsEvents(recordings: RecordingObject[]): Promise<EventObject[]> {
    const singles = recordings.filter(isSingleRecording);
    const others = recordings.filter(recording => !isSingleRecording(recording));
    const ofSeries = await Promise.all(others.map(recording => this.getSeriesRecordingEvents(recording)));
    return [...singles.map(({event}) => event), ...ofSeries.flat()];
  }

  async getSeriesRecordingEvents(series: RecordingObject): Promise<EventObject[]> {
    const children = await this.getChildren(series);
    const ofType = (type: RecordingType) => children.filter(({recordingType}) => recordingType === type);
    const ofSeasons = await Promise.all(
      ofType(RecordingType.Series).map(child => this.getSeriesRecordingEvents(child)),
    );
    return [...this.getEventsCachedInEpg(ofType(RecordingType.Single)), ...ofSeasons.flat()];
  }

  private async getChildren(parentRecording: RecordingObject): Promise<RecordingObject[]> {
    try {
      return await boProxy.bo.getRecordings({parentRecording});
    } catch (error) {
      Log.warn(TAG, 'getSeriesRecordingEvents: failed to get recordings', error);
      return [];
    }
  }

  getEventsCachedInEpg(recordings: RecordingObject[]): EventObject[] {
    return recordings.flatMap(({event}) => {
      const cached = event && mw.catalog.getEpgCacheEventById(event.id, event.channelId);
      return cached ? [cached] : [];
    });
  }

  // Lifecycle

  initialize(): void {
    if (!mw.configuration.isNPVRPossible) return;
    this.refreshTimer.setJitter(mw.configuration.recordingsRefreshIntervalJitter);
    void this.loadRecordingsList(true);
    this.scheduleRecordingsListRefresh();
    this.scheduleQuotaRefresh();
  }

  uninitialize(): void {
    this.epoch += 1;
    this.quota = noQuota;
    this.cancelRecordingsListRefresh();
    this.cancelQuotaRefresh();
    this.lateRefreshes.forEach(id => clearTimeout(id));
    this.lateRefreshes.clear();
  }

  /** Until it succeeds. */
  private async loadRecordingsList(silent = false): Promise<void> {
    const {epoch} = this;
    try {
      await this.updateRecordingsList(silent);
      this.reattempts.end();
    } catch (error) {
      Log.error(TAG, 'loadRecordingsList: failed to update list', error);
      this.loadRecordingsListAgain(epoch);
    }
  }

  private loadRecordingsListAgain(epoch: number): void {
    if (epoch === this.epoch) this.reattempts.schedule(() => void this.loadRecordingsList());
  }

  scheduleRecordingsListRefresh(): void {
    const {keepStatesOfRecordings, recordingsRefreshInterval} = mw.configuration;
    if (!keepStatesOfRecordings || !(recordingsRefreshInterval > 0)) return;
    this.refreshTimer.start(
      () => void this.loadRecordingsList(),
      recordingsRefreshInterval * DateUtils.msInMin,
    );
  }

  cancelRecordingsListRefresh(): void {
    this.refreshTimer.stop();
    this.reattempts.end();
  }

  scheduleQuotaRefresh(): void {
    const {quotaRefreshInterval} = mw.configuration;
    if (!(quotaRefreshInterval > 0)) return;
    this.quotaTimer.start(() => {
      this.refreshCachedPVRQuota().catch((error: unknown) => {
        Log.error(TAG, 'scheduleQuotaRefresh: failed to refresh quota', error);
      });
    }, quotaRefreshInterval * DateUtils.msInMin);
  }

  cancelQuotaRefresh(): void {
    this.quotaTimer.stop();
  }

  // Quota

  setPVRQuota(quota: PVRQuota): void {
    const {available, remaining} = quota;
    if (available === this.quota.available && remaining === this.quota.remaining) return;
    this.quota = quota;
    Log.debug(TAG, `NPVR quota changed with available space ${available} and remaining space ${remaining}`);
    this.notify(PVREvent.PVRQuotaChanged, quota);
  }

  getCachedPVRQuota(): PVRQuota {
    return this.quota;
  }

  async getPVRQuota(): Promise<PVRQuota> {
    await this.refreshCachedPVRQuota();
    return this.quota;
  }

  async refreshCachedPVRQuota(): Promise<void> {
    this.setPVRQuota(await boProxy.bo.getNPVRQuota());
  }

  // Choices

  defaultSorting(status?: RecordingStatus): {type: SortRecordingsBy; ascending: boolean} {
    return {type: SortRecordingsBy.start, ascending: status === RecordingStatus.Scheduled};
  }

  getAvailableGuardTimes(event?: EventObject, recording?: RecordingObject): GuardTimeChoices {
    return getGuardTimeChoices(event, recording);
  }

  verifyGuardTimes({start, end}: GuardTimes, event?: EventObject, recording?: RecordingObject): boolean {
    const choices = this.getAvailableGuardTimes(event, recording);
    return (
      (start === undefined || choices.start.includes(start)) &&
      (end === undefined || choices.end.includes(end))
    );
  }

  isEventNPVRAllowed(event: EventObject): boolean {
    const {enabledRecordingPastEvents, isNPVRPossible} = mw.configuration;
    if (!isNPVRPossible || !event.customProperties['isNetworkRecordingAllowed']) return false;
    const channel = mw.catalog.getChannelById(event.channelId);
    if (event.isPast) {
      const oldestStart = Date.now() - (channel?.recordingInThePastLimit ?? 0) * DateUtils.msInMin;
      const isRecent = !channel || event.start.getTime() >= oldestStart;
      return enabledRecordingPastEvents && event.hasTstv && isRecent;
    }
    return !event.isNow || channel?.ongoingEventRecording !== OngoingEventRecording.NotAllowed;
  }

  isSeriesNPVRAllowed(event: EventObject): boolean {
    return (
      mw.configuration.isNPVRPossible &&
      MediaUtils.isSeriesEpisode(event.title) &&
      !!event.customProperties['isNetworkRecordingAllowed']
    );
  }

  // Actions

  async scheduleRecording(request: ScheduleParameters): Promise<void> {
    const {event, guardTimes, type} = request;
    Log.debug(TAG, 'scheduleRecording | guardTimes: ', guardTimes);
    const checkedEvent = type === RecordingType.Single ? event : undefined;
    if (guardTimes && !this.verifyGuardTimes(guardTimes, checkedEvent)) {
      throw invalid('scheduleRecording: guardTime provided in params is not not allowed by ZVFD');
    }
    const {epoch} = this;
    const recording = await this.attempt(() => this.scheduleRecordingImpl(request));
    await this.refreshRecordingsState([recording], epoch);
  }

  async scheduleRecordingImpl(request: ScheduleParameters): Promise<RecordingObject> {
    const {event} = request;
    if (!event) {
      Log.error(TAG, 'Failed to schedule a new recording an event is required');
      throw invalid('Failed to schedule a new recording');
    }
    const startTime = event.isNow ? getOngoingStart(event) : undefined;
    return boProxy.bo.scheduleRecording({...request, event, ...(startTime && {startTime})});
  }

  async updateRecording(recording: RecordingObject, changes: RecordingChanges): Promise<void> {
    const event = recording.recordingType === RecordingType.Single ? recording.event : undefined;
    if (changes.guardTimes && !this.verifyGuardTimes(changes.guardTimes, event, recording)) {
      throw invalid('updateRecordings: guardTime provided in params is not not allowed by ZVFD');
    }
    await this.thenRefresh([recording], () => boProxy.bo.updateRecording(recording, changes));
  }

  deleteRecordings(recordings: RecordingObject[]): Promise<void> {
    return this.thenRefresh(recordings, () => boProxy.bo.deleteRecordings(recordings));
  }

  cancelRecordings(recordings: RecordingObject[]): Promise<void> {
    return this.thenRefresh(recordings, () => boProxy.bo.cancelRecordings(recordings));
  }

  resumeRecordings(recordings: RecordingObject[]): Promise<void> {
    return this.thenRefresh(recordings, () => boProxy.bo.resumeRecordings(recordings));
  }

  /** Also after a failure: part of the action may have been done. */
  private async thenRefresh(recordings: RecordingObject[], action: () => Promise<void>): Promise<void> {
    const {epoch} = this;
    try {
      await this.attempt(action);
    } finally {
      await this.refreshRecordingsState(recordings, epoch);
    }
  }

  /** A slow back office may still do what was given up here. */
  private async attempt<Result>(action: () => Promise<Result>): Promise<Result> {
    const {epoch} = this;
    try {
      return await action();
    } catch (error) {
      if (epoch === this.epoch) this.refreshLater();
      throw error;
    }
  }

  // States after an action

  /** Never fails: the action itself has ended by now, and its outcome stands. */
  async refreshRecordingsState(recordings: RecordingObject[], epoch = this.epoch): Promise<void> {
    try {
      if (epoch === this.epoch) await this.refreshCachedPVRQuota();
    } catch (error) {
      Log.error(TAG, 'refreshRecordingsState: failed to refresh quota', error);
    }
    try {
      if (epoch === this.epoch) await this.updateRecordingsStates(recordings);
    } catch (error) {
      Log.error(TAG, 'refreshRecordingsState: failed to refresh states', error);
      this.loadRecordingsListAgain(epoch);
    }
  }

  /** Resolves before the states of series are fresh: the back office needs a while to spread the change. */
  async updateRecordingsStates(recordings: RecordingObject[]): Promise<void> {
    if (!mw.configuration.keepStatesOfRecordings) {
      await mw.catalog.updateEventsIsRecorded(await this.getRecordingsEvents(recordings));
      this.notify(PVREvent.PVRRecordingsChanged);
      return;
    }
    const singles = recordings.filter(isSingleRecording);
    if (singles.length < recordings.length) this.refreshLater();
    if (!singles.length) return;
    await this.getAndUpdateEventsRecordingState(singles);
    this.notify(PVREvent.PVRRecordingsChanged);
  }

  private refreshLater(): void {
    const {epoch} = this;
    const seconds = mw.configuration.recordingsRefreshDelayAfterUpdateAction;
    Log.info(TAG, 'updateRecordingsStates', `scheduling recordings refresh in ${seconds}s`);
    const refresh = async () => {
      this.lateRefreshes.delete(id);
      try {
        await this.updateRecordingsList();
        this.notify(PVREvent.PVRRecordingsChanged);
        Log.info(TAG, 'updateRecordingsStates - recordings refreshed');
      } catch (error) {
        Log.error(TAG, 'updateRecordingsStates: failed to refresh recordings', error);
        this.loadRecordingsListAgain(epoch);
      }
    };
    const id = timeout(() => void refresh(), seconds * DateUtils.msInSec);
    this.lateRefreshes.add(id);
  }

  /** The guide asks for it. */
  async updateEventsRecordingsState(events: EventObject[]): Promise<void> {
    if (mw.configuration.keepStatesOfRecordings) await this.updateRecordingStateMap(events);
    else await mw.catalog.updateEventsIsRecorded(events);
    this.notify(PVREvent.PVRRecordingsChanged);
  }
}
