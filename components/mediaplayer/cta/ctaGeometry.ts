import {borderWidth} from '@/components/kit/tiles/tileDimensions';
import {isBigScreen, isDesktopBrowser, isMobile} from '@/foundation/platform';

/** The remote control has Back for that. */
export const hasCloseButton = isMobile || isDesktopBrowser;

export const closeIconDiameter = isBigScreen ? 68 : 44;
export const closeIconRadius = Math.floor(closeIconDiameter / 2);
/** From the top and the trailing edge of the frame: the circle straddles the corner. */
export const closeIconPosition = Math.floor((borderWidth - closeIconDiameter) / 2);
