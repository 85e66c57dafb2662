/*
 * Joins the entries, their heights, the focus and the followed item into one description of the
 * banner area. Heights come up from each ScreenBanner and the focused index from the container;
 * together they select the active banner, from which expansion, height and playback are derived.
 * The returned render function hands the same state back down to the container, so the values and
 * the picture agree.
 */
import {useState, type ReactNode} from 'react';
import {useFloatingPortalVisible} from '@/components/kit/portals';
import {PreviewPlaybackOwners} from '@/components/pages/PreviewPlaybackOwners';
import {useFunction, useLazyEffect, useShallowComparedState} from '@/foundation/hooks';
import {withinBoundaries} from '@/foundation/utils';
import type {BannerOptions} from '../BannerProps';
import {
  isUninterruptiblePreviewPlaybackSupported,
  PromotionalBannerMode,
  requiresBigScreenOverlap,
  requiresFixedVerticalNavigation,
} from '../PromotionalBannerMode';
import {PromotionalBannersContainer} from './PromotionalBannersContainer';
import {useBannerEntries, type PromotionalBannerEntry} from './useBannerEntries';
import {ScreenBanner} from './ScreenBanner';
import {useDynamicBannerMedia} from './useDynamicBannerMedia';

interface Options extends BannerOptions {
  defaultMode: PromotionalBannerMode;
  mountCondition?: boolean | undefined;
  previewPlaybackOwners?: PreviewPlaybackOwners | undefined;
}

/** The banners above the rows of a screen: which one is expanded, which may play, and how much room they take. */
export const usePromotionalBanners = ({
  defaultMode,
  mountCondition = true,
  previewPlaybackOwners,
  ...options
}: Options) => {
  const {entries, updatePromotionalBanners, markReady, remove} = useBannerEntries(defaultMode);
  const [heights, setHeights] = useShallowComparedState<Partial<Record<PromotionalBannerMode, number>>>({});
  const [visible, setPromotionalBannersVisible] = useState(true);
  const [mayExpand, setPromotionalBannersExpansionAllowed] = useState(true);
  const [hasFocus, setHasFocus] = useState(false);
  const [focusedIndex, setFocusedIndex] = useState(-1);
  // This is -1 without such a banner, and then updates of the dynamic item are ignored.
  const fixedIndex = entries.findIndex(({mode}) => requiresFixedVerticalNavigation(mode));
  const {dynamicMedia, isDynamicMediaCurrent, isDynamicBannerSilent, updateDynamicBannerMedia} =
    useDynamicBannerMedia(fixedIndex >= 0);

  // The focused index is -1 while the focus is elsewhere and entries.length on the content, so it
  // is brought into range: with two banners, -1 gives 0 and 2 gives 1. With no entries the index
  // is 0 and active is undefined.
  const activeIndex = withinBoundaries(0, Math.max(0, entries.length - 1), focusedIndex);
  const active = entries[activeIndex];
  // The length is checked because every() is true for an empty list.
  const isReady = entries.length > 0 && entries.every(entry => entry.isReady);
  // Banners before the last one count as expanded whatever has the focus. With three banners, 0
  // and 1 are expanded, and 2 only while it is active and expansion is allowed.
  const isExpanded = (index: number) => index < entries.length - 1 || (index === activeIndex && mayExpand);
  // A banner that has not reported a height counts as 0, and so as not visible.
  const activeHeight = active && mountCondition && isReady && visible ? (heights[active.mode] ?? 0) : 0;

  // Decided when the viewer moves, not when a banner turns its page.
  const [playingKey, setPlayingKey] = useState<string | undefined>(undefined);
  const mayPlay =
    !useFloatingPortalVisible() && previewPlaybackOwners === PreviewPlaybackOwners.PromotionalBanners;
  // Without the focus, a banner keeps playing only if its preview may not be interrupted. Its
  // handle is asked first; the mode decides when there is no handle yet. The answer is read when a
  // dependency changes, so a change in the handle alone does not start or stop playback.
  useLazyEffect(() => {
    const playsOn =
      active &&
      (active.ref.current?.hasUninterruptiblePreviewPlayback() ??
        isUninterruptiblePreviewPlaybackSupported(active.mode));
    setPlayingKey(mayPlay && (hasFocus || playsOn) ? active?.key : undefined);
  }, [active?.key, mayPlay, hasFocus, mayExpand]);

  // The updater form keeps both heights when two banners report in one batch. Heights belong to
  // modes, not to keys, so a new banner of the same mode uses the previous height until it reports
  // its own.
  const storeHeight = useFunction((mode: PromotionalBannerMode, height: number) =>
    setHeights(before => ({...before, [mode]: height})),
  );
  // A dynamic banner shows the followed item instead of its own component, and plays only while
  // that item is the current one, not one that merely stayed.
  const renderInstance = ({key, ref, mode, component}: PromotionalBannerEntry, index: number) => {
    const isDynamic = mode === PromotionalBannerMode.Dynamic;
    return (
      <ScreenBanner
        {...options}
        {...{ref, mode, storeHeight, markReady, remove}}
        name={key}
        dataSource={isDynamic ? dynamicMedia : component}
        expanded={isExpanded(index)}
        detailsVisible={!isDynamic || !isDynamicBannerSilent}
        previewPlaybackEnabled={playingKey === key && (!isDynamic || isDynamicMediaCurrent)}
      />
    );
  };

  return {
    activePromotionalBannerExpanded: active !== undefined && isExpanded(activeIndex),
    activePromotionalBannerHeight: activeHeight,
    activePromotionalBannerVisible: activeHeight > 0,
    fixedVerticalNavigationAvailable: fixedIndex >= 0,
    fixedVerticalNavigationEnabled: fixedIndex >= 0 && focusedIndex >= fixedIndex,
    promotionalBannerOverlapEnabled: requiresBigScreenOverlap(active?.mode) && visible,
    promotionalBannersReady: isReady,
    updatePromotionalBanners,
    updateDynamicBannerMedia,
    setPromotionalBannersVisible,
    setPromotionalBannersExpansionAllowed,
    /** False when no banner can take it. */
    focusFirstPromotionalBanner: useFunction((): boolean => {
      // Entries are in screen order, so this finds the topmost one. A banner that is not mounted
      // has no handle and is passed over.
      const first = entries.find(({ref}) => ref.current?.hasFocusableChildren());
      first?.ref.current?.focus();
      return first !== undefined;
    }),
    // When the mount condition is false the container gets no banners but still draws the content,
    // and the entries are kept for later.
    renderPromotionalBannersContainer: (children?: ReactNode) => (
      <PromotionalBannersContainer
        {...{renderInstance, focusedIndex}}
        instances={mountCondition ? entries : []}
        instancesReady={isReady}
        instancesVisible={visible}
        getInstanceHeight={({mode}) => heights[mode] ?? 0}
        onItemFocus={setFocusedIndex}
        onFocusStateChanged={setHasFocus}
      >
        {children}
      </PromotionalBannersContainer>
    ),
  };
};
