/*
 * Draws the bottom bar with its buttons and, above it, two portal outlets and the Chromecast
 * controller. The positions come from useTabBarDimensions, which is told whether any Chromecast
 * bar is showing. The bar reports its measured layout to TabBarContext, and a press is passed up
 * as the route name of its button.
 */
import {useContext} from 'react';
import {StyleSheet, View} from 'react-native';
import {Controller} from '@/components/chromecast/Controller';
import {
  TabBarContext,
  useIsChromecastRemoteControlVisible,
  useIsChromecastStatusBarVisible,
  useTabBarDimensions,
} from '@/components/kit/contexts';
import {BlurView} from '@/components/kit/images/BlurView';
import {WhitePortal} from '@/components/kit/portals';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {
  bottomTabBarBackgroundPortalName,
  bottomTabBarPortalName,
} from '@/components/navigation/bottomTabBarPortals';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import {featureFlags} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {CustomMenuItemRoute} from '@/mw/cms/predefinedMenus';
import {isChromecastSupported} from '@/mw/chromecast/isChromecastSupported';
import {BottomTabBarButton} from './BottomTabBarButton';

const {tabBar, margins} = dimensions;
/**
 * With `box-none` these full-width layers take no touches themselves, so whatever lies beneath
 * stays usable, while their children can still be pressed.
 */
const across = {position: 'absolute', left: 0, right: 0, pointerEvents: 'box-none'} as const;

/**
 * In backgroundOutlet, `pointerEvents` has to follow the spread: it replaces the shared
 * `box-none`, so that not even the outlet's content takes touches.
 */
const stylesUpdater = new StylesUpdater(({mainMenu}) =>
  createStyles({
    backgroundOutlet: {...across, top: 0, pointerEvents: 'none'},
    outlet: {...across, alignItems: 'center'},
    container: {...across, bottom: 0, paddingTop: tabBar.paddingTop},
    blur: {...StyleSheet.absoluteFill, overflow: 'hidden'},
    plain: {...StyleSheet.absoluteFill, backgroundColor: mainMenu.background},
    buttons: {flexDirection: 'row', height: tabBar.actionsHeight, paddingHorizontal: margins.small},
  }),
);

/**
 * Both variants fill the container. It is rendered before the row of buttons and therefore lies
 * behind them.
 */
function MenuBackground() {
  const styles = useStyles(stylesUpdater);
  return featureFlags.blurInMobileMenu ? <BlurView style={styles.blur} /> : <View style={styles.plain} />;
}

/**
 * currentTab may name a tab without a button, or be undefined. With buttons for home and vod and
 * the current tab `search`, the phone menu's route is lit instead; if the bar has no such button
 * either, none is lit.
 */
type Props = {
  buttons: readonly NavigationScreen[];
  currentTab: string | undefined;
  onPress: (tab: string) => void;
};

/** The tabs, and the outlets above them that screens fill. */
export function BottomTabBar({buttons, currentTab, onPress}: Props) {
  const styles = useStyles(stylesUpdater);
  // Called from the container's onLayout, so the context gets the size actually laid out and not
  // the computed one.
  const {onChange} = useContext(TabBarContext);
  // What has no button of its own was opened from the menu.
  const litTab = buttons.some(({appRoute}) => appRoute === currentTab)
    ? currentTab
    : CustomMenuItemRoute.PhoneMenu;
  // Both hooks are called before their results are combined. Joined by `||`, the second would be
  // skipped whenever the first is true, which breaks the order of hooks.
  const chromecastVisible = [
    useIsChromecastStatusBarVisible(),
    useIsChromecastRemoteControlVisible(),
  ].includes(true);
  // One height serves both as the bar's size and as the bottom of the background outlet, so the
  // outlet ends exactly where the bar begins.
  const {tabBarContainerHeight: height, portalContainerBottom} = useTabBarDimensions({chromecastVisible});
  return (
    <>
      <View style={[styles.backgroundOutlet, {bottom: height}]}>
        <WhitePortal name={bottomTabBarBackgroundPortalName} />
      </View>
      <View style={[styles.outlet, {bottom: portalContainerBottom}]}>
        <WhitePortal name={bottomTabBarPortalName} />
      </View>
      {isChromecastSupported() && <Controller />}
      <View
        style={[styles.container, {height}]}
        onLayout={event => onChange(event.nativeEvent.layout)}
        testID="menubar"
      >
        <MenuBackground />
        <View role="tablist" style={styles.buttons}>
          {buttons.map(screen => (
            <BottomTabBarButton
              key={screen.appRoute}
              screen={screen}
              focused={screen.appRoute === litTab}
              onPress={() => onPress(screen.appRoute)}
            />
          ))}
        </View>
      </View>
    </>
  );
}
