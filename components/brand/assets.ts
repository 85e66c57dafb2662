import type {ImageSourcePropType} from 'react-native';
import firstBoot from '@/packages/brand/current/commonResources/firstBoot.png';
import loginScreenLogo from '@/packages/brand/current/commonResources/loginScreenLogo.png';
import mobileHeaderLogo from '@/packages/brand/current/commonResources/mobileHeaderLogo.png';
import bellIcon from '@/packages/brand/current/commonResources/notification.png';
import stbMainMenuLogo from '@/packages/brand/current/commonResources/stbMainMenuLogo.png';
import background from '@/packages/brand/current/web/background.png';
import close from '@/packages/brand/current/web/D-Pad/close.png';
import collapsed from '@/packages/brand/current/web/D-Pad/collapsed.png';
import now from '@/packages/brand/current/web/D-Pad/now.png';
import hover from '@/packages/brand/current/web/D-Pad/pad-hover.png';
import pad from '@/packages/brand/current/web/D-Pad/pad.png';
import appIcon from '@/packages/brand/current/web/storeAppIcon.png';
import {isWeb} from '@/foundation/platform';

/** The browser's bundler gives a picture's address, the devices' one a reference. */
const toSource = (picture: string | number): ImageSourcePropType =>
  typeof picture === 'string' ? {uri: picture} : picture;

/** The brand's pictures. */
export const assets = {
  common: {
    splashScreen: toSource(isWeb ? background : 'Background'),
    loginScreenLogo: toSource(loginScreenLogo),
    mobileHeaderLogo: toSource(mobileHeaderLogo),
    stbMainMenuLogo: toSource(stbMainMenuLogo),
    bellIcon: toSource(bellIcon),
    appIcon: toSource(appIcon),
    firstBoot: toSource(firstBoot),
  },
  web: {
    dpad: {
      pad: toSource(pad),
      hover: toSource(hover),
      now: toSource(now),
      collapsed: toSource(collapsed),
      close: toSource(close),
    },
  },
} as const;
