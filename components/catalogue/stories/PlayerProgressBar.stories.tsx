/*
 * Shows the progress bar with a simulated player around it. Two pieces of state drive it: the
 * playback time, which an interval advances while autoRefreshing is on, and the dragged time,
 * which the bar reports while the user moves the knob. When a drag ends, the dragged time is
 * copied into the playback time. The labels are worked out again from both on each render.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {
  PlayerProgressBar,
  playerProgressKnobHeight,
  playerProgressLineHeight,
} from '@/components/player/progress/PlayerProgressBar';
import {DateUtils} from '@/foundation/core/dates/DateUtils';
import {useChangeEffect, useInterval} from '@/foundation/hooks';
import {defineStory} from './defineStory';

interface Args {
  autoRefreshing: boolean;
  interactive: boolean;
  startTime: number;
  currentTime: number;
  endTime: number;
  step: number;
  seekableStartTime?: number;
  seekableEndTime?: number;
  adBreaks?: {start: number; end: number}[];
}

/**
 * Puts the bar at the bottom, with padding of half the height by which the knob exceeds the line.
 * Heights of 20 and 4 would give 8.
 */
const frame = {
  height: 200,
  justifyContent: 'flex-end',
  paddingHorizontal: 20,
  paddingBottom: Math.round((playerProgressKnobHeight - playerProgressLineHeight) / 2),
} as const;

/**
 * Story times are in seconds, while msToDuration takes milliseconds.
 */
const toLabel = (seconds: number) => DateUtils.msToDuration(seconds * DateUtils.msInSec);

function ProgressBarStory({args: {autoRefreshing, currentTime, ...bar}}: {args: Args}) {
  // Missing seekable bounds fall back to the whole bar, so 'Three segments' runs from 15 to 120.
  // Only undefined triggers this; a bound of 0 is kept.
  const {seekableStartTime: start = bar.startTime, seekableEndTime: end = bar.endTime} = bar;
  const [time, setTime] = useState(currentTime);
  const [dragged, setDragged] = useState(currentTime);
  // useState reads currentTime at mount only, so a later change of the arg has to be copied into
  // the state.
  useChangeEffect(() => setTime(currentTime), [currentTime]);
  useInterval(() => {
    // Wraps within the seekable range: with 15 to 60, a time of 59 gives (60 - 15) % 45 + 15 = 15,
    // so 60 itself is not reached. Without the end > start check, the zeroed variant would compute
    // % 0 and turn the time into NaN.
    if (autoRefreshing && end > start) setTime(last => ((last + 1 - start) % (end - start)) + start);
  }, DateUtils.msInSec);
  return (
    <View style={frame}>
      <PlayerProgressBar
        {...bar}
        seekableStartTime={start}
        seekableEndTime={end}
        currentTime={time}
        leftLabel={toLabel(time)}
        rightLabel={toLabel(bar.endTime)}
        userTimeLabel={toLabel(dragged)}
        onTimeChangedByUser={setDragged}
        onDragEnd={() => setTime(dragged)}
      />
    </View>
  );
}

const fourSegments = {seekableStartTime: 15, seekableEndTime: 60};
/**
 * With one argument the break starts and ends at the same second, which gives the breaks that are
 * shown as points.
 */
const adBreak = (start: number, end = start) => ({start, end});

export const playerProgressBarStory = defineStory<Args>({
  title: 'PlayerProgressBar',
  Component: ProgressBarStory,
  controls: {
    autoRefreshing: {
      kind: 'boolean',
      description:
        'This is just a simulation of player behavior for testing purposes - progress bar moves every second.',
    },
  },
  // Sets no seekable bounds, so that 'Two segments' gets the full 0 to 120 from the fallback in
  // ProgressBarStory.
  getBase: () => ({
    autoRefreshing: false,
    interactive: true,
    startTime: 0,
    currentTime: 30,
    endTime: 120,
    step: 30,
  }),
  variants: {
    'Two segments': {},
    'Three segments': {seekableStartTime: 15},
    'Four segments': fourSegments,
    'Four segments with ads': {
      ...fourSegments,
      adBreaks: [adBreak(5, 10), adBreak(30, 35), adBreak(90, 100)],
    },
    'Four segments with ads displayed as points': {
      ...fourSegments,
      adBreaks: [adBreak(10), adBreak(45), adBreak(90)],
    },
    'All input values zeroed': {startTime: 0, currentTime: 0, endTime: 0},
  },
});
