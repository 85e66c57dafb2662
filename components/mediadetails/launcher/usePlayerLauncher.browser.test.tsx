/*
 * Checks the launcher hook from the request to the resulting navigation call, with a made-up
 * player and middleware. The launcher's popup is really mounted, so the resume question is
 * answered by clicking its buttons. Before every test a new player is installed, and each test
 * then opens the hook with the parental locks it needs. The cases cover the resume question,
 * overtaken PIN entries, the TV screen, recordings and the post-roll.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {settle} from '@/components/kit/focus/testing/remoteControl';
import type {ParentalControl} from '@/components/kit/parentalControl/parentalControlContext';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {createPromise} from '@/foundation/core/async';
import {doNothing} from '@/foundation/core/functions';
import {EventEmitter} from '@/foundation/events';
import {AppRoutes} from '@/foundation/ui/routes';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {StartPlace} from '@/mw/playback/PlaybackParameters';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {click, find, mountHook} from '../testing/DetailsPage';
import {installDetailsMw} from '../testing/installDetailsMw';
import {makeEvent, makeRecording, makeTitle} from '../testing/madeMedia';
import {BookmarkHandling, type PlaybackLaunchRequest} from './PlaybackLaunchRequest';
import {usePlayerLauncher} from './usePlayerLauncher';

/**
 * Built on a real EventEmitter, so notify reaches the listeners the code under test has attached.
 * The post-roll position of 600 makes the wait take its listening path instead of answering at
 * once.
 */
const makePlayer = () =>
  Object.assign(new EventEmitter(), {
    getCurrentMedia: (): MediaObject | undefined => undefined,
    getBookmarkedPlayerRunningStopRequest: () => undefined,
    getPostrollAdPosition: () => 600,
    changeParameters: vi.fn(async () => undefined),
  });

let player: ReturnType<typeof makePlayer>;
const getRecordings = vi.fn(async (): Promise<RecordingObject[]> => []);

// A new player each time keeps listeners, spies and a rejecting changeParameters from reaching the
// next test.
beforeEach(() => {
  player = makePlayer();
  installDetailsMw({players: {main: player}, pvr: {getRecordings}, catalog: {updateMedia: async () => {}}});
});

async function open(locks?: Partial<ParentalControl>) {
  const {current, navigate} = await mountHook(
    usePlayerLauncher,
    launcher => launcher.renderPlayerLauncherComponent(),
    locks,
  );
  // The whole list of calls is compared, so this also demands that there was exactly one
  // navigation. The params may hold more than is named.
  const opened = (route: string, params: object) =>
    waitFor(() => expect(navigate.mock.calls).toMatchObject([[route, params]]));
  return {start: current().startPlayback, navigate, opened};
}

it.each([
  ['button_yes', 95],
  ['button_no', 'beginning'],
])('asks where to start; %s reads the bookmark when it is pressed', async (button, position) => {
  const {start, opened} = await open();
  const source = makeTitle('film', {bookmark: 90});
  await start({source});
  await waitFor(() => expect(find('modal_continue_watching')?.textContent).toContain('from 1:30?'));
  // Changed while the popup is open: the message was written with 90, yet the yes button must
  // start at 95.
  source.bookmark = 95;
  await click(button);
  await opened(AppRoutes.MediaPlayer, {
    id: 'film',
    position,
    prevScreen: 'MediaDetail',
    contentLocation: 'other',
  });
});

// The last case expects the name 'bookmark' and not a number, because seconds are passed on only
// when the bookmark is above 0.
it.each<[string, Partial<TitleObject>, PlaybackLaunchRequest, StartPlace]>([
  ['a finished film', {bookmark: 90, isViewedCompletely: true}, {}, 'beginning'],
  [
    'a finished film whose bookmark was read again',
    {bookmark: 90, isViewedCompletely: true},
    {refreshBookmark: true},
    'beginning',
  ],
  ['a film without a bookmark that was read again', {}, {refreshBookmark: true}, 'beginning'],
  ['a film that is to resume', {bookmark: 90}, {bookmarkHandling: BookmarkHandling.StartFromBookmark}, 90],
  [
    'a film to resume that was never begun',
    {},
    {bookmarkHandling: BookmarkHandling.StartFromBookmark},
    'bookmark',
  ],
])('starts %s without asking', async (_name, fields, request, position) => {
  const {start, opened} = await open();
  await start({source: makeTitle('film', fields), ...request});
  await opened(AppRoutes.MediaPlayer, {position});
});

it('a PIN for one item does not start a newer one', async () => {
  const pins = [createPromise<boolean>(), createPromise<boolean>()];
  // A copy, since each unlock shifts one promise off it while the test still needs the originals
  // to resolve them.
  const asked = [...pins];
  const {start, navigate, opened} = await open({
    isMediaBlocked: () => true,
    unlockMedia: async () => (await asked.shift()?.promise) ?? false,
  });
  await start({source: makeTitle('first')});
  await start({source: makeTitle('second')});
  // The first PIN is right, but the second request has become the current one, so nothing may
  // open.
  pins[0]?.resolve(true);
  await settle();
  expect(navigate).not.toHaveBeenCalled();
  pins[1]?.resolve(true);
  await opened(AppRoutes.MediaPlayer, {id: 'second'});
});

it('goes to the TV screen in the same turn, and names both ids', async () => {
  const {start, navigate} = await open({isMediaBlocked: () => true});
  // Deliberately not awaited: the checks below run in the same turn and fail if any await comes
  // before the navigation. The blocking lock makes no difference, as there is no source to unlock.
  void start({tvScreenParams: {channelId: 'one'}});
  expect(navigate.mock.calls[0]?.[1].params).toHaveProperty('eventId', undefined);
  expect(navigate.mock.calls).toMatchObject([
    [AppRoutes.Zapper, {screen: AppRoutes.Zapper, params: {channelId: 'one'}}],
  ]);
});

it('plays a recorded programme from its recording, else from its catch-up copy', async () => {
  const {start, navigate, opened} = await open();
  const source = makeEvent(-5, {isRecorded: true, hasTstv: true, isPlayAllowed: () => true});
  // The default mock answers with no recordings, so the launcher falls through to the TV screen,
  // which hasTstv allows.
  await start({source});
  await opened(AppRoutes.Zapper, {params: {eventId: 'event', position: 'beginning'}});
  // Needed because the helper compares all calls, and the first navigation would still be among
  // them.
  navigate.mockClear();
  getRecordings.mockResolvedValueOnce([makeRecording()]);
  await start({source});
  await opened(AppRoutes.MediaPlayer, {id: 'recording'});
});

// The endings are wrapped in functions because the table is built before the first player exists.
it.each<[string, () => void, number]>([
  ['watched', () => player.notify(PlayerEvent.EndOfContent), 1],
  ['stopped', () => player.notify(PlayerEvent.StopRequested), 0],
  ['out of reach', doNothing, 0],
])('a post-roll that is %s', async (outcome, end, openings) => {
  const {start, navigate} = await open();
  if (outcome === 'out of reach') player.changeParameters.mockRejectedValue(new Error('no seek'));
  const off = vi.spyOn(player, 'off');
  // A readBookmark of 0 counts as read, so no refresh is awaited and the navigation has already
  // happened when the start settles.
  const taken = start({source: makeTitle('film', {readBookmark: 0}), waitForPostroll: true});
  // Fired without waiting, which works only if the listeners are attached within the call to
  // start.
  end();
  await taken;
  expect(navigate).toHaveBeenCalledTimes(openings);
  // One removal for each of the two listeners, whichever way the wait ended.
  expect(off).toHaveBeenCalledTimes(2);
});
