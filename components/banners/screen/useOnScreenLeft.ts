import {useIsStackFocused} from '@/components/kit/focus';
import {useAppState, useChangeEffect} from '@/foundation/hooks';

/** Calls back when the viewer has gone to another part of the menu, or the application to the background. */
export const useOnScreenLeft = (callback: () => void): void => {
  const isStackFocused = useIsStackFocused({debugName: 'PromotionalBannerHooks'});
  const isLeft = useAppState() === 'background' || !isStackFocused;
  useChangeEffect(() => isLeft && callback(), [isLeft]);
};
