import {StylesUpdater, transparent} from '@/components/kit/styling';
import {isTVOS} from '@/foundation/platform';

/** Milliseconds. */
export const tvScreenConstants = {
  tuneDelay: isTVOS ? 500 : 1000,
  /** After so long a quiet, a request to tune passes at once. */
  immediateTuneAfter: isTVOS ? 1000 : 2000,
  /** Between two steps of a held channel key. */
  channelKeyThrottle: 200,
} as const;

/** Of the panel that slides into the tablet's TV screen. */
export const mobileLeftSectionWidth = 505;

export const tvScreenCommonStylesUpdater = new StylesUpdater(({tvScreen: {overlay}}) => ({
  gradientColors: [transparent(overlay.shade, 0), overlay.shade],
}));
