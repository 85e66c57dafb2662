/*
 * Draws a pill of fixed size around one time string, and on big screens adds the rewind speed
 * beneath it. The size is exported, so the space for the pill can be worked out without measuring
 * it.
 */
import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {PlayerTimeLabel} from './PlayerTimeLabel';
import {RewindSpeedLabel} from './RewindSpeedLabel';

export const userTimeLabelWidth = isBigScreen ? 137 : 76;
/**
 * Half of this is the corner radius, 20 for 40 and 10 for 20, which keeps the ends of the pill
 * fully round.
 */
export const userTimeLabelHeight = isBigScreen ? 40 : 20;

const stylesUpdater = new StylesUpdater(({progressBar: {userTimeLabel}}) =>
  createStyles({
    pill: {
      width: userTimeLabelWidth,
      height: userTimeLabelHeight,
      borderRadius: userTimeLabelHeight / 2,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: userTimeLabel.background,
    },
    text: {color: userTimeLabel.text},
  }),
);

/** The time under the knob. */
export function UserTimeLabel({children}: {children: string}) {
  const {pill, text} = useStyles(stylesUpdater);
  return (
    <View style={pill}>
      <PlayerTimeLabel trimLine={false} style={text} testID="user_time">
        {children}
      </PlayerTimeLabel>
      {isBigScreen && <RewindSpeedLabel />}
    </View>
  );
}
UserTimeLabel.displayName = 'UserTimeLabel';
