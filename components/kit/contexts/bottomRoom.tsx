/*
 * Works out how much room the tab bar and the cast controls need at the bottom of a screen, and
 * offers it as numbers, as a padding style and as a component wrapper. The results share
 * `getTabBarHeight` as their base, to which the hooks add the safe-area inset, a cast control's
 * height or the caller's extra.
 */
import {createContext, useContext, useMemo, type ComponentType} from 'react';
import type {LayoutRectangle, StyleProp, ViewStyle} from 'react-native';
import {doNothing} from '@/foundation/core/functions';
import {useSafeAreaInsetsFixed} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {initialTabBarLayout} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {
  ChromecastContext,
  useIsChromecastFloatingButtonVisible,
  useIsChromecastRemoteControlVisible,
  useIsChromecastStatusBarVisible,
} from './ChromecastContext';

type TabBar = {layout: LayoutRectangle; onChange: (layout: LayoutRectangle) => void};

/** Where the tab bar of phones stands. */
export const TabBarContext = createContext<TabBar>({layout: initialTabBarLayout, onChange: doNothing});

const getTabBarHeight = (bottomInset: number): number => {
  const {actionsHeight, paddingBottomOverSafeArea, paddingTop} = dimensions.tabBar;
  return actionsHeight + paddingBottomOverSafeArea(bottomInset) + paddingTop;
};

/**
 * Adds the inset itself to the bar height, which `useExtraBottomHeight` does not do.
 */
export const useMenuSafeAreaPadding = (): number => {
  const {bottom} = useSafeAreaInsetsFixed();
  return bottom + getTabBarHeight(bottom);
};

export const useTabBarDimensions = ({chromecastVisible = false}: {chromecastVisible?: boolean} = {}) => {
  const tabBarContainerHeight = useMenuSafeAreaPadding();
  const {remoteControlHeight} = useContext(ChromecastContext);
  const statusBarHeight = chromecastVisible ? dimensions.chromecast.statusBar.height : 0;
  // With `||`, a remote height of 0 gives way to the status bar height, which is itself 0 unless
  // `chromecastVisible` is set.
  return {
    tabBarContainerHeight,
    portalContainerBottom: tabBarContainerHeight + statusBarHeight,
    chromecastContainerHeight: remoteControlHeight || statusBarHeight,
  };
};

/** The room that the tab bar and the cast controls take at the bottom of a screen. */
export const useExtraBottomHeight = (extra = 0): number => {
  const {bottom} = useSafeAreaInsetsFixed();
  // The array calls all three hooks on each render. Joining them with `||` would skip the later
  // ones after a true and change the order of hooks between renders.
  const isCastVisible = [
    useIsChromecastStatusBarVisible(),
    useIsChromecastRemoteControlVisible(),
    useIsChromecastFloatingButtonVisible(),
  ].includes(true);
  // Big screens reserve nothing here; even `extra` is dropped.
  if (isBigScreen) return 0;
  return extra + getTabBarHeight(bottom) + (isCastVisible ? dimensions.chromecast.statusBar.height : 0);
};

export const useExtraBottomPadding = (style?: StyleProp<ViewStyle>, extra = 0): StyleProp<ViewStyle> => {
  const paddingBottom = useExtraBottomHeight(extra);
  // Without padding the second entry is `false`, which React Native ignores in a style list. The
  // memo keeps the array's identity only while `style` keeps its own, so an inline style object
  // defeats it.
  return useMemo(() => [style, paddingBottom > 0 && {paddingBottom}], [style, paddingBottom]);
};

export const withExtraBottomPadding = <Props extends {extraBottomPadding?: StyleProp<ViewStyle>}>(
  Component: ComponentType<Props>,
): ComponentType<Omit<Props, 'extraBottomPadding'>> => {
  const WithExtraBottomPadding = (props: Omit<Props, 'extraBottomPadding'>) => {
    // The cast is needed because TypeScript cannot prove that `Props` without a key, plus that
    // key, is `Props` again.
    const all = {...props, extraBottomPadding: useExtraBottomPadding()} as Props;
    return <Component {...all} />;
  };
  WithExtraBottomPadding.displayName = Component.displayName ?? Component.name;
  return WithExtraBottomPadding;
};
