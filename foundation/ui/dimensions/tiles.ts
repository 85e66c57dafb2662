import {basics} from './basics';
import {box, sized} from './byDevice';

const {margins} = basics;

export const tiles = {
  tile: {
    ...box([408, 353], [224, 189], [160, 150]),
    poster: box([408, 229], [224, 126], [160, 90]),
    vertical: {
      ...box([224, 428], [150, 330], [110, 225]),
      poster: box([224, 336], [150, 225], [110, 165]),
    },
    borderRadius: sized(12, 6),
    borderWidth: sized(4, 2),
    borderPadding: sized(4, 2),
    enlargementScale: sized(1.2, 1),
    marginHorizontal: sized(12, 8),
    descriptionHorizontalPadding: sized(8, 6),
    iconHeight: sized(64, 40, 32),
    checkboxSize: sized(32, 24, 20),
    progress: {width: sized(160, 120, 80), height: sized(4, 3, 2)},
    channelIcon: box([60, 60], [40, 40]),
    videoThumbnail: {width: sized(320, 240, 160)},
  },
  mediaTile: {
    frameThickness: sized(8, 4),
    margin: 8,
    padding: sized(24, 0),
    bottomMargin: 6,
  },
  channelTile: {logoWidthRatio: 0.6, logoHeightRatio: 0.4},
  eventTile: {height: 84},
  swimlane: {
    itemWidth: sized(432, 232, 168),
    itemHeight: sized(353, 197, 158),
    verticalItemWidth: sized(252, 158, 118),
    verticalItemHeight: sized(428, 338, 233),
    defaultInsets: {
      top: margins.medium,
      right: margins.large,
      bottom: sized(margins.xLarge, margins.medium),
      left: margins.small,
    },
    horizontalMargin: sized(24, 8),
    verticalMargin: sized(24, 8),
  },
  animatedSwimlane: {
    headerSize: {height: sized(50, 30, 25), verticalMargin: sized(8, 2), icon: sized(40, 24, 20)},
    headerDefaultHeight: sized(66, 34, 29),
  },
  menuTile: {
    circleTileWidth: sized(200, 120, 88),
    rectangleTileWidth: sized(290, 120, 88),
    tileHeight: sized(216, 120, 88),
    rectangleTileBorderRadius: sized(12, 8),
    borderWidth: sized(4, 2),
    borderPadding: sized(4, 2),
    gridTileMargin: sized(24, 16, 12),
    numberOfTileInPortraitGrid: sized(4, 4, 3),
    numberOfTileInHorizontalGrid: sized(6, 6, 5),
  },
  reelTile: {
    vertical: {
      ...box([126, 330], [126, 330], [108, 260]),
      poster: box([126, 224], [126, 224], [108, 192]),
    },
  },
  swimlaneWithHighlightedBanner: {
    tileWidth: 280,
    tileHeight: 420,
    focusedTileWidth: 560,
    tileBorderWidth: 4,
    nameBottomOffset: 16,
  },
  applicationTile: {...box([320, 180]), borderWidth: 4, labelHeight: 48},
};
