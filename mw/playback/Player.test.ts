import {beforeEach, afterEach, describe, expect, it, vi} from 'vitest';
import {CancelResponse, createPromise, delay} from '@/foundation/core/async';
import {ErrorType} from '@/foundation/core/errors';
import {MediaType, PlaybackStopReason} from '@/foundation/domain';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {playerFailure, type FakePlayer} from '@/platform/player/testing/fakePlayer';
import {fake} from '@/testing/fake';
import {Player} from './Player';
import {PlayerEvent} from './PlayerEvent';
import {PlayerState} from './PlayerState';
import {PlayerType} from './PlayerType';
import {setUpPlayback, TestMedia, type FakeSessionManager} from './testing/setUpPlayback';

let host: FakePlayer;
let sessions: FakeSessionManager;
let player: Player;
let events: [PlayerEvent, unknown][];

const media = (id: string) => new TestMedia(id);
const outcome = (promise: Promise<unknown>) =>
  promise.then(
    () => 'done',
    (failure: unknown) => failure,
  );
const namesOf = (type: PlayerEvent) => events.filter(([event]) => event === type);

beforeEach(() => {
  vi.useFakeTimers();
  ({player: host, sessions} = setUpPlayback());
  player = new Player(PlayerType.MAIN);
  events = [];
  for (const event of Object.values(PlayerEvent)) {
    player.on(event, payload => events.push([event, payload]));
  }
});

afterEach(async () => {
  await Promise.all([player.stop(), vi.runAllTimersAsync()]);
  vi.useRealTimers();
});

it('plays, tells its state and stops with its session ended', async () => {
  expect(player.getPlayerState()).toBe(PlayerState.Invalid);
  const starting = player.start(1, media('a'), {position: 5});
  expect(player.getPlayerState()).toBe(PlayerState.Starting);
  await starting;
  expect(player.getPlayerState()).toBe(PlayerState.Initialized);
  expect(host.parameters[0]).toMatchObject({
    url: 'http://cdn/a.mpd',
    position: 5,
    volume: 1,
    hideVideo: false,
    playerType: 'main',
  });

  await player.stop();
  expect(host.parameters.at(-1)).toEqual({playerType: 'main'});
  expect(host.playing).toBeUndefined();
  expect(sessions.ended).toEqual([['a#1', 'UserAction']]);
  expect(player.getPlayerState()).toBe(PlayerState.Invalid);
  expect(namesOf(PlayerEvent.StopRequested)).toHaveLength(1);
});

describe('a start that somebody has to allow', () => {
  const ask = () => {
    const answer = createPromise<boolean>();
    player.gate = ({id}) => id !== 'locked' || answer.promise;
    return {answer, start: outcome(player.start(1, media('locked')))};
  };

  it.each([true, false])('waits for the answer: %s', async isAllowed => {
    await player.start(2, media('before'));
    const {answer, start} = ask();
    await vi.advanceTimersByTimeAsync(60_000);
    expect([host.playing, sessions.created]).toEqual([undefined, 1]);
    answer.resolve(isAllowed);
    expect(await start).toEqual(isAllowed ? 'done' : expect.any(CancelResponse));
    expect(host.opened.includes('http://cdn/locked.mpd')).toBe(isAllowed);
    expect([player.wish?.source.id, player.isPlayerActive()]).toEqual(
      isAllowed ? ['locked', true] : [undefined, false],
    );
    expect(namesOf(PlayerEvent.StayedLocked)).toHaveLength(isAllowed ? 0 : 1);
    expect([namesOf(PlayerEvent.Error), player.willInterruptPlaybackOnOtherView(9)]).toEqual([[], isAllowed]);
  });

  it.each(['at once', 'later'])('holds nothing up that is asked for %s', async time => {
    await player.start(2, media('before'));
    const {answer, start} = ask();
    if (time === 'later') await vi.advanceTimersByTimeAsync(1000);
    const next = outcome(player.start(1, media('next')));
    await vi.advanceTimersByTimeAsync(1000);
    expect([await start, await next]).toEqual([expect.any(CancelResponse), 'done']);
    answer.resolve(false);
    await vi.advanceTimersByTimeAsync(1000);
    expect([host.playing?.url, player.wish?.source.id]).toEqual(['http://cdn/next.mpd', 'next']);
    expect(namesOf(PlayerEvent.StayedLocked)).toEqual([]);
  });

  it('is told of to nobody who has gone on before the film in hand had ended', async () => {
    await player.start(2, media('before'));
    host.answer = () => delay(3000);
    const {answer, start} = ask();
    answer.resolve(false);
    await vi.advanceTimersByTimeAsync(1000);
    const next = outcome(player.start(1, media('next')));
    await vi.advanceTimersByTimeAsync(10_000);
    expect([await start, await next]).toEqual([expect.any(CancelResponse), 'done']);
    expect([namesOf(PlayerEvent.StayedLocked), player.wish?.source.id]).toEqual([[], 'next']);
  });
});

describe('quick channel presses', () => {
  it('load one stream', async () => {
    const starts = Array.from({length: 10}, (_, index) => outcome(player.start(1, media(`c${index}`))));
    const [first, ...others] = await Promise.all(starts);
    expect(first).toBeInstanceOf(CancelResponse);
    expect(others.pop()).toBe('done');
    for (const failure of others) expect(failure).toMatchObject({type: ErrorType.OperationCanceled});
    expect(host.opened).toEqual(['http://cdn/c9.mpd']);
    expect([...sessions.open]).toEqual(['c9#1']);
    expect(namesOf(PlayerEvent.Error)).toEqual([]);
  });

  it.each([0, 3, 10, 29, 30, 31, 45, 60, 75])(
    'leave one session open when they come %i ms apart and the servers are slow',
    async pause => {
      sessions.answer = () => delay(30);
      host.answer = ({url}) => (url ? delay(30) : undefined);
      const starts: Promise<unknown>[] = [];
      for (let index = 0; index < 10; index++) {
        starts.push(outcome(player.start(1, media(`c${index}`))));
        await vi.advanceTimersByTimeAsync(pause);
      }
      await vi.runAllTimersAsync();
      expect(await starts.at(-1)).toBe('done');
      expect(host.playing?.url).toBe('http://cdn/c9.mpd');
      expect([...sessions.open].map(id => id.split('#')[0])).toEqual(['c9']);
      // Else a back office that allows one stream would refuse the next.
      expect(sessions.mostOpen).toBe(1);
    },
  );

  it('do not wait for a session that does not come, and end it when it does', async () => {
    const late = createPromise<void>();
    sessions.answer = ({id}) => (id === 'a' ? late.promise : undefined);
    const first = outcome(player.start(1, media('a')));
    await vi.advanceTimersByTimeAsync(10);
    const second = outcome(player.start(1, media('b')));
    await vi.advanceTimersByTimeAsync(1500);
    expect(await first).toBeInstanceOf(CancelResponse);
    expect(await second).toBe('done');

    late.resolve();
    await vi.advanceTimersByTimeAsync(0);
    expect([...sessions.open]).toEqual(['b#2']);
    expect(host.opened).toEqual(['http://cdn/b.mpd']);
  });
});

it('does not wait for ever for the end of the session before', async () => {
  await player.start(1, media('a'));
  vi.spyOn(sessions, 'destroySession').mockReturnValueOnce(new Promise(() => {}));
  const next = player.start(1, media('b'));
  await vi.advanceTimersByTimeAsync(2000);
  expect(host.playing?.url).toBe('http://cdn/b.mpd');
  await next;
});

describe('a stop', () => {
  it('that waits behind a start is done once, for all who asked', async () => {
    const start = outcome(player.start(1, media('a')));
    await Promise.all([player.stop(PlaybackStopReason.ParentalControl), player.stop()]);
    expect(await start).toBeInstanceOf(CancelResponse);
    expect(player.getPlayerState()).toBe(PlayerState.Invalid);
    expect(sessions.open.size).toBe(0);
  });

  it('that a newer start replaces is answered when the old playback has ended', async () => {
    await player.start(1, media('a'));
    const replaced = outcome(player.start(1, media('b')));
    const stop = player.stop().then(() => [...sessions.open]);
    const last = player.start(1, media('c'));
    expect(await stop).toEqual([]);
    expect(await replaced).toBeInstanceOf(CancelResponse);
    await last;
    expect(host.playing?.url).toBe('http://cdn/c.mpd');
  });

  it('joins a running one and drops a start that waits for it', async () => {
    await player.start(1, media('a'));
    const stop = player.stop();
    expect(player.isPlayerActive()).toBe(false);
    const start = outcome(player.start(1, media('b')));
    expect(player.isPlayerActive()).toBe(true);
    await player.stop();
    await stop;
    expect(await start).toMatchObject({type: ErrorType.OperationCanceled});
    expect(host.playing).toBeUndefined();
  });

  it('from another view leaves playback alone', async () => {
    const start = player.start(2, media('a'));
    await player.stop(PlaybackStopReason.UserAction, 1);
    await start;
    await player.stop(PlaybackStopReason.UserAction, 1);
    expect(player.isPlayerInitialized()).toBe(true);
    await player.stop(PlaybackStopReason.UserAction, 2);
    expect(player.isPlayerInitialized()).toBe(false);
  });
});

describe('a start that fails', () => {
  it.each([
    ['without a source', 1, undefined, ErrorType.PlayerSourceMissing],
    ['without a view', 0, media('b'), ErrorType.InvalidParameter],
  ])('%s leaves the playback alone', async (_, viewId, source, type) => {
    await player.start(1, media('a'));
    await expect(player.start(viewId, source)).rejects.toMatchObject({type});
    expect(host.playing?.url).toBe('http://cdn/a.mpd');
    expect(namesOf(PlayerEvent.Error)).toEqual([]);
  });

  it('ends its sessions and tells the error with its media', async () => {
    host.answer = ({url}) => {
      if (url) throw playerFailure(ErrorType.PlaybackDecodingError, 'broken', {detail: 1});
    };
    const source = media('a');
    await expect(player.start(1, source)).rejects.toMatchObject({type: ErrorType.PlaybackDecodingError});
    expect(namesOf(PlayerEvent.Error)).toEqual([
      [
        PlayerEvent.Error,
        expect.objectContaining({
          type: ErrorType.PlaybackDecodingError,
          message: 'broken',
          extra: {detail: 1},
          media: source,
        }),
      ],
    ]);
    expect(sessions.ended).toEqual([['a#1', 'Other']]);
    expect(player.getPlayerState()).toBe(PlayerState.Invalid);
  });

  it('has no player for the source', async () => {
    await expect(player.start(1, new TestMedia('s', MediaType.Series))).rejects.toMatchObject({
      type: ErrorType.PlayerNotSupportedSource,
    });
    expect(namesOf(PlayerEvent.Error)).toHaveLength(1);
  });
});

describe("the host's events", () => {
  const send = (eventType: string, payload: unknown, streamId = 1) =>
    player.handleEvent({playerType: 'main', streamId, eventType, [eventType]: payload});

  it('count for the own stream and its address only', async () => {
    await player.start(1, media('a'));
    events = [];
    send('ready', {url: 'http://cdn/other.mpd'});
    send('ready', {url: 'http://cdn/a.mpd'}, 7);
    send('buffering', undefined);
    send('unheardOf', {});
    expect(events).toEqual([]);
    send('ready', {url: 'http://cdn/a.mpd'});
    send('visualSeekSupported', undefined);
    send('positionChanged', {position: 3, beginPosition: 0, endPosition: 60});
    expect(events.map(([event]) => event)).toEqual([
      PlayerEvent.Ready,
      PlayerEvent.VisualSeekSupported,
      PlayerEvent.PlaybackLimitationsChanged,
      PlayerEvent.PositionChanged,
    ]);
    expect(events.at(-1)?.[1]).toMatchObject({position: 3, endPosition: 60});
  });

  it('that come before the answer to the start are not lost', async () => {
    host.answer = ({url}) => {
      if (!url) return;
      send('ready', {url: 'http://cdn/old.mpd'}, 0);
      send('ready', {url}, host.streamId);
    };
    await player.start(1, media('a'));
    await player.start(1, media('b'));
    expect(namesOf(PlayerEvent.Ready).map(([, payload]) => payload)).toEqual([
      {url: 'http://cdn/a.mpd'},
      {url: 'http://cdn/b.mpd'},
    ]);
  });

  it.each([
    ['a number', 3001, ErrorType.NativePlayerUnknownError],
    ['a known type', String(ErrorType.PlaybackSourceError), ErrorType.PlaybackSourceError],
    ['text', 'oops', ErrorType.NativePlayerUnknownError],
  ])('become player errors when the error is %s', async (_, error, type) => {
    await player.start(1, media('a'));
    send('error', {error});
    await vi.advanceTimersByTimeAsync(0);
    expect(namesOf(PlayerEvent.Error)).toEqual([[PlayerEvent.Error, expect.objectContaining({type})]]);
    expect(player.isPlayerInitialized()).toBe(true);
  });
});

describe('volume and mute', () => {
  it('stay for the next playback, within their bounds; the caller may ask for silence', async () => {
    await player.start(1, media('a'), {volume: 0.2});
    await player.setVolume(1.5);
    expect(host.parameters.at(-1)).toMatchObject({volume: 1});
    await player.setVolume(0.4);
    await player.setAudioMuted(true);
    await player.stop();

    await player.start(1, media('b'), {volume: 0.9});
    expect(host.parameters.findLast(({url}) => url)).toMatchObject({volume: 0.4});
    expect(host.parameters.at(-1)).toMatchObject({mute: true});
    expect(player.isAudioMuted()).toBe(true);

    await player.start(1, media('c'), {mute: false});
    expect(host.parameters.at(-1)).toMatchObject({mute: false});
    await player.start(1, media('d'), {storageTag: 'alert'});
    expect(host.parameters.at(-1)).toMatchObject({mute: false});
  });
});

it('takes a volume that is set during a start', async () => {
  const accepted = createPromise<void>();
  host.answer = ({url}) => (url ? accepted.promise : undefined);
  const start = player.start(1, media('a'));
  await vi.advanceTimersByTimeAsync(10);
  await outcome(player.setVolume(0.7));
  accepted.resolve();
  await start;
  expect(host.parameters.findLast(({volume}) => volume !== undefined)).toMatchObject({volume: 0.7});
});

it.each<[next: string, isDone: boolean, playRate: number | undefined, go: () => unknown]>([
  ['plays', true, 1, () => (host.answer = () => undefined)],
  ['fails', false, 1, () => (host.answer = () => Promise.reject(playerFailure(ErrorType.NativePlayerError)))],
  ['is interrupted', false, 1, () => player.interrupt()],
  ['is stopped', false, undefined, () => player.stop()],
  ['gives way to another one', false, 0, () => outcome(player.start(1, media('b'), {playRate: 0}))],
])('what is wanted of a film that is being opened and then %s is done: %s', async (_, isDone, rate, go) => {
  const opened = createPromise<void>();
  sessions.answer = ({id}) => (id === 'a' ? opened.promise : undefined);
  const start = outcome(player.start(1, media('a'), {playRate: 0}));
  await vi.advanceTimersByTimeAsync(10);
  expect(player.getParameters().playRate).toBe(0);
  const order = player.changeParameters({playRate: 1, position: 60});
  expect(player.getParameters().playRate).toBe(1);
  const next = go();
  opened.resolve();
  await Promise.all([start, order, next]);
  expect(host.parameters.some(({position}) => position === 60)).toBe(isDone);
  expect(player.wish?.playRate).toBe(rate);
  if (player.wish && player.isPlayerInitialized()) expect(player.getParameters().playRate).toBe(rate);
});

it('an order for the film that waits to be opened does not reach the one before it', async () => {
  await player.start(1, media('a'));
  const first = outcome(player.start(1, media('b')));
  const second = player.start(1, media('c'));
  await player.changeParameters({position: 60});
  expect(host.opened.at(-1)).toBe('http://cdn/c.mpd');
  expect(host.parameters.at(-1)).toMatchObject({position: 60});
  await Promise.all([first, second]);
});

it('a film that did not take a pause comes back playing', async () => {
  await player.start(1, media('a'));
  host.answer = () => Promise.reject(playerFailure(ErrorType.OperationCanceled));
  await outcome(player.changeParameters({playRate: 0}));
  expect(player.wish?.playRate).toBe(1);
});

it('what is wanted while a start waits, and then runs, is done in that order', async () => {
  const opened = createPromise<void>();
  sessions.answer = ({id}) => (id === 'b' ? opened.promise : undefined);
  const first = outcome(player.start(1, media('a')));
  const second = player.start(1, media('b'));
  const orders = [player.changeParameters({playRate: 0})];
  await first;
  await vi.advanceTimersByTimeAsync(10);
  orders.push(player.changeParameters({playRate: 1}));
  opened.resolve();
  await Promise.all([second, ...orders]);
  expect(host.parameters.at(-1)).toMatchObject({playRate: 1});
});

describe('the view', () => {
  it('cannot be switched while nothing plays', async () => {
    await expect(player.switchPlayerView(2)).rejects.toMatchObject({type: ErrorType.PlayerNotStarted});
  });

  it('changes during a start: the stream follows', async () => {
    const accepted = createPromise<void>();
    host.answer = ({url}) => (url ? accepted.promise : undefined);
    const start = player.start(1, media('a'));
    await vi.advanceTimersByTimeAsync(10);
    expect(await player.switchPlayerView(2)).toEqual({streamId: -1});
    // The old view goes, and with it what was shown there.
    await player.stop(PlaybackStopReason.UserAction, 1);
    accepted.resolve();
    await start;
    expect(host.calls.at(-1)).toEqual({operation: 'switchPlayerView', args: [1, 2, 'main']});
  });
});

it.each([
  ['stops a film that is gone', false, [[PlayerEvent.MediaNotFound, expect.objectContaining({id: 'a'})]]],
  ['leaves what the viewer has gone on to', true, []],
])('%s', async (_, goesOn, expected) => {
  const answer = createPromise<TitleObject>();
  ({player: host} = setUpPlayback({
    customer: {currentProfile: undefined},
    catalog: {getTitleById: () => answer.promise},
    configuration: {settingBookmarkInterval: 0},
  }));
  await player.start(1, new TestMedia('a', MediaType.Title));
  const validation = player.validatePlayingMedia();
  if (goesOn) await player.start(1, media('b'));
  answer.resolve(fake<TitleObject>({getPlayable: () => undefined}));
  await validation;
  expect(namesOf(PlayerEvent.MediaNotFound)).toEqual(expected);
  expect(host.playing !== undefined).toBe(goesOn);
});

it('restarts within the stream', async () => {
  await player.start(1, media('a'));
  await player.restart();
  expect(host.parameters.at(-1)).toMatchObject({position: 0});
});
