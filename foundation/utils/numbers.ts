/** `n` itself below the modulus, else the remainder, rounded down to a multiple of the step. */
export const alignedModulo = (n: number, modulus?: number, step?: number): number => {
  if (modulus === undefined || n < modulus) return n;
  const remainder = n % modulus;
  return step && step !== 1 ? remainder - (remainder % step) : remainder;
};

export const calculateNumberOfDigits = (n: number): number => String(Math.abs(n)).length;

/** Rounds up, unless the fraction is a mere error of calculation. */
export const ceilWithEpsilon = (x: number, epsilon = 0.001): number => {
  const floor = Math.floor(x);
  return x - floor < epsilon ? floor : Math.ceil(x);
};

type RangeMode = 'inclusive' | 'exclusive';

export const isInRange = (
  x: number,
  [low, high]: readonly [number, number],
  [lowMode, highMode]: readonly [RangeMode, RangeMode] = ['inclusive', 'inclusive'],
): boolean =>
  (lowMode === 'inclusive' ? x >= low : x > low) && (highMode === 'inclusive' ? x <= high : x < high);

/** The remainder with the sign of `m`: from 0 up to `m`, also for negative numbers. */
export const modulo = (n: number, m: number): number => ((n % m) + m) % m;

export const randomBetween = (a: number, b: number): number => a + Math.random() * (b - a);

/** A value that is absent or no number gives the minimum. */
export const withinBoundaries = (minimum: number, maximum: number, x = NaN): number =>
  Number.isNaN(x) ? minimum : Math.min(Math.max(x, minimum), maximum);
