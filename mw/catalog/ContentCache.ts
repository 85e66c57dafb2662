/*
 * Hands out the contents of rows and grids page by page, from memory where the first filter allows
 * caching and otherwise from their sources. A request looks for an entry under a key made of its
 * filters and options; without a usable one, the pages come from the back office, the customer's
 * lists or the system and are stored on their way to the caller. An iterator that runs out of
 * stored items goes on at the source under the same key. The last page can arrive together with
 * `done: true`, so a consumer has to use that value too.
 */
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {ConsentSlug, ContentQueryFlags, RecommendationsSource, SortingOrder} from '@/foundation/domain';
import type {ContentQuery, PageIterator} from '@/mw/bo-proxy/bo/BOAdapter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {OwnedSource} from '@/mw/bo-proxy/bo/OwnedSource';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {SpecialFilter, type CMSFilter} from '@/mw/cms/model/CMSFilter';
import {mw} from '@/mw/mw';
import type {SwimlanePlace} from '@/mw/recommendations/RecommendationsEngine';

const TAG = 'ContentCache';

export interface ContentOptions extends ContentQuery {
  /** The viewer's own filter, such as "not seen yet". */
  filter?: string | undefined;
  swimlaneLimits?: SwimlanePlace | undefined;
  osSdkParameters?: unknown;
}

interface ContentCacheEntry {
  /** The items from position `offset` on. */
  media: MediaObject[];
  /** No further page exists. */
  done: boolean;
  /**
   * Position of the first stored item in the whole list, above zero when the entry began with a
   * later page.
   */
  offset: number;
  /** How many items were asked for. */
  limit: number;
  /**
   * Storing a page renews this for the whole entry.
   */
  retrieved: Date;
  contentQueryFlags: ContentQueryFlags;
}

const valuesOf = (filters: readonly CMSFilter[]): string => filters.map(({value}) => value).join('|');

/**
 * Pages count from zero; a missing or negative number means the first one.
 */
const firstPageOf = ({pageNumber = 0}: ContentOptions): number => Math.max(pageNumber, 0);

/**
 * The first filter decides for the others too; without filters nothing is cached.
 */
const cacheTimeOf = ([first]: readonly CMSFilter[]): number => first?.cacheTimeInMinutes ?? 0;

const flagsOf = ({contentQueryFlags}: ContentOptions) => contentQueryFlags ?? ContentQueryFlags.None;

/**
 * Page number, page size and flags stay out of the key: entries work with item positions, so
 * requests with different page sizes can share one, and `findContent` compares the flags itself.
 * The filter values come first, which `removeSpecialContent` relies on.
 */
const toKey = (
  filters: readonly CMSFilter[],
  {filter, sorting, filterParameters}: ContentOptions,
): string => {
  const order = sorting?.ascending ? SortingOrder.ascending : SortingOrder.descending;
  const sorted = sorting ? `${sorting.type}.${order}` : '';
  // They narrow the list, to a range of days for instance.
  const parameters = Object.entries(filterParameters ?? {});
  return [valuesOf(filters), filters[0]?.isPersonal, filters[0]?.isSpecial, filter, sorted, ...parameters]
    .map(String)
    .join('-');
};

type Pages = AsyncGenerator<MediaObject[], MediaObject[], undefined>;

/** Ends with its first page; after a failure it can be asked again. */
const singlePage = (load: () => Promise<MediaObject[]>): PageIterator => ({
  next: async () => ({value: await load(), done: true}),
});

/** A page shorter than the others ends a list. */
async function* pagesOf(read: () => Promise<readonly MediaObject[]> | undefined, pageSize: number): Pages {
  // Read once, when the first page is asked for; a missing list counts as an empty one.
  const media = (await read()) ?? [];
  for (let start = 0; ; start += pageSize) {
    const page = media.slice(start, start + pageSize);
    // With 45 items and a page size of 20 the pages hold 20, 20 and 5 items; with 40 items an
    // empty third page ends the list. The page size must be above zero, or no page would ever be
    // shorter.
    if (page.length < pageSize) return page;
    yield page;
  }
}

/** For sources that always begin with their first page. */
async function* skipPages(source: PageIterator, count: number): Pages {
  for (let pageNumber = 0; ; pageNumber += 1) {
    const {value, done} = await source.next();
    const isWanted = pageNumber >= count;
    // With a count of 2, pages 0 and 1 are read and dropped. A source that ends on one of them has
    // nothing at the wanted place, hence the empty last page.
    if (done) return isWanted ? value : [];
    if (isWanted) yield value;
  }
}

/** The contents of rows and grids, kept for as long as their filters allow. */
export class ContentCache {
  private entries = new Map<string, ContentCacheEntry>();

  getContent(filters: CMSFilter[], options: ContentOptions): PageIterator {
    return this.findContent(filters, options) ?? this.fetchContent(filters, options);
  }

  /** Null when the content is to be fetched. */
  findContent(filters: CMSFilter[], options: ContentOptions): PageIterator | null {
    const cacheTime = cacheTimeOf(filters);
    if (cacheTime <= 0) {
      Log.debug(TAG, 'Caching content of', valuesOf(filters), 'was disabled');
      return null;
    }
    const key = toKey(filters, options);
    const entry = this.entries.get(key);
    if (!entry) return null;
    const isOutdated = DateUtils.getAge(entry.retrieved.getTime()) > cacheTime * DateUtils.msInMin;
    const flags = flagsOf(options);
    // An entry fetched with more flags than are asked for will do, one with fewer will not.
    const lacksFlags = (entry.contentQueryFlags & flags) !== flags;
    if (isOutdated || lacksFlags || !this.holdsPage(entry, options)) {
      // Without this, newly fetched pages would be mixed with the outdated ones, and storing them
      // would make the whole entry look fresh.
      this.entries.delete(key);
      return null;
    }
    return this.servePages(entry, filters, options);
  }

  /**
   * Fewer items than were asked for mean that the content has ended: then the entry answers any page behind it. Who goes
   * on where it breaks off adds to it.
   */
  private holdsPage({media, offset, limit}: ContentCacheEntry, options: ContentOptions): boolean {
    const start = firstPageOf(options) * options.pageSize;
    if (start < offset) return false;
    const end = offset + media.length;
    // With 40 items from offset 0, a limit of 40 and 20 items a page: page 1 ends at 40 and is
    // there, page 2 starts at 40 and continues the entry, page 3 starts at 60 and would leave a
    // gap, so it is refused.
    return start + options.pageSize <= end || start === end || media.length < limit;
  }

  private async *servePages(entry: ContentCacheEntry, filters: CMSFilter[], options: ContentOptions): Pages {
    const {pageSize} = options;
    for (let pageNumber = firstPageOf(options); ; pageNumber += 1) {
      // Translates a position in the list into one in the entry: with an offset of 20, page 2 of
      // 20 items begins at index 20.
      const start = pageNumber * pageSize - entry.offset;
      const page = entry.media.slice(start, start + pageSize);
      if (page.length < pageSize) {
        if (entry.done) return page;
        // The source takes over at the first page that memory cannot fill. `yield*` passes its
        // pages on and gives back its last one, which ends this iterator as well.
        const rest = {...options, pageNumber};
        return yield* this.storePages(this.requestContent(filters, rest), toKey(filters, rest), rest);
      }
      yield page;
    }
  }

  fetchContent(filters: CMSFilter[], options: ContentOptions): PageIterator {
    const source = this.requestContent(filters, options);
    return cacheTimeOf(filters) > 0 ? this.storePages(source, toKey(filters, options), options) : source;
  }

  private async *storePages(source: PageIterator, key: string, options: ContentOptions): Pages {
    // Runs at the first `next()`, not when the iterator is created, and remembers the map of that
    // moment for the comparison below.
    const {entries} = this;
    for (let pageNumber = firstPageOf(options); ; pageNumber += 1) {
      try {
        const {value, done = false} = await source.next();
        const page = value ?? [];
        // What was asked for before the cache was emptied may be another profile's, or in another language.
        if (entries === this.entries) this.storePage(key, page, done, {...options, pageNumber});
        if (done) return page;
        yield page;
      } catch (error) {
        Log.debug(TAG, 'Failed to fetch items for content', error);
        // A generator that has thrown is finished, so another attempt needs a new iterator. Pages
        // stored before the failure stay.
        throw error;
      }
    }
  }

  /** A page takes the places of what was there: rows with one filter load side by side. */
  private storePage(key: string, page: MediaObject[], done: boolean, options: ContentOptions): void {
    const {pageSize} = options;
    const at = pageSize * firstPageOf(options);
    // Somebody may buy the first film at any moment: an empty row is asked for again.
    if (at === 0 && !page.length) return;
    const entry = this.entries.get(key);
    const flags = flagsOf(options);
    const retrieved = new Date();
    // An entry dropped meanwhile has left no place for the pages behind its first.
    if (!entry || at < entry.offset || at > entry.offset + entry.limit) {
      // A copy, because later pages are spliced into this array while the caller may still hold
      // the page.
      const media = [...page];
      this.entries.set(key, {media, done, offset: at, limit: pageSize, retrieved, contentQueryFlags: flags});
      return;
    }
    const position = at - entry.offset;
    // With an offset of 0, page 1 of 20 items replaces the places 20 to 39. The last page also
    // removes what lay behind it, since the list may have become shorter.
    entry.media.splice(position, done ? Infinity : pageSize, ...page);
    entry.done = done;
    // Counts places asked for, not items received; `holdsPage` compares the two to see whether the
    // content has ended.
    entry.limit = Math.max(entry.limit, position + pageSize);
    entry.retrieved = retrieved;
    // One page fetched without a flag takes that flag from the entry, as some of its items may now
    // lack the data.
    entry.contentQueryFlags &= flags;
  }

  /**
   * Compares the beginning of the key, so lists that combine this value, in first place, with
   * other filters go too.
   */
  removeSpecialContent(value: string): void {
    Log.debug(TAG, 'Trying to remove special cache content', value);
    for (const key of this.entries.keys()) {
      if (!key.startsWith(value)) continue;
      Log.debug(TAG, 'Removing cache content', key);
      this.entries.delete(key);
    }
  }

  clear(): void {
    // A new map instead of emptying the old one: `storePages` recognises by the difference that an
    // iterator still under way must not store its pages.
    this.entries = new Map();
  }

  // Sources

  requestContent(filters: CMSFilter[], options: ContentOptions): PageIterator {
    Log.debug(TAG, 'Requesting content for filters', valuesOf(filters));
    const [filter] = filters;
    // A special filter has its own source only when it stands alone; in a combination the back
    // office receives all the filters.
    if (!filter?.isSpecial || filters.length > 1) return boProxy.bo.getContent(filters, options);
    const pages = this.requestSpecialContent(filter.value, options);
    const first = firstPageOf(options);
    return first ? skipPages(pages, first) : pages;
  }

  private requestSpecialContent(value: string, options: ContentOptions): PageIterator {
    const {pageSize, swimlaneLimits, osSdkParameters} = options;
    switch (value) {
      case SpecialFilter.EPGRecommendations:
        return this.getRecommendations(pageSize, [RecommendationsSource.Epg]);
      case SpecialFilter.VODRecommendations:
        return this.getRecommendations(pageSize, [RecommendationsSource.Vod]);
      case SpecialFilter.RecommendationsForWatchedMovie:
        return this.getRecommendations(pageSize, [RecommendationsSource.WatchedMovies], swimlaneLimits);
      case SpecialFilter.RecommendationsForWatchedGenre:
        return this.getRecommendations(pageSize, [RecommendationsSource.WatchedGenre], swimlaneLimits);
      case SpecialFilter.WatchList:
        return this.getWatchList(pageSize);
      case SpecialFilter.ContinueWatching:
        return this.getContinueWatching(pageSize);
      case SpecialFilter.RentedAssets:
        return this.getOwned(pageSize, OwnedSource.Rented);
      case SpecialFilter.BoughtAssets:
        return this.getOwned(pageSize, OwnedSource.Bought);
      case SpecialFilter.BoughtAndRentedAssets:
        return this.getOwned(pageSize, OwnedSource.All);
      case SpecialFilter.OsSdk:
        return this.getOsSdkTitles(osSdkParameters);
      default:
        // Fails when a page is asked for, like a failed load, and not already when the iterator is
        // created.
        return singlePage(async () => {
          throw new globalThis.Error(`Special filter ${value} not supported!`);
        });
    }
  }

  /** Nothing for a customer who has refused recommendations. */
  getRecommendations(
    pageSize: number,
    sources: RecommendationsSource[],
    swimlaneLimits?: SwimlanePlace,
  ): PageIterator {
    return singlePage(async () => {
      const consents = await mw.customer.getConsents();
      const consent = consents.find(({name}) => name === ConsentSlug.ConsentRecommendations);
      // Only an explicit refusal counts: without an entry for this consent the recommendations are
      // fetched.
      if (consent && !consent.accepted) return [];
      Log.debug(TAG, 'Getting', pageSize, 'recommendations of type', sources);
      return boProxy.bo.getRecommendations({offset: 0, pageSize, sources, swimlaneLimits});
    });
  }

  getContinueWatching(pageSize: number): PageIterator {
    return pagesOf(() => mw.customer.currentProfile?.awaitContinueWatchingList(), pageSize);
  }

  getWatchList(pageSize: number): PageIterator {
    return pagesOf(() => mw.customer.currentProfile?.awaitWatchList(), pageSize);
  }

  getOwned(pageSize: number, source: OwnedSource): PageIterator {
    return boProxy.bo.getOwned({pageSize, source});
  }

  getOsSdkTitles(parameters: unknown): PageIterator {
    return singlePage(() => mw.system.getOsSdkTitles(parameters));
  }
}
