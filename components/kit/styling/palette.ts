/*
 * Holds the built-in colours as one nested record and derives the palette's type from it. The
 * record is also the list of what a styling document may set: `getColorPaletteFromObject` walks
 * its keys and looks up the same path in the document, so a path that is absent here is ignored
 * there. Renaming or removing a key therefore cuts off the documents that use it, and it breaks
 * the base colours that read it. The merged palette keeps this shape, except for groups left
 * without any colour.
 */
import {transparent} from './colors';

/** The version of the operator's styling documents that these paths stand for. */
export const paletteVersion = '5';

/** Colours that stay whatever the operator's look. */
export const constColors = {white: '#FFFFFF', black: '#000000', gray: '#3B3B3B'} as const;

/** Only an operator's look sets these. */
type ChannelIconColors = {
  /**
   * The explicit `undefined` matters: the merge visits only keys that exist in the built-in
   * record. With `focused: undefined` present, a document's `epg.grid.channelIcon.focused` is
   * taken; without the key it would be passed over.
   */
  channelIcon: {focused?: string | undefined; unfocused?: string | undefined};
};

/**
 * Typed by hand because `grid` and `list` may be missing after a merge, although they are present
 * here. With no document both are dropped, since they hold no colours; a document that names only
 * `epg.grid.channelIcon.focused` yields a `grid` with that one colour and still no `list`. Code
 * that reads them has to allow for both cases.
 */
const epg: {
  unfocused: string;
  focused: string;
  timebar: {past: string; future: string};
  grid?: ChannelIconColors;
  list?: ChannelIconColors;
} = {
  unfocused: '#8FA5C0',
  focused: '#002E56',
  timebar: {past: '#1A1659', future: '#000000'},
  grid: {channelIcon: {focused: undefined, unfocused: undefined}},
  list: {channelIcon: {focused: undefined, unfocused: undefined}},
};

/** Every colour of the application; a styling document names the ones that it replaces by the same paths. */
export const builtInColors = {
  white: constColors.white as string,
  black: constColors.black as string,
  gray: constColors.gray as string,
  red: '#CB2828',
  label1: '#FFFFFF',
  icons: '#FFFFFF',
  gradient1: {start: '#002E56', stop: '#002060'},
  gradient2: {start: '#002E56', stop: '#002060'},
  gradient3: {start: '#000000', stop: '#000000'},
  background1: '#131031',
  background2: '#313436',
  background3: '#6F6F6F',
  background4: '#002E56',
  background5: '#000000',
  background6: '#2C2748',
  base1: '#00F2FF',
  base2: '#0CB072',
  base3: '#F1C410',
  error: '#CB2828',
  menu: {base: '#002E56', background: '#597B9E', text: '#FFFFFF'},
  overlayShade: transparent('#000000', 0.8),
  playerOverlayShade: transparent('#000000', 0.7),
  tile: {
    text: {focused: '#000000', unfocused: '#FFFFFF'},
    background: {selected: '#FFFFFF', default: 'transparent'},
    placeholder: {background: '#597B9E'},
    checkbox: {border: '#C9C9C9'},
  },
  sportEventTile: {background: '#FFFFFF', teamName: '#000000'},
  input: {
    background: {focused: '#FFFFFF', unfocused: '#FFFFFF', error: '#D6ACAC', success: '#ACD6BF'},
    text: {focused: '#000000', unfocused: '#FFFFFF'},
  },
  progress: '#CB2828',
  adProgress: '#FCB52A',
  userAvatar: {background: {placeholder: transparent('#FFFFFF', 0.2)}},
  paymentLabels: {
    canceled: '#6F6F6F',
    failed: '#FF2D55',
    unpaid: '#5856D6',
    paymentFailed: '#FF2D55',
    pending: '#FF9500',
    success: '#0CB072',
    gracePeriod: '#5A00FF',
  },
  channelTile: {
    background: '#313436',
    iconContainerBackground: '#1F2224',
    iconContainerBackgroundUnfocused: 'transparent',
    text: '#FFFFFF',
    channelIcon: {lcn: {default: '#000000', selected: '#8FA5C0'}},
  },
  button: {
    primary: {
      background: {focused: '#FFFFFF', unfocused: '#000000', selected: '#78BDE8', special: '#5856D6'},
      text: {focused: '#000000', unfocused: '#FFFFFF', selected: '#FFFFFF'},
    },
    secondary: {
      background: {focused: '#FFFFFF', unfocused: '#8FA5C0'},
      text: {focused: '#000000', unfocused: '#FFFFFF'},
    },
    tertiary: {
      background: {focused: '#78BDE8', unfocused: '#FFFFFF'},
      text: {focused: '#000000', unfocused: '#FFFFFF'},
    },
    quaternary: {
      background: {focused: {start: '#5A00FF', stop: '#8C70EC'}, unfocused: '#002E56'},
      text: {focused: '#FFFFFF', unfocused: '#FFFFFF'},
    },
    destructive: {
      background: {focused: '#CB2828', unfocused: transparent('#CB2828', 0.3)},
      text: {focused: '#FFFFFF', unfocused: '#FFFFFF'},
    },
  },
  channelIcon: {background: '#000000', text: {numberInput: '#FFFFFF'}},
  popup: {background: {top: '#000000', bottom: '#002E56'}},
  epg,
  toggleSwitch: {active: '#000000', notActive: '#8FA5C0'},
  notificationsPanel: {background: '#212131', button: transparent('#FFFFFF', 0.1)},
  table: {borderCell: '#979797'},
  recordingLimitations: {text: '#FFFFFF', background: transparent('#FFFFFF', 0.5)},
  subscriptions: {
    discount: {background: '#00B36C', text: '#FFFFFF'},
    oneTimeSub: {background: '#24bdd6', text: '#FFFFFF'},
    planOptionLabel: '#554998',
    planTileBorder: '#554998',
  },
  tags: {liveBroadcastFuture: '#6F6F6F', liveBroadcastNow: '#CB2828', new: '#0078FF', now: '#FF007D'},
};

/**
 * Taken from the record, so a new colour is typed at once. The casts to `string` on white, black
 * and gray keep their literal types out of it; otherwise no other text would fit those three.
 */
export type ColorPalette = typeof builtInColors;
