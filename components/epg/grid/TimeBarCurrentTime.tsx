import {View} from 'react-native';
import {useAnimatedStyle, type SharedValue} from 'react-native-reanimated';
import {ZelvoReanimated} from '@/components/kit/animation';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useRtlSign, useViewSize} from '@/foundation/hooks';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';

const {timeBarHeight, timeBarCurrentTimeHeight, timeLine} = dimensions.epg;
/** The label stands in the middle of this. */
const room = 300;

const stylesUpdater = new StylesUpdater(
  ({
    epgScreen: {
      grid: {
        verticalTimeIndicator: {line, text},
      },
    },
  }) =>
    createStyles({
      marker: {
        position: 'absolute',
        width: room,
        height: timeBarHeight,
        alignItems: 'center',
        justifyContent: 'center',
      },
      line: {position: 'absolute', ...timeLine, backgroundColor: line},
      label: {
        height: timeBarCurrentTimeHeight,
        justifyContent: 'center',
        paddingHorizontal: dimensions.margins.xsmall,
        borderRadius: RADIUS,
        backgroundColor: line,
      },
      text: {color: text},
    }),
);

interface Props {
  label: string;
  x: number;
  timeBarWidth: number;
  position: SharedValue<number>;
}

/** The present on the time bar. At an edge of the bar its label steps to the side that is in sight. */
export function TimeBarCurrentTime({label, x, timeBarWidth, position}: Props) {
  const styles = useStyles(stylesUpdater);
  const sign = useRtlSign();
  const [{width}, onLayout] = useViewSize();
  const half = Math.floor(width / 2);
  const shift = useAnimatedStyle(() => {
    const left = -position.get();
    const step = left === 0 ? 0 : x - half < left ? half : x + half > left + timeBarWidth ? -half : 0;
    return {transform: [{translateX: sign * step}]};
  }, [position, x, half, timeBarWidth, sign]);
  return (
    <View style={[styles.marker, {start: x - room / 2}]}>
      <View style={styles.line} />
      <ZelvoReanimated.View style={[styles.label, shift]} onLayout={onLayout}>
        <ZelvoText textType={TextType.EpgTimebar} numberOfLines={1} selectable={false} style={styles.text}>
          {label}
        </ZelvoText>
      </ZelvoReanimated.View>
    </View>
  );
}
