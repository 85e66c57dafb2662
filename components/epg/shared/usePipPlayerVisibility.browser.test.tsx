/*
 * Tests the hook against a main player made of a real event emitter and mocked getters. The first
 * group sets what plays, where, and whether it is active, then asks for a picture and looks at
 * what was tuned. The second sends player events through the emitter and reads the two cover
 * flags. Nothing is really played, as PlayerManager's tune is replaced.
 */
import {act} from 'react';
import {beforeEach, expect, it, vi} from 'vitest';
import PlayerManager from '@/components/player/manager/PlayerManager';
import {TuneRequestState} from '@/components/player/manager/TuneRequest';
import {EventEmitter} from '@/foundation/events';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {installMw} from '@/testing/installMw';
import {createChannels, createEvent, hour} from '../testing/guide';
import {usePipPlayerVisibility} from './usePipPlayerVisibility';

/**
 * Three channels with different ids, so that the tuned one shows where it came from: lastPlayed
 * can only come out of the catalogue's answer.
 */
const [playing, other, lastPlayed] = createChannels(3);
const main = Object.assign(new EventEmitter(), {
  getCurrentMedia: vi.fn(),
  isPlayerActive: vi.fn(),
  getPlayerViewId: vi.fn(),
});
const tune = vi.spyOn(PlayerManager, 'tune');
const mountHook = () => renderHook(() => usePipPlayerVisibility('test'), undefined);

beforeEach(() => {
  vi.resetAllMocks();
  // Has to follow the reset, which drops the implementations set before; the real tune must not
  // run.
  tune.mockImplementation(vi.fn());
  const members: object = {players: {main}, catalog: {getLastPlayedChannel: async () => lastPlayed}};
  installMw(members);
});

// Columns: name, current media, view that holds the picture, channel asked for, channel expected
// to be tuned, and whether the player is active, which is true where a row leaves it out.
it.each([
  ['leaves a channel alone that plays in the window', playing, PlayerViews.Epg, undefined, undefined],
  ['starts the last channel when none plays', undefined, PlayerViews.Epg, undefined, lastPlayed],
  [
    'starts anew in a browser when the picture is elsewhere',
    playing,
    PlayerViews.Fullscreen,
    undefined,
    lastPlayed,
  ],
  ['tunes the channel that is asked for', playing, PlayerViews.Epg, other, other],
  ['starts anew what is still being stopped', playing, PlayerViews.Epg, undefined, lastPlayed, false],
])('%s', async (_name, media, view, channel, tuned, isActive = true) => {
  main.getCurrentMedia.mockReturnValue(media);
  main.isPlayerActive.mockReturnValue(isActive);
  // The player reports its view as a number, which tunePip compares with Number(playerView).
  main.getPlayerViewId.mockReturnValue(Number(view));
  const callback = vi.fn();
  const hook = mountHook();
  await act(async () => hook.current.tunePip({playerView: PlayerViews.Epg, channel, callback}));
  // The two outcomes exclude each other: either tune received the channel and the callback is
  // still silent, since the mocked tune never calls it, or nothing was tuned and the callback got
  // Completed.
  expect([tune.mock.lastCall?.[0], callback.mock.lastCall?.[0]]).toEqual([
    tuned,
    tuned ? undefined : TuneRequestState.Completed,
  ]);
  hook.unmount();
});

// Both flags are raised together, then a media update comes. It must lower the pay-per-view flag
// and leave the parental one, which changes with its own event or with the lock.
it('covers the player for a blocked programme, and for an unbought one until the media changes', () => {
  const hook = mountHook();
  act(() => {
    main.notify(PlayerEvent.BlockedByParentalControl, {blocked: true, event: createEvent(0, hour)});
    main.notify(PlayerEvent.BlockedByPayPerView, {blocked: true});
  });
  expect(hook.current).toMatchObject({isPlayerBlockedByParentalControl: true, isPlayerBlockedByPpv: true});
  act(() => main.notify(PlayerEvent.MediaUpdate));
  expect(hook.current).toMatchObject({isPlayerBlockedByParentalControl: true, isPlayerBlockedByPpv: false});
  hook.unmount();
});
