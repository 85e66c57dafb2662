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

/** After a failure `next` asks for the same page again. */
export type LastingPages<T> = PageIterator<T> & {readonly canGoOn?: true};

/** For what can be read from any page on, counted from 0. */
export const createLastingPages = <T>(
  openAt: (pageNumber: number) => PageIterator<T>,
  firstPage = 0,
): LastingPages<T> => {
  let pageNumber = firstPage;
  let pages: PageIterator<T> | undefined;
  return {
    canGoOn: true,
    next: async () => {
      pages ??= openAt(pageNumber);
      try {
        const page = await pages.next();
        pageNumber += 1;
        return page;
      } catch (error) {
        pages = undefined;
        throw error;
      }
    },
  };
};
