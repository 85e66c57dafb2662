/*
 * Derives the heights of whole rows from the shared dimensions: the height of the items plus the
 * header and the insets above and below. The values are computed once, when the module loads.
 */
import {defaultButtonSize, getButtonSizeStyle, ZelvoButtonTheme} from '@/components/kit/buttons';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {defaultInsets, itemHeight, verticalItemHeight} = dimensions.swimlane;

/** Of a row with a header over items of that height. */
export const getRowHeight = (height: number): number =>
  height + defaultInsets.top + defaultInsets.bottom + dimensions.animatedSwimlane.headerDefaultHeight;

export const defaultSwimlaneHeight = getRowHeight(itemHeight);
export const defaultSwimlaneWithVerticalTilesHeight = getRowHeight(verticalItemHeight);

export const breadcrumbButtonWidth = 280;
export const breadcrumbButtonTheme = isBigScreen ? ZelvoButtonTheme.Quaternary : ZelvoButtonTheme.Secondary;
/**
 * Taken from the style of the theme chosen above, so button and row heights follow if that choice
 * changes.
 */
export const breadcrumbButtonHeight = getButtonSizeStyle(defaultButtonSize(breadcrumbButtonTheme)).height;
export const defaultBreadcrumbsHeight = getRowHeight(breadcrumbButtonHeight);
