// Seconds from the order to the first picture, over a home's network: 10 Mbit/s and 40 ms. Medians in Chromium.
//   node bench/playback.mjs [--runs 10] [--json] [--verbose]
import {parseArgs} from 'node:util';
import {channelAt, filmAt, withPlayerPage} from './playerPage.mjs';

const {values} = parseArgs({
  options: {
    runs: {type: 'string', default: '10'},
    json: {type: 'boolean', default: false},
    verbose: {type: 'boolean', default: false},
  },
});
const runs = Number(values.runs);
const network = {offline: false, latency: 40, downloadThroughput: 10e6 / 8, uploadThroughput: 10e6 / 8};

const measurements = [
  // The streaming library comes with it.
  {name: 'first film after the page', limit: null, streamAt: filmAt, isFresh: true},
  {name: 'film', limit: 0.6, streamAt: filmAt, isFresh: false},
  {name: 'channel change', limit: 0.45, streamAt: channelAt, isFresh: false},
];

/** Runs in the page: milliseconds from the order to the first frame on the screen. */
const measure = async ({url, contentType}) => {
  const start = performance.now();
  await window.setParameters({});
  const answer = window.setParameters({url: location.origin + url, contentType, playRate: 1, volume: 0});
  while (!document.querySelector('video')) await new Promise(resolve => setTimeout(resolve));
  await new Promise(resolve => document.querySelector('video').requestVideoFrameCallback(resolve));
  const time = performance.now() - start;
  await answer;
  const requests = performance
    .getEntriesByType('resource')
    .filter(({startTime}) => startTime >= start && startTime < start + time)
    .map(
      ({name, startTime, responseEnd}) =>
        `${Math.round(startTime - start)}-${Math.round(responseEnd - start)} ${new URL(name).pathname}`,
    );
  performance.clearResourceTimings();
  // The viewer stays a moment, and the stream gets into its stride.
  await new Promise(resolve => setTimeout(resolve, 1500));
  return {time, requests};
};

const median = times => {
  const sorted = times.toSorted((a, b) => a - b);
  return (sorted[Math.floor((sorted.length - 1) / 2)] + sorted[Math.ceil((sorted.length - 1) / 2)]) / 2;
};

const results = [];
await withPlayerPage(async ({page, devTools, open}) => {
  await devTools.send('Network.enable');
  await devTools.send('Network.setCacheDisabled', {cacheDisabled: true});
  await devTools.send('Network.emulateNetworkConditions', network);
  await open();
  for (const {name, limit, streamAt, isFresh} of measurements) {
    const times = [];
    // The first run warms up the decoder, as any television session has done.
    for (let run = 0; run <= runs; run++) {
      if (isFresh) await open();
      const {time, requests} = await page.evaluate(measure, streamAt(run));
      if (values.verbose) console.error(name, Math.round(time), requests);
      if (run > 0) times.push(time / 1000);
    }
    results.push({
      name,
      median: median(times),
      limit,
      fastest: Math.min(...times),
      slowest: Math.max(...times),
      runs,
    });
  }
});

if (values.json) {
  console.log(JSON.stringify(results, null, 2));
} else {
  const columns = ['median', 'limit', 'fastest', 'slowest'];
  const cell = value => (typeof value === 'number' ? value.toFixed(3) : (value ?? '-')).padStart(9);
  console.log(`${`seconds, ${runs} runs`.padEnd(28)}${columns.map(cell).join('')}`);
  for (const result of results) {
    console.log(`${result.name.padEnd(28)}${columns.map(column => cell(result[column])).join('')}`);
  }
}
if (results.some(({median: middle, limit}) => limit !== null && middle > limit)) process.exitCode = 1;
