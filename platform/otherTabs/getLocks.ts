/** Only browsers have tabs, and not all of them locks. */
export const getLocks = (): LockManager | undefined =>
  // oxlint-disable-next-line compat/compat -- callers do without
  typeof navigator === 'undefined' ? undefined : navigator.locks;
