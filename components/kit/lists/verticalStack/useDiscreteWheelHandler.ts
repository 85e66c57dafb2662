/*
 * Adds up the wheel's movements for either axis and calls the handler with a direction once a sum
 * exceeds its threshold. The sums live in a ref, so adding to them causes no render. A step goes
 * through one throttle or, for small movements, through two, and empties the sum of its axis. With
 * Shift held, a movement becomes a sideways step at once, past sums and thresholds.
 */
import {useRef} from 'react';
import {normalizeScrollEvent} from '@/foundation/core/functions';
import {useFunction, useThrottle, useTimer} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {Direction, supportedDirections} from '@/foundation/ui/constants';

interface Options {
  thresholdX?: number;
  thresholdY?: number;
  directions?: readonly Direction[];
  onWheel?: (event: WheelEvent) => void;
  active?: boolean;
}

const forgetAfter = 500;
/** Up to this a movement is taken for one of a touch pad, which steps more slowly. */
const smallDelta = 2;

/**
 * A turn of direction drops what was gathered: 30 and then -5 gives -5, not 25.
 */
const add = (sum: number, delta: number) => (sum * delta < 0 ? delta : sum + delta);

/** Turns the movements of a wheel into single steps. */
export const useDiscreteWheelHandler = (
  handler: (direction: Direction) => void,
  {thresholdX = 40, thresholdY = 4, directions = supportedDirections, onWheel, active = true}: Options = {},
) => {
  const sums = useRef({x: 0, y: 0});
  const {setTimer} = useTimer();
  const step = useThrottle(handler, 250);
  // Leads into the other throttle, so slow and quick steps share the limit of 250.
  const stepSlowly = useThrottle(step, 500);

  const emit = (axis: 'x' | 'y', direction: Direction, delta: number) => {
    if (!directions.includes(direction)) return;
    (Math.abs(delta) > smallDelta ? step : stepSlowly)(direction);
    // A direction that is not in the list returns earlier and leaves its sum standing.
    sums.current[axis] = 0;
  };
  const sideways = (amount: number) => (amount > 0 ? Direction.Right : Direction.Left);

  return {
    onWheel: useFunction((event: WheelEvent): void => {
      if (!active || !isDesktopBrowser) return;
      onWheel?.(event);
      const {deltaX, deltaY} = normalizeScrollEvent(event);
      if (event.shiftKey) {
        // The larger of the two movements counts, whichever axis the browser reports under Shift.
        const delta = Math.abs(deltaX) > Math.abs(deltaY) ? deltaX : deltaY;
        emit('x', sideways(delta), delta);
        return;
      }
      const [x, y] = [add(sums.current.x, deltaX), add(sums.current.y, deltaY)];
      sums.current = {x, y};
      if (Math.abs(x) > thresholdX) emit('x', sideways(x), deltaX);
      if (Math.abs(y) > thresholdY) emit('y', y > 0 ? Direction.Down : Direction.Up, deltaY);
      setTimer(() => {
        sums.current = {x: 0, y: 0};
      }, forgetAfter);
    }),
  };
};
