/*
 * Checks which entries the event menu offers, in what order, and when a press closes it. The hook
 * tests go through openMenu, which builds an event around the present, renders the hook under a
 * fake parental control and opens the menu. The host callbacks and mocks are shared by the whole
 * module, so they are reset before each test and a test changes only the answer it is about.
 */
import {act} from 'react';
import {beforeEach, expect, it, vi} from 'vitest';
import {getShortLabel} from '@/components/epg/menu/EpgMenuAction';
import {createEvent, hour} from '@/components/epg/testing/guide';
import {installGuide} from '@/components/epg/testing/installGuide';
import {
  ParentalControlContext,
  type ParentalControl,
} from '@/components/kit/parentalControl/parentalControlContext';
import {RecordingButtonState} from '@/components/recording/RecordingButtonState';
import {createVoidPromise} from '@/foundation/core/async';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {fake} from '@/testing/fake';
import {useEventMenu} from './useEventMenu';

/**
 * Hoisted, because vi.mock moves above the imports and its factory needs this function by then.
 */
const recording = vi.hoisted(() => vi.fn());
vi.mock(import('@/components/recording/useRecording'), () => ({useRecording: recording}));

const host = {watchLive: vi.fn(), play: vi.fn(), openDetails: vi.fn(), onFavoritesChanged: vi.fn()};
const unlockMedia = vi.fn();
const addChannelToFavorites = vi.fn();

beforeEach(() => {
  // Takes away return values too, so the usual answers have to be given again below.
  vi.resetAllMocks();
  installGuide([]);
  recording.mockReturnValue({
    recordingButtonState: RecordingButtonState.Record,
    recordingStateLoading: false,
  });
  unlockMedia.mockResolvedValue(true);
  Object.assign(mw.configuration, {favoriteChannelsSupported: true});
  Object.assign(mw.customer, {getProfile: () => ({addChannelToFavorites})});
  // Rejects throughout, so a restart has to play even though the refresh before it fails.
  Object.assign(mw.catalog, {updateMedia: () => Promise.reject(new TypeError('offline'))});
});

function openMenu(hoursAhead: number, traits: Record<string, boolean> = {}) {
  const {isBlocked = false, hasTstv = true, isRecorded = false, isListable = true} = traits;
  // The event lasts one hour with its middle at the given offset: 0 runs from half an hour ago to
  // half an hour ahead, -2 ran from 2.5 to 1.5 hours ago, and 1 starts in half an hour.
  const start = Date.now() + (hoursAhead - 0.5) * hour;
  // The time shift flag is writable because a test below has readTimeShift set it on the open
  // event.
  const event = Object.defineProperties(createEvent(start, start + hour), {
    hasTstv: {value: hasTstv, writable: true},
    isRecorded: {value: isRecorded},
    isAllowedOnWatchList: {value: () => isListable},
  });
  const control = fake<ParentalControl>({
    unlockMedia,
    isMediaBlocked: () => isBlocked,
    shouldBeCheckedForPC: () => true,
  });
  const hook = renderHook(() => useEventMenu(host), undefined, {
    wrap: children => <ParentalControlContext value={control}>{children}</ParentalControlContext>,
  });
  act(() => hook.current.openMenuPopup(event));
  // Looks the entry up in the latest render, so a test can watch it appear or start loading.
  const entry = (wanted: string) => hook.current.menu?.actions.find(({key}) => key === wanted);
  return {hook, event, entry, press: (key: string) => act(async () => entry(key)?.onPress())};
}

// A past programme turns RESTART into GO BACK, and needs a recording to offer PLAY. Without time
// shift and watch list, three entries remain.
it.each([
  ['a running', 0, {}, 'WATCH LIVE, MORE INFO, RECORD, RESTART, WATCHLIST, FAVORITE CHANNEL'],
  ['a recorded', -2, {isRecorded: true}, 'PLAY, MORE INFO, RECORD, GO BACK, WATCHLIST, FAVORITE CHANNEL'],
  ['a lost', -2, {hasTstv: false, isListable: false}, 'MORE INFO, RECORD, FAVORITE CHANNEL'],
])('offers its entries in order for %s programme', (_name, hoursAhead, traits, expected) => {
  expect(openMenu(hoursAhead, traits).hook.current.menu?.actions.map(getShortLabel).join(', ')).toBe(
    expected,
  );
});

it.each([0, -2])(
  'offers a restart that the guide did not know of when it was read (%i h)',
  async hoursAhead => {
    // Sets the flag on the event itself, as the entry is built from that same object. The menu
    // opens without it, hence the wait.
    const readTimeShift = async (event: EventObject) => void Object.assign(event, {hasTstv: true});
    Object.assign(mw.catalog, {readTimeShift});
    const {entry} = openMenu(hoursAhead, {hasTstv: false});
    await vi.waitFor(() => expect(entry('restart')).toBeDefined());
  },
);

// Outer spaces go and the 12 characters left stay whole; the text of 20 characters is cut to 11
// and three dots.
it.each([
  [' Twelve signs ', 'Twelve signs'],
  ['Planned all episodes', 'Planned all...'],
])('shortens the label "%s" to "%s"', (text, expected) => expect(getShortLabel({text})).toBe(expected));

it('stays open when the PIN is refused, and plays with it although the bookmark cannot be read', async () => {
  const {hook, event, press} = openMenu(0, {isBlocked: true});
  // Refuses once. The second press meets the usual true again and goes through.
  unlockMedia.mockRejectedValueOnce(new TypeError('cancelled'));
  await press('restart');
  expect([hook.current.menu?.event, host.play.mock.calls]).toEqual([event, []]);
  await press('restart');
  expect([hook.current.menu, host.play.mock.calls]).toEqual([undefined, [[event]]]);
});

// The first press finds no playableRecording in the usual answer and must not play, so the single
// call comes from the second.
it('plays the recording of a programme, and nothing where none is found', async () => {
  await openMenu(-2, {isRecorded: true}).press('watchRecording');
  recording.mockReturnValue({playableRecording: 'recording'});
  await openMenu(-2, {isRecorded: true}).press('watchRecording');
  expect(host.play.mock.calls).toEqual([['recording']]);
});

// The number serves twice: 1 lets the change succeed and expects one reload, 0 makes it fail and
// expects none. The menu is closed in both cases.
it.each([
  ['succeeded', 1],
  ['failed', 0],
])('closes only when a change of the favourites has %s', async (_name, reloads) => {
  // Held open by hand, so the loading state can be seen before the change ends.
  const change = createVoidPromise();
  addChannelToFavorites.mockReturnValue(change.promise);
  const {hook, entry, press} = openMenu(1);
  await press('addToFavorites');
  expect(entry('addToFavorites')?.loading).toBe(true);
  await act(async () => (reloads ? change.resolve() : change.reject(new TypeError('offline'))));
  expect([hook.current.menu, host.onFavoritesChanged.mock.calls.length]).toEqual([undefined, reloads]);
});
