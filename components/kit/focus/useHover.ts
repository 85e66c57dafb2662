import {returnFalse} from '@/foundation/core/functions';
import {useAdaptedState, useIsScreenFocused, useMouseState} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';

// Where there is no mouse, a screen that is left would draw each of its tiles once more for nothing.
const useIsInReach = isDesktopBrowser ? () => useIsScreenFocused().isScreenFocused : returnFalse;

/** Whether the pointer is over the element; a screen that is left forgets it. */
export const useHover = () => {
  const mouseState = useMouseState();
  const isInReach = useIsInReach();
  const [hovered, setHovered] = useAdaptedState(isInReach, false, last => last && isInReach);
  return {hovered, onHoverStateChanged: setHovered, ...mouseState};
};
