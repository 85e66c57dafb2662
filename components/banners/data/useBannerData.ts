import {useMemo, useRef, useState} from 'react';
import {useParentalControl} from '@/components/kit/parentalControl/useParentalControl';
import {getPromotionalBannerDataSource, isHeroBanner} from '@/components/pages/data/componentKinds';
import {startTimeout} from '@/foundation/core/async';
import {shallowEqual} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {CatalogEvent, isEvent} from '@/foundation/domain';
import {useEventListener, useFunction, useLazyEffect} from '@/foundation/hooks';
import {Component} from '@/mw/cms/model/Component';
import {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {
  createDynamicData,
  createHeroData,
  createHotspotData,
  emptyBannerData,
  type PromotionalBannerData,
} from '../PromotionalBannerData';
import {BannerCollector, TAG} from './BannerCollector';

/** Milliseconds: a timer that came early would find the old programme still on. */
const clockTolerance = 50;

/** The items of a banner. Those of a hero banner follow the programmes on the air. */
export const useBannerData = (
  dataSource: Component | MediaObject | undefined,
  pending: boolean,
): PromotionalBannerData => {
  const component =
    dataSource instanceof Component && !pending ? getPromotionalBannerDataSource(dataSource) : undefined;
  const [collected, setCollected] = useState<{of: Component; data: PromotionalBannerData} | undefined>(
    undefined,
  );
  const data = component && collected?.of === component ? collected.data : emptyBannerData;
  const {shouldBeCheckedForPC, isMediaBlocked} = useParentalControl();
  const isBlocked = useFunction((media: MediaObject) => shouldBeCheckedForPC(media) && isMediaBlocked(media));
  const running = useRef<BannerCollector | undefined>(undefined);

  function cancel(): void {
    if (!running.current) return;
    Log.debug(TAG, 'Canceling promotional banner fetching and refreshing');
    running.current.isCanceled = true;
    running.current = undefined;
  }
  function begin(): BannerCollector {
    cancel();
    running.current = new BannerCollector(isBlocked);
    return running.current;
  }

  const start = useFunction(async (): Promise<void> => {
    setCollected(undefined);
    if (!component) return;
    const isHero = isHeroBanner(component);
    Log.info(TAG, `Initializing ${isHero ? 'hero' : 'hotspot'} banner data`);
    const collector = begin();
    // A failure counts as no items: the page waits for this banner.
    const media =
      (await (isHero ? collector.collectHeroItems(component) : collector.collectHotspotItems(component))) ??
      [];
    if (collector.isCanceled) return;
    setCollected({of: component, data: (isHero ? createHeroData : createHotspotData)(component, media)});
  });

  const refresh = useFunction(async (): Promise<void> => {
    Log.debug(TAG, 'Refreshing hero banner events');
    const collector = begin();
    const media = await collector.refreshHeroItems(data.media);
    if (!media || !component || collector.isCanceled) return;
    if (!shallowEqual(media, data.media))
      setCollected({of: component, data: {...data, media, resetFocusedPageOnUpdate: false}});
  });

  useLazyEffect(() => {
    void start();
    return cancel;
  }, [component]);
  const followsCatalog = data.fetched && isHeroBanner(component);
  useLazyEffect(() => {
    const ends = followsCatalog ? data.media.filter(isEvent).map(({end}) => end.getTime()) : [];
    const delay = ends.length > 0 ? Math.min(...ends) - Date.now() : 0;
    if (delay <= 0) return undefined;
    Log.info(TAG, `Scheduling next hero banner events refresh in ${delay}ms`);
    return startTimeout(refresh, delay + clockTolerance);
  }, [data]);
  useEventListener(CatalogEvent.EPGRefreshed, refresh, mw.catalog, followsCatalog);
  useEventListener(CatalogEvent.PCSettingsChanged, start, mw.catalog, followsCatalog);

  return useMemo(
    () => (dataSource instanceof MediaObject && !pending ? createDynamicData(dataSource) : data),
    [dataSource, pending, data],
  );
};
