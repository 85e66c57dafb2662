import {useState} from 'react';
import {returnFalse} from '@/foundation/core/functions';
import {useIsScreenFocused, useMouseState} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';

// Where there is no mouse, a screen that is left would draw each of its tiles once more for nothing.
const useIsInReach = isDesktopBrowser ? () => useIsScreenFocused().isScreenFocused : returnFalse;

/** Whether the pointer is over the element; a screen that is left forgets it. */
export const useHover = () => {
  const [hovered, setHovered] = useState(false);
  const mouseState = useMouseState();
  const isInReach = useIsInReach();
  const [wasInReach, setWasInReach] = useState(isInReach);
  if (isInReach !== wasInReach) {
    setWasInReach(isInReach);
    if (!isInReach) setHovered(false);
  }
  return {hovered, onHoverStateChanged: setHovered, ...mouseState};
};
