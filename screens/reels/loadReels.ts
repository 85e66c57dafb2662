/*
 * Gathers the reels to show, from the filter if there is one, else from the single id, and drops
 * the blocked ones at the end. A failure of the catalog reaches the caller as a rejection, while
 * having neither input is logged and gives an empty list.
 */
import {Log} from '@/foundation/core/log';
import {isReel} from '@/foundation/domain';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import {mw} from '@/mw/mw';

async function fetchAll(filter: CMSFilter): Promise<ReelObject[]> {
  const pages = mw.catalog.getContent([filter], {pageSize: 100});
  const media: MediaObject[] = [];
  // Steps by hand because for await would discard the generator's return value, which can hold the
  // last page.
  for (let isDone = false; !isDone;) {
    const {value, done = false} = await pages.next();
    media.push(...(value ?? []));
    isDone = done;
  }
  return media.filter(item => isReel(item));
}

async function load(id: string | undefined, filter: CMSFilter | undefined): Promise<ReelObject[]> {
  if (filter) {
    const reels = await fetchAll(filter);
    // With a, b and c in the filter, the id 'c' gives c, a, b; an id that isn't among them leaves
    // the order alone.
    return [...reels.filter(reel => reel.id === id), ...reels.filter(reel => reel.id !== id)];
  }
  if (id) return [await mw.catalog.getReelById(id)];
  Log.error('ReelScreen', 'There is neither a reel nor a filter to show');
  return [];
}

/** Those of the filter, the named one first. They play by themselves, so what is locked is left out. */
export const loadReels = async (
  id: string | undefined,
  filter: CMSFilter | undefined,
): Promise<ReelObject[]> => (await load(id, filter)).filter(reel => !reel.isBlocked());
