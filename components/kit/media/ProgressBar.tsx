import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useLtrRowStyle} from '@/foundation/hooks';

const stylesUpdater = new StylesUpdater(({progressBar: {segment}}) =>
  createStyles({
    bar: {height: 6},
    track: {
      width: '100%',
      height: '100%',
      borderRadius: 3,
      backgroundColor: segment.nonSeekableFuture,
    },
    fill: {height: '100%', borderRadius: 3, backgroundColor: segment.seekablePast},
  }),
);

interface Props {
  /** From 0 to 1. */
  progress?: number | undefined;
  /** Tells nothing of what is blocked. */
  mediaBlocked?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
}

/** How much of something has been watched; it grows from the left in both reading directions. */
export function ProgressBar({progress = 0, mediaBlocked = false, style}: Props) {
  const styles = useStyles(stylesUpdater);
  const fromTheLeft = useLtrRowStyle();
  return (
    <View style={[styles.bar, fromTheLeft, style]}>
      <View style={[styles.track, fromTheLeft]}>
        <View style={[styles.fill, {width: `${mediaBlocked ? 0 : 100 * progress}%`}]} />
      </View>
    </View>
  );
}
