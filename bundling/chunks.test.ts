import {readdirSync} from 'node:fs';
import path from 'node:path';
import {expect, it} from 'vitest';
import {stages} from './chunks';
import {root} from './shared';

/** "(A|B)C|D" names AC, BC and D. */
const namesIn = (pattern: string): string[] => {
  const group = /([^|]*)\(([^()]*)\)([^|]*)/.exec(pattern);
  if (!group) return pattern.split('|').filter(Boolean);
  const [whole, before, choices = '', after] = group;
  return [
    ...choices.split('|').map(choice => `${before}${choice}${after}`),
    ...namesIn(pattern.replace(whole, '')),
  ];
};

it('every file that a stage of the start names is there', () => {
  const known = ['components', 'foundation', 'i18n', 'mw', 'platform', 'screens', 'web'].flatMap(folder =>
    readdirSync(path.join(root, folder), {recursive: true, encoding: 'utf8'}).map(
      file => `/${folder}/${file.replace(/\.\w+$/, '')}`,
    ),
  );
  const names = Object.values(stages).flatMap(stage => Object.values(stage).flat().flatMap(namesIn));
  expect(names.length).toBeGreaterThan(50);
  expect(names.filter(name => !known.some(file => file.endsWith(`/${name}`)))).toEqual([]);
});
