/*
 * Turns the components of a screen into an ordered list of entries and resolves a promise once
 * each of them is ready. An update builds the list, and later reports mark entries ready or remove
 * them. All of these write through store, which is where the pending promise gets resolved.
 */
import {createRef, useRef, type RefObject} from 'react';
import {generateUniqueId} from '@/foundation/core/functions';
import {useFunction, useSynchronizedState} from '@/foundation/hooks';
import type {Component} from '@/mw/cms/model/Component';
import type {BannerHandle} from '../BannerProps';
import {getPromotionalBannerMode, PromotionalBannerMode} from '../PromotionalBannerMode';
import {useOnScreenLeft} from './useOnScreenLeft';

export interface PromotionalBannerEntry {
  /** Another one for other content. */
  key: string;
  ref: RefObject<BannerHandle | null>;
  mode: PromotionalBannerMode;
  component: Component;
  /**
   * A dynamic banner starts as ready, so it does not hold up the promise.
   */
  isReady: boolean;
}

/**
 * The sort is stable, so banners that share rank 1 keep the order of their components.
 */
const rank = ({mode}: PromotionalBannerEntry) =>
  mode === PromotionalBannerMode.Hero ? 0 : mode === PromotionalBannerMode.Dynamic ? 2 : 1;

/** The banners of a screen, one for each mode, and whether they have loaded. */
export const useBannerEntries = (defaultMode: PromotionalBannerMode) => {
  const [{state: entries, getStateSync: getEntries}, setEntries] = useSynchronizedState<
    readonly PromotionalBannerEntry[]
  >([]);
  const onLoaded = useRef<(() => void) | undefined>(undefined);
  const store = useFunction((next: readonly PromotionalBannerEntry[]) => {
    setEntries(next);
    // An empty list passes this test too, so removing the last banner or leaving the screen also
    // releases whoever waits.
    if (next.every(({isReady}) => isReady)) onLoaded.current?.();
  });
  useOnScreenLeft(() => store([]));

  const updatePromotionalBanners = useFunction((components: readonly Component[]): Promise<void> => {
    const next: PromotionalBannerEntry[] = [];
    for (const component of components) {
      const mode = getPromotionalBannerMode(defaultMode, component);
      // The first component of a mode wins; later ones of that mode, and those without a mode, are
      // dropped.
      if (!mode || next.some(entry => entry.mode === mode)) continue;
      // A banner that stays does not report again.
      const shown = getEntries().find(entry => entry.component === component);
      next.push(
        shown ?? {
          key: generateUniqueId(mode),
          ref: createRef(),
          mode,
          component,
          isReady: mode === PromotionalBannerMode.Dynamic,
        },
      );
    }
    // A caller that still waits is released first: its resolver is about to be replaced, and its
    // promise would otherwise never settle.
    onLoaded.current?.();
    return new Promise(resolve => {
      // Must be set before store runs, since store calls it at once when nothing is left to load.
      onLoaded.current = resolve;
      store(next.sort((a, b) => rank(a) - rank(b)));
    });
  });

  return {
    entries,
    updatePromotionalBanners,
    markReady: useFunction((key: string) => {
      // A late or repeated report changes nothing, so it causes no new list.
      if (getEntries().some(entry => entry.key === key && !entry.isReady))
        store(getEntries().map(entry => (entry.key === key ? {...entry, isReady: true} : entry)));
    }),
    remove: useFunction((key: string) => store(getEntries().filter(entry => entry.key !== key))),
  };
};
