/*
 * Puts a `MediaGrid` into a `GridPlace` with the insets and spacing that suit the device. The grid
 * reports its loading state through the callback that `GridPlace` hands to `renderGrid`, and so
 * the place knows when to show a failure or an empty notice.
 */
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {MediaGrid, type MediaGridProps} from '@/components/kit/grids/media/MediaGrid';
import {defaultStyles} from '@/components/kit/styling';
import {mediaTileMargin, posterVerticalDisplacement} from '@/components/kit/tiles';
import {isBigScreen, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {GridPlace} from './GridPlace';

const {margins} = dimensions;

/** Leaves a focused tile the room to grow. */
export const screenGridInsets = isBigScreen
  ? {top: posterVerticalDisplacement, bottom: margins.xxLarge, left: -mediaTileMargin}
  : {bottom: margins.small};

/** A media grid that fills the rest of a screen. */
export function ScreenMediaGrid(props: MediaGridProps) {
  // Goes in before the caller's properties, which are spread last and so replace this style if
  // they bring their own.
  const style = useExtraBottomPadding(defaultStyles.flex1);
  return (
    <GridPlace
      hasHeader={props.HeaderComponent !== undefined}
      renderGrid={onDataFetcherStateChanged => (
        <MediaGrid
          contentInset={screenGridInsets}
          maximumSpacing={isTablet ? 1 : undefined}
          {...{style, onDataFetcherStateChanged}}
          {...props}
        />
      )}
    />
  );
}
