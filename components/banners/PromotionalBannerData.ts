/*
 * Describes what a banner shows and how it behaves, and builds that description for each kind of
 * banner. Each builder starts from the empty data, directly or through another builder, and
 * overrides what its kind needs. Missing settings get defaults here, so readers of the data need
 * none.
 */
import {shouldForceAudioMuted} from '@/components/kit/mwHooks';
import type {Component} from '@/mw/cms/model/Component';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** Seconds. */
export const defaultRotationTimeout = 10;
export const defaultAutoNextItemPlaybackTimeout = 30;

export interface PromotionalBannerData {
  media: readonly MediaObject[];
  /**
   * Tells an empty result from one that has not arrived yet, as media is empty in both cases.
   */
  fetched: boolean;
  /** It is asked for again, and keeps its place. */
  hasFailed?: boolean;
  /** Seconds, like the other timeout; 0: never. */
  rotationTimeout: number;
  enabledVideoPlayback: boolean;
  enabledAutoNextItemPlayback: boolean;
  autoNextItemPlaybackTimeout: number;
  showFullScreenIcon?: boolean;
  startMuted?: boolean;
  allowBackgroundPlayback?: boolean;
}

export const emptyBannerData: PromotionalBannerData = {
  media: [],
  fetched: false,
  rotationTimeout: 0,
  enabledVideoPlayback: false,
  enabledAutoNextItemPlayback: false,
  autoNextItemPlaybackTimeout: 0,
};

/**
 * A rotation of 0 in the settings survives the ?? and means no rotation; only a missing value
 * becomes 10.
 */
export const createHotspotData = (
  {settings}: Component,
  media: readonly MediaObject[],
): PromotionalBannerData => ({
  ...emptyBannerData,
  media,
  fetched: true,
  rotationTimeout: settings?.bannerRotation ?? defaultRotationTimeout,
});

/**
 * Extends the hotspot data, but a hero banner's rotation is taken from
 * autoNextItemPlaybackTimeout: 30 without settings, and 0 once enabledAutoNextItemPlayback is
 * false. Forced muting wins even over startMuted: false.
 */
export const createHeroData = (
  component: Component,
  media: readonly MediaObject[],
): PromotionalBannerData => {
  const {settings = {}} = component;
  return {
    ...createHotspotData(component, media),
    enabledVideoPlayback: settings.enabledVideoPlayback ?? true,
    enabledAutoNextItemPlayback: settings.enabledAutoNextItemPlayback ?? true,
    autoNextItemPlaybackTimeout: settings.autoNextItemPlaybackTimeout ?? defaultAutoNextItemPlaybackTimeout,
    showFullScreenIcon: settings.showFullScreenIcon ?? false,
    startMuted: shouldForceAudioMuted || (settings.startMuted ?? false),
    allowBackgroundPlayback: settings.allowBackgroundPlayback ?? true,
  };
};

/**
 * One item only, so the rotation timeout stays at 0.
 */
export const createDynamicData = (media: MediaObject): PromotionalBannerData => ({
  ...emptyBannerData,
  media: [media],
  fetched: true,
  enabledVideoPlayback: true,
});
