/*
 * Derives the colours of settings, profiles, devices and feedback from the palette, as a group for
 * createBaseColors. The bigScreen and mobile branches are both filled in on any device, so sheets
 * choose between them; only the ground of the personal data toast is settled here, by isMobile.
 */
import {isMobile} from '@/foundation/platform';
import type {ColorPalette} from '../palette';
import {transparent} from '../colors';
import {low, medium, screenBackground, xhigh, xlow, xxlow, xxxxlow} from './levels';

/** The settings and the profiles. */
export const settings = (palette: ColorPalette) => {
  const {background1, background2, background3, background4, base2, base3, black} = palette;
  // gradient1 is handed on whole, so the profile selection reads it in the palette's own form.
  // menu serves only the border of a selected feedback reason, which thus keeps to the main menu's
  // base colour.
  const {button, gradient1, icons, label1, menu, subscriptions, white} = palette;
  // Shared by the profile's sublabel and the two advertising texts. The mobile descriptions make
  // the same call themselves, so a new level here does not reach them.
  const faded = transparent(label1, medium);
  // The subscriptions branch takes its border from planTileBorder, as the tile in payments does,
  // so both outlines change together. The unfocused feedback button uses 0.04, a literal outside
  // the shared opacity levels, which a change to those levels leaves alone.
  return {
    settingsScreen: {
      avatarSelectionCover: transparent(black, medium),
      background: screenBackground,
      transparentBackground: transparent(black, xxlow),
      headerBackground: background4,
      underlineBackground: white,
      title: label1,
      contentText: label1,
      note: transparent(label1, low),
      profile: {wizard: {label: transparent(label1, xhigh), sublabel: faded}},
      ads: {sublabel: faded, advertisingId: {text: faded}},
      subscriptions: {
        borderColor: subscriptions.planTileBorder,
        mainBackground: background2,
        messageBackground: background1,
        messageColor: white,
        warningIconColor: white,
      },
      personalData: {toastBackground: isMobile ? background1 : transparent(white, xxxxlow)},
      settingsTextBar: {text: white, border: white},
      bigScreen: {
        profileSelect: {
          name: label1,
          item: {name: label1},
          navArrow: {background: {focused: transparent(white, xxlow)}},
          background: {gradient: gradient1},
        },
      },
      mobile: {
        list: {tabletSubtitle: label1},
        profile: {
          name: label1,
          tile: {borderColor: white},
          switch: {text: transparent(button.secondary.text.focused, xhigh)},
          clickableOption: {title: label1, description: transparent(label1, medium)},
        },
        device: {
          listItem: {
            label: label1,
            icon: icons,
            background: background3,
            operator: base3,
            current: base2,
          },
          buttonDescription: transparent(label1, medium),
        },
      },
      feedback: {
        text: label1,
        reasonsSelect: transparent(black, xlow),
        reasonButton: {
          indicator: {
            default: {border: white},
            focused: {border: button.primary.text.focused},
            selected: {border: menu.base, background: white},
          },
          background: {focused: button.primary.background.focused, unfocused: transparent(white, 0.04)},
          text: {focused: button.primary.text.focused, unfocused: button.primary.text.unfocused},
        },
      },
    },
    userAvatar: {placeholder: {background: palette.userAvatar.background.placeholder}},
  };
};
