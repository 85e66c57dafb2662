import {useLayoutEffect, useRef, useState} from 'react';
import {STBMenuEvent, STBMenuState, type STBMenu} from '@/components/kit/contexts/stbMenu';
import {EventEmitter} from '@/foundation/events';
import {FocusManager, type FocusParentHandle} from '@/foundation/focus';
import {useChangeEffect, useFunction, useLazyValue, useTimer} from '@/foundation/hooks';

const {Hidden, CoveredAutoHide, CoveredAutoHideWithTip} = STBMenuState;
const hoverLinger = 1500;

const hidesItself = (state: STBMenuState) => state === CoveredAutoHide || state === CoveredAutoHideWithTip;

/** The setter's promise ends once the latest request has been drawn. */
function useMenuState(): [STBMenuState, (state: STBMenuState) => Promise<void>] {
  const [request, setRequest] = useState<{state: STBMenuState}>({state: Hidden});
  const latest = useRef(request);
  const waiting = useRef<(() => void)[]>([]);
  useLayoutEffect(() => {
    if (request === latest.current) for (const resolve of waiting.current.splice(0)) resolve();
  }, [request]);
  const setMenuState = useFunction(async (state: STBMenuState) => {
    if (state === latest.current.state && waiting.current.length === 0) return;
    latest.current = {state};
    setRequest(latest.current);
    await new Promise<void>(resolve => waiting.current.push(resolve));
  });
  return [request.state, setMenuState];
}

type Surroundings = {hasBar: boolean; isAtRoot: () => boolean; isPanelVisible: boolean};

/** How the menu bar shows and whether it has the focus; `menu` is what the screens get of it. */
export function useMenuBar({hasBar, isAtRoot, isPanelVisible}: Surroundings) {
  const [menuState, setMenuState] = useMenuState();
  const [isFocusInside, setFocusInside] = useState(false);
  const [isHovered, setHovered] = useState(false);
  const bar = useRef<FocusParentHandle | undefined>(undefined);
  /** Until the viewer asks for it, or comes from a screen, the focus only waits here for the first one to load. */
  const isChosen = useRef(false);
  const focusTimer = useTimer();
  const hoverTimer = useTimer();
  const menuHasFocus = hasBar && isFocusInside;
  const hasFocus = menuHasFocus || (isHovered && hidesItself(menuState)) || isPanelVisible;

  const reveal = () => {
    if (menuState === Hidden) void setMenuState(CoveredAutoHide);
  };
  const autoHide = useFunction(() => {
    if (hidesItself(menuState) && !isHovered) void setMenuState(Hidden);
  });
  useChangeEffect(autoHide, [isHovered]);

  /** Once the bar is in view, `move` takes the focus there. */
  const focusMenuBy = useFunction((move: () => unknown = () => bar.current?.focus()) => {
    if (!isAtRoot()) return;
    isChosen.current = true;
    reveal();
    focusTimer.setTimer(() => {
      move();
      // What the screen is still loading must not draw the focus out again.
      FocusManager.getInstance().noteUserMove();
    }, 0);
  });
  const read = useFunction(() => ({hasBar, hasFocus, menuState}));
  const menu = useLazyValue<STBMenu>(() => ({
    hasBar: () => read().hasBar,
    isMenuFocused: () => read().hasFocus && isChosen.current,
    getMenuState: () => read().menuState,
    focusMenu: () => focusMenuBy(),
    setMenuState,
    menuEventEmitter: new EventEmitter(),
  }));

  return {
    menu,
    menuState,
    isPermanent: menuState !== Hidden && !hidesItself(menuState),
    menuHasFocus,
    hasFocus,
    focusMenuBy,
    autoHide,
    onBarReady: useFunction((handle: FocusParentHandle) => (bar.current = handle)),
    onFocusEnter: useFunction(() => {
      reveal();
      setFocusInside(true);
    }),
    onFocusEscape: useFunction(() => {
      isChosen.current = true;
      setFocusInside(false);
    }),
    releaseFocus: () => {
      setFocusInside(false);
      menu.menuEventEmitter.notify(STBMenuEvent.FocusRelease);
    },
    onHoverChange: useFunction((hovered: boolean) => {
      hoverTimer.clearTimer();
      if (hovered) setHovered(true);
      else hoverTimer.setTimer(() => setHovered(false), hoverLinger);
    }),
  };
}
