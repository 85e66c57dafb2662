/** Only browsers have tabs, and not all of them locks. One that may keep nothing has them, but refuses each. */
export const getLocks = (): LockManager | undefined => {
  try {
    // Such a browser throws at the mention of its storage.
    if (typeof localStorage === 'undefined') return undefined;
    // oxlint-disable-next-line house/old-televisions-have-it -- callers do without
    return navigator.locks;
  } catch {
    return undefined;
  }
};
