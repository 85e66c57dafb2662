/*
 * Turns the palette into the colours of channel tiles, the TV screen and the programme guide, for
 * createBaseColors to merge with the other groups. Shared shades are worked out first, then placed
 * in the nested result. The guide's channel tiles may have colours of their own in the palette;
 * where these are absent, the shades prepared here step in. Big screens and other devices get
 * different grid colours, chosen while the object is built.
 */
import {isBigScreen, isMobile} from '@/foundation/platform';
import type {ColorPalette} from '../palette';
import {transparent} from '../colors';
import {high, low, medium, screenBackground, xlow, xxhigh, xxlow, xxxlow} from './levels';

/** Channels and their programme. */
export const guide = (palette: ColorPalette) => {
  const {background1, background3, base1, base2, black, button, epg, gray, icons, label1, red, white} =
    palette;
  // background and text here belong to the channel tile, not to the numbered backgrounds or label1
  // above. text is passed on as it stands to both channelShortDetails.text and its lcn.
  const {background, iconContainerBackground, iconContainerBackgroundUnfocused, text} = palette.channelTile;
  // lcn.default also becomes the ground of channelNumber, so changing it repaints the number there
  // as well as on the tile.
  const {lcn} = palette.channelTile.channelIcon;
  // This comes from the palette's top-level channelIcon, a different entry from
  // channelTile.channelIcon, which supplies lcn. In the channel grid it is used whole for the
  // selected icon and with xlow opacity for the others.
  const channelIcon = palette.channelIcon.background;
  // One shade for borders, focused navigation and the grid off the big screen. It derives from
  // white, so an operator's own white tints all of these.
  const faint = transparent(white, xxxlow);
  // Off the big screen the grid's active and unfocused shades are the same, so these two states
  // differ in a channel tile only if the palette sets its own colours. gridUnfocused also paints
  // the programme tiles, which those channelIcon colours do not touch.
  const [gridActive, gridUnfocused] = isBigScreen
    ? [transparent(epg.focused, 0.25), transparent(epg.unfocused, 0.08)]
    : [faint, faint];
  // With no epg.grid on a big screen, the active channel tile gets epg.focused at 0.25; with
  // epg.grid.channelIcon.focused set to '#336699', it gets that colour. The || lets an empty
  // string fall back just as undefined does. The ?. covers a missing list or grid only: once one
  // exists, it must hold a channelIcon. A focused programme tile tests isMobile, not isBigScreen,
  // so a device with neither flag would get epg.focused there but faint when active.
  return {
    channelIcon: {
      background: {
        default: channelIcon,
        epgDefault: 'transparent',
        channelGrid: {default: transparent(channelIcon, xlow), selected: channelIcon},
      },
    },
    channelShortDetails: {
      background: {default: 'transparent', focused: transparent(background, xxhigh)},
      iconContainer: {
        background: {
          default: 'transparent',
          focused: iconContainerBackground,
          unfocused: iconContainerBackgroundUnfocused,
        },
      },
      text,
      channelIcon: {
        background: {focused: 'transparent'},
        lcn: {background: {default: lcn.default, selected: lcn.selected, focused: 'transparent'}, text},
      },
      actionContainer: {background: {default: transparent(background, xxhigh), focused: base1}},
    },
    channelNumber: {background: lcn.default, text: label1},
    channelList: {separator: transparent(white, xlow)},
    channelDetailsScreen: {
      background: background1,
      events: {background: screenBackground},
      date: {text: label1},
    },
    tvScreen: {
      background: screenBackground,
      foldableEpg: {channelListBackground: 'transparent'},
      parentalOverlay: {blockedBackground: black},
      channelNumberInput: palette.channelIcon.text.numberInput,
      clock: white,
      datepicker: {
        background: transparent(white, xxlow),
        border: faint,
        arrow: label1,
        text: {focused: label1, unfocused: transparent(label1, medium)},
      },
      navArrow: {background: {focused: faint}},
      navButton: {background: {focused: faint}, text: label1, icon: label1},
      oneChannelEpg: {hint: {text: label1, icon: transparent(label1, medium)}},
      overlay: {shade: palette.playerOverlayShade},
      zapGesture: {mainFeedback: {background: gray}, successFeedback: {background: white}},
    },
    epgScreen: {
      label: label1,
      icon: icons,
      backTip: label1,
      list: {
        channelTile: {
          active: epg.list?.channelIcon.focused || faint,
          unfocused: epg.list?.channelIcon.unfocused || 'transparent',
        },
      },
      grid: {
        verticalTimeIndicator: {
          line: red,
          text: white,
          shadeGradient: {start: transparent(white, xlow), end: 'transparent'},
        },
        bar: {background: black, text: label1},
        channelTile: {
          active: epg.grid?.channelIcon.focused || gridActive,
          unfocused: epg.grid?.channelIcon.unfocused || gridUnfocused,
        },
        tile: {
          active: isBigScreen ? transparent(epg.unfocused, 0.25) : faint,
          focused: isMobile ? faint : epg.focused,
          unfocused: gridUnfocused,
          border: faint,
          text: {focused: label1, unfocused: transparent(label1, high)},
          icon: icons,
          completedRecordingIcon: base2,
        },
        detailsPopup: {
          background: palette.popup.background.bottom,
          text: label1,
          subtitle: transparent(label1, medium),
          icon: icons,
        },
      },
      timeBar: {
        background: {
          past: transparent(epg.timebar.past, low),
          future: transparent(epg.timebar.future, xxlow),
        },
        border: transparent(white, xlow),
        text: label1,
      },
      epgGridTimeBarBubble: {background: red, text: white},
      columnEpg: {
        timeBubble: {background: button.primary.background.focused, text: button.primary.text.focused},
        separator: {small: background3, big: background3},
      },
      topInfoContainer: {background: screenBackground},
      player: {blockedBackground: background3},
      favoriteIcon: white,
    },
  };
};
