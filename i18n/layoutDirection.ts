import {I18nManager} from 'react-native';

/** The host's right-to-left switch; it holds from the next start on. */
export const layoutDirection = {
  isRtl: (): boolean => I18nManager.getConstants().isRTL,
  setRtl: (rtl: boolean): void => {
    I18nManager.allowRTL(rtl);
    I18nManager.forceRTL(rtl);
  },
};
