/*
 * Drives the touch layout of the media grid in a real browser, with fingers simulated over the
 * DevTools protocol. The platform import stands ahead of the grid's own, because the grid picks
 * its layout while its module loads. Each test mounts a grid into the shared `view`, which `see`
 * and `find` read and `afterEach` unmounts.
 */
import '@/testing/platforms/tabletbrowser';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {cdp, page as browserPage} from 'vitest/browser';
import {mount, settle} from '@/components/kit/focus/testing/remoteControl';
import {MediaGrid, MediaGridPiccolo, type MediaGridProps} from '..';
import {films, filters, getContent, installFilms, onScreen} from '../testing/films';

let view: Awaited<ReturnType<typeof mount>>;
const page = (props: Partial<MediaGridProps> = {}) =>
  onScreen(<MediaGrid dataSource={filters} style={{flex: 1}} {...props} />);

beforeEach(async () => {
  vi.clearAllMocks();
  installFilms();
  await browserPage.viewport(1024, 1400);
  await cdp().send('Emulation.setTouchEmulationEnabled', {enabled: true});
});
afterEach(() => view.unmount());

const see = (check: () => void) => vi.waitFor(check, {timeout: 10_000});
const find = (id: string) => view.host.querySelector<HTMLElement>(`[data-testid="${id}"]`);

/** Drags the page up by most of its height with a finger. */
const drag = async () => {
  // Touches count from the outer page, while the test runs in a frame that may be moved and
  // scaled. A frame shown 512 wide for an `innerWidth` of 1024 gives a scale of 0.5, so x is
  // `left` + 250. Without a frame the offsets are 0 and the scale is 1.
  const {left = 0, top = 0, width = innerWidth} = window.frameElement?.getBoundingClientRect() ?? {};
  const scale = width / innerWidth;
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...ys: number[]) =>
    cdp().send('Input.dispatchTouchEvent', {
      type,
      touchPoints: ys.map(y => ({x: left + scale * 500, y: top + scale * y})),
    });
  await touch('touchStart', 1300);
  // Six moves, from 1100 down to 100, with a frame between them so that the list can follow the
  // finger.
  for (let y = 1100; y >= 100; y -= 200) {
    await touch('touchMove', y);
    await new Promise(requestAnimationFrame);
  }
  await touch('touchEnd');
  await settle();
};

it('scrolls through some hundred films under the finger', async () => {
  const onNewData = vi.fn();
  view = await mount(page({onNewData}));
  await see(() => expect(find('tile_film_0')).not.toBeNull());
  // Stops as soon as the last film is there; the limit of 60 turns keeps a stuck list from looping
  // for good.
  for (let turn = 0; turn < 60 && !find('tile_film_299'); turn++) await drag();
  await see(() => expect(find('tile_film_299')).not.toBeNull());
  // The batches joined together must equal the whole list, so a gap, a repeat or a changed order
  // fails here.
  expect(onNewData.mock.calls.flatMap(([media]) => media)).toEqual(films);
  expect(getContent).toHaveBeenCalledTimes(1);
});

it('fetches on by itself while there is room below, but not again and again what does not come', async () => {
  const next = vi.fn(async () => {
    // The running call is already counted, so the starts are 0, 8 and 16, and the third call
    // throws.
    const start = 8 * (next.mock.calls.length - 1);
    await settle(50);
    if (start === 16) throw new Error('offline');
    return {value: films.slice(start, start + 8), done: false};
  });
  view = await mount(onScreen(<MediaGridPiccolo dataFetcherFactory={() => ({next})} style={{flex: 1}} />));
  await see(() => expect(next).toHaveBeenCalledTimes(3));
  await settle(300);
  // After the failure no fourth call may follow, and the 16 films fetched before it must still be
  // shown.
  expect([next.mock.calls.length, find('tile_film_15')]).toEqual([3, expect.anything()]);
});
