/*
 * Runs the provider inside a rendered hook, with the PIN modal replaced by one that draws nothing
 * and hands its props to the tests. A test asks for an unlocking, answers through those captured
 * callbacks and then reads `screen.current`. The customer, the catalogue and the main player are
 * plain emitters, so a test can also announce a change of profile, of settings or of playback.
 * These objects are shared and changed in place; before each test only the parental control flag
 * and the wish are set back, so whatever else a test changes lasts beyond it.
 */
import {act} from 'react';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {CatalogEvent, RecordingType, SeriesType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {Metadata} from '@/foundation/domain';
import {createTimespans, EPGTimespan} from '@/mw/catalog/EPGTimespan';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {PinProtectionLevel} from '@/mw/customer/PinProtectionLevel';
import {DownloadObject} from '@/mw/downloads/DownloadObject';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {BlockingStatus} from '@/mw/playback/PlayerEvents';
import {installMw} from '@/testing/installMw';
import {
  ParentalControlProvider,
  UnlockModalRejectionReason,
  useParentalControl,
  useUnlockModal,
  type ParentalControl,
} from '.';
import type {LockableMedia} from './parentalControlContext';
import type {UnlockModalProps} from './UnlockModal';

/**
 * Vitest moves `vi.mock` above the imports, so what its factory refers to is made by `vi.hoisted`,
 * which runs as early.
 */
const shown = vi.hoisted((): {modal: UnlockModalProps | undefined} => ({modal: undefined}));
vi.mock('./UnlockModal', () => ({
  UnlockModal: (props: UnlockModalProps) => {
    // Overwritten with each render, so a test calls the callbacks of the latest one. The props
    // stay here after the modal has gone.
    shown.modal = props;
    return null;
  },
}));

/**
 * In milliseconds, whereas `rearmDelay` below is in seconds: 86,400,000 / 1000 gives 86,400, which
 * the provider multiplies again.
 */
const day = 86_400_000;
const customer = Object.assign(new EventEmitter(), {currentProfile: {id: 'child', isPCEnabled: true}});
const channel = new ChannelObject('channel', 'Channel', 'Channel', 1);
const catalog = Object.assign(new EventEmitter(), {getChannelById: () => channel});
const configuration = {pinProtectionLevel: PinProtectionLevel.Profile, rearmDelay: day / 1000};
/**
 * The part of the main player that the provider touches. `blockPC` and `unblockPC` must return
 * promises, because the provider chains `catch` to them; as mocks they leave `isPCBlocked` as it
 * is, so a test sets that by hand.
 */
const main = Object.assign(new EventEmitter(), {
  wish: undefined as {source: LockableMedia; since: number} | undefined,
  isPCBlocked: false,
  // Otherwise the provider would stop before it judges again what plays.
  isPlayerActive: () => true,
  setBlocked: vi.fn(),
  blockPC: vi.fn(async () => {}),
  unblockPC: vi.fn(async () => {}),
});
const title = new TitleObject('title', 'Title');
title.trailers = [new TitleObject('trailer', 'Trailer')];
/**
 * `expect.fail` throws, which also narrows the type to a title that exists.
 */
const trailer = title.trailers[0] ?? expect.fail();

let screen: ReturnType<typeof renderHook<undefined, ParentalControl>>;

beforeEach(() => {
  // Only `Date` is faked: the clock stands at 0 until a test moves it, while promises and
  // microtasks run as usual.
  vi.useFakeTimers({now: 0, toFake: ['Date']});
  vi.spyOn(Log, 'debug').mockReturnValue();
  // With the media themselves always claiming to be blocked, an open title can only come from the
  // provider. Events are not covered, so the tests give theirs an `isBlocked` of their own.
  for (const media of [TitleObject, DownloadObject])
    vi.spyOn(media.prototype, 'isBlocked').mockReturnValue(true);
  customer.currentProfile.isPCEnabled = true;
  main.wish = undefined;
  // Comes before the rendering, since the provider reads `mw` while it renders and subscribes to
  // these very objects.
  installMw({
    catalog,
    configuration,
    customer,
    players: {main},
  });
  screen = renderHook(useParentalControl, undefined, {
    wrap: children => <ParentalControlProvider>{children}</ParentalControlProvider>,
  });
});
afterEach(() => {
  screen.unmount();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Asks in one `act` and answers in the next, because the modal has to be rendered before its
 * callbacks can be used. The first `act` only keeps the promise; awaiting it there would hang, as
 * no PIN has been given yet. A rejection is returned as a value, so that a test can compare its
 * reason.
 */
const unlock = async (accept = true, media: LockableMedia = title) => {
  let outcome: Promise<unknown> = Promise.resolve();
  await act(async () => {
    outcome = screen.current.unlockMedia(media).catch((error: unknown) => error);
  });
  await act(async () => (accept ? shown.modal?.onSuccess('1234') : shown.modal?.onClose()));
  return outcome;
};
const areBlocked = () => [title, trailer].map(media => screen.current.isMediaBlocked(media));

it('what a PIN has unlocked stays so for its time, the trailers with it', async () => {
  // No media means false, without any question.
  expect([areBlocked(), await screen.current.unlockMedia(null)]).toEqual([[true, true], false]);
  expect(await unlock()).toBe(true);
  // The second request returns true without the modal, because the title is already open.
  expect([areBlocked(), await screen.current.unlockMedia(title)]).toEqual([[false, false], true]);
  vi.setSystemTime(day - 1);
  expect(areBlocked()).toEqual([false, false]);
  // Unlocked at 0 for one day, the title is open at an age of 86,399,999 and locked at 86,400,000.
  // A clock set back by two days does not prolong the unlocking either.
  for (const over of [day, -2 * day]) {
    vi.setSystemTime(over);
    expect(areBlocked()).toEqual([true, true]);
  }
  // What has run out is forgotten with the next unlocking.
  await unlock();
  // Two entries, not four: the pair that has run out is filtered as the new pair is added.
  expect(screen.current.unlockedMedia.map(({media}) => media.id)).toEqual(['title', 'trailer']);
});

it('a lock that closes at once lets the viewer get there, and see it to its end', async () => {
  const start = 1_000_000;
  const programme = new EventObject('programme', 'Live');
  const next = new EventObject('next');
  // Half a day later the channel is in a short hole of its guide.
  const [end, nextStart] = [-1000, 1000].map(offset => new Date(start + day / 2 + offset));
  // With the start at 1,000,000 and half a day of 43,200,000, the hole runs from 44,199,000 to
  // 44,201,000. The test looks at 44,200,000, where the programme must still count as on air.
  Object.assign(programme, {start: new Date(start), end, channelId: 'channel'});
  Object.assign(next, {start: nextStart, end: new Date(start + day)});
  const timespan = new EPGTimespan('k', channel);
  timespan.fill([programme, next]);
  createTimespans(channel).set('k', timespan);
  vi.setSystemTime(start);
  vi.spyOn(programme, 'isBlocked').mockReturnValue(true);
  // A delay of 0 makes each entry run out the moment it is stored, so only being watched keeps it
  // open. The provider reads the configuration with each call, so it need not be rendered again.
  installMw({catalog, configuration: {...configuration, rearmDelay: 0}, customer, players: {main}});
  // A film is its own source, but a live programme plays with its channel as the source and is
  // matched by `channelId`.
  for (const [media, source] of [
    [title, title],
    [programme, channel],
  ] as const) {
    vi.setSystemTime(start);
    // The PIN is accepted and yet the media is locked again, since nothing plays yet and the delay
    // is 0.
    expect([await unlock(true, media), screen.current.isMediaBlocked(media)]).toEqual([true, true]);
    // Who takes him there asks, too.
    expect(await screen.current.unlockMedia(media)).toBe(true);
    // Playback began at 1,001,000, before the closing time of 1,000,000 plus the 30,000 allowed on
    // the way, so it stays open half a day later.
    main.wish = {source, since: start + 1000};
    vi.setSystemTime(start + day / 2);
    expect(screen.current.isMediaBlocked(media)).toBe(false);
    // Whoever leaves and comes back begins anew.
    for (const wish of [undefined, {source, since: Date.now()}]) {
      // First nothing plays, then playback begins at 44,200,000, far beyond 1,030,000. Both lock
      // the media, and the last PIN is too old to spare the viewer the question below.
      main.wish = wish;
      expect(screen.current.isMediaBlocked(media)).toBe(true);
    }
    expect(await unlock(false, media)).toMatchObject({reason: UnlockModalRejectionReason.Cancel});
  }
});

it('nothing is unlocked without a PIN', async () => {
  expect(await unlock(false)).toMatchObject({reason: UnlockModalRejectionReason.Cancel});
  expect(areBlocked()).toEqual([true, true]);
});

it('follows the settings of the profile', async () => {
  await unlock();
  const {isMediaBlocked} = screen.current;
  // The unlocked media survive this event; only the functions in the context are replaced, so that
  // whoever depends on them asks again.
  await act(async () => catalog.notify(CatalogEvent.PCSettingsChanged));
  expect(screen.current.isMediaBlocked).not.toBe(isMediaBlocked);
  expect(areBlocked()).toEqual([false, false]);
  // Here the list is emptied as well. With the flag off nothing is blocked, and with the flag on
  // again the title is locked, because its unlocking is gone.
  customer.currentProfile.isPCEnabled = false;
  await act(async () => customer.notify(CustomerEvent.PCEnabledChanged));
  expect([areBlocked(), screen.current.unlockedMedia]).toEqual([[false, false], []]);
  customer.currentProfile.isPCEnabled = true;
  expect(areBlocked()).toEqual([true, true]);
});

it('locks a recording as its programme, and unlocks both', async () => {
  const event = Object.assign(new EventObject('event'), {isBlocked: () => true});
  const recording = new RecordingObject('recording', RecordingType.Single, 'Recorded');
  // Both checks are needed: a recording without an event is of no kind that gets locked, whatever
  // `isMediaBlocked` would say of it.
  const areLocked = () =>
    [recording, event].map(
      media => screen.current.shouldBeCheckedForPC(media) && screen.current.isMediaBlocked(media),
    );
  expect(areLocked()).toEqual([false, true]);
  recording.event = event;
  expect(areLocked()).toEqual([true, true]);
  // The event is what gets stored, so the recording and the event open together.
  expect(await unlock(true, recording)).toBe(true);
  expect(areLocked()).toEqual([false, false]);
});

it('shows what a PIN has unlocked wherever it plays, though the player hides it', async () => {
  const programme = Object.assign(new EventObject('programme', 'Live'), {isBlocked: () => true});
  const channel = new ChannelObject('channel', 'Channel', 'Channel', 1);
  const network = Object.assign(new ChannelObject('fast', 'Fast', 'Fast', 2), {isFast: true});
  // Returns how often the player was told to unblock and what `setBlocked` received. Clearing the
  // mocks first keeps earlier calls out of the count; their implementations stay.
  const judge = (status: Partial<BlockingStatus>) => {
    vi.clearAllMocks();
    main.notify(PlayerEvent.BlockedByParentalControl, {blocked: true, channel, ...status});
    return [main.unblockPC.mock.calls.length, main.setBlocked.mock.calls];
  };
  const [hidden, lifted] = [
    [0, [[true]]],
    [1, [[false]]],
  ];
  expect([judge({event: programme}), judge({})]).toEqual([hidden, hidden]);
  for (const media of [programme, channel, network]) await unlock(true, media);
  // The fast channel stays hidden although it has been unlocked: without an event there is nothing
  // to judge, and that counts as locked.
  expect([judge({event: programme}), judge({}), judge({channel: network})]).toEqual([lifted, lifted, hidden]);
  expect(judge({event: programme, blocked: false})).toEqual([0, [[false]]]);
});

/**
 * Replaces the profile by a changed copy and announces both. The provider judges in a microtask,
 * which the asynchronous `act` lets finish. Mocks are cleared first, so a test counts only what
 * the change has caused.
 */
const changeProfile = (changes: object) =>
  act(async () => {
    vi.clearAllMocks();
    const from = customer.currentProfile;
    const to = {...from, ...changes};
    customer.currentProfile = to;
    customer.notify(CustomerEvent.CurrentProfileRefreshed, {from, to});
  });

it('hides nothing that a PIN has opened long ago because another device has changed a name', async () => {
  // Watched from the channel's buffer, it is no longer on air.
  const programme = Object.assign(new EventObject('programme', 'Live'), {isBlocked: () => true});
  await unlock(true, programme);
  main.wish = {source: channel, since: 0};
  main.notify(PlayerEvent.BlockedByParentalControl, {blocked: true, channel, event: programme});
  // The unlocking lasted one day, so the programme would be hidden if it were judged now. A new
  // name does not lead to that, but new ratings do.
  vi.setSystemTime(2 * day);
  await changeProfile({name: 'Lena'});
  expect(main.blockPC).not.toHaveBeenCalled();
  await changeProfile({pcRatings: {MPAA: 'G'}});
  expect(main.blockPC).toHaveBeenCalledOnce();
});

it('shows a programme that a restarted one has run on into as soon as its limit is lifted', async () => {
  const programme = Object.assign(new EventObject('programme', 'Live'), {isBlocked: () => true});
  main.wish = {source: programme, since: 0};
  main.notify(PlayerEvent.BlockedByParentalControl, {blocked: true, channel, event: programme});
  main.isPCBlocked = true;
  await changeProfile({isPCEnabled: false});
  // Set back by hand, as `beforeEach` does not do it, and before the expectation, so that a
  // failure here does not spill into later tests.
  main.isPCBlocked = false;
  expect(main.unblockPC).toHaveBeenCalledOnce();
});

it('asks for no PIN any more when the limit is lifted under the question', async () => {
  let outcome: Promise<unknown> = Promise.resolve();
  // `void` keeps `act` from waiting for a question that nobody answers. The change of profile then
  // closes the modal, and the request ends with true instead of a rejection, because the title is
  // no longer blocked.
  await act(async () => void (outcome = screen.current.unlockMedia(title)));
  await changeProfile({isPCEnabled: false});
  expect(await outcome).toBe(true);
});

it('knows which kinds are ever locked', () => {
  const media = [
    title,
    new EventObject('event'),
    new DownloadObject('title'),
    new SeriesObject('series', 'Series', new Metadata(), SeriesType.Series),
  ];
  // The series is the one kind here that is not checked.
  expect(media.map(screen.current.shouldBeCheckedForPC)).toEqual([true, true, true, false]);
});

it('a request for a PIN ends the one before it, and none is made without a profile', async () => {
  const hook = renderHook(useUnlockModal, undefined);
  const reasons: unknown[] = [];
  // Collects the reasons in the order of the rejections: Cancel for the request that was replaced,
  // Cancel for the reset, Error for the request without a profile.
  const ask = (authorize: () => Promise<string>) =>
    act(async () => void authorize().catch(({reason}: {reason: unknown}) => reasons.push(reason)));
  await ask(hook.current.authorizeWithCurrentProfile);
  await ask(hook.current.authorizeWithAdultProfile);
  expect([reasons, hook.current.unlockModalVisible]).toEqual([[UnlockModalRejectionReason.Cancel], true]);
  act(hook.current.resetUnlockModal);
  installMw({customer: {currentProfile: undefined}});
  await ask(hook.current.authorizeWithCurrentProfile);
  // Within this test `Error` is the reason, not the global class.
  const {Cancel, Error} = UnlockModalRejectionReason;
  expect([reasons, hook.current.unlockModalVisible]).toEqual([[Cancel, Cancel, Error], false]);
  hook.unmount();
});
