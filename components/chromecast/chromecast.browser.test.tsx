import {beforeEach, expect, it, vi} from 'vitest';
import {ChromecastConnectionState, ContentType} from '@/foundation/domain';
import {modes, renderHook} from '@/foundation/hooks/renderHook';
import {ChromecastContext, type ChromecastContextValue} from '@/components/contexts';
import {ChannelObject} from '@/mw/bo-proxy/bo/crv8/media/ChannelObject';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {useCastMedia} from './useCastMedia';
import {useLiveChromecast} from './useLiveChromecast';

const {Connected, Connecting, Disconnected, MediaConnected} = ChromecastConnectionState;
const media = new ChannelObject('c', 'One', 'Channel One', 1);
const castMedia = vi.fn();
const setMediaContext = vi.fn();
const castAfterConnecting = vi.fn();

let context: ChromecastContextValue;

const connect = (current = Disconnected, previous = Disconnected) => {
  context = fake<ChromecastContextValue>({
    castAfterConnecting,
    castMedia,
    connectionState: {current, previous},
    getRecentMedia: () => media,
    isChromecastConnected: [Connected, MediaConnected].includes(current),
    setMediaContext,
  });
};

const wrap = (children: React.ReactNode) => <ChromecastContext value={context}>{children}</ChromecastContext>;

beforeEach(() => {
  vi.clearAllMocks();
  installMw({
    players: {
      main: {isPlayerInitialized: () => true, getParameters: () => ({position: 130, beginPosition: 100})},
    },
  });
});

it('hands media to a connected receiver, once prepared, and else remembers it', async () => {
  connect();
  const hook = renderHook(useCastMedia, undefined, {wrap});
  expect(hook.current(media, 5)).toBe(false);
  expect(setMediaContext).toHaveBeenCalledWith(media);
  connect(MediaConnected);
  hook.rerender(undefined);
  let isPrepared = false;
  const prepare = async () => {
    isPrepared = true;
  };
  castMedia.mockImplementationOnce(() => expect(isPrepared).toBe(true));
  expect(hook.current(media, 5, prepare, ContentType.LIVE)).toBe(true);
  await vi.waitFor(() => expect(castMedia).toHaveBeenCalledWith(media, 5, ContentType.LIVE));
  castMedia.mockImplementationOnce(() => {
    throw new TypeError('broken');
  });
  expect(hook.current(media, 5)).toBe(true);
});

it.each(modes)('tunes again when casting begins or ends, in $mode', ({strict}) => {
  const tune = vi.fn();
  connect();
  const hook = renderHook((enabled: boolean) => useLiveChromecast(tune, enabled), true, {strict, wrap});
  const go = (current: ChromecastConnectionState, previous: ChromecastConnectionState, enabled = true) => {
    connect(current, previous);
    hook.rerender(enabled);
    return tune.mock.calls.length;
  };
  expect(go(Connecting, Disconnected)).toBe(0);
  expect(castAfterConnecting).toHaveBeenCalledExactlyOnceWith(30);
  expect(go(Connected, Connecting)).toBe(1);
  expect(go(MediaConnected, Connected)).toBe(1);
  expect(go(Connected, MediaConnected)).toBe(1);
  expect(go(Disconnected, Connected)).toBe(2);
  expect(go(Disconnected, Disconnected)).toBe(2);
  go(Connecting, Disconnected, false);
  expect(go(Connected, Connecting, false)).toBe(2);
});
