import {isDesktopBrowser, isMobile} from '@/foundation/platform';
import {fullscreenApi} from './fullscreenApi';

export const isFullScreenModeSupported = isDesktopBrowser && fullscreenApi.fullscreenEnabled;
export const isReelsSupported = isMobile;
export const isRemoteDebuggingOn = false;
