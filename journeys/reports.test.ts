/*
 * Watches two channels and a film while the code that reports viewings is held back, then compares
 * the packages the operator received with what was done. The pause, the jump and the end of the
 * film are each provoked on purpose, since they make up the expected list of modes and positions.
 */
import {expect, it} from 'vitest';
import {createVoidPromise} from '@/foundation/core/async/createPromise';
import {useApplication} from '@/journeys/support/useApplication';

const application = useApplication();

interface Package {
  viewershipEvent?: {eventTimestamp: number; startUpTime: number; sessionRunLog: {playbackMode: string}[]}[];
}

it('tells the operator of all that was watched, also before the code that reports it had come', async () => {
  const visit = await application.open();
  const {page} = visit;
  const watched = createVoidPromise();
  let arrival = 0;
  // The request for the reporting code hangs until watched is resolved, so the first channel is
  // played and paused without it.
  await page.route(/\/ViewershipReporter/, async route => {
    await watched.promise;
    arrival = Date.now();
    await route.continue();
  });
  await visit.signInAsAnna();
  await visit.openMenuItem('Live TV');
  await expect.poll(visit.playing).toBe('Kavrin One');
  await visit.frames(25);
  await page.evaluate(() => mw.players.main.changeParameters({playRate: 0}));
  await page.evaluate(() => mw.players.main.changeParameters({playRate: 1}));
  await visit.frames(25);
  watched.resolve();
  await visit.press('ChannelUp');
  await expect.poll(visit.playing).toBe('Kavrin Two');
  await visit.frames(25);
  await visit.goTo('/home/mediaPlayer?id=movie-001&sourceType=Title&position=0');
  await page.waitForFunction(() => mw.players.main.getCurrentMedia()?.id === 'movie-001');
  await expect.poll(visit.isPlaying).toBe(true);
  await visit.frames(10);
  // This is 3 short of the expected stopIndex of 5100, so the film soon runs out by itself; the
  // jump gives the 'skip_fwd' between two 'play' entries.
  await page.evaluate(() => mw.players.main.changeParameters({position: 5097}));
  await page.waitForFunction(() => {
    const {main} = mw.players;
    return main.getCurrentMedia()?.id !== 'movie-001' || main.getParameters().playRate === 0;
  });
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
  // The first viewing must bear the time at which it was watched: more than a second before the
  // reporting code was let through.
  expect(viewings[0]?.eventTimestamp).toBeLessThan(arrival - 1000);
  for (const {startUpTime} of viewings) expect(startUpTime).toBeGreaterThan(20);
});
