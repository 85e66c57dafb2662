/*
 * Takes the measures of swimlanes from the shared dimensions under names of their own, and picks
 * the width and height of a slot as a pair, so that a caller never mixes the two shapes.
 */
import {dimensions} from '@/foundation/ui/dimensions';

export const {
  horizontalMargin: swimlaneHorizontalMargin,
  verticalMargin: swimlaneVerticalMargin,
  itemWidth: swimlaneItemWidth,
  itemHeight: swimlaneItemHeight,
  verticalItemWidth: swimlaneVerticalItemWidth,
  verticalItemHeight: swimlaneVerticalItemHeight,
  defaultInsets: defaultSwimlaneInsets,
} = dimensions.swimlane;

/** The slot of a media tile in a row. */
export const getSwimlaneItemSize = (vertical: boolean) =>
  vertical
    ? {itemWidth: swimlaneVerticalItemWidth, itemHeight: swimlaneVerticalItemHeight}
    : {itemWidth: swimlaneItemWidth, itemHeight: swimlaneItemHeight};
