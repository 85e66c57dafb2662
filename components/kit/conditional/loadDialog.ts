import type {ComponentType} from 'react';
import {delay} from '@/foundation/core/async';
import {doNothing} from '@/foundation/core/functions';
import {Reattempts} from '@/foundation/http/Reattempts';
import {loadOnDemand} from './loadOnDemand';

/** Milliseconds between two of them, for keys to come in between. */
const pause = 100;

const toCome = new Set<() => Promise<unknown>>();
const reattempts = new Reattempts();
let onMore = doNothing;

/** From now on the code of dialogs is fetched ahead of its use: earlier it would only delay the first screen. */
export const fetchDialogs = async (): Promise<void> => {
  onMore = () => void fetchDialogs();
  let isComplete = true;
  for (const load of toCome) {
    try {
      // oxlint-disable-next-line no-await-in-loop -- one after the other
      await Promise.all([load(), delay(pause)]);
      toCome.delete(load);
    } catch {
      isComplete = false;
    }
  }
  if (!isComplete) reattempts.schedule(onMore);
};

/** Like `loadOnDemand`, for what asks the viewer or tells of trouble: it must be there when the network is not. */
export const loadDialog: typeof loadOnDemand = <Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  ...fallback: [Parameters<typeof loadOnDemand<Props>>[1]?]
) => {
  toCome.add(load);
  onMore();
  return loadOnDemand(load, ...fallback);
};
