/*
 * Drives the live, fast, pay-per-view and tuner players against a fake host, with the clock set to
 * now, and checks what the host is sent and which events come out. A test usually connects a
 * player, initializes it, reports it ready, tells it a position and then lets the promises settle,
 * in that order. The guide, the lookup, the profile and the lists of events and questions are
 * shared variables that are made anew before each test. The catalog consults guide and getEvent at
 * the time of the call, so a test can change them in the middle of playback.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {createPromise, isCancelResponse} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {ContentType, MediaType, PlaybackStopReason} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {Configuration} from '@/mw/configuration/Configuration';
import {playerFailure, type FakePlayer} from '@/platform/player/testing/fakePlayer';
import type {NativePlayerParameters} from '@/platform/player/NativePlayerModule';
import type {PlaybackController} from '../PlaybackController';
import {PlayerEvent} from '../PlayerEvent';
import {PlayerType} from '../PlayerType';
import {setUpPlayback, TestMedia} from '../testing/setUpPlayback';
import {DvbPlayer} from './DvbPlayer';
import {FastChannelPlayer} from './FastChannelPlayer';
import {LivePlayer} from './LivePlayer';
import {PPVLivePlayer} from './PPVLivePlayer';
import {createChannel, createEvent} from '../testing/testMedia';

const now = 1_800_000_000;
const common = ['playerType', 'contentType', 'maxVideoHeight', 'url'];

let host: FakePlayer;
let events: [PlayerEvent, unknown][];
let guide: EventObject[];
/**
 * Moments the catalog was asked about, in seconds relative to now, so -400 is 400 s ago.
 */
let asked: number[];
let getEvent: (date: Date) => Promise<EventObject>;
/**
 * setUp hands over this very object, so a test changes its fields; a new object assigned later
 * would not reach the customer until setUp runs again.
 */
let profile: {id: string; isPCEnabled: boolean; audioLanguage: string};
let lastChannel: string | undefined;

const sent = (from = 0): Partial<NativePlayerParameters>[] =>
  host.parameters
    .slice(from)
    .map(record => Object.fromEntries(Object.entries(record).filter(([name]) => !common.includes(name))));
const eventsOf = (...types: PlayerEvent[]) => events.filter(([type]) => types.includes(type));
/**
 * Moves the clock by nothing but lets waiting promises and timers that are due run, so the effects
 * of a call can be seen.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

const connect = <P extends PlaybackController>(player: P): P => {
  player.connect((event, payload) => events.push([event, payload]));
  return player;
};

beforeEach(() => {
  vi.useFakeTimers({now: now * 1000});
  events = [];
  asked = [];
  lastChannel = undefined;
  profile = {id: 'p', isPCEnabled: false, audioLanguage: ''};
  guide = [createEvent('a', now - 1000, now + 100), createEvent('b', now + 100, now + 500)];
  getEvent = async date => {
    // The end does not belong to a programme: at now + 100 the answer is b and not a. A moment
    // that no programme covers fails with EPGEventNotFound, as in a gap of the guide.
    const event = guide.find(({start, end}) => date >= start && date < end);
    if (!event) throw new Error(ErrorType.EPGEventNotFound);
    return event;
  };
  setUp();
  return () => vi.useRealTimers();
});

/**
 * Replaces host as well, so a test that needs other settings calls this before it makes its
 * player.
 */
const setUp = (settings: Partial<Configuration> = {}) => {
  ({player: host} = setUpPlayback({
    configuration: {npltvEnabled: true, playbackSeekBeforeZapTimeEnabled: true, ...settings},
    customer: {currentProfile: profile, regionId: 'r1'},
    players: {main: {maxForwardSkipOffset: () => undefined}},
    catalog: {
      getEvent: (_channel, date) => {
        asked.push(date.getTime() / 1000 - now);
        return getEvent(date);
      },
      getEventById: async id => guide.find(event => event.id === id) ?? Promise.reject(new TypeError(id)),
      // The answer is written into the event itself: an event made with hasTstv false says true
      // once this has been called.
      readTimeShift: async event => {
        Object.defineProperty(event, 'hasTstv', {value: true});
      },
      setLastPlayedChannelId: async id => {
        lastChannel = id;
      },
    },
  }));
};

describe('a live channel', () => {
  const begin = now - 400;

  // Brings a player to the point where its first position has been digested. That report fixes
  // whether time shift is there, so bufferStart has to be given here and not later.
  const start = async (
    player = new LivePlayer(PlayerType.MAIN),
    bufferStart = begin,
    media = createChannel(),
  ) => {
    await connect(player).initialize(1, media, {playRate: 1});
    player.onReady({url: ''});
    player.positionChanged({position: now, beginPosition: bufferStart, endPosition: now});
    await settle();
    return player;
  };

  it('starts with its region and is the last channel once it is ready', async () => {
    const player = connect(new LivePlayer(PlayerType.MAIN));
    await player.initialize(1, createChannel(), {playRate: 1});
    expect(lastChannel).toBeUndefined();
    player.onReady({url: ''});
    expect(lastChannel).toBe('c');
    expect(host.opened).toEqual(['http://live/c.m3u8?id_region=r1']);
    expect(sent()).toEqual([{playRate: 1, forcePCUnlock: false, hideVideo: false, mute: false}]);
    expect(player.allowInternalRestart).toBe(false);
  });

  // Neither case gets as far as onReady, so it is stop that notes the channel. It does not do so
  // when the profile's id has changed since the start, which keeps the channel from the wrong
  // viewer.
  it.each([
    ['the last channel', 'who leaves before the picture', () => {}, 'c'],
    ['no channel', 'the next viewer', () => (profile.id = 'next'), undefined],
  ])('is %s of %s', async (_what, _whose, change, expected) => {
    const player = connect(new LivePlayer(PlayerType.MAIN));
    await player.initialize(1, createChannel(), {playRate: 1});
    change();
    await player.stop({reason: PlaybackStopReason.UserAction});
    expect(lastChannel).toBe(expected);
  });

  it('under parental control shows a programme only when it is allowed', async () => {
    profile.isPCEnabled = true;
    guide[1] = createEvent('b', now + 100, now + 500, {isBlocked: () => true});
    const player = await start();
    player.positionChanged({position: now + 101, beginPosition: begin, endPosition: now + 101});
    await settle();
    // The first record is sent before the programme has been judged and therefore hides
    // everything. Programme a then uncovers picture and sound, and the position one second into b
    // covers them again.
    expect(sent().map(({hideVideo, mute}) => [hideVideo, mute])).toEqual([
      [true, true],
      [false, false],
      [true, true],
    ]);
    expect(eventsOf(PlayerEvent.BlockedByParentalControl).map(([, status]) => status)).toMatchObject([
      {event: guide[0], blocked: false},
      {event: guide[1], blocked: true},
    ]);
    expect(eventsOf(PlayerEvent.MediaUpdate)).toHaveLength(2);
  });

  // The limit is exclusive: 300 s are too few and 301 s are enough, unless the setting turns time
  // shift off.
  it.each([
    {name: 'a buffer of just 300 s', bufferStart: now - 300, available: false},
    {name: 'a longer one', bufferStart: now - 301, available: true},
    {name: 'a longer one, but time shift off', bufferStart: now - 301, npltvEnabled: false, available: false},
  ])('with $name time shift is there: $available', async ({bufferStart, npltvEnabled = true, available}) => {
    setUp({npltvEnabled});
    const player = await start(undefined, bufferStart);
    expect(player.getPlaybackLimitations()).toEqual({
      allowRestart: true,
      allowPause: available,
      allowSkipBackward: available,
      allowRewind: available,
    });
    // A buffer that reaches back 9000 s changes nothing any more, since the first report has
    // decided. The start time stays at the moment of tuning in as well.
    player.positionChanged({position: now, beginPosition: now - 9000, endPosition: now});
    expect(player.getPlaybackLimitations().allowPause).toBe(available);
    expect(player.getPlaybackStartTime()).toEqual(new Date(now * 1000));
  });

  it('can be kept from winding back beyond the moment of tuning in', async () => {
    setUp({playbackSeekBeforeZapTimeEnabled: false});
    const player = await start();
    player.positionChanged({position: now + 1, beginPosition: now, endPosition: now + 1});
    const boundaries = host.calls.filter(({operation}) => operation === 'setPlaybackBoundaries');
    expect(boundaries.map(({args}) => args)).toEqual([['main', now, 0]]);
  });

  it('leaves the live edge for a pause, winds back and returns', async () => {
    const player = await start();
    await player.changeParameters({playRate: 1});
    expect(player.contentType).toBe(ContentType.LIVE);
    await player.changeParameters({playRate: 0});
    expect(host.parameters.at(-1)).toMatchObject({playRate: 0, contentType: ContentType.NPLTV});
    expect(player.getPlaybackLimitations()).toMatchObject({allowGoToLive: true, allowSkipForward: true});
    await player.changeParameters({playRate: 1});
    // With the end of the buffer at now, 6 s behind it still counts as time shift and 5 s as live.
    // The change to live is what sends EndOfNPLTVContent, once.
    await player.changeParameters({position: now - 6});
    expect(player.contentType).toBe(ContentType.NPLTV);
    expect(eventsOf(PlayerEvent.EndOfNPLTVContent)).toHaveLength(0);
    await player.changeParameters({position: now - 5});
    expect(player.contentType).toBe(ContentType.LIVE);
    expect(eventsOf(PlayerEvent.EndOfNPLTVContent)).toHaveLength(1);
    expect(player.getPlaybackLimitations().allowGoToLive).toBeUndefined();
  });

  it('is not live while it is paused, also at the end of the buffer', async () => {
    const player = await start();
    await player.changeParameters({playRate: 0});
    // The position alone would count as live here, but the play rate is still 0.
    await player.changeParameters({position: now});
    expect(player.contentType).toBe(ContentType.NPLTV);
    expect(player.getPlaybackLimitations().allowGoToLive).toBe(true);
  });

  it('is live again after a pause, though the buffer has grown by the time the picture is there', async () => {
    const player = await start();
    await player.changeParameters({playRate: 0});
    const grow = (by: number) =>
      player.positionChanged({position: now, beginPosition: begin, endPosition: now + by});
    grow(60);
    // Grows the buffer while the seek is under way. The target, now + 60, is then 6 s behind the
    // end, which would be time shift by the limit of 5 s. The result still has to be live, since
    // the target was the end when the seek was asked for.
    host.answer = ({position}) => position && grow(66);
    await player.changeParameters({position: now + 60, playRate: 1});
    expect(player.contentType).toBe(ContentType.LIVE);
  });

  it('tells when a skip has reached the begin of the buffer', async () => {
    guide = [createEvent('z', now - 2000, now - 300), createEvent('a', now - 300, now + 100)];
    const player = await start();
    asked = [];
    // Would lead to now - 1000, but the buffer begins at now - 400, so the skip ends there and the
    // programme is looked up for that second, which lies in z.
    await player.changeParameters({skip: -1000});
    expect(asked).toEqual([-400]);
    expect(eventsOf(PlayerEvent.BeginOfContent)).toHaveLength(1);
    expect(eventsOf(PlayerEvent.MediaUpdate).at(-1)?.[1]).toMatchObject({
      event: guide[0],
      updatedOnPositionChangeRequest: true,
    });
  });

  it('stays in the buffer after quick skips back and forward that do not reach live', async () => {
    const player = await start();
    await player.changeParameters({skip: -30});
    player.positionChanged({position: now - 30, beginPosition: begin, endPosition: now});
    // The second skip has to count from the target of the first: -30 - 30 + 30 gives now - 30.
    // Counted from the position last told, now - 30, it would reach now and count as live.
    await Promise.all([player.changeParameters({skip: -30}), player.changeParameters({skip: 30})]);
    expect(player.contentType).toBe(ContentType.NPLTV);
    await player.changeParameters({skip: 30});
    expect(player.contentType).toBe(ContentType.LIVE);
  });

  it('looks for the programme where all changes under way lead', async () => {
    // Programmes of 9.9 s, one each 10 s, so that each target below lies in another programme than
    // the one before and has to be looked up.
    guide = Array.from({length: 50}, (_, index) => {
      const from = now - 400 + index * 10;
      return createEvent(String(index), from, from + 9.9);
    });
    const player = await start();
    asked = [];
    const seek = createPromise<void>();
    host.answer = ({position}) => (position ? seek.promise : undefined);
    const changes = [player.changeParameters({position: now - 200})];
    await settle();
    changes.push(player.changeParameters({skip: -30}));
    await settle();
    changes.push(player.changeParameters({position: now - 100}));
    await settle();
    seek.resolve();
    await Promise.all(changes);
    // No change is under way now and no new position has been told since the start, so this counts
    // from now and asks for -50, not for -150.
    await player.changeParameters({skip: -50});
    expect(asked).toEqual([-200, -230, -100, -50]);
  });

  it.each([
    {outcome: 'arrives', programmes: ['a', 'z'], position: now - 349},
    {outcome: 'fails', programmes: ['a', 'z', 'a'], position: now + 2},
  ])(
    'follows a seek that $outcome, and no position told on its way',
    async ({outcome, programmes, position}) => {
      guide = [createEvent('z', now - 2000, now - 300), createEvent('a', now - 300, now + 100)];
      const player = await start();
      const answer = createPromise<void>();
      host.answer = () => answer.promise;
      const report = async (where: number) => {
        player.positionChanged({position: where, beginPosition: begin, endPosition: now + 2});
        await settle();
      };
      const seek = player.changeParameters({position: now - 350}).catch(doNothing);
      await settle();
      // Lies in a while the seek to z is still open. If it were followed, the seek that arrives
      // would show a second a in its list of updates.
      await report(now + 1);
      if (outcome === 'arrives') answer.resolve();
      else answer.reject(playerFailure(ErrorType.NativePlayerError));
      await seek;
      await report(position);
      expect(eventsOf(PlayerEvent.MediaUpdate).map(([, update]) => update)).toMatchObject(
        programmes.map(id => ({event: {id}})),
      );
    },
  );

  it('does not let a late seek reach the next stream', async () => {
    // Programme a starts at now - 100 here, so the target lies outside it and the seek has to wait
    // for the lookup.
    guide = [createEvent('a', now - 100, now + 100)];
    const player = await start();
    const answer = createPromise<EventObject>();
    getEvent = () => answer.promise;
    const seek = player.changeParameters({position: now - 300}).catch(isCancelResponse);
    await settle();
    await player.stop({reason: PlaybackStopReason.UserAction});
    answer.reject(new TypeError());
    // The lookup fails with a TypeError after the stop, yet the seek has to end as cancelled. The
    // last record is that of the stop, without a position.
    expect(await seek).toBe(true);
    expect(host.parameters.at(-1)).toEqual({playerType: 'main'});
  });

  it('a live event has neither time shift nor parental control, and is no channel', async () => {
    profile.isPCEnabled = true;
    const media = new TestMedia('match', MediaType.LiveEvent, {url: 'http://match'});
    const player = connect(new LivePlayer(PlayerType.MAIN, false));
    await player.initialize(1, media, {});
    player.onReady({url: ''});
    player.positionChanged({position: now, beginPosition: begin, endPosition: now});
    expect(player.getPlaybackLimitations().allowPause).toBe(false);
    expect(sent()).toMatchObject([{hideVideo: false, mute: false, hasEnd: true}]);
    expect([asked, lastChannel]).toEqual([[], undefined]);
  });
});

describe('a fast channel', () => {
  // The programme is judged before the stream is opened, so an allowed one starts uncovered at
  // once. The live channel above sends a hidden record first.
  it.each([
    [false, false],
    [true, true],
  ])('whose programme is blocked: %s, starts hidden: %s', async (blocked, hidden) => {
    profile.isPCEnabled = true;
    guide = [createEvent('a', now - 1000, now + 100, {isBlocked: () => blocked})];
    const player = connect(new FastChannelPlayer(PlayerType.MAIN));
    expect(await player.initialize(1, createChannel(), {})).toEqual({streamId: 1});
    expect(eventsOf(PlayerEvent.FastChannelInitialized)).toMatchObject([
      ['FastChannelInitialized', {currentEvent: {id: 'a'}}],
    ]);
    expect(sent()).toMatchObject([{hideVideo: hidden, mute: hidden}]);
  });

  it('waits in a gap of its guide for the next programme', async () => {
    guide = [createEvent('b', now + 90, now + 500)];
    const player = connect(new FastChannelPlayer(PlayerType.MAIN));
    expect(await player.initialize(1, createChannel(), {position: 3})).toEqual({streamId: -1});
    expect(eventsOf(PlayerEvent.Initialize, PlayerEvent.FastChannelInitialized)).toEqual([
      [PlayerEvent.Initialize, {position: 3}],
      [PlayerEvent.FastChannelInitialized, undefined],
    ]);
    // The programme begins at now + 90, but the update comes after 119 s and by 120 s, so here its
    // start is noticed about half a minute late. Until then the host hears nothing.
    await vi.advanceTimersByTimeAsync(119_000);
    expect(host.calls).toEqual([]);
    await vi.advanceTimersByTimeAsync(1000);
    expect(eventsOf(PlayerEvent.MediaUpdate).at(-1)?.[1]).toMatchObject({event: guide[0]});
    await player.stop({reason: PlaybackStopReason.UserAction});
  });

  it('fails when its stream does', async () => {
    host.answer = ({url}) => {
      if (url) throw new TypeError('refused');
    };
    const player = connect(new FastChannelPlayer(PlayerType.MAIN));
    await expect(player.initialize(1, createChannel(), {})).rejects.toThrow('refused');
    await expect(player.initialize(1, new TestMedia('x'), {})).rejects.toMatchObject({
      type: ErrorType.InvalidParameter,
      message: 'Not supported media',
    });
  });
});

it('allows a restart as soon as the back office knows of it', async () => {
  guide = [createEvent('begun since', now - 10, now + 500, {hasTstv: false})];
  const player = connect(new LivePlayer(PlayerType.MAIN));
  await player.initialize(1, createChannel(), {});
  player.positionChanged({position: now});
  await settle();
  const allowed = eventsOf(PlayerEvent.PlaybackLimitationsChanged).map(([, limitations]) => limitations);
  // The event is made with hasTstv false, and readTimeShift sets it to true. The first of these
  // two changes comes from before that answer and the second from after it.
  expect(allowed.slice(-2)).toMatchObject([{allowRestart: false}, {allowRestart: true}]);
  await player.stop({reason: PlaybackStopReason.UserAction});
});

describe('a pay-per-view channel', () => {
  const sold = (id: string, from: number, to: number, isEntitled: boolean) =>
    createEvent(id, from, to, {
      isPPV: true,
      isEntitled,
      getPlayable: () => (isEntitled ? (channel as never) : undefined),
    });
  const channel = createChannel({isPPV: true});

  it('plays what is free or bought, stops before what is not, and asks for a restart afterwards', async () => {
    guide = [
      sold('bought', now - 10, now + 10, true),
      sold('unbought', now + 10, now + 100, false),
      createEvent('free', now + 100, now + 500),
    ];
    const player = connect(new PPVLivePlayer(PlayerType.MAIN));
    expect(await player.initialize(1, channel, {position: 5})).toEqual({streamId: 1});
    expect(sent()[0]).not.toHaveProperty('position');
    // One second into the unbought programme, while the clock still stands at now. The player
    // stops the stream and announces why.
    player.positionChanged({position: now + 11});
    await settle();
    expect(host.playing).toBeUndefined();
    expect(eventsOf(PlayerEvent.StopRequested)).toEqual([
      [PlayerEvent.StopRequested, {reason: PlaybackStopReason.PayPerViewEntitlement}],
    ]);
    // Positions are no longer told, so time alone has to bring the free programme: the clock
    // reaches now + 101, one second after its start.
    await vi.advanceTimersByTimeAsync(101_000);
    const blocked = eventsOf(PlayerEvent.BlockedByPayPerView).map(([, status]) => status);
    expect(blocked).toMatchObject([{blocked: false}, {blocked: true, event: guide[1]}, {blocked: false}]);
    expect(eventsOf(PlayerEvent.PlaybackRestartIsNeeded)).toEqual([
      [PlayerEvent.PlaybackRestartIsNeeded, player],
    ]);
    await player.stop({reason: PlaybackStopReason.UserAction});
  });

  it.each([
    ['an unbought programme', () => [sold('unbought', now - 10, now + 50, false)]],
    ['a gap in the guide', () => []],
  ])('%s is no failure but has no stream', async (_, makeGuide) => {
    guide = makeGuide();
    const player = connect(new PPVLivePlayer(PlayerType.MAIN));
    expect(await player.initialize(1, channel, {})).toEqual({streamId: -1});
    expect(eventsOf(PlayerEvent.BlockedByPayPerView)).toMatchObject([
      ['BlockedByPayPerView', {blocked: true}],
    ]);
    await player.setAudioMuted(true);
    expect(player.isAudioMuted()).toBe(true);
    expect([eventsOf(PlayerEvent.Initialize), host.calls]).toEqual([[], []]);
    guide = [...guide, createEvent('free', now + 50, now + 500)];
    await vi.advanceTimersByTimeAsync(80_000);
    expect(eventsOf(PlayerEvent.PlaybackRestartIsNeeded)).toHaveLength(1);
    await player.stop({reason: PlaybackStopReason.UserAction});
  });

  it('asks for a restart soon after a programme was bought on another device', async () => {
    guide = [sold('match', now - 10, now + 5000, false)];
    const player = connect(new PPVLivePlayer(PlayerType.MAIN));
    await player.initialize(1, channel, {});
    // The match runs until now + 5000, so no border between programmes prompts a new look. The
    // player has to ask again by itself, and finds the purchase within the 15 s after it.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(eventsOf(PlayerEvent.PlaybackRestartIsNeeded)).toEqual([]);
    guide = [sold('match', now - 10, now + 5000, true)];
    await vi.advanceTimersByTimeAsync(15_000);
    expect(eventsOf(PlayerEvent.BlockedByPayPerView).at(-1)?.[1]).toMatchObject({blocked: false});
    expect(eventsOf(PlayerEvent.PlaybackRestartIsNeeded)).toHaveLength(1);
    await player.stop({reason: PlaybackStopReason.UserAction});
  });

  // The last two columns are the streams still playing and the restarts asked for. A lookup that
  // fails because of the server leaves the stream alone, while one that finds no programme stops
  // it.
  it.each([
    ['a server that does not answer', ErrorType.BOServerError, 1, 0],
    ['a guide that has nothing for a moment', ErrorType.EPGEventNotFound, 0, 1],
  ])('a bought match that lasts longer survives %s', async (_, type, streams, restarts) => {
    guide = [sold('match', now - 10, now + 10, true)];
    const player = connect(new PPVLivePlayer(PlayerType.MAIN));
    await player.initialize(1, channel, {});
    const look = getEvent;
    getEvent = () => Promise.reject(new Error(type));
    player.positionChanged({position: now + 11});
    await settle();
    expect(host.playing ? 1 : 0).toBe(streams);
    // The same match now ends at now + 900 instead of now + 10. A stream that ran on needs
    // nothing, and one that was stopped stays stopped and asks once for a restart.
    guide = [sold('match', now - 10, now + 900, true)];
    getEvent = look;
    await vi.advanceTimersByTimeAsync(5000);
    player.positionChanged({position: now + 16});
    await settle();
    expect(host.playing ? 1 : 0).toBe(streams);
    expect(eventsOf(PlayerEvent.PlaybackRestartIsNeeded)).toHaveLength(restarts);
    await player.stop({reason: PlaybackStopReason.UserAction});
  });
});

describe('a channel of the tuner', () => {
  const channel = createChannel({}, 'dvbc://1');

  it('waits for the screen when parental control is on', async () => {
    profile.isPCEnabled = true;
    const player = connect(new DvbPlayer(PlayerType.MAIN));
    // Not awaited, because it stays open until setBlocked is called; 60 s of waiting do not open
    // the channel.
    const start = player.initialize(1, channel, {});
    await vi.advanceTimersByTimeAsync(60_000);
    expect(host.opened).toEqual([]);
    expect(eventsOf(PlayerEvent.BlockedByParentalControl)).toContainEqual([
      PlayerEvent.BlockedByParentalControl,
      {blocked: true, event: guide[0], channel},
    ]);
    player.setBlocked(true);
    await start;
    // Even the answer that it is blocked lets the start go on. The picture is then hidden and the
    // sound is shut off by dvbMute.
    expect(sent().at(-1)).toMatchObject({hideVideo: true, dvbMute: true});
  });

  it('starts at once without it, offers no time shift and clears its address after the stop', async () => {
    const player = connect(new DvbPlayer(PlayerType.MAIN));
    await player.initialize(1, channel, {});
    expect(eventsOf(PlayerEvent.BlockedByParentalControl)).toEqual([]);
    // What played before may have been covered.
    expect(eventsOf(PlayerEvent.VideoHidden)).toEqual([[PlayerEvent.VideoHidden, false]]);
    player.positionChanged({});
    await settle();
    expect(player.getPosition()).toBe(now);
    expect(player.getPlaybackLimitations()).toEqual({
      allowRestart: true,
      allowPause: false,
      allowSkipBackward: false,
      allowRewind: false,
    });
    const stopped = createPromise<void>();
    // Holds the host's answer to the stop, so the address can be seen to stay until the host is
    // done and to be cleared after that.
    host.answer = () => stopped.promise;
    const stop = player.stop({reason: PlaybackStopReason.UserAction});
    await settle();
    expect(player.url).toContain('dvbc://1');
    stopped.resolve();
    await stop;
    expect(player.url).toBe('');
  });
});
