import {startTransition} from 'react';
import {useFunction, useShallowComparedState, useTimer} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {defaultPageUpdateDelay} from '../paging/usePromotionalBannerPage';
import {useOnScreenLeft} from './useOnScreenLeft';

/**
 * The item of the dynamic banner. It follows the focus of the rows once that has come to rest, so that a key draws
 * nothing of the screen, nor waits for the banner. Without a focused item the last one stays, but does not play.
 */
export const useDynamicBannerMedia = (hasBanner: boolean) => {
  const [shown, setShown] = useShallowComparedState<{media?: MediaObject | undefined; isCurrent: boolean}>({
    isCurrent: false,
  });
  const {setTimer, clearTimer} = useTimer();
  useOnScreenLeft(() => {
    clearTimer();
    setShown({isCurrent: false});
  });

  const updateDynamicBannerMedia = useFunction((media?: MediaObject): void => {
    if (!hasBanner) return;
    const show = () => setShown(before => ({media: media ?? before.media, isCurrent: media !== undefined}));
    if (shown.media) setTimer(() => startTransition(show), defaultPageUpdateDelay);
    else show();
  });
  return {dynamicMedia: shown.media, isDynamicMediaCurrent: shown.isCurrent, updateDynamicBannerMedia};
};
