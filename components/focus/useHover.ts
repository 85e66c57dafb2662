import {useEffect, useState} from 'react';
import {useIsScreenFocused, useMouseState} from '@/foundation/hooks';

/** Whether the pointer is over the element; a screen that is left forgets it. */
export const useHover = () => {
  const [hovered, onHoverStateChanged] = useState(false);
  const mouseState = useMouseState();
  const {isScreenFocused} = useIsScreenFocused();
  const {mouseEnabled} = mouseState;
  useEffect(() => {
    if (!mouseEnabled || !isScreenFocused) onHoverStateChanged(false);
  }, [mouseEnabled, isScreenFocused]);
  return {hovered, onHoverStateChanged, ...mouseState};
};
