import {useState} from 'react';
import {useIsScreenFocused, useMouseState} from '@/foundation/hooks';

/** Whether the pointer is over the element; a screen that is left forgets it. */
export const useHover = () => {
  const [hovered, setHovered] = useState(false);
  const mouseState = useMouseState();
  const {isScreenFocused} = useIsScreenFocused();
  const isInReach = mouseState.mouseEnabled && isScreenFocused;
  const [wasInReach, setWasInReach] = useState(isInReach);
  if (isInReach !== wasInReach) {
    setWasInReach(isInReach);
    if (!isInReach) setHovered(false);
  }
  return {hovered, onHoverStateChanged: setHovered, ...mouseState};
};
