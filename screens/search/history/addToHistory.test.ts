/*
 * Runs a table of histories and phrases through addToHistory, covering an empty phrase, one
 * already listed, a difference in letter case and the limit of five.
 */
import {expect, it} from 'vitest';
import {addToHistory} from './addToHistory';

it.each([
  [['night'], '', ['night']],
  [['night'], 'nightfall', ['nightfall']],
  [['nightfall'], 'night', ['night', 'nightfall']],
  [['Night'], 'night', ['night', 'Night']],
  [['fall', 'night'], 'nightfall', ['nightfall', 'night']],
  [['night', 'nightfall'], 'nightfall', ['nightfall']],
  [['a', 'b', 'c', 'd', 'e'], 'f', ['f', 'a', 'b', 'c', 'd']],
])('%j and %j give %j', (history, phrase, expected) => {
  expect(addToHistory(history, phrase)).toEqual(expected);
});
