// How long a press of an arrow key takes until the moved focus is painted, on a page with 1,000 focusable elements,
// at full speed and with the processor slowed six times; then 10,000 presses on a page that changes all the time.
//   node bench/focus.mjs [--json]
// Fails over its limits and when the focus gets lost.
import {execFileSync, spawnSync} from 'node:child_process';
import {availableParallelism, loadavg} from 'node:os';
import path from 'node:path';
import {parseArgs} from 'node:util';
import {chromium} from 'playwright';

/**
 * Copied before PLATFORM is set below, so that the test run at the end gets the environment this
 * script was started with.
 */
const environment = {...process.env};
process.env.PLATFORM = 'stbbrowser';
const {servePage} = await import('./servePage.mjs');
const root = path.resolve(import.meta.dirname, '..');

const {values: options} = parseArgs({options: {json: {type: 'boolean', default: false}}});
/**
 * Each limit is in milliseconds and applies to the 95th percentile, not to the median.
 */
const runs = [
  {name: 'full speed', slowdown: 1, limit: 16},
  {name: 'processor slowed 6 times', slowdown: 6, limit: 50},
];
const presses = 400;
const walk = 10_000;
const results = [];

/**
 * The listener takes the key in the capture phase and asks for a frame. The message posted from
 * that frame's callback arrives in a later task, and the clock is read there, against the key
 * event's own timestamp. A press counts as moved when the active element differs from the one seen
 * after the press before.
 */
const entry = `
import {AppRegistry} from 'react-native';
import {createElement} from 'react';
import {FocusTestPage} from '@/components/kit/focus/testing/FocusTestPage';

const times = (globalThis.times = []);
let focused;
globalThis.moved = 0;
// After the frame that follows the key: by then the browser has drawn it.
addEventListener('keydown', ({timeStamp}) => requestAnimationFrame(() => {
  const {port1, port2} = new MessageChannel();
  port1.onmessage = () => {
    times.push(performance.now() - timeStamp);
    if (document.activeElement !== focused) globalThis.moved += 1;
    focused = document.activeElement;
  };
  port2.postMessage(null);
}), true);
AppRegistry.registerComponent('focus', () => () => createElement(FocusTestPage, {count: 1000, columns: 30}));
AppRegistry.runApplication('focus', {rootTag: document.getElementById('root')});
`;

/**
 * Nearest rank: of 400 times, a share of 0.95 picks the 380th smallest, at index 379. With no
 * times the index is -1 and the answer Infinity, which is over every limit.
 */
const percentile = (times, share) =>
  [...times].sort((a, b) => a - b)[Math.ceil(times.length * share) - 1] ?? Infinity;

const page = await servePage(entry);
let browser;
try {
  browser = await chromium.launch({
    executablePath: execFileSync('which', ['chromium'], {encoding: 'utf8'}).trim(),
    // A frame is drawn when it is ready: the wait for the display's next tick is no work of ours.
    args: ['--disable-frame-rate-limit', '--disable-gpu-vsync'],
  });
  const tab = await browser.newPage({viewport: {width: 1920, height: 1080}});
  await tab.goto(page.url);
  const devtools = await tab.context().newCDPSession(tab);
  // The time on the processor, which other programs do not lengthen as much.
  await devtools.send('Performance.enable', {timeDomain: 'threadTicks'});
  // The metric is a running total in seconds, so a caller takes the difference of two readings,
  // here in milliseconds.
  const getWork = async () => {
    const {metrics} = await devtools.send('Performance.getMetrics');
    return metrics.find(metric => metric.name === 'TaskDuration').value * 1000;
  };
  // Arrow keys mean something only once an element of the page holds the focus.
  await tab.waitForFunction(() => document.activeElement?.hasAttribute('data-testid'));

  for (const {name, slowdown, limit} of runs) {
    await devtools.send('Emulation.setCPUThrottlingRate', {rate: slowdown});
    // Both counters start anew for each speed; setting the length to 0 empties the array that the
    // page's listener keeps filling.
    await tab.evaluate(() => void (globalThis.times.length = globalThis.moved = 0));
    const before = await getWork();
    for (let press = 0; press < presses; press++) {
      // Fifteen presses go each way: 0 to 14 right, 15 to 29 down, 30 to 44 left, 45 to 59 up, and
      // 60 starts the round again.
      const key = ['ArrowRight', 'ArrowDown', 'ArrowLeft', 'ArrowUp'][Math.floor(press / 15) % 4];
      await tab.keyboard.press(key);
      // The pause runs through 17 values from 20 to 36 ms (20, 27, 34, 24 and so on), so that the
      // presses keep no fixed rhythm with the frames.
      await tab.waitForTimeout(20 + ((press * 7) % 17));
    }
    const work = ((await getWork()) - before) / presses;
    const {times, moved} = await tab.evaluate(() => ({times: globalThis.times, moved: globalThis.moved}));
    const [p95, half] = [0.95, 0.5].map(share => percentile(times, share));
    // Speed alone does not pass: all 400 presses must have been timed, and at least 360 of them
    // must have moved the focus.
    results.push({
      name,
      limit,
      p95,
      half,
      work,
      presses: times.length,
      moved,
      passed: p95 <= limit && moved >= presses * 0.9 && times.length === presses,
    });
  }
} finally {
  await browser?.close();
  await page.close();
}

const started = performance.now();
/**
 * Runs after the browser above is closed, so the two do not compete for the processor. A run that
 * is killed or cannot start has the status null, which counts as failed too.
 */
const {status, stdout, stderr} = spawnSync(
  'npx',
  ['vitest', 'run', '--project', 'browser', 'components/kit/focus/neverLost.browser.test.tsx'],
  {
    cwd: root,
    env: {...environment, VITE_FOCUS_PRESSES: String(walk)},
    encoding: 'utf8',
  },
);
// Goes to the error stream, so that the output of --json stays readable as JSON.
if (status !== 0) console.error(stdout, stderr);
const neverLost = {presses: walk, seconds: (performance.now() - started) / 1000, passed: status === 0};
if (!neverLost.passed || results.some(({passed}) => !passed)) process.exitCode = 1;

/**
 * The load average of the last minute shared among the processors: 6 on 8 of them gives 0.75,
 * enough for the warning below.
 */
const load = loadavg()[0] / availableParallelism();
if (options.json) {
  console.log(JSON.stringify({results, neverLost, load}, null, 2));
} else {
  console.log('                           95 of 100   limit      half   processor');
  for (const {name, limit, p95, half, work, passed} of results)
    console.log(
      `${passed ? 'fits' : 'OVER'}  ${name.padEnd(24)} ` +
        [p95.toFixed(1), limit, half.toFixed(1), work.toFixed(1)]
          .map(time => `${time} ms`.padStart(8))
          .join('  '),
    );
  console.log(`${neverLost.passed ? 'fits' : 'LOST'}  ${walk} presses on a changing page`);
  if (load > 0.7)
    console.log(`The machine is busy (load ${load.toFixed(1)} per processor): times are too long.`);
}
