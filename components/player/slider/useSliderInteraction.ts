/*
 * Keeps a slider's knob in step with its value, and leaves the knob to the user while he holds it.
 * The range and the width give a scale that turns values into x and back; the holds, taken
 * together, decide whether the outer value or the user moves the knob. Callers report press, hover
 * and focus through setHold, open a drag with begin, move with moveTo or moveBy, and close it with
 * end or cancel.
 */
import {useLayoutEffect, useRef, useState} from 'react';
import {Animated, Easing} from 'react-native';
import {useChangeEffect, useFunction, useLazyValue} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {withinBoundaries} from '@/foundation/utils/numbers';
import {createSliderScale, sliderSegmentHeight, type SliderRange} from './sliderGeometry';

const expandedLineScale = dimensions.slider.expandedHeight / sliderSegmentHeight;

const glide = (value: Animated.Value, toValue: number) =>
  Animated.timing(value, {toValue, duration: 150, easing: Easing.linear, useNativeDriver: !isWeb}).start();

export interface SliderEvents {
  /** The value under the knob, each time the user moves it. */
  onValueChange?: ((value: number) => void) | undefined;
  /** A press; on a television, the focus. */
  onDragBegin?: (() => void) | undefined;
  /** A release; on a television, OK. */
  onDragEnd?: (() => void) | undefined;
  onDragCanceled?: ((details: {focused: boolean}) => void) | undefined;
}

type Hold = 'pressed' | 'hovered' | 'focused';

/** The knob follows the value, except while a finger, the mouse or the focus is on the slider. */
export function useSliderInteraction(
  range: SliderRange,
  width: number,
  interactive: boolean,
  events: SliderEvents,
) {
  const scale = createSliderScale(range, width);
  const valueX = withinBoundaries(0, width, scale.toX(range.value));
  const {x, thickness} = useLazyValue(() => ({x: new Animated.Value(0), thickness: new Animated.Value(1)}));
  const [holds, setHolds] = useState({pressed: false, hovered: false, focused: false});
  const interacting = interactive && Object.values(holds).includes(true);
  // A plain copy of the knob's place, as an Animated.Value offers no direct read. Changing it
  // renders nothing anew.
  const knob = useRef({x: 0, wasHeld: false, isDragging: false});

  useLayoutEffect(() => {
    const {wasHeld} = knob.current;
    knob.current.wasHeld = interacting;
    // A held knob ignores new values. Once let go it glides to the value; a change that comes
    // without a hold sets it at once.
    if (interacting) return;
    knob.current.x = valueX;
    if (wasHeld) glide(x, valueX);
    else x.setValue(valueX);
  }, [interacting, valueX, x]);
  useChangeEffect(() => glide(thickness, interacting ? expandedLineScale : 1), [interacting]);

  const moveTo = useFunction((target: number) => {
    // Clamped before it is stored, so the next moveBy counts from the edge and not from beyond it.
    knob.current.x = scale.clamp(target);
    x.setValue(knob.current.x);
    events.onValueChange?.(scale.toValue(knob.current.x));
  });
  const cancel = useFunction((focused: boolean) => {
    knob.current.isDragging = false;
    events.onDragCanceled?.({focused});
  });

  // Losing interactivity in mid-drag cancels the drag; an end that comes later finds isDragging
  // false and reports nothing.
  useChangeEffect(() => {
    if (!interactive && knob.current.isDragging) cancel(holds.focused);
  }, [interactive]);

  return {
    x,
    thickness,
    interacting,
    moveTo,
    cancel,
    moveBy: useFunction((change: number) => moveTo(knob.current.x + scale.toX(range.min + change))),
    isDragging: useFunction(() => knob.current.isDragging),
    setHold: useFunction((hold: Hold, isHeld: boolean) =>
      setHolds(current => (current[hold] === isHeld ? current : {...current, [hold]: isHeld})),
    ),
    begin: useFunction(() => {
      knob.current.isDragging = true;
      events.onDragBegin?.();
    }),
    end: useFunction(() => {
      if (!knob.current.isDragging) return;
      knob.current.isDragging = false;
      events.onDragEnd?.();
    }),
  };
}

export type SliderInteraction = ReturnType<typeof useSliderInteraction>;
