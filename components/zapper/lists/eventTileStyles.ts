/*
 * Builds the themed styles of the rows in an event list and of the separator between them. Colours
 * come from the theme that the updater passes to its callback; spacing comes from the fixed
 * `margins`, read once when the module loads. The separator takes its height from the constant
 * that also goes into the row pitch, so the drawn line and the scroll arithmetic agree.
 */
import {createStyles, StylesUpdater} from '@/components/kit/styling';
import {isPhone} from '@/foundation/platform';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {epgTileSeparatorHeight} from './eventTileSize';

const {margins, opacity} = dimensions;

/**
 * `body` clips what it holds to its rounded corners, and `progress` lies absolutely along the
 * bottom of its parent, so it takes no room from the texts. `moreActionsColor` and `favoriteColor`
 * are bare colours, not style objects.
 */
export const eventTileStylesUpdater = new StylesUpdater(({columnTile, epgScreen}) =>
  createStyles({
    tile: {justifyContent: 'center', paddingStart: margins.xsmall, paddingEnd: margins.large},
    row: {flexDirection: 'row', alignItems: 'center'},
    favorite: {minWidth: margins.small, marginEnd: margins.xsmall},
    timeBox: {
      alignItems: 'center',
      justifyContent: 'center',
      marginEnd: margins.xsmall,
      borderRadius: RADIUS,
    },
    body: {flex: 1, borderRadius: RADIUS, overflow: 'hidden'},
    content: {flex: 1, flexDirection: 'row', alignItems: 'center', paddingStart: margins.medium},
    texts: {flex: 1, marginEnd: margins.small},
    moreActions: {
      alignSelf: 'stretch',
      justifyContent: 'center',
      paddingStart: margins.small,
      paddingEnd: margins.medium,
    },
    progress: {position: 'absolute', start: 0, end: 0, bottom: 0, height: 3},
    selected: {backgroundColor: epgScreen.grid.tile.focused},
    activeChannel: {backgroundColor: epgScreen.list.channelTile.active},
    channel: {backgroundColor: epgScreen.list.channelTile.unfocused},
    unavailable: {opacity: opacity.xxlow},
    time: {color: columnTile.time},
    // At the size of a heading a phone would show two words of it.
    title: {color: columnTile.title, ...(isPhone && {fontSize: 17, lineHeight: 24, letterSpacing: 0})},
    subtitle: {color: columnTile.subtitle},
    moreActionsColor: columnTile.moreActionsIcon,
    favoriteColor: epgScreen.favoriteIcon,
    separator: {flexDirection: 'row', height: epgTileSeparatorHeight, marginHorizontal: margins.large},
    shortLine: {marginEnd: margins.small, backgroundColor: epgScreen.columnEpg.separator.small},
    longLine: {flex: 1, backgroundColor: epgScreen.columnEpg.separator.big},
  }),
);
