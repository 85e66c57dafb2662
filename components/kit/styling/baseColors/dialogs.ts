/*
 * Derives the colours of popups, modals and the PIN keyboard from the palette, for
 * createBaseColors to spread among the other groups. The two ends of the popup background serve
 * the popup and the keyboard alike, so changing either shows in both.
 */
import type {ColorPalette} from '../palette';
import {transparent} from '../colors';
import {high, medium, xlow} from './levels';

/** What lies above the screens. */
export const dialogs = ({black, button, error, label1, overlayShade, popup, red, white}: ColorPalette) => {
  const {top, bottom} = popup.background;
  // The annotation keeps this a pair; without it TypeScript infers string[] and readers lose the
  // fixed length. A top of '#111111' and a bottom of '#222222' give ['#111111', '#222222'].
  const gradient: [string, string] = [top, bottom];
  // overlayShade reaches both popup.overlay and ctaOverlay, so the two shades cannot differ.
  return {
    popup: {
      background: top,
      backgroundBottom: bottom,
      menuBackground: 'transparent',
      gradient,
      overlay: {background: overlayShade, backgroundTransparent: transparent(black, 0)},
      text: label1,
      icon: label1,
      closeIcon: transparent(label1, xlow),
      buttonSeparator: transparent(label1, xlow),
      subtitle: label1,
    },
    errorPopup: {background: error, text: label1},
    upsellPopup: {
      channelListBackground: transparent(white, 0.05),
      channelIconBackground: transparent(white, 0.08),
    },
    voucherModal: {background: transparent(black, 0.95)},
    receiptPopup: {price: {text: transparent(white, high)}},
    ctaOverlay: {shade: overlayShade},
    easAlertModal: {
      background: red,
      text: white,
      navArrow: {icon: {focused: white, default: transparent(white, medium)}},
    },
    pinKeyboard: {
      headerBackground: bottom,
      message: transparent(label1, high),
      pinPadBackground: top,
      cancel: {text: label1},
      button: {
        text: label1,
        focused: {text: button.primary.text.focused, background: button.primary.background.focused},
      },
    },
  };
};
