import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {i18n} from '@/i18n';
import {CategoryMapper} from './CategoryMapper';
import {CMSMapper} from './CMSMapper';
import {dateRangeFilterParameter} from './dateRangeFilterParameter';
import {Menu, MenuAlignment, MenuSubcategoriesMode, MenuType} from './Menu';

const device = vi.hoisted(() => ({deviceType: 'web'}));
vi.mock('@/foundation/device', async importOriginal => ({
  ...(await importOriginal<object>()),
  deviceInfo: device,
}));

const map = (node: object) => CategoryMapper.menuFromJson({items: [], images: [], ...node}, 'alias');
const act = (dataType: string, data?: string, tags?: string[]) => ({actions: [{dataType, data, tags}]});
const filter = {isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0};

describe('menus of the CMS', () => {
  it.each([
    [{tags: ['position:top:extra']}, {position: MenuAlignment.TOP, screen: ''}],
    [{tags: ['screen:vod', 'screen:epg']}, {screen: 'epg', position: MenuAlignment.CENTER}],
    [{tags: ['isAdult:TRUE']}, {isAdult: false}],
    [{tags: ['isAdult:true']}, {isAdult: true}],
    [
      {tags: ['show-subcategories-as-a-list', 'background-color:#123']},
      {subcategoriesMode: MenuSubcategoriesMode.InlineList, backgroundColor: '#123'},
    ],
    [act('CUSTOM', '', ['foo:bar', 'page-slug:offers']), {link: {type: 'page-slug', slug: 'offers'}}],
    [act('CUSTOM', '', ['menu-slug:']), {link: undefined}],
    [act('PAGE', 'home'), {link: {type: 'page-slug', slug: 'home'}}],
    [{actions: [{dataType: 'OTHER'}, {dataType: 'PAGE', data: 'home'}]}, {link: undefined}],
    [act('FILTERNG', 'abc'), {filter: {...filter, value: 'filter/abc'}}],
    [act('FILTERNG', ''), {filter: undefined}],
    [act('CORVANA_NODE', '{"id":"n1"}'), {filter: {...filter, value: 'n1', aliasType: 'alias'}}],
  ])('reads %j', (node, expected) => expect(map(node)).toMatchObject(expected));

  it('loses nothing but what is no entry', () => {
    const entries = [{slug: 'films'}, null, {slug: 'kids', items: null, images: 'x'}, 5];
    expect(map({items: entries, images: null}).items.map(({slug}) => slug)).toEqual(['films', 'kids']);
    expect(() => map({items: null})).toThrow('no list of items');
  });

  it('takes an empty type and a missing position for the usual ones', () => {
    const menu = new Menu({title: '', slug: '', screen: '', type: '', position: null});
    expect([menu.type, menu.position]).toEqual([MenuType.DEFAULT, MenuAlignment.CENTER]);
  });
});

describe('the built-in menu', () => {
  beforeEach(() => void (device.deviceType = 'web'));
  afterEach(() => i18n.changeLanguage('en'));

  it('depends on the device', () => {
    const getSlugs = () => CMSMapper.getMainMenu().items.map(({slug}) => slug);
    expect(getSlugs()).toEqual(['home', 'live-tv', 'epg', 'vod', 'pvr', 'search', 'settings', 'watchlist']);
    device.deviceType = 'phonebrowser';
    expect(getSlugs()).toEqual(['home', 'live-tv', 'vod', 'pvr', 'search']);
  });

  it('speaks the current language', async () => {
    const [home] = CMSMapper.getMainMenu().items;
    expect(home).toMatchObject({title: 'Home', link: {type: 'page-slug', slug: 'zelvo-home-page'}});
    i18n.addResourceBundle('xx', 'translation', {cms: {home: 'Zuhause'}});
    await i18n.changeLanguage('xx');
    expect(home?.title).toBe('Zuhause');
  });
});

it('encodes date ranges for the query', () => {
  const parameter = dateRangeFilterParameter('startTime', new Date(2024, 2, 1), new Date(2024, 2, 8, 23));
  expect(Object.entries(parameter).map(pair => pair.map(decodeURIComponent))).toEqual([
    ['parameters[startTime:range]', '2024-03-01,2024-03-08'],
  ]);
  expect(Object.entries(parameter).flat().join('')).not.toMatch(/[[\]:,]/);
});
