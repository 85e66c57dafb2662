/*
 * Loads the header code of touch and big screens on demand. Preloading fetches just the one that
 * the running platform uses, and its promise can be awaited before drawing.
 */
import {isBigScreen} from '@/foundation/platform';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';

export const TouchScreenTop = loadOnDemand(async () => (await import('./TouchScreenTop')).TouchScreenTop);
export const BigScreenHeader = loadOnDemand(
  async () => (await import('@/components/header/BigScreenHeader')).BigScreenHeader,
);

/** So that no screen is drawn before its header. */
export const preloadScreenTop = (): Promise<void> =>
  (isBigScreen ? BigScreenHeader : TouchScreenTop).preload();
