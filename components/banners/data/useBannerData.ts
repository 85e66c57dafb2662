/*
 * Loads the items of a banner and shapes them into PromotionalBannerData. A component goes through
 * useScreenData to the hero or hotspot collector, while a media object becomes dynamic data
 * without loading. Hero lists are reloaded when the first shown programme ends, when the guide is
 * refreshed and when parental control settings change.
 */
import {useMemo} from 'react';
import {useScreenData} from '@/components/kit/data';
import {haveSameContent} from '@/components/kit/data/haveSameContent';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {getPromotionalBannerDataSource, isHeroBanner} from '@/components/pages/data/componentKinds';
import {startTimeout} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {CatalogEvent, isEvent} from '@/foundation/domain';
import {useEventListener, useLazyEffect} from '@/foundation/hooks';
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
import {collectHeroItems, collectHotspotItems, TAG} from './collectBannerItems';

/**
 * One shared array, so that media keeps its identity between renders and neither the effect nor
 * the memo runs again for it.
 */
const noMedia: readonly MediaObject[] = [];

/** Milliseconds: a timer that came early would find the old programme still on. */
const clockTolerance = 50;

/** The items of a banner. Those of a hero banner follow the programmes on the air. */
export const useBannerData = (
  dataSource: Component | MediaObject | undefined,
  pending: boolean,
): PromotionalBannerData => {
  // While pending, there is no component, and so nothing is loaded and the empty data is returned.
  const component =
    dataSource instanceof Component && !pending ? getPromotionalBannerDataSource(dataSource) : undefined;
  const isHero = isHeroBanner(component);
  const {isLocked} = useLock();

  const {data, error, isMissing, reload} = useScreenData(
    async () => {
      if (!component) return [];
      Log.info(TAG, `Initializing ${isHero ? 'hero' : 'hotspot'} banner data`);
      return isHero ? collectHeroItems(component, isLocked) : collectHotspotItems(component);
    },
    [component],
    {enabled: component !== undefined, isSame: haveSameContent},
  );
  const media = isMissing ? noMedia : data;
  useLazyEffect(() => {
    const ends = isHero && media ? media.filter(isEvent).map(({end}) => end.getTime()) : [];
    // The earliest end counts: programmes ending in 10 and 30 minutes give a reload after 600,000
    // + 50 ms.
    const delay = ends.length > 0 ? Math.min(...ends) - Date.now() : 0;
    // No timer without events, nor for an end already past, which would otherwise reload again and
    // again while the guide still gave the old programme.
    if (delay <= 0) return undefined;
    Log.info(TAG, `Scheduling next hero banner events refresh in ${delay}ms`);
    return startTimeout(reload, delay + clockTolerance);
  }, [media]);
  // Guide refreshes matter once there is a list to renew; the settings below are followed even
  // before that.
  useEventListener(CatalogEvent.EPGRefreshed, reload, mw.catalog, isHero && media !== undefined);
  useEventListener(CatalogEvent.PCSettingsChanged, reload, mw.catalog, isHero);

  const hasFailed = error !== undefined;
  return useMemo(() => {
    if (dataSource instanceof MediaObject && !pending) return createDynamicData(dataSource);
    // A failure is reported when there is no list to show. If a reload fails later, the media
    // already held are still used.
    if (!component || !media) return {...emptyBannerData, hasFailed};
    return (isHero ? createHeroData : createHotspotData)(component, media);
  }, [dataSource, pending, component, isHero, media, hasFailed]);
};
