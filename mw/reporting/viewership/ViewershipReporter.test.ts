import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {zelvoAppState} from '@/foundation/core/appState';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {ContentType, MediaType, PlaybackStopReason, UIEvent} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {asyncStorage} from '@/foundation/storage';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {ContentObject} from '@/mw/model/media/ContentObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {PlayerError} from '@/mw/playback/PlayerError';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PlayerEvents} from '@/mw/playback/PlayerEvents';
import {TestMedia} from '@/mw/playback/testing/setUpPlayback';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import type {PlayerEventContext} from '../Reporter';
import {WakeupDetector} from '../WakeupDetector';
import type {StoredViewershipEvent} from './ViewershipEvent';
import {ViewershipReporter} from './ViewershipReporter';

const storageKey = 'ViewershipReporter-viewershipEvents';
/**
 * Indices follow from this moment: the programme below that starts 10 minutes earlier has index
 * 600 here, and the one that starts 20 minutes later has index 0 at beginSeconds + 1200.
 */
const begin = Date.UTC(2030, 0, 1, 20);
const beginSeconds = begin / 1000;
const film = new TestMedia('film', MediaType.Title);
const channel = new ChannelObject('c1', 'One', 'Channel One', 7);
/**
 * Uses minute, which is declared after it; that works because the first call comes only once
 * minute has its value.
 */
const programme = (id: string, startMinute: number, endMinute: number) =>
  new EventObject(id, id, undefined, minute(startMinute), minute(endMinute), 'c1');
const minute = (minutes: number) => new Date(begin + minutes * 60_000);
const current = programme('now', -10, 20);
const next = programme('next', 20, 60);

let reporter: ViewershipReporter;
let wakeupDetector: WakeupDetector;
let main: EventEmitter<PlayerEvents>;
/**
 * Replaced by tests to answer late, to fail or to choose by date. The catalog calls it through an
 * arrow function, so a new value counts at once, even for a reporter that exists already.
 */
let getEvent: (channel: ChannelObject, date: Date) => Promise<EventObject>;
let appStateListener: (state: string) => void;

const stored = async (): Promise<StoredViewershipEvent[]> =>
  JSON.parse((await asyncStorage.getVolatileItem(storageKey)) ?? '[]');

/**
 * Advancing by nothing leaves the clock where it is but lets pending promises and timers that are
 * already due run, so the storing is done before a test looks.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

/** Reports an event of a film, or of live television when the context says so. */
const tell = async (event: PlayerEvent, params?: unknown, context: Partial<PlayerEventContext> = {}) => {
  // The context is spread last, so a test names only what differs from a film at position 0.
  const usual = {contentType: ContentType.VOD, media: film, position: 0, isRewinding: false};
  reporter.handlePlayerEvent(event, params, {...usual, ...context});
  await settle();
};
const live = {contentType: ContentType.LIVE, media: channel, position: beginSeconds};

beforeEach(async () => {
  vi.useFakeTimers({now: begin});
  // Comes before the spies are set, since it would undo them otherwise.
  vi.restoreAllMocks();
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  // The storage outlives a test, so records of the one before would be counted in the next.
  await asyncStorage.removeVolatileItem(storageKey);
  // Keeps the listener so that a test can play the return from the background itself; removing it
  // puts a function in its place that does nothing, so a late call stays harmless.
  vi.spyOn(zelvoAppState, 'addEventListener').mockImplementation((_event, listener) => {
    appStateListener = listener;
    return {remove: () => (appStateListener = () => {})};
  });
  wakeupDetector = new WakeupDetector();
  main = new EventEmitter<PlayerEvents>();
  getEvent = async () => current;
  // Updates of an open viewing are 60 seconds apart here, which is why several tests advance the
  // clock by just that much.
  installMw({
    configuration: {reportingEventsLimit: 10, reportingEventsUpdateInterval: 60},
    customer: {currentProfile: {id: 'p1'}},
    wakeupDetector,
    catalog: {
      getEvent: (of, date) => getEvent(of, date),
      getChannelById: () => channel,
      getEpgCacheEventById: () => null,
    },
    players: {main: Object.assign(main, {getParameters: () => ({position: 0})})},
  });
  setBoProxy(fake<BOProxy>({sso: {getIdentity: () => new CustomerIdentity('customer')}}));
  // Made last, because it starts the wakeup detector of the installed mw as soon as it exists.
  reporter = new ViewershipReporter();
});
afterEach(() => reporter.clear());

describe('a viewing', () => {
  it('of a film is opened, kept current and closed', async () => {
    // The index is rounded: 95.4 is stored as 95.
    await tell(PlayerEvent.Initialize, {position: 95.4});
    expect(reporter.getCurrentEventIdData()).toEqual({
      eventId: expect.any(String),
      eventTimestamp: begin,
    });
    // The player is ready 700 milliseconds after the opening, which becomes the startUpTime of
    // 700.
    vi.setSystemTime(begin + 700);
    await tell(PlayerEvent.Ready, {}, {playbackSessionId: 'session'});
    await tell(PlayerEvent.ParametersChanged, {playRate: 1, contentLocation: ContentLocation.Search});
    await tell(PlayerEvent.PositionChanged, {position: 110});
    // The position of 110 is not in the store yet, because the interval between updates has not
    // passed.
    expect(await stored()).toMatchObject([{status: 'Open', startIndex: 95, stopIndex: 95, duration: 0}]);
    await vi.advanceTimersByTimeAsync(60_000);
    await tell(PlayerEvent.PositionChanged, {position: 155.6});
    // The clock is now at 700 + 60000 milliseconds, so 60.7 seconds round to a duration of 61, and
    // 155.6 rounds to 156.
    expect(await stored()).toMatchObject([{status: 'Open', stopIndex: 156, duration: 61}]);
    // The stop takes its index from the context, 200, and not from the last told position. The
    // clock has not moved, so the duration stays 61.
    await tell(PlayerEvent.StopRequested, {reason: PlaybackStopReason.UserAction}, {position: 200});
    expect(await stored()).toEqual([
      {
        eventId: expect.any(String),
        eventTimestamp: begin,
        profileId: 'p1',
        assetId: 'film',
        assetType: 1,
        customerId: 'customer',
        distributionType: 'Streaming',
        duration: 61,
        epgEventId: '',
        epgStationId: '',
        errorCode: null,
        eventType: '001',
        startIndex: 95,
        status: 'Closed',
        stopIndex: 200,
        transactionType: 'FVOD',
        startUpTime: 700,
        playbackSessionId: 'session',
        contentLocation: 'search',
        sessionRunLog: [expect.objectContaining({playbackMode: 'play', stopReason: '001'})],
      },
    ]);
    // A closed viewing is no longer the current one, even though its record is still stored.
    expect(reporter.getCurrentEventIdData()).toBeNull();
  });

  // Wraps the type as the player reports it; the code is found by the name of the type, so
  // HttpTimeout gives 901, and BOServerError, which has no code of that name, falls back to 999.
  const typed = (type: ErrorType) => PlayerError.from(new Error(type));
  const stop = (error?: unknown) => ({reason: PlaybackStopReason.Error, error});
  // The event type tells how a viewing closed: 001 for a stop, 002 for the end and 003 for a
  // failure. A requested stop whose reason is an error counts as a failure and keeps the code of
  // that error.
  it.each([
    ['the end', PlayerEvent.EndOfContent, undefined, {eventType: '002', stopIndex: 5400}],
    ['a stop of its own', PlayerEvent.Stopped, {}, {eventType: '001'}],
    ['a failure', PlayerEvent.Error, typed(ErrorType.HttpTimeout), {eventType: '003', errorCode: 901}],
    ['a nameless failure', PlayerEvent.Error, undefined, {eventType: '003', errorCode: 999}],
    ['a foreign failure', PlayerEvent.Error, typed(ErrorType.BOServerError), {errorCode: 999}],
    [
      'a stop for a failure',
      PlayerEvent.StopRequested,
      stop(new Error(ErrorType.PlaybackEntitlementIssue)),
      {eventType: '003', errorCode: 105},
    ],
  ])('is closed by %s', async (_name, event, params, expected) => {
    // The position in the context stays 0, so a stopIndex of 5400 at the end can only come from
    // this duration.
    const playable = Object.assign(new ContentObject('content'), {duration: 5400});
    await tell(PlayerEvent.Initialize, {});
    await tell(event, params, {playable});
    expect(await stored()).toMatchObject([{status: 'Closed', ...expected}]);
  });

  // Such an error neither closes the viewing nor leaves a code in it.
  it('goes on after an error that is only for the log', async () => {
    await tell(PlayerEvent.Initialize, {});
    await tell(PlayerEvent.Error, typed(ErrorType.NativePlayerErrorToLogOnly));
    expect(await stored()).toMatchObject([{status: 'Open', errorCode: null}]);
  });

  it('belongs to programme and channel in live television', async () => {
    await tell(PlayerEvent.Initialize, {}, live);
    expect(await stored()).toMatchObject([
      {assetId: '', assetType: 2, LCN: 7, epgStationId: 'c1', epgEventId: 'now', startIndex: 600},
    ]);
    // The viewing was opened without a position in its parameters, so this update for the same
    // programme may still correct the start from 600 to 605. The stop at 65 seconds then gives
    // 665.
    await tell(PlayerEvent.MediaUpdate, {event: current}, {...live, position: beginSeconds + 5});
    await tell(PlayerEvent.Stopped, {}, {...live, position: beginSeconds + 65});
    expect(await stored()).toMatchObject([{startIndex: 605, stopIndex: 665}]);
  });

  // Positions are seconds relative to beginSeconds, and toldAt is the one after which the guide's
  // update arrives. The programme has run for 600 seconds at 0, so -8 gives the start 592 and -6
  // the stop 594. In the second row the leading 0 is the clock and not the picture, and must leave
  // no trace in the start.
  it.each([
    {name: 'begins with the picture, which is behind the clock', positions: [-8, -7, -6], toldAt: -7},
    {name: 'also where the clock stood in for it at first', positions: [0, -8, -7, -6], toldAt: -6},
  ])('of live television $name', async ({positions, toldAt}) => {
    let position = 0;
    // The function reads the variable at each call, so moving position below also moves what the
    // log sees.
    Object.assign(main, {getParameters: () => ({position, playRate: 1})});
    await tell(PlayerEvent.Initialize, {}, live);
    await tell(PlayerEvent.ParametersChanged, {playRate: 1}, {...live, position});
    for (const second of positions) {
      position = beginSeconds + second;
      await tell(PlayerEvent.PositionChanged, {position}, {...live, position});
      // The update comes after the picture has begun to move, and must not shift the start to its
      // own position.
      if (second === toldAt) await tell(PlayerEvent.MediaUpdate, {event: current}, {...live, position});
    }
    await tell(PlayerEvent.Stopped, {}, {...live, position});
    const played = {startIndex: 592, stopIndex: 594};
    expect(await stored()).toMatchObject([{...played, sessionRunLog: [{playbackMode: 'play', ...played}]}]);
  });

  // A position of 0 would be a date in 1970 if it were read as a time on the clock. The guide has
  // to be asked for the present moment instead, and the start is 600 as for any viewing that
  // begins now.
  it('of live television from 0 on is one of what is on air', async () => {
    // Wraps the function held so far before the variable is replaced, so the mock does not call
    // itself.
    const asked = vi.fn(getEvent);
    getEvent = asked;
    await tell(PlayerEvent.Initialize, {position: 0}, live);
    expect(asked).toHaveBeenCalledWith(channel, new Date(begin));
    expect(await stored()).toMatchObject([{epgEventId: 'now', startIndex: 600}]);
  });

  // A failing guide does not prevent the viewing. With no programme there is no start to count
  // from, so startIndex is null rather than 0.
  it('goes without a programme that nobody knows', async () => {
    getEvent = async () => Promise.reject(new Error(ErrorType.EPGEventNotFound));
    await tell(PlayerEvent.Initialize, {}, live);
    expect(await stored()).toMatchObject([{epgStationId: 'c1', epgEventId: '', startIndex: null}]);
  });

  it.each([ContentType.PLTV, ContentType.AUDIO, ContentType.TEST, ContentType.UNKNOWN])(
    'of the kind %s is not told of',
    async contentType => {
      await tell(PlayerEvent.Initialize, {}, {contentType});
      expect(await stored()).toEqual([]);
    },
  );

  // The film fits none of these kinds. The reporter logs the error and stores nothing, and does
  // not let it reach the player's caller.
  it.each([
    [ContentType.NPVR, film],
    [ContentType.TSTV, film],
    [ContentType.LIVE, film],
  ])('of the kind %s needs a media of that kind', async (contentType, media) => {
    await tell(PlayerEvent.Initialize, {}, {contentType, media});
    expect(await stored()).toEqual([]);
    expect(Log.error).toHaveBeenCalledWith(
      'ViewershipReporter',
      'Failed to create new viewership event - got error',
      expect.objectContaining({type: ErrorType.NotSupported}),
    );
  });

  it('is told of in full, with its times, though its programme is found late', async () => {
    // Does nothing until getEvent is called; from then on it settles that promise, so the test
    // decides when the guide answers.
    let find: (event: EventObject) => void = () => {};
    getEvent = () => new Promise(resolve => (find = resolve));
    let position = beginSeconds;
    Object.assign(main, {getParameters: () => ({position})});
    await tell(PlayerEvent.Initialize, {}, live);
    // Play and readiness both come 400 milliseconds after the opening, while the programme is
    // still unknown. They have to be remembered with this time, as startUpTime and as the
    // startTime of the log item.
    vi.setSystemTime(begin + 400);
    await tell(PlayerEvent.ParametersChanged, {playRate: 1}, live);
    await tell(PlayerEvent.Ready, {}, {...live, playbackSessionId: 'session'});
    vi.setSystemTime(begin + 3000);
    position += 3;
    await tell(PlayerEvent.PositionChanged, {position}, {...live, position});
    // Not awaited here: the logout waits for the programme, which is found only further down, so
    // awaiting it at once would never end.
    const logout = reporter.handleBeforeLogoutEvent();
    // Clock and position run on between the logout and the answer. The record must show the moment
    // of the logout: a duration of 3 and not 9, a stopIndex of 603 and not 609.
    vi.setSystemTime(begin + 9000);
    position += 6;
    expect(await stored()).toEqual([]);
    find(current);
    await logout;
    // The 400 milliseconds are turned into a fraction of a minute, since minute counts from the
    // beginning in minutes.
    const startTime = minute(400 / 60_000).toISOString();
    expect(await stored()).toMatchObject([
      {
        status: 'Closed',
        eventTimestamp: begin,
        startUpTime: 400,
        playbackSessionId: 'session',
        duration: 3,
        stopIndex: 603,
        sessionRunLog: [{startIndex: 600, stopIndex: 603, startTime}],
      },
    ]);
  });

  it('belongs to who began it, though its programme is found late', async () => {
    let find: (event: EventObject) => void = () => {};
    getEvent = () => new Promise(resolve => (find = resolve));
    await tell(PlayerEvent.Initialize, {}, live);
    // The profile is gone before the programme is found, so p1 can be stored only if it was taken
    // when the playback began.
    mw.customer.currentProfile = undefined;
    find(current);
    await settle();
    expect(await stored()).toMatchObject([{profileId: 'p1'}]);
  });

  // Both events are handed over directly and not through tell, which would wait for the first to
  // be stored. The new viewing must not be wiped out by the closing of the old one, and both
  // records must survive in order.
  it('begins anew while the last one is still being stored', async () => {
    const context = {contentType: ContentType.VOD, media: film, position: 3, isRewinding: false};
    await tell(PlayerEvent.Initialize, {});
    reporter.handlePlayerEvent(PlayerEvent.StopRequested, {reason: PlaybackStopReason.UserAction}, context);
    reporter.handlePlayerEvent(PlayerEvent.Initialize, {}, context);
    await settle();
    expect(reporter.getCurrentEventIdData()).not.toBeNull();
    expect((await stored()).map(({status}) => status)).toEqual(['Closed', 'Open']);
  });
});

describe('a change of programme', () => {
  const summary = async () =>
    (await stored()).map(({epgEventId, eventType, startIndex, stopIndex}) => [
      epgEventId,
      eventType,
      startIndex,
      stopIndex,
    ]);

  // Each test starts inside a viewing of the first programme that was opened at index 600.
  // Programmes change through updates alone; the clock does not need to move.
  beforeEach(() => tell(PlayerEvent.Initialize, {position: beginSeconds}, live));

  it('in play ends one viewing where the next begins', async () => {
    // The boundary is at 1200 seconds, which is 1800 in the programme of 30 minutes that ends
    // there and 0 in the one that begins.
    await tell(PlayerEvent.MediaUpdate, {event: next}, {...live, position: beginSeconds + 1200});
    expect(await summary()).toEqual([
      ['now', '002', 600, 1800],
      ['next', null, 0, 0],
    ]);
  });

  // The next viewing gets no Initialize, Ready or ParametersChanged of its own, yet it has to
  // carry the session and an item in play mode that runs from 0 to 2.
  it('leaves the next viewing its session and what goes on', async () => {
    const playbackSessionId = 'session';
    const position = beginSeconds + 1200;
    await tell(PlayerEvent.MediaUpdate, {event: next}, {...live, position, playbackSessionId});
    Object.assign(main, {getParameters: () => ({position: position + 2, playRate: 1})});
    await tell(PlayerEvent.PositionChanged, {position: position + 2}, {...live, position: position + 2});
    await tell(PlayerEvent.Stopped, {}, {...live, position: position + 2});
    const played = {playbackMode: 'play', startIndex: 0, stopIndex: 2};
    expect((await stored())[1]).toMatchObject({playbackSessionId, sessionRunLog: [played]});
  });

  // The programme starts at minute 20, and one source has it end at minute 60, the other at minute
  // 90. The stop at 4000 seconds is index 4000 - 1200 = 2800. The shorter end would allow no more
  // than 2400, so the later of the two ends has to hold, whichever source knows it.
  it.each([
    ['the guide', 60, 90],
    ['its own page', 90, 60],
  ])(
    'begins a viewing that lasts as long as the programme, of which only %s tells that it overruns',
    async (_, told, held) => {
      const sold = programme('sold', 20, told);
      mw.catalog.getEpgCacheEventById = () => programme('sold', 20, held);
      await tell(PlayerEvent.MediaUpdate, {event: sold}, {...live, position: beginSeconds + 1200});
      await tell(PlayerEvent.Stopped, {}, {...live, position: beginSeconds + 4000});
      expect((await summary())[1]).toEqual(['sold', '001', 0, 2800]);
    },
  );

  it('of which the guide moves the start while it plays changes nothing of what has been counted', async () => {
    // Drops the record of the viewing opened before each test, so that the list holds only the one
    // below.
    await asyncStorage.removeVolatileItem(storageKey);
    const moved = programme('moved', -10, 20);
    getEvent = async () => moved;
    await tell(PlayerEvent.Initialize, {position: beginSeconds}, live);
    // The programme object itself is changed while the viewing runs. Counted from the new start
    // the stop would be 360; it has to stay 660, in line with the start of 600 that was taken
    // earlier.
    moved.start = minute(-5);
    await tell(PlayerEvent.Stopped, {}, {...live, position: beginSeconds + 60});
    expect(await summary()).toEqual([['moved', '001', 600, 660]]);
  });

  it('by a seek begins at the new position', async () => {
    // The sought position is in the update, while the context still holds the old one. So the old
    // viewing ends at 600, where the viewer left it, and the new one begins at 1500 - 1200 = 300.
    const update = {event: next, updatedOnPositionChangeRequest: true, changedPosition: beginSeconds + 1500};
    await tell(PlayerEvent.MediaUpdate, update, live);
    expect(await summary()).toEqual([
      ['now', '002', 600, 600],
      ['next', null, 300, 300],
    ]);
  });

  // In play the first programme is watched to its end, 1800. A seek leaves it at the last known
  // place, 1700, and enters the next one at 300.
  it.each([
    ['in play', {}, 1800, 0],
    ['by a seek', {updatedOnPositionChangeRequest: true, changedPosition: beginSeconds + 1500}, 1700, 300],
  ])('%s in time-shifted television counts from each start', async (_name, update, stopIndex, startIndex) => {
    await asyncStorage.removeVolatileItem(storageKey);
    // The live viewing from the common setup is still open in the old reporter, so a new one takes
    // over.
    reporter.clear();
    reporter = new ViewershipReporter();
    const shifted = {contentType: ContentType.TSTV, media: current};
    // Here the position counts from the start of the programme, unlike changedPosition in the
    // table, which is a time on the clock. The position of 1 in the next event belongs to the new
    // programme and must not become the stop of the old.
    await tell(PlayerEvent.Initialize, {position: 1700}, {...shifted, position: 1700});
    // The player has already turned to the next programme.
    await tell(PlayerEvent.MediaUpdate, {event: next, ...update}, {...shifted, media: next, position: 1});
    expect(await summary()).toEqual([
      ['now', '002', 1700, stopIndex],
      ['next', null, startIndex, startIndex],
    ]);
  });

  // The first update closes the viewing at 600, and the programmes that are passed after it open
  // none. Only the first position after the trick play tells where the viewer is: 3700 - 3600 =
  // 100 in the programme that starts at minute 60.
  it('in trick play counts once that ends, for the programme reached by then', async () => {
    const rewinding = {...live, isRewinding: true};
    await tell(PlayerEvent.MediaUpdate, {event: next, updatedOnPositionChangeRequest: true}, rewinding);
    const last = programme('last', 60, 90);
    await tell(PlayerEvent.MediaUpdate, {event: last, updatedOnPositionChangeRequest: true}, rewinding);
    expect(await summary()).toEqual([['now', '002', 600, 600]]);
    // The programme is asked for anew after the trick play, so the guide has to answer with the
    // one reached.
    getEvent = async () => last;
    await tell(PlayerEvent.RewindStopped, undefined, live);
    const position = beginSeconds + 3700;
    await tell(PlayerEvent.PositionChanged, {position}, {...live, position});
    expect((await summary()).slice(1)).toEqual([['last', null, 100, 100]]);
  });

  // The stop cancels the viewing that was to follow the trick play. Neither its end nor a later
  // position may open one.
  it('in trick play that ends with a stop opens nothing', async () => {
    const rewinding = {...live, isRewinding: true};
    await tell(PlayerEvent.MediaUpdate, {event: next, updatedOnPositionChangeRequest: true}, rewinding);
    await tell(PlayerEvent.StopRequested, {reason: PlaybackStopReason.UserAction}, live);
    await tell(PlayerEvent.RewindStopped, undefined, live);
    await tell(PlayerEvent.PositionChanged, {position: 5}, {...live, position: 5});
    expect(await summary()).toHaveLength(1);
  });
});

// These tests let the clock, the picture and the guide disagree. Where one viewing ends and the
// next begins has to follow from the picture, and what was counted before the guide answered has
// to be divided afterwards.
describe('a boundary lies where the picture crosses it', () => {
  const early = programme('early', -10, 0);
  const late = programme('late', 0, 30);

  // The picture is 6 seconds behind the clock, and the guide answers when the picture is at the given second.
  it.each<{name: string; start: number; told: [number, EventObject][]; viewings: unknown[]}>([
    {
      name: 'though the guide tells of it late',
      start: -2,
      told: [[3, late]],
      viewings: [
        ['early', -2, [592, 600]],
        ['late', 6, [0, 5]],
      ],
    },
    {
      name: 'also for who zaps while the clock is past it and the picture is not',
      start: 2,
      told: [
        [-2, early],
        [1, late],
      ],
      viewings: [
        ['late', 2],
        ['early', 2, [596, 600]],
        ['late', 6, [0, 5]],
      ],
    },
  ])('$name', async ({start, told, viewings}) => {
    let position = 0;
    Object.assign(main, {getParameters: () => ({position, playRate: 1})});
    // Answers by date as a guide does, so that a question asked by the clock and one asked by the
    // picture get different programmes around the boundary.
    getEvent = async (_channel, date) => (date < late.start ? early : late);
    vi.setSystemTime(begin + start * 1000);
    await tell(PlayerEvent.Initialize, {}, {...live, position});
    await tell(PlayerEvent.ParametersChanged, {playRate: 1}, {...live, position});
    // Each round sets the clock first and then the picture 6 seconds behind it, since the viewings
    // are dated by the clock at the time of the event.
    for (let second = start - 6; second <= 5; second++) {
      vi.setSystemTime(begin + (second + 6) * 1000);
      position = beginSeconds + second;
      await tell(PlayerEvent.PositionChanged, {position}, {...live, position});
      // The guide's answer follows the position of the same second, so the boundary at 0 has been
      // passed for some seconds when the late answer comes.
      const event = new Map(told).get(second);
      if (event) await tell(PlayerEvent.MediaUpdate, {event, changedPosition: position}, {...live, position});
    }
    await tell(PlayerEvent.Stopped, {}, {...live, position});
    expect(
      (await stored()).map(({epgEventId, eventTimestamp, sessionRunLog}) => [
        epgEventId,
        (eventTimestamp - begin) / 1000,
        ...sessionRunLog.map(({startIndex, stopIndex}) => [startIndex, stopIndex]),
      ]),
    ).toEqual(viewings);
  });

  it('and who seeks to another programme just after a sleep is in that', async () => {
    getEvent = async (_channel, date) => (date < late.start ? early : late);
    // The player's parameters are set before the event is sent, so both agree on the position when
    // the log reads them.
    const playTo = async (second: number) => {
      const position = beginSeconds + second;
      Object.assign(main, {getParameters: () => ({position, playRate: 1})});
      await tell(PlayerEvent.PositionChanged, {position}, {...live, position});
    };
    await tell(PlayerEvent.Initialize, {position: beginSeconds}, live);
    await playTo(1);
    // Moves the clock by more than six minutes without running timers, as a sleep does.
    vi.setSystemTime(begin + 400_000);
    const update = {event: early, updatedOnPositionChangeRequest: true, changedPosition: beginSeconds - 100};
    await tell(PlayerEvent.MediaUpdate, update, {...live, position: beginSeconds + 1});
    // The first position is still where the clock stands, 400 seconds on, and must not count as
    // watched. The picture then arrives at -100, which is index 500 of the earlier programme, and
    // plays on to 502.
    for (const second of [400, -100, -99, -98]) await playTo(second);
    await reporter.handleBeforeLogoutEvent();
    expect((await stored()).at(-1)).toMatchObject({epgEventId: 'early', startIndex: 500, stopIndex: 502});
  });

  // With the guide failing, the first viewing has no programme and keeps its stop as seconds of
  // the clock. The later answer cuts it at the start of the programme. The part after that goes to
  // the new viewing: its stop is 4, from the last event, while its log item ends at 3, the last
  // position played.
  it('and what was played before the guide could tell belongs to its programme', async () => {
    let position = beginSeconds - 2;
    Object.assign(main, {getParameters: () => ({position, playRate: 1})});
    getEvent = async () => Promise.reject(new Error(ErrorType.HttpTimeout));
    await tell(PlayerEvent.Initialize, {position}, {...live, position});
    await tell(PlayerEvent.ParametersChanged, {playRate: 1}, {...live, position});
    for (; position < beginSeconds + 4; position++)
      await tell(PlayerEvent.PositionChanged, {position}, {...live, position});
    await tell(PlayerEvent.MediaUpdate, {event: late, changedPosition: position}, {...live, position});
    await tell(PlayerEvent.Stopped, {}, {...live, position});
    expect(await stored()).toMatchObject([
      {epgEventId: '', stopIndex: beginSeconds},
      {epgEventId: 'late', startIndex: 0, stopIndex: 4, sessionRunLog: [{startIndex: 0, stopIndex: 3}]},
    ]);
  });

  it('and who leaves the next programme before anybody tells of it was in the one before', async () => {
    // The clock stands in for the picture, which is 6 seconds behind it, until that tells where it is.
    const positions = [-60, -66, -65, -64, 100];
    let position = beginSeconds - 60;
    Object.assign(main, {getParameters: () => ({position, playRate: 1})});
    getEvent = async () => early;
    await tell(PlayerEvent.Initialize, {position}, live);
    await tell(PlayerEvent.ParametersChanged, {playRate: 1}, {...live, position});
    // The start must be 534, from -66, and not 540, from the clock's -60. The last position would
    // be index 700 in a programme of 600 seconds, so it ends nothing later than 536, from -64, and
    // opens no second viewing, as no programme was told for it.
    for (const second of positions) {
      position = beginSeconds + second;
      await tell(PlayerEvent.PositionChanged, {position}, {...live, position});
    }
    await tell(PlayerEvent.Stopped, {}, {...live, position});
    expect(await stored()).toMatchObject([{epgEventId: 'early', startIndex: 534, stopIndex: 536}]);
  });
});

describe('a playback that outlives its viewing has another one', () => {
  const playTo = async (position: number) => {
    Object.assign(main, {getParameters: () => ({position, playRate: 1})});
    await tell(PlayerEvent.PositionChanged, {position}, {position});
  };

  // Thirty seconds of film are played, from 20 to 50. The closed viewing has to show exactly
  // these, whatever interrupts it.
  beforeEach(async () => {
    await tell(PlayerEvent.Initialize, {position: 20});
    vi.setSystemTime(begin + 30_000);
    await playTo(50);
  });

  it.each<[string, () => unknown, object]>([
    [
      'after an error',
      () => tell(PlayerEvent.Error, new PlayerError(ErrorType.NetworkNoConnection), {position: 50}),
      {eventType: '003', errorCode: 900},
    ],
    ['after a sleep', () => vi.setSystemTime(begin + 330_001), {eventType: '004'}],
    [
      'when the viewer goes back from the end',
      () => tell(PlayerEvent.EndOfContent, {}, {position: 50}),
      {eventType: '002'},
    ],
  ])('%s', async (_name, interrupt, expected) => {
    await interrupt();
    // Repeats the old position: it may bring a sleep to light and close the viewing, but a picture
    // that has not moved opens no new one.
    await playTo(50);
    expect(await stored()).toMatchObject([{status: 'Closed', stopIndex: 50, duration: 30, ...expected}]);
    // The first real movement opens the second viewing, so that starts at 51 and not at 50.
    await playTo(51);
    await playTo(53);
    await reporter.handleBeforeLogoutEvent();
    const played = {playbackMode: 'play', startIndex: 51, stopIndex: 53};
    expect((await stored()).slice(1)).toMatchObject([
      {startIndex: 51, stopIndex: 53, eventType: '001', sessionRunLog: [played]},
    ]);
  });

  // Unlike an interruption, a logout is final: positions that still arrive from the player after
  // it are ignored.
  it('but none after a stop', async () => {
    await reporter.handleBeforeLogoutEvent();
    await playTo(51);
    expect(await stored()).toHaveLength(1);
  });

  // The stop is the first event after the sleep, so the viewing closes as interrupted, 004, with
  // its last known duration and place, and not as stopped by the viewer. The full update interval
  // then passes to show that the new viewing does not inherit the gap.
  it('and what is chosen just after a sleep is not ended by it', async () => {
    vi.setSystemTime(begin + 600_000);
    await tell(PlayerEvent.StopRequested, {reason: PlaybackStopReason.UserAction}, {position: 50});
    await tell(PlayerEvent.Initialize, {position: 7});
    await vi.advanceTimersByTimeAsync(60_000);
    expect(await stored()).toMatchObject([
      {eventType: '004', duration: 30, stopIndex: 50},
      {status: 'Open', startIndex: 7},
    ]);
  });
});

// No position is told after the opening, so the stop stays 20. An interruption keeps the duration
// of the last update, which is 0 here, while a logout counts the time up to its own moment, 30
// seconds.
describe('a viewing is interrupted', () => {
  it.each([
    ['by the return from the background', () => appStateListener('active'), {eventType: '004', duration: 0}],
    ['by the end of a sleep', () => wakeupDetector.notifyAwakening(), {eventType: '004', duration: 0}],
    ['by a closing application', () => reporter.handleUIEvent(UIEvent.AppClosure), {eventType: '001'}],
    ['by a logout', () => void reporter.handleBeforeLogoutEvent(), {eventType: '001', duration: 30}],
  ])('%s', async (_name, interrupt, expected) => {
    await tell(PlayerEvent.Initialize, {position: 20});
    vi.setSystemTime(begin + 30_000);
    // The result is not awaited, because some of these calls return nothing; settle lets the
    // storing finish.
    interrupt();
    await settle();
    expect(await stored()).toMatchObject([{status: 'Closed', stopIndex: 20, ...expected}]);
  });

  it('by the end of the application, as the next login tells', async () => {
    await tell(PlayerEvent.Initialize, {position: 20});
    // A login in the same run must not take the reporter's own open viewing for one that was left
    // behind.
    await reporter.handleLoginEvent();
    expect(await stored()).toMatchObject([{status: 'Open'}]);
    // Starts a log item, which has to be in the store before the end, since the closing below
    // marks it with the failure too.
    await tell(PlayerEvent.ParametersChanged, {playRate: 1});
    await tell(PlayerEvent.Ready, {});
    // Plays the next start of the application: it shares only the store with the first reporter,
    // so an open record there belongs to a run that has ended. It is closed with 003 and 950 at
    // its last stored index.
    const later = new ViewershipReporter();
    await later.handleLoginEvent();
    expect(await stored()).toMatchObject([
      {
        status: 'Closed',
        eventType: '003',
        errorCode: 950,
        stopIndex: 20,
        sessionRunLog: [{stopReason: '003', errorCode: 950}],
      },
    ]);
    later.clear();
  });

  it('not by a tab that is opened beside it', async () => {
    const held = new Map<string, unknown>();
    // Holds the name until the callback's promise settles, as a browser lock does. It does not
    // queue a second request for the same name, and only the names are ever read back.
    const request = async (name: string, hold: () => Promise<void>) => {
      held.set(name, hold);
      await hold();
      held.delete(name);
    };
    const query = async () => ({held: [...held.keys()].map(name => ({name}))});
    vi.stubGlobal('localStorage', {});
    // Set before the playback begins, so that the open viewing is marked by a held lock from its
    // start.
    vi.stubGlobal('navigator', {locks: {request, query}});
    await tell(PlayerEvent.Initialize, {position: 20});
    const other = new ViewershipReporter();
    // The second reporter finds the record open in the shared store but its lock still held, so it
    // must leave it alone.
    await other.handleLoginEvent();
    expect(await stored()).toMatchObject([{status: 'Open', errorCode: null}]);
    await tell(PlayerEvent.Stopped);
    // Closing the viewing also ends the hold, so no lock stays behind.
    expect([(await stored())[0]?.eventType, held.size]).toEqual(['001', 0]);
    // The common cleanup knows only the first reporter, so the second has to be cleared here.
    other.clear();
    vi.unstubAllGlobals();
  });
});

// The detector is started by the reporter from its construction on, and has to stop when its
// listener leaves.
it('listens to nobody once it is cleared', async () => {
  expect(wakeupDetector.started).toBe(true);
  reporter.clear();
  expect(wakeupDetector.started).toBe(false);
});
