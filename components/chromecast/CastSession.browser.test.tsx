/*
 * Drives a CastSession through the events a device would send and checks the connection state it
 * ends in. The lookups of ChromecastModule are replaced, so connecting always finds a connected
 * receiver without a device. Each test gets a new session that is already listening.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {ChromecastConnectionState, ContentType} from '@/foundation/domain';
import {ChromecastEvent} from '@/mw/chromecast/ChromecastEvent';
import {ChromecastModule} from '@/mw/chromecast/ChromecastModule';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {deviceEvents} from '@/platform/deviceEvents';
import {installMw} from '@/testing/installMw';
import {CastSession} from './CastSession';

const {Connected, Connecting, Disconnected, MediaConnected} = ChromecastConnectionState;
const onError = vi.fn();
let session: CastSession;
let stopListening: () => void;

beforeEach(() => {
  vi.spyOn(ChromecastModule, 'getDevices').mockResolvedValue([]);
  vi.spyOn(ChromecastModule, 'getConnectionDetails').mockResolvedValue({
    connectionState: Connected,
    device: null,
  });
  session = new CastSession(onError);
  stopListening = session.listen();
});
// deviceEvents is shared by the tests, so a session left listening would react to the events of
// the next one.
afterEach(() => stopListening());

it('stays disconnected when the end of the media is told after that of the session', () => {
  deviceEvents.emit(ChromecastEvent.MediaPlaybackStarted);
  deviceEvents.emit(ChromecastEvent.MediaPlaybackEnded, {endedReason: 'INTERRUPTED'});
  // An interrupted end clears the event alone; the connection stays at MediaConnected.
  expect(session.getState().connectionState.current).toBe(MediaConnected);
  deviceEvents.emit(ChromecastEvent.SessionEnded);
  deviceEvents.emit(ChromecastEvent.MediaPlaybackEnded, {});
  expect(session.getState().connectionState.current).toBe(Disconnected);
});

it('hands a time-shifted channel over at its place, but not again after the background', async () => {
  const stop = vi.fn(async () => {});
  installMw({
    players: {
      main: {contentType: ContentType.TSTV, getParameters: () => ({position: 130, beginPosition: 100}), stop},
    },
  });
  const castMedia = vi.spyOn(session, 'castMedia').mockResolvedValue();
  const channel = new ChannelObject('one', 'One', 'One', 1);
  session.setMediaContext(channel);
  deviceEvents.emit(ChromecastEvent.SessionStarting);
  deviceEvents.emit(ChromecastEvent.SessionStarted);
  // The player stands at 130 and its buffer begins at 100, so the receiver starts at 130 - 100 =
  // 30. Polling is needed because the session asks for the connection details before it casts.
  await expect.poll(() => castMedia.mock.calls).toEqual([[channel, 30, ContentType.TSTV]]);
  expect(session.getState().connectionState).toEqual({current: Connected, previous: Connecting});
  expect(stop).toHaveBeenCalledOnce();

  // Forgets the call made on connecting, so that the check below sees just what the resume does.
  vi.mocked(ChromecastModule.getConnectionDetails).mockClear();
  deviceEvents.emit(ChromecastEvent.SessionSuspended, {error: 1});
  deviceEvents.emit(ChromecastEvent.SessionResumed);
  expect(ChromecastModule.getConnectionDetails).not.toHaveBeenCalled();
});
