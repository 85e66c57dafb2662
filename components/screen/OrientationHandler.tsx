/*
 * Ties the orientation lock to screen focus on mobile platforms and renders nothing elsewhere. An
 * effect sets the lock again when focus, the floating player or the allowed orientations change.
 */
import {useEffect} from 'react';
import {OrientationDebugger} from '@/components/debug/OrientationDebugger';
import {useFloatingPortalVisible} from '@/components/kit/portals';
import {debugFeatures} from '@/foundation/environment';
import {useIsScreenFocused} from '@/foundation/hooks';
import {isMobile, isTablet} from '@/foundation/platform';
import {lockOrientation, type AllowedOrientations, type InitialOrientation} from './lockOrientation';

type Props = {
  allowedOrientations?: AllowedOrientations | undefined;
  /** With "all": holds until the device is first turned. */
  initialOrientation?: InitialOrientation | undefined;
};

function OrientationLock({allowedOrientations = isTablet ? 'all' : 'portrait', initialOrientation}: Props) {
  const {isScreenBlurred} = useIsScreenFocused();
  const isPlayerFloating = useFloatingPortalVisible();
  useEffect(() => {
    // A blurred screen sets no lock. The cleanup of its earlier one just stops following turns, so
    // the device stays as it was held until another lock is set.
    if (isScreenBlurred) return undefined;
    // A floating player overrules the screen's own limits, the initial orientation included.
    return isPlayerFloating
      ? lockOrientation('all')
      : lockOrientation(allowedOrientations, initialOrientation);
  }, [allowedOrientations, initialOrientation, isScreenBlurred, isPlayerFloating]);
  return debugFeatures.deviceOrientation ? <OrientationDebugger /> : null;
}

/** The screen in front decides how a phone or a tablet may be turned. */
export const OrientationHandler = (props: Props) => (isMobile ? <OrientationLock {...props} /> : null);
