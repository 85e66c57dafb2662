/*
 * Checks which part of a page address survives a redirection: everything before the first "#",
 * with the page's own query, while the old route and its query go.
 */
import {expect, it} from 'vitest';
import {getRedirectionTarget} from './getRedirectionTarget';

// The first row has a second "#" inside the token, which must not leak into the target.
it.each([
  ['https://tv.example/app/#/password-reset?token=a#b', null, 'https://tv.example/app/'],
  ['https://tv.example/app/#/password-reset?token=a', 'next', 'https://tv.example/app/#/next'],
  ['https://tv.example/index.html#/password-reset', 'next', 'https://tv.example/index.html#/next'],
  ['https://tv.example/?from=mail#/password-reset', 'next', 'https://tv.example/?from=mail#/next'],
])('leads from %s to %s', (address, route, target) =>
  expect(getRedirectionTarget(address, route)).toBe(target),
);
