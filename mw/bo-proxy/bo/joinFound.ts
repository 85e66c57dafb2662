/** What the lists hold, one after the other. One that fails is passed over, unless nothing is left to show. */
export async function joinFound<T>(lists: readonly Promise<T[]>[]): Promise<T[]> {
  const settled = await Promise.allSettled(lists);
  const found = settled.flatMap(list => (list.status === 'fulfilled' ? list.value : []));
  const failure = settled.find(list => list.status === 'rejected');
  if (failure && found.length === 0) throw failure.reason;
  return found;
}
