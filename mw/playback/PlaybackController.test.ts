/*
 * Follows a playback on the fake host from start to stop and checks how the controller deals with
 * refusals, starts called off and session errors. `setUpPlayback` supplies the host, the session
 * manager and the list of reports; `host.answer` decides how the host replies, and `online` what
 * the network says. Each test gets a fresh controller with a notifier that does nothing, and calls
 * `initialize` itself where it needs a stream.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {awaitImmediate, CancelResponse} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {ContentType, PlaybackStopReason} from '@/foundation/domain';
import {network, type NetworkState} from '@/platform/network';
import {playerFailure, type FakePlayer} from '@/platform/player/testing/fakePlayer';
import type {NativePlayerAnswer} from '@/platform/player/NativePlayerModule';
import type {AdSession} from './ads/AdSession';
import {AdSessionManagerFactory} from './ads/AdSessionManagerFactory';
import {fake} from '@/testing/fake';
import {PlaybackController} from './PlaybackController';
import type {PlaybackParameters} from './PlaybackParameters';
import {PlayerError} from './PlayerError';
import {PlayerEvent} from './PlayerEvent';
import {PlayerType} from './PlayerType';
import {PlaybackSessionEvent} from './sessions/PlaybackSessionEvent';
import {setUpPlayback, TestMedia, type FakeSessionManager} from './testing/setUpPlayback';

let host: FakePlayer;
let sessions: FakeSessionManager;
let reported: unknown[][];
let controller: PlaybackController;
let online: NetworkState;

const stopInfo = {reason: PlaybackStopReason.UserAction};
const playable = (hasFallback: boolean) =>
  new TestMedia('a', undefined, {url: 'http://direct/a', hasFallback});
const refuse = (...types: ErrorType[]) => {
  // Records without a url open no stream and use up no refusal; once the list is empty, the host
  // accepts.
  host.answer = ({url}) => {
    const type = url ? types.shift() : undefined;
    if (type) throw playerFailure(type, 'refused');
  };
};

beforeEach(() => {
  // The spies sit on shared objects such as `network` and would otherwise last into the next test.
  vi.restoreAllMocks();
  ({player: host, sessions, reported} = setUpPlayback());
  online = {isConnected: true, isInternetReachable: true};
  vi.spyOn(network, 'fetch').mockImplementation(async () => online);
  controller = new PlaybackController(PlayerType.MAIN, ContentType.VOD);
  controller.connect(() => {});
});

describe("when the host's player refuses the start", () => {
  // Unless a row says otherwise, its first refusal is the expected error and the direct url the
  // one opened. In the second row a third start would meet the third refusal; two opened urls show
  // that there is none.
  it.each([
    {
      name: 'without a fallback the start fails',
      fallback: false,
      refusals: [ErrorType.NativePlayerPlayerNotFound],
    },
    {
      name: 'a failed fallback is the end',
      fallback: true,
      refusals: [
        ErrorType.PlaybackSourceError,
        ErrorType.PlaybackSourceCorrupted,
        ErrorType.PlaybackSourceMissing,
      ],
      type: ErrorType.PlaybackSourceCorrupted,
      opened: ['http://direct/a', 'http://cdn/a.mpd'],
    },
    {name: 'no signal has its own error', fallback: false, refusals: [ErrorType.NativePlayerNoDVBSignal]},
    {
      name: 'offline there is no fallback',
      fallback: true,
      refusals: [ErrorType.PlaybackSourceError],
      isOffline: true,
      type: ErrorType.NetworkNoConnection,
    },
  ])('$name', async ({fallback, refusals, type = refusals[0], opened = ['http://direct/a'], isOffline}) => {
    online = {isConnected: !isOffline, isInternetReachable: !isOffline};
    controller.disconnect();
    // Connected anew after `online` has changed, so that the network listener is set up under the
    // state of this row.
    controller.connect(() => {});
    refuse(...refusals);
    await expect(controller.initialize(1, playable(fallback), {})).rejects.toMatchObject({type});
    expect(host.opened).toEqual(opened);
    expect(controller.initialized).toBe(false);
  });

  it('a fallback session of the back office takes over, and the first sessions end before', async () => {
    refuse(ErrorType.PlaybackSourceError);
    const ads: string[] = [];
    vi.spyOn(AdSessionManagerFactory, 'getAdSession').mockImplementation(async url => {
      ads.push(`open ${url}`);
      // `openAdSession` subscribes to `info`, so `on` has to exist; `initialized: false` leaves
      // positions unconverted.
      const info = {on: () => {}, initialized: false};
      return fake<AdSession>({url, info, terminate: async () => void ads.push(`end ${url}`)});
    });
    expect(await controller.initialize(1, playable(true), {})).toEqual({streamId: 2});
    // The ad session of the failed stream has to end before the one for the fallback opens.
    expect(ads).toEqual(['open http://direct/a', 'end http://direct/a', 'open http://cdn/a.mpd']);
    expect(sessions.ended.map(([id]) => id)).toEqual(['http://direct/a']);
    expect(controller.initialized).toBe(true);
  });

  it('because its view has gone, the start is repeated in the new view', async () => {
    host.answer = async ({url}, viewId) => {
      if (!url || viewId === 2) return;
      await controller.switchPlayerView(2, PlayerType.MAIN);
      throw playerFailure(ErrorType.NativePlayerPlayerNotFound);
    };
    await controller.initialize(1, playable(false), {});
    // The switch itself makes no call, since the start is not yet accepted; the two calls are the
    // refused start and its repetition.
    expect(host.calls.map(({args}) => args[0])).toEqual([1, 2]);
  });
});

it('names what is missing before it opens a stream', async () => {
  await expect(controller.initialize(1, undefined, {})).rejects.toMatchObject({message: 'No media'});
  const unplayable = new TestMedia('a', undefined, {isPlayable: false});
  await expect(controller.initialize(1, unplayable, {position: 4})).rejects.toMatchObject({
    type: ErrorType.PlaybackSourceNotPlayable,
    message: 'No playable',
  });
  // The attempt without a media ends before `Initialize` is told; the second tells it and then
  // fails for want of a playable.
  expect(reported.map(([event, payload]) => [event, payload])).toEqual([
    [PlayerEvent.Initialize, {position: 4}],
  ]);
  // `initialize` keeps the view id even when it fails, so the switch is allowed, but there is no
  // stream to move.
  await expect(controller.switchPlayerView(2, PlayerType.MAIN)).resolves.toEqual({streamId: -1});
});

it('ends its sessions also when the player cannot be stopped', async () => {
  await controller.initialize(1, new TestMedia('a'), {});
  host.answer = () => {
    throw playerFailure(ErrorType.NativePlayerError);
  };
  await expect(controller.stop(stopInfo)).rejects.toMatchObject({type: ErrorType.NativePlayerError});
  // `onStop` ends the sessions in a `finally`, while the host's error still reaches the caller.
  expect(sessions.open.size).toBe(0);
});

// An expired session stops playback, which also rules out an internal restart; the server error
// leaves the stream running and is just told.
it.each([
  [ErrorType.PlaybackSessionExpired, true],
  [ErrorType.BOServerError, false],
])('tells session errors; %i stops playback first: %s', async (type, stops) => {
  await controller.initialize(1, new TestMedia('a'), {});
  const events: PlayerEvent[] = [];
  controller.connect(event => events.push(event));
  controller.session?.notify(PlaybackSessionEvent.SessionError, new Error(type));
  await vi.waitFor(() => expect(events).toContain(PlayerEvent.Error));
  expect(events.at(-1)).toBe(PlayerEvent.Error);
  expect(events.includes(PlayerEvent.StopRequested)).toBe(stops);
  expect(host.playing === undefined).toBe(stops);
  expect(controller.allowInternalRestart).toBe(!stops);
});

it.each(['beforeStart', 'beforeSetParameters'])(
  'called off while its %s waits, it opens nothing later',
  async step => {
    let open = () => {};
    const gate = async (name: string) => {
      if (name !== step) return;
      await new Promise<void>(resolve => {
        open = resolve;
      });
    };
    class GatedController extends PlaybackController {
      protected override beforeStart = () => gate('beforeStart');
      protected override beforeSetParameters = async ({url}: PlaybackParameters) => {
        // The record that stops the player has no url and must get through, or `stop` would wait
        // at the gate too.
        if (url) await gate('beforeSetParameters');
      };
    }
    const gated = new GatedController(PlayerType.MAIN, ContentType.LIVE);
    const start: Promise<NativePlayerAnswer> = gated.initialize(1, new TestMedia('a'), {});
    // Caught at once, as the rejection comes before the test awaits it.
    const failure = start.catch((error: unknown) => error);
    await awaitImmediate();
    expect(sessions.open.size).toBe(1);
    gated.cancelInitialize();
    await gated.stop(stopInfo);
    expect(sessions.open.size).toBe(0);
    open();
    // Depending on the step, `startPlayback` or `sendToPlayer` finds the sessions closed and drops
    // the start.
    expect(await failure).toBeInstanceOf(CancelResponse);
    expect(host.opened).toEqual([]);
  },
);

it('tells its own listeners first, then the player, then the reporters', async () => {
  const order: string[] = [];
  // Without a media `notify` would leave the reporters out.
  controller.setCurrentMedia(new TestMedia('a'));
  // Writing down the number of reports shows that none has been made when the player is told.
  controller.connect(() => order.push(`player ${reported.length}`));
  controller.on(PlayerEvent.Buffering, () => order.push('own'));
  controller.onBuffering({url: 'x'});
  expect(order).toEqual(['own', 'player 0']);
  expect(reported).toEqual([
    [PlayerEvent.Buffering, {url: 'x'}, expect.objectContaining({position: 0, isRewinding: false})],
  ]);
});

it('describes an error with what is known of it', () => {
  const type = ErrorType.PlaybackSourceError;
  const shown = (error: PlayerError) => String(error).replace('[PlayerError] type=PlaybackSourceError', '');
  expect(shown(new PlayerError(type))).toBe(`(${type})`);
  expect(shown(new PlayerError(type, 'm', 'c', {a: 1}, new TestMedia('x')))).toBe(
    `(${type}) message=m errorCode=c extra={"a":1} mediaId=x`,
  );
});
