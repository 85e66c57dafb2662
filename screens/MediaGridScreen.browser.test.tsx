/*
 * Renders the grid screen in a browser with a stubbed catalog and a bare screen frame, to check
 * how a soft link becomes a category and what the viewer reads when that or the first page fails.
 * `beforeEach` lays a working catalog, and the failing cases replace one of its calls on top of
 * that.
 */
import '@/testing/platforms/phonebrowser';
import {beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {getContent, installFilms} from '@/components/kit/grids/testing/films';
import {expectText, findAll, showScreen, tap} from '@/components/library/testing/showScreen';
import {mw} from '@/mw/mw';
import {MediaGridScreen} from './MediaGridScreen';

// Vitest hoists this above the imports, so the screen gets the bare frame although its import
// stands earlier in the text.
vi.mock('@/components/screen/ZelvoScreen', async () => ({
  ZelvoScreen: (await import('@/components/library/testing/BareScreen')).BareScreen,
}));

const softlink = {id: 'link', idType: 'alias'};

beforeEach(() => {
  getContent.mockClear();
  installFilms();
  Object.assign(mw.catalog, {
    getSoftlinkCategory: async () => ({id: 'westerns', name: 'Westerns'}),
    getAvailableVODSortOptions: () => [],
    isSeenFilterAvailableForMedia: () => false,
  });
});

it('shows the category of a soft link, and keeps it for the return', async () => {
  const {setFocused} = await showScreen(<MediaGridScreen />, {softlink});
  await expectText('Film 0');
  expect(findAll('screen_title')[0]?.textContent).toBe('Westerns');
  await setFocused(false);
  await setFocused(true);
  // The outer list has one entry: losing and regaining the focus has not asked for the content a
  // second time.
  expect(getContent.mock.calls.map(([filters]) => filters)).toMatchObject([[{value: 'westerns'}]]);
});

it('says so when the category cannot be had', async () => {
  Object.assign(mw.catalog, {getSoftlinkCategory: () => Promise.reject(new Error(ErrorType.HttpNotFound))});
  await showScreen(<MediaGridScreen />, {softlink});
  await expectText('Sorry, the content you are trying to reach is not available');
});

it('offers to try again when the first page fails, and says when there is nothing', async () => {
  const content = (next: () => Promise<IteratorResult<never>>) => ({next});
  // The first request gets an iterator that fails, the one after the retry an iterator that ends
  // at once without a film.
  Object.assign(mw.catalog, {
    getContent: vi
      .fn()
      .mockReturnValueOnce(content(() => Promise.reject(new TypeError('down'))))
      .mockReturnValueOnce(content(() => Promise.resolve({done: true, value: []}))),
  });
  await showScreen(<MediaGridScreen />, {softlink});
  await tap('button_try_again');
  await expectText('No results');
});
