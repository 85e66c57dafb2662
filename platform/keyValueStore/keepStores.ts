/**
 * Asks the browser to spare what is stored here when its disk is full, or when nobody comes for some time. Firefox would
 * ask the viewer.
 */
export const keepStores = async (): Promise<void> => {
  const {navigator} = globalThis;
  if (!navigator?.storage?.persist || navigator.userAgent.includes('Firefox/')) return;
  await navigator.storage.persist().catch(() => false);
};
