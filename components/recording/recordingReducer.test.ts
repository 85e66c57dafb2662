/*
 * Tests the recording reducer together with its popup reducer and request steps, through a real
 * Store and a mocked `mw`. Each test opens the popup on a set of recordings, dispatches the
 * viewer's choices and then checks either the resulting state or the calls that reached the mocked
 * services. Since requests run asynchronously, a test that sends some has to wait with `idle`
 * before it looks at the calls.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {Store} from '@/components/reducer/Store';
import {Error, ErrorType} from '@/foundation/core/errors';
import {PVRRecordingScope, RecordingStatus, RecordingType, RecordOption} from '@/foundation/domain';
import {EventObject} from '@/mw/model/media/EventObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {installMw} from '@/testing/installMw';
import {calculateRecordingButtonState} from './calculateRecordingButtonState';
import {
  RecordingConfirmationPopupActionType,
  RecordingPopupActionType as Popup,
  type RecordingPopupAction,
} from './RecordingPopupAction';
import {RecordingPopupAdditionalAction} from './RecordingPopupAdditionalAction';
import {recordingReducer} from './recordingReducer';
import {ActionType, UseRecording} from './RecordingState';

const {Scheduled, Failed, Active, Suspended, Completed} = RecordingStatus;
const {Current, New, All} = RecordOption;
const hour = 3_600_000;

/**
 * By default the event starts in an hour and lasts an hour. With `startsIn: -1` it began a
 * millisecond ago, so it is in progress. The episode data is what makes `isSeriesNPVRAllowed`
 * below answer true.
 */
function createEvent(id: string, {isEpisode = true, startsIn = hour} = {}) {
  const start = Date.now() + startsIn;
  const event = new EventObject(id, id, undefined, new Date(start), new Date(start + hour), 'one');
  if (isEpisode) Object.assign(event.title, {episode: {seriesId: 'series', seasonId: 'season', number: 1}});
  return event;
}
type Fields = Partial<RecordingObject>;
const single = (fields: Fields) =>
  Object.assign(new RecordingObject('single', RecordingType.Single, ''), fields);
const series = (fields: Fields) =>
  Object.assign(new RecordingObject('series', RecordingType.Series, ''), fields);

/**
 * The rest parameter is there for the types: it lets the tests read arguments out of `mock.calls`.
 */
const request = () => vi.fn((..._parameters: unknown[]) => Promise.resolve());
const createPvr = () => ({
  getRecordings: vi.fn(async (): Promise<RecordingObject[]> => []),
  scheduleRecording: request(),
  updateRecording: request(),
  resumeRecordings: request(),
  cancelRecordings: request(),
  deleteRecordings: request(),
  getAvailableGuardTimes: () => ({start: [0, 5], end: [0, 5]}),
  isEventNPVRAllowed: () => true,
  isSeriesNPVRAllowed: (event: EventObject) => !!event.title.episode,
});
const createStore = () => new Store(UseRecording.initialState, recordingReducer, undefined);
let pvr: ReturnType<typeof createPvr>;
let store: ReturnType<typeof createStore>;

// New mocks and a new store for each test keep call counts and `changes` starting from zero.
beforeEach(() => {
  pvr = createPvr();
  store = createStore();
  installMw({
    pvr,
    configuration: {
      isNPVREnabled: true,
      isKeepFromExpiringEnabled: true,
      isRecordingFromStartingSeasonEnabled: true,
      newOrNextEpisodesRecordOption: New,
      newOrNextRecordingScope: PVRRecordingScope.OnlyNew,
    },
  });
});

/**
 * Works only if `loading` was set before the first poll, as it is when Apply or a confirmation has
 * been dispatched. Before that it would pass at once.
 */
const idle = () => vi.waitFor(() => expect(store.state.loading).toBe(false), {interval: 1});
const send = (...actions: RecordingPopupAction[]) =>
  actions.forEach(popupAction => store.dispatch({type: ActionType.Popup, popupAction}));
/**
 * Hide follows Apply directly, while the requests are still under way, so these tests also show
 * that closing the popup does not stop them.
 */
const apply = async (...choices: RecordingPopupAction[]) => {
  send(...choices, {type: Popup.Apply}, {type: Popup.Hide});
  await idle();
};
/**
 * Takes the first recording of each type and leaves the other undefined. The subject is returned
 * so that a test can compare with the very event it opened.
 */
const open = (recordings: RecordingObject[], event = createEvent('event')) => {
  const find = (type: RecordingType) => recordings.find(({recordingType}) => recordingType === type);
  const subject = {
    event,
    singleRecording: find(RecordingType.Single),
    seriesRecording: find(RecordingType.Series),
  };
  store.dispatch({type: ActionType.ShowPopup, subject});
  return subject;
};
const select = (option: RecordOption): RecordingPopupAction => ({type: Popup.SelectOption, option});
const ofSeries = {parentRecordingId: 'series'};

// Each row holds the expected button, the recordings, the kind of event, the record options and
// the additional actions. Two rows differ only in `parentRecordingId`: a single recording that
// belongs to the series gives PlannedAllEpisodes without Current or CancelRecording, while one
// scheduled by itself gives PlannedEpisode with both.
it.each([
  ['Record', [], {isEpisode: false}, [Current], []],
  ['Record', [series({status: Suspended})], {}, [Current, New, All], []],
  ['PlannedSingle', [single({status: Scheduled})], {isEpisode: false}, [Current], ['CancelRecording']],
  [
    'RecordingSingle',
    [single({status: Scheduled})],
    {isEpisode: false, startsIn: -1},
    [Current],
    ['CancelRecording'],
  ],
  [
    'PlannedAllEpisodes',
    [single({status: Scheduled, ...ofSeries}), series({status: Active})],
    {},
    [New, All],
    ['CancelSeries'],
  ],
  [
    'PlannedEpisode',
    [single({status: Scheduled}), series({status: Active})],
    {},
    [Current, New, All],
    ['CancelSeries', 'CancelRecording'],
  ],
  [
    'PlannedNextEpisodes',
    [series({status: Active, seedEventId: 'seed', recordOnlyNewSince: new Date(0)})],
    {},
    [Current, New, All],
    ['CancelSeries'],
  ],
  ['FailedEpisode', [single({status: Failed})], {}, [Current, New, All], ['DeleteRecording']],
  [null, [series({status: Completed})], {}, [Current], []],
])(
  'shows the button %s with its choices (%#)',
  (button, recordings, kind, recordOptions, additionalActions) => {
    const {event, singleRecording, seriesRecording} = open(recordings, createEvent('event', kind));
    expect(calculateRecordingButtonState(event, singleRecording, seriesRecording)).toBe(button);
    // Other fields of the popup state are ignored, but the two arrays must match in full and in
    // order.
    expect(store.state.popupState).toMatchObject({recordOptions, additionalActions});
  },
);

it('schedules a series from a season and one channel, sending a guard time of 0 but none that was not chosen', async () => {
  const {event} = open([]);
  await apply(
    select(All),
    {type: Popup.SelectSeason, number: 2},
    {type: Popup.ToggleBoundToChannel},
    {type: Popup.SetGuardTime, start: 0},
  );
  // `toEqual` treats an undefined property as absent, so `{start: 0}` also matches a request whose
  // `end` is undefined. The starting season is sent because All was selected and the configuration
  // above enables it.
  expect(pvr.scheduleRecording.mock.calls).toEqual([
    [
      {
        event,
        type: 'series',
        scope: PVRRecordingScope.StartingFromSeason,
        startingSeason: 2,
        boundChannelId: 'one',
        guardTimes: {start: 0},
        isDeleteProtected: false,
      },
    ],
  ]);
  expect(store.state.popupState).toBeNull();
});

describe('changing a series recording', () => {
  // Only the first step of an update carries the guard times, which is why the later steps in the
  // table lack them.
  const guardTimes = {start: 0, end: 0};
  const scope = (type: string, options = {}) => ({modifySeriesScope: {type, ...options}});
  const season: RecordingPopupAction = {type: Popup.SelectSeason, number: 3};

  // Each row gives the fields of the present series, the viewer's choices and the changes expected
  // in order. Going from new episodes to season 3 takes two requests: first TurnOffOnlyNew with
  // the guard times, then ChangeStartingSeason with 3. With nothing changed, no update is sent at
  // all.
  it.each([
    ['nothing', {}, [], []],
    [
      'the season away',
      {seedSeriesNumber: 2},
      [{type: Popup.SelectSeason} as const],
      [{guardTimes, ...scope('ChangeStartingSeason', {startingSeason: null})}],
    ],
    [
      'new episodes to a season',
      {recordOnlyNewSince: new Date(0)},
      [select(All), season],
      [{guardTimes, ...scope('TurnOffOnlyNew')}, scope('ChangeStartingSeason', {startingSeason: 3})],
    ],
    [
      'next episodes of a season to all',
      {seedSeriesNumber: 1, seedEventId: 'event'},
      [select(All), {type: Popup.SelectSeason} as const],
      [{guardTimes, ...scope('TurnOffOnlyNext')}, scope('ChangeStartingSeason', {startingSeason: null})],
    ],
    [
      'to new episodes, which keeps its protection',
      {isDeleteProtected: true},
      [select(New)],
      [{guardTimes, isDeleteProtected: true, ...scope('TurnOnOnlyNew')}],
    ],
  ])('%s', async (_name, fields, choices, steps) => {
    open([series({status: Active, ...fields})]);
    await apply(...choices);
    // The second argument of `updateRecording` holds the changes; the first is the series itself.
    expect(pvr.updateRecording.mock.calls.map(([, step]) => step)).toEqual(steps);
  });

  // In the first row the popup still believes the series is active while the service reports it
  // suspended; in the second both agree.
  it.each([
    ['that another device has cancelled meanwhile', Active],
    ['that was suspended before', Suspended],
  ])('resumes one %s, but only after its update has succeeded', async (_name, status) => {
    // Answers the read that precedes the updates, and whose status decides on resuming.
    pvr.getRecordings.mockResolvedValue([series({status: Suspended})]);
    open([series({status, recordOnlyNewSince: new Date(0)})]);
    // Only the first update fails. The run ends there, so the resume step is not reached, yet
    // `changes` still rises to 1. The second attempt goes through and resumes once.
    pvr.updateRecording.mockRejectedValueOnce(new Error(ErrorType.UnknownError));
    await apply(select(All));
    // Part of it may have been done.
    expect(store.state).toMatchObject({changes: 1, error: {context: 'UpdatingSeries'}});
    expect(pvr.resumeRecordings).not.toHaveBeenCalled();
    open([series({status, recordOnlyNewSince: new Date(0)})]);
    await apply(select(All));
    expect(pvr.resumeRecordings).toHaveBeenCalledOnce();
  });
});

// The last column counts the calls of `deleteRecordings` and `cancelRecordings`, in that order.
// Cancelling a single recording gives [1, 0] because it is done by deleting. The last row has no
// recording, so no request is sent and loading must still end.
it.each([
  [RecordingPopupAdditionalAction.CancelRecording, [single({status: Scheduled})], [1, 0]],
  [RecordingPopupAdditionalAction.CancelSeries, [series({status: Active})], [0, 1]],
  [RecordingPopupAdditionalAction.DeleteRecording, [], [0, 0]],
])(
  'ends loading after %s is confirmed, also where the recording has gone',
  async (action, recordings, calls) => {
    open(recordings);
    send(
      {type: Popup.OnPressAdditionalAction, action},
      {
        type: Popup.ConfirmationPopup,
        confirmationPopupAction: {type: RecordingConfirmationPopupActionType.Confirm},
      },
      {type: Popup.Hide},
    );
    await idle();
    expect([pvr.deleteRecordings.mock.calls.length, pvr.cancelRecordings.mock.calls.length]).toEqual(calls);
  },
);
