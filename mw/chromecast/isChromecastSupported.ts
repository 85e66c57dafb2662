import {isMobile} from '@/foundation/platform';
import {getPlatformFeatures} from '@/mw/configuration/environment';
import {mw} from '@/mw/mw';

/** Whether casting is offered at all; nothing else of it runs where it is not. */
export const isChromecastSupported = (): boolean =>
  isMobile && !!getPlatformFeatures().ChromecastApplicationId && mw.configuration.chromecastEnabled;
