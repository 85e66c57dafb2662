import {createStyles} from '@/components/kit/styling';
import {isSmartTV} from '@/foundation/platform';

/** Milliseconds. */
export const sectionTransitionDuration = 350;
export const sectionOpacityChangeDuration = sectionTransitionDuration;
/** Between two moves by the wheel. */
export const scrollByDeltaDelay = sectionTransitionDuration;
/** Of a cross-fade between tabs. */
export const opacityChangeDuration = isSmartTV ? 500 : 200;

export const sectionTopMargin = 140;
export const sectionBottomMargin = 120;
export const sectionHorizontalMargin = 96;
/** From the top of a section's content. */
export const backButtonTop = 102 - sectionTopMargin;

export const sectionStyles = createStyles({
  content: {
    flex: 1,
    marginTop: sectionTopMargin,
    marginBottom: sectionBottomMargin,
    marginHorizontal: sectionHorizontalMargin,
  },
});
