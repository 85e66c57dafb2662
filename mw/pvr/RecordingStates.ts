/*
 * Keeps a map from event or series id to recording state, fed by the back office, so that a state
 * can be looked up without waiting. A recordings query, a full reload and a status request for
 * given events fill this one map. Recordings can also be resolved to events first, walking down
 * from a series through its children, and those events then go into the status request. The
 * catalog is told of reloads, status updates and removals, while a plain recordings query fills
 * the map without telling it.
 */
import {shallowEqual} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {CatalogEvent, isEvent, isSingleRecording, RecordingType, type PVREvent} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {
  PVRQuota,
  RecordingCacheData,
  RecordingsCache,
  RecordingsQuery,
} from '@/mw/bo-proxy/bo/BOAdapter';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';

export const TAG = 'PVR';

export interface PVREvents {
  [PVREvent.PVRQuotaChanged]: PVRQuota;
  [PVREvent.PVRRecordingsChanged]: void;
}

/** What is recorded, by event and by series, ready without asking the back office. */
export class RecordingStates extends EventEmitter<PVREvents> {
  readonly cachedData: RecordingsCache = new Map();

  readonly getCachedData = (id: string): RecordingCacheData | undefined => this.cachedData.get(id);

  /**
   * An arrow field, because it is handed bare to forEach below and a plain method would lose its
   * this there.
   */
  readonly cacheRecordingData = (recording: RecordingObject): void => {
    const {event, recordingType, recordOnlyNewSince, seedEventId, series, status} = recording;
    const isSeries = recordingType === RecordingType.Series;
    const id = isSeries ? series?.id : event?.id;
    // Status is compared with undefined, so a falsy but real value is still stored.
    if (!id || status === undefined) return;
    // The entry is replaced whole, not merged. Spreading false adds nothing, so only series
    // entries carry the two extra fields.
    this.cachedData.set(id, {status, recordingType, ...(isSeries && {seedEventId, recordOnlyNewSince})});
  };

  async getRecordings(query: RecordingsQuery): Promise<RecordingObject[]> {
    const recordings = await boProxy.bo.getRecordings(query);
    recordings.forEach(this.cacheRecordingData);
    return recordings;
  }

  /** Replaces all states at once. Silent: nobody is told. */
  async updateRecordingsList(silent = false): Promise<void> {
    if (!mw.configuration.keepStatesOfRecordings) return;
    const states = await boProxy.bo.getAllRecordingsCacheData();
    // Cleared only once the answer is here: a failed request leaves the old states in place. With
    // no await before the refill, no reader meets a half-filled map.
    this.cachedData.clear();
    for (const [id, state] of states) this.cachedData.set(id, state);
    if (!silent) mw.catalog.notify(CatalogEvent.EventsIsRecordedUpdated, []);
  }

  async updateRecordingStateMap(events: EventObject[]): Promise<void> {
    if (!events.length) return;
    const states = await boProxy.bo.getRecordingsStatus(events);
    // An empty answer means that none of these events has a recording any more, so their entries
    // go.
    if (!states.size) {
      this.removeDeletedRecordingsFromCache(events);
      return;
    }
    // Compared before anything is written. If a and b come back and a equals its cached state,
    // only b is stored and passed on.
    const changed = [...states].filter(([id, state]) => !shallowEqual(state, this.cachedData.get(id)));
    // Stored before the notification, so that listeners who look up a state find the new one.
    for (const [id, state] of changed) this.cachedData.set(id, state);
    const changedIds = new Set(changed.map(([id]) => id));
    const changedEvents = events.filter(({id}) => changedIds.has(id));
    mw.catalog.notify(CatalogEvent.EventsIsRecordedUpdated, changedEvents);
  }

  /**
   * Entries go by id whatever the kind of item, but only the events among them are passed to the
   * catalog.
   */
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

  /**
   * Calls itself for each child that is a series and stops where there are none. A series with two
   * single children and one season of three gives at most five events, as singles missing from the
   * guide's cache drop out.
   */
  async getSeriesRecordingEvents(series: RecordingObject): Promise<EventObject[]> {
    const children = await this.getChildren(series);
    const ofType = (type: RecordingType) => children.filter(({recordingType}) => recordingType === type);
    const ofSeasons = await Promise.all(
      ofType(RecordingType.Series).map(child => this.getSeriesRecordingEvents(child)),
    );
    return [...this.getEventsCachedInEpg(ofType(RecordingType.Single)), ...ofSeasons.flat()];
  }

  /**
   * Asks the back office directly, so the children don't enter the map. A failure counts as no
   * children, which keeps one broken branch from rejecting the whole Promise.all.
   */
  private async getChildren(parentRecording: RecordingObject): Promise<RecordingObject[]> {
    try {
      return await boProxy.bo.getRecordings({parentRecording});
    } catch (error) {
      Log.warn(TAG, 'getSeriesRecordingEvents: failed to get recordings', error);
      return [];
    }
  }

  /**
   * Returns the catalog's own event objects, not those attached to the recordings. A recording
   * without an event, or with one the guide doesn't hold, adds nothing.
   */
  getEventsCachedInEpg(recordings: RecordingObject[]): EventObject[] {
    return recordings.flatMap(({event}) => {
      const cached = event && mw.catalog.getEpgCacheEventById(event.id, event.channelId);
      return cached ? [cached] : [];
    });
  }
}
