import type {View} from 'react-native';
import {isWeb} from '@/foundation/platform';

const keep = (event: Event) => event.cancelable && event.preventDefault();

/** The ref of a view that is panned. Else the browser runs a fling of its own, unseen, and swallows the next tap. */
export function keepTouchMoves(view: View | null): void {
  if (isWeb && view instanceof EventTarget) view.addEventListener('touchmove', keep, {passive: false});
}
