/*
 * Checks the filter language against one title at a fixed time: which expressions hold for it and
 * which texts are refused.
 */
import {expect, it} from 'vitest';
import {compileFilter, membersOf} from './filter.ts';

/**
 * The keys are in lower case because a compiled filter asks for names in that form.
 */
const title: Record<string, unknown> = {
  name: 'Tom and Jerry',
  count: 10,
  isadult: false,
  end: '2030-01-01T10:00:00Z',
  ratings: {
    Rating: [
      {authority: 'A', value: 'G'},
      {authority: 'B', value: 'R'},
    ],
  },
};

/**
 * The clock stands one hour before `end`, so `End>now()` holds.
 */
const passes = (text: string) =>
  compileFilter(text).test({now: Date.parse('2030-01-01T09:00:00Z'), read: name => membersOf(title[name])});

// The second and third rows differ only in brackets and show that `&&` binds tighter than `||`.
it.each([
  ['Count>9', true],
  ['Count==10||Count==1&&IsAdult==true', true],
  ['(Count==10||Count==1)&&IsAdult==true', false],
  ['!(isAdult==True)&&(NAME^jerry)', true],
  ['Name==tom and jerry&&Name!="a)&&b"', true],
  ['End>now()&&End<=2030-01-01T10:00:00Z', true],
  ['(isnull(Absent))&&!(isnull(Ratings))', true],
  ['Absent!=1', false],
  ['Ratings.authority=="A"&&Ratings.Value=="R"', true],
  ['[Ratings.authority=="A"&&Ratings.Value=="R"]', false],
  ['[Ratings.authority==B&&Ratings==R]', true],
])('judges %s', (text, expected) => {
  expect(passes(text)).toBe(expected);
});

it.each(['', 'Count>1&&', '(Count>1', 'Count>1)', 'Count=1', '()', 'Count>'])('cannot read "%s"', text => {
  expect(() => compileFilter(text)).toThrow('The filter cannot be read');
});
