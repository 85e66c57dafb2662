/*
 * Checks who manages a stream and how the two CDN managers behave. The first group feeds
 * configurations and streams to the factory, the second lets GenericRequestRouter follow a stubbed
 * fetch, and the third runs BPKSessionManager with a fake kit. In the third, setUp logs the kit's
 * calls and the bridge's notifications in one list, so the tests can compare their order.
 */
import {afterEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {ContentType, MediaType} from '@/foundation/domain';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {PlayerError} from '../PlayerError';
import {PlayerEvent} from '../PlayerEvent';
import {TestMedia} from '../testing/setUpPlayback';
import {BPKSessionManager} from './BPKSessionManager';
import {CDNSessionManagerFactory} from './CDNSessionManagerFactory';
import {GenericRequestRouter} from './GenericRequestRouter';
import {SmartLibError, type GenericPlayerApi, type SmartLib} from './SmartLib';

afterEach(() => vi.unstubAllGlobals());

describe('the manager of a stream', () => {
  const cdn = (protocol: string, path: string) => ({protocol, path});

  // The BROADPEAK rows set no path, so every http stream qualifies; audio and the dvbc channel
  // fall back to the dummy. In the router rows path and protocol decide, also for audio.
  it.each([
    ['None', cdn('', ''), 'https://a/b', MediaType.Title, 'DummyCDNSessionManager'],
    ['BROADPEAK', cdn('', ''), 'https://a/b', MediaType.Title, 'BPKSessionManager'],
    ['BROADPEAK', cdn('', ''), 'https://a/b', MediaType.Audio, 'DummyCDNSessionManager'],
    ['BROADPEAK', cdn('', ''), 'dvbc://a', MediaType.Channel, 'DummyCDNSessionManager'],
    ['GenericRequestRouter', cdn('', 'a/'), 'https://a/b', MediaType.Audio, 'GenericRequestRouter'],
    ['GenericRequestRouter', cdn('http', 'a/'), 'https://a/b', MediaType.Title, 'DummyCDNSessionManager'],
    ['GenericRequestRouter', cdn('https', 'a/'), 'https://a/b', MediaType.Title, 'GenericRequestRouter'],
    ['GenericRequestRouter', cdn('', 'c/'), 'https://a/b', MediaType.Title, 'DummyCDNSessionManager'],
  ])('%s %o, %s (%s): %s', async (type, playbackCdnURL, url, mediaType, expected) => {
    installMw({
      configuration: {
        playbackCdnURL,
        GRREnabled: type === 'GenericRequestRouter',
        BPKEnabled: type === 'BROADPEAK',
      },
    });
    const media = new TestMedia('a', mediaType);
    const manager = await CDNSessionManagerFactory.getCDNSessionManager(media, {url});
    expect(manager.constructor.name).toBe(expected);
  });
});

describe('request routing', () => {
  const answer = (status: number) => {
    installMw({configuration: {httpRequestTimeout: 1000, isOverwriteUserAgentEnabled: false}});
    // Plays an answer after redirections: url is the final address, not the one that was
    // requested.
    vi.stubGlobal('fetch', async () => ({ok: status < 300, status, statusText: '', url: 'http://edge/a'}));
    return new GenericRequestRouter().createSession('http://router/a');
  };

  it('plays the address at which the redirections end', async () => {
    expect((await answer(200)).url).toBe('http://edge/a');
  });

  it.each([
    [404, ErrorType.PlaybackSourceMissing],
    [500, ErrorType.PlaybackSourceError],
  ])('fails for status %i', async (status, type) => {
    await expect(answer(status)).rejects.toMatchObject({type});
  });
});

describe("the network's kit", () => {
  const setUp = (url: string) => {
    const calls: unknown[][] = [];
    const log =
      (name: string) =>
      (...args: unknown[]) =>
        void calls.push([name, ...args]);
    // Set only when the manager attaches its player, which is why getBridge is a function and not
    // a value.
    let bridge: GenericPlayerApi | undefined;
    const kit = fake<SmartLib>({
      init: log('init'),
      setUUID: log('setUUID'),
      createStreamingSession: () => ({
        attachPlayer: (player: GenericPlayerApi) => {
          bridge = player;
          // Spied on the real bridge, these four land in the same list as the kit's calls; other
          // notifications go unrecorded.
          for (const name of ['notifyFirstImage', 'notifyStallEnd', 'notifyPause', 'notifySeek'] as const) {
            vi.spyOn(player, name).mockImplementation(log(name));
          }
        },
        // The same address is answered whatever was asked; an empty one makes createSession fail.
        getURL: async () => ({url}),
        stopStreamingSession: log('stop'),
      }),
    });
    const manager = new BPKSessionManager(kit);
    return {manager, calls, getBridge: () => bridge};
  };

  it('hears of the playback and of how it ended', async () => {
    const {manager, calls, getBridge} = setUp('http://edge/a');
    const session = await manager.createSession('http://a');
    expect(session.url).toBe('http://edge/a');
    // The first createSession in this file also logs init and setUUID. They are cleared so that
    // only the playback remains.
    calls.length = 0;
    session.handlePlayerEvent(PlayerEvent.PositionChanged, {position: 5, beginPosition: 0, endPosition: 60});
    expect(getBridge()).toMatchObject({position: 5, duration: 60});
    session.handlePlayerEvent(PlayerEvent.Ready, {});
    // The second Ready must not report the first image again.
    session.handlePlayerEvent(PlayerEvent.Ready, {});
    session.handlePlayerEvent(PlayerEvent.ParametersChanged, {playRate: 0, contentType: ContentType.LIVE});
    // The play rate 0 just before makes this notifyStallEnd false, as playback is paused.
    session.handlePlayerEvent(PlayerEvent.Buffered, {});
    // Without positionBeforeSeek the seek counts from 0, and 9 s reach the kit as 9000 ms.
    session.handlePlayerEvent(PlayerEvent.Seek, {position: 9});
    session.handlePlayerEvent(PlayerEvent.Error, new PlayerError(ErrorType.NetworkNoConnection));
    await session.terminate();
    // Only the first terminate reaches the kit, with the code that NetworkNoConnection is mapped
    // to.
    await session.terminate();
    expect(calls).toEqual([
      ['notifyFirstImage'],
      ['notifyPause'],
      ['notifyStallEnd', false],
      ['notifySeek', 0, 9000],
      ['stop', SmartLibError.BPNetworkingError],
    ]);
    expect(getBridge()).toMatchObject({contentType: ContentType.LIVE});
  });

  it('is closed when it has no address', async () => {
    const {manager, calls} = setUp('');
    await expect(manager.createSession('http://a')).rejects.toMatchObject({type: ErrorType.BPKNoUrl});
    // The stop has no code, as no player error was set. It stands alone because the test above has
    // already initialised the kit, which a static flag remembers; run first, this test would also
    // log init and setUUID.
    expect(calls).toEqual([['stop', undefined]]);
  });
});
