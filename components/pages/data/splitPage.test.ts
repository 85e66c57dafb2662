/*
 * Runs splitPage on short lists of component types and compares a reduced picture of the result.
 * The helper turns each type into a component titled with its index, so that banners are told
 * apart by where they stood in the input: '2' before '0' means that the third component came
 * first.
 */
import {expect, it} from 'vitest';
import {Component, ComponentDataSourceType, ComponentType} from '@/mw/cms/model/Component';
import {splitPage, type PageRules} from './splitPage';

const {DynamicBanner, Grid, GridMenu, HeroBanner, Hotspot, Swimlane, SwimlaneMenu} = ComponentType;

const split = (types: ComponentType[], rules: PageRules = {}) => {
  const all = types.map(
    (type, index) =>
      new Component({title: String(index), type, dataSource: {type: ComponentDataSourceType.None}}),
  );
  const {components, promotionalBanners, grid, gridMenu} = splitPage(all, rules);
  return {
    rows: components.map(({type}) => type),
    banners: promotionalBanners.map(({title}) => title),
    whole: (grid ?? gridMenu)?.type,
  };
};

it.each([
  [[Grid], {rows: [], banners: [], whole: Grid}],
  [[HeroBanner, GridMenu], {rows: [], banners: ['0'], whole: GridMenu}],
  [[Grid, GridMenu], {rows: [Swimlane, SwimlaneMenu], banners: []}],
  [[DynamicBanner, Hotspot, HeroBanner, HeroBanner], {rows: [], banners: ['2', '0']}],
  [[Hotspot, Hotspot, Swimlane], {rows: [Swimlane], banners: ['0']}],
])('splits %j', (types, expected) => expect(split(types)).toEqual(expected));

it('leaves out what the screen does not show, after the flags have been decided', () => {
  let seen: ComponentType[] = [];
  const page = split([HeroBanner, Hotspot, SwimlaneMenu, Swimlane], {
    getUnsupportedPromotionalBannerTypes: () => [HeroBanner],
    getUnsupportedComponentTypes: () => [SwimlaneMenu],
    // Keeps the types it was handed, so that the test can look at them afterwards.
    getContentQueryFlags: types => (seen = types).length,
  });
  expect(page).toEqual({rows: [Swimlane], banners: ['1']});
  // SwimlaneMenu is still here although the page drops it; HeroBanner is not, since banners are
  // sifted first.
  expect(seen).toEqual([SwimlaneMenu, Swimlane, Hotspot]);
});
