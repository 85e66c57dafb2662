import {expect, it} from 'vitest';
import {darken, isColor, isDark, withOpacity} from './colors';

it.each([
  ['#FFFFFF', 'rgb(153, 153, 153)'],
  ['rgb(250, 200, 210)', 'rgb(235, 35, 75)'],
  ['hsla(0, 100%, 50%, 0.9)', 'rgba(153, 0, 0, 0.9)'],
  ['Black', 'rgb(0, 0, 0)'],
])('%s darkened by 0.4 is %s', (color, darker) => expect(darken(color, 0.4)).toBe(darker));

it.each(['', 'whitish', '#12', '123456', 'rgb(1, 2)'])('"%s" is no colour', text => {
  expect(isColor(text)).toBe(false);
  expect(() => withOpacity(text, 0.5)).toThrow('Not a colour');
});

it.each([
  ['#002E56', true],
  ['#1E90FF', false],
])('%s is too dark for a mark on a dark screen: %s', (color, dark) => expect(isDark(color)).toBe(dark));
