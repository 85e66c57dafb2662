import {expect, it, vi} from 'vitest';
import {getWeeks, moveMonth} from './months';

// Its clocks change on 29 March 2026.
vi.stubEnv('TZ', 'Europe/Athens');

it.each([
  {
    name: 'starts on a Sunday and fills four weeks',
    month: new Date(2026, 1, 14),
    weeks: 4,
    before: 0,
    days: 28,
  },
  {name: 'takes six weeks', month: new Date(2026, 7, 31), weeks: 6, before: 6, days: 31},
  {name: 'has a day of 23 hours', month: new Date(2026, 2, 1), weeks: 5, before: 0, days: 31},
  {name: 'has a leap day', month: new Date(2028, 1, 1), weeks: 5, before: 2, days: 29},
])('a month that $name', ({month, weeks, before, days}) => {
  const rows = getWeeks(month);
  const cells = rows.flat();
  expect([rows.length, cells.findIndex(Boolean), cells.filter(Boolean).length]).toEqual([
    weeks,
    before,
    days,
  ]);
  expect(rows.every(row => row.length === 7)).toBe(true);
  expect(cells.filter(Boolean).map(day => [day?.getDate(), day?.getHours()])).toEqual(
    Array.from({length: days}, (_, index) => [index + 1, 0]),
  );
});

it.each([
  [new Date(2026, 0, 31), 1, new Date(2026, 1, 2)],
  [new Date(2026, 0, 1), -1, new Date(2025, 11, 2)],
  [new Date(2026, 11, 31), 1, new Date(2027, 0, 2)],
] as const)('from %s the step %i leads to %s', (month, step, expected) => {
  expect(moveMonth(month, step)).toEqual(expected);
});
