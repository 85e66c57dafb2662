/*
 * Sets feature switches at load; reels follow the mobile platform flag.
 */
import {isMobile} from '@/foundation/platform';

export const isReelsSupported = isMobile;
export const isRemoteDebuggingOn = false;
