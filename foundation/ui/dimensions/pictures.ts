import {box} from './byDevice';

export const pictures = {
  mobileTile: {default: box([160, 90], [160, 90], [120, 68])},
  standardTile: {tabletLandscapeBinge_16_9: box([400, 225])},
  seriesTile: box([280, 158], [200, 113], [140, 79]),
  epgPopup: box([480, 270], [360, 202]),
  newDetailPage: {
    background: box([1920, 1080]),
    infoSectionPoster: box([400, 600]),
    extrasSectionPoster: box([240, 360]),
    fullSynopsisOverlayPoster: box([400, 600]),
  },
  detailPage: {
    default: box([1920, 1080], [1024, 576], [640, 360]),
    tabletLandscape: box([1366, 768]),
  },
  vodPromotionalBanner: {
    default: box([836, 470], [1024, 1024], [480, 600]),
    tabletLandscape: box([1366, 768]),
  },
};
