import {createStyles, StylesUpdater} from '@/components/styling';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';

const {buttons, icon, margins, popup, screen, tile} = dimensions;
const {paddingHorizontal} = screen.container;

export const lookStyles = new StylesUpdater(colors =>
  createStyles({
    page: {flex: 1, backgroundColor: colors.backgroundGradient.end},
    content: {
      backgroundColor: colors.backgroundGradient.end,
      paddingBottom: margins.huge,
      gap: margins.xxxLarge,
    },
    section: {paddingHorizontal, gap: margins.large},
    heading: {color: colors.swimlane.header},
    text: {color: colors.defaultColors.text},
    faded: {color: colors.settingsScreen.note},
    separator: {backgroundColor: colors.channelList.separator},
    wrapped: {flexDirection: 'row', flexWrap: 'wrap', gap: margins.large},
    sample: {flexDirection: 'row', alignItems: 'center', gap: margins.large, paddingVertical: margins.small},
    sampleName: {width: 2 * icon.xxxLarge, color: colors.settingsScreen.note},
    sampleText: {flex: 1, color: colors.defaultColors.text},
    iconCell: {width: icon.xxxLarge, alignItems: 'center', gap: margins.small},
    iconName: {color: colors.settingsScreen.note, textAlign: 'center'},
    group: {width: 2 * icon.xxxLarge, gap: margins.small},
    swatches: {flexDirection: 'row', flexWrap: 'wrap', gap: margins.xsmall},
    swatch: {
      width: icon.small,
      height: icon.small,
      borderRadius: RADIUS,
      borderWidth: 1,
      borderColor: colors.channelList.separator,
    },

    hero: {paddingHorizontal, paddingTop: margins.huge, paddingBottom: margins.xxxLarge, gap: margins.medium},
    heroText: {maxWidth: 900, color: colors.promotionalBanner.synopsis.text},
    line: {flexDirection: 'row', alignItems: 'center', gap: margins.small},
    buttons: {flexDirection: 'row', flexWrap: 'wrap', gap: margins.medium, paddingTop: margins.medium},
    button: {
      height: buttons.standard,
      minWidth: popup.button.width,
      paddingHorizontal: margins.large,
      borderRadius: RADIUS,
      flexDirection: 'row',
      gap: margins.small,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
    },
    tag: {borderRadius: RADIUS, paddingHorizontal: margins.small, paddingVertical: 2},
    tiles: {flexDirection: 'row', gap: margins.large},
    tile: {width: tile.width, gap: margins.small},
    poster: {
      width: tile.width,
      height: tile.poster.height,
      borderRadius: tile.borderRadius,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      backgroundColor: colors.tile.poster.placeholder.background,
    },
    progress: {position: 'absolute', bottom: 0, start: 0, height: tile.progress.height, width: '60%'},
    progressColor: colors.progressBar.segment.seekablePast,
    focusedPoster: {
      outlineColor: colors.defaultColors.icon,
      outlineWidth: tile.borderWidth,
      outlineStyle: 'solid',
      outlineOffset: tile.borderPadding,
    },
  }),
);
