import {View} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {MediaGrid, type MediaGridProps} from '@/components/kit/grids/media/MediaGrid';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {mediaTileMargin, posterVerticalDisplacement} from '@/components/kit/tiles';
import {isBigScreen, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, screen} = dimensions;
export const screenGridMargin = isBigScreen ? screen.container.paddingHorizontal : 0;

/** Leaves a focused tile the room to grow. */
export const screenGridInsets = isBigScreen
  ? {top: posterVerticalDisplacement, bottom: margins.xxLarge, left: -mediaTileMargin}
  : {bottom: margins.small};

const styles = createStyles({
  clipped: {flex: 1, alignSelf: 'stretch', overflow: 'hidden', paddingHorizontal: screenGridMargin},
});

/** A media grid that fills the rest of a screen. */
export const ScreenMediaGrid = (props: MediaGridProps) => (
  <View style={styles.clipped} testID="loader">
    <MediaGrid
      contentInset={screenGridInsets}
      minimumSpacing={isTablet ? margins.large : undefined}
      style={useExtraBottomPadding(defaultStyles.flex1)}
      {...props}
    />
  </View>
);
