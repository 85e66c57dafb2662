import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error as ZelvoError, ErrorType} from '@/foundation/core/errors';
import {
  CatalogEvent,
  Metadata,
  OngoingEventRecording,
  PVREvent,
  RecordingStatus,
  RecordingType,
  SeriesType,
} from '@/foundation/domain';
import type {PVRQuota, RecordingsCache, ScheduleRecordingRequest} from '@/mw/bo-proxy/bo/BOAdapter';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {places} from '@/mw/customer/places';
import type {Profile} from '@/mw/customer/Profile';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {PVR} from './PVR';

const minute = 60_000;
const now = new Date('2026-05-04T20:00:00Z').getTime();
const fromNow = (minutes: number) => new Date(now + minutes * minute);

const configuration = {
  availableGuardTimes: [15, 5, 30],
  enabledRecordingPastEvents: true,
  isNPVRPossible: true,
  keepStatesOfRecordings: true,
  quotaRefreshInterval: 0,
  recordingsRefreshDelayAfterUpdateAction: 60,
  recordingsRefreshInterval: 60,
  recordingsRefreshIntervalJitter: 0.3,
};

let pvr: PVR;
let channel: ChannelObject;
let tuned: {to: ChannelObject; at: Date} | undefined;
let guide: EventObject[];
let told: [string, unknown][];
let states: RecordingsCache;
let quota: PVRQuota;
let children: Record<string, RecordingObject[]>;
const scheduled = vi.fn(async (_request: ScheduleRecordingRequest) => recordingOf(makeEvent('new', 10)));
const deleteRecordings = vi.fn(async () => {});
const getAllRecordingsCacheData = vi.fn(async () => states);
const getNPVRQuota = vi.fn(async () => quota);
const getRecordingsStatus = vi.fn(async () => states);

const makeEvent = (id: string, start: number, end = start + 60) =>
  new EventObject(id, id, undefined, fromNow(start), fromNow(end), 'c1');

const recordingOf = (event: EventObject, guardTimes: Partial<RecordingObject> = {}) =>
  Object.assign(new RecordingObject(`r-${event.id}`, RecordingType.Single, event.id), {event, ...guardTimes});

const seriesRecording = (id: string) =>
  Object.assign(new RecordingObject(id, RecordingType.Series, id), {
    series: new SeriesObject(`s-${id}`, id, new Metadata(), SeriesType.Series),
  });

const install = (changes: Partial<typeof configuration> = {}) => {
  installMw({
    configuration: {...configuration, ...changes},
    catalog: {
      getChannelById: (id: string) => (id === channel.id ? channel : undefined),
      getEpgCacheEventById: (id: string) => guide.find(event => event.id === id) ?? null,
      notify: (event: string, payload?: unknown) => told.push([event, payload]),
    },
    players: {
      main: {
        getCurrentMedia: () => tuned?.to,
        get playbackStartTime() {
          return tuned?.at ?? null;
        },
      },
    },
  });
};

beforeEach(() => {
  vi.useFakeTimers({now});
  vi.clearAllMocks();
  [tuned, guide, told, states, children] = [undefined, [], [], new Map(), {}];
  quota = {available: 100, remaining: 60};
  channel = new ChannelObject('c1', 'One', 'Channel One', 1);
  install();
  setBoProxy(
    fake<BOProxy>({
      bo: {
        getNPVRQuota,
        getAllRecordingsCacheData,
        getRecordingsStatus,
        scheduleRecording: scheduled,
        deleteRecordings,
        getRecordings: async ({parentRecording}) => {
          const found = children[parentRecording?.id ?? ''];
          if (!found) throw new TypeError('refused');
          return found;
        },
      },
    }),
  );
  pvr = new PVR();
  for (const event of Object.values(PVREvent)) pvr.on(event, payload => told.push([event, payload]));
});

afterEach(() => {
  pvr.uninitialize();
  vi.useRealTimers();
});

describe('guard times', () => {
  const {FromRequest, FromStart, FromTunePoint} = OngoingEventRecording;

  it.each([
    {name: 'no event', expected: [0, 5, 15, 30]},
    {name: 'soon', start: 10, expected: [0, 5]},
    {name: 'soon, with a past to record', start: 10, past: 20, expected: [0, 5, 15, 30]},
    {name: 'on air from its start', start: -10, past: 30, policy: FromStart, expected: [0, 5, 15]},
    {name: 'on air, recorded from now', start: -10, past: 30, policy: FromRequest, expected: []},
    {
      name: 'tuned before it began',
      start: -10,
      past: 30,
      policy: FromTunePoint,
      tuned: -17,
      expected: [0, 5],
    },
    {name: 'tuned after it began', start: -10, past: 30, policy: FromTunePoint, tuned: -3, expected: []},
    {name: 'not tuned', start: -10, past: 30, policy: FromTunePoint, expected: []},
  ])('before the event, $name: $expected', ({start, past = 0, policy, tuned: at, expected}) => {
    Object.assign(channel, {recordingInThePastLimit: past, ongoingEventRecording: policy});
    if (at) tuned = {to: channel, at: fromNow(at)};
    const event = start === undefined ? undefined : makeEvent('e', start);
    expect(pvr.getAvailableGuardTimes(event)).toEqual({start: expected, end: [0, 5, 15, 30]});
  });

  it('keeps those that a recording has, and offers none on an unknown channel', () => {
    const event = makeEvent('e', 600);
    const recording = recordingOf(event, {guardTimeStart: 7, guardTimeEnd: 10});
    install({availableGuardTimes: [15]});
    expect(pvr.getAvailableGuardTimes(event, recording)).toEqual({start: [0, 7, 15], end: [0, 10, 15]});
    event.channelId = 'unknown';
    expect(pvr.getAvailableGuardTimes(event, recording)).toEqual({start: [], end: []});
    expect([pvr.verifyGuardTimes({}, event), pvr.verifyGuardTimes({start: 0}, event)]).toEqual([true, false]);
  });
});

describe('scheduling', () => {
  const {FromRequest, FromStart, FromTunePoint, NotAllowed} = OngoingEventRecording;

  it.each([
    {policy: FromTunePoint, tuned: -40, startTime: -30},
    {policy: FromTunePoint, tuned: -20, startTime: -20},
    {policy: FromTunePoint, startTime: 0},
    {policy: FromStart, startTime: -30},
    {policy: FromRequest},
  ])('records what is on air with $policy from $startTime', async ({policy, tuned: at, startTime}) => {
    channel.ongoingEventRecording = policy;
    if (at) tuned = {to: channel, at: fromNow(at)};
    await pvr.scheduleRecording({type: RecordingType.Single, event: makeEvent('e', -30), scope: 'x'});
    const [request] = scheduled.mock.calls[0] ?? [];
    expect(request?.startTime).toEqual(startTime === undefined ? undefined : fromNow(startTime));
    expect(request?.['scope']).toBe('x');
  });

  it.each([
    ['no event', {}, 'Failed to schedule a new recording'],
    [
      'a barred channel',
      {event: makeEvent('e', -5)},
      'Failed to create query to schedule a new recording - recording ongoing event on this channel is forbidden',
    ],
    [
      'an unknown channel',
      {event: Object.assign(makeEvent('e', -5), {channelId: 'x'})},
      "can't schedule for unknown channel for live event",
    ],
    [
      'a guard time that is no choice',
      {event: makeEvent('e', 10), guardTimes: {start: 30}},
      'scheduleRecording: guardTime provided in params is not not allowed by ZVFD',
    ],
  ])('refuses %s', async (_case, request, message) => {
    channel.ongoingEventRecording = NotAllowed;
    await expect(pvr.scheduleRecording({type: RecordingType.Single, ...request})).rejects.toMatchObject({
      type: ErrorType.InvalidParameter,
      message,
    });
    expect(scheduled).not.toHaveBeenCalled();
  });
});

describe('states', () => {
  const state = (status: RecordingStatus) => ({status, recordingType: RecordingType.Single});

  it('follow an action on single recordings at once, also when it failed', async () => {
    const event = makeEvent('e', 10);
    states.set('e', state(RecordingStatus.Scheduled)).set('other', state(RecordingStatus.Recorded));
    deleteRecordings.mockRejectedValueOnce(new TypeError('refused'));
    await expect(pvr.deleteRecordings([recordingOf(event)])).rejects.toThrow('refused');
    expect(pvr.getCachedData('e')).toEqual(state(RecordingStatus.Scheduled));
    expect(told).toEqual([
      [PVREvent.PVRQuotaChanged, quota],
      [CatalogEvent.EventsIsRecordedUpdated, [event]],
      [PVREvent.PVRRecordingsChanged, undefined],
    ]);
    told = [];
    states.clear();
    await pvr.deleteRecordings([recordingOf(event)]);
    expect([pvr.getCachedData('e'), pvr.getCachedData('other')?.status]).toEqual([
      undefined,
      RecordingStatus.Recorded,
    ]);
    expect(told[0]).toEqual([CatalogEvent.EventsIsRecordedUpdated, [event]]);
  });

  it('of series follow a minute later, and not after a logout', async () => {
    pvr.setPVRQuota(quota);
    told = [];
    await pvr.deleteRecordings([seriesRecording('r')]);
    await vi.advanceTimersByTimeAsync(59_000);
    expect(told).toEqual([]);
    await vi.advanceTimersByTimeAsync(1000);
    expect(told).toEqual([
      [CatalogEvent.EventsIsRecordedUpdated, []],
      [PVREvent.PVRRecordingsChanged, undefined],
    ]);
    await pvr.deleteRecordings([seriesRecording('r')]);
    const overtaken = pvr.deleteRecordings([seriesRecording('r')]);
    pvr.uninitialize();
    await overtaken;
    await vi.advanceTimersByTimeAsync(120_000);
    expect(getAllRecordingsCacheData).toHaveBeenCalledTimes(1);
  });

  it.each([
    {
      request: scheduled,
      act: () => pvr.scheduleRecording({type: RecordingType.Single, event: makeEvent('e', 10)}),
    },
    {request: deleteRecordings, act: () => pvr.deleteRecordings([recordingOf(makeEvent('e', 10))])},
  ])('follow a minute after a request that took too long: it may still be done (%#)', async trial => {
    const tooSlow = new ZelvoError(ErrorType.HttpTimeout);
    trial.request.mockRejectedValueOnce(tooSlow);
    await expect(trial.act()).rejects.toBe(tooSlow);
    told = [];
    await vi.advanceTimersByTimeAsync(60_000);
    expect(told).toContainEqual([PVREvent.PVRRecordingsChanged, undefined]);
  });

  it('reach the episodes of a series through its seasons, as far as the guide holds them', async () => {
    guide = ['e1', 'e2', 'e3'].map(id => makeEvent(id, 10));
    const single = (id: string) => recordingOf(makeEvent(id, 10));
    children = {
      series: [seriesRecording('season'), single('e1'), seriesRecording('lost'), single('gone')],
      season: [single('e2')],
    };
    const own = makeEvent('own', 10);
    const events = await pvr.getRecordingsEvents([seriesRecording('series'), recordingOf(own)]);
    expect(events).toEqual([own, guide[0], guide[1]]);
  });

  it('that are refused after an action leave it as it is, and are asked for again', async () => {
    getNPVRQuota.mockRejectedValueOnce(new TypeError('refused'));
    getRecordingsStatus.mockRejectedValueOnce(new TypeError('refused'));
    await pvr.scheduleRecording({type: RecordingType.Single, event: makeEvent('e', 10)});
    expect(getAllRecordingsCacheData).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(3000);
    expect(getAllRecordingsCacheData).toHaveBeenCalledOnce();
  });

  it('remember a scheduled series under its own id', () => {
    const recording = Object.assign(seriesRecording('r'), {
      status: RecordingStatus.Scheduled,
      seedEventId: 'e1',
    });
    pvr.cacheRecordingData(recording);
    expect(pvr.getCachedData('s-r')).toMatchObject({status: RecordingStatus.Scheduled, seedEventId: 'e1'});
  });
});

it('reads a recording at the place where it was left, also before the operator has heard of it', async () => {
  const read = () => Object.assign(recordingOf(makeEvent('e', -90)), {readBookmark: 0, duration: 3600});
  installMw({
    customer: {currentProfile: fake<Profile>({id: 'p1'})},
    catalog: {setBookmark: () => new Promise(() => {})},
  });
  setBoProxy(
    fake<BOProxy>({
      bo: {getRecordings: async () => [read()]},
      sso: {getIdentity: () => new CustomerIdentity('A1')},
    }),
  );
  void places.keep('p1', read(), 1672);
  expect(await pvr.getRecordings({})).toMatchObject([{id: 'r-e', bookmark: 1672}]);
});

describe('periodic work', () => {
  it('asks for all states at a random time around the hour, and stops with the logout', async () => {
    const random = vi.spyOn(Math, 'random').mockReturnValue(0);
    pvr.initialize();
    random.mockReturnValue(0.999);
    await vi.advanceTimersByTimeAsync(42 * minute);
    expect(getAllRecordingsCacheData).toHaveBeenCalledTimes(2);
    await vi.advanceTimersByTimeAsync(77 * minute);
    expect(getAllRecordingsCacheData).toHaveBeenCalledTimes(2);
    await vi.advanceTimersByTimeAsync(minute);
    expect(getAllRecordingsCacheData).toHaveBeenCalledTimes(3);
    pvr.uninitialize();
    await vi.advanceTimersByTimeAsync(300 * minute);
    expect(getAllRecordingsCacheData).toHaveBeenCalledTimes(3);
    random.mockRestore();
  });

  it.each([
    [{recordingsRefreshInterval: 0}, 0],
    [{quotaRefreshInterval: -1}, 0],
    // More than the platform's timers can wait.
    [{quotaRefreshInterval: 43_200}, 1],
  ])('asks no more often than %j says', async (settings, quotaReads) => {
    install(settings);
    pvr.initialize();
    await vi.advanceTimersByTimeAsync(0);
    getAllRecordingsCacheData.mockClear();
    await vi.advanceTimersByTimeAsync(40 * minute);
    expect([getAllRecordingsCacheData, getNPVRQuota].map(({mock}) => mock.calls.length)).toEqual([0, 0]);
    await vi.advanceTimersByTimeAsync(43_200 * minute);
    expect(getNPVRQuota).toHaveBeenCalledTimes(quotaReads);
  });

  it('goes on asking for the quota after a failure, but not after a logout during the question', async () => {
    install({quotaRefreshInterval: 10});
    getNPVRQuota.mockRejectedValueOnce(new TypeError('refused'));
    pvr.initialize();
    await vi.advanceTimersByTimeAsync(20 * minute);
    expect(getNPVRQuota).toHaveBeenCalledTimes(2);
    expect(pvr.getCachedPVRQuota()).toEqual(quota);
    getNPVRQuota.mockImplementationOnce(async () => {
      pvr.uninitialize();
      throw new TypeError('logged out');
    });
    await vi.advanceTimersByTimeAsync(60 * minute);
    expect(getNPVRQuota).toHaveBeenCalledTimes(3);
  });
});

it.each([
  {name: 'a future event', start: 10, allowed: true},
  {name: 'one on air on a barred channel', start: -10, policy: OngoingEventRecording.NotAllowed},
  {name: 'a recent one', start: -90, hasTstv: true, allowed: true},
  {name: 'an old one', start: -200, hasTstv: true},
  {name: 'one without catch-up', start: -90},
  {name: 'one whose rights are missing', start: 10, rights: false},
])('$name can be recorded: $allowed', ({start, policy, hasTstv = false, rights = true, allowed = false}) => {
  Object.assign(channel, {recordingInThePastLimit: 120, ongoingEventRecording: policy});
  const event = makeEvent('e', start);
  event.customProperties['isNetworkRecordingAllowed'] = rights;
  vi.spyOn(event, 'hasTstv', 'get').mockReturnValue(hasTstv);
  expect(pvr.isEventNPVRAllowed(event)).toBe(allowed);
});
