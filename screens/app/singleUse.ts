/** The first call goes to `first`, all later ones to the fallback. */
export function singleUse<Args extends unknown[], Result>(
  first: (...args: Args) => Result,
  fallback?: (...args: Args) => Result | undefined,
): (...args: Args) => Result | undefined {
  let isUsed = false;
  return (...args) => {
    if (isUsed) return fallback?.(...args);
    isUsed = true;
    return first(...args);
  };
}
