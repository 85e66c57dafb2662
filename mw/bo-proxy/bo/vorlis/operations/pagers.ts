import type {Paging} from '@/mw/bo-proxy/bo/BOAdapter';
import type {PageWindow} from '../language/queryUtils';

type Pages<Item> = AsyncGenerator<Item[], Item[], undefined>;

export interface LoadedPage<Item> {
  items: Item[];
  /** How many results the server sent: mapping may drop some, or make several of one. */
  count: number;
}

export async function* pagesOf<Item>(
  {pageNumber = 0, pageSize}: Paging,
  load: (window: PageWindow) => Promise<LoadedPage<Item>>,
): Pages<Item> {
  for (let offset = Math.max(pageNumber, 0) * pageSize; ; offset += pageSize) {
    const {items, count} = await load({offset, pageSize});
    if (!count || count < pageSize) return items;
    yield items;
  }
}

/** Fills pages across seasons. Their lengths are unknown, so a later page is reached by walking from the start. */
export async function* pagesAcrossSeasons<Item>(
  {pageNumber = 0, pageSize}: Paging,
  loadSeasonIds: () => Promise<string[]>,
  load: (seasonId: string, window: PageWindow) => Promise<Item[]>,
): Pages<Item> {
  const seasonIds = await loadSeasonIds();
  let filled = 0;
  let page: Item[] = [];
  for (const seasonId of seasonIds) {
    for (let offset = 0; ;) {
      const missing = pageSize - page.length;
      const episodes = await load(seasonId, {offset, pageSize: missing});
      page = page.concat(episodes);
      if (!episodes.length || episodes.length < missing) break;
      offset += missing;
      if (filled++ >= pageNumber) yield page;
      page = [];
    }
  }
  return filled >= pageNumber ? page : [];
}
