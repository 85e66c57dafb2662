/*
 * Checks how one menu is divided on a phone between the bottom bar, the icons in the header and
 * the tabs behind both. The same menu goes through getTabScreens and getHeaderEntries, and the
 * results are compared by route name.
 */
import {expect, it, vi} from 'vitest';
import {getHeaderEntries} from '@/components/navigation/getScreensFromMenu';
import {Menu, MenuAlignment} from '@/mw/cms/model/Menu';
import {installMw} from '@/testing/installMw';
import {getInitialTab, getTabScreens, isVisibleScreen} from './getTabScreens';

// Vitest hoists this above the imports, so the modules under test already see a phone when they
// load. Everything else in the platform module stays real.
vi.mock('@/foundation/platform', async original => ({
  ...(await original<object>()),
  isBigScreen: false,
  isMobile: true,
}));

const entry = (screen: string, slug = screen, position = MenuAlignment.BOTTOM) =>
  new Menu({title: slug, slug, screen, position, primary: position === MenuAlignment.TOP});

it('gives the icons in the header of a phone a place to lead to, but no button in the bar', () => {
  installMw({customer: {isAnonymous: false}, configuration: {isNPVRPossible: true, enabledWatchlist: true}});
  const top = ['settings', 'search', 'voucher-redemption'].map(screen =>
    entry(screen, screen, MenuAlignment.TOP),
  );
  // Shares the screen `vod` with the films entry but has its own slug, so it must come out as a
  // separate tab, `vod_kids`, beside plain `vod`.
  const kids = entry('vod', 'kids', MenuAlignment.TOP);
  const items = [kids, ...top, entry('home'), entry('vod', 'films')];
  const menu = new Menu({title: '', slug: '', screen: '', items});

  const tabs = getTabScreens({menu});
  expect(tabs.filter(isVisibleScreen).map(({appRoute}) => appRoute)).toEqual(['home', 'vod']);
  // Kids stands first in the menu, yet the app must not start on a tab that has no button.
  expect(getInitialTab(tabs)).toBe('home');
  expect(getHeaderEntries(menu).map(({target}) => target)).toEqual([
    'vod_kids',
    'settings',
    'search',
    'voucher-redemption',
  ]);
  const names = tabs.map(({appRoute}) => appRoute);
  expect(names).toEqual(expect.arrayContaining(['vod_kids', 'search']));
  // Home opens them above itself.
  expect(names).not.toContain('settings');
});
