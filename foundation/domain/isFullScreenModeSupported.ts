/*
 * Allows full-screen mode only in desktop browsers that report support at load.
 */
import fscreen from 'fscreen';
import {isDesktopBrowser} from '@/foundation/platform';

export const isFullScreenModeSupported = isDesktopBrowser && fscreen.fullscreenEnabled;
