/*
 * The page index is stored together with the media list it was set for, and an interval moves it
 * on. Moves by hand pass a range check, while the interval wraps around at the end. One effect
 * starts or stops the interval as the list, the timeout or the right to rotate changes.
 */
import {useState} from 'react';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {useAppState, useFunction, useInterval, useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';

interface Options {
  media: readonly unknown[];
  /** Seconds; 0: never. */
  rotationTimeout: number;
  rotationEnabled?: boolean | undefined;
}

/** The current page of a banner, which turns by itself while its screen is in front. */
export const usePromotionalBannerTimer = ({media, rotationTimeout, rotationEnabled = true}: Options) => {
  const [page, setPage] = useState({media, index: 0});
  const count = media.length;
  // Setting state during render makes React render again at once, so no child sees an index beyond
  // a shortened list. For an empty list Math.min gives -1, which Math.max lifts to 0.
  if (page.media !== media) setPage({media, index: Math.max(0, Math.min(page.index, count - 1))});

  const moveToNextPageIndex = useFunction(() =>
    setPage(current => ({...current, index: (current.index + 1) % (count || 1)})),
  );
  const updatePageIndex = useFunction((index: number): void => {
    if (index >= 0 && index < count) setPage(current => ({...current, index}));
    else
      Log.error(
        'PromotionalBannerHooks',
        `New index ${index} not in range between 0 and data.media.length (${count})`,
      );
  });

  const {isScreenFocused} = useIsScreenFocused();
  const isSeen = useAppState() !== 'background' && isScreenFocused;
  const isActive = isSeen && rotationEnabled && count >= 2;
  const {startInterval, stopInterval} = useInterval(
    moveToNextPageIndex,
    rotationTimeout * DateUtils.msInSec,
    {runOnMount: false},
  );
  const updateRotationTimer = useFunction(() => (isActive ? startInterval() : stopInterval()));
  // The page is not a dependency, so a move by hand does not run this; the returned timer
  // functions are there for such callers.
  useLazyEffect(updateRotationTimer, [media, rotationTimeout, isActive]);

  return {
    pageIndex: page.index,
    moveToNextPageIndex,
    updatePageIndex,
    updateRotationTimer,
    stopRotationTimer: stopInterval,
  };
};

export type BannerTimer = ReturnType<typeof usePromotionalBannerTimer>;
