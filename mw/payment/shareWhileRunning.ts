const keyOf = (args: unknown[]): string | undefined => {
  try {
    return JSON.stringify(args);
  } catch {
    // Arguments that cannot be compared are never taken for the same.
    return undefined;
  }
};

/**
 * A call whose twin is still under way joins it: what a double press asks for is done, and paid for, once.
 */
export const shareWhileRunning = <Args extends unknown[], Result>(
  run: (...args: Args) => Promise<Result>,
): ((...args: Args) => Promise<Result>) => {
  const running = new Map<string, Promise<Result>>();
  return (...args) => {
    const key = keyOf(args);
    if (key === undefined) return run(...args);
    const twin = running.get(key);
    if (twin) return twin;
    const result = run(...args).finally(() => running.delete(key));
    running.set(key, result);
    return result;
  };
};
