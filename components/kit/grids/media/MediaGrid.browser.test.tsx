/*
 * Walks through the media grid with remote control keys in a browser, against a mocked source of
 * films. Each test mounts the grid below another focusable element and then follows two traces:
 * the last reported focus and the number of content requests. Focus, drawing and fetching are
 * asynchronous, so each key waits until the effect of the one before can be seen.
 */
import '@/testing/platforms/stbbrowser';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Interactive} from '@/components/kit/focus';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {CatalogEvent} from '@/foundation/domain';
import {Component, ComponentDataSourceType, ComponentType} from '@/mw/cms/model/Component';
import {mw} from '@/mw/mw';
import {PCChangeStatus} from '@/mw/parentalControl/PCChangeStatus';
import {MediaGrid, type MediaGridProps} from '..';
import {films, filters, getContent, installFilms, navigate, onScreen} from '../testing/films';

const onTileFocus = vi.fn();
/**
 * Set by each test, and unmounted after it.
 */
let view: Awaited<ReturnType<typeof mount>>;
const page = (props: Partial<MediaGridProps> = {}) =>
  onScreen(
    <>
      <Interactive testID="above" style={{height: 60}} />
      <MediaGrid dataSource={filters} minimumSpacing={24} style={{height: 1000}} {...props} />
    </>,
  );

// The tests compare exact numbers of calls, so the calls of the test before must be gone.
beforeEach(() => {
  vi.clearAllMocks();
  installFilms();
});
afterEach(async () => {
  // Real timers return even when the test that fakes them fails, so later tests do not stand
  // still.
  vi.useRealTimers();
  await view.unmount();
});

const see = (check: () => void) => vi.waitFor(check, {interval: 5, timeout: 15_000});
const find = (id: string) => view.host.querySelector(`[data-testid="${id}"]`);
const seeFocusOn = (index: number) =>
  see(() => expect(onTileFocus.mock.lastCall).toEqual([index, films[index]]));
const filmsInRow = 4;
/**
 * Waits for the tile below before each key, because the focus cannot go to a row that is not there
 * yet.
 */
const walkDown = async (rows: number) => {
  await seeFocusOn(0);
  for (let row = 1; row <= rows; row++) {
    await see(() => expect(find(`tileparent_${filmsInRow * row}`)).not.toBeNull());
    press('ArrowDown');
    await seeFocusOn(filmsInRow * row);
  }
};

it('opens what is chosen among some hundred films', async () => {
  view = await mount(page({onTileFocus}));
  // 30 rows of four lead to film 120, and one step right to 121.
  await walkDown(30);
  press('ArrowRight');
  await seeFocusOn(121);
  // The focus may arrive before the film is drawn, and Enter needs the drawn tile.
  await see(() => expect(find('tile_film_121')).not.toBeNull());
  press('Enter');
  expect(navigate.mock.calls).toEqual([['mediaDetail', expect.objectContaining({mediaId: '121'})]]);
  // One request for the whole walk: going past the first 20 films does not ask for the content
  // again.
  expect(getContent.mock.calls).toEqual([
    [filters, {pageSize: 20, swimlaneLimits: {index: 1, requestedSwimlaneLimit: 3}}],
  ]);
});

it('draws the films again when something about them changes, and fetches them anew only for a new content', async () => {
  view = await mount(page({onTileFocus}));
  await walkDown(6);
  await see(() => expect(find('tile_film_24')).not.toBeNull());
  expect(find('icon_icon_check')).toBeNull();

  // From now on only film 24 is on the watch list. Nothing shows it until the grid is told to
  // refresh.
  Object.assign(mw.customer.currentProfile ?? {}, {isOnWatchList: ({id}: {id: string}) => id === '24'});
  mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedRefresh);
  await see(() =>
    expect(find('tile_film_24')?.querySelector('[data-testid=icon_icon_check]')).not.toBeNull(),
  );
  // The icon appeared without another request, and the focus stayed.
  expect([getContent.mock.calls.length, onTileFocus.mock.lastCall?.[0]]).toEqual([1, 24]);

  mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedChange);
  await see(() => expect(getContent).toHaveBeenCalledTimes(2));
  // Leaves time for a late jump of the focus, which the next line would then catch.
  await settle(100);
  expect(onTileFocus.mock.lastCall?.[0]).toBe(24);
  const queryOptions = {pageSize: 30, filter: 'notSeen'};
  await view.render(page({onTileFocus, queryOptions}));
  await see(() => expect(getContent).toHaveBeenCalledTimes(3));
  expect(getContent).toHaveBeenLastCalledWith(filters, expect.objectContaining(queryOptions));
  // Films given directly, here 5 and 6, are shown without a request, so the count stays at three.
  await view.render(page({onTileFocus, queryOptions, dataSource: films.slice(5, 7)}));
  await see(() => expect([find('tile_film_6') !== null, find('tile_film_7')]).toEqual([true, null]));
  expect(getContent).toHaveBeenCalledTimes(3);
});

it('takes the focus with each new trigger', async () => {
  view = await mount(page({focusOnAppear: false, focusTrigger: 1}));
  expect(getFocusedID()).toBe('above');
  for (const [focusTrigger, isInGrid] of [
    [2, true],
    [0, false],
    [3, true],
  ] as const) {
    // Takes the focus out of the grid first, so that a focus left from the round before cannot
    // pass for a new one. A trigger of 0 does not bring it back.
    press('ArrowUp');
    await view.render(page({focusOnAppear: false, focusTrigger}));
    expect(getFocusedID() !== 'above').toBe(isInGrid);
  }
});

it('fetches anew every so many minutes, but not under the hands of the viewer', async () => {
  const grid = new Component({
    title: 'Films',
    type: ComponentType.Grid,
    dataSource: {type: ComponentDataSourceType.None},
    settings: {autoRefreshTimeInMinutes: 1},
  });
  // Timeouts stay real, so only the refresh interval and the clock are moved by hand.
  vi.useFakeTimers({toFake: ['setInterval', 'clearInterval', 'Date']});
  view = await mount(page({grid, onTileFocus}));
  await seeFocusOn(0);
  // The interval must be running before the clock is moved, or the time would pass unnoticed.
  await vi.waitUntil(() => vi.getTimerCount() > 0);
  vi.advanceTimersByTime(50_000);
  await see(() => expect(find('tileparent_1')).not.toBeNull());
  press('ArrowRight');
  await seeFocusOn(1);
  // The minute is full, but the last key was only ten seconds ago, so no request follows. After
  // another minute without keys it does.
  vi.advanceTimersByTime(10_000);
  await settle();
  expect(getContent).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(60_000);
  await see(() => expect(getContent).toHaveBeenCalledTimes(2));
});
