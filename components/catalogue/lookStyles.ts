import type {DimensionValue} from 'react-native';
import {createStyles, StylesUpdater} from '@/components/styling';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';

const {buttons, icon, margins, popup, screen, tile} = dimensions;
const {paddingHorizontal} = screen.container;
const byScreen = <T>(bigScreen: T, tablet: T, mobile: T) =>
  getValue({defaultValue: bigScreen, tablet, mobile});
const frame = tile.borderWidth + tile.borderPadding;

export const lookStyles = new StylesUpdater(colors =>
  createStyles({
    page: {flex: 1, backgroundColor: colors.backgroundGradient.end},
    content: {paddingBottom: margins.huge, gap: margins.xxxxLarge},
    section: {paddingHorizontal, gap: margins.xLarge},
    heading: {color: colors.swimlane.header},
    text: {color: colors.defaultColors.text},
    faded: {color: colors.resetPassword.fadedLabel},
    separator: {backgroundColor: colors.tvScreen.datepicker.border},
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
    tag: {borderRadius: RADIUS, paddingHorizontal: margins.small, paddingVertical: 2},
    row: {paddingHorizontal, gap: margins.medium, overflow: 'hidden'},
    tiles: {flexDirection: 'row', gap: margins.medium, marginStart: -frame},
    tile: {gap: margins.small},
    tileTexts: {width: tile.width, marginHorizontal: frame, gap: margins.xsmall},
    noFrame: {padding: frame},
    focusFrame: {
      padding: tile.borderPadding,
      borderWidth: tile.borderWidth,
      borderRadius: tile.borderRadius + frame,
      borderColor: colors.defaultColors.icon,
    },
    poster: {
      ...tile.poster,
      borderRadius: tile.borderRadius,
      overflow: 'hidden',
      backgroundColor: colors.tile.poster.placeholder.background,
    },
    progressTrack: {
      position: 'absolute',
      bottom: 0,
      start: 0,
      end: 0,
      height: tile.progress.height,
      backgroundColor: colors.tile.poster.mask.background,
    },
    progress: {height: '100%', backgroundColor: colors.progressBar.segment.seekablePast},
  }),
);
