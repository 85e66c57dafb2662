import {useFunction} from '@/foundation/hooks';
import type {PromotionalBannerData} from '../PromotionalBannerData';
import type {BannerTimer} from './usePromotionalBannerTimer';

/** What a banner does when a preview has played to its end. */
export const useAdvanceAfterPreview = (data: PromotionalBannerData, timer: BannerTimer) =>
  useFunction((): void => {
    if (!data.enabledAutoNextItemPlayback) return;
    timer.moveToNextPageIndex();
    timer.updateRotationTimer();
  });
