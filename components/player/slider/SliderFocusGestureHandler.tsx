/*
 * Turns the focus and the keys of a remote control into calls on the slider's interaction. A
 * target laid over the slider takes the focus, and keys are heard only while it is focused and the
 * slider is interactive. The arrow being held is kept in a ref with the time it went down, from
 * which the length of each step follows.
 */
import {useRef, useState} from 'react';
import {StyleSheet} from 'react-native';
import {ZelvoInteractive} from '@/components/kit/focus';
import {BackFocusParent} from '@/components/kit/focus/BackFocusParent';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {useMouseState, useNativeActionHandler} from '@/foundation/hooks';
import {
  KeyState,
  NativeActionEvent,
  NativeActions,
  type NativeActionPayload,
} from '@/foundation/nativeActions';
import {Direction} from '@/foundation/ui/constants/directions';
import {getStepMultiplier} from './sliderGeometry';
import type {SliderInteraction} from './useSliderInteraction';

/**
 * Left and right are missing here because they move the knob; up and down remain as ways out of
 * the trapped focus.
 */
const exits = [Direction.Up, Direction.Down];
/**
 * Actions without an entry give undefined, and handleKey passes over them.
 */
const signs: Partial<Record<NativeActions, number>> = {[NativeActions.Left]: -1, [NativeActions.Right]: 1};

const styles = createStyles({target: {...StyleSheet.absoluteFill, ...defaultStyles.noOutline}});

interface Props {
  interaction: SliderInteraction;
  interactive: boolean;
  /** Change of the value for one press. */
  step: number;
}

/** The slider by remote control: the focus begins a drag, OK ends it, Back or leaving calls it off. */
export function SliderFocusGestureHandler({interaction, interactive, step}: Props) {
  const {setHold, begin, end, cancel, moveBy, isDragging} = interaction;
  const {mouseEnabled} = useMouseState();
  const [focused, setFocused] = useState(false);
  const heldArrow = useRef<{sign: number; since: number} | undefined>(undefined);

  const handleFocus = (isFocused: boolean) => {
    // While the mouse is in use, a change of focus must not begin or cancel a drag, as the pointer
    // area does the dragging.
    if (mouseEnabled) return;
    setFocused(isFocused);
    setHold('focused', isFocused);
    // A hold from before the change is forgotten, so the next arrow starts with single steps
    // again.
    heldArrow.current = undefined;
    if (isFocused) {
      begin();
      moveBy(0);
    } else if (isDragging()) {
      // Reached only in mid-drag: after OK the drag is over, and leaving has nothing to call off.
      cancel(false);
    }
  };

  const handleKey = ({action, keyState}: NativeActionPayload) => {
    const sign = signs[action];
    if (!sign) return;
    if (keyState === KeyState.KeyUp) {
      heldArrow.current = undefined;
      return;
    }
    // A release or the opposite arrow starts the count anew, while repeats of the same key keep
    // the first time. With a step of 10, a repeat after two seconds moves by 10 * 4.5 = 45.
    if (heldArrow.current?.sign !== sign) heldArrow.current = {sign, since: Date.now()};
    // The focus may stay after OK, for another drag.
    if (!isDragging()) begin();
    moveBy(sign * step * getStepMultiplier(Date.now() - heldArrow.current.since));
  };
  useNativeActionHandler({actionType: NativeActionEvent, handler: handleKey, active: focused && interactive});

  const handleBack = () => {
    cancel(true);
    return true;
  };

  return (
    <BackFocusParent
      debugName="SliderFocusGestureHandler.BackFocusParent"
      active={interactive}
      trapFocus
      trapExitEdges={exits}
      onBack={handleBack}
      style={StyleSheet.absoluteFill}
    >
      <ZelvoInteractive
        onFocusStateChanged={handleFocus}
        onPress={end}
        style={styles.target}
        testID="slider_focus"
      />
    </BackFocusParent>
  );
}
