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
const leastHeight = 900;

/** The whole page, where there is one: a keyboard on the screen covers half of it, and changes no layout. */
const getPageSize = (visible: Size): Size => {
  if (typeof document === 'undefined') return visible;
  const {clientWidth, clientHeight} = document.documentElement;
  return {width: clientWidth, height: clientHeight};
};

/** Big-screen layouts are drawn for one width and scaled as a whole; a low window shows a wider one, which leaves them enough height. */
export function getBaseSize(visible: Size): Size & {scale: number} {
  if (visible.width <= 0 || visible.height <= 0) return {...visible, width: baseWidth, scale: 1};
  const pageHeight = Math.max(visible.height, getPageSize(visible).height);
  const width = Math.max(baseWidth, Math.round((visible.width / pageHeight) * leastHeight));
  const scale = visible.width / width;
  return {width, height: visible.height / scale, scale};
}

export function getScreenInfo(window: Size = Dimensions.get('window')): ScreenInfo {
  const trueSize = {width: window.width, height: window.height};
  const {width, height} = isNonMobileWeb ? getBaseSize(trueSize) : trueSize;
  const page = getPageSize(trueSize);
  const isLandscape = page.width > page.height;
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
