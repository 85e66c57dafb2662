/*
 * Splits wheel movement into vertical scrolling, passed on by its delta, and sideways movement,
 * turned into single Left or Right steps.
 */
import {PreventDefaultWebScroll} from '@/components/kit/focus';
import {useFocusability} from '@/components/kit/focus/layerContexts';
import {useFunction, useIsScreenFocused, useScrollHandler} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants';
import {useDiscreteWheelHandler} from './useDiscreteWheelHandler';

const sideways = [Direction.Left, Direction.Right];

interface Props {
  onScroll: ((delta: number) => void) | undefined;
  onStep: (direction: Direction) => void;
}

/** The mouse wheel of a stack. It is heard on the whole window, so only while nothing covers the stack. */
export const StackWheel = ({onScroll, onStep}: Props) => {
  const {inBlurredNavigationContext} = useIsScreenFocused();
  const active = useFocusability() && !inBlurredNavigationContext;
  const {onWheel} = useDiscreteWheelHandler(onStep, {directions: sideways});
  useScrollHandler(
    useFunction(({event, deltaX, deltaY}) => {
      if (!active) return;
      // With Shift, or with 30 across and 10 down, it is a step. Equal deltas count as vertical.
      if (event.shiftKey || Math.abs(deltaX) > Math.abs(deltaY)) onWheel(event);
      else onScroll?.(deltaY);
    }),
  );
  // Without `onScroll` the page's own scrolling isn't held back, but sideways steps still work.
  return onScroll && <PreventDefaultWebScroll />;
};
