import {useState} from 'react';
import {createStyles} from '@/components/kit/styling';
import {useFunction, useTimer} from '@/foundation/hooks';
import type {FadeOptions} from './FadeOptions';

const styles = createStyles({
  hidden: {opacity: 0},
  // Unlike a transition, it also runs for an element that has only just come.
  appearing: {opacity: 1, animationKeyframes: {from: {opacity: 0}}},
});

/** The browser fades by itself, so the last resort, which every start carries, needs no animation library. */
export function useFadeInOut({duration = 600, onFadeIn, onFadeOut}: FadeOptions = {}) {
  const [isShown, setShown] = useState(false);
  const {setTimer} = useTimer();
  const fadeOutTime = Math.round(duration / 2);
  const onEnd = useFunction((shown: boolean) => (shown ? onFadeIn : onFadeOut)?.());
  const fade = (shown: boolean) => {
    setShown(shown);
    setTimer(() => onEnd(shown), shown ? duration : fadeOutTime);
  };

  return {
    fadeStyle: isShown
      ? [styles.appearing, {animationDuration: `${duration}ms`}]
      : [styles.hidden, {transitionProperty: 'opacity', transitionDuration: `${fadeOutTime}ms`}],
    fadeIn: useFunction(() => fade(true)),
    fadeOut: useFunction(() => fade(false)),
  };
}
