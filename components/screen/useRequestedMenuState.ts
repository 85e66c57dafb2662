import {useContext, useLayoutEffect, useState} from 'react';
import {STBMenuContext, STBMenuState} from '@/components/kit/contexts/stbMenu';

/**
 * Tells the menu bar what the screen in front wants of it. Answers true while the bar has yet to make room
 * above the screen: shown earlier, the screen would jump.
 */
export function useRequestedMenuState(menuState: STBMenuState | undefined, isFocused: boolean): boolean {
  const menu = useContext(STBMenuContext);
  const [isTaken, setTaken] = useState(false);
  const mustWait =
    isFocused && menuState === STBMenuState.Above && !!menu && menu.getMenuState() !== menuState;
  useLayoutEffect(() => {
    if (!menu || !isFocused || menuState === undefined) return undefined;
    let isCurrent = true;
    const isWaiting = menuState === STBMenuState.Above && menu.getMenuState() !== menuState;
    const finish = () => {
      if (isCurrent && isWaiting) setTaken(true);
    };
    menu.setMenuState(menuState).then(finish, finish);
    return () => {
      isCurrent = false;
      setTaken(false);
    };
  }, [menu, menuState, isFocused]);
  return mustWait && !isTaken;
}
