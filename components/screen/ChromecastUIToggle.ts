/*
 * Draws nothing itself, but shows or hides the cast controls when its screen has focus.
 */
import {useContext} from 'react';
import {ChromecastContext} from '@/components/kit/contexts/ChromecastContext';
import {useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';

/** The screen in front decides whether the cast controls show. */
export function ChromecastUIToggle({chromecastUIHidden = false}: {chromecastUIHidden?: boolean | undefined}) {
  const {showChromecastUI, hideChromecastUI} = useContext(ChromecastContext);
  const {isScreenFocused} = useIsScreenFocused();
  useLazyEffect(() => {
    // A screen without focus does nothing, so it cannot undo what the screen in front has chosen.
    if (isScreenFocused) (chromecastUIHidden ? hideChromecastUI : showChromecastUI)();
  }, [isScreenFocused, chromecastUIHidden]);
  return null;
}
