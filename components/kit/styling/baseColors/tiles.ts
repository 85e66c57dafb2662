/*
 * Derives the colours of tiles, column tiles, sport events, swimlanes and tags from one palette.
 * The palette's entries are either passed on as they are or faded by `transparent` with a level
 * from `levels`, so a styling document that replaces a palette colour reaches the places derived
 * from it here. Nothing is cached or changed: a call builds a new record, and a new palette needs
 * a new call.
 */
import type {ColorPalette} from '../palette';
import {transparent} from '../colors';
import {medium, xhigh, xlow, xxlow, xxxlow, xxxxhigh} from './levels';

/** The items of rows and grids, with the labels on them. */
export const tiles = (palette: ColorPalette) => {
  const {background5, base1, base2, black, icons, label1, red, sportEventTile, tags, tile, white} = palette;
  const {focused, unfocused} = tile.text;
  // `tile` and `columnTile` hold this same object, as they do `placeholder`, so a change here
  // shows in both.
  const liveLabel = {background: red, text: white};
  // The icon is the unfocused text colour made faint. If that colour is `transparent` itself, the
  // level has no effect and the icon stays invisible.
  const placeholder = {background: tile.placeholder.background, icon: transparent(unfocused, xxxlow)};
  return {
    tile: {
      contentText: {focused, unfocused},
      background: {selected: tile.background.selected, default: tile.background.default},
      channelIcon: {background: white},
      liveLabel,
      gradient: {background: black},
      poster: {placeholder, mask: {background: transparent(black, xlow)}},
      playButtonOverlay: {background: transparent(black, xxlow)},
      description: {
        color: transparent(unfocused, xhigh),
        gradient: {start: transparent(black, xxxxhigh), stop: transparent(black, 0)},
      },
      separator: {focused: transparent(focused, xlow), unfocused: transparent(unfocused, xlow)},
      checkbox: {border: tile.checkbox.border},
      overlay: {backgroundColor: transparent(black, medium)},
    },
    columnTile: {
      time: unfocused,
      title: unfocused,
      subtitle: transparent(unfocused, xhigh),
      moreActionsIcon: transparent(unfocused, xlow),
      border: transparent(unfocused, xxxlow),
      userIcon: unfocused,
      seriesIcon: unfocused,
      commonIcons: {focused: black, unfocused: icons},
      liveLabel,
      poster: {playIcon: unfocused, placeholder},
    },
    sportEventTile: {background: sportEventTile.background, teamName: sportEventTile.teamName},
    swimlane: {header: label1, headerAction: base1, navArrow: {background: black}},
    tags: {
      monochromatic: {background: white, text: black},
      now: {background: tags.now, text: white},
      liveBroadcast: {
        now: {background: tags.liveBroadcastNow, text: white},
        future: {background: tags.liveBroadcastFuture, text: white},
      },
      new: {background: tags.new, text: white},
      purchasablePpv: {background: base1, text: white},
      purchasedPpv: {background: base2, text: white},
      newRecording: {background: base2, text: white},
      dateTime: {background: background5, text: white},
      pcRating: {background: white, text: black},
    },
  };
};
