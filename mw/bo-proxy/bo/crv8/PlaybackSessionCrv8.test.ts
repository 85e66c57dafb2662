import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {PlaybackSessionEvent} from '@/mw/playback/sessions/PlaybackSessionEvent';
import {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {handleSessionError} from './errorMapping';
import {SessionMapper} from './mappers/SessionMapper';
import {PlaybackSessionCrv8} from './PlaybackSessionCrv8';

const refused = () => handleSessionError(new Error(ErrorType.HttpForbidden, '', 'LocationNotAllowed'));
const broken = () => handleSessionError(new Error(ErrorType.BOBadResponse));
const keepAlivePlaybackSession = vi.fn(async () => {});
const geoLocationPlaybackCheck = vi.fn(refused);
const deletePlaybackSession = vi.fn(refused);
const handleKeepAliveError = vi.fn();

const start = (keepAlive: number, geoLocationCheck: number, offline = false) => {
  installMw({
    configuration: {
      playbackSessionKeepAliveInterval: keepAlive,
      playbackSessionGeoLocationCheckInterval: geoLocationCheck,
    },
  });
  return new PlaybackSessionCrv8('playable', [{url: 'u'}], 'm1', offline);
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  vi.spyOn(Log, 'error').mockReturnValue();
  vi.spyOn(Log, 'warn').mockReturnValue();
  const bo = {keepAlivePlaybackSession, geoLocationPlaybackCheck, deletePlaybackSession};
  setBoProxy(fake<BOProxy>({bo, reportingManager: {handleKeepAliveError}}));
});
afterEach(() => vi.useRealTimers());

it.each([
  [90, 0, false, 2, 0],
  [0, 60, false, 0, 3],
  [90, 60, true, 0, 3],
])(
  'keeps alive every %i s and checks the location every %i s, offline: %s',
  async (alive, geo, offline, ...calls) => {
    start(alive, geo, offline);
    await vi.advanceTimersByTimeAsync(180_000);
    expect([keepAlivePlaybackSession.mock.calls.length, geoLocationPlaybackCheck.mock.calls.length]).toEqual(
      calls,
    );
  },
);

it('tells the player of a refused location at every check, but of no failed one, and the reports of a lost keep-alive', async () => {
  keepAlivePlaybackSession.mockRejectedValueOnce(new Error(ErrorType.HttpTimeout));
  geoLocationPlaybackCheck.mockImplementationOnce(broken);
  const onError = vi.fn();
  start(60, 60).on(PlaybackSessionEvent.SessionError, onError);
  await vi.advanceTimersByTimeAsync(180_000);
  expect(handleKeepAliveError).toHaveBeenCalledOnce();
  expect(onError.mock.calls).toEqual(
    Array(2).fill([expect.objectContaining({type: ErrorType.PlaybackLocationForbidden})]),
  );
});

it('ends although the back office refuses the end', async () => {
  const session = start(60, 60);
  const reason = SessionTerminationReason.Other;
  await session.terminate(reason);
  expect(deletePlaybackSession).toHaveBeenCalledWith(session, {reason, assetId: 'm1'});
  await vi.advanceTimersByTimeAsync(120_000);
  expect(keepAlivePlaybackSession).not.toHaveBeenCalled();
});

it('cannot start without the address of a stream', () => {
  expect(() => SessionMapper.toPlaybackSessionData({streamId: 5}, 'm1')).toThrow(
    expect.objectContaining({type: ErrorType.PlaybackSessionNoAsset}),
  );
  expect(SessionMapper.toPlaybackSessionData({url: 'u', streamId: 5, adEnabled: true}, 'm1')).toEqual({
    id: 'm1',
    assets: [{url: 'u', streamId: '5', isAdvertisement: true, playbackLimitations: {}}],
  });
});
