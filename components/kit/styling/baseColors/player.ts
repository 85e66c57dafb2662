/*
 * Colours the player, its progress bar, the details laid over it and the casting controls, for
 * createBaseColors to merge with the other groups. Most parts use black and white from the
 * palette; the played part of the bar follows progress.
 */
import {darken} from '@/foundation/ui/colors';
import type {ColorPalette} from '../palette';
import {transparent} from '../colors';
import {medium, xhigh, xlow, xxhigh, xxxhigh} from './levels';

export const player = (palette: ColorPalette) => {
  // progress drives three places at once: seekablePast as it stands, nonSeekablePast through
  // darken with 0.4, and the ground of the user's time label. Advertisements have their own
  // adProgress and do not follow it.
  const {adProgress, background6, base2, black, icons, input, label1, progress, white} = palette;
  // Focus swaps a player button's contrast: white ground with a near-black icon when focused, no
  // ground and a white icon otherwise. Ground and icon must change together, or a white icon would
  // vanish on the white ground.
  return {
    playerMaskGradient: {background: black},
    playerErrorBanner: {background: black, text: white},
    playerScreen: {
      background: black,
      overlay: palette.playerOverlayShade,
      closeIcon: white,
      playerButton: {
        background: {focused: white, unfocused: 'transparent'},
        icon: {
          focused: transparent(black, xxxhigh),
          unfocused: white,
          disabled: transparent(white, medium),
        },
        border: white,
        tooltip: {background: white, textColor: transparent(black, xxxhigh)},
      },
    },
    progressBar: {
      text: label1,
      segment: {
        ad: adProgress,
        seekablePast: progress,
        seekableFuture: white,
        nonSeekablePast: darken(progress, 0.4),
        nonSeekableFuture: darken(white, 0.4),
      },
      userTimeLabel: {text: label1, background: progress},
    },
    overlayMediaDetails: {
      text: {focused: white, unfocused: transparent(white, medium), mobile: white},
      subtitle: {
        focused: transparent(white, xxhigh),
        unfocused: transparent(white, xlow),
        mobile: transparent(white, xhigh),
      },
      separator: transparent(white, xlow),
      series: {separator: transparent(black, xxxhigh)},
    },
    floater: {border: white},
    chromecast: {
      collapseIcon: icons,
      connectedIcon: base2,
      remoteController: {container: {background: background6}},
      volumeBar: {current: white, available: input.background.unfocused},
      playbackOverlay: {connected: white},
      receiver: {parentalControl: {background: black, text: label1}},
    },
  };
};
