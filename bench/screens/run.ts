// npm run bench -- [--runs 5] [script start keys guide details pictures heap]
// What the real screens of a television cost, as medians. Fails over a limit.
import {availableParallelism, loadavg} from 'node:os';
import {parseArgs} from 'node:util';
import type {Stage} from '@/journeys/support/Stage';
import {measurements} from './measurements';

const median = (values: number[]): number => {
  const sorted = values.toSorted((a, b) => a - b);
  return ((sorted[(sorted.length - 1) >> 1] ?? NaN) + (sorted[sorted.length >> 1] ?? NaN)) / 2;
};
const cell = (value: number) => String(Number(value.toPrecision(3))).padStart(8);

export default async (stage: Stage, args: string[]): Promise<void> => {
  const {values: options, positionals: chosen} = parseArgs({
    args,
    allowPositionals: true,
    options: {runs: {type: 'string', default: '5'}},
  });
  if ((loadavg()[0] ?? 0) / availableParallelism() > 0.5)
    console.log('The machine is busy: times are too long.');
  console.log(`${''.padEnd(70)}  median   limit`);
  for (const [group, measure] of Object.entries(measurements)) {
    if (chosen.length > 0 && !chosen.includes(group)) continue;
    for await (const {name, unit, limit, values} of measure(stage, Number(options.runs))) {
      const fits = median(values) <= limit;
      if (!fits) process.exitCode = 1;
      console.log(
        `${fits ? '    ' : 'OVER'}  ${name.padEnd(64)}${cell(median(values))}${cell(limit)} ${unit}`,
      );
    }
    await stage.clear();
  }
};
