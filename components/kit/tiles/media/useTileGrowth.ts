/*
 * Decides whether a tile can grow, whether it holds a preview and whether that plays. In a desktop
 * browser, pointing at the tile starts the enlargement, and its completion callback in turn starts
 * playback if that is allowed. On other platforms the answer is a constant that rules out all
 * three.
 */
import {useContext, useState} from 'react';
import {useEnlargement, useUserInactive, type EnlargementValue} from '@/components/kit/focus';
import {useFunction} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {TilePreviewContext} from '../preview/TilePreviewContext';

export interface TileGrowthProps {
  previewPlaybackSupported?: boolean | undefined;
  previewPlaybackEnabled?: boolean | undefined;
  /**
   * Not the sole way to grow: a tile that holds a preview grows without it.
   */
  enlargementEnabled?: boolean | undefined;
  /** Milliseconds that the focus must rest on the tile. */
  enlargementDelay?: number | undefined;
  onEnlargementChange?: ((value: EnlargementValue) => void) | undefined;
}

interface Options extends TileGrowthProps {
  vertical: boolean;
  isBlocked: boolean;
  /** By the focus or the pointer. */
  isPointedAt: boolean;
}

interface TileGrowth {
  /** None where the tile never grows. */
  value?: EnlargementValue | undefined;
  /** Whether the tile holds a preview, and whether it plays. */
  hasPreview: boolean;
  isPreviewPlaying: boolean;
}

/** Under a mouse a tile grows, and plays what it shows. */
const useGrowthUnderMouse = (options: Options): TileGrowth => {
  const {vertical, isBlocked, isPointedAt, enlargementEnabled = false, enlargementDelay} = options;
  const {previewPlaybackSupported = false, previewPlaybackEnabled = false} = options;
  const preview = useContext(TilePreviewContext);
  const isUserInactive = useUserInactive();
  const hasPreview =
    preview !== undefined && !vertical && previewPlaybackSupported && mw.configuration.isTilePlaybackEnabled;
  const isPlaybackAllowed = hasPreview && !isBlocked && previewPlaybackEnabled && !isUserInactive;
  const isActive = !vertical && (enlargementEnabled || hasPreview);

  const [isStarted, setStarted] = useState(false);
  // Set during render, so React renders again at once. Playback that was interrupted, say by an
  // inactive user, does not resume by itself; the tile has to report an enlargement anew.
  if (isStarted && !isPlaybackAllowed) setStarted(false);
  const value = useEnlargement({
    shouldEnlarge: isActive && isPointedAt,
    delay: enlargementDelay,
    active: isActive,
    onEnlargementChange: options.onEnlargementChange,
    onEnlargeStateChange: useFunction((enlarged: boolean) => setStarted(enlarged && isPlaybackAllowed)),
  });
  // The hook above runs even for tiles that cannot grow, so its value is withheld here.
  return {value: isActive ? value : undefined, hasPreview, isPreviewPlaying: isStarted && isPlaybackAllowed};
};

const nothing: TileGrowth = {hasPreview: false, isPreviewPlaying: false};

/**
 * Chosen once when the module loads, so the order of hooks cannot change between renders.
 */
export const useTileGrowth = isDesktopBrowser ? useGrowthUnderMouse : (_options: Options) => nothing;
