/*
 * Checks in two genre lists that neighbouring films get different stills.
 */
import {expect, it} from 'vitest';
import {contentOf} from '../catalogue/filters';
import {viewOf} from './viewOf';

it.each(['films-horror', 'films-music'])('shows no still twice in a row: %s', filter => {
  const films = contentOf([filter], {now: Date.now(), stations: 1}) ?? [];
  const stills = films.map(film => viewOf(film.uid, film).name);
  // A list that is empty or short would prove little below.
  expect(stills.length).toBeGreaterThan(9);
  expect(stills.filter((still, index) => still === stills[index - 1])).toEqual([]);
});
