export {
  TabBarContext,
  useExtraBottomHeight,
  useExtraBottomPadding,
  useMenuSafeAreaPadding,
  useTabBarDimensions,
  withExtraBottomPadding,
} from './bottomRoom';
export {CheckSubscriptionContext, CheckSubscriptionContextProvider} from './CheckSubscriptionContext';
export {
  ChromecastContext,
  useIsChromecastFloatingButtonVisible,
  useIsChromecastRemoteControlVisible,
  useIsChromecastStatusBarVisible,
  type ChromecastContextValue,
} from './ChromecastContext';
export {
  ScrollOffset,
  ScrollReporter,
  ScrollReporterContextProvider,
  useScrollReporter,
} from './scrollReporter';
export {
  SideMenuState,
  STBMenuContext,
  STBMenuEvent,
  STBMenuState,
  STBMenuStateContext,
  useSTBMenu,
  useSTBMenuState,
  type STBMenu,
} from './stbMenu';
export {useScreenInfo} from '@/foundation/ui/screen';
export {useMiddleware} from './useMiddleware';
export {useShouldRenderMenu} from './useShouldRenderMenu';
export {MenuIconType} from './MenuIconType';
