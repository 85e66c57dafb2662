/*
 * Measures how soon the focus follows the arrow keys on several screens, and counts the keys that
 * are lost. Each walk gets a newly signed-in television and goes there and back at both paces,
 * then once more with the keys of the way there held down. All times of single keys gather in one
 * list, where Infinity stands for a key that moved nothing, and the last figure is counted from
 * that list.
 */
import type {Visit} from '@/journeys/support/Visit';
import {byId, paces, signIn, type Measurement} from './Measurement';
import type {Television} from './Television';

const times = (count: number, key: string) => Array.from({length: count}, () => key);

/** There and back, so that a walk can be repeated. */
const walk = (rows: number, columns: number) => ({
  there: [...times(rows, 'ArrowDown'), ...times(columns, 'ArrowRight')],
  back: [...times(columns, 'ArrowLeft'), ...times(rows, 'ArrowUp')],
});

const openAllFilms = async (visit: Visit) => {
  await visit.openMenuItem('Films');
  await visit.shown('breadcrumb_button_drama').waitFor();
  await visit.press('ArrowDown', ...times(10, 'ArrowRight'), 'Enter');
  await visit.page.locator(`${byId('loader')}:focus-within ${byId('tileparent_0')}`).waitFor();
};

export const walks = [
  {name: 'home', open: (visit: Visit) => visit.press('ArrowDown', 'ArrowDown'), ...walk(4, 6)},
  {name: 'the guide', open: (visit: Visit) => visit.goTo('/epg'), ...walk(10, 5)},
  {name: 'a grid of films', open: openAllFilms, ...walk(6, 3)},
  {name: 'the settings', open: (visit: Visit) => visit.goTo('/settings'), ...walk(10, 0)},
];

async function timeKeys(television: Television, way: string[]): Promise<number[]> {
  const results = [];
  for (const key of way) {
    results.push(await television.timeKey(key));
    await television.rest(250);
  }
  return results;
}

export const keys: Measurement = async function* (stage, runs) {
  for (const {name: place, open, there, back} of walks) {
    const television = await signIn(stage);
    // These can be taken out of the television because they are arrow functions bound to it;
    // timeKey and hold are ordinary methods and must be called on it.
    const {visit, slowDown, rest} = television;
    await open(visit);
    await rest(3000);
    const all: number[] = [];
    for (const {rate, name} of paces) {
      await slowDown(rate);
      // The walk can be repeated without a pause only because the way back ends at the start. On
      // home a round has 20 keys, so 5 runs give 100 times, of which the 95th smallest is yielded.
      const taken = await timeKeys(television, Array.from({length: runs}, () => [...there, ...back]).flat());
      all.push(...taken);
      yield {
        name: `key to painted focus on ${place}, 95 of 100${name}`,
        unit: 'ms',
        limit: rate === 1 ? 25 : 80,
        values: [taken.toSorted((a, b) => a - b)[Math.ceil(taken.length * 0.95) - 1] ?? NaN],
      };
    }

    // After a held key that was lost, the way back runs into an edge or past its start.
    const getPlace = () => visit.page.evaluate(() => `${globalThis.focusedTestID}`);
    const start = await getPlace();
    // The processor is still slowed here, as the last pace stays in force.
    await television.hold(there);
    await rest();
    all.push(...(await timeKeys(television, back)));
    // Two endless keys and a focus that ends elsewhere make 3. The comparison of places finds a
    // loss that the single times do not show.
    const lost = all.filter(time => time === Infinity).length + Number((await getPlace()) !== start);
    yield {name: `keys lost on ${place}, also when held and slowed`, unit: '', limit: 0, values: [lost]};
    await stage.clear();
  }
};
