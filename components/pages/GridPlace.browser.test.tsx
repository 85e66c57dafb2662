/*
 * Mounts a media grid over a catalog that fails at first, and checks what the page shows before
 * and after it recovers. The platform import stays first, because the modules below choose by
 * platform while they load.
 */
import '@/testing/platforms/stbbrowser';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {films, filters, getContent, installFilms, onScreen} from '@/components/kit/grids/testing/films';
import {Error, ErrorType} from '@/foundation/core/errors';
import {mw} from '@/mw/mw';
import {ScreenMediaGrid} from './ScreenMediaGrid';

let view: Awaited<ReturnType<typeof mount>>;
const see = (check: () => void) => vi.waitFor(check, {timeout: 15_000});
const find = (id: string) => view.host.querySelector(`[data-testid="${id}"]`);

beforeEach(installFilms);
afterEach(() => view.unmount());

it('says that a category could not be read, and fills by itself once it can', async () => {
  let isUp = false;
  // `isUp` is read at each call, so one mounted grid meets both outcomes.
  Object.assign(mw.catalog, {
    getContent: (...question: Parameters<typeof getContent>) =>
      isUp ? getContent(...question) : {next: () => Promise.reject(new Error(ErrorType.BOServerError))},
  });
  view = await mount(onScreen(<ScreenMediaGrid dataSource={filters} />));
  // A failure must not pass for an empty category.
  await see(() => expect([find('page_failure') !== null, find('grid_empty')]).toEqual([true, null]));
  // Nothing presses the retry button, so the tile can come only from a request that the page
  // repeats itself.
  isUp = true;
  await see(() =>
    expect([find(`tile_film_${films[0]?.id}`) !== null, find('page_failure')]).toEqual([true, null]),
  );
});
