import {startTransition} from 'react';
import {useFunction, useShallowComparedState, useTimer} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {defaultPageUpdateDelay} from '../paging/usePromotionalBannerPage';
import {useOnScreenLeft} from './useOnScreenLeft';

/**
 * The item of the dynamic banner. It follows the focus of the rows once that has come to rest, so that a key draws
 * nothing of the screen, nor waits for the banner. Without a focused item the last one stays, but does not play; where
 * something else has the focus, such as a category, it does not speak either.
 */
export const useDynamicBannerMedia = (hasBanner: boolean) => {
  const [shown, setShown] = useShallowComparedState<{
    media?: MediaObject | undefined;
    isCurrent: boolean;
    isSilent: boolean;
  }>({isCurrent: false, isSilent: false});
  const {setTimer, clearTimer} = useTimer();
  useOnScreenLeft(() => {
    clearTimer();
    setShown({isCurrent: false, isSilent: false});
  });

  const updateDynamicBannerMedia = useFunction((media?: MediaObject, hasRowsFocus?: boolean): void => {
    if (!hasBanner) return;
    const isCurrent = media !== undefined;
    const show = () =>
      setShown(before => ({
        media: media ?? before.media,
        isCurrent,
        isSilent: hasRowsFocus === true && !isCurrent,
      }));
    if (shown.media) setTimer(() => startTransition(show), defaultPageUpdateDelay);
    else show();
  });
  return {
    dynamicMedia: shown.media,
    isDynamicMediaCurrent: shown.isCurrent,
    isDynamicBannerSilent: shown.isSilent,
    updateDynamicBannerMedia,
  };
};
