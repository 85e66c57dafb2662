/**
 * Shared constants and tiny functions without side effects, to be passed as callbacks or defaults;
 * only the counters keep state.
 */
export const identity = <T>(value: T): T => value;
export const doNothing = (): void => {};
export const doNothingAsync = async (): Promise<void> => {};
export const returnTrue = (): true => true;
export const returnFalse = (): false => false;
export const returnNull = (): null => null;
export const isUndefined = (value: unknown): value is undefined => value === undefined;

/** For `filter`: present, and not false, 0 or an empty text. */
export const isTruthy = <T>(value: T | null | undefined | false | 0 | 0n | ''): value is T => Boolean(value);

/**
 * Frozen, since all users share this one object.
 */
export const emptyObject: Readonly<Record<string, never>> = Object.freeze({});
export const zeroSize: Readonly<{width: number; height: number}> = Object.freeze({width: 0, height: 0});

/** The stored form of a flag. */
export const booleanToString = (flag: boolean): string => (flag ? 'true' : 'false');
/**
 * Only the exact text "true" counts; "TRUE", null and a missing value give false.
 */
export const stringToBoolean = (text: string | null | undefined): boolean => text === 'true';

/** Successive whole numbers. */
export const makeCounter = (start = 0): (() => number) => {
  // Each counter has its own `next`; `makeCounter(1)` gives 1, then 2.
  let next = start;
  return () => next++;
};

/**
 * An empty list gives 0.
 */
export const sum = (numbers: readonly number[]): number =>
  numbers.reduce((total, number) => total + number, 0);
