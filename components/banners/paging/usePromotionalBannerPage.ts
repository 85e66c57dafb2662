import {useMemo} from 'react';
import {useLazyEffect} from '@/foundation/hooks';
import {isTV} from '@/foundation/platform';
import type {PromotionalBannerData} from '../PromotionalBannerData';
import {PromotionalBannerMode} from '../PromotionalBannerMode';
import {useLagging} from './useLagging';

/** Milliseconds for which a television waits before it shows another item: more keys may follow. */
export const defaultPageUpdateDelay = 500;

interface Options {
  data: PromotionalBannerData;
  mode: PromotionalBannerMode;
  pageIndex: number;
  pageUpdateDelay?: number;
  onPageUpdate?: (index: number) => void;
}

/** The page that is shown. The item of a dynamic banner has waited already, before it reached the banner. */
export const usePromotionalBannerPage = ({
  data,
  mode,
  pageIndex,
  pageUpdateDelay = defaultPageUpdateDelay,
  onPageUpdate,
}: Options) => {
  const index = pageIndex % (data.media.length || 1);
  const media = data.media[index];
  const waits = isTV && mode === PromotionalBannerMode.Hero && media !== undefined;
  const page = useLagging(
    useMemo(() => ({index, media}), [index, media]),
    shown => (waits && shown.media ? pageUpdateDelay : 0),
  );
  useLazyEffect(() => onPageUpdate?.(page.index), [page]);
  return page;
};
