/*
 * Turns the platform flags into a single device type; the first matching flag wins and the plain
 * browser types are the fallback. Flags and tablet question are parameters with defaults, so a
 * caller can replace both.
 */
import {
  isAndroid,
  isATV,
  isIOS,
  isMobileBrowser,
  isTablet,
  isTizen,
  isTVOS,
  isVidaa,
  isWebOS,
} from '@/foundation/platform';
import {deviceFacts} from '@/platform/deviceFacts';
import {ZelvoDeviceType} from './ZelvoDeviceType';

const flags = {isAndroid, isATV, isIOS, isMobileBrowser, isTablet, isTizen, isTVOS, isVidaa, isWebOS};

export const findDeviceType = (
  on: typeof flags = flags,
  hostSaysTablet = () => deviceFacts.isTablet(),
): ZelvoDeviceType => {
  // The television check comes first, so the host is asked about tablets for handheld devices
  // only.
  if (on.isIOS) {
    if (on.isTVOS) return ZelvoDeviceType.AppleTV;
    return hostSaysTablet() ? ZelvoDeviceType.iPad : ZelvoDeviceType.iPhone;
  }
  if (on.isAndroid) {
    if (on.isATV) return ZelvoDeviceType.AndroidTV;
    return hostSaysTablet() ? ZelvoDeviceType.AndroidTablet : ZelvoDeviceType.AndroidPhone;
  }
  if (on.isTizen) return ZelvoDeviceType.Tizen;
  if (on.isWebOS) return ZelvoDeviceType.WebOS;
  if (on.isVidaa) return ZelvoDeviceType.Vidaa;
  if (!on.isMobileBrowser) return ZelvoDeviceType.Browser;
  return on.isTablet ? ZelvoDeviceType.TabletBrowser : ZelvoDeviceType.PhoneBrowser;
};
