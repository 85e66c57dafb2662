/*
 * Builds the tile styles from the grid's colours and fixed dimensions. The unfocused, selected and
 * focused styles set no size or padding, so laying them over the base tile leaves its content in
 * place.
 */
import {createStyles, StylesUpdater} from '@/components/kit/styling';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {channelIconContainerMargin, tileHeight} from './gridGeometry';

const {margins, opacity} = dimensions;
/**
 * Serves as outline width, as negative outline offset and as padding of centred tiles: the frame
 * is drawn inside the tile's edge, and a banner ends where the frame begins. The three must stay
 * equal.
 */
const frameWidth = dimensions.tile.borderWidth;
export const titleInset = margins.large;
const paddingTop = margins.medium;

export const tileStylesUpdater = new StylesUpdater(
  ({
    epgScreen: {
      grid: {tile},
    },
  }) =>
    createStyles({
      tile: {
        position: 'absolute',
        top: channelIconContainerMargin,
        height: tileHeight,
        flexDirection: 'row',
        alignItems: 'flex-start',
        paddingTop,
        borderRadius: RADIUS,
      },
      // A banner must leave room for the frame of the focus.
      centred: {alignItems: 'center', justifyContent: 'center', padding: frameWidth, paddingTop: frameWidth},
      unfocused: {backgroundColor: tile.unfocused},
      selected: {backgroundColor: tile.active},
      // An operator's focus colour may be close to the background: the frame always shows.
      focused: {
        backgroundColor: tile.focused,
        outlineStyle: 'solid',
        outlineColor: tile.text.focused,
        outlineWidth: frameWidth,
        outlineOffset: -frameWidth,
      },
      text: {color: tile.text.unfocused},
      brightText: {color: tile.text.focused},
      unavailable: {opacity: opacity.xxlow},
      banner: {width: '100%', height: '100%'},
    }),
);
