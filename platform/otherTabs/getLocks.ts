/** Only browsers have tabs, and not all of them locks. */
export const getLocks = (): LockManager | undefined =>
  // oxlint-disable-next-line house/old-televisions-have-it -- callers do without
  typeof navigator === 'undefined' ? undefined : navigator.locks;
