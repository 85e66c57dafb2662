/*
 * Checks how rows get their content, with a fake back end beneath a real `Catalog`. The first test
 * reads whole rows through a `DataSource` and compares the ids shown; the second counts requests
 * to see when an answer asked ahead is used. The setup before each test renews the catalog, so no
 * cached pages pass from one test to the next.
 */
import {beforeEach, expect, it} from 'vitest';
import {DataSource} from '@/components/kit/data/DataSource';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {Catalog, type ContentOptions} from '@/mw/catalog/Catalog';
import {Component, ComponentDataSourceType, ComponentType} from '@/mw/cms/model/Component';
import {InvalidMedia} from '@/mw/model/media/InvalidMedia';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {askAhead, createContentFetcherFactory} from './createContentFetcherFactory';

/** Nobody can show the fourth asset. */
const assets = Array.from({length: 40}, (_, index) =>
  index === 3 ? new InvalidMedia() : new TitleObject(`${index}`),
);
/**
 * Applies to any row, so `itemsLimit` alone decides where the rows below are cut.
 */
const showAll = {name: 'showAll', label: 'Show all', onPress: () => {}, shouldApply: () => true};

const createRow = (itemsLimit: number, cacheTimeInMinutes = 30) =>
  new Component({
    title: '',
    type: ComponentType.Swimlane,
    dataSource: {
      type: ComponentDataSourceType.Filter,
      filters: [{value: 'films', isPersonal: false, isSpecial: false, cacheTimeInMinutes}],
    },
    settings: {itemsLimit},
  });

async function showRow(itemsLimit: number) {
  const component = createRow(itemsLimit);
  const source = new DataSource(createContentFetcherFactory(component, [showAll])());
  // Asking for the last index that the limit allows makes the source load the row to its end.
  await source.getItemForIndex(itemsLimit - 1);
  return {shown: source.items.map(({id}) => id), isLimited: source.isLimited()};
}

beforeEach(() => {
  async function* getContent(_filters: unknown, {pageNumber = 0, pageSize}: ContentOptions) {
    // With a page size of 15, page 1 starts at asset 15, and the last page may be shorter.
    for (let start = pageNumber * pageSize; start < assets.length; start += pageSize)
      yield assets.slice(start, start + pageSize);
    return [];
  }
  setBoProxy(fake<BOProxy>({bo: {getContent}}));
  installMw({catalog: new Catalog(), configuration: {swimlaneContentLimit: 0}});
});

it('fills rows up to their limits, each item once, where an asset cannot be shown', async () => {
  // The ids skip 3, so a row of 15 shows 0 to 2 and 4 to 15, which takes 16 assets.
  const films = assets.flatMap(asset => (asset instanceof TitleObject ? asset.id : []));
  // The second row goes on where the first has left the cache.
  for (const limit of [15, 30]) {
    expect(await showRow(limit)).toEqual({shown: films.slice(0, limit), isLimited: true});
  }
});

it('hands out once what was asked ahead, and asks again where that has failed or was forgotten', async () => {
  let requests = 0;
  const getContent = async function* () {
    // Only the third request fails; the counts below rely on this order.
    if (++requests === 3) throw new Error('down');
    yield assets.slice(0, 1);
    return [];
  };
  setBoProxy(fake<BOProxy>({bo: {getContent}}));
  // A cache time of zero lets repeated reads reach the counter.
  const row = createRow(15, 0);
  const read = () => createContentFetcherFactory(row, undefined)().next();

  askAhead([row]);
  expect(requests).toBe(1);
  expect([(await read()).value?.length, requests]).toEqual([1, 1]);
  // The answer asked ahead was used up by the first read, so this one makes request 2.
  expect([(await read()).value?.length, requests]).toEqual([1, 2]);

  askAhead([row]);
  const fetcher = createContentFetcherFactory(row, undefined)();
  // Request 3 failed while nobody was waiting, and the row still hears of it. The same fetcher
  // then goes on with request 4.
  await expect(fetcher.next()).rejects.toThrow('down');
  expect([(await fetcher.next()).value?.length, requests]).toEqual([1, 4]);

  // Calling the returned function at once drops the answer to request 5, so the read has to make
  // request 6.
  askAhead([row])();
  await read();
  expect(requests).toBe(6);
});
