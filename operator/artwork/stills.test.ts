/*
 * Looks for the file of each scene and face, so that a failure lists the names still to be
 * painted.
 */
import {existsSync} from 'node:fs';
import {expect, it} from 'vitest';
import {faces} from './faces';
import {scenes} from './scenes';
import {stillFile} from './stills';

it('has a still painted for every scene and every avatar', () => {
  const names = Object.keys({...scenes, ...faces});
  expect(names.filter(name => !existsSync(stillFile(name)))).toEqual([]);
});
