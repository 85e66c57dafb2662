/*
 * Checks how `approach` leads from drawn tiles to wanted ones: gradually out of sight, at once
 * where the view changes. The first two tests feed each result back in until `next` itself comes
 * out.
 */
import {expect, it} from 'vitest';
import {range} from '@/foundation/utils';
import {approach, type RowContent} from './drawnItems';

/**
 * `to` is excluded: `window(5, 20)` holds 5 to 19.
 */
const window = (from: number, to: number, revision = 0): RowContent<string> => ({
  items: range(to - from, from).map(index => ({data: `${index}`, originalIndex: index, renderIndex: index})),
  revision,
});
const isInView = (index: number) => index >= 10 && index <= 14;

it('exchanges what is out of sight tile by tile', () => {
  const next = window(5, 20);
  const steps = [window(0, 15)];
  // The end is found by identity; the limit of 20 stops a sequence that never arrives.
  while (steps.at(-1) !== next && steps.length < 20)
    steps.push(approach(steps.at(-1) ?? next, next, isInView));
  // Each step adds one tile and drops one; with only 19 missing and 4 spare, `next` is returned.
  expect(steps.map(({items}) => items.map(({renderIndex}) => renderIndex))).toEqual([
    range(15),
    [...range(14, 1), 15],
    [...range(13, 2), 15, 16],
    [...range(12, 3), 15, 16, 17],
    [...range(11, 4), 15, 16, 17, 18],
    range(15, 5),
  ]);
});

it('fills the view a few tiles at a time where it is told to, and the rest after it', () => {
  const next = window(9, 17);
  const steps = [window(0, 0)];
  while (steps.at(-1) !== next && steps.length < 20)
    steps.push(approach(steps.at(-1) ?? next, next, isInView, 2));
  const counts = steps.map(({items}) => items.length);
  // Tiles 10 to 14 come as two, two and one, then 9, 15 and 16 singly.
  expect(counts).toEqual([0, 2, 4, 5, 6, 7, 8]);
  expect(steps[3]?.items).toEqual(window(10, 15).items);
});

it.each([
  ['the first tiles', window(0, 0), window(8, 18)],
  ['other tiles in view', window(0, 12), window(5, 20)],
  ['tiles that have gone from view', window(0, 20), window(0, 11)],
  ['the same tiles after a change', window(0, 15), window(0, 15, 1)],
])('draws %s at once', (_, drawn, next) => {
  expect(approach(drawn, next, isInView)).toBe(next);
});
