/*
 * Checks how a menu turns into tabs, which routes the stack of a tab holds, and where an operator
 * logo comes from. The menus are real Menu objects, while the viewer and the configuration are
 * installed through installMw. That has to happen before the conversion, because the conditions
 * for offering a screen read them at that moment.
 */
import {expect, it} from 'vitest';
import {Picture} from '@/foundation/domain';
import {Menu, type MenuInit} from '@/mw/cms/model/Menu';
import {installMw} from '@/testing/installMw';
import {getScreensFromMenu} from './getScreensFromMenu';
import {getOperatorLogoUrl} from './menuItems';
import {getStackRoutesForRootRoute, getStackTail, stackRootRoutes} from './stackRoutes';

/**
 * The title equals the slug, and the slug defaults to the screen, so one argument is enough for a
 * simple entry.
 */
const item = (screen: string, slug = screen, more?: Partial<MenuInit>) =>
  new Menu({title: slug, slug, screen, ...more});

/**
 * The watch list is enabled exactly when the viewer is not anonymous. With isNPVRPossible fixed to
 * false, the pvr entry depends on isDownloadEnabled alone.
 */
function getScreens(items: Menu[], {isAnonymous = false, isDownloadEnabled = false} = {}) {
  installMw({
    customer: {isAnonymous},
    configuration: {isNPVRPossible: false, isDownloadEnabled, enabledWatchlist: !isAnonymous},
  });
  return getScreensFromMenu(item('', '', {items})).screens;
}

it('names the first tab of a screen after it, and gives only that one its parameters', () => {
  // Both entries open zapper. The first takes that name and with it the parameters kept under it;
  // the second is called zapper_b, for which none are kept.
  const [first, second] = getScreens([item('zapper', 'a'), item('zapper', 'b')]);
  expect(first).toMatchObject({
    appRoute: 'zapper',
    route: 'zapper_a',
    initialParams: {viewMode: 0, screenTitle: 'a'},
  });
  expect(second).toMatchObject({appRoute: 'zapper_b', screenType: 'zapper'});
  expect(second?.initialParams).not.toHaveProperty('viewMode');
});

it('leaves out an entry that stands in the menu twice: two tabs cannot have one name', () => {
  // The first entry takes the name vod. Both kids entries would be vod_kids, so the second of them
  // is dropped.
  const screens = getScreens([item('vod', 'films'), item('vod', 'kids'), item('vod', 'kids')]);
  expect(screens.map(({appRoute}) => appRoute)).toEqual(['vod', 'vod_kids']);
});

it.each([
  [{}, ['watchlist', 'profileSelection']],
  [{isDownloadEnabled: true}, ['pvr', 'watchlist', 'profileSelection']],
  [{isAnonymous: true}, []],
])('keeps for %o: %o', (viewer, kept) => {
  const items = [
    item('pvr'),
    item('watchlist'),
    item('profileSelection'),
    item('home', ''),
    item('', 'none'),
  ];
  expect(getScreens(items, viewer).map(({appRoute}) => appRoute)).toEqual(kept);
});

it.each(stackRootRoutes)('holds each route once in the stack of %s', root => {
  // A Set drops repeats, so the two lists are equal only if no route occurs twice.
  const routes = getStackRoutesForRootRoute(root, []);
  expect(routes).toEqual([...new Set(routes)]);
});

it.each([
  ['home', 'settings'],
  ['zapper', 'epg'],
])('lets %s hold %s only where that has no tab', (root, route) => {
  // With zapper and epg, the stack of zapper contains epg as long as zapper is the only tab, and
  // loses it once epg has a tab itself.
  expect(getStackTail(root, [root])).toContain(route);
  expect(getStackTail(root, [root, route])).not.toContain(route);
});

it("takes an item's logo before that of the menu", () => {
  const logo = (url: string) => ({pictures: [new Picture('operator-logo', url)]});
  const menu = item('', '', {
    ...logo('menu'),
    items: [item('home', 'a', logo('item')), item('vod', 'b', logo(''))],
  });
  // The route home_a finds its item and that item's logo. An undefined route names no item and
  // gets the logo of the menu.
  expect(['home_a', 'vod_b', undefined].map(route => getOperatorLogoUrl(menu, route))).toEqual([
    'item',
    'menu',
    'menu',
  ]);
});
