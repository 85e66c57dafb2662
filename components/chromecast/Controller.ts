import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';

/** The controls of casting; nothing of them is loaded where nothing can be cast. */
export const Controller = loadOnDemand<object>(
  async () => (await import('./sender/ChromecastController')).ChromecastController,
);
