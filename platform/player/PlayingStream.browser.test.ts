import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {ContentType} from '@/foundation/domain';
import {fake} from '@/testing/fake';
import type {NativePlayerParameters} from './NativePlayerModule';
import {PlayingStream} from './PlayingStream';
import type {Range} from './StreamClock';

const {HAVE_NOTHING, HAVE_METADATA, HAVE_CURRENT_DATA, HAVE_ENOUGH_DATA} = HTMLMediaElement;

/** An element, and a library, that do what the test says. */
function open(parameters: NativePlayerParameters, start: Partial<HTMLVideoElement> = {}) {
  const element = document.createElement('video');
  const state = {currentTime: 20, readyState: HAVE_ENOUGH_DATA, ended: false, paused: false, ...start};
  let bufferedUntil = 30;
  for (const name of ['readyState', 'ended', 'paused'] as const)
    Object.defineProperty(element, name, {get: () => state[name]});
  Object.defineProperties(element, {
    currentTime: {
      get: () => state.currentTime,
      set: (time: number) => {
        state.currentTime = time;
        element.dispatchEvent(new Event('seeked'));
      },
    },
    buffered: {value: {length: 1, start: () => 20.05, end: () => bufferedUntil}},
  });
  const retryStreaming = vi.fn();
  const player = fake<shaka.Player>({
    seekRange: () => ({start: 0, end: 100}),
    getPresentationStartTimeAsDate: () => null,
    getImageTracks: () => [],
    getAudioTracks: () => [],
    getTextTracks: () => [],
    getVariantTracks: () => [],
    isDynamic: () => false,
    retryStreaming,
  });
  const told: string[] = [];
  const broadcast = {hasBegun: async () => true, open: vi.fn()};
  const isLive = parameters.contentType === ContentType.LIVE;
  const send = (type: string) => void told.push(type);
  const stream = new PlayingStream(player, element, parameters, send, isLive ? broadcast : undefined);
  stream.open();
  const become = (next: Partial<typeof state>, event: string) => {
    Object.assign(state, next);
    element.dispatchEvent(new Event(event));
  };
  const buffer = (until: number) => void (bufferedUntil = until);
  return {stream, element, told, become, buffer, broadcast, retryStreaming};
}

const film = {url: 'film', contentType: ContentType.VOD};

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('gets ready paused also where its start lies a little before the first fragment', async () => {
  const {stream, element, told, become} = open(
    {...film, playRate: 0},
    {readyState: HAVE_METADATA, paused: true},
  );
  Object.defineProperty(element, 'seeking', {get: () => element.currentTime < 20.05});
  element.addEventListener('seeked', () => become({readyState: HAVE_ENOUGH_DATA}, 'canplay'), {once: true});
  expect(told).not.toContain('ready');
  await vi.advanceTimersByTimeAsync(200);
  expect(told).toContain('ready');
  stream.close();
});

it('returns to its place when the library has forgotten it', async () => {
  const {stream, element, become} = open(film);
  await vi.advanceTimersByTimeAsync(1000);
  become({currentTime: 0, readyState: HAVE_NOTHING}, 'emptied');
  await vi.advanceTimersByTimeAsync(1000);
  expect(stream.place).toBe(20);
  become({readyState: HAVE_ENOUGH_DATA}, 'loadeddata');
  await vi.advanceTimersByTimeAsync(1000);
  expect([element.currentTime, stream.place]).toEqual([20, 20]);
  stream.close();
});

it('has the library ask again for what it has failed to get, also when the picture went on meanwhile', async () => {
  const {stream, become, retryStreaming} = open(film);
  become({readyState: HAVE_CURRENT_DATA}, 'waiting');
  await vi.advanceTimersByTimeAsync(1000);
  stream.tellFailure({code: 1002, category: 1, severity: 2, data: []});
  become({readyState: HAVE_ENOUGH_DATA}, 'playing');
  expect(retryStreaming).toHaveBeenCalledOnce();
  stream.close();
});

it('goes on with the next broadcast when this one has ended just after a stop', async () => {
  const {stream, become, broadcast} = open({url: 'channel', contentType: ContentType.LIVE});
  become({readyState: HAVE_CURRENT_DATA}, 'waiting');
  await vi.advanceTimersByTimeAsync(400);
  become({readyState: HAVE_ENOUGH_DATA}, 'playing');
  await vi.advanceTimersByTimeAsync(700);
  become({ended: true, paused: true}, 'ended');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(broadcast.open).toHaveBeenCalled();
  stream.close();
});

/** The picture stands there, and the library asks for what is missing again and again. */
async function stand({stream, become}: ReturnType<typeof open>, place: number, missing: Range[]) {
  become({currentTime: place, readyState: HAVE_CURRENT_DATA}, 'waiting');
  for (let second = 0; second < 12; second++) {
    for (const fragment of missing) stream.noteMissingFragment(fragment, true);
    await vi.advanceTimersByTimeAsync(1000);
  }
}

const missing = {start: 30, end: 32};

it('a film leaves out a fragment whose sound runs on, and once more after a step back', async () => {
  const view = open(film);
  await stand(view, 32.1, [missing]);
  expect(view.element.currentTime).toBe(32.25);
  view.become({readyState: HAVE_ENOUGH_DATA}, 'playing');
  void view.stream.seek(25);
  await vi.advanceTimersByTimeAsync(6000);
  await stand(view, 32.1, [missing]);
  expect(view.element.currentTime).toBe(32.25);
  view.stream.close();
});

it('a film leaves out a missing fragment behind one that came in the end', async () => {
  const view = open(film);
  const late = {start: 28, end: 30};
  view.buffer(late.start);
  view.stream.noteMissingFragment(late, true);
  view.buffer(late.end);
  await stand(view, 29.98, [missing]);
  expect(view.element.currentTime).toBe(32.25);
  view.stream.close();
});

it('a film whose short last fragment is missing has ended', async () => {
  const view = open(film);
  view.buffer(99.7);
  await stand(view, 99.68, [{start: 99.7, end: 100}]);
  expect(view.told).toContain('endOfContent');
  view.stream.close();
});
