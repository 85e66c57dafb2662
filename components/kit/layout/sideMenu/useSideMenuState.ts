import {useRef, useState} from 'react';
import {SideMenuState} from '@/components/kit/contexts';
import {useIsStackFocused} from '@/components/kit/focus';
import {useAnyModalVisible} from '@/components/kit/portals';
import {useChangeEffect, useFunction, useIsScreenFocused, useMouseState, useTimer} from '@/foundation/hooks';

const {Collapsed, Expanded} = SideMenuState;

export const defaultSideMenuState = Expanded;
const expandDelay = 1000;

/** The menu makes room for the content while that has the focus; a mouse needs both at once. */
export const useSideMenuState = () => {
  const {mouseEnabled} = useMouseState();
  const {isScreenBlurred} = useIsScreenFocused();
  const isStackFocused = useIsStackFocused({debugName: 'WithSideMenu'});
  const isModalVisible = useAnyModalVisible();
  const [state, setState] = useState(defaultSideMenuState);
  const hasContentFocus = useRef(false);
  const {setTimer, clearTimer} = useTimer();

  const changeByFocus = (next: SideMenuState): void => {
    if (mouseEnabled) return;
    clearTimer();
    setState(next);
  };
  const onMenuFocus = useFunction(() => changeByFocus(Expanded));
  const onContentFocus = useFunction(() => {
    hasContentFocus.current = true;
    changeByFocus(Collapsed);
  });
  const onContentBlur = useFunction(() => {
    hasContentFocus.current = false;
    // The focus comes back from a dialog, and from a screen above this one.
    if (mouseEnabled || isModalVisible || (isStackFocused && isScreenBlurred)) return;
    setTimer(() => setState(Expanded), expandDelay);
  });
  useChangeEffect(() => {
    if (mouseEnabled) setState(Expanded);
    else if (hasContentFocus.current) setState(Collapsed);
  }, [mouseEnabled]);

  return {state, onMenuFocus, onContentFocus, onContentBlur};
};
