import {afterEach, expect, it} from 'vitest';
import {extendedMoment} from './extendedMoment';

afterEach(() => void extendedMoment.locale(['en']));

const ninthOfJuly = new Date(2026, 6, 9);

it.each([
  ['en', 'Thursday, 9 July', 'Thu 9 Jul', 'July'],
  ['de', 'Donnerstag, 9 Juli', 'Do 9 Juli', 'Juli'],
  ['ru', 'четверг, 9 июля', 'чт 9 июл.', 'июль'],
  ['es', 'jueves, 9 julio', 'jue 9 jul', 'julio'],
  ['he', 'יום חמישי, 9 יולי', 'יום ה׳ 9 יולי', 'יולי'],
])('names days and months in %s', (language, long, short, month) => {
  expect(extendedMoment.locale(['unknown', language])).toBe(language);
  const date = extendedMoment(ninthOfJuly);
  expect(date.format('dddd, D MMMM')).toBe(long);
  expect(date.format('ddd D MMM')).toBe(short);
  expect(date.format('MMMM')).toBe(month);
});

it('starts in English and carries the built-in languages', () => {
  expect(extendedMoment.locale()).toBe('en');
  const builtIn = ['de', 'el', 'en', 'es', 'fr', 'he', 'it', 'nl', 'pt', 'ru'];
  expect(extendedMoment.locales()).toEqual(expect.arrayContaining(builtIn));
});

it('formats durations and knows what lies between two dates', () => {
  expect(extendedMoment.duration(5400, 'seconds').format('h[h] m[min]')).toBe('1h 30min');
  const tenth = extendedMoment(new Date(2026, 6, 10));
  expect(tenth.isBetween(ninthOfJuly, new Date(2026, 6, 11))).toBe(true);
});

it.each([
  ['en', '1st July'],
  ['de', '1. Juli'],
  ['fr', '1er juillet'],
  ['nl', '1ste juli'],
])('counts days as %s does', (language, expected) => {
  extendedMoment.locale([language]);
  expect(extendedMoment(new Date(2026, 6, 1)).format('Do MMMM')).toBe(expected);
});
