import {memo, use, useImperativeHandle, useRef, type ReactNode} from 'react';
import {View} from 'react-native';
import {TransitionView} from '@/components/kit/animation/TransitionView';
import {ScrollOffset} from '@/components/kit/contexts/scrollReporter';
import {FocusParent, useFocusParent} from '@/components/kit/focus';
import {ProgressIndicator} from '@/components/kit/media/ProgressIndicator';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {doNothing, returnFalse} from '@/foundation/core/functions';
import {isEvent} from '@/foundation/domain';
import {FocusManager} from '@/foundation/focus';
import {useFunction, useIsScreenFocused, useLazyEffect, useScreenInfo} from '@/foundation/hooks';
import {isDesktopBrowser, isTV} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {usePromotionalBannerDetailsActions} from '../actions/PromotionalBannerAction';
import {detailsFadeDuration, promotionalBannerTileFocusFrameHeight} from '../bannerDimensions';
import type {BannerViewProps} from '../BannerProps';
import {useAdvanceAfterPreview} from '../paging/useAdvanceAfterPreview';
import {usePromotionalBannerPage} from '../paging/usePromotionalBannerPage';
import {usePromotionalBannerTimer} from '../paging/usePromotionalBannerTimer';
import {
  canHoldFocus,
  getPromotionalBannerPlayerView,
  getPromotionalBannerRotationTimeout,
  hasTileStrip,
  isAlwaysExpanded,
  progressIndicatorDisplayThreshold,
  PromotionalBannerMode,
  requiresBigScreenOverlap,
} from '../PromotionalBannerMode';
import {usePromotionalBannerSize} from '../usePromotionalBannerSize';
import {BannerFade} from './BannerFade';
import {BannerPictureGrosso} from './BannerPictureGrosso';
import {getGrossoLayout} from './grossoLayouts';
import {HeroStripGrosso} from './HeroStripGrosso';
import {PromotionalBannerDetails} from './PromotionalBannerDetails';
import {useBannerReports} from './useBannerReports';

const {Framed, Hero} = PromotionalBannerMode;
const {margins, opacity} = dimensions;
const segment = {width: 50, height: 6, borderRadius: 3};

const stylesUpdater = new StylesUpdater(({tile, vodScreen: {promotionalBanner}}) =>
  createStyles({
    framedColor: promotionalBanner.background.framed,
    fullColor: promotionalBanner.background.full,
    area: {overflow: 'hidden'},
    framed: {borderRadius: 20},
    placeholder: {backgroundColor: tile.poster.placeholder.background, opacity: opacity.xxlow},
    details: {position: 'absolute', top: 0, start: 0},
    centered: {justifyContent: 'center'},
    rest: {flex: 1},
    indicator: {position: 'absolute', left: 0, right: 0, justifyContent: 'center', pointerEvents: 'none'},
  }),
);

/** On a desktop the indicator goes once the page has been scrolled. */
const NearTop = ({children}: {children: ReactNode}) =>
  use(ScrollOffset) < useScreenInfo().size.height / 5 ? children : null;

const staysNot = () => ({shouldStay: false});

/** The banner of big screens. */
export const PromotionalBannerGrosso = memo(function PromotionalBannerGrosso(props: BannerViewProps) {
  const {ref, data, mode, handlers, contentLocation, staticallyFocused, overlapHeight, onReady} = props;
  const {
    previewPlaybackSupported = true,
    previewPlaybackEnabled = true,
    rotationEnabled = true,
    focusOnAppear = true,
    detailsVisible = true,
  } = props;
  const styles = useStyles(stylesUpdater);
  const count = data.media.length;
  const playerView =
    previewPlaybackSupported && data.enabledVideoPlayback ? getPromotionalBannerPlayerView(mode) : undefined;
  const expanded = isAlwaysExpanded(mode, count) || (props.expanded ?? false);
  const hasStrip = hasTileStrip(mode, count);

  const timer = usePromotionalBannerTimer({
    ...data,
    rotationTimeout: getPromotionalBannerRotationTimeout(mode, data),
    rotationEnabled: rotationEnabled && (playerView === undefined || previewPlaybackEnabled),
  });
  const {media, index} = usePromotionalBannerPage({data, mode, pageIndex: timer.pageIndex});
  const onEndOfPreviewContent = useAdvanceAfterPreview(data, timer);
  const isBlocked = useLock().isLocked(media);
  const actions = usePromotionalBannerDetailsActions({media, mode, numberOfPages: count});
  const {imageSize, componentHeight, getComponentHeight} = usePromotionalBannerSize(
    mode,
    count,
    actions.length,
    expanded,
  );
  useBannerReports(props, componentHeight);

  const [onFocusReady, focus] = useFocusParent();
  const hasFocusableChildren = actions.length > 0 || hasStrip;
  const {inBlurredNavigationContext} = useIsScreenFocused();
  const claimFocus = useFunction(() => {
    if (isTV && focusOnAppear && staticallyFocused === undefined && !inBlurredNavigationContext)
      FocusManager.getInstance().claimFirstFocus(focus);
  });
  useLazyEffect(() => {
    if (hasFocusableChildren && !hasStrip) claimFocus();
  }, [data.fetched]);
  const hasBeenReady = useRef(false);
  const onStripReady = () => {
    if (!hasBeenReady.current) claimFocus();
    hasBeenReady.current = true;
    onReady?.();
  };
  useImperativeHandle(ref, () => ({
    onNavigateLeft: doNothing,
    onNavigateRight: doNothing,
    onNavigateUp: staysNot,
    onNavigateDown: staysNot,
    onPress: () => media && handlers.onMoreInfo(media),
    resetFocus: returnFalse,
    focusBreadcrumb: returnFalse,
    focus,
    hasFocusableChildren: () => hasFocusableChildren,
    hasUninterruptiblePreviewPlayback: () => mode === Hero && isEvent(media),
  }));

  const {top, left, box, isCentered, indicatorMargin, ...texts} = getGrossoLayout(mode, expanded);
  const stripInset = hasStrip ? margins.small : 0;
  const insets = {
    top,
    left: left ?? 0,
    bottom: requiresBigScreenOverlap(mode) ? (overlapHeight ?? 0) : stripInset,
    ...props.insets,
  };
  // The texts stand over the pictures of the tiles, whose frames begin further out.
  const textInsets =
    left === undefined ? {...insets, left: insets.left + dimensions.mediaTile.margin} : insets;
  const color = mode === Framed ? styles.framedColor : styles.fullColor;
  const indicator = mode !== Hero && count >= progressIndicatorDisplayThreshold && (
    <ProgressIndicator
      numberOfPages={count}
      currentPage={index}
      segmentStyle={segment}
      activeSegmentScale={2}
      style={[styles.indicator, {bottom: props.progressIndicatorOffset ?? indicatorMargin}]}
    />
  );

  return (
    <FocusParent
      rememberLastFocused
      testID="promotional_banner"
      holdFocus={props.holdFocus}
      onReady={onFocusReady}
      onFocusEnter={props.onFocus}
      onFocusEscape={props.onBlur}
      style={props.style}
    >
      <View
        style={[
          styles.area,
          {height: componentHeight},
          mode === Framed && styles.framed,
          media ? {backgroundColor: color} : styles.placeholder,
        ]}
      >
        {media && (
          <BannerPictureGrosso
            {...{
              media,
              mode,
              expanded,
              isBlocked,
              imageSize,
              playerView,
              previewPlaybackEnabled,
              contentLocation,
              onEndOfPreviewContent,
            }}
            collapsedHeight={getComponentHeight(false)}
            expandedHeight={
              getComponentHeight(true) -
              (hasStrip ? promotionalBannerTileFocusFrameHeight + insets.bottom : 0)
            }
            gradientColor={color}
            startMuted={data.startMuted ?? false}
          />
        )}
        {isDesktopBrowser ? <NearTop>{indicator}</NearTop> : expanded && indicator}
      </View>
      {media && mode !== Framed && <BannerFade color={color} />}
      {media && (
        <TransitionView
          opacity={Number(detailsVisible && (expanded || mode === Framed))}
          duration={detailsFadeDuration}
          pointerEvents="box-none"
          style={[styles.details, box, {height: getComponentHeight(true)}]}
        >
          <PromotionalBannerDetails
            {...texts}
            {...{media, actions, handlers, isBlocked, staticallyFocused}}
            insets={textInsets}
            synopsisVisible
            tagsVisible
            progressBarVisible={mode === Hero}
            channelIconVisible={hasStrip}
            focusable={canHoldFocus(mode)}
            style={isCentered && styles.centered}
            containerStyle={!isCentered && styles.rest}
          >
            {hasStrip && (
              <HeroStripGrosso
                {...{data, mode, handlers, timer}}
                insetLeft={insets.left}
                shownIndex={index}
                onReady={onStripReady}
              />
            )}
          </PromotionalBannerDetails>
        </TransitionView>
      )}
    </FocusParent>
  );
});
