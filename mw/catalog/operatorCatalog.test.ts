import {afterAll, beforeAll, expect, it, vi} from 'vitest';
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {CacheType, CatalogEvent, PictureMode, PictureType, SearchSource} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import type {Operator} from '@/operator/startOperator';
import {installMw} from '@/testing/installMw';
import {OperatorSession} from '@/testing/OperatorSession';
import {Catalog} from './Catalog';

vi.mock('@/mw/customer/stopPlayback', () => ({stopPlayback: async () => {}}));

let operator: Operator;
let catalog: Catalog;

beforeAll(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  // Just after a border of the guide's periods, which the programme on air crosses.
  vi.useFakeTimers({toFake: ['Date'], now: new Date(2026, 4, 4, 18, 0, 30), shouldAdvanceTime: true});
  operator = await OperatorSession.startOperator();
  const session = await OperatorSession.open(operator);
  await session.enter();
  catalog = new Catalog();
  const {bo, cms, configuration, customer, inactivityMonitor} = mw;
  installMw({bo, catalog, cms, configuration, customer, inactivityMonitor});
});
afterAll(async () => {
  catalog.uninitialize();
  await operator.close();
});

it('brings lineup, guide, rows and search of the operator together', async () => {
  const refreshed = vi.fn();
  catalog.on(CatalogEvent.EPGFullyInitialized, refreshed);
  const channels = await catalog.getAllChannels();
  expect(channels.length).toBeGreaterThan(50);
  await catalog.refreshCache(CacheType.EPG);
  await catalog.unblockIdleActions();
  expect(refreshed).toHaveBeenCalledTimes(1);

  const onAir = await Promise.all(channels.slice(0, 20).map(channel => catalog.getCurrentEvent(channel)));
  const event = onAir.find(({start}) => start.getHours() < 18) ?? expect.fail('Nothing crosses the border');
  expect(event.isNow).toBe(true);
  expect(catalog.getEpgCacheEventById(event.id, event.channelId)).toBe(event);
  const next = await catalog.getNextEvent(event);
  expect(next.start).toEqual(event.end);
  expect(await catalog.getPreviousEvent(next)).toBe(event);

  const filter = {value: 'new-films', isSpecial: false, isPersonal: false, cacheTimeInMinutes: 30};
  const films = await fetchWholeGeneratorContent(catalog.getContent([filter], {pageSize: 16}));
  expect(films).toHaveLength(40);
  const [film] = films;
  expect(film && catalog.getPictureUrl(film, PictureType.Tile, 320, 180, PictureMode.CROP)).toMatch(/^http/);
  const {vod} = catalog.search({phrase: film?.name ?? '', sources: [SearchSource.Vod]});
  expect((await vod)?.map(({id}) => id)).toContain(film?.id);
});
