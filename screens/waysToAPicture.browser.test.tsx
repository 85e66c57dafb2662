/*
 * Reaches a film or a programme in the ways a viewer can, and checks how often a child is asked
 * for the PIN and what plays after the answer. `open` builds the fake middleware and a player
 * whose start waits for its gate; `watchFilm` and `watchTelevision` mount the hooks under test on
 * it. Each row of `ways` prepares a screen and hands back `go`, the last step before the picture.
 * `viewer`, `limits`, `changes` and the profile in `mw.customer` are shared state, so a test
 * changes them only after `open` has set the scene.
 */
import {act, useContext, useEffect, type ReactNode} from 'react';
import {describe, expect, it, onTestFinished, vi} from 'vitest';
import {ChromecastContext} from '@/components/kit/contexts';
import {ParentalControlProvider} from '@/components/kit/parentalControl';
import type {UnlockModalProps} from '@/components/kit/parentalControl/UnlockModal';
import {usePlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import {useMediaPlayback} from '@/components/mediaplayer/useMediaPlayback';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {pass, setUpScreen} from '@/components/player/testing/setUpScreen';
import {delay} from '@/foundation/core/async';
import {doNothing, returnTrue} from '@/foundation/core/functions/values';
import {ChromecastConnectionState} from '@/foundation/domain/playback';
import {ContentType, MediaType} from '@/foundation/domain/mediaKinds';
import {EventEmitter} from '@/foundation/events';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {useIsScreenFocused} from '@/foundation/hooks';
import {useRouteParams} from '@/foundation/hooks/navigation';
import {CustomerEvent, type CustomerEvents} from '@/mw/customer/CustomerEvent';
import {PinProtectionLevel} from '@/mw/customer/PinProtectionLevel';
import type {Profile} from '@/mw/customer/Profile';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {createChannel, createEvent, createTitle} from '@/mw/playback/testing/testMedia';
import {Wish} from '@/mw/playback/Wish';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {fake} from '@/testing/fake';
import {usePlayerSource} from './MediaPlayerScreen/usePlayerSource';
import type {PlayerLocation} from './tv/piccolo/usePlayerLocation';
import {useTouchTv} from './tv/piccolo/useTouchTv';

// A child before the screens that play. Whoever is asked for the PIN either has it or gives up.

const viewer = vi.hoisted(() => ({hasPin: true, questions: 0}));
vi.mock('@/components/kit/parentalControl/UnlockModal', () => ({
  UnlockModal: ({onSuccess, onClose}: UnlockModalProps) => {
    // Each mount counts as one question, so a dialog that is mounted twice shows up as 2 in the
    // tests.
    useEffect(() => {
      viewer.questions++;
      if (viewer.hasPin) onSuccess('1234');
      else onClose();
      // oxlint-disable-next-line react-hooks/exhaustive-deps -- one answer to each question
    }, []);
    return null;
  },
}));

const {Connected, Connecting, Disconnected} = ChromecastConnectionState;
/**
 * In seconds, like `now` and the times of the events; the system clock takes milliseconds, hence
 * the factors of 1000 further down.
 */
const minute = 60;
const now = 1_800_000_000;
const isBlocked = returnTrue;
const film = createTitle('film', {isBlocked});
const channel = createChannel();
/**
 * Three programmes in a row: `free` ran from 90 to 60 minutes ago, `locked` from 60 to 30 minutes
 * ago, and `onAir` began 30 minutes ago. The last goes on for ten hours, so it is still on air
 * after `closeLock` has moved the clock by two.
 */
const free = createEvent('free', now - 90 * minute, now - 60 * minute);
const locked = createEvent('locked', now - 60 * minute, now - 30 * minute, {isBlocked});
const onAir = createEvent('on air', now - 30 * minute, now + 600 * minute, {isBlocked});

const location = fake<PlayerLocation>({
  floating: false,
  isFullScreen: false,
  setFullScreen: doNothing,
  collapse: doNothing,
  showEpg: doNothing,
  playerView: PlayerViews.Zapper,
});

/** A receiver takes the picture over while it has media. */
function CastProvider({media, children}: {media: MediaObject | undefined; children: ReactNode}) {
  // With media the state goes from Connecting to Connected, without it from Connected to
  // Disconnected. So the first render, before anything was cast, already looks like a cast that
  // has ended.
  const value = {
    ...useContext(ChromecastContext),
    isChromecastConnected: !!media,
    connectionState: {current: media ? Connected : Disconnected, previous: media ? Connecting : Connected},
    // Stays `locked` without media too, so what was cast last can still be found once the cast is
    // over.
    getRecentMedia: () => locked,
  };
  return <ChromecastContext value={value}>{children}</ChromecastContext>;
}

function Playback({source}: {source: MediaObject}) {
  const getStartPosition = () => 0;
  useMediaPlayback({
    source,
    getStartPosition,
    contentLocation: undefined,
    beforeStart: doNothing,
    refreshPaused: doNothing,
  });
  return null;
}

/**
 * The hook sits in a component of its own because a hook cannot be called on a condition. Losing
 * the focus unmounts `Playback`, and getting it back mounts a new one, which begins playback
 * afresh.
 */
function FilmScreen() {
  const {source} = usePlayerSource(useRouteParams());
  const {isScreenFocused} = useIsScreenFocused();
  return source && isScreenFocused && <Playback source={source as MediaObject} />;
}

/** As the operator knows them; the device may not have heard of it yet. */
const limits = {isPCEnabled: true};
const changes = new EventEmitter<CustomerEvents>();
/**
 * Changes what the device knows and leaves the operator's `limits` alone. Object.assign writes
 * into `mw.customer` itself and returns it; the profile is a new object each time, so one that was
 * read before keeps its old values.
 */
const setProfile = (isPCEnabled: boolean) => {
  const others = {
    blockUnratedEvents: false,
    blockUnratedMovies: false,
    showAdultContent: false,
    protectAdultContent: false,
    pcRatings: {},
    yearOfBirth: -1,
  };
  const currentProfile = fake<Profile>({id: 'child', isPCEnabled, ...others});
  return Object.assign(mw.customer, {currentProfile});
};
/**
 * Answers after 50 ms with what `limits` says by then. If the device has false and `limits` true,
 * the new profile is put in place first and then both events go out, from false to true. If they
 * agree, the profile is replaced without any event.
 */
const readSettings = async () => {
  await delay(50);
  const from = mw.customer.currentProfile ?? expect.fail();
  const to = setProfile(limits.isPCEnabled).currentProfile;
  if (from.isPCEnabled === to.isPCEnabled) return;
  const refreshedData = {watchlist: false, continueWatching: false, favoriteChannels: false};
  changes.notify(CustomerEvent.CurrentProfileRefreshed, {from, to, refreshedData});
  changes.notify(CustomerEvent.PCEnabledChanged, {from: from.isPCEnabled, to: to.isPCEnabled});
};

/**
 * Sets the clock to `now`, gives the viewer the PIN and puts the limits back. A test that wants
 * another answer or other limits has to set them after this call, or they are overwritten.
 */
function open(params: object) {
  const screen = setUpScreen(
    {
      configuration: {
        rearmDelay: 60 * minute,
        pinProtectionLevel: PinProtectionLevel.Profile,
        fingerprintEnabled: false,
        isNPVREnabled: false,
        epgPastRange: 7,
        epgFutureRange: 7,
      },
      customer: {
        currentProfile: {id: 'child', isPCEnabled: true},
        isAnonymous: false,
        on: changes.on.bind(changes),
        off: changes.off.bind(changes),
        readSettings,
      },
      catalog: {
        getChannelById: () => channel,
        getLastPlayedChannel: async () => channel,
        getTitleById: async () => film,
        // An id that is none of the three gets the programme on air.
        getEventById: async id => [free, locked, onAir].find(event => event.id === id) ?? onAir,
        getCurrentEvent: async () => onAir,
        // The neighbours are `locked` whatever is asked about, so a step either way from `free`
        // meets the lock.
        getNextEvent: async () => locked,
        getPreviousEvent: async () => locked,
        updateMedia: async () => {},
      },
    },
    params,
  );
  const {main} = screen;
  main.stop.mockImplementation(async () => void Object.assign(main, {media: undefined, wish: undefined}));
  /** As the player does it: nothing plays that its gate does not let through. */
  main.start.mockImplementation(async (viewId, source, parameters = {}) => {
    if (!source) return;
    // The wish stands before the gate is asked, and the old picture is gone. While a question is
    // open there is thus a wish but no media, and the former wish lives on only as an argument of
    // the new one.
    main.wish = new Wish(source, viewId, parameters, main.wish);
    main.media = undefined;
    if (await main.gate(source, viewId)) {
      main.media = source as MediaObject;
      // Only the channel itself counts as live; programmes and the film count as TSTV.
      main.contentType = source === channel ? ContentType.LIVE : ContentType.TSTV;
    } else {
      // Taken back before the notice, so whoever hears StayedLocked finds neither a wish nor
      // media.
      main.wish = undefined;
      main.notify(PlayerEvent.StayedLocked, source);
    }
  });
  vi.setSystemTime(now * 1000);
  Object.assign(viewer, {hasPin: true, questions: 0});
  limits.isPCEnabled = true;
  return screen;
}

/**
 * Twice the `rearmDelay` of `open`, so a PIN given just before has run out too. This moves the
 * clock only; it does not run the timers that fall into the two hours.
 */
const closeLock = () => vi.setSystemTime(Date.now() + 120 * minute * 1000);

type Screen = ReturnType<typeof open>;

/**
 * Puts the hook that launches a film beside the screen that plays it, under one
 * ParentalControlProvider, so that both meet the same lock. Without a source in `params` the
 * screen stays empty until a test sets one.
 */
function watchFilm(params: object) {
  const screen = open(params);
  const launcher = renderHook(usePlayerLauncher, undefined, {
    wrap: children => (
      <screen.Screen>
        <ParentalControlProvider>
          <FilmScreen />
          {children}
        </ParentalControlProvider>
      </screen.Screen>
    ),
  });
  onTestFinished(launcher.unmount);
  return {...screen, launcher};
}

async function watchTelevision(params: object = {}) {
  const screen = open(params);
  // A plain variable that `wrap` reads at each render: changing it has no effect until `setCast`
  // renders again.
  let cast: MediaObject | undefined;
  const wrap = (children: ReactNode) => (
    <CastProvider media={cast}>
      <screen.Screen>
        <ParentalControlProvider>{children}</ParentalControlProvider>
      </screen.Screen>
    </CastProvider>
  );
  const tv = renderHook(
    () => useTouchTv({channels: [channel], loadingChannels: false} as never, location),
    {},
    {wrap},
  );
  onTestFinished(tv.unmount);
  await pass(100);
  await pass(3000);
  const setCast = async (media: MediaObject | undefined) => {
    cast = media;
    tv.rerender({});
    await pass(3000);
  };
  return {...screen, tv, setCast};
}

/** Looks at something else until the lock has closed, and comes back. */
async function leaveAndReturn({main, setFocused}: Screen) {
  // The order counts: the screen loses the focus, the player stops and forgets its wish, and the
  // lock closes while nothing plays. The focus comes last, so the picture returns to a lock that
  // is already closed.
  await setFocused(false);
  await main.stop();
  closeLock();
  await setFocused(true);
}

/**
 * `open` does whatever may ask beforehand; the test counts only the questions that come from `go`.
 */
interface Way {
  name: string;
  /** Up to the moment in which a locked picture would come. */
  open: () => Promise<{screen: Screen; go: () => unknown}>;
  /** What plays with the PIN, and without. */
  plays: [string | undefined, string | undefined];
}

const ways: Way[] = [
  {
    name: 'a film from its details',
    open: async () => {
      const screen = watchFilm({});
      const go = async () => {
        await act(() => screen.launcher.current.startPlayback({source: film}));
        await pass(100);
        // `navigate` is a mock, so the step to the player is made by hand, and only if the
        // launcher asked for it. If the launcher refuses, the film screen gets no source and
        // starts nothing.
        if (screen.navigation.navigate.mock.calls.length > 0)
          act(() => screen.navigation.setParams({source: film}));
      };
      return {screen, go};
    },
    plays: ['film', undefined],
  },
  {
    name: 'a film by a link',
    open: async () => {
      const screen = watchFilm({});
      return {
        screen,
        // Only an id and a type arrive here, not the film, so the screen has to look it up before
        // it can play.
        go: () => act(() => screen.navigation.setParams({id: 'film', sourceType: MediaType.Title})),
      };
    },
    plays: ['film', undefined],
  },
  {
    name: 'the film on the return from its details, after the lock has closed',
    // The film plays once with the PIN that `open` gives the viewer; that answer must no longer
    // count on the return.
    open: async () => {
      const screen = watchFilm({source: film});
      await pass(100);
      return {screen, go: () => leaveAndReturn(screen)};
    },
    plays: ['film', undefined],
  },
  {
    name: 'a programme from the list',
    open: async () => {
      const screen = await watchTelevision();
      return {screen, go: () => act(() => void screen.tv.current.tuneEvent(locked))};
    },
    plays: ['locked', 'c'],
  },
  {
    name: 'a programme by a link',
    open: async () => {
      const screen = await watchTelevision();
      return {screen, go: () => act(() => screen.navigation.setParams({eventId: 'locked'}))};
    },
    plays: ['locked', 'c'],
  },
  {
    name: 'the programme on air from its start',
    open: async () => {
      const screen = await watchTelevision();
      // Should the handler be missing, nothing happens and the test fails with 0 questions instead
      // of 1.
      return {screen, go: () => act(() => screen.tv.current.handlers.restartHandler?.())};
    },
    plays: ['on air', 'c'],
  },
  {
    name: 'the programme before',
    // A refused step back leaves the viewer with `free`, where he was.
    open: async () => {
      const screen = await watchTelevision({eventId: 'free'});
      return {screen, go: () => act(() => screen.tv.current.handlers.goToPreviousEvent?.())};
    },
    plays: ['locked', 'free'],
  },
  {
    name: 'the programme after, at the end',
    open: async () => {
      const screen = await watchTelevision({eventId: 'free'});
      const {main, emit} = screen;
      // The fake player never reaches an end by itself, so the wish is marked and the event sent
      // by hand. `free` is over then, and a refusal does not lead back to it as it does for the
      // programme before.
      const go = () => {
        if (main.wish) main.wish.hasEnded = true;
        return emit(PlayerEvent.EndOfContent, {media: free});
      };
      return {screen, go};
    },
    plays: ['locked', 'c'],
  },
  {
    name: 'the programme on the return from its details, after the lock has closed',
    open: async () => {
      const screen = await watchTelevision({eventId: 'locked'});
      return {screen, go: () => leaveAndReturn(screen)};
    },
    plays: ['locked', 'c'],
  },
  {
    name: 'the programme after it was cast, when the lock has closed',
    // The local player stops while the receiver has the picture, and the lock closes meanwhile.
    // Ending the cast brings the picture back to the device, and that is the moment that must ask.
    open: async () => {
      const screen = await watchTelevision({eventId: 'locked'});
      await screen.setCast(locked);
      await screen.main.stop();
      closeLock();
      return {screen, go: () => screen.setCast(undefined)};
    },
    plays: ['locked', 'c'],
  },
];

// A way added to the table gives two tests, one with the PIN and one without.
it.each(ways.flatMap(way => [true, false].map(hasPin => ({...way, hasPin}))))(
  'asks once for the PIN before $name; given: $hasPin',
  async ({open: prepare, plays: [withPin, without], hasPin}) => {
    const {screen, go} = await prepare();
    // Preparing may have asked already, as opening `locked` does. The count therefore starts again
    // here, and the viewer loses the PIN only now.
    Object.assign(viewer, {hasPin, questions: 0});
    await go();
    await pass(100);
    await pass(3000);
    // Compared as a pair, so a failure shows both: a film that plays unasked gives [0, 'film'],
    // one that asks twice [2, 'film'].
    expect([viewer.questions, screen.main.media?.id]).toEqual([1, hasPin ? withPin : without]);
    const isLeft = screen.navigation.goBack.mock.calls.length > 0;
    // The screen is left only if the player itself was refused a film. Nobody goes back with the
    // PIN, with television still playing, or when the launcher refused and start was never called.
    expect(isLeft).toBe(!hasPin && without === undefined && screen.main.start.mock.calls.length > 0);
  },
);

describe('limits that another device has changed a moment ago', () => {
  it.each([true, false])('a film that is closed now stops and asks for the PIN; given: %s', async hasPin => {
    const {main, navigation} = watchFilm({});
    // Only the device's copy changes: it takes the film for open, while `limits` still says true.
    // The film begins at once and is questioned when the settings arrive.
    setProfile(false);
    viewer.hasPin = hasPin;
    act(() => navigation.setParams({source: film}));
    await pass();
    // Nobody waits for the limits.
    expect([viewer.questions, main.media]).toEqual([0, film]);
    if (main.wish) main.wish.position = 600;
    await pass(4000);
    expect([viewer.questions, main.media]).toEqual([1, hasPin ? film : undefined]);
    // The film is started again in both cases and has to carry the place reached, 600, instead of
    // the 0 of `getStartPosition`. Without the PIN the gate refuses this start, which leaves no
    // media and goes back once.
    expect(main.start.mock.lastCall?.[2]).toMatchObject({position: 600});
    expect(navigation.goBack).toHaveBeenCalledTimes(hasPin ? 0 : 1);
  });

  // `isClosed` is what the operator says, and the device begins with the opposite. For true the
  // programme shows at first, [false, false], and is hidden once the settings are read, [true,
  // true].
  it.each([true, false])('a channel hides its programme, or shows it again; closed: %s', async isClosed => {
    const {main, tv, emit} = await watchTelevision();
    // Object.assign returns `main` itself, so the flag that `blockPC` and `unblockPC` set is on
    // the very player the television uses.
    const player = Object.assign(main, {
      isPCBlocked: !isClosed,
      blockPC: async () => void (player.isPCBlocked = true),
      unblockPC: async () => void (player.isPCBlocked = false),
      setBlocked: doNothing,
    });
    setProfile(!isClosed);
    limits.isPCEnabled = isClosed;
    act(() => PlayerManager.tune(channel, PlayerViews.Zapper));
    await emit(PlayerEvent.BlockedByParentalControl, {event: onAir, channel, blocked: !isClosed});
    expect([player.isPCBlocked, tv.current.isBlocked]).toEqual([!isClosed, !isClosed]);
    await pass(4000);
    expect([player.isPCBlocked, tv.current.isBlocked]).toEqual([isClosed, isClosed]);
  });
});

it.each<[string, (screen: Screen) => unknown]>([
  ['a preview', ({main}) => main.start(PlayerViews.HeroBanner, film)],
  ['the window of the guide', () => PlayerManager.tune(channel, PlayerViews.Epg)],
  ['a channel, which hides its picture itself', () => PlayerManager.tune(channel, PlayerViews.Zapper)],
])('never asks for %s', async (_name, go) => {
  // Mounted without a source, so the screen starts nothing of its own and `go` alone meets the
  // gate.
  const screen = watchFilm({});
  viewer.questions = 0;
  await act(async () => void (await go(screen)));
  await pass(100);
  // `expect.anything()` does not match undefined, so a start that is silently refused fails as
  // well.
  expect([viewer.questions, screen.main.media]).toEqual([0, expect.anything()]);
});

it('lets nobody wait for a PIN in the middle of what he began: an interrupted film starts again', async () => {
  const {main} = watchFilm({source: film});
  await pass(100);
  viewer.questions = 0;
  closeLock();
  // The PIN has run out, so a start that asked would count 1. Nothing has called `stop`, so the
  // wish for this film is still there and passes into the new one, unlike in `leaveAndReturn`.
  await act(async () => main.start(PlayerViews.Fullscreen, film, {position: 600}));
  expect([viewer.questions, main.media]).toEqual([0, film]);
});
