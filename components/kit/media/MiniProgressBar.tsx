/*
 * Draws a thin bar as two views side by side, whose flex values split the width between what is
 * past and what is to come. Unless the fill follows the reading direction, a left-to-right row
 * style is laid over the bar's own.
 */
import {memo} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useLtrRowStyle} from '@/foundation/hooks';

export const progressBarHeight = 2;

const stylesUpdater = new StylesUpdater(({progressBar: {segment}}) =>
  createStyles({
    bar: {flexDirection: 'row', height: progressBarHeight},
    past: segment.seekablePast,
    future: segment.nonSeekableFuture,
  }),
);

interface Props {
  /** From 0 to 1. */
  progress: number;
  progressColor?: string | undefined;
  backgroundColor?: string | undefined;
  style?: StyleProp<ViewStyle>;
  /** Fill in the reading direction; else always from the left. */
  textBasedDirectionEnabled?: boolean | undefined;
}

/** How much of something has been watched, or has been on. */
export const MiniProgressBar = memo(function MiniProgressBar({
  progress,
  progressColor,
  backgroundColor,
  style,
  textBasedDirectionEnabled = false,
}: Props) {
  const {bar, past, future} = useStyles(stylesUpdater);
  const fromTheLeft = useLtrRowStyle();
  // Rounded to hundredths, so 0.996 becomes 1 and the rest vanishes; NaN or infinity counts as 0,
  // since flex needs a finite number.
  const share = Number.isFinite(progress) ? Math.round(100 * progress) / 100 : 0;
  return (
    <View style={[bar, !textBasedDirectionEnabled && fromTheLeft, style]}>
      <View style={{flex: share, backgroundColor: progressColor ?? past}} />
      <View style={{flex: 1 - share, backgroundColor: backgroundColor ?? future}} />
    </View>
  );
});
MiniProgressBar.displayName = 'MiniProgressBar';
