/*
 * Colours the views that show one film or programme in detail, within the object that
 * createBaseColors assembles. mediaDetailsScreen takes its texts from label1, while
 * newMediaDetails rests mainly on black and white, so a new label1 changes the former but only the
 * tag of the latter.
 */
import {isBigScreen} from '@/foundation/platform';
import type {ColorPalette} from '../palette';
import {transparent} from '../colors';
import {high, medium, screenBackground, xhigh, xlow, xxhigh, xxlow, xxxhigh, xxxlow} from './levels';

/**
 * Off the big screen the details have a black ground and the poster's gradient ends in
 * gradient2.stop; on it the ground is 'transparent' and the gradient core black.
 */
export const mediaDetails = ({background2, black, gradient2, gray, label1, tile, white}: ColorPalette) => ({
  mediaInfoView: {background: gradient2.stop},
  mediaDetailsScreen: {
    background: isBigScreen ? 'transparent' : black,
    synopsis: {text: label1},
    label: label1,
    icon: label1,
    episodeTile: {icon: transparent(tile.text.unfocused, xhigh)},
    poster: {gradientCore: isBigScreen ? black : gradient2.stop},
    buttonsRow: {background: 'transparent', separator: transparent(label1, xxxlow)},
    content: {background: screenBackground},
    rental: {color: white},
    seasonPicker: {background: background2},
  },
  newMediaDetails: {
    title: white,
    synopsis: white,
    label: transparent(white, high),
    separator: transparent(white, xxhigh),
    icon: transparent(black, xlow),
    disabledAction: {backgroundColor: transparent(white, xlow)},
    overlay: {backgroundColor: transparent(black, xxxhigh)},
    tag: label1,
    tile: {
      text: {focused: black, unfocused: white},
      info: {focused: transparent(black, xxhigh), unfocused: transparent(white, xxhigh)},
      progressBar: {backgroundColor: transparent(black, xxlow)},
      background: {focused: white, unfocused: gray},
      overlay: {backgroundColor: transparent(black, medium)},
    },
  },
  mediaPreview: {button: {background: transparent(black, xxlow)}},
});
