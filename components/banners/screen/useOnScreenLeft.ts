import {useIsStackFocused} from '@/components/kit/focus';
import {useChangeEffect, useIsPutAway} from '@/foundation/hooks';

/** Calls back when the viewer has gone to another part of the menu, or has put the device away. */
export const useOnScreenLeft = (callback: () => void): void => {
  const isStackFocused = useIsStackFocused({debugName: 'PromotionalBannerHooks'});
  const isLeft = useIsPutAway() || !isStackFocused;
  useChangeEffect(() => isLeft && callback(), [isLeft]);
};
