/*
 * Tests names, sizes, encodings and hashes against fixed expected values, so a changed result for
 * the same input shows up here.
 */
import {expect, it} from 'vitest';
import {decode, encode, encodeObject, int32Hash} from './encoding';
import {md5} from './md5';
import {camelCase, formatSize, insertHardSpaces} from './text';

it('forms names and texts', () => {
  // Digits stay with the letters before them, and scripts without case still form words.
  const names: [string, string][] = [
    ['MPAA', 'mpaa'],
    ['TV Guidelines', 'tvGuidelines'],
    ['TVGuidelines', 'tvGuidelines'],
    ['ageGroup', 'ageGroup'],
    ['ab-cd_ef', 'abCdEf'],
    ['PG13 plus 16', 'pg13Plus16'],
    ['Élan vital', 'élanVital'],
    ['年齢 A', '年齢A'],
    ['', ''],
  ];
  for (const [text, name] of names) expect(camelCase(text)).toBe(name);
  expect(insertHardSpaces('a b  c')).toBe('a\u00A0b\u00A0\u00A0c');
  // 999,960 bytes would round to 1000 kB, so the size moves on to the next unit.
  const sizes: [number, string][] = [
    [0, '0 B'],
    [999, '999 B'],
    [999_960, '1 MB'],
    [1_440_000_000, '1.4 GB'],
    [2_000_000, '2 MB'],
  ];
  for (const [bytes, text] of sizes) expect(formatSize(bytes)).toBe(text);
});

it('encodes the bytes of UTF-8', () => {
  // The four letters take six bytes in UTF-8, hence eight characters without padding.
  expect(encode('žluť')).toBe('xb5sdcWl');
  expect(decode(encode('žluť 🎬'))).toBe('žluť 🎬');
  expect(JSON.parse(decode(encodeObject({a: 'é'})))).toEqual({a: 'é'});
  expect(md5('')).toBe('d41d8cd98f00b204e9800998ecf8427e');
  expect([int32Hash('abc'), int32Hash('Zpráva číslo 17: nový film')]).toEqual([96354, 1366213337]);
});
