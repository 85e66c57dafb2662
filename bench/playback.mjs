// First picture of a film and of the next channel, over a home's network: medians of ten runs in Chromium.
//   node bench/playback.mjs [--runs 10] [--verbose]
import {execFileSync} from 'node:child_process';
import {mkdtemp, rm, writeFile} from 'node:fs/promises';
import {register} from 'node:module';
import {tmpdir} from 'node:os';
import path from 'node:path';
import {parseArgs} from 'node:util';
import {chromium} from 'playwright';
import {build} from 'vite';

register('../operator/typescript.mjs', import.meta.url);
const {startOperator} = await import('../operator/startOperator.ts');
const {root, shared} = await import('../vite.shared.ts');

const {values} = parseArgs({
  options: {runs: {type: 'string', default: '10'}, verbose: {type: 'boolean', default: false}},
});
const runs = Number(values.runs);
const network = {offline: false, latency: 40, downloadThroughput: 10e6 / 8, uploadThroughput: 10e6 / 8};
/** Seconds, as promised to the viewer. */
const limits = {'first picture of a film': 0.6, 'channel change': 0.45};

const entry = `
  import {BrowserPlayer} from '@/platform/player/BrowserPlayer';
  import {addPlayerView} from '@/platform/player/playerViews';
  addPlayerView(1, document.getElementById('view'));
  window.player = new BrowserPlayer(() => {});
`;

const buildPage = async folder => {
  const name = 'virtual:entry';
  await build({
    ...shared,
    root,
    configFile: false,
    logLevel: 'error',
    base: './',
    plugins: [
      {
        name: 'entry',
        resolveId: id => (id === name ? `${root}entry.js` : null),
        load: id => (id === `${root}entry.js` ? entry : null),
      },
    ],
    build: {
      outDir: folder,
      target: 'es2022',
      chunkSizeWarningLimit: 2000,
      rolldownOptions: {input: name, output: {entryFileNames: 'entry.js'}},
    },
  });
  const page =
    '<!doctype html><div id="view" style="position:relative;width:1280px;height:720px"></div><script type="module" src="entry.js"></script>';
  await writeFile(path.join(folder, 'index.html'), page);
};

/** Runs in the page: milliseconds from the order to the first frame on the screen. */
const measure = async ({url, contentType}) => {
  const {player} = window;
  const start = performance.now();
  await player.setParameters(1, {playerType: 'main'});
  const answer = player.setParameters(1, {playerType: 'main', url, contentType, playRate: 1, volume: 0});
  const video = document.querySelector('video');
  await new Promise(resolve => video.requestVideoFrameCallback(resolve));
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

const number = index => String(index + 1);
const streams = {
  'first picture of a film': index => ({
    url: `/streams/title/movie-${number(index % 20).padStart(3, '0')}/manifest.mpd`,
    contentType: 'VOD',
  }),
  'channel change': index => ({
    url: `/streams/live/station-${number(index % 40).padStart(4, '0')}/index.m3u8`,
    contentType: 'LIVE',
  }),
};

const folder = await mkdtemp(path.join(tmpdir(), 'bench-'));
let operator;
let browser;
try {
  await buildPage(folder);
  operator = await startOperator({port: 0, static: folder});
  browser = await chromium.launch({
    executablePath: execFileSync('which', ['chromium'], {encoding: 'utf8'}).trim(),
    args: ['--autoplay-policy=no-user-gesture-required'],
  });
  const page = await browser.newPage();
  await page.goto(`${operator.url}/index.html`);
  await page.waitForFunction(() => 'player' in window);
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Network.enable');
  await devTools.send('Network.setCacheDisabled', {cacheDisabled: true});
  await devTools.send('Network.emulateNetworkConditions', network);

  for (const [name, stream] of Object.entries(streams)) {
    // The first one warms up the decoder, as any television session has done.
    const results = [];
    for (let run = 0; run <= runs; run++) {
      const {url, contentType} = stream(run);
      const result = await page.evaluate(measure, {url: operator.url + url, contentType});
      if (values.verbose) console.log(Math.round(result.time), result.requests);
      if (run > 0) results.push(result.time / 1000);
    }
    const middle = median(results);
    const isOver = middle > limits[name];
    if (isOver) process.exitCode = 1;
    console.log(
      `${isOver ? 'OVER ' : 'fits '} ${name}: ${middle.toFixed(3)} of ${limits[name]} s (${runs} runs, ` +
        `${Math.min(...results).toFixed(3)} to ${Math.max(...results).toFixed(3)})`,
    );
  }
} finally {
  await browser?.close();
  await operator?.close();
  await rm(folder, {recursive: true, force: true});
}
