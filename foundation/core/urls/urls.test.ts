/*
 * Tests how addresses are extended, read and taken apart, and the share links built from them.
 * Many cases have a query before the "#", behind it, or in several segments of the route, because
 * the helpers treat these places differently. The share links get their domain passed in, so the
 * result does not depend on the brand's configuration.
 */
import {expect, it} from 'vitest';
import {getMediaUrl, getReelUrl} from './shareUrls';
import * as urls from './addresses';

// Undefined and null are left out while an empty text stays. Behind a "#" only the text from the
// last slash decides between "?" and "&": in "#/a?p=1/b" that is "/b", which has no query yet.
// Half of a surrogate pair is replaced by U+FFFD, since encoding it would throw.
it.each([
  ['https://h/p', {a: 1, b: undefined, c: null, d: ''}, 'https://h/p?a=1&d='],
  ['https://h/p?x=1', {q: 'a&b=c#d é'}, 'https://h/p?x=1&q=a%26b%3Dc%23d%20%C3%A9'],
  ['https://h/p?', {a: true}, 'https://h/p?a=true'],
  ['https://h/p?x=1', {}, 'https://h/p?x=1'],
  // The application's own routes: the query belongs behind the "#", to the last segment.
  ['https://h/?x=1#/payment', {id: 5}, 'https://h/?x=1#/payment?id=5'],
  ['https://h/#/a?p=1/b', {q: 2}, 'https://h/#/a?p=1/b?q=2'],
  ['https://h/#/a?p=1', {q: 2}, 'https://h/#/a?p=1&q=2'],
  ['https://h/p', {code: '50%DEAL'}, 'https://h/p?code=50%25DEAL'],
  ['https://h/p', {t: '\uD83D'}, 'https://h/p?t=%EF%BF%BD'],
])('appends to %s the options %j', (url, options, expected) => {
  expect(urls.appendOptionsToUrl(url, options)).toBe(expected);
});

it('reads the part behind the "#"', () => {
  // The queries of all segments are joined before parsing, so the later `x` wins. A "+" stays a
  // plus, and a "%" without two hexadecimal digits stays as it is while its neighbours are
  // decoded.
  const cases: [address: string, path: string, query: string, parameters: Record<string, string>][] = [
    ['https://h/#/a/b?x=1', 'a/b', 'x=1', {x: '1'}],
    ['https://h/?x=1', '', '', {}],
    ['https://h/#/a?x=1&y=2/b?x=a%2Bb+c%25', 'a/b', 'x=1&y=2&x=a%2Bb+c%25', {x: 'a+b+c%', y: '2'}],
    ['https://h/#?t=100%', '', 't=100%', {t: '100%'}],
    ['https://h/#?t=100%%20W%C3%B6lfe', '', 't=100%%20W%C3%B6lfe', {t: '100% Wölfe'}],
  ];
  for (const [address, path, query, parameters] of cases) {
    expect(urls.getHashPath(address)).toBe(path);
    expect(urls.getHashQueryString(address)).toBe(query);
    expect(urls.getHashQueryParameters(address)).toEqual(parameters);
  }
});

it('takes addresses apart', () => {
  // One address with both kinds of query shows that each function reads only its own part.
  const address = 'https://h/app/?a=1&b=%C3%A9#/x?c=3/y?d=4';
  expect(urls.getQueryParameters(address)).toEqual({a: '1', b: 'é'});
  expect(urls.removeHashQueryParamsFromUrl(address)).toBe('https://h/app/?a=1&b=%C3%A9#/x/y');
  expect(urls.getBaseUrl(address)).toBe('https://h/app');
  expect(urls.trimUrlProtocol('https://a/b')).toBe('a/b');
  expect(urls.removeLeadingTrailingSlashes('//a/b/')).toBe('a/b');
  // An address without a protocol counts as remote if it starts with two slashes; other schemes do
  // not.
  expect(['https://a', '//a', 'a/b.mp3', 'file://a', 'data:x'].map(urls.isRemoteAsset)).toEqual([
    true,
    true,
    false,
    false,
    false,
  ]);
});

it('makes links that open the application at a media', () => {
  const linking = {associatedDomain: 'tv.example', associatedPath: '/app'};
  const media = {id: 'a&b', getType: () => 'Title'};
  // The "&" of the id is escaped, otherwise it would start a new parameter.
  expect(getMediaUrl(media, linking)).toBe('https://tv.example/app/#/asset?id=a%26b&type=Title');
  expect(getReelUrl({id: 'r1'}, {associatedDomain: 'tv.example'})).toBe('https://tv.example/#/reel?id=r1');
});
