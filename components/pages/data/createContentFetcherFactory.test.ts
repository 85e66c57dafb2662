import {beforeEach, expect, it} from 'vitest';
import {DataSource} from '@/components/kit/data/DataSource';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {Catalog, type ContentOptions} from '@/mw/catalog/Catalog';
import {Component, ComponentDataSourceType, ComponentType} from '@/mw/cms/model/Component';
import {InvalidMedia} from '@/mw/model/media/InvalidMedia';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {createContentFetcherFactory} from './createContentFetcherFactory';

/** Nobody can show the fourth asset. */
const assets = Array.from({length: 40}, (_, index) =>
  index === 3 ? new InvalidMedia() : new TitleObject(`${index}`),
);
const showAll = {name: 'showAll', label: 'Show all', onPress: () => {}, shouldApply: () => true};

async function showRow(itemsLimit: number) {
  const filter = {value: 'films', isPersonal: false, isSpecial: false, cacheTimeInMinutes: 30};
  const component = new Component({
    title: '',
    type: ComponentType.Swimlane,
    dataSource: {type: ComponentDataSourceType.Filter, filters: [filter]},
    settings: {itemsLimit},
  });
  const source = new DataSource(createContentFetcherFactory(component, [showAll])());
  await source.getItemForIndex(itemsLimit - 1);
  return {shown: source.items.map(({id}) => id), isLimited: source.isLimited()};
}

beforeEach(() => {
  async function* getContent(_filters: unknown, {pageNumber = 0, pageSize}: ContentOptions) {
    for (let start = pageNumber * pageSize; start < assets.length; start += pageSize)
      yield assets.slice(start, start + pageSize);
    return [];
  }
  setBoProxy(fake<BOProxy>({bo: {getContent}}));
  installMw({catalog: new Catalog(), configuration: {swimlaneContentLimit: 0}});
});

it('fills rows up to their limits, each item once, where an asset cannot be shown', async () => {
  const films = assets.flatMap(asset => (asset instanceof TitleObject ? asset.id : []));
  // The second row goes on where the first has left the cache.
  for (const limit of [15, 30]) {
    expect(await showRow(limit)).toEqual({shown: films.slice(0, limit), isLimited: true});
  }
});
