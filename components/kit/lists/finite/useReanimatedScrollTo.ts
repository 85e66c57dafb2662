/*
 * Drives a shared scroll value by spring or by timing, and can also set it at once. The optional
 * end callback travels from the animation's worklet back to the React Native thread.
 */
import {Easing, withSpring, withTiming, type SharedValue} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';
import {useFunction} from '@/foundation/hooks';
import {scrollAnimationDuration} from '@/foundation/ui/constants';
import {ScrollAnimationType} from './listModes';

/** Whether the animation came to its end, and where the value then was. */
type OnEnd = (finished: boolean | undefined, value: number) => void;

const spring = {damping: 1000, mass: 1, stiffness: 1000, overshootClamping: true};
const timing = {duration: scrollAnimationDuration, easing: Easing.ease};

/** Moves a scroll position, animated or at once. */
export const useReanimatedScrollTo = (
  position: SharedValue<number>,
  type: ScrollAnimationType = ScrollAnimationType.Spring,
) => {
  const scrollTo = useFunction((target: number, callback?: OnEnd): void => {
    const onEnd =
      callback &&
      ((finished?: boolean) => {
        'worklet';
        // The animation ends on the UI thread, where an ordinary callback can't be called
        // directly. The value is read there first, so the callback gets the place where the
        // animation stopped, even if it was interrupted.
        scheduleOnRN(callback, finished, position.get());
      });
    position.set(
      type === ScrollAnimationType.Spring
        ? withSpring(target, spring, onEnd)
        : withTiming(target, timing, onEnd),
    );
  });
  const setPosition = useFunction((value: number): void => position.set(value));
  return {scrollTo, setPosition};
};
