import {createContext, useContext} from 'react';
import {doNothing} from '@/foundation/core/functions';
import type {EventEmitter} from '@/foundation/events';
import {useEventListener, useIsScreenFocused} from '@/foundation/hooks';

/** How the menu bar of big screens is shown while a screen is on top. */
export enum STBMenuState {
  Collapsed = 0,
  Hidden = 1,
  /** The screens start below the bar. */
  Above = 2,
  Covered = 3,
  CoveredAutoHide = 4,
  CoveredAutoHideWithTip = 5,
  Transparent = 6,
}

/** The side menu of list screens. */
export enum SideMenuState {
  Collapsed = 'Collapsed',
  Expanded = 'Expanded',
}

export enum STBMenuEvent {
  /** The menu gives up the focus; the screen in front takes it. */
  FocusRelease = 'FocusRelease',
}

export type STBMenu = {
  /** False where the navigation draws no bar, as in the login area. */
  hasBar: () => boolean;
  isMenuFocused: () => boolean;
  focusMenu: () => void;
  /** Ends when the bar has taken the state. */
  setMenuState: (state: STBMenuState) => Promise<void>;
  getMenuState: () => STBMenuState;
  menuEventEmitter: EventEmitter<{[STBMenuEvent.FocusRelease]: void}>;
};

/** Null outside of the big-screen navigation, as the next one. */
export const STBMenuContext = createContext<STBMenu | null>(null);
export const STBMenuStateContext = createContext<{hasFocus: boolean} | null>(null);

export const useSTBMenuState = (): {hasFocus: boolean} | null => useContext(STBMenuStateContext);

/** The menu bar; the handler runs when the menu gives up the focus while the calling screen is in front. */
export const useSTBMenu = (onFocusRelease?: () => void): STBMenu | null => {
  const menu = useContext(STBMenuContext);
  const {isScreenFocused} = useIsScreenFocused();
  useEventListener(
    STBMenuEvent.FocusRelease,
    onFocusRelease ?? doNothing,
    menu?.menuEventEmitter,
    isScreenFocused && onFocusRelease !== undefined,
  );
  return menu;
};
