import {expect, it} from 'vitest';
import {fragment, initialization} from '@/operator/streams/loops';
import {FragmentCheck} from './brokenFragments';

const film = fragment('film-720', 100);
const sound = fragment('tone-en', 7);
const text = (words: string) => Buffer.from(words);

const isBroken = (check: FragmentCheck, data: Buffer, isHeader = false) =>
  check.isBroken('video', new Uint8Array(data).buffer, isHeader);

it.each<[string, Buffer, boolean]>([
  ['a fragment', film, false],
  ['two fragments in one', Buffer.concat([sound, sound]), false],
  ['half a fragment', film.subarray(0, film.length / 2), true],
  ['a fragment without its last byte', sound.subarray(0, -1), true],
  ['a fragment with a part of the next', Buffer.concat([sound, sound.subarray(0, 5)]), true],
  ['a box of 64 bits', text('\0\0\0\x01mdat\0\0\0\0\0\0\0\x12ab'), false],
  ['a box of 64 bits without a size', text('\0\0\0\x01mdat\0\0\0\0\0\0\0\0ab'), true],
  ['a box up to the end', text('\0\0\0\0mdat1234'), false],
  ['something encrypted', text('\x8f\x03?!…'), false],
  ['nothing', text(''), false],
  ['a page', text('\n<!doctype html><title>Sign in</title>'), true],
])('knows after a whole fragment whether %s is broken', (_, data, isIt) => {
  const check = new FragmentCheck();
  isBroken(check, film);
  expect(isBroken(check, data)).toBe(isIt);
});

it('takes fragments that all end elsewhere than their boxes for whole', () => {
  const check = new FragmentCheck();
  expect(isBroken(check, initialization('film-720'), true)).toBe(false);
  for (const end of [-1, -5, -1]) expect(isBroken(check, film.subarray(0, end))).toBe(false);
});
