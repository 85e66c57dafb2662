import {isLimitedAsyncIterableIterator} from '@/components/kit/animation/isLimitedAsyncIterableIterator';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import type {DataFetcher} from './DataFetcher';
import type {HeaderAction} from './HeaderAction';

/** Keeps all that its fetcher has handed out and fetches on when more is asked for. It never starts again. */
export class DataSource<Item> {
  public readonly items: Item[] = [];
  public finished = false;
  /** It has ended before its time: it may go on, or another source over the same content may bring more. */
  public failed = false;
  public readonly failures = new EventEmitter<{failed: void}>();
  /** When its first page was asked for. */
  public startedAt = Infinity;
  public limited = false;
  public action: HeaderAction | undefined;
  private running = 0;
  /** The latest page fetch. Each waits for the one before, so that the pages keep their order. */
  private currentPromise: Promise<void> = Promise.resolve();

  public constructor(
    public readonly dataFetcher: DataFetcher<Item>,
    public tag = 'DataSource',
  ) {}

  public isFinished = (): boolean => this.finished;
  public isFetching = (): boolean => this.fetching;
  public isLimited = (): boolean => this.limited;
  public getAction = (): HeaderAction | undefined => this.action;
  public getDataLength = (): number => this.items.length;
  public getLastItemIndex = (): number => this.items.length - 1;

  public get fetching(): boolean {
    return this.running > 0;
  }

  public setTag(tag: string): void {
    this.tag = tag;
  }

  /** Looks only at what has been fetched. */
  public findItemIndex(predicate: (item: Item) => boolean): number {
    return this.items.findIndex(item => predicate(item));
  }

  public getItemFromCache(index: number): Item | undefined {
    const item = this.items[index];
    Log.debug(this.tag, 'getItemFromCache', index, item);
    return item;
  }

  public async getItemForIndex(index: number): Promise<Item | undefined> {
    await this.fetchUpTo(index);
    return this.getItemFromCache(index);
  }

  /** The items at the ascending indexes, up to the end of the source. */
  public async getItems(indexes: readonly number[]): Promise<Item[]> {
    await this.fetchUpTo(indexes.at(-1) ?? -1);
    return indexes.filter(index => index < this.items.length).map(index => this.items[index] as Item);
  }

  public async getNextPage(): Promise<readonly Item[]> {
    await this.fetchNextPage();
    return this.items;
  }

  /** Never rejects: a failure ends the source, and `failed` tells whether it is worth asking again. */
  public fetchNextPage(): Promise<void> {
    this.running += 1;
    this.startedAt = Math.min(this.startedAt, Date.now());
    this.currentPromise = this.currentPromise.then(() => this.readPage());
    return this.currentPromise;
  }

  /** After a failure: asks for the missing page again, where its fetcher can. */
  public goOn(): Promise<void> {
    this.finished = false;
    this.failed = false;
    return this.fetchNextPage();
  }

  /** Lists that wait at the same time share the fetches. */
  private async fetchUpTo(index: number): Promise<void> {
    while (!this.finished && index >= this.items.length)
      // oxlint-disable-next-line no-await-in-loop -- how far a page reaches is known when it has come
      await (this.fetching ? this.currentPromise : this.fetchNextPage());
  }

  private async readPage(): Promise<void> {
    try {
      if (!this.finished) await this.appendPage();
    } catch (error) {
      Log.error(this.tag, 'Error fetching next page: ', error);
      this.finished = true;
      this.failed = isPassingError(error);
      this.limited = false;
      this.action = undefined;
      if (this.failed) this.failures.notify('failed');
    }
    this.running -= 1;
  }

  private async appendPage(): Promise<void> {
    const {dataFetcher} = this;
    Log.debug(this.tag, 'Fetching next page');
    const page = await dataFetcher.next();
    Log.debug(this.tag, 'Next page results', page);
    for (const item of page.value ?? []) this.items.push(item);
    this.finished = Boolean(page.done);
    if (!isLimitedAsyncIterableIterator<DataFetcher<Item>, HeaderAction>(dataFetcher)) return;
    this.limited = dataFetcher.isLimited();
    if (this.limited || dataFetcher.alwaysShowAction) this.action = dataFetcher.getAction();
  }
}
