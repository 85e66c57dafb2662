/*
 * Keeps entries in a Map that belongs to one returned store; they are lost with it, and missing
 * keys read as null.
 */
import type {SecureStore} from './SecureStore';

export const memorySecureStore = (): SecureStore => {
  const items = new Map<string, string>();
  return {
    getItem: async key => items.get(key) ?? null,
    setItem: async (key, value) => void items.set(key, value),
    deleteItem: async key => void items.delete(key),
    getAllItems: async () => [[...items.keys()].map(key => ({key}))],
  };
};
