/*
 * Joins a banner's data, its action handlers and the view for the platform. The data source is
 * turned into banner data by one hook, the actions by another, and both go to the view as props.
 * With visible set to false the whole inner component is unmounted along with its state, whereas
 * pending keeps it mounted.
 */
import {memo, useEffect} from 'react';
import {isHotspot} from '@/components/pages/data/componentKinds';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {isMobile} from '@/foundation/platform';
import {Component} from '@/mw/cms/model/Component';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {usePromotionalBannerActionsHandlers} from './actions/usePromotionalBannerActionsHandlers';
import type {BannerViewProps, PromotionalBannerProps} from './BannerProps';
import {useBannerData} from './data/useBannerData';

/**
 * Only the view of the running platform is imported.
 */
export const PromotionalBannerView = loadOnDemand<BannerViewProps>(async () =>
  isMobile
    ? (await import('./views/PromotionalBannerPiccolo')).PromotionalBannerPiccolo
    : (await import('./views/PromotionalBannerGrosso')).PromotionalBannerGrosso,
);

/** The items are fetched while the view is still on its way. */
const BannerWithData = memo(function BannerWithData({
  dataSource,
  pending = false,
  onElementFocus,
  ...props
}: PromotionalBannerProps) {
  const {staticallyFocused} = props;
  const data = useBannerData(dataSource, pending);
  // A hotspot reports its own title as the place of playback; a hero banner, a media item or no
  // source at all falls back to the general location.
  const contentLocation =
    dataSource instanceof Component && isHotspot(dataSource)
      ? dataSource.title
      : ContentLocation.PromotionalBanner;
  const {handlers, renderPlayerLauncherComponent} = usePromotionalBannerActionsHandlers(contentLocation);
  // Static focus is reported as element 0 that may be left upwards. A callback with a new identity
  // makes the effect report again, so pass a stable one.
  useEffect(() => {
    if (staticallyFocused) onElementFocus?.(0, true);
  }, [staticallyFocused, onElementFocus]);

  return (
    <>
      <PromotionalBannerView {...props} {...{data, contentLocation, handlers}} />
      {renderPlayerLauncherComponent()}
    </>
  );
});

/** The large picture at the top of a page. */
export const PromotionalBanner = ({visible = true, ...props}: PromotionalBannerProps) =>
  visible && <BannerWithData {...props} />;
PromotionalBanner.displayName = 'PromotionalBanner';
