/*
 * Maps a palette to the colours of shared widgets, as a plain nested object keyed by widget, part
 * and state. createBaseColors spreads the result beside the other groups, and style sheets receive
 * it through StylesUpdater. Values are fixed, are palette entries passed on as they stand, or are
 * derived from one by transparent with an opacity or by darken. Platform flags are read while the
 * object is built, so a conditional entry holds just one variant, whereas arrowSelector carries a
 * branch for each kind of device.
 */
import {isBigScreen, isMobile} from '@/foundation/platform';
import {darken} from '@/foundation/ui/colors';
import type {ColorPalette} from '../palette';
import {transparent} from '../colors';
import {low, medium, screenBackground, xhigh, xlow, xxhigh, xxlow, xxxlow} from './levels';

/** Buttons, inputs, lists and what else stands on many screens. */
export const controls = (palette: ColorPalette) => {
  // base1 and white each colour two slider segments: the plain one, and through darken with 0.4
  // the one beyond the selectable range. A new base1 thus moves both belowValue and
  // belowSelectableMin. background4 is read only for the top of doubleBackground on mobile;
  // elsewhere that top is 'transparent'.
  const {background3, background4, background5, base1, base2, base3, black, gray} = palette;
  // error and input.background.error are separate palette entries: the first paints the border of
  // focusableTextInput, the second the ground of input, so changing one leaves the other as it
  // was. gradient2.stop is handed out under the key end, which readers of backgroundGradient must
  // use. menu is needed for its base alone, so a focused list item matches the focused button of
  // the main menu.
  const {button, error, gradient2, icons, input, label1, menu, red, toggleSwitch, white} = palette;
  // These are the palette's own objects, and the button group of the result holds them by
  // reference. Writing to button.primary.text in the base colours would therefore change the
  // palette too, even the built-in one. The focused background of primary also serves selectAll,
  // the toggle's knob, the calendar button and the visited steps, so changing it reaches them all.
  const {primary, secondary, destructive} = button;
  // Top-level keys must differ from those of the groups spread after this one: the spread is
  // shallow, so a repeated key would replace the whole branch instead of merging with it.
  // BaseColors is inferred from this literal, so renaming a key breaks the type check wherever the
  // old one is read. In table, paymentLabels.canceled paints both backgroundCanceled and
  // backgroundSeparator, which therefore change together.
  return {
    defaultColors: {
      screenBackground,
      button: {background: secondary.background.focused},
      icon: white,
      iconShadow: black,
      spinner: {default: white, focused: black},
      text: label1,
      link: white,
    },
    transparent: 'transparent',
    backgroundGradient: {start: gradient2.start, end: gradient2.stop},
    doubleBackground: {top: isMobile ? background4 : 'transparent', bottom: 'transparent'},
    parallelNavigator: {column: {left: 'transparent', right: 'transparent'}},
    screenHeader: {title: label1, icon: label1},
    backButton: {icon: isBigScreen ? transparent(white, medium) : white},
    iconRound: {background: background3},
    button: {
      primary,
      secondary,
      tertiary: button.tertiary,
      quaternary: button.quaternary,
      destructive,
    },
    editButtons: {
      delete: {
        text: destructive.text.focused,
        icon: destructive.text.focused,
        background: destructive.background.focused,
      },
      selectAll: {text: primary.text.focused, background: primary.background.focused},
      cancel: {text: secondary.text.focused, background: secondary.background.focused},
    },
    selectionMenu: {text: {active: primary.text.unfocused, selected: primary.text.focused}},
    input: {
      background: {
        focused: input.background.focused,
        unfocused: transparent(input.background.unfocused, isBigScreen ? xxlow : xlow),
        withoutTransparency: black,
        error: input.background.error,
        success: input.background.success,
      },
      text: {focused: input.text.focused, unfocused: input.text.unfocused},
      placeholder: {focused: transparent(black, medium), unfocused: transparent(white, xhigh)},
      label: label1,
      // As letters on a dark ground the red itself is too dark.
      required: darken(red, -0.45),
    },
    focusableTextInput: {
      border: {focused: label1, unfocused: transparent(label1, xlow), error, success: base2},
      text: {focused: label1, unfocused: label1},
    },
    form: {underline: transparent(white, medium)},
    toggleSwitch: {
      active: toggleSwitch.active,
      notActive: toggleSwitch.notActive,
      knob: primary.background.focused,
      icon: primary.text.focused,
      focused: primary.background.focused,
    },
    checkbox: {icon: {focused: black, unfocused: white}, background: white},
    volume: {
      background: {knob: white, progressTrack: white, track: gray, wrapper: black},
      border: white,
    },
    slider: {
      segment: {
        belowValue: base1,
        aboveValue: white,
        belowSelectableMin: darken(base1, 0.4),
        aboveSelectableMax: darken(white, 0.4),
        mark: base3,
      },
    },
    elipseSwitch: {
      background: background5,
      text: label1,
      border: label1,
      separator: transparent(label1, xxxlow),
    },
    arrowSelector: {
      mobile: {background: transparent(white, xxxlow)},
      bigScreen: {
        icon: {primary: white, secondary: black, focused: black, disabled: transparent(white, xlow)},
        border: {primary: white, secondary: 'transparent'},
        iconBackground: {primary: 'transparent', secondary: transparent(white, medium), focused: white},
      },
      text: white,
    },
    calendar: {
      backgroundColor: 'transparent',
      text: {unfocused: primary.text.unfocused, focused: primary.text.focused},
      separator: background3,
      button: {focused: primary.background.focused},
    },
    progressTracker: {
      step: {
        visited: {label: primary.text.focused, background: primary.background.focused},
        notVisited: {
          label: primary.text.unfocused,
          background: transparent(primary.background.focused, xlow),
        },
      },
    },
    listView: {
      item: {
        label: transparent(label1, isBigScreen ? medium : xhigh),
        leftIcon: isBigScreen ? transparent(label1, medium) : icons,
        rightIcon: transparent(label1, xlow),
        selected: {leftIcon: isBigScreen ? label1 : icons},
        focused: {background: menu.base},
      },
    },
    tabBarSelector: {bar: {title: label1, underscore: label1}},
    label: {error: {background: red, text: white}},
    notEntitledLabel: {background: background5, text: white},
    table: {
      background: transparent(palette.background2, xxlow),
      secondaryBackground: transparent(white, xxlow),
      backgroundSuccess: palette.paymentLabels.success,
      backgroundFailure: palette.paymentLabels.failed,
      backgroundPending: palette.paymentLabels.pending,
      backgroundCanceled: palette.paymentLabels.canceled,
      backgroundSeparator: palette.paymentLabels.canceled,
      backgroundPaymentFailed: palette.paymentLabels.paymentFailed,
      backgroundUnpaid: palette.paymentLabels.unpaid,
      borderHeadCell: transparent(white, medium),
      borderCell: transparent(palette.table.borderCell, xlow),
      text: white,
    },
    fullScreenOverlay: {
      background: transparent(black, xxhigh),
      label: label1,
      message: transparent(white, low),
    },
  };
};
