import {isDynamicBanner, isHeroBanner} from '@/components/pages/data/componentKinds';
import type {Component} from '@/mw/cms/model/Component';
import {PlayerViews} from '@/platform/player/PlayerViews';
import type {PromotionalBannerData} from './PromotionalBannerData';

export enum PromotionalBannerMode {
  /** A hotspot over the whole width. */
  Full = 'full',
  /** A hotspot as high as the screen. */
  Desktop = 'desktop',
  /** A hotspot in a box. */
  Framed = 'framed',
  Hero = 'hero',
  /** Presents the item that has the focus in the rows below. */
  Dynamic = 'dynamic',
}

const {Desktop, Dynamic, Hero} = PromotionalBannerMode;

/** The fewest items for which a hero banner shows its strip of tiles, and the others their page indicator. */
export const swimlaneDisplayThreshold = 2;
export const progressIndicatorDisplayThreshold = 2;

export function getPromotionalBannerMode(
  defaultMode: PromotionalBannerMode | undefined,
  component: Component | undefined,
): PromotionalBannerMode | undefined {
  if (isDynamicBanner(component)) return Dynamic;
  return isHeroBanner(component) ? Hero : component && defaultMode;
}

const modeNames = {
  full: 'Full',
  desktop: 'Desktop',
  framed: 'Framed',
  hero: 'Hero',
  dynamic: 'Dynamic',
} as const;

export const getModeValue = <Value>(
  mode: PromotionalBannerMode,
  values: Record<keyof typeof PromotionalBannerMode, Value>,
): Value => values[modeNames[mode]];

export const hasTileStrip = (mode: PromotionalBannerMode, items: number) =>
  mode === Hero && items >= swimlaneDisplayThreshold;
export const canHoldFocus = (mode: PromotionalBannerMode) => mode !== Dynamic;
export const isAlwaysExpanded = (mode: PromotionalBannerMode, items: number) =>
  mode === Desktop || mode === Dynamic || (mode === Hero && !hasTileStrip(mode, items));
export const isUninterruptiblePreviewPlaybackSupported = (mode: PromotionalBannerMode) => mode === Hero;
export const requiresBigScreenOverlap = (mode: PromotionalBannerMode | undefined) => mode !== Hero;
export const requiresFixedVerticalNavigation = (mode: PromotionalBannerMode) => mode === Dynamic;

export const getPromotionalBannerPlayerView = (mode: PromotionalBannerMode): PlayerViews | undefined =>
  mode === Hero ? PlayerViews.HeroBanner : mode === Dynamic ? PlayerViews.DynamicBanner : undefined;

export function getPromotionalBannerRotationTimeout(
  mode: PromotionalBannerMode,
  data: PromotionalBannerData,
): number {
  if (mode !== Hero) return data.rotationTimeout;
  return data.enabledAutoNextItemPlayback ? data.autoNextItemPlaybackTimeout : 0;
}
