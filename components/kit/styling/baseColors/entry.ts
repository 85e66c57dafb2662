/*
 * Gives the loading, welcome, login and account screens and the main menu their colours, as one
 * group of the object that createBaseColors assembles. Most texts come from label1, whole or
 * faded, while the menu's buttons follow the palette's menu entries.
 */
import type {ColorPalette} from '../palette';
import {transparent} from '../colors';
import {medium, screenBackground, xxlow} from './levels';

/** From the first picture to the main menu. */
export const entry = (palette: ColorPalette) => {
  const {background3, black, button, gradient3, label1, menu, notificationsPanel, red, white} = palette;
  // A menu.base of '#123456' becomes both the focused background and the selectionIndicator of a
  // menu button. Where focus makes no difference, as for the menu icon or the body text of a
  // notification, both states are still filled in, so that a sheet choosing by focus finds a
  // colour either way.
  return {
    firstLoadingScreen: {spinner: {gradient: {start: gradient3.start, stop: gradient3.stop}}},
    welcomePage: {link: {text: label1, underline: label1}},
    loginScreen: {background: screenBackground},
    registration: {accountActivation: {title: label1}},
    resetPassword: {label: label1, fadedLabel: transparent(label1, medium)},
    forgotCredentials: {
      text: {focused: button.primary.text.focused, unfocused: button.primary.text.unfocused},
      textBackground: background3,
    },
    mainMenu: {
      background: menu.background,
      button: {
        background: {focused: menu.base},
        selectionIndicator: menu.base,
        text: {active: menu.text, disabled: transparent(menu.text, xxlow)},
        icon: {focused: menu.text, unfocused: menu.text},
        notifications: {indicator: red},
      },
      gradientColor: black,
      notificationsPanel: {
        backgroundOverlay: transparent(black, medium),
        background: notificationsPanel.background,
        text: label1,
        box: {
          title: {text: label1},
          body: {text: {focused: transparent(label1, medium), unfocused: transparent(label1, medium)}},
          icon: {background: white},
          background: {
            focused: transparent(palette.tile.placeholder.background, medium),
            unfocused: notificationsPanel.button,
          },
        },
      },
    },
  };
};
