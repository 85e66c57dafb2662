/*
 * Finds the first hotspot among the components, draws it as a banner and lets the caller wait
 * until it has loaded. An update stores the component and a resolver; the banner's load report
 * stores the height and calls that resolver. Leaving the screen goes the same way, as an update
 * without components.
 */
import {useRef, useState} from 'react';
import {isHotspot} from '@/components/pages/data/componentKinds';
import {useFunction, useSynchronizedState} from '@/foundation/hooks';
import type {Component} from '@/mw/cms/model/Component';
import type {BannerProps} from './BannerProps';
import {PromotionalBanner} from './PromotionalBanner';
import {useOnScreenLeft} from './screen/useOnScreenLeft';

interface Options extends Omit<BannerProps, 'onHeightChange' | 'onLoaded'> {
  mountCondition?: boolean | undefined;
}

/** The one hotspot at the top of a screen. */
export const useHotspot = ({mountCondition = true, ...banner}: Options) => {
  const [{state: hotspot, getStateSync: getHotspot}, setHotspot] = useSynchronizedState<
    Component | undefined
  >(undefined);
  // Holds the component that turned out empty, not a flag, so another hotspot is mounted without
  // any reset.
  const [emptyHotspot, setEmptyHotspot] = useState<Component | undefined>(undefined);
  const [height, setHeight] = useState(0);
  const settle = useRef<(() => void) | undefined>(undefined);

  /** Settles when the hotspot among the components has loaded, or is no longer wanted. */
  const updatePromotionalBanners = useFunction(async (components: readonly Component[]): Promise<void> => {
    const next = components.find(isHotspot);
    // The same component again resolves at once, even if it is still loading.
    if (next === getHotspot()) return;
    // Releases the caller that waits for the previous hotspot, before its resolver is replaced or
    // the new search ends with nothing.
    settle.current?.();
    setHotspot(next);
    if (!next) return;
    await new Promise<void>(resolve => {
      settle.current = resolve;
    });
  });
  useOnScreenLeft(() => void updatePromotionalBanners([]));
  const onLoaded = useFunction((empty: boolean, loadedHeight: number) => {
    setHeight(loadedHeight);
    setEmptyHotspot(empty ? hotspot : undefined);
    // Resolving a promise twice has no effect, so a repeated load report does no harm here.
    settle.current?.();
  });

  // The stored height outlives the banner, which is why the returned height depends on this as
  // well.
  const isMounted = mountCondition && hotspot !== undefined && hotspot !== emptyHotspot;
  return {
    promotionalBannerElement: isMounted ? (
      <PromotionalBanner {...banner} dataSource={hotspot} onHeightChange={setHeight} onLoaded={onLoaded} />
    ) : undefined,
    promotionalBannerMounted: isMounted,
    promotionalBannerHeight: isMounted ? height : 0,
    updatePromotionalBanners,
  };
};
