// How long the browser takes to map a day of guide for 500 channels: `node bench/mapping.mjs`. Fails over its limit.
import {execFileSync} from 'node:child_process';
import {chromium} from 'playwright';
import {servePage} from './servePage.mjs';

const channels = 500;
const eventsPerChannel = 30;
const runs = 25;
/** Milliseconds on a desktop processor. */
const limit = 150;

/**
 * The guide is kept as text and parsed anew before each run, so the mapper gets fresh objects
 * every time. The call to gc exists only because the browser is launched with --expose-gc. map
 * returns the number of events over all channels, which the loop checks.
 */
const entry = `
import {ChannelMapper} from '@/mw/bo-proxy/bo/crv8/mappers/ChannelMapper';
import {guideAnswer} from '@/mw/bo-proxy/bo/crv8/mappers/testing/guideAnswer';
import {setMw} from '@/mw/mw';
import {PCType} from '@/mw/parentalControl/PCType';

setMw({
  configuration: {
    pcPolicy: {type: PCType.RatingsBased, isBlocked: () => false},
    supportedPCAuthorities: ['A'],
  },
  catalog: {getEpgCacheEventById: () => null},
});
const text = JSON.stringify(guideAnswer(${channels}, ${eventsPerChannel}));
let answer;
globalThis.readAnswer = () => {
  answer = JSON.parse(text);
  // What reading it has left behind is not the mapping's.
  gc();
};
globalThis.map = () => [...ChannelMapper.eventsFromJson(answer).values()].flat().length;
`;

const page = await servePage(entry);
let browser;
try {
  browser = await chromium.launch({
    executablePath: execFileSync('which', ['chromium'], {encoding: 'utf8'}).trim(),
    args: ['--js-flags=--expose-gc'],
  });
  const tab = await browser.newPage();
  await tab.goto(page.url);
  // The script sets map last, so once it is there readAnswer is too.
  await tab.waitForFunction(() => 'map' in globalThis);
  const devTools = await tab.context().newCDPSession(tab);
  // The processor's time, not the clock's: the machine may have other things to do.
  await devTools.send('Performance.enable', {timeDomain: 'threadTicks'});
  // A running total since the metrics were enabled, turned from seconds into milliseconds.
  const getWorkTime = async () => {
    const {metrics} = await devTools.send('Performance.getMetrics');
    return metrics.find(({name}) => name === 'TaskDuration').value * 1000;
  };

  const times = [];
  for (let run = 0; run < runs; run++) {
    // Parsing and collection come before the first reading, so neither is part of the measured
    // time.
    await tab.evaluate(() => globalThis.readAnswer());
    const begin = await getWorkTime();
    const events = await tab.evaluate(() => globalThis.map());
    times.push((await getWorkTime()) - begin);
    // 500 channels with 30 events each must give 15,000. Any other count stops the bench, since
    // the time for a partial mapping would mean nothing.
    if (events !== channels * eventsPerChannel) throw new Error(`Only ${events} events were mapped`);
  }
  // With 25 runs this is index 12, the 13th smallest; an odd number of runs keeps it a true
  // median.
  const middle = times.toSorted((a, b) => a - b)[Math.floor(runs / 2)];
  console.log(
    `Mapping ${channels * eventsPerChannel} guide events: ${middle.toFixed(0)} of ${limit} ms ` +
      `(${runs} runs, ${Math.min(...times).toFixed(0)} to ${Math.max(...times).toFixed(0)})`,
  );
  if (middle > limit) process.exitCode = 1;
} finally {
  await browser?.close();
  await page.close();
}
