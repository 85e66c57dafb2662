import {getPlatformFlags} from '@/foundation/platform/platformFlags';

/** For `vi.mock('@/foundation/platform', …)`: the flags of another device class than the one that runs the tests. */
export const flagsOf = (setting: 'stbbrowser' | 'phonebrowser' | 'tabletbrowser' | 'web' | 'vidaa') => {
  const flags = getPlatformFlags({
    os: 'web',
    isTV: false,
    setting,
    userAgent: '',
    maxTouchPoints: 0,
    isTablet: () => false,
    hasFireTVFeature: () => false,
  });
  return {...flags, usingZelvoFocusEngine: flags.isBigScreen};
};
