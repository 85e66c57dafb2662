/*
 * Holds the shared styles of the catalogue's pages. Sizes come from the application's own
 * dimensions, with a value for each of three kinds of screen where the layout differs, and colours
 * come from the palette passed to the callback. Components obtain the result through useStyles.
 * Constants above the updater are worked out once, when the module is loaded, so the kind of
 * screen must be settled before that.
 */
import type {DimensionValue} from 'react-native';
import {createStyles, StylesUpdater} from '@/components/kit/styling';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';

const {buttons, icon, margins, popup, screen, swimlane, tile} = dimensions;
/**
 * Shared by section, hero and row, so that their contents start on the same vertical line.
 */
const {paddingHorizontal} = screen.container;
/**
 * Puts the three values in a fixed order: big screen, tablet, mobile. The big screen's value is
 * the default, so it also applies wherever getValue finds neither of the other two fitting.
 */
const byScreen = <T>(bigScreen: T, tablet: T, mobile: T) =>
  getValue({defaultValue: bigScreen, tablet, mobile});

/**
 * The room that a tile's border and its padding take on a big screen; zero elsewhere. The tiles
 * style adds it as padding and takes it away as margin, so a border of 4 and a padding of 2 would
 * move the content by 6 - 6 = 0 while leaving 6 for the frame inside the strip.
 */
const frame = byScreen(tile.borderWidth + tile.borderPadding, 0, 0);

/**
 * The gap between tiles is the swimlane's item width less the tile's width, so each tile starts
 * one item width after the last: 300 and 280 would give a gap of 20. Percentages set the columns:
 * icon cells go ten, eight or four to a line, and groups five, four or two. On mobile a sample is
 * stacked, which is why its name takes the full width there.
 */
export const lookStyles = new StylesUpdater(colors =>
  createStyles({
    page: {flex: 1, backgroundColor: colors.backgroundGradient.end},
    content: {paddingBottom: margins.huge, gap: margins.xxxxLarge},
    section: {paddingHorizontal, gap: margins.xLarge},
    heading: {color: colors.swimlane.header},
    text: {color: colors.defaultColors.text},
    faded: {color: colors.resetPassword.fadedLabel},
    separator: {backgroundColor: colors.tvScreen.datepicker.border},
    /** As far apart as in a row. */
    tileGrid: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      columnGap: byScreen(swimlane.itemWidth - tile.width, 0, 0),
    },
    edges: {width: 320, height: 180, justifyContent: 'center'},
    top: {top: 0},
    bottom: {bottom: 0},
    blurred: {marginHorizontal: margins.xxLarge, padding: margins.large},
    overTile: {position: 'absolute', top: 0, start: 0},
    wrapped: {flexDirection: 'row', flexWrap: 'wrap', rowGap: margins.xLarge},
    sample: {
      flexDirection: byScreen('row', 'row', 'column'),
      alignItems: byScreen('center', 'center', 'stretch'),
      columnGap: margins.large,
      rowGap: margins.xsmall,
      paddingVertical: margins.medium,
    },
    sampleName: {
      flexShrink: 0,
      width: byScreen<DimensionValue>(2.5 * icon.xxxLarge, 2.5 * icon.xxxLarge, '100%'),
      color: colors.resetPassword.fadedLabel,
    },
    sampleText: {flexGrow: 1, flexShrink: 1, color: colors.defaultColors.text},
    states: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      gap: margins.medium,
      flexShrink: 1,
    },
    dialogs: {padding: margins.huge, gap: margins.large, alignItems: 'flex-start'},
    menu: {width: byScreen(500, 400, 320), gap: margins.xsmall},
    fields: {width: byScreen(700, 500, 340), gap: margins.small},
    bubbles: {width: 340, height: 90},
    iconCell: {width: byScreen('10%', '12.5%', '25%'), alignItems: 'center', gap: margins.small},
    iconName: {
      paddingHorizontal: margins.xsmall,
      color: colors.resetPassword.fadedLabel,
      textAlign: 'center',
    },
    group: {width: byScreen('20%', '25%', '50%'), gap: margins.small, paddingEnd: margins.large},
    swatches: {flexDirection: 'row', flexWrap: 'wrap', gap: margins.xsmall},
    swatch: {
      width: icon.xsmall,
      height: icon.xsmall,
      borderRadius: RADIUS,
      borderWidth: 1,
      borderColor: colors.tvScreen.datepicker.border,
    },

    hero: {
      paddingHorizontal,
      paddingTop: byScreen(160, 120, 160),
      paddingBottom: margins.xxxLarge,
      gap: margins.medium,
    },
    mirrored: {transform: [{scaleX: -1}]},
    heroText: {maxWidth: byScreen(900, 560, 560), color: colors.promotionalBanner.synopsis.text},
    line: {flexDirection: 'row', alignItems: 'center', gap: margins.small},
    buttons: {flexDirection: 'row', flexWrap: 'wrap', gap: margins.medium, paddingTop: margins.medium},
    button: {
      height: buttons.standard,
      minWidth: byScreen(popup.button.width, 140, 100),
      paddingHorizontal: margins.large,
      borderRadius: RADIUS,
      borderWidth: tile.borderWidth,
      flexDirection: 'row',
      gap: margins.small,
      alignItems: 'center',
      justifyContent: 'center',
    },
    row: {paddingHorizontal, gap: margins.medium, overflow: 'hidden'},
    /** The focused tile's frame stands out. */
    tiles: {
      flexDirection: 'row',
      paddingStart: frame,
      marginStart: -frame,
      columnGap: byScreen(swimlane.itemWidth - tile.width, 0, 0),
    },
  }),
);
