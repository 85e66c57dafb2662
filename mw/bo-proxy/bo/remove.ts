import {Error, ErrorType} from '@/foundation/core/errors';

const isGone = (error: unknown): boolean => error instanceof Error && error.type === ErrorType.HttpNotFound;

/** For a removal that fails: what is no longer there has been removed, maybe by the very request whose answer was lost. */
export function unlessGone(error: unknown): undefined {
  if (!isGone(error)) throw error;
}

/** Each by itself: one that fails keeps no other from going. Fails with the first failure. */
export async function removeEach<Item>(
  items: Iterable<Item>,
  remove: (item: Item) => Promise<unknown>,
): Promise<void> {
  const removals = await Promise.allSettled([...items].map(item => remove(item).catch(unlessGone)));
  const failure = removals.find(removal => removal.status === 'rejected');
  if (failure) throw failure.reason;
}

/** All with one request. Where one is gone already the server may have left the others: then each goes by itself. */
export async function removeAll<Item>(
  items: readonly Item[],
  remove: (items: readonly Item[]) => Promise<unknown>,
): Promise<void> {
  try {
    await remove(items);
  } catch (error) {
    unlessGone(error);
    if (items.length > 1) await removeEach(items, item => remove([item]));
  }
}
