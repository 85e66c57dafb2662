// How long a press of an arrow key takes until a row of 45 tiles is seen moving, among five other rows of a page, at
// full speed and with the processor slowed six times: `node bench/rows.mjs`. Fails over its limits. The times contain
// the wait for the next frame of the display, up to 16 ms.
import {execFileSync} from 'node:child_process';
import {availableParallelism, loadavg} from 'node:os';
import {chromium} from 'playwright';

// Set before the dynamic import below. A static import would be evaluated ahead of this
// assignment, and servePage.mjs would load without the platform in its environment.
process.env.PLATFORM = 'stbbrowser';
const {servePage} = await import('./servePage.mjs');

/**
 * The limit is in milliseconds and holds for the 95th percentile, not for the median. Both runs
 * use the same loaded page, one after the other.
 */
const runs = [
  {name: 'full speed', slowdown: 1, limit: 33},
  {name: 'processor slowed 6 times', slowdown: 6, limit: 100},
];
/**
 * Cuts the data of each row in the page and also sets the number of presses below, so both stay in
 * step: 44 presses lead from the first of 45 tiles to the last.
 */
const tiles = 45;

/**
 * A template literal: the number of tiles is filled in here, in Node, and the rest runs in the
 * browser. Only the row with index 0 gets the ref and the focus, so the keys move that one and the
 * others are just load.
 */
const entry = `
import {useRef} from 'react';
import {createRoot} from 'react-dom/client';
import {StyleSheet, View} from 'react-native';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {createMedia} from '@/components/catalogue/mediaSamples';
import {samples} from '@/components/catalogue/samples';
import {createDataFetcherFactoryFromArray} from '@/components/kit/data';
import {useArrowsListener} from '@/components/kit/focus';
import {AnimatedSwimlane} from '@/components/kit/swimlanes';
import {MediaTile, StaticFocusFrame, StaticTile} from '@/components/kit/tiles';
import {KeyState} from '@/foundation/nativeActions';
import {Direction} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';

installCatalogue();
const styles = StyleSheet.create({
  page: {width: 1920, height: 1080, overflow: 'hidden', backgroundColor: '#001020'},
});
const createTile = ({data, onMount}, {refHandler}) => focused => (
  <MediaTile ref={refHandler} media={data} staticallyFocused={focused} onMount={onMount} />
);
const placeholderComponent = () => <StaticTile empty staticallyFocused={false} />;
const renderFocusedTileFrame = () => <StaticFocusFrame />;
const {itemWidth, itemHeight, defaultInsets} = dimensions.swimlane;
const factories = Array.from({length: 6}, () =>
  createDataFetcherFactoryFromArray(
    [1, 2, 3, 4].flatMap(() => Object.values(createMedia(samples.ltr))).slice(0, ${tiles}),
  ),
);

const Page = () => {
  const row = useRef(null);
  useArrowsListener(
    direction => (direction === Direction.Right ? row.current?.scrollRight() : row.current?.scrollLeft()),
    [Direction.Left, Direction.Right],
    {keyState: KeyState.KeyDown},
  );
  return (
    <View style={styles.page}>
      {factories.map((dataFetcherFactory, index) => (
        <AnimatedSwimlane
          key={index}
          ref={index === 0 ? row : undefined}
          row={index}
          focused={index === 0}
          header={'Row ' + index}
          style={{position: 'absolute', left: 0, right: 0, top: 430 * index, height: 430}}
          insets={defaultInsets}
          {...{itemWidth, itemHeight, dataFetcherFactory, createTile, placeholderComponent, renderFocusedTileFrame}}
        />
      ))}
    </View>
  );
};

createRoot(document.getElementById('root')).render(<Page />);
`;

/** Runs in the page before anything of it, to hear each key first. */
const watchKeys = () => {
  // The first such tile in the document belongs to the top row, and its parent carries the
  // transform that shifts the row.
  const getPlace = () =>
    document.querySelector('[data-testid^="tileparent_"]')?.parentElement.style.transform;
  globalThis.times = [];
  globalThis.moved = 0;
  const onKey = ({timeStamp}) => {
    // Read while the key is still on its way down to its target. Read any later, it could already
    // be the new place, and the press would count as one that moved nothing.
    const before = getPlace();
    // After the frame that follows the key: by then the browser has drawn it.
    requestAnimationFrame(() => {
      // A frame callback runs before the browser lays out and paints. The message is a task of its
      // own, so it arrives after that work and the time includes it.
      const {port1, port2} = new MessageChannel();
      port1.onmessage = () => {
        // Both values count from the same origin. The difference begins when the key came, so
        // waiting behind a busy script is included.
        globalThis.times.push(performance.now() - timeStamp);
        if (getPlace() !== before) globalThis.moved += 1;
      };
      port2.postMessage(null);
    });
  };
  addEventListener('keydown', onKey, true);
};

/**
 * Takes the nearest rank: of 176 times, a share of 0.95 gives the 168th smallest and 0.5 the 88th.
 * Without any times the result is Infinity, which is over every limit.
 */
const percentile = (times, share) =>
  times.toSorted((a, b) => a - b)[Math.ceil(times.length * share) - 1] ?? Infinity;

const {url, close} = await servePage(entry);
const executablePath = execFileSync('which', ['chromium'], {encoding: 'utf8'}).trim();
const browser = await chromium.launch({executablePath});
try {
  const tab = await browser.newPage({viewport: {width: 1920, height: 1080}});
  tab.on('pageerror', error => console.error(error));
  // Has to come before goto, since an init script only reaches documents that are loaded after it.
  await tab.addInitScript(watchKeys);
  await tab.goto(url);
  await tab.waitForFunction(() => document.querySelectorAll('[data-testid^="tileparent_"]').length >= 60);
  const devtools = await tab.context().newCDPSession(tab);
  for (const {name, slowdown, limit} of runs) {
    await devtools.send('Emulation.setCPUThrottlingRate', {rate: slowdown});
    // Sets the counter to 0 and empties the list, so that the second run does not inherit the
    // figures of the first.
    await tab.evaluate(() => void (globalThis.times.length = globalThis.moved = 0));
    // Twice there and back, 4 × 44 = 176 presses. The row ends where it began, ready for the next
    // run.
    for (const key of ['ArrowRight', 'ArrowLeft', 'ArrowRight', 'ArrowLeft']) {
      for (let press = 1; press < tiles; press++) {
        await tab.keyboard.press(key);
        await tab.waitForTimeout(90);
      }
    }
    const {times, moved} = await tab.evaluate(() => ({times: globalThis.times, moved: globalThis.moved}));
    const [p95, half] = [0.95, 0.5].map(share => percentile(times, share));
    // A press that does nothing is quick, so speed alone proves little. A single press without
    // movement, 175 instead of 176, fails the run as well.
    const fits = p95 <= limit && moved === 4 * (tiles - 1);
    console.log(
      `${fits ? 'fits' : 'OVER'}  ${name}: 95 of 100 presses within ${p95.toFixed(1)} ms (limit ${limit}), half within ` +
        `${half.toFixed(1)} ms; ${moved} of ${times.length} moved the row`,
    );
    if (!fits) process.exitCode = 1;
  }
} finally {
  await browser.close();
  await close();
}
/**
 * The load average of the last minute for each processor: 6 on 8 processors is 0.75 and brings the
 * notice, which leaves the exit code alone.
 */
const load = loadavg()[0] / availableParallelism();
if (load > 0.7)
  console.log(`The machine is busy (load ${load.toFixed(1)} per processor): times are too long.`);
