/*
 * Turns what the rows report about focus, visibility and loading into the state that steers the
 * promotional banners. The callbacks in stackProps set local state; from it the owner of preview
 * playback is derived and passed both to usePromotionalBanners and back to the row stack. A load
 * runs from onFetchingStarted, which stops the rotation, to onReady, which starts it again once
 * interactions are over and if the screen has focus. On TV the focused row decides whether banners
 * show and expand; elsewhere the visible entries decide who may play.
 */
import {useLayoutEffect, useState} from 'react';
import {PromotionalBannerMode} from '@/components/banners/PromotionalBannerMode';
import {usePromotionalBanners} from '@/components/banners/screen/usePromotionalBanners';
import {useIsStackFocused} from '@/components/kit/focus';
import {useAnyModalVisible} from '@/components/kit/portals';
import {isPromotionalBanner} from '@/components/pages/data/componentKinds';
import {PreviewPlaybackOwners} from '@/components/pages/PreviewPlaybackOwners';
import type {VisibleEntry} from '@/components/pages/UXMComponentStackProps';
import {Log} from '@/foundation/core/log';
import {
  useChangeEffect,
  useFunction,
  useIsScreenFocused,
  useLazyEffect,
  useSafeAwait,
} from '@/foundation/hooks';
import {awaitInteractions} from '@/foundation/hooks/interactions';
import {isMobile, isTV} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {homeInsets, overlapHeight} from './homeLayout';

const {PromotionalBanners, Swimlanes} = PreviewPlaybackOwners;

/** How the banners and the rows of the home screen share its room, and the one player. */
export const useHomeBanners = (mountCondition: boolean) => {
  const {isScreenFocused} = useIsScreenFocused();
  const isStackFocused = useIsStackFocused();
  const isModalVisible = useAnyModalVisible();
  /** -1: none. All rows below the first count as 1, so that a move between them draws nothing here. */
  const [focusedRow, setFocusedRow] = useState(-1);
  const [rotationEnabled, setRotationEnabled] = useState(false);
  const [areBannerRowsReady, setBannerRowsReady] = useState(false);
  const [playsInBackground, onAllowBackgroundPlayback] = useState(false);
  const [isBannerInView, setBannerInView] = useState(true);
  const [mobileOverlap, onMobileSwimlaneOverlapChange] = useState(0);
  // Background playback outranks the view: while it is allowed, the banners keep the player even
  // when they are scrolled away.
  const previewPlaybackOwners = playsInBackground || isBannerInView ? PromotionalBanners : Swimlanes;

  const banners = usePromotionalBanners({
    overlapHeight,
    rotationEnabled,
    previewPlaybackOwners,
    onMobileSwimlaneOverlapChange,
    defaultMode: PromotionalBannerMode.Full,
    insets: homeInsets,
    mountCondition: isMobile || mountCondition,
  });
  const {
    fixedVerticalNavigationEnabled: fixedEnabled,
    activePromotionalBannerVisible,
    updateDynamicBannerMedia,
  } = banners;
  const ready = banners.promotionalBannersReady || areBannerRowsReady;
  // Row 0 still counts as the top, so -1 and 0 give true. Row 4 is stored as 1 and gives true only
  // with fixed navigation enabled and banners ready.
  const isAtTop = focusedRow <= 0 || (ready && fixedEnabled);

  const {setPromotionalBannersExpansionAllowed, setPromotionalBannersVisible} = banners;
  // Expansion is stricter than visibility: with focus on row 0 the banners stay visible but may
  // not expand. A layout effect applies both before the browser or device paints the new focus.
  useLayoutEffect(() => {
    if (!isTV) return;
    setPromotionalBannersExpansionAllowed(focusedRow < 0);
    setPromotionalBannersVisible(isAtTop);
  }, [focusedRow, isAtTop, setPromotionalBannersExpansionAllowed, setPromotionalBannersVisible]);
  useLazyEffect(() => {
    if (isTV) setBannerInView(activePromotionalBannerVisible);
  }, [activePromotionalBannerVisible]);
  // The old focus means nothing after a change of mountCondition. On TV the banner counts as out
  // of view until its visibility is reported; elsewhere it counts as in view from the start.
  useChangeEffect(() => {
    setFocusedRow(-1);
    setBannerInView(!isTV);
  }, [mountCondition]);

  const safeAwait = useSafeAwait();
  const releaseIdleWork = useFunction(() => {
    // Interactions may end after the viewer has left; then the rotation stays off and the
    // catalog's idle work stays blocked.
    if (!isScreenFocused) return;
    Log.info('HomeScreen', 'Swimlanes are ready - unblocking EPG refresh');
    setRotationEnabled(true);
    mw.catalog
      .unblockIdleActions()
      .catch((error: unknown) => Log.error('HomeScreen', 'The postponed work of the catalog failed', error));
  });

  return {
    banners,
    state: {
      ready,
      fixedEnabled,
      fixedAvailable: banners.fixedVerticalNavigationAvailable,
      overlaps: banners.promotionalBannerOverlapEnabled,
    },
    isMenuTransparent: isAtTop,
    mobileOverlap,
    // When the whole stack has lost focus and no modal is open, the row is forgotten, which lets
    // the banners expand again.
    onRowsFocusEscape: () => {
      // Back from details or a dialog, the viewer finds the same row.
      if (isModalVisible || (isStackFocused && !isScreenFocused)) return;
      setFocusedRow(-1);
      updateDynamicBannerMedia();
    },
    stackProps: {
      previewPlaybackOwners,
      onAllowBackgroundPlayback,
      onLoadExternalPromotionalBanners: banners.updatePromotionalBanners,
      // A row that comes or goes above the viewer's own says nothing of what he looks at.
      onFirstRowDataAvailable: useFunction((media?: MediaObject) => {
        if (focusedRow < 0) updateDynamicBannerMedia(media);
      }),
      onPromotionalBannersReady: useFunction(() => setBannerRowsReady(true)),
      onFetchingStarted: useFunction(() => {
        // Rotation waits for onReady. The ready value can still hold after this, through
        // promotionalBannersReady.
        setRotationEnabled(false);
        setBannerRowsReady(false);
      }),
      onReady: useFunction(() => void safeAwait(awaitInteractions()).then(releaseIdleWork)),
      onFocusChange: useFunction((row: number, _element: number, media?: MediaObject) => {
        setFocusedRow(Math.min(row, 1));
        updateDynamicBannerMedia(media, true);
      }),
      onVisibleComponentsChange: useFunction((entries: VisibleEntry[]) => {
        // An empty list of entries gives false, which hands the player to the rows unless
        // background playback is on.
        if (!isTV) setBannerInView(entries.some(entry => entry === 'header' || isPromotionalBanner(entry)));
      }),
    },
  };
};
