/** Random choices that are the same at every start: each key throws its own dice. */
export interface Dice {
  next(): number;
  whole(from: number, to: number): number;
  chance(of: number): boolean;
  one<T>(list: readonly T[]): T;
  some<T>(list: readonly T[], count: number): T[];
}

const hash = (text: string) => {
  let value = 2166136261;
  for (let index = 0; index < text.length; index++) {
    value = Math.imul(value ^ text.charCodeAt(index), 16777619);
  }
  // The shift makes the result an unsigned 32-bit number.
  return value >>> 0;
};

export const dice = (key: string | number): Dice => {
  // Each call holds its own state, so the order of throws matters: an extra throw changes all
  // later ones.
  let state = typeof key === 'number' ? key : hash(key);
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let value = Math.imul(state ^ (state >>> 15), 1 | state);
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value;
    // Dividing by 2 to the power of 32 gives a number from 0 up to, but never reaching, 1.
    return ((value ^ (value >>> 14)) >>> 0) / 4294967296;
  };
  const one = <T>(list: readonly T[]): T => {
    const found = list[Math.floor(next() * list.length)];
    if (found === undefined) {
      throw new Error(`Nothing to choose from for ${key}`);
    }
    return found;
  };
  return {
    next,
    one,
    // Both ends can come up: whole(1, 6) gives 1 to 6.
    whole: (from, to) => from + Math.floor(next() * (to - from + 1)),
    chance: of => next() < of,
    some: (list, count) => {
      // Drawing from a copy spares the caller's list and never takes the same place twice.
      const rest = [...list];
      return Array.from({length: Math.min(count, list.length)}, () =>
        rest.splice(Math.floor(next() * rest.length), 1),
      ).flat();
    },
  };
};
