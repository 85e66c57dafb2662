import type {Script} from 'node:vm';
import {beforeAll, expect, it} from 'vitest';
import {History, inventHistory} from '@/testing/household/History';
import {buildTabScript} from '@/testing/tabs/buildTabScript';

// HISTORIES says how many are played, SEED which ones.
const {SEED = 'a', HISTORIES = '50'} = process.env;

let script: Script;
beforeAll(async () => {
  script = await buildTabScript();
});

/** Nothing where all is well; else what was wrong, and how it came to it. */
const play = async (lines: string[], seed: string): Promise<string[]> => {
  const history = new History(script, seed);
  const complaints = await history.play(lines);
  return complaints.length ? [...complaints, seed, ...history.log] : [];
};

const together =
  'television opens; television is for Lena; tablet opens; tablet is for Lena; two seconds pass';

/** Each has undone what somebody had chosen, or hidden it from him; the seed makes it the moment for that. */
it.each([
  ['a', `${together}; television switches isPCEnabled off; a minute passes; tablet switches ccEnabled on`],
  ['a', `${together}; television rates MPAA 1; a minute passes; tablet rates TV 2`],
  [
    'a',
    `the operator takes queries; ${together}; television rates MPAA 1; a minute passes; tablet rates TV 2`,
  ],
  [
    'a',
    `${together}; television opens movie-007; tablet opens movie-007; a minute passes; tablet watches 9; a minute passes; television watches 1`,
  ],
  [
    'a',
    `${together}; a minute passes; tablet is answered not at all; tablet switches ccEnabled on; two seconds pass; television switches isPCEnabled off; a moment passes; tablet is answered well; a minute passes`,
  ],
  [
    'a',
    `${together}; tablet opens movie-007; a minute passes; tablet is answered by nobody; tablet watches 9; a minute passes; tablet is for Anna`,
  ],
  ['a', `${together}; television chooses uiLanguage de; a minute passes; tablet visits settings`],
  [
    'a',
    `${together}; a minute passes; television switches isPCEnabled off; two seconds pass; tablet plays; a minute passes`,
  ],
  ['a', `${together}; tablet plays; television switches isPCEnabled off; an hour passes`],
  [
    'known 5',
    `${together}; television renames N1; a minute passes; tablet returns home; tablet renames N2; two seconds pass`,
  ],
  [
    'known 3',
    `${together}; television renames N1; a minute passes; tablet lists movie-007; tablet returns home; two seconds pass`,
  ],
])('%s: %s', async (seed, history) => {
  expect(await play(history.split('; '), seed)).toEqual([]);
});

it('nobody undoes what another has done, on whatever device', async () => {
  const broken: string[][] = [];
  for (let number = 0; number < Number(HISTORIES); number++) {
    const seed = `${SEED}${number}`;
    const complaints = await play(inventHistory(seed), seed);
    if (complaints.length) broken.push(complaints);
    if (broken.length === 5) break;
  }
  expect(broken.map(lines => lines.join('\n')).join('\n\n')).toBe('');
}, 10_000_000);
