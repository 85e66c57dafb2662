/*
 * Mounts the popup with its list replaced by a spy, then reads the actions that the spy was given.
 * The first test checks which entries appear, and in what order, for events past, current and to
 * come; the second checks how the favourites entry acts on failure and on success.
 */
import {act} from 'react';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {createEvent, hour} from '@/components/epg/testing/guide';
import {installGuide, onScreen} from '@/components/epg/testing/installGuide';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import type {MoreAction} from '@/components/mediadetails/popups/MoreActionsPopup';
import {mw} from '@/mw/mw';
import {EventMoreActionsPopup, type EventMoreActionsPopupProps} from './EventMoreActionsPopup';

/**
 * `vi.mock` is moved above the imports, so the spies its factories use must be hoisted with it.
 */
const {list, recording} = vi.hoisted(() => ({
  list: vi.fn<(props: {actions: readonly MoreAction[]}) => null>(() => null),
  recording: vi.fn(),
}));
vi.mock('@/components/mediadetails/popups/MoreActionsPopup', () => ({MoreActionsPopup: list}));
vi.mock('@/components/player/languages/PlayerLanguageController', () => ({
  PlayerLanguageController: () => null,
}));
vi.mock(import('@/components/recording/useRecording'), () => ({useRecording: recording}));

const [onClose, tuneEvent, addChannelToFavorites] = [vi.fn(), vi.fn(), vi.fn()];
/**
 * Reads the latest render each time, so a press works with current handlers and `loading` values.
 */
const entries = () => list.mock.lastCall?.[0].actions ?? [];

let view: Awaited<ReturnType<typeof mount>>;
async function open(hoursAhead: number, props: Partial<EventMoreActionsPopupProps>): Promise<void> {
  // 0 gives an event from half an hour ago to half an hour ahead; -2 one that ended 1.5 hours ago;
  // 2 one that starts in 1.5 hours.
  const start = Date.now() + (hoursAhead - 0.5) * hour;
  const event = Object.defineProperties(createEvent(start, start + hour), {
    hasTstv: {value: hoursAhead <= 0},
    isAllowedOnWatchList: {value: () => hoursAhead > 0},
  });
  view = await mount(onScreen(<EventMoreActionsPopup visible {...{event, onClose}} {...props} />));
}

beforeEach(() => {
  vi.clearAllMocks();
  installGuide([]);
  // With no button state, the recording entry is left out of the expected texts.
  recording.mockReturnValue({renderRecordingPopups: () => null});
  Object.assign(mw, {players: {main: {}}});
  Object.assign(mw.configuration, {favoriteChannelsSupported: true});
  Object.assign(mw.customer, {getProfile: () => ({addChannelToFavorites})});
});
afterEach(() => view.unmount());

it.each([
  [0, {tuneEvent}, 'Subtitles / Audio •  / , More info, TV Guide, Restart'],
  [0, {showEpgAction: false, showSubtitleAction: false}, 'More info'],
  [-2, {tuneEvent}, 'More info, TV Guide, Go Back'],
  [2, {tuneEvent}, 'More info, TV Guide, Add to watchlist'],
])('offers its entries in order, %d hours ahead with %o', async (hoursAhead, props, expected) => {
  await open(hoursAhead, props);
  expect(
    entries()
      .map(({text}) => text)
      .join(', '),
  ).toBe(`${expected}, Add to Favorite channels`);
});

it('stays open when the favourites cannot be changed, and closes when they can', async () => {
  await open(0, {});
  addChannelToFavorites.mockRejectedValueOnce(new TypeError('offline'));
  await act(async () => entries().at(-1)?.onPress());
  // After the failure the entry is free again for the second press, which succeeds because only
  // one rejection was queued.
  expect([onClose.mock.calls.length, entries().at(-1)?.loading]).toEqual([0, false]);
  await act(async () => entries().at(-1)?.onPress());
  expect(onClose).toHaveBeenCalledOnce();
});
