import {useRef} from 'react';
import {View} from 'react-native';
import {useDataFetcherFactoryFromArray} from '@/components/kit/data';
import {IconType} from '@/components/kit/icons';
import type {AnimatedSwimlaneHandle} from '@/components/kit/swimlanes';
import {AnimatedSwimlane} from '@/components/kit/swimlanes/animated/AnimatedSwimlane';
import {FocusPrison} from '@/components/kit/swimlanes/standalone/FocusPrison';
import {useOwnKeys} from '@/components/kit/swimlanes/standalone/useOwnKeys';
import {returnNull} from '@/foundation/core/functions';
import {useChangeEffect, useScreenInfo, useSynchronizedState} from '@/foundation/hooks';
import {defaultNavigationKeyState, KeyState, NativeActions} from '@/foundation/nativeActions';
import {isDesktopBrowser, isTV} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {
  promotionalBannerTileFocusFrameHeight,
  promotionalBannerTileSpacing,
  promotionalBannerTileWidth,
} from '../bannerDimensions';
import type {BannerViewProps} from '../BannerProps';
import type {BannerTimer} from '../paging/usePromotionalBannerTimer';
import {PromotionalBannerTileFocusFrame} from './PromotionalBannerTile';
import {useHeroBannerTile} from './useHeroBannerTile';

const height = promotionalBannerTileFocusFrameHeight;
const arrowSize = 60;
const exitEdges = [Direction.Up, Direction.Down];
const renderFocusedTileFrame = () => <PromotionalBannerTileFocusFrame focused />;

interface Props extends Pick<BannerViewProps, 'data' | 'mode' | 'handlers' | 'onReady'> {
  timer: BannerTimer;
  /** The page whose details are shown. */
  shownIndex: number;
  insetLeft: number;
}

/** The small tiles under the details of a hero banner. Like the rows below, it moves when a key goes down. */
export const HeroStripGrosso = ({data, mode, handlers, onReady, timer, shownIndex, insetLeft}: Props) => {
  const strip = useRef<AnimatedSwimlaneHandle>(null);
  const {width} = useScreenInfo().size;
  const {createTile, onTileFocus, isChoosing} = useHeroBannerTile(mode, timer, handlers);
  const [{state: focused, getStateSync: isFocused}, setFocused] = useSynchronizedState(false);
  useChangeEffect(() => {
    if (isTV && !isChoosing()) strip.current?.scrollToIndex(shownIndex, {overscroll: true});
  }, [shownIndex]);
  useOwnKeys(({action, keyState = defaultNavigationKeyState}) => {
    if (keyState !== defaultNavigationKeyState && keyState !== KeyState.KeyLongPress) return;
    if (action === NativeActions.Left) strip.current?.scrollLeft();
    if (action === NativeActions.Right) strip.current?.scrollRight();
  }, isFocused);

  const arrowInset = Math.floor((insetLeft - arrowSize) / 2);
  const tiles = (
    <AnimatedSwimlane<MediaObject>
      {...{focused, createTile, onTileFocus, renderFocusedTileFrame}}
      ref={strip}
      row={0}
      testID="promotional_banner_swimlane"
      insets={{left: insetLeft}}
      headerPlaceholder={returnNull}
      dataFetcherFactory={useDataFetcherFactoryFromArray(data.media)}
      selectedTileIndex={timer.pageIndex}
      itemWidth={promotionalBannerTileWidth + promotionalBannerTileSpacing}
      itemHeight={height}
      onFirstTileMount={onReady}
      navArrowsProps={{
        width: height,
        height,
        showGradientBackground: true,
        iconSize: arrowSize,
        iconTypes: {[Direction.Left]: IconType.NavArrowLeft, [Direction.Right]: IconType.NavArrowRight},
        insets: {left: arrowInset, right: arrowInset},
      }}
    />
  );
  if (isDesktopBrowser) return <View style={{width, height}}>{tiles}</View>;
  return (
    <FocusPrison
      debugName="PromotionalBannerSwimlane"
      testID="promotional_banner_strip"
      style={{width, height}}
      exitEdges={exitEdges}
      scrollOnFocus={false}
      focusPrisonStateChanged={setFocused}
      onPress={() => strip.current?.onPress()}
    >
      {tiles}
    </FocusPrison>
  );
};
