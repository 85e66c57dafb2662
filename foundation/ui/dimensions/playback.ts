import type {Size} from '../screen';
import {sized} from './byDevice';

export const playback = {
  videoSize: (width: number): Size => ({width, height: Math.round((width * 9) / 16)}),
  player: {
    progressBar: {
      default: {
        paddingBottom: sized(12, 8),
        containerHeight: sized(60, 40),
        expandedHeight: sized(40, 24),
        progressHeight: sized(8, 4),
      },
    },
    bigScreenPadding: {top: 40, bottom: 56, horizontal: 72},
  },
  playerMediaDetails: {width: 700, containerHeight: 470, smallContainerHeight: 400},
  chromecast: {
    floatingButton: {height: 50, right: 16, bottom: 16},
    statusBar: {height: 40, paddingTop: 10},
    volumeBar: {height: 20, barHeight: 4},
    remoteControl: {
      container: {maxHeight: 560},
      collapseIcon: {width: 24},
      expanded: {iconTop: {height: 40}, innerContainer: {maxWidth: 500}},
    },
  },
  epg: {
    timeBarHeight: sized(60, 50),
    timeBarCurrentTimeHeight: sized(36, 28),
    timeLine: {top: 0, width: 2, height: sized(60, 50)},
    detailsPopup: {
      width: {bigScreen: 1400, tabletLandscape: 900, tabletPortrait: 700},
      button: {iconSize: sized(40, 32)},
    },
  },
};
