/*
 * Loads a list in pages and tells its listeners about each change. Requests for the next page and
 * for a range both end in load, which fetches the pages, files them by offset and rebuilds the
 * public list from them. A page that comes back short, or a failure, sets hasMoreData to false,
 * and from then on load does nothing until the list is cleared. Clearing and releasing also
 * dispose the requests under way, so that late answers do not get into the new list.
 */
import {disposable} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {range} from '@/foundation/utils';

const TAG = 'Pager';

export enum PagerEvent {
  /** With true while the list is still empty. */
  loadingStarted = 'loadingStarted',
  dataChanged = 'dataChanged',
  errorOccurred = 'errorOccurred',
}

export enum PagerDataChangeType {
  added = 'added',
  removed = 'removed',
}

export interface PagerDataChange<Item> {
  /** The whole list after the change. */
  data: readonly Item[];
  /**
   * Turns false after a short answer, a failure or a release.
   */
  hasMoreData: boolean;
  changeType: PagerDataChangeType;
  /**
   * An index in the list, not the offset asked for; the two differ when there is a gap between
   * pages.
   */
  changedItemsStartIndex: number;
  /**
   * May be 0, as when an empty page shows the end of the list.
   */
  numChangedItems: number;
}

interface PagerEvents<Item> {
  [PagerEvent.loadingStarted]: boolean;
  [PagerEvent.dataChanged]: PagerDataChange<Item>;
  [PagerEvent.errorOccurred]: unknown;
}

/**
 * An answer with fewer items than the limit is taken for the end of the data.
 */
type PageRequestHandler<Item> = (offset: number, limit: number) => Promise<readonly Item[]>;

/** A list that grows by a page whenever its screen asks for more. */
export class Pager<Item> extends EventEmitter<PagerEvents<Item>> {
  public data: readonly Item[] = [];
  public hasMoreData = true;
  /** By the offset at which they were asked for: answers that overtake each other still find their place. */
  private readonly pages = new Map<number, readonly Item[]>();
  /**
   * Kept so that release can dispose what is still under way.
   */
  private readonly openRequests = new Set<{dispose: () => void}>();
  /**
   * Only requests for the next page are shared this way; ranges run beside them.
   */
  private pendingRequest: Promise<void> | undefined;

  public constructor(
    private readonly requestHandler: PageRequestHandler<Item>,
    private readonly pageSize: number,
  ) {
    super();
  }

  public requestNextPage(): Promise<void> {
    if (this.pendingRequest) {
      Log.debug(TAG, 'Fetching data in progress, returning pending promise...');
      return this.pendingRequest;
    }
    const request = this.loadNextPage().finally(() => {
      // A request from before a clear may settle late and must not wipe out the newer one that has
      // taken its place.
      if (this.pendingRequest === request) this.pendingRequest = undefined;
    });
    this.pendingRequest = request;
    return request;
  }

  /** Asks at the same time for all pages that are missing up to the index `end`, which is not among them. */
  public async requestRange(start: number, end: number): Promise<void> {
    Log.debug(TAG, `Getting items between indices ${start} and ${end}`);
    // Skips what is loaded already. With pages of 20, one page loaded and the range 30 to 50, this
    // gives page 1, and the count below is 3 - 1 = 2.
    const first = Math.floor(Math.max(this.nextOffset, start) / this.pageSize);
    // Zero when the range is loaded already; load then asks for nothing, but still reports a
    // change of 0 items.
    const count = Math.max(0, Math.ceil(end / this.pageSize) - first);
    if (this.hasMoreData)
      for (const page of range(count, first)) Log.debug(TAG, `Requesting items for page ${page}`);
    await this.load(first * this.pageSize, count, `for ${count} pages`);
  }

  /** Starts the list anew; its listeners stay. */
  public override clear(): void {
    // Must be read before the release empties the list.
    const numChangedItems = this.data.length;
    this.release();
    // Set before the report, so that listeners see a list that can be loaded again.
    this.hasMoreData = true;
    this.reportChange(PagerDataChangeType.removed, 0, numChangedItems);
  }

  /** Ends the list: it loads nothing until it is cleared. */
  public release(): void {
    this.pages.clear();
    this.data = [];
    this.hasMoreData = false;
    // Otherwise a request made after a clear would get the promise of the old list.
    this.pendingRequest = undefined;
    for (const request of this.openRequests) request.dispose();
    Log.debug(TAG, `Disposed ${this.openRequests.size} requests`);
    this.openRequests.clear();
  }

  private get nextOffset(): number {
    // The furthest end of a page, not the length of the list: 20 items each at offsets 0 and 40
    // give 60, though the list has 40. The 0 covers the case without pages.
    return Math.max(0, ...Array.from(this.pages, ([offset, items]) => offset + items.length));
  }

  private async loadNextPage(): Promise<void> {
    const place = `starting from index ${this.data.length}`;
    Log.debug(TAG, `Getting ${this.pageSize} items ${place}`);
    await this.load(this.nextOffset, 1, place);
  }

  private async load(offset: number, pagesCount: number, place: string): Promise<void> {
    if (!this.hasMoreData) {
      Log.debug(TAG, 'There are no more items available - ignoring request');
      return;
    }
    this.notify(PagerEvent.loadingStarted, this.data.length === 0);
    const offsets = range(pagesCount).map(page => offset + page * this.pageSize);
    const pages = await this.requestPages(offsets);

    const count = pages.flat().length;
    // With pages of 20, three pages must bring 60 items; 50 mean that the end is reached. A full
    // last page leaves this true, and the empty page after it ends the list.
    this.hasMoreData = count >= this.pageSize * pagesCount;
    Log.debug(
      TAG,
      `Got ${count} items ${place}${this.hasMoreData ? '' : ' - there are no more items available'}`,
    );
    offsets.forEach((start, index) => this.pages.set(start, pages[index] ?? []));
    // Builds a new array, so lists handed out earlier stay as they were.
    this.data = this.getItemsBefore(Infinity);
    this.reportChange(PagerDataChangeType.added, this.getItemsBefore(offset).length, count);
  }

  private async requestPages(offsets: readonly number[]): Promise<(readonly Item[])[]> {
    try {
      // One failure rejects the whole batch, and the pages that did arrive are not stored either.
      return await Promise.all(offsets.map(offset => this.requestPage(offset)));
    } catch (failure) {
      Log.error(TAG, 'Failed to get the requested items - got error', failure);
      // Set before the event, so that listeners already find the list closed to further loading.
      this.hasMoreData = false;
      this.notify(PagerEvent.errorOccurred, failure);
      throw failure;
    }
  }

  private async requestPage(offset: number): Promise<readonly Item[]> {
    const request = disposable(this.requestHandler);
    this.openRequests.add(request);
    try {
      return await request(offset, this.pageSize);
    } finally {
      this.openRequests.delete(request);
    }
  }

  private getItemsBefore(end: number): Item[] {
    // The map is in the order of arrival, so the pages have to be sorted by offset, as numbers.
    return Array.from(this.pages)
      .filter(([offset]) => offset < end)
      .sort(([one], [other]) => one - other)
      .flatMap(([, items]) => items);
  }

  private reportChange(
    changeType: PagerDataChangeType,
    changedItemsStartIndex: number,
    numChangedItems: number,
  ): void {
    const {data, hasMoreData} = this;
    const change = {data, hasMoreData, changeType, changedItemsStartIndex, numChangedItems};
    this.notify(PagerEvent.dataChanged, change satisfies PagerDataChange<Item>);
  }
}
