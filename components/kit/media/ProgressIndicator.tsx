/*
 * Draws a row of segments in which the one of the current page stands out. On a big screen that
 * segment is wider and a fill slides into it as the progress value runs; on others it differs by
 * opacity alone. The segment's hidden overflow cuts off the part of the fill that has not arrived
 * yet.
 */
import {Animated, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, opacity} = dimensions;

const stylesUpdater = new StylesUpdater(({vodScreen: {promotionalBanner}}) =>
  createStyles({
    row: {flexDirection: 'row'},
    segment: {
      backgroundColor: promotionalBanner.progressIndicator.inactive,
      marginHorizontal: margins.xsmall,
      overflow: 'hidden',
      opacity: isBigScreen ? opacity.default : opacity.medium,
    },
    current: {opacity: opacity.default},
    fill: {...StyleSheet.absoluteFill, backgroundColor: promotionalBanner.progressIndicator.active},
  }),
);

interface Props {
  numberOfPages: number;
  /**
   * Counts from 0; a number outside the pages leaves all segments inactive.
   */
  currentPage: number;
  /** Of the current page, from 0 to 1. */
  progress?: Animated.Value | undefined;
  style?: StyleProp<ViewStyle>;
  segmentStyle: ViewStyle & {width: number};
  activeSegmentScale?: number | undefined;
}

/** One segment for each page of something that turns its pages. */
export const ProgressIndicator = ({
  numberOfPages,
  currentPage,
  progress,
  style,
  segmentStyle,
  activeSegmentScale = 4,
}: Props) => {
  const styles = useStyles(stylesUpdater);
  const width = activeSegmentScale * segmentStyle.width;
  // With a segment of width 10 and the scale 4 the width is 40, and the fill moves from -40 over
  // -20 at half to 0. Without a progress value it stands at 0, so the segment is full.
  const translateX = progress?.interpolate({inputRange: [0, 1], outputRange: [-width, 0]}) ?? 0;
  return (
    <View style={[styles.row, style]} testID="progress_indicator">
      {Array.from({length: numberOfPages}, (_, page) =>
        page === currentPage ? (
          <View key={page} style={[segmentStyle, styles.segment, styles.current, isBigScreen && {width}]}>
            {isBigScreen && <Animated.View style={[styles.fill, {transform: [{translateX}]}]} />}
          </View>
        ) : (
          <View key={page} style={[segmentStyle, styles.segment]} />
        ),
      )}
    </View>
  );
};
ProgressIndicator.displayName = 'ProgressIndicator';
