/*
 * Builds RecordingObjects from answers and finds the episode to go on with. A single recording
 * takes its data from its event, while a series reads its child recordings through the same
 * fromJSON, so seasons and episodes nest by recursion. Values pass from parent to child (the seed
 * event and the parent id), and counts pass back up once the children are built. The cache data is
 * read straight from the JSON, without building recordings.
 */
import {convertScormToSeconds, DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {isSeriesRecording, RecordingErrorCode, RecordingStatus, RecordingType} from '@/foundation/domain';
import {
  toDate,
  toObject,
  toOptionalNumber,
  toOptionalText,
  toText,
  type JsonObject,
} from '@/foundation/utils/json';
import type {RecordingsCache} from '@/mw/bo-proxy/bo/BOAdapter';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {entriesOf, firstOf, hasList, isExcludedFromContinueWatching, listOf} from '../language/answerHelpers';
import {ChannelMapper} from './ChannelMapper';
import {ContentMapper} from './ContentMapper';
import {EventMapper} from './EventMapper';
import {firstOfEachSeries} from './firstOfEachSeries';
import {SeriesMapper} from './SeriesMapper';

/**
 * Partly recorded states share the status of the full ones: Partial counts as Recorded and
 * PartiallyRecording as Recording.
 */
const states = new Map<unknown, RecordingStatus>([
  ['Complete', RecordingStatus.Recorded],
  ['Partial', RecordingStatus.Recorded],
  ['Recording', RecordingStatus.Recording],
  ['PartiallyRecording', RecordingStatus.Recording],
  ['Failed', RecordingStatus.Failed],
  ['Scheduled', RecordingStatus.Scheduled],
  ['Deleted', RecordingStatus.Deleted],
]);

const factoryStates = new Map<unknown, RecordingStatus>([
  ['Active', RecordingStatus.Active],
  ['Completed', RecordingStatus.Completed],
  ['Suspended', RecordingStatus.Suspended],
]);

/**
 * State has precedence, and FactoryState is asked only where State is not in the first map. State
 * Other with FactoryState Completed gives Completed; if neither is known the status is undefined.
 */
const statusOf = ({State, FactoryState}: JsonObject) => states.get(State) ?? factoryStates.get(FactoryState);

const secondsOf = (duration: unknown): number => (duration ? convertScormToSeconds(toText(duration)) : 0);

const isSeries = ({recordingType}: RecordingObject) => recordingType === RecordingType.Series;

function getRecordingType({Type}: JsonObject): RecordingType {
  if (Type === 'Series') return RecordingType.Series;
  if (Type === 'Event') return RecordingType.Single;
  Log.warn('RecordingMapper', 'getRecordingType: not supported recording type', Type);
  return RecordingType.Unsupported;
}

/**
 * The event may be the very object that the guide's cache holds, so a change made to
 * recording.event can show in the guide too.
 */
function readEvent(recording: RecordingObject, json: JsonObject): void {
  const event = EventMapper.fromRecordingsJSON(json);
  recording.event = event;
  recording.pictures = event.title.pictures;
  recording.pcRatings = event.pcRatings;
  recording.lastViewDate = event.lastViewDate;
}

function readSeries(recording: RecordingObject, json: JsonObject, parent: RecordingObject | undefined): void {
  // Before the children, which inherit it.
  recording.seedEventId = toText(json['EventId']) || parent?.seedEventId;
  // These two belong to this series alone; unlike seedEventId they are not taken over from the
  // parent.
  recording.recordOnlyNewSince = toDate(json['RecordOnlyNewSince']);
  recording.seedSeriesNumber = toOptionalNumber(json['SeedSeriesNumber']);

  // Passing the recording as parent gives the children its id and its seed event, so both must be
  // set by now.
  const children = fromJSONArray(entriesOf(json, 'ChildRecordings', 'Recording'), recording);
  // The list is set only when the answer carries one, while the counts below are set in either
  // case and become 0 without children.
  if (hasList(json, 'ChildRecordings', 'Recording')) recording.recordings = children;
  recording.episodesCount = children.filter(child => !isSeries(child)).length;
  // Relies on the recursion having counted the episodes of each season already; a season without
  // episodes is left out. A series holding one episode, a season of two and an empty season has
  // episodesCount 1 and seasonsCount 1.
  recording.seasonsCount = children.filter(child => isSeries(child) && child.episodesCount > 0).length;

  // An answer that names its series by SeriesId alone still gets a series object with that id.
  const series = SeriesMapper.fromJSON(firstOf(json, 'SeriesCollection', 'Series') ?? {id: json['SeriesId']});
  recording.series = series;
  recording.pcRatings = series.pcRatings;
  // Without series pictures those of the first child's event serve; a first child that has no
  // event leaves the list empty.
  recording.pictures = series.pictures.length ? series.pictures : (children[0]?.event?.title.pictures ?? []);
}

/** Actual times that equal the planned ones show that the server has not counted the margins in. */
function readDuration(recording: RecordingObject, json: JsonObject): void {
  const before = secondsOf(json['GuardTimeStart']);
  const after = secondsOf(json['GuardTimeEnd']);
  // Guard times are stored in minutes, whereas the duration below stays in seconds.
  recording.guardTimeStart = before / DateUtils.sInMin;
  recording.guardTimeEnd = after / DateUtils.sInMin;
  // Falls back to the first content, so the contents must be read before this function runs.
  const duration = json['Duration'] ? secondsOf(json['Duration']) : (recording.contents[0]?.duration ?? 0);
  // A margin of 0 says nothing, since planned and actual times then agree anyway. One matching
  // side is enough to add both margins: one hour with margins of 2 and 5 minutes becomes 3600 +
  // 120 + 300 = 4020 seconds.
  const lacksMargins =
    (before !== 0 && json['StartTime'] === json['ActualStartTime']) ||
    (after !== 0 && json['EndTime'] === json['ActualEndTime']);
  recording.duration = lacksMargins ? duration + before + after : duration;
}

function fromJSON(element: unknown, parent?: RecordingObject): RecordingObject {
  const json = toObject(element);
  // A parent named in the answer wins over the one handed down by the recursion.
  const parentId = toOptionalText(firstOf(json, 'ParentRecordings', 'Recording')?.['id']) ?? parent?.id;
  const type = getRecordingType(json);
  const recording = new RecordingObject(toText(json['id']), type, toText(json['Name']), parentId);
  recording.channelId = ChannelMapper.toChannel(firstOf(json, 'Channels', 'Channel'))?.id || undefined;
  if (type === RecordingType.Single) readEvent(recording, json);
  if (type === RecordingType.Series) readSeries(recording, json, parent);
  EventMapper.applyBookmarkData(recording, json);
  // Must come before readDuration, which may take the length of the first content.
  recording.contents = ContentMapper.fromJSONArray(entriesOf(json, 'Contents', 'Content'));
  readDuration(recording, json);
  recording.profileId = toText(json['ProfileId']) || undefined;
  recording.status = statusOf(json);
  if (json['ErrorCode'] === 'QUOTA_EXCEEDED') recording.errorCode = RecordingErrorCode.QuotaExceeded;
  // Nothing but a literal true protects the recording; a missing flag or the text "true" does not.
  recording.isDeleteProtected = json['IsDeleteProtected'] === true;
  recording.excludedFromContinueWatching = isExcludedFromContinueWatching(json);
  return recording;
}

/**
 * The arrow function keeps the index that map supplies from arriving as the parent.
 */
const fromJSONArray = (list: readonly unknown[], parent?: RecordingObject): RecordingObject[] =>
  list.map(json => fromJSON(json, parent));

export const RecordingMapper = {
  fromJSON,
  fromJSONArray,
  getRecordingType,

  getRecordingsCacheData(answer: unknown): RecordingsCache {
    const cache: RecordingsCache = new Map();
    for (const json of listOf(answer, 'Recordings', 'Recording')) {
      const status = statusOf(json);
      // Series are keyed by the id of the series and other recordings by that of the event, not by
      // the id of the recording.
      const key = toText(json[json['Type'] === 'Series' ? 'SeriesId' : 'EventId']);
      // Entries with an unknown status or without a key are skipped; of several with the same key
      // the last one stays.
      if (status === undefined || !key) continue;
      cache.set(key, {
        recordingType: getRecordingType(json),
        seedEventId: toOptionalText(json['EventId']),
        status,
      });
    }
    return cache;
  },

  extractViewedSeriesRecordingsMap: (recordings: readonly RecordingObject[], limit: number) =>
    firstOfEachSeries(recordings, limit, ({event}) => event?.title.episode),

  /** The first one behind `viewed`, in the series recording that heads the list, that was not watched to its end. */
  findLastNotViewedCompletelyEpisode(
    [series]: readonly RecordingObject[],
    viewed: RecordingObject,
  ): RecordingObject | undefined {
    if (!isSeriesRecording(series)) return undefined;
    // Seasons are replaced by their episodes in place, one level deep, so the search runs on from
    // one season into the next.
    const episodes = (series.recordings ?? []).flatMap(child =>
      isSeries(child) ? (child.recordings ?? []) : child,
    );
    // A recording that is not in the list yields undefined instead of a search from the start.
    const index = episodes.findIndex(({id}) => id === viewed.id);
    return index < 0 ? undefined : episodes.slice(index + 1).find(episode => !episode.isViewedCompletely);
  },
};
