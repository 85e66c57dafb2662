/*
 * Records programmes and series for an account and answers what it has recorded or planned.
 * Everything stored lies flat in `account.recordings`; an episode points to its series by
 * `parentId`, and season folders are computed at each request. A single event passes the checks of
 * `recordEvent` and is then stored by `add`, which guards the quota. Series go through `change`,
 * which lets `plan` rebuild the episodes still to come before the series itself takes the new
 * values. Times are in milliseconds, guards in seconds and the quota in minutes.
 */
import type {Account, EventRecording, Recording, SeriesRecording} from '../../accounts/Account.ts';
import {guideReach, programmeByUid, type Programme} from '../../catalogue/guide.ts';
import {stationUid} from '../../catalogue/stations.ts';
import {profileOf, type Viewer} from '../door.ts';
import {textOf, type Arguments} from '../parse.ts';
import {badQuery, refusal} from '../refusals.ts';
import {isReplayable, showingsByWork} from './lineup.ts';
import {isEntitled, plansOfStation} from './sales.ts';
import {seasonOf, workOf} from './works.ts';

/**
 * The arguments that `seedsOf` keeps for a series; `isWithinSeeds` reads each of them by the same
 * spelling.
 */
const seedNames = ['SeedEventId', 'RecordOnlyNewSince', 'SeedSeriesNumber', 'SeedChannelId'];

export const eventRecordings = ({recordings}: Account) =>
  recordings.filter(recording => recording.type === 'Event');

/**
 * Undefined for a work without a season; a work that the catalogue lacks makes `workOf` throw.
 */
const seasonUidOf = ({programme}: EventRecording) => seasonOf(workOf(programme))?.uid;

/** Of a series recording, or of one of its seasons. */
export const episodesOf = (recording: Recording, account: Account) =>
  eventRecordings(account).filter(episode =>
    recording.type === 'Series' && recording.parentId
      ? episode.parentId === recording.parentId && seasonUidOf(episode) === recording.seriesUid
      : episode.parentId === recording.id,
  );

/** A series recording holds a folder for each season, and that the episodes. */
export const childrenOf = (recording: Recording, account: Account): Recording[] => {
  const episodes = episodesOf(recording, account);
  if (recording.type === 'Event' || recording.parentId) {
    return episodes;
  }
  // The set leaves one folder per season: five episodes from two seasons give two. Episodes
  // without a season fall out of the `flatMap` and so into no folder. The folders are fresh copies
  // that are never stored, so `remove` cannot find them in the account.
  return [...new Set(episodes.flatMap(episode => seasonUidOf(episode) ?? []))].map(seriesUid => ({
    ...recording,
    id: `${recording.id}-${seriesUid}`,
    parentId: recording.id,
    seriesUid,
  }));
};

/**
 * Stored recordings come first; only when none has the id are the season folders derived and
 * searched.
 */
export const recordingById = (id: string, {account}: Viewer) =>
  account.recordings.find(recording => recording.id === id) ??
  account.recordings.flatMap(recording => childrenOf(recording, account)).find(child => child.id === id);

export const recordedSeconds = ({start, end}: EventRecording) => (end - start) / 1000;

export const contentId = ({id}: Recording) => `content-of-${id}`;

/**
 * A running recording has content already, one that is still planned has none.
 */
export const recordedContent = (id: string, {account, now}: Viewer) =>
  eventRecordings(account).find(recording => contentId(recording) === id && recording.start <= now);

/**
 * Each recording is rounded up by itself, guards included: two of 90 seconds count as 2 + 2 = 4
 * minutes, not 3.
 */
const minutesOf = (recordings: EventRecording[]) =>
  recordings.reduce(
    (sum, recording) =>
      sum + Math.ceil((recordedSeconds(recording) + recording.guardStart + recording.guardEnd) / 60),
    0,
  );

/** What is only planned counts too. */
export const remainingMinutes = ({run, account}: Viewer) =>
  run.settings.recordingQuota - minutesOf(eventRecordings(account));

/**
 * All or nothing: the sum is checked before the first push. With 60 minutes left, recordings of 60
 * fit and those of 61 are refused.
 */
const add = (recordings: EventRecording[], viewer: Viewer) => {
  if (minutesOf(recordings) > remainingMinutes(viewer)) {
    throw refusal('ERecording.QuotaExceeded', 'There is not enough room for the recording');
  }
  viewer.account.recordings.push(...recordings);
};

/**
 * Compares by identity, so pass the stored objects, not copies. The account gets a new array, and
 * one read from it earlier is out of date afterwards.
 */
const remove = (account: Account, recordings: Recording[]) => {
  account.recordings = account.recordings.filter(recording => !recordings.includes(recording));
};

/**
 * Reads hours, minutes and seconds only: "PT1H5M" is 3600 + 300 = 3900, while "P1D" is refused.
 */
const secondsOf = (duration: string) => {
  const found = /^PT(?:(\d+)H)?(?:(\d+)M)?(?:(\d+)S)?$/.exec(duration);
  if (!found) {
    throw badQuery(`"${duration}" is no duration`);
  }
  // A part that is not given is undefined in the match, so its default of 0 applies.
  const [, hours = 0, minutes = 0, seconds = 0] = found;
  return Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds);
};

/** Those that the arguments give. */
const optionsOf = (args: Arguments) => ({
  ...(args.has('GuardTimeStart') && {guardStart: secondsOf(textOf(args.get('GuardTimeStart')))}),
  ...(args.has('GuardTimeEnd') && {guardEnd: secondsOf(textOf(args.get('GuardTimeEnd')))}),
  ...(args.has('IsDeleteProtected') && {isProtected: textOf(args.get('IsDeleteProtected')) === 'true'}),
});

/**
 * The zero guards and the missing protection are defaults that callers overwrite by spreading
 * their own values after these.
 */
const newRecording = (viewer: Viewer) => ({
  id: `recording-${viewer.run.nextId()}`,
  profileId: profileOf(viewer).id,
  created: viewer.now,
  guardStart: 0,
  guardEnd: 0,
  isProtected: false,
});

const newEventRecording = (programme: Programme, viewer: Viewer): EventRecording => ({
  ...newRecording(viewer),
  type: 'Event',
  programme,
  start: programme.start,
  end: programme.end,
});

/**
 * A pay-per-view channel has no plans in `plansOfStation`, and `some` of an empty list is false,
 * so it cannot be recorded.
 */
const mayRecord = ({station}: Programme, viewer: Viewer) =>
  isReplayable(station) && plansOfStation(station).some(sale => isEntitled(sale, viewer));

const recordingOf = ({uid}: Programme, account: Account) =>
  eventRecordings(account).find(({programme}) => programme.uid === uid);

export const recordEvent = (programme: Programme, args: Arguments, viewer: Viewer) => {
  if (!mayRecord(programme, viewer)) {
    throw refusal('ERecording.NotAllowed', 'This channel cannot be recorded');
  }
  if (programme.start < viewer.now - guideReach) {
    throw refusal('ERecording.OutsideRecordingInThePastLimit', 'The programme lies too far in the past');
  }
  // Asking twice gives the first recording back with its options unchanged, also when a series
  // planned it. This comes before the quota check, so a repeated request needs no room.
  const existing = recordingOf(programme, viewer.account);
  if (existing) {
    return existing;
  }
  // A missing or unreadable time parses to NaN and becomes 0, so the programme's start wins. For a
  // programme at 20:00, a `StartTime` of 20:10 cuts the beginning off, and one of 19:50 changes
  // nothing.
  const start = Math.max(programme.start, Date.parse(textOf(args.get('StartTime'))) || 0);
  // `start` stands last because `newEventRecording` has already set the programme's own.
  const recording = {...newEventRecording(programme, viewer), ...optionsOf(args), start};
  add([recording], viewer);
  return recording;
};

/**
 * All four conditions must hold, and a seed that is not given lets everything through: the channel
 * is then compared with itself, the others with 0. A `SeedSeriesNumber` of 2 admits seasons 2 and
 * 3 but neither season 1 nor an episode without a season.
 */
const isWithinSeeds = (programme: Programme, {seeds}: SeriesRecording) =>
  stationUid(programme.station) === (seeds.get('SeedChannelId') ?? stationUid(programme.station)) &&
  programme.start >= (programmeByUid(seeds.get('SeedEventId') ?? '')?.start ?? 0) &&
  programme.end > (Date.parse(seeds.get('RecordOnlyNewSince') ?? '') || 0) &&
  (seasonOf(workOf(programme))?.number ?? 0) >= Number(seeds.get('SeedSeriesNumber') ?? 0);

/** What has not begun is planned anew: while the series is active, the next showing of each episode still missing. */
const plan = (series: SeriesRecording, viewer: Viewer) => {
  const {account, now} = viewer;
  const {id: parentId, seriesUid, isActive, guardStart, guardEnd, isProtected} = series;
  const planned = episodesOf(series, account).filter(({start}) => start > now);
  // The old plans go first, else their works would count as recorded below and their minutes would
  // use up the room for the new ones.
  remove(account, planned);
  // Covers the whole account, so an episode recorded singly is not planned again for the series.
  const recorded = new Set(eventRecordings(account).map(({programme}) => programme.work));
  const showings = [...showingsByWork(viewer)].flatMap(([work, programmes]) => {
    // The hyphen ends the uid: without it, a series "s-1" would also take the works of "s-10". An
    // inactive series plans nothing, so only the removal above takes effect.
    if (!isActive || !work.startsWith(`${seriesUid}-`) || recorded.has(work)) {
      return [];
    }
    // Filtering makes a new array, so sorting leaves the lineup's own order alone. A showing that
    // is already running still qualifies, as only its end must lie ahead.
    const [next] = programmes
      .filter(
        programme => programme.end > now && mayRecord(programme, viewer) && isWithinSeeds(programme, series),
      )
      .sort((a, b) => a.start - b.start);
    return next ?? [];
  });
  try {
    add(
      showings.map(programme => ({
        ...newEventRecording(programme, viewer),
        parentId,
        guardStart,
        guardEnd,
        isProtected,
      })),
      viewer,
    );
  } catch (error) {
    // `add` stored nothing when it threw, so putting the old plans back restores what the account
    // held.
    account.recordings.push(...planned);
    throw error;
  }
};

/** A change for which there is no room leaves the series as it was. */
const change = (series: SeriesRecording, changes: Partial<SeriesRecording>, viewer: Viewer) => {
  // Planning works on a merged copy and may throw; only after it has succeeded does the stored
  // series take the changes.
  plan({...series, ...changes}, viewer);
  Object.assign(series, changes);
};

/** The values "0" and "delete" take a seed away. */
const seedsOf = (args: Arguments, before = new Map<string, string>()) => {
  // Given values replace earlier ones of the same name, and the filter comes after the merge. So a
  // stored `SeedSeriesNumber` of 2 disappears when "0" is given, instead of surviving from
  // `before`.
  const given = seedNames.filter(name => args.has(name)).map(name => [name, textOf(args.get(name))] as const);
  return new Map(
    [...new Map([...before, ...given])].filter(([, value]) => value !== '0' && value !== 'delete'),
  );
};

export const recordSeries = (seriesUid: string, args: Arguments, viewer: Viewer) => {
  const {account} = viewer;
  // An account holds one recording per series, so a repeated request changes that one and makes it
  // active again.
  const existing = account.recordings
    .filter(recording => recording.type === 'Series')
    .find(recording => recording.seriesUid === seriesUid);
  const series: SeriesRecording = existing ?? {
    ...newRecording(viewer),
    type: 'Series',
    seriesUid,
    isActive: true,
    seeds: new Map(),
  };
  // Without `before`, the seeds given now replace all earlier ones, whereas `Update` merges them.
  change(series, {...optionsOf(args), seeds: seedsOf(args), isActive: true}, viewer);
  // A new series is stored only once its episodes fit; after a refusal nothing of it remains. Its
  // episodes can already refer to its id.
  if (!existing) {
    account.recordings.push(series);
  }
  return series;
};

export const recordingActions = {
  Update(recording: Recording, args: Arguments, viewer: Viewer) {
    if (recording.type === 'Series') {
      change(recording, {...optionsOf(args), seeds: seedsOf(args, recording.seeds)}, viewer);
    } else {
      Object.assign(recording, optionsOf(args));
    }
  },

  /** What was recorded so far stays. */
  Cancel(recording: Recording, _: Arguments, viewer: Viewer) {
    if (recording.type === 'Series') {
      change(recording, {isActive: false}, viewer);
    } else if (recording.start > viewer.now) {
      remove(viewer.account, [recording]);
    } else {
      // A running recording ends at the last whole second: at 10,500 ms the end becomes 10,000.
      // The minimum keeps a finished one as it is.
      recording.end = Math.min(recording.end, viewer.now - (viewer.now % 1000));
    }
  },

  Resume(recording: Recording, _: Arguments, viewer: Viewer) {
    if (recording.type !== 'Series') {
      throw badQuery('Only a series recording can be resumed');
    }
    // Seeds and options are still those from before the cancellation; if the quota refuses the
    // plans, the series stays inactive.
    change(recording, {isActive: true}, viewer);
  },

  Delete(recording: Recording, _: Arguments, {account}: Viewer) {
    // For a series its finished episodes go too. A season folder is not stored itself, so only its
    // episodes disappear and the series remains.
    remove(account, [recording, ...episodesOf(recording, account)]);
  },
};
