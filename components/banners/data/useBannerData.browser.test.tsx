/*
 * Tests useBannerData through a fake catalog, a fake parental control and an event emitter that
 * stands for catalog events. The helper collect mounts the hook with scripted pages and returns
 * ways to refresh it and read its ids. The tests cover filtering and the limit, a refresh that
 * fails or brings a new programme, recovery after a failed load, and a changed picture under an
 * unchanged id.
 */
import {act} from 'react';
import {expect, it, vi} from 'vitest';
import {
  ParentalControlContext,
  type LockableMedia,
  type ParentalControl,
} from '@/components/kit/parentalControl/parentalControlContext';
import {CatalogEvent, Picture} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events/EventEmitter';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {Component, ComponentDataSourceType, ComponentType} from '@/mw/cms/model/Component';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {useBannerData} from './useBannerData';

const title = (id: string) => new TitleObject(id, id);
const channel = (id: string) => Object.assign(new ChannelObject(id, id, id, 1), {isRadio: id === 'radio'});
/**
 * The programme ends in an hour, so the hook's own timer for the end of a programme stays out of
 * these tests.
 */
const onNow = (id: string, channelId: string) =>
  Object.assign(new EventObject(id, id), {
    channelId,
    start: new Date(Date.now() - 1000),
    end: new Date(Date.now() + 3_600_000),
  });
/**
 * Media are blocked by id alone: whatever is called 'locked' is refused.
 */
const parentalControl = fake<ParentalControl>({
  shouldBeCheckedForPC: () => true,
  isMediaBlocked: ({id}: LockableMedia) => id === 'locked',
  unlockMedia: async () => true,
});

/** Each collection gets the next of the contents, or the last one again. */
async function collect(type: ComponentType, ...contents: (MediaObject[] | Error)[][]) {
  const events = new EventEmitter();
  // The guide knows one channel. 'off-air' is a valid, entitled channel that simply has no
  // programme in it.
  const getEPG = vi.fn(async () => new Map([['one', [onNow('news', 'one')]]]));
  const getContent = () => {
    // The last content stays in the array for later collections. It is copied because next takes
    // pages off the list, which would otherwise leave a reload with nothing.
    const pages = [...((contents.length > 1 ? contents.shift() : contents[0]) ?? [])];
    return {
      next: async () => {
        const page = pages.shift() ?? [];
        // An Error in place of a page makes that request fail.
        if (page instanceof Error) throw page;
        // The last page arrives together with done, not followed by an empty one.
        return {value: page, done: pages.length === 0};
      },
    };
  };
  installMw({
    catalog: {
      on: events.on.bind(events),
      off: events.off.bind(events),
      getContent,
      getChannelById: channel,
      isChannelEntitled: (id: string) => id !== 'premium',
      getEPG,
    },
  });
  const component = new Component({
    title: '',
    type,
    dataSource: {type: ComponentDataSourceType.Filter, filters: []},
    settings: {itemsLimit: 3},
  });
  const hook = renderHook(() => useBannerData(component, false), undefined, {
    wrap: children => <ParentalControlContext value={parentalControl}>{children}</ParentalControlContext>,
  });
  // Lets the first collection settle before a test looks at the result.
  await act(async () => {});
  const refresh = () => act(async () => events.notify(CatalogEvent.EPGRefreshed, undefined));
  return {hook, getEPG, refresh, ids: () => hook.current.media.map(({id}) => id)};
}

it('fills a hero banner with what may be watched, and follows the programmes', async () => {
  const {hook, getEPG, refresh, ids} = await collect(ComponentType.HeroBanner, [
    [title('locked'), channel('radio'), channel('premium'), channel('one')],
    [channel('off-air'), title('film')],
    [title('third'), title('spare')],
  ]);
  // The first page leaves 'news' from channel 'one', the second leaves 'film', and the third
  // brings two titles, of which the limit of 3 admits 'third'.
  expect(ids()).toEqual(['news', 'film', 'third']);

  // A refresh that fails must leave the shown list as it was.
  getEPG.mockRejectedValueOnce(new Error('down'));
  await refresh();
  expect(ids()).toEqual(['news', 'film', 'third']);

  getEPG.mockResolvedValueOnce(new Map([['one', [onNow('weather', 'one')]]]));
  await refresh();
  expect(ids()).toEqual(['weather', 'film', 'third']);
  hook.unmount();
});

it.each([ComponentType.HeroBanner, ComponentType.Hotspot])(
  'lets the page go on without a failed %s, and shows it once it can be read',
  async type => {
    // Faked before the hook mounts, so that the timer of its retry is faked too and 3000 ms can
    // pass at once.
    vi.useFakeTimers();
    const {hook, ids} = await collect(type, [new Error('down')], [[title('film')]]);
    expect(hook.current).toMatchObject({fetched: false, hasFailed: true});
    await act(() => vi.advanceTimersByTimeAsync(3000));
    expect([hook.current.fetched, ids()]).toEqual([true, ['film']]);
    hook.unmount();
    vi.useRealTimers();
  },
);

// The id is the same in both contents, so a comparison by id alone would keep the old picture on
// the screen.
it('shows an item with the picture that it has been given since', async () => {
  const pictured = (url: string) => Object.assign(title('film'), {pictures: [new Picture('hero', url)]});
  const {hook, refresh} = await collect(ComponentType.HeroBanner, [[pictured('old')]], [[pictured('new')]]);
  await refresh();
  expect(hook.current.media[0]?.pictures[0]?.url).toBe('new');
  hook.unmount();
});
