/*
 * Mounts useTouchTv over a mocked main player and checks that a collapse stops an event and that
 * coming back starts it where it was left, not where it began.
 */
import {act} from 'react';
import {expect, it} from 'vitest';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {pass, setUpScreen} from '@/components/player/testing/setUpScreen';
import {Wish} from '@/mw/playback/Wish';
import {createChannel, createEvent} from '@/mw/playback/testing/testMedia';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {fake} from '@/testing/fake';
import type {PlayerLocation} from './usePlayerLocation';
import {useTouchTv} from './useTouchTv';

it('goes on with catch-up where it was when the lists are pushed over the picture and back', async () => {
  const channel = createChannel();
  const news = createEvent('news', 0, 3600);
  const {main, render} = setUpScreen(
    {
      configuration: {fingerprintEnabled: false, isNPVREnabled: false, epgPastRange: 7, epgFutureRange: 7},
      catalog: {
        getChannelById: () => channel,
        getEventById: async () => news,
        getCurrentEvent: async () => news,
        updateMedia: async () => {},
      },
    },
    {eventId: 'news', position: 0},
  );
  // The mock writes media and wish onto main because the steps below read and change them there.
  main.start.mockImplementation(async (viewId, media, parameters = {}) => {
    Object.assign(main, {media, wish: media && new Wish(media, viewId, parameters)});
  });
  // Clearing both lets the check after the collapse tell that playback was really stopped.
  main.stop.mockImplementation(async () => void Object.assign(main, {media: undefined, wish: undefined}));
  const location = fake<PlayerLocation>({
    floating: false,
    isFullScreen: false,
    setFullScreen: () => {},
    collapse: () => {},
    showEpg: () => {},
    playerView: PlayerViews.Zapper,
  });
  PlayerManager.keeper.observe();
  PlayerManager.keeper.watch();
  const tv = render(() => useTouchTv({channels: [channel], loadingChannels: false} as never, location), {});
  await pass(100);
  await pass(100);
  expect(main.start).toHaveBeenCalledOnce();
  // Moves playback on from 0 to 1200, so that a restart from the initial position would fail the
  // last check.
  if (main.wish) main.wish.position = 1200;
  // act lets the hook render again. Without that, changeCollapsed(false) would still see the old
  // state and return early.
  act(() => tv.current.changeCollapsed(true));
  await pass(100);
  expect(main.media).toBe(undefined);
  act(() => tv.current.changeCollapsed(false));
  await pass(100);
  // Index 2 is the parameters argument of start; its other fields do not matter here.
  expect(main.start.mock.lastCall?.[2]).toMatchObject({position: 1200});
});
