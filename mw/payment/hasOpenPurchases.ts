import {boProxy} from '@/mw/bo-proxy/boProxy';
import {fetchCode} from '@/platform/restart/fetchCode';
import {purchaseStore} from './purchaseStore';

/** Each customer has his own record. It outlives his sign-out: what he has paid just before is still to be delivered. */
export const getPurchasePrefix = (): string => `openPurchase-${boProxy.sso.getIdentity().id}-`;

/** Asked without loading the record: hardly ever is anything being paid for. */
export async function hasOpenPurchases(): Promise<boolean> {
  try {
    return (await purchaseStore.findKeys(getPurchasePrefix())).length > 0;
  } catch {
    return false;
  }
}

/** Takes up what an earlier page has left open. */
export async function watchOpenPurchases(): Promise<void> {
  if (await hasOpenPurchases()) void (await fetchCode(() => import('./openPurchases'))).openPurchases.watch();
}
