import {Log} from '@/foundation/core/log';
import {deviceStore} from '@/platform/keyValueStore';
import {pageMemory} from './pageMemory';

const TAG = 'purchaseStore';

/** What fails on the disk stops no purchase. */
async function attempt<T>(work: () => Promise<T>): Promise<T | undefined> {
  try {
    return await work();
  } catch (error) {
    Log.error(TAG, 'Storage failed', error);
    return undefined;
  }
}

/** The store of the device, for payments. What its disk does not take is kept while the page is open. */
export const purchaseStore = {
  getItem: async (key: string): Promise<string | undefined> =>
    pageMemory.get(key) ?? (await attempt(() => deviceStore.getItem(key))) ?? undefined,

  async setItem(key: string, text: string): Promise<void> {
    pageMemory.set(key, text);
    await attempt(async () => {
      await deviceStore.setItem(key, text);
      // Something newer may be on its way.
      if (pageMemory.get(key) === text) pageMemory.delete(key);
    });
  },

  async removeItem(key: string): Promise<void> {
    pageMemory.delete(key);
    await attempt(() => deviceStore.removeItem(key));
  },

  async findKeys(prefix: string): Promise<string[]> {
    const stored = (await attempt(() => deviceStore.getAllKeys())) ?? [];
    return [...new Set([...pageMemory.keys(), ...stored])].filter(key => key.startsWith(prefix));
  },
};
