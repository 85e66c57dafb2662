import {TopLevelPortalManager, TopLevelPortalType} from '@/components/kit/portals';

let holders = 0;

/** Shows the full-screen outlet until the last who holds it lets go: one player screen comes before the other has left. */
export function holdFullscreenPortal(): () => void {
  const portals = TopLevelPortalManager.getInstance();
  holders++;
  portals.displayFullscreenPortal();
  return () => {
    holders--;
    // Who lets go may be about to ask for the floating window.
    queueMicrotask(() => {
      if (holders === 0 && portals.getCurrentPortal() === TopLevelPortalType.Fullscreen)
        portals.hideTopLevelPortal();
    });
  };
}
