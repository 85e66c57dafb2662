import {useLazyEffect} from '@/foundation/hooks';
import type {BannerViewProps} from '../BannerProps';
import {hasTileStrip} from '../PromotionalBannerMode';

/** Tells the host of a banner its height, whether it has items, and when it can be shown. */
export const useBannerReports = (
  {data, mode, onHeightChange, onLoaded, onReady}: BannerViewProps,
  height: number,
): void => {
  const {fetched, hasFailed = false} = data;
  const count = data.media.length;
  // With a strip its first tile tells.
  const isReady = hasFailed || (fetched && !hasTileStrip(mode, count));
  useLazyEffect(() => {
    onHeightChange?.(height);
  }, [height]);
  useLazyEffect(() => {
    if (fetched || hasFailed) onLoaded?.(fetched && count === 0, height);
  }, [fetched, hasFailed, count]);
  useLazyEffect(() => {
    if (isReady) onReady?.();
  }, [isReady]);
};
