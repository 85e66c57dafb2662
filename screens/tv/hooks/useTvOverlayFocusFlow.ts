import {useSTBMenu} from '@/components/kit/contexts';
import {TvOverlayState} from '@/components/mediadetails/launcher/tvScreenModes';
import {Log} from '@/foundation/core/log';
import {useFocusParent} from '@/foundation/focus';
import {useChangeEffect, useIsScreenFocused, useOnAppear} from '@/foundation/hooks';

interface Options {
  visible: boolean;
  focusOnAppear: boolean;
  focusOnHide: boolean;
  overlayState: TvOverlayState;
  /** A change of it has the focus enter anew. */
  content?: unknown;
}

/** Brings the focus of the remote control into the overlay, to what has priority there, whenever that changes. */
export function useTvOverlayFocusFlow({visible, focusOnAppear, focusOnHide, overlayState, content}: Options) {
  const [onParentReady, focusOverlay] = useFocusParent();
  const {isScreenFocused} = useIsScreenFocused();

  const enter = () => focusOverlay({enterStrategy: 'byPriority'});
  // Also from the menu that has opened the screen.
  useOnAppear(enter);
  useSTBMenu(enter);

  useChangeEffect(() => {
    if (!isScreenFocused || !(visible ? focusOnAppear : focusOnHide)) return;
    const state = TvOverlayState[overlayState];
    Log.debug('useTvOverlayFocusFlow', `Focusing ${visible ? 'visible' : 'hidden'} overlay, state=${state}`);
    enter();
  }, [visible, overlayState, content]);

  return {onParentReady};
}
