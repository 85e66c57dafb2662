import {setTimeout as delay} from 'node:timers/promises';
import {expect, it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';

const application = useApplication();

interface Package {
  viewershipEvent?: {eventTimestamp: number; startUpTime: number; sessionRunLog: {playbackMode: string}[]}[];
}

it('tells the operator of all that was watched, also before the code that reports it had come', async () => {
  const visit = await application.open();
  const {page} = visit;
  let arrival = 0;
  await page.route(/\/ViewershipReporter/, async route => {
    await delay(3000);
    arrival = Date.now();
    await route.continue();
  });
  await visit.signInAsAnna();
  await visit.at('channel-1').click();
  await visit.frames(25);
  await page.evaluate(() => mw.players.main.changeParameters({playRate: 0}));
  await page.evaluate(() => mw.players.main.changeParameters({playRate: 1}));
  await visit.frames(25);
  await visit.at('channel-2').click();
  await visit.frames(25);
  await page.evaluate(async () => {
    const {main} = mw.players;
    await main.start(1, await mw.catalog.getTitleById('movie-001'), {playRate: 1});
    await main.changeParameters({position: 5097});
  });
  await page.waitForFunction(() => mw.players.main.getParameters().playRate === 0);
  await page.evaluate(() => mw.bo.logout());

  const packages = await visit.control<Package[]>('GET', 'analytics');
  const viewings = packages.flatMap(({viewershipEvent = []}) => viewershipEvent);
  expect(viewings).toMatchObject([
    {epgStationId: 'station-0001', eventType: '001'},
    {epgStationId: 'station-0002', eventType: '001'},
    {assetId: 'movie-001', eventType: '002', startIndex: 0, stopIndex: 5100},
  ]);
  const modes = viewings.map(({sessionRunLog}) => sessionRunLog.map(({playbackMode}) => playbackMode));
  expect(modes).toEqual([['play', 'pause', 'play'], ['play'], ['play', 'skip_fwd', 'play']]);
  expect(viewings[0]?.eventTimestamp).toBeLessThan(arrival - 1000);
  for (const {startUpTime} of viewings) expect(startUpTime).toBeGreaterThan(20);
});
