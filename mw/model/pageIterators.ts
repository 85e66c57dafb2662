import type {PageIterator} from '@/mw/bo-proxy/bo/BOAdapter';

/** One page, the last one. */
// oxlint-disable-next-line require-yield -- only pages that others follow are yielded
export const createAsyncIteratorFromPromise = async function* <T>(
  items: PromiseLike<T[]> | T[],
): AsyncGenerator<never, T[], undefined> {
  return items;
};

export const createAsyncIteratorFromArray = <T>(items: T[]): PageIterator<T> =>
  createAsyncIteratorFromPromise(items);

export const createEmptyAsyncIterator = <T>(): PageIterator<T> => createAsyncIteratorFromArray<T>([]);
