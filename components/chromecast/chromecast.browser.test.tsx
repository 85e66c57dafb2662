/*
 * Tests the hooks through which screens cast, against a made-up context and player. connect()
 * replaces the module-wide `context`, and wrap() reads it while rendering; a hook therefore sees a
 * new connection after its next rerender. The three tests cover handing over media, tuning again
 * when casting begins or ends, and the cast control over television.
 */
import {NavigationContext, type NavigationProp, type ParamListBase} from '@react-navigation/native';
import {beforeEach, expect, it, vi} from 'vitest';
import {ChromecastConnectionState, ContentType} from '@/foundation/domain';
import {modes, renderHook} from '@/foundation/hooks/testing/renderHook';
import {AppRoutes} from '@/foundation/ui/routes';
import {ChromecastContext, type ChromecastContextValue} from '@/components/kit/contexts';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {useCastMedia} from './useCastMedia';
import {useChromecastTvScreenControl} from './useChromecastTvScreenControl';
import {useLiveChromecast} from './useLiveChromecast';

const {Connected, Connecting, Disconnected, MediaConnected} = ChromecastConnectionState;
const media = new ChannelObject('c', 'One', 'Channel One', 1);
const castMedia = vi.fn();
const setMediaContext = vi.fn();
const castAfterConnecting = vi.fn();

let context: ChromecastContextValue;

/**
 * Changes nothing on screen by itself; rerender the hook afterwards.
 */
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
  // The mocks are shared by the tests, and calls left over would spoil the counts.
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
  // False tells the caller that nothing was cast, so it goes on playing here.
  expect(hook.current(media, 5)).toBe(false);
  expect(setMediaContext).toHaveBeenCalledWith(media);
  connect(MediaConnected);
  hook.rerender(undefined);
  let isPrepared = false;
  const prepare = async () => {
    isPrepared = true;
  };
  // Checks at the moment of casting that the preparation has already finished.
  castMedia.mockImplementationOnce(() => expect(isPrepared).toBe(true));
  // The answer comes before the preparation is done, hence the wait for the call below.
  expect(hook.current(media, 5, prepare, ContentType.LIVE)).toBe(true);
  await vi.waitFor(() => expect(castMedia).toHaveBeenCalledWith(media, 5, ContentType.LIVE));
  // A failing cast must not reach the caller, who is still told that the receiver took over.
  castMedia.mockImplementationOnce(() => {
    throw new TypeError('broken');
  });
  expect(hook.current(media, 5)).toBe(true);
});

it.each(modes)('tunes again when casting begins or ends, in $mode', ({strict}) => {
  const tune = vi.fn();
  connect();
  const hook = renderHook((enabled: boolean) => useLiveChromecast(tune, enabled), true, {strict, wrap});
  // Answers the total of tune calls so far, so the numbers expected below add up instead of
  // starting from 0.
  const go = (current: ChromecastConnectionState, previous: ChromecastConnectionState, enabled = true) => {
    connect(current, previous);
    hook.rerender(enabled);
    return tune.mock.calls.length;
  };
  expect(go(Connecting, Disconnected)).toBe(0);
  // The place in the buffer, 130 - 100, is remembered while still connecting.
  expect(castAfterConnecting).toHaveBeenCalledExactlyOnceWith(30);
  expect(go(Connected, Connecting)).toBe(1);
  // Starting and ending media on the receiver does not change who plays, so the count stays at 1.
  expect(go(MediaConnected, Connected)).toBe(1);
  expect(go(Connected, MediaConnected)).toBe(1);
  expect(go(Disconnected, Connected)).toBe(2);
  expect(go(Disconnected, Disconnected)).toBe(2);
  // While disabled, a new connection leaves the count at 2.
  go(Connecting, Disconnected, false);
  expect(go(Connected, Connecting, false)).toBe(2);
});

it('offers casting over catch-up television and goes on there', () => {
  // One list for all the callbacks, so that their order is checked as well as their arguments.
  const steps: unknown[][] = [];
  const note =
    (step: string) =>
    (...details: unknown[]) =>
      void steps.push([step, ...details]);
  const main = {
    contentType: ContentType.LIVE,
    getCurrentMedia: () => media,
    // Without a beginPosition the offset is the position itself, which is why 130 is expected
    // below, not 30.
    getParameters: () => ({position: 130}),
  };
  installMw({players: {main}});
  const offer = (devices: object[], current = Disconnected) => {
    // Builds the base context first; the spread below then adds the devices and the noting
    // callbacks.
    connect(current);
    context = {
      ...context,
      availableDevices: devices as ChromecastContextValue['availableDevices'],
      castAfterConnecting: note('cast after connecting'),
      setMediaContext: note('media'),
      showDeviceListPopup: note('devices'),
      showDisconnectPopup: note('disconnect'),
    };
  };
  const navigation = fake<NavigationProp<ParamListBase>>({navigate: note('navigate')});
  const inScreen = (children: React.ReactNode) => (
    <NavigationContext value={navigation}>{wrap(children)}</NavigationContext>
  );
  const device = {id: 'tv', name: 'Living room'};
  // Has to come before the first render, which reads the context.
  offer([device]);
  const hook = renderHook(useChromecastTvScreenControl, undefined, {wrap: inScreen});
  const isOffered = () => {
    // The content type is a plain field that React does not watch, so a rerender is needed to see
    // its change.
    hook.rerender(undefined);
    return hook.current.castControlEnabled;
  };
  // Live television is not offered, although a device is there.
  expect(isOffered()).toBe(false);
  main.contentType = ContentType.TSTV;
  expect(isOffered()).toBe(true);
  hook.current.castControlHandler();
  const details = {mediaId: 'c', mediaType: media.getType(), contentLocation: ContentLocation.Zapper};
  // The media and position are set before the device list opens, since picking a device starts the
  // cast with them.
  expect(steps).toEqual([
    ['navigate', AppRoutes.MediaDetail, details],
    ['media', media],
    ['cast after connecting', 130],
    ['devices'],
  ]);
  offer([]);
  expect(isOffered()).toBe(false);
  offer([device], Connected);
  expect(isOffered()).toBe(false);
  // Once connected, the same handler asks about disconnecting instead.
  hook.current.castControlHandler();
  expect(steps.at(-1)).toEqual(['disconnect']);
});
