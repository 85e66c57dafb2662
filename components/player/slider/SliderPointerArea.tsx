/*
 * Turns touch and mouse events into places along the line. A press notes where the area begins on
 * the page, starts a drag and brings the knob there; later moves are measured from that edge until
 * a release ends the drag. Hovering goes through the same moveTo, but outside of a drag only.
 */
import {useRef} from 'react';
import {View, type GestureResponderEvent} from 'react-native';
import {swipeAreaStyle} from '@/components/kit/gestures/swipeAreaStyle';
import {useAppScale} from '@/components/kit/layout/AppScaleCheat';
import {createStyles} from '@/components/kit/styling';
import {useMouseState} from '@/foundation/hooks';
import type {SliderInteraction} from './useSliderInteraction';

/**
 * The area goes this far beyond the line above and below, so that a finger need not hit the thin
 * line itself.
 */
const reach = 20;

const styles = createStyles({
  area: {position: 'absolute', top: -reach, bottom: -reach, width: '100%'},
  interactive: {cursor: 'pointer'},
});

interface Props {
  interaction: SliderInteraction;
  interactive: boolean;
}

/** Lies over the line and takes finger and mouse. Hovering moves the knob and ends no drag. */
export function SliderPointerArea({interaction, interactive}: Props) {
  const {moveTo, setHold, begin, end, isDragging} = interaction;
  const scale = useAppScale();
  const {mouseAvailable} = useMouseState();
  const leftEdge = useRef(0);

  // Declining the gesture while not interactive leaves it to the views around.
  const claim = () => interactive;
  // The page is measured after scaling, the line before it: with the edge at 100 and a scale of
  // 0.5, a pageX of 300 is the place 400.
  const follow = ({nativeEvent}: GestureResponderEvent) =>
    moveTo((nativeEvent.pageX - leftEdge.current) / scale);
  const press = (event: GestureResponderEvent) => {
    // locationX counts from the touched view, so the difference is the area's edge on the page. It
    // must be known before follow measures from it.
    leftEdge.current = event.nativeEvent.pageX - event.nativeEvent.locationX;
    setHold('pressed', true);
    begin();
    follow(event);
  };
  // Also runs when the gesture is taken away, so such a drag ends like a released one and is not
  // cancelled.
  const release = () => {
    setHold('pressed', false);
    end();
  };

  // A touch screen plays a mouse that comes and never leaves.
  const mouseProps: object = mouseAvailable
    ? {
        onMouseMove: ({nativeEvent}: {nativeEvent: {offsetX: number}}) => {
          setHold('hovered', true);
          // During a drag the knob belongs to the press or the arrows, and a passing mouse must
          // not pull it away.
          if (interactive && !isDragging()) moveTo(nativeEvent.offsetX);
        },
        onMouseLeave: () => setHold('hovered', false),
      }
    : {};

  return (
    <View
      {...mouseProps}
      onStartShouldSetResponder={claim}
      onMoveShouldSetResponder={claim}
      onResponderTerminationRequest={() => !interactive}
      onResponderGrant={press}
      onResponderMove={follow}
      onResponderRelease={release}
      onResponderTerminate={release}
      style={[styles.area, swipeAreaStyle, interactive && styles.interactive]}
      testID="slider"
    />
  );
}
