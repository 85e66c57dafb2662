/*
 * Checks both ways of indexing with five items: 12 wraps to 2 and -1 to 4, while without wrapping
 * both give -1.
 */
import {expect, it} from 'vitest';
import {calculateIndex, calculateWrapAroundIndex} from './wrapAround';

it.each([
  [-1, 4, -1],
  [0, 0, 0],
  [4, 4, 4],
  [5, 0, -1],
  [12, 2, -1],
])('index %i of five items is %i when the list begins again, else %i', (index, wrapped, plain) => {
  expect([
    calculateWrapAroundIndex(5, index),
    calculateIndex(5, index),
    calculateIndex(5, index, false),
  ]).toEqual([wrapped, wrapped, plain]);
});
