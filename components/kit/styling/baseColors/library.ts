/*
 * Supplies the colours of the film, search, recordings and recommendations screens, as a group
 * that createBaseColors spreads into the whole. Nearly every text is label1, whole or faded, so
 * that one palette entry decides whether these screens can be read.
 */
import {isBigScreen} from '@/foundation/platform';
import type {ColorPalette} from '../palette';
import {transparent} from '../colors';
import {high, medium, screenBackground, xhigh} from './levels';

/** What the viewer looks through: films, search, own recordings. */
export const library = (palette: ColorPalette) => {
  const {background3, background4, background5, base2, base3, label1, red} = palette;
  // promotionalBanner occurs twice, and the two are independent: the one inside vodScreen holds
  // backgrounds, indicator and details, the top-level one synopsis and metadata. Both the
  // bigScreen and mobile branches of searchScreen are built on any device, so the sheet must pick
  // the right one; metadata, by contrast, is already settled by isBigScreen.
  return {
    vodScreen: {
      background: screenBackground,
      label: label1,
      navigator: {
        background: 'transparent',
        text: {focused: label1, unfocused: transparent(label1, medium)},
        selector: {text: label1},
        separator: transparent(label1, medium),
      },
      promotionalBanner: {
        background: {framed: background4, full: background5},
        progressIndicator: {active: base3, inactive: label1},
        details: {text: label1},
      },
    },
    promotionalBanner: {
      synopsis: {text: label1},
      metadata: {text: isBigScreen ? label1 : transparent(label1, high)},
    },
    searchScreen: {
      background: screenBackground,
      header: label1,
      subcategory: label1,
      icon: label1,
      iconBackground: 'transparent',
      history: label1,
      phrase: {text: label1},
      bigScreen: {button: {background: 'transparent', text: label1}},
      mobile: {button: {background: background3}},
    },
    libraryScreen: {
      title: label1,
      background: screenBackground,
      quota: {
        descriptionText: transparent(label1, xhigh),
        valueText: label1,
        bar: {used: base2, remaining: background3, low: red},
      },
    },
    recordingLimitations: {
      text: palette.recordingLimitations.text,
      background: palette.recordingLimitations.background,
    },
    recommendationsScreen: {background: screenBackground},
  };
};
