import type {KeyValueStore} from './KeyValueStore';

const memoryArea = (): Storage => {
  const items = new Map<string, string>();
  return {
    get length() {
      return items.size;
    },
    key: index => [...items.keys()][index] ?? null,
    getItem: key => items.get(key) ?? null,
    setItem: (key, value) => void items.set(key, value),
    removeItem: key => void items.delete(key),
    clear: () => items.clear(),
  };
};

// A browser that forbids storage throws already at the mention of it.
const findArea = (): Storage | undefined => {
  try {
    return typeof window === 'undefined' ? undefined : window.localStorage;
  } catch {
    return undefined;
  }
};

/** Keys of one prefix in the browser's storage; in memory where the browser offers none. */
export const browserKeyValueStore = (prefix: string, area = findArea() ?? memoryArea()): KeyValueStore => {
  const getAllKeys = (): string[] =>
    Array.from({length: area.length}, (_, index) => area.key(index) ?? '')
      .filter(key => key.startsWith(prefix))
      .map(key => key.slice(prefix.length));

  return {
    getItem: async key => area.getItem(prefix + key),
    setItem: async (key, value) => area.setItem(prefix + key, value),
    removeItem: async key => area.removeItem(prefix + key),
    getAllKeys: async () => getAllKeys(),
    multiRemove: async keys => keys.forEach(key => area.removeItem(prefix + key)),
  };
};
