/*
 * Static sizes and styles for redeeming a voucher, together with updaters that supply the theme's
 * colours. Most heights derive from one row height, so the media containers grow and shrink with
 * the tile dimensions.
 */
import {createStyles, StylesUpdater} from '@/components/kit/styling';
import {isBigScreen, isMobile, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';

const {margins, tile} = dimensions;
/**
 * The poster plus the space above and below it. The mobile row pads itself with the same margin,
 * so the two have to change together.
 */
const rowHeight = tile.poster.height + 2 * margins.medium;

/**
 * Undefined leaves the popup without a width of its own when the screen is not big.
 */
export const popupWidth = isBigScreen ? 1120 : undefined;
export const singleElementSwimlaneWidth = 760;
export const swimlaneItemWidth = tile.width + 2 * margins.medium;
export const swimlaneItemHeight = isBigScreen ? tile.height : rowHeight;

/**
 * Mobile shows two and a half rows of the list at once and tablets four; a single title gets just
 * one row on mobile.
 */
export const voucherRedeemStyles = createStyles({
  container: {
    alignSelf: 'stretch',
    alignItems: 'center',
    marginVertical: margins.large,
    paddingHorizontal: isMobile ? margins.small : 0,
  },
  inputContainer: {width: getValue({mobile: 305, defaultValue: 600}), ...(isTablet && {alignSelf: 'center'})},
  inputContainerMobile: {width: '100%'},
  mediaContainer: {
    height: getValue({mobile: 2.5 * rowHeight, tablet: 4 * rowHeight, defaultValue: swimlaneItemHeight}),
  },
  singleMediaContainer: {height: getValue({mobile: rowHeight, defaultValue: swimlaneItemHeight})},
  menuButtonStyle: {alignSelf: 'center'},
  menuStyle: {justifyContent: 'center'},
});

export const voucherRedeemStylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({subtitle: {color: popup.text}}),
);

/**
 * Rows draw only their bottom border, and the first adds a top one, so neighbours never double the
 * line. The name may shrink, which keeps a long one inside the row.
 */
export const mobileVoucherRedeemTileStyles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: rowHeight,
    padding: margins.medium,
    borderBottomWidth: 1,
  },
  firstRow: {borderTopWidth: 1},
  picture: tile.poster,
  name: {flexShrink: 1, marginStart: margins.medium},
});

/**
 * The border widths are fixed in the static styles; only their colour follows the theme.
 */
export const mobileVoucherRedeemTileStylesUpdater = new StylesUpdater(({button: {secondary, tertiary}}) =>
  createStyles({
    row: {borderColor: secondary.background.focused, backgroundColor: tertiary.background.focused},
    name: {color: tertiary.text.focused},
  }),
);
