import {keyValueStore} from '@/platform/keyValueStore';

export const openPurchasePrefix = 'openPurchase-';

/** Asked without loading the record: hardly ever is anything being paid for. */
export const hasOpenPurchases = async (): Promise<boolean> => {
  const keys = await keyValueStore.getAllKeys().catch(() => []);
  return keys.some(key => key.startsWith(openPurchasePrefix));
};

/** Takes up what an earlier page has left open. */
export async function watchOpenPurchases(): Promise<void> {
  if (await hasOpenPurchases()) void (await import('./openPurchases')).openPurchases.watch();
}
