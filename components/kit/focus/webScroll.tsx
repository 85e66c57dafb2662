/*
 * Stops the mouse wheel from scrolling the page while a caller is mounted. The module-wide count
 * and the single body listener are shared by the callers, so the handlers stay until the last
 * caller unmounts.
 */
import {useEffectOnce} from '@/foundation/hooks';
import {isBrowser, isWeb} from '@/foundation/platform';
import {FocusabilityGuard} from './FocusabilityGuard';
import {NavigationFocusGuard} from './NavigationFocusGuard';

const ownHandler = isWeb && typeof window !== 'undefined' ? window.onwheel : null;
const isSafari = isWeb && isBrowser('safari');
let blockers = 0;

const prevent = (event: Event): void => event.preventDefault();

/** The mouse wheel does not scroll the page while the caller is shown. */
export const usePreventDefaultWebScroll = (): void =>
  useEffectOnce(() => {
    if (!isWeb) return undefined;
    // Without passive: false browsers may treat a wheel listener on the body as passive and ignore
    // preventDefault. Adding the same function again has no effect, so a second caller doesn't
    // double it.
    document.body.addEventListener('wheel', prevent, {passive: false});
    if (isSafari) window.onwheel = () => false;
    blockers += 1;
    return () => {
      blockers -= 1;
      // One listener serves all of them.
      if (blockers > 0) return;
      document.body.removeEventListener('wheel', prevent);
      if (isSafari) window.onwheel = ownHandler;
    };
  });

const Blocker = () => {
  usePreventDefaultWebScroll();
  return null;
};

export const PreventDefaultWebScroll = () => (
  <NavigationFocusGuard>
    <FocusabilityGuard>
      <Blocker />
    </FocusabilityGuard>
  </NavigationFocusGuard>
);
PreventDefaultWebScroll.displayName = 'PreventDefaultWebScroll';
