/*
 * Slides a strip of screen-high sections to the wanted one and tells the sections about it. `move`
 * sets the wanted index; the effect on the clamped index announces the start, runs the animation
 * and, at its end, hands over the focus and announces the rest.
 */
import {useRef, useState} from 'react';
import {Animated} from 'react-native';
import {commonAnimationConfig} from '@/components/kit/animation';
import {useScreenInfo} from '@/components/kit/contexts';
import {useFocusParents} from '@/foundation/focus';
import {useChangeEffect, useFunction, useLazyValue} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants';
import {withinBoundaries} from '@/foundation/utils';
import {sectionTransitionDuration} from './sectionLayout';
import {TransitionState} from './SectionNotifier';
import {useLazyNotifiers} from './useLazyNotifiers';

const {Entering, Entered, Leaving, Left} = TransitionState;

/** Which section is in view, and the move from one to the next. */
export function useSectionStrip(count: number) {
  const {height} = useScreenInfo().size;
  const [wantedIndex, setWantedIndex] = useState(0);
  // If the count drops from 2 to 1 while section 1 is in view, this gives 0 and the strip slides
  // back.
  const focusedIndex = Math.min(wantedIndex, count - 1);
  /** Where the focus is: it follows once the strip has come to rest. */
  const [restingIndex, setRestingIndex] = useState(0);
  const offset = useLazyValue(() => new Animated.Value(0));
  const [registerSection, focusSection] = useFocusParents();

  const {acquire: getNotifier, notify} = useLazyNotifiers();

  const previousIndex = useRef(0);
  useChangeEffect(() => {
    const from = previousIndex.current;
    previousIndex.current = focusedIndex;
    notify(from, Leaving);
    notify(focusedIndex, Entering);
    const move = {
      ...commonAnimationConfig,
      toValue: -focusedIndex * height,
      duration: sectionTransitionDuration,
    };
    Animated.timing(offset, move).start(({finished}) => {
      // A newer move stops this animation unfinished; the focus then waits for that one.
      if (!finished) return;
      focusSection(focusedIndex);
      setRestingIndex(focusedIndex);
      notify(from, Left);
      notify(focusedIndex, Entered);
    });
  }, [focusedIndex]);
  // A new screen height moves the strip at once: section 1 goes from -1080 to -720.
  useChangeEffect(() => offset.setValue(-focusedIndex * height), [height]);

  const move = useFunction((direction: Direction) => {
    // Left and right give 0, which keeps the index and starts nothing.
    const step = direction === Direction.Down ? 1 : direction === Direction.Up ? -1 : 0;
    setWantedIndex(withinBoundaries(0, count - 1, focusedIndex + step));
  });
  // Both states go out in one call, as no slide lies between them.
  const reportFocus = useFunction((isInside: boolean) =>
    notify(focusedIndex, ...(isInside ? [Entering, Entered] : [Leaving, Left])),
  );

  return {focusedIndex, restingIndex, offset, getNotifier, registerSection, move, reportFocus};
}

export type SectionStrip = ReturnType<typeof useSectionStrip>;
