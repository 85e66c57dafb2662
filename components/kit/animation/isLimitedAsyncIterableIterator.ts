/** A data fetcher that cuts its content at a limit and offers an action to see the rest. */
export type LimitedFetcher<Action = unknown> = {
  isLimited: () => boolean;
  getAction: () => Action;
  alwaysShowAction: boolean;
};

export const isLimitedAsyncIterableIterator = <Fetcher extends object, Action = unknown>(
  fetcher: Fetcher,
): fetcher is Fetcher & LimitedFetcher<Action> =>
  'isLimited' in fetcher && typeof fetcher.isLimited === 'function' && 'getAction' in fetcher;
