/*
 * Works out what the record button of an event says from the event and its single and series
 * recordings. Null means there is no state to show. Events outside a series look at the single
 * recording alone; for episodes the series has its say where the single one gives no state or was
 * planned by the series.
 */
import {RecordingStatus} from '@/foundation/domain';
import {isSeriesEpisode} from '@/foundation/media';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {RecordingButtonState as State} from './RecordingButtonState';
import {isActive, isStandalone} from './recordingTraits';

/**
 * Allows undefined as a key, so the status of an absent recording can be looked up and simply
 * finds nothing.
 */
type ByStatus = ReadonlyMap<RecordingStatus | undefined, State>;
const {Scheduled, Recording, Recorded, Failed, Suspended} = RecordingStatus;

const singleStates: ByStatus = new Map([
  [Scheduled, State.PlannedSingle],
  [Recording, State.RecordingSingle],
  [Recorded, State.RecordedSingle],
  [Failed, State.FailedSingle],
]);
const episodeStates: ByStatus = new Map([
  [Scheduled, State.PlannedEpisode],
  [Recording, State.RecordingEpisode],
  [Recorded, State.RecordedEpisode],
  [Failed, State.FailedEpisode],
]);

function getSeriesState(event: EventObject, series: RecordingObject | undefined): State | null {
  // A suspended series counts as none, so recording can be offered again, provided the event or
  // its series may be recorded.
  if (!series || series.status === Suspended) {
    return event.isEventNPVRAllowed || event.isSeriesNPVRAllowed ? State.Record : null;
  }
  if (!isActive(series)) return null;
  // A seed event wins over recordOnlyNewSince: a series with both reads as "next episodes".
  if (series.seedEventId) return State.PlannedNextEpisodes;
  return series.recordOnlyNewSince ? State.PlannedNewEpisodes : State.PlannedAllEpisodes;
}

export function calculateRecordingButtonState(
  event: EventObject | null | undefined,
  single: RecordingObject | undefined,
  series: RecordingObject | undefined,
): State | null {
  if (!event) return null;
  // The back office is late in telling that a recording has begun.
  const status = single?.status === Scheduled && event.isNow ? Recording : single?.status;
  if (!isSeriesEpisode(event.title)) {
    // Permission matters only while there is no recording. An existing one keeps its state even if
    // recording is not allowed, and a status without an entry, such as Suspended, gives null.
    if (status === undefined) return event.isEventNPVRAllowed ? State.Record : null;
    return singleStates.get(status) ?? null;
  }
  // An episode scheduled by its active series shows the scope of the series, such as
  // PlannedAllEpisodes. Once the event is on, the status above has become Recording, so the same
  // episode shows RecordingEpisode.
  const isPlannedBySeries = status === Scheduled && isActive(series) && !isStandalone(single);
  return (!isPlannedBySeries && episodeStates.get(status)) || getSeriesState(event, series);
}
