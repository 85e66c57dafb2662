/*
 * Puts together the background, the orientation lock, the header and the Chromecast toggle from a
 * screen's props. It renders a fragment, so these become siblings of the content in the screen's
 * container.
 */
import {MobileHeader} from '@/components/header/MobileHeader';
import {NotchBackground} from '@/components/header/NotchBackground';
import {ChromecastUIToggle} from './ChromecastUIToggle';
import {OrientationHandler} from './OrientationHandler';
import {ScreenBackground} from './ScreenBackground';
import type {ZelvoScreenProps} from './ZelvoScreenProps';

/** All that stands before a screen's content on phones and tablets. */
export function TouchScreenTop({
  backgroundType,
  embedded,
  allowedOrientations,
  initialOrientation,
  showMobileHeader = true,
  mobileHeaderProps,
  chromecastUIHidden,
}: ZelvoScreenProps) {
  // The background comes first because later siblings are drawn over it. Without
  // `mobileHeaderProps` there is neither header nor notch background, even if `showMobileHeader`
  // is true.
  return (
    <>
      <ScreenBackground backgroundType={backgroundType} />
      {!embedded && <OrientationHandler {...{allowedOrientations, initialOrientation}} />}
      {showMobileHeader && mobileHeaderProps && (
        <>
          <MobileHeader {...mobileHeaderProps} />
          <NotchBackground style={mobileHeaderProps.style} />
        </>
      )}
      <ChromecastUIToggle chromecastUIHidden={chromecastUIHidden} />
    </>
  );
}
