/*
 * Gives the measurements of the screens their common form: an async generator that drives a stage
 * and yields each figure once its values are known. A figure's limit and values share its unit.
 * The helpers sign a television in, let it rest so that the work after signing in stays out of the
 * first value, and collect one value a run, strictly in sequence.
 */
import type {Stage} from '@/journeys/support/Stage';
import {Television} from './Television';

export interface Figure {
  name: string;
  unit: string;
  limit: number;
  values: number[];
}

export type Measurement = (stage: Stage, runs: number) => AsyncGenerator<Figure>;

export const paces = [
  {rate: 1, name: ''},
  {rate: 6, name: ', slowed'},
];

export const byId = (testID: string) => `[data-testid=${testID}]`;

export const repeat = async (runs: number, measure: (run: number) => Promise<number>): Promise<number[]> => {
  const values = [];
  for (let run = 0; run < runs; run++) values.push(await measure(run));
  return values;
};

export const signIn = async (stage: Stage, settings?: object): Promise<Television> => {
  const television = await Television.open(stage, settings);
  await television.visit.signInAsAnna();
  await television.rest(3000);
  return television;
};
