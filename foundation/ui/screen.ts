import {useEffect, useState} from 'react';
import {Dimensions} from 'react-native';
import {isBigScreen, isDesktopBrowser, isNonMobileWeb, isTablet} from '@/foundation/platform';

/** The device class for which a layout is drawn. */
export type WebSubtype = 'phone' | 'tablet' | 'bigScreen';

export interface Size {
  width: number;
  height: number;
}

export interface ScreenInfo {
  /** The layout's own size; it differs from the true one where the root frame scales the application. */
  size: Size;
  trueSize: Size;
  orientation: {isPortrait: boolean; isLandscape: boolean};
  webSubtype: WebSubtype;
}

interface ValuesByScreenClass<T> {
  defaultValue: T;
  mobile?: T;
  tablet?: T;
  desktopBrowser?: T;
  tv?: T;
}

const deviceSubtype: WebSubtype = isBigScreen ? 'bigScreen' : isTablet ? 'tablet' : 'phone';

const classOfSubtype = {
  phone: 'mobile',
  tablet: 'tablet',
  bigScreen: isDesktopBrowser ? 'desktopBrowser' : 'tv',
} as const;

/** The entry of exactly this screen class: a tablet without one of its own takes the default, not the phone's. */
export const getValue = <T>(values: ValuesByScreenClass<T>, webSubtype: WebSubtype = deviceSubtype): T => {
  const value = values[classOfSubtype[webSubtype]];
  return value === undefined ? values.defaultValue : value;
};

const baseWidth = 1920;

/** Big-screen layouts are drawn for one width and scaled as a whole. */
export function getBaseSize({width, height}: Size): Size & {scale: number} {
  const scale = width > 0 ? width / baseWidth : 1;
  return {width: baseWidth, height: height / scale, scale};
}

/** Judged by the whole page, where there is one: a keyboard that covers half of it does not turn the device. */
const isWide = (visible: Size): boolean => {
  if (typeof document === 'undefined') return visible.width > visible.height;
  const {clientWidth, clientHeight} = document.documentElement;
  return clientWidth > clientHeight;
};

export function getScreenInfo(window: Size = Dimensions.get('window')): ScreenInfo {
  const trueSize = {width: window.width, height: window.height};
  const {width, height} = isNonMobileWeb ? getBaseSize(trueSize) : trueSize;
  const isLandscape = isWide(trueSize);
  return {
    size: {width, height},
    trueSize,
    orientation: {isPortrait: !isLandscape, isLandscape},
    webSubtype: deviceSubtype,
  };
}

export function useScreenInfo(): ScreenInfo {
  const [info, setInfo] = useState(getScreenInfo);
  useEffect(() => {
    const subscription = Dimensions.addEventListener('change', ({window}) => setInfo(getScreenInfo(window)));
    return () => subscription.remove();
  }, []);
  return info;
}
