/*
 * Checks both pagers by draining them into one string per page, including the last page, which the
 * generator returns instead of yielding.
 */
import {expect, it} from 'vitest';
import {pagesAcrossSeasons, pagesOf} from './pagers';

async function collect(pages: AsyncIterator<string[], string[]>): Promise<string[]> {
  const {value, done} = await pages.next();
  return done ? [value.join('')] : [value.join(''), ...(await collect(pages))];
}

it.each([
  [0, ['abcde', 'fghij', 'kl']],
  [1, ['fghij', 'kl']],
  [2, ['kl']],
  [3, ['']],
])('fills pages across seasons from page %i on', async (pageNumber, pages) => {
  const seasons = async () => ['abcd', '', 'efghijkl'];
  const paged = pagesAcrossSeasons({pageNumber, pageSize: 5}, seasons, async (season, {offset, pageSize}) =>
    [...season].slice(offset, offset + pageSize),
  );
  expect(await collect(paged)).toEqual(pages);
});

// The window 'a-' maps to one item but counts two, so paging must go on. The full page 'cd' is
// followed by an empty one, and page -1 starts at offset 0.
it('goes by what the server counted, not by what could be mapped', async () => {
  const paged = pagesOf({pageNumber: -1, pageSize: 2}, async ({offset}) => {
    const results = [...'a-cd'].slice(offset, offset + 2);
    return {items: results.filter(result => result !== '-'), count: results.length};
  });
  expect(await collect(paged)).toEqual(['a', 'cd', '']);
});
