/*
 * Shows two kinds of recording through one definition: single events, and series that stand for
 * many episodes. The small wrappers at the top pick the kind, so that a property which has no
 * meaning for the other kind comes out undefined and a relation comes out empty. Times and states
 * are computed from the viewer's clock on each read, and parents and children are looked up in the
 * viewer's account.
 */
import type {EventRecording, Recording as Item, SeriesRecording} from '../../accounts/Account.ts';
import {gridEvent} from '../../catalogue/catalogue.ts';
import {isoTime} from '../../catalogue/tools.ts';
import type {Viewer} from '../door.ts';
import {Channel} from './Channel.ts';
import {present, to, type Definition, type Title} from './Definition.ts';
import {
  childrenOf,
  contentId,
  episodesOf,
  eventRecordings,
  recordedSeconds,
  recordingActions,
  recordingById,
} from './recorder.ts';
import {seriesById} from './Series.ts';
import {searchedProps} from './Title.ts';
import {viewing} from './viewing.ts';
import {broadcast, seriesOf, titleId, workOf} from './works.ts';

/**
 * Turns a reader of event recordings into one that takes either kind; inside it the type is
 * already narrowed.
 */
const ofEvent =
  <Value>(read: (recording: EventRecording, viewer: Viewer) => Value) =>
  (recording: Item, viewer: Viewer) =>
    recording.type === 'Event' ? read(recording, viewer) : undefined;

const ofSeries =
  <Value>(read: (recording: SeriesRecording) => Value) =>
  (recording: Item) =>
    recording.type === 'Series' ? read(recording) : undefined;

/**
 * Relations need a list, so this gives one with the value, or an empty one for a series or an
 * undefined value.
 */
const oneOfEvent =
  <Value>(read: (recording: EventRecording, viewer: Viewer) => Value | undefined) =>
  (recording: Item, viewer: Viewer) =>
    present(ofEvent(read)(recording, viewer));

/** Of a single recording its own start; of a series the nearest one of its episodes on that side of now. */
const nearestStart =
  (isComing: boolean) =>
  (recording: Item, {account, now}: Viewer) => {
    // The comparison start > now is made first and its result matched with isComing, so a start
    // equal to now counts as past. With starts 10, 20 and 30 at 20, the coming side keeps 30 and
    // the past side 10 and 20, of which 20 is the nearest.
    const starts = (recording.type === 'Event' ? [recording] : episodesOf(recording, account))
      .map(({start}) => start)
      .filter(start => start > now === isComing);
    // The length must be checked first, since Math.min of nothing is Infinity, which is no time.
    return starts.length > 0 ? isoTime(Math[isComing ? 'min' : 'max'](...starts)) : undefined;
  };

/**
 * A series recording has no length of its own, so viewing is told that it is endless.
 */
const viewed = viewing<Item>(
  ({id}) => id,
  recording => (recording.type === 'Event' ? recordedSeconds(recording) : Infinity),
);

/**
 * State is not stored but follows the clock: a recording from 100 to 200 is Scheduled at 99,
 * Recording at 100 and Complete at 200. The guard times do not shift it.
 */
export const Recording: Definition<Item> = {
  id: ({id}) => id,
  byId: recordingById,
  props: {
    ...viewed.props,
    Name: recording => {
      if (recording.type === 'Event') {
        return workOf(recording.programme).title;
      }
      // With a parent, the name comes from the series above the recorded work; without one, the
      // recorded work names itself. Either may be missing, and then the name is undefined.
      const work = workOf({work: recording.seriesUid});
      return (recording.parentId ? seriesOf(work) : work)?.title;
    },
    Type: ({type}) => type,
    State: ofEvent(({start, end}, {now}) =>
      end <= now ? 'Complete' : start <= now ? 'Recording' : 'Scheduled',
    ),
    FactoryState: ofSeries(({isActive}) => (isActive ? 'Active' : 'Suspended')),
    ProfileId: ({profileId}) => String(profileId),
    // A series has no programme, so it names the event from which it was seeded, if any.
    EventId: recording =>
      recording.type === 'Event' ? recording.programme.uid : recording.seeds.get('SeedEventId'),
    SeriesId: ofSeries(({seriesUid}) => seriesUid),
    SeedSeriesNumber: ofSeries(({seeds}) => Number(seeds.get('SeedSeriesNumber')) || undefined),
    RecordOnlyNewSince: ofSeries(({seeds}) => seeds.get('RecordOnlyNewSince')),
    Duration: ofEvent(recording => `PT${recordedSeconds(recording)}S`),
    // Guard times are in seconds: 300 gives PT300S here and moves ActualStartTime 300,000
    // milliseconds before the start.
    GuardTimeStart: ({guardStart}) => `PT${guardStart}S`,
    GuardTimeEnd: ({guardEnd}) => `PT${guardEnd}S`,
    StartTime: ofEvent(({start}) => isoTime(start)),
    EndTime: ofEvent(({end}) => isoTime(end)),
    ActualStartTime: ofEvent(({start, guardStart}) => isoTime(start - guardStart * 1000)),
    ActualEndTime: ofEvent(({end, guardEnd}) => isoTime(end + guardEnd * 1000)),
    AvailabilityStart: ofEvent(({start}) => isoTime(start)),
    CreateTime: ({created}) => isoTime(created),
    NextScheduledStartTime: nearestStart(true),
    PreviouslyScheduledStartTime: nearestStart(false),
    IsDeleteProtected: ({isProtected}) => isProtected,
    // A recording holds one parentId at most, so the count is 0 or 1.
    ParentRecordingCount: ({parentId}) => (parentId ? 1 : 0),
  },
  relations: {
    Titles: to(
      'Title',
      oneOfEvent(({programme}) => broadcast(workOf(programme))),
    ),
    Events: to(
      'Event',
      oneOfEvent(({programme}) => programme),
    ),
    // Of a series the one that it is bound to.
    Channels: to('Channel', (recording, viewer) =>
      present(
        recording.type === 'Event'
          ? recording.programme.station
          : Channel.byId?.(recording.seeds.get('SeedChannelId') ?? '', viewer),
      ),
    ),
    Contents: to(
      'Content',
      oneOfEvent((recording, {now}) => {
        // There is something to play as soon as the recording has begun, even before it ends; a
        // scheduled one has no contents.
        const {programme, start} = recording;
        return start <= now
          ? {id: contentId(recording), asset: gridEvent(programme), programme, recording}
          : undefined;
      }),
    ),
    ParentRecordings: to('Recording', ({parentId}, {account}) =>
      account.recordings.filter(({id}) => id === parentId),
    ),
    ChildRecordings: to('Recording', (recording, {account}) => childrenOf(recording, account)),
    SeriesCollection: to('Series', recording =>
      present(recording.type === 'Series' ? seriesById(recording.seriesUid) : undefined),
    ),
  },
  actions: {...viewed.actions, ...recordingActions},
};

/**
 * It has no byId, so it is reached through relations and not by its id. Recordings are matched by
 * work, so several showings of one title gather under it.
 */
export const RecordedTitle: Definition<Title> = {
  id: titleId,
  props: searchedProps,
  relations: {
    Titles: to('Title', title => [title]),
    Recordings: to('Recording', ({asset}, {account}) =>
      eventRecordings(account).filter(({programme}) => programme.work === asset.uid),
    ),
  },
};
