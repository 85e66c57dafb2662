let last: Promise<unknown> = Promise.resolve();

/** Runs such work one after the other, in all tabs. Without the browser's locks, in this one. */
export const alone = <T>(work: () => Promise<T>): Promise<T> => {
  const locks = typeof navigator === 'undefined' ? undefined : navigator.locks;
  if (locks) return locks.request('television', work) as Promise<T>;
  const result = last.then(work, work);
  last = result;
  return result;
};
