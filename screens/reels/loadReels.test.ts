/*
 * Checks which reels loadReels gives, and in what order, for pairs of an id and a filter, against
 * a fake catalog. The last entry of a row is either the list of expected ids or, as a string, the
 * message of the expected rejection.
 */
import {expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {MediaType} from '@/foundation/domain';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {loadReels} from './loadReels';

const reel = (id: string) =>
  fake<ReelObject>({id, getType: () => MediaType.Reel, isBlocked: () => id === 'locked'});
const filter = (value: string): CMSFilter => ({
  value,
  cacheTimeInMinutes: 0,
  isPersonal: false,
  isSpecial: false,
});

it.each([
  [undefined, filter('reels'), ['a', 'b', 'c']],
  ['c', filter('reels'), ['c', 'a', 'b']],
  ['other', filter('reels'), ['a', 'b', 'c']],
  ['b', undefined, ['b']],
  ['locked', filter('reels'), ['a', 'b', 'c']],
  ['locked', undefined, []],
  ['unknown', undefined, 'none'],
  [undefined, filter('broken'), 'down'],
  [undefined, undefined, []],
])('for the id %s and the filter %j gives %j', async (id, given, ids) => {
  // Keeps the log quiet, since the row with neither an id nor a filter logs an error.
  vi.spyOn(Log, 'error').mockReturnValue();
  const catalog: object = {
    async *getContent([first]: CMSFilter[]) {
      yield [reel('locked'), reel('a'), reel('b')];
      // Comes after a page has already been delivered, so the row proves that a partial list is
      // not passed off as a result.
      if (first?.value === 'broken') throw new TypeError('down');
      // The last page is returned, not yielded, so 'c' is found only if the loader also reads the
      // value that arrives with done.
      return [reel('c')];
    },
    getReelById: (wanted: string) =>
      wanted === 'unknown' ? Promise.reject(new TypeError('none')) : Promise.resolve(reel(wanted)),
  };
  installMw({catalog});
  const reels = loadReels(id, given);
  if (typeof ids === 'string') await expect(reels).rejects.toThrow(ids);
  else expect((await reels).map(found => found.id)).toEqual(ids);
});
