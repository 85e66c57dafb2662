/** Tells the pages of a list from a single item. */
export const isAsyncIterator = (value: unknown): value is AsyncIterator<unknown> =>
  typeof value === 'object' && value !== null && 'next' in value && typeof value.next === 'function';

/** All items of all pages. The last page may come together with `done`, where a loop over the pages would lose it. */
export const fetchWholeGeneratorContent = async <T>(
  pages: AsyncIterator<T[], T[] | undefined | void>,
): Promise<T[]> => {
  const items: T[] = [];
  for (;;) {
    const {value, done} = await pages.next();
    for (const item of value ?? []) items.push(item);
    if (done) return items;
  }
};
