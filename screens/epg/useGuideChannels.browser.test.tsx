/*
 * Drives the guide's channel hook with a hand-made middleware whose catalogue, customer and
 * profile are event emitters carrying the methods the hook calls. One test counts how often a
 * removed favourite switches the channel list, the other settles three reads out of order. Each
 * installs its middleware before rendering, because the hook reads from it and listens to it from
 * the first draw.
 */
import {act} from 'react';
import {expect, it, vi} from 'vitest';
import {createChannels} from '@/components/epg/testing/guide';
import {createPromise} from '@/foundation/core/async';
import {CatalogEvent, ChannelListType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {installMw} from '@/testing/installMw';
import {useGuideChannels} from './useGuideChannels';

// The last column counts the expected switches. The profile names channel1 as last played, so row
// one switches on that match, row two because channel0 was the whole list, and row three not at
// all.
it.each([
  ['watched last', 'channel1', 2, 1],
  ['that was the only one', 'channel0', 1, 1],
  ['of several', 'channel0', 2, 0],
])('returns to all channels after the removal of a favourite %s', async (_name, removed, count, returns) => {
  const setCurrentChannelList = vi.fn(async () => {});
  const profile = Object.assign(new EventEmitter(), {
    getCurrentChannelList: async () => ({type: ChannelListType.Favorites}),
    getLastPlayedChannelId: async () => 'channel1',
    setCurrentChannelList,
  });
  const favorites = createChannels(count);
  const members: object = {
    catalog: Object.assign(new EventEmitter(), {
      getChannels: async () => favorites,
      // Differs from the profile's answer on purpose: a hook that asked here would fail the first
      // and third rows.
      getLastPlayedChannel: async () => favorites[0],
    }),
    customer: Object.assign(new EventEmitter(), {currentProfile: profile, getProfile: () => profile}),
  };
  installMw(members);
  const hook = renderHook(useGuideChannels, undefined);
  // The favourites type must have landed first, as the hook shows the type All until then.
  await act(async () => {});
  await act(() => hook.current.onFavoritesChanged(removed));
  expect(setCurrentChannelList.mock.calls).toEqual(
    Array.from({length: returns}, () => [{type: ChannelListType.All}]),
  );
  hook.unmount();
});

it('counts a failure as no answer, and shows only the latest of two reads', async () => {
  // One promise for the read on mount and one for each event below.
  const reads = [0, 1, 2].map(() => createPromise<ChannelObject[]>());
  const getChannels = vi.fn();
  for (const {promise} of reads) getChannels.mockReturnValueOnce(promise);
  const catalog = Object.assign(new EventEmitter(), {getChannels});
  const profile = Object.assign(new EventEmitter(), {
    getCurrentChannelList: async () => ({type: ChannelListType.All}),
  });
  const members: object = {
    catalog,
    customer: Object.assign(new EventEmitter(), {currentProfile: profile, getProfile: () => profile}),
  };
  installMw(members);

  const hook = renderHook(useGuideChannels, undefined);
  await act(async () => reads[0]?.reject(new TypeError('offline')));
  expect(hook.current.loadingChannels).toBe(true);

  catalog.notify(CatalogEvent.ChannelsListRefreshed);
  catalog.notify(CatalogEvent.EPGRefreshed);
  // The newest read answers first with 2 channels, so the 9 of the older one must be dropped.
  await act(async () => reads[2]?.resolve(createChannels(2)));
  await act(async () => reads[1]?.resolve(createChannels(9)));
  expect(hook.current).toMatchObject({loadingChannels: false, channels: {length: 2}});
  hook.unmount();
});
