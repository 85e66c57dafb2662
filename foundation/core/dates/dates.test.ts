import {afterEach, beforeEach, describe, expect, it} from 'vitest';
import {
  convertJSDateToJSONDate,
  convertJSONDateToJSDate,
  convertScormToSeconds,
  convertSecondsToScorm,
  DateTimeFormats,
  dateToDateString,
  DateUtils,
  extendedMoment,
} from '.';

const zone = process.env.TZ;
beforeEach(() => void (process.env.TZ = 'Europe/Warsaw'));
afterEach(() => {
  if (zone === undefined) delete process.env.TZ;
  else process.env.TZ = zone;
});

describe('DateUtils', () => {
  it('keeps the hour across a change of daylight-saving time when it adds days, not when it adds hours', () => {
    const eve = new Date(2026, 2, 28, 20);
    expect(DateUtils.addDays(eve, 1)).toEqual(new Date(2026, 2, 29, 20));
    expect(DateUtils.addHours(eve, 24)).toEqual(new Date(2026, 2, 29, 21));
    expect(eve).toEqual(new Date(2026, 2, 28, 20));
  });

  it('adds years by the calendar: a leap day falls back to the end of February', () => {
    expect(DateUtils.addYears(new Date(2024, 1, 29), 1)).toEqual(new Date(2025, 1, 28));
  });

  it.each([
    [new Date(2026, 0, 5, 10, 29, 59, 999), new Date(2026, 0, 5, 10)],
    [new Date(2026, 0, 5, 10, 30), new Date(2026, 0, 5, 10, 30)],
    [new Date(2026, 0, 5, 23, 59, 59, 999), new Date(2026, 0, 5, 23, 30)],
  ])('%s lies in the half hour from %s', (date, start) => {
    expect(DateUtils.startOfHalfHour(date)).toEqual(start);
  });

  it('counts both ends of a window as inside', () => {
    const [start, end] = [new Date(1000), new Date(2000)];
    const inside = (ms: number) => DateUtils.isDateBetween(new Date(ms), start, end);
    expect([999, 1000, 2000, 2001].map(inside)).toEqual([false, true, true, false]);
  });

  it.each([
    [9_000, '00:09'],
    [309_999, '05:09'],
    [3_600_000, '01:00:00'],
    [169_509_000, '47:05:09'],
  ])('shows %d ms as %s', (ms, text) => expect(DateUtils.msToDuration(ms)).toBe(text));
});

it.each([
  [65, '1:05'],
  [754, '12:34'],
  [3_605, '1:00:05'],
])('the bookmark template shows %d s as %s', (seconds, text) => {
  expect(extendedMoment.duration(seconds, 'seconds').format(DateTimeFormats.Time12)).toBe(text);
});

it.each([
  // Units of zero go at both ends, and what is left over shows in the last unit only once it is a whole one.
  [30, 'h[h] m[min]', '1min'],
  [3_599, 'h[h] m[min]', '1h'],
  [3_659, 'h[h] m[min]', '1h 1min'],
  [3_630, 'h[h] m[min] s[s]', '1h 0min 30s'],
  [0, 'h[h] m[min]', '0min'],
  [-90, 'm[min] s[s]', '-1min 30s'],
])('a duration of %d s in %s reads "%s"', (seconds, template, text) => {
  expect(extendedMoment.duration(seconds, 'seconds').format(template, {trim: 'both'})).toBe(text);
});

it('shows a length of time as a reading of the clock in UTC', () => {
  expect(extendedMoment.utc(3_661_000).format(DateTimeFormats.Time24)).toBe('01:01:01');
});

describe('back-office dates', () => {
  const date = new Date(Date.UTC(2026, 6, 9, 22, 30, 15, 400));

  it('writes UTC without milliseconds', () => {
    expect(convertJSDateToJSONDate(date)).toBe('2026-07-09T22:30:15Z');
    expect(convertJSDateToJSONDate(date, {seconds: false})).toBe('2026-07-09T22:30Z');
    expect(convertJSDateToJSONDate(date, {zuluIndicator: false})).toBe('2026-07-09T22:30:15');
  });

  it.each([
    ['2026-07-09T22:30:15Z', '2026-07-09T22:30:15.000Z'],
    ['2026-07-09T22:30:15', '2026-07-09T22:30:15.000Z'],
    ['2026-07-09T22:30:15.250+02:00', '2026-07-09T20:30:15.250Z'],
    ['2026-07-09T22:30:15-0130', '2026-07-10T00:00:15.000Z'],
    ['2026-07-09T22:30Z', '2026-07-09T22:30:00.000Z'],
  ])('reads %s as %s', (text, iso) => expect(convertJSONDateToJSDate(text)?.toISOString()).toBe(iso));

  it.each([undefined, null, '', 'soon', '2026-13-40T00:00:00Z'])('reads nothing from %s', text => {
    expect(convertJSONDateToJSDate(text)).toBeUndefined();
  });

  it('names the local day', () => expect(dateToDateString(date)).toBe('2026-07-10'));
});

it.each([
  ['PT1H30M', 5400],
  ['P1D', 86_400],
  ['PT90S', 90],
  ['', 0],
])('the ISO 8601 duration "%s" lasts %d s', (text, seconds) =>
  expect(convertScormToSeconds(text)).toBe(seconds),
);

it.each([
  [5400, 'PT1H30M'],
  [0, ''],
  [-60, ''],
  [Number.NaN, ''],
])('%d s are written as "%s"', (seconds, text) => expect(convertSecondsToScorm(seconds)).toBe(text));
