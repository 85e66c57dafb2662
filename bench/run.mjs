// npm run bench: what the built application costs before the local operator, in Chromium. Medians of several runs.
//   npm run bench -- [--runs 7] [--json FILE]
import {writeFileSync} from 'node:fs';
import {availableParallelism, cpus, loadavg} from 'node:os';
import {parseArgs} from 'node:util';
import {withApplication} from './application.mjs';
import {measureZapping} from './zapping.mjs';

const {values: options} = parseArgs({
  options: {runs: {type: 'string', default: '7'}, json: {type: 'string'}},
});
const runs = Number(options.runs);
const channelChanges = 200;
/** The first channels of the list are free. */
const channelsWatched = 9;

const figures = [];
/**
 * Of 7 values both indexes are 3, the middle one; of 6 they are 2 and 3, and the two are averaged.
 */
const median = values => {
  const sorted = values.toSorted((a, b) => a - b);
  return (sorted[(sorted.length - 1) >> 1] + sorted[sorted.length >> 1]) / 2;
};
/**
 * Without a limit a figure is only reported. The name goes to the error stream as a sign of
 * progress, which leaves standard output to the table.
 */
const record = (name, unit, values, limit = null) => {
  const figure = {name, unit, median: median(values), limit, runs: values.length};
  figures.push({...figure, lowest: Math.min(...values), highest: Math.max(...values)});
  console.error(`  ${name}`);
};
/**
 * One run after another, because runs side by side would compete for the processor and lengthen
 * each other.
 */
const repeat = async measure => {
  const values = [];
  for (let run = 0; run < runs; run++) values.push(await measure());
  return values;
};

await withApplication(async application => {
  const firstPage = await application.loadFirstPage();
  record('script to the first page, brotli', 'kB', [firstPage.brotli], 300);
  record('script to the first page, gzip', 'kB', [firstPage.gzip]);
  record('requests to the first page', '', [firstPage.requests]);

  for (const [channels, slowdown, limit] of [
    [120, 1, 0.5],
    [120, 6, 2],
    [1000, 1, 1],
    [1000, 6, 4],
  ]) {
    const viewer = await application.signIn({channels});
    // Comes before the unmeasured start as well; the rate then holds for the repeated ones.
    await viewer.slowDown(slowdown);
    // The first start fills the browser's caches, as any day before has done.
    await viewer.start();
    const name = `page load to "initialized", ${channels} channels${slowdown > 1 ? `, slowed ${slowdown} times` : ''}`;
    // The start function is handed over bare, so it must work without its viewer as this; what it
    // resolves to is recorded as seconds.
    record(name, 's', await repeat(viewer.start), limit);
    await viewer.leave();
  }

  for (const {name, seconds, limit} of await measureZapping(application, {runs})) {
    record(`${name}, 10 Mbit/s`, 's', seconds, limit);
  }

  const viewer = await application.signIn({channels: 120});
  await viewer.start();
  record('heap at rest, 120 channels', 'MB', [await viewer.measureHeap()], 40);
  // Goes through the indexes 1 to 8, then 0, and so on. Neighbouring changes never ask for the
  // same channel, so none is a repetition.
  for (let change = 1; change <= channelChanges; change++) await viewer.watch(change % channelsWatched);
  await viewer.stop();
  record(`heap after ${channelChanges} channel changes`, 'MB', [await viewer.measureHeap()]);
});

const machine = {
  processor: `${availableParallelism()} × ${cpus()[0]?.model.trim()}`,
  load: loadavg()[0] / availableParallelism(),
};
if (options.json) writeFileSync(options.json, `${JSON.stringify({machine, figures}, null, 2)}\n`);

/**
 * A median equal to its limit still fits.
 */
const isOver = ({median: middle, limit}) => limit !== null && middle > limit;
/**
 * Three significant digits without trailing zeros: 0.51234 becomes 0.512, 1234 becomes 1230 and 40
 * stays 40. A missing limit leaves the cell blank.
 */
const cell = value => (value === null ? '' : Number(value.toPrecision(3)).toString()).padStart(9);
const columns = ['median', 'limit', 'lowest', 'highest', 'runs'];
console.log(`${''.padEnd(60)}${columns.map(column => column.padStart(9)).join('')}`);
for (const figure of figures) {
  const name = `${isOver(figure) ? 'OVER  ' : '      '}${figure.name}${figure.unit && `, ${figure.unit}`}`;
  console.log(`${name.padEnd(60)}${columns.map(column => cell(figure[column])).join('')}`);
}
console.log(`      ${machine.processor}`);
if (machine.load > 0.7) console.log('The machine is busy: times are too long.');
if (figures.some(isOver)) process.exitCode = 1;
