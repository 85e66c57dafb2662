import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {i18n, Namespaces} from '@/i18n';
import {
  combineDateAndTime,
  formatDatePrefix,
  formatDatePrefixOrDate,
  formatDateWithPrefix,
  formatDuration,
  formatRewindSpeed,
  formatTimeLeft,
  getRewindProps,
} from '.';

const minute = 60_000;
const hour = 60 * minute;

describe('day prefix', () => {
  beforeEach(() => void vi.useFakeTimers({now: new Date(2026, 4, 20, 15, 30)}));
  afterEach(() => void vi.useRealTimers().unstubAllEnvs());

  it.each([
    [new Date(2026, 4, 18, 23, 59, 59, 999), ''],
    [new Date(2026, 4, 19), 'Yesterday'],
    [new Date(2026, 4, 19, 23, 59, 59, 999), 'Yesterday'],
    [new Date(2026, 4, 20), 'Today'],
    [new Date(2026, 4, 21), 'Tomorrow'],
    [new Date(2026, 4, 22), ''],
  ])('%s is "%s"', (date, prefix) => expect(formatDatePrefix(date)).toBe(prefix));

  it.each([
    ['2026-03-29T12:00+02:00', '2026-03-30T00:30+02:00', 'Tomorrow'],
    ['2026-10-25T12:00+01:00', '2026-10-25T23:30+01:00', 'Today'],
    ['2026-10-25T12:00+01:00', '2026-10-26T23:30+01:00', 'Tomorrow'],
    ['2026-10-26T12:00+01:00', '2026-10-25T00:30+02:00', 'Yesterday'],
  ])('at %s, when the clocks change, %s is "%s"', (now, date, prefix) => {
    vi.stubEnv('TZ', 'Europe/Berlin');
    vi.setSystemTime(now);
    expect(formatDatePrefix(new Date(date))).toBe(prefix);
  });

  it('stands before or instead of the date, and leaves no blank behind when there is none', () => {
    const [today, nextWeek] = [new Date(2026, 4, 20, 9), new Date(2026, 4, 27, 9)];
    expect(formatDateWithPrefix(today, 'DD/MM/YYYY')).toBe('Today 20/05/2026');
    expect(formatDateWithPrefix(nextWeek, 'DD/MM/YYYY')).toBe('27/05/2026');
    expect(formatDatePrefixOrDate(today, 'DD/MM/YYYY')).toBe('Today');
    expect(formatDatePrefixOrDate(nextWeek, 'DD/MM/YYYY')).toBe('27/05/2026');
  });
});

it('combines the date of one with the time of another day', () => {
  const combined = combineDateAndTime(new Date(2026, 0, 31, 3), new Date(2025, 5, 1, 20, 15, 10, 5));
  expect(combined).toEqual(new Date(2026, 0, 31, 20, 15, 10, 5));
});

it.each([
  [0, '1min'],
  [-5, '1min'],
  [59, '1min'],
  [3600, '1h'],
  [5400, '1h 30min'],
  [36_000_000, '10000h'],
])('a duration of %d s reads "%s"', (seconds, text) => expect(formatDuration(seconds)).toBe(text));

it.each([
  [45, '45s'],
  [90, '1min 30s'],
  [3630, '1h 0min 30s'],
  [3600, '1h'],
])('with seconds shown %d s read "%s"', (seconds, text) =>
  expect(formatDuration(seconds, {formatSeconds: true})).toBe(text),
);

it.each([
  [-minute, ''],
  [0, ''],
  [1, '1 minute'],
  [hour, '60 minutes'],
  [1.5 * hour, '2 hours'],
  [24 * hour, '24 hours'],
  [36 * hour, '2 days'],
])('%d ms left read "%s"', (left, text) => expect(formatTimeLeft(left)).toBe(text));

it('says how many minutes are left also where the language has only the word', async () => {
  i18n.addResourceBundle('it', Namespaces.Translation, {time: {minute_other: 'minuti'}});
  await i18n.changeLanguage('it');
  expect(formatTimeLeft(5 * minute)).toBe('5 minuti');
  await i18n.changeLanguage('en');
});

it.each([
  [0, ''],
  [30, '30s'],
  [-30, '30s'],
  [90, '1min 30s'],
  [3630, '1h 30s'],
])('a step of %d s reads "%s"', (delta, text) => expect(formatRewindSpeed(i18n.t, delta)).toBe(text));

it.each([
  [30, true, false],
  [-30, false, true],
  [0, false, false],
])('a step of %d s shows the indicator of its direction', (delta, forward, backwards) => {
  const {fastForward, fastBackwards} = getRewindProps(i18n.t, delta);
  expect([fastForward.visible, fastBackwards.visible]).toEqual([forward, backwards]);
  if (delta) expect([fastForward.text, fastBackwards.text]).toEqual(['+30s', '-30s']);
});
