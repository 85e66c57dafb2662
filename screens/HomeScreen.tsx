import {StackActions} from '@react-navigation/native';
import {use, useEffect, useMemo, useState} from 'react';
import {View} from 'react-native';
import {PromotionalBannerView} from '@/components/banners/PromotionalBanner';
import {PromotionalBannerMode} from '@/components/banners/PromotionalBannerMode';
import {InactivityPopup} from '@/components/inactivity/InactivityPopup';
import {TransitionView} from '@/components/kit/animation/TransitionView';
import {STBMenuState, useSTBMenu} from '@/components/kit/contexts';
import {useExtraBottomHeight} from '@/components/kit/contexts/bottomRoom';
import {ScrollReporter} from '@/components/kit/contexts/scrollReporter';
import {FocusParent, useFocusParent, useIsStackFocused} from '@/components/kit/focus';
import {ListShadow, ListShadowPosition} from '@/components/kit/images';
import {createStyles} from '@/components/kit/styling';
import {UXMComponentStack} from '@/components/pages/UXMComponentStack';
import type {UXMComponentStackProps} from '@/components/pages/UXMComponentStackProps';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {doNothing} from '@/foundation/core/functions';
import {debugFeatures} from '@/foundation/environment';
import {
  useAppState,
  useChangeEffect,
  useComparedMemo,
  useEffectOnce,
  useEventListener,
  useFunction,
  useIsPutAway,
  useIsScreenFocused,
  useNavigation,
  useRouteParams,
  useScreenInfo,
} from '@/foundation/hooks';
import {isBigScreen, isDesktopBrowser, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {AppRoutes} from '@/foundation/ui/routes';
import {LinkType, type CMSLink} from '@/mw/cms/model/CMSLink';
import type {Menu} from '@/mw/cms/model/Menu';
import {lookForNewLimits} from '@/mw/customer/newLimits';
import {Profiler} from '@/mw/developer/Profiler';
import {mw} from '@/mw/mw';
import {WakeupDetectorState} from '@/mw/reporting/WakeupDetector';
import {initializeProfilerTag} from '@/mw/startup/marks';
import {getHomeScrollOffset, homeInsets, placeRows} from './home/homeLayout';
import {homePageRules} from './home/homePageRules';
import {useHomeBanners} from './home/useHomeBanners';

const debugName = 'HomeScreen';
const mobileHeaderProps = {showLogo: true, showNewStylingNotification: true, shouldDisplayMenu: true};
const bannerRowProps = {defaultMode: PromotionalBannerMode.Desktop, insets: homeInsets};
const belowMenu = {top: dimensions.mainMenu.height};

const styles = createStyles({
  rows: {width: '100%', height: '100%'},
  unclipped: {overflow: 'visible'},
});

// The same element each time: what moves above does not draw it again.
const foot = (
  <>
    <InactivityPopup />
    <ListShadow direction={ListShadowPosition.Bottom} />
  </>
);

type Home = ReturnType<typeof useHomeBanners>;
type LayoutProps = {home: Home; stack: UXMComponentStackProps | undefined};

const TouchLayout = ({home: {banners, mobileOverlap}, stack}: LayoutProps) => {
  const bottom = useExtraBottomHeight();
  const height = banners.activePromotionalBannerHeight;
  const header = {
    element: banners.renderPromotionalBannersContainer(),
    height: height && height - mobileOverlap,
  };
  return (
    <View style={styles.rows}>
      {stack && (
        <UXMComponentStack
          {...stack}
          header={header}
          visibleRowInsets={{top: dimensions.screen.header.height, bottom}}
        />
      )}
    </View>
  );
};

const BigScreenLayout = ({home: {banners, state, onRowsFocusEscape}, stack}: LayoutProps) => {
  const {size} = useScreenInfo();
  const {top, height, topInset} = placeRows(state, size.height);
  const [rowHeights, onRowsHeightsChange] = useState<readonly number[]>([]);
  const {ready, fixedAvailable, fixedEnabled, overlaps} = state;
  const getScrollOffset = useMemo(
    () => getHomeScrollOffset.bind(null, {ready, fixedAvailable, fixedEnabled, overlaps}, rowHeights),
    [ready, fixedAvailable, fixedEnabled, overlaps, rowHeights],
  );
  const reportScroll = use(ScrollReporter);
  useEffect(() => reportScroll(0), [reportScroll]);

  const [onRowsReady, focusRows] = useFocusParent();
  const menu = useSTBMenu(() => banners.focusFirstPromotionalBanner() || focusRows());
  const onBack = useFunction(() => {
    if (banners.focusFirstPromotionalBanner()) return true;
    menu?.focusMenu();
    return menu !== null;
  });

  return banners.renderPromotionalBannersContainer(
    <TransitionView translateY={top} duration={ready && fixedAvailable ? 400 : 0}>
      <FocusParent
        debugName="HomeScreenMediaTileSwimlanesStack"
        style={{width: size.width, height}}
        onReady={onRowsReady}
        onFocusEscape={onRowsFocusEscape}
      >
        {stack && (
          <UXMComponentStack
            {...stack}
            {...{topInset, getScrollOffset, onRowsHeightsChange, onBack}}
            previewPlaybackSupported
            focusOnAppear={!ready}
            visibleRowInsets={belowMenu}
            containerStyle={!ready && styles.unclipped}
            displayPromotionalBanners={isDesktopBrowser}
            promotionalBannerProps={bannerRowProps}
            fixedVerticalNavigationEnabled={fixedAvailable}
            onScrollOffsetChange={isDesktopBrowser ? reportScroll : undefined}
          />
        )}
      </FocusParent>
    </TransitionView>,
  );
};

const Layout = isMobile ? TouchLayout : BigScreenLayout;

/** The page of the CMS that the route names: banners over rows. */
export const HomeScreen = () => {
  const navigation = useNavigation();
  const routeLink = useRouteParams<{link: CMSLink}>().link;
  const link = useComparedMemo(() => routeLink, [routeLink]);
  const isStackFocused = useIsStackFocused({debugName});
  const isInUse = !useIsPutAway() && isStackFocused;
  const home = useHomeBanners(isInUse || debugFeatures.hideHomeSwimlanes);

  useEffectOnce(() => {
    Profiler.entry(initializeProfilerTag, 'homeScreenMounted');
    void PromotionalBannerView.preload();
  });
  const {isScreenFocused} = useIsScreenFocused();
  const isInFront = useAppState() !== 'background';
  const isSeen = isInFront && isStackFocused && isScreenFocused;
  const isStillSeen = useFunction(() => isSeen);
  const catchUp = () => void mw.customer.catchUp(isStillSeen);
  useChangeEffect(() => {
    if (isSeen) catchUp();
    else if (isInFront) lookForNewLimits();
  }, [isSeen]);
  // A television may stay at anything for days.
  useEventListener(WakeupDetectorState.Wakeup, catchUp, mw.wakeupDetector, isBigScreen);
  useEffect(() => {
    const monitor = mw.inactivityMonitor;
    monitor.setHomeScreenFocused(isScreenFocused);
    return () => monitor.setHomeScreenFocused(false);
  }, [isScreenFocused]);
  const onMenuPress = useFunction(({slug}: Menu) =>
    navigation?.dispatch(StackActions.push(AppRoutes.VodCategory, {menuSlug: slug})),
  );

  const hasPage = isInUse && !debugFeatures.hideHomeSwimlanes && link?.type === LinkType.PAGE;
  const stack = {
    ...homePageRules,
    ...home.stackProps,
    debugName,
    link,
    onMenuPress,
    rowInsets: homeInsets,
    onFetchedGrid: doNothing,
  };
  return (
    <ZelvoScreen
      testID="screen_home"
      mobileHeaderProps={mobileHeaderProps}
      shouldUnblockIdleActionsOnAppear={false}
      menuState={home.isMenuTransparent ? STBMenuState.Transparent : STBMenuState.Hidden}
    >
      <Layout home={home} stack={hasPage ? stack : undefined} />
      {foot}
    </ZelvoScreen>
  );
};
HomeScreen.displayName = debugName;

export default HomeScreen;
