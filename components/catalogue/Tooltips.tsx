/*
 * Shows the label bubbles in two settings inside one sample. The first block draws a bubble for
 * each bubble type, side by side in a box of fixed size. The second wraps two equal buttons in
 * tooltips, one with the default placement and one below.
 */
import {View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {useStyles} from '@/components/kit/styling';
import {
  FloatingBubble,
  FloatingBubblePlacement,
  FloatingBubbleType,
  floatingBubbleLineWidth,
  Tooltip,
} from '@/components/kit/tooltips';
import {useRtlSign} from '@/foundation/hooks';
import {lookStyles} from './lookStyles';
import {Sample} from './Sample';
import type {Samples} from './samples';

/** Labels with a pointer, on their own and at a control that has the focus. */
export function Tooltips({texts}: {texts: Samples}) {
  const styles = useStyles(lookStyles);
  // Multiplies the horizontal offsets, so that the bubbles can run from either side. With 1 the
  // first three start at 50, 160 and 270; with -1 they start at -50, -160 and -270.
  const sign = useRtlSign();
  const {play, row, trailer} = texts;
  return (
    <Sample name="tooltip">
      <View style={styles.bubbles}>
        {Object.values(FloatingBubbleType).map((type, index) => (
          <FloatingBubble
            key={type}
            type={type}
            label={play}
            pointerLineHeight={type === FloatingBubbleType.PlayerButtonTooltip ? 0 : 40}
            pointerLineWidth={2 * floatingBubbleLineWidth}
            initialPositionX={sign * (50 + 110 * index)}
          />
        ))}
      </View>
      <View style={styles.states}>
        <Tooltip text={row}>
          <ZelvoButton text={trailer} testID="button_tip_above" />
        </Tooltip>
        <Tooltip text={row} placement={FloatingBubblePlacement.Bottom}>
          <ZelvoButton text={trailer} testID="button_tip_below" />
        </Tooltip>
      </View>
    </Sample>
  );
}
