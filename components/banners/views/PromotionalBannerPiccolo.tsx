/*
 * Lays out the mobile banner: a hero shows a single item, with a tile strip if the mode and page
 * count call for one, and the other modes show a list of items to swipe. The timer hook holds the
 * page index for both, and swiping and the strip work through that same timer. The index picks the
 * current media, whose number of actions enters the banner's size, and the resulting height goes
 * to the items and to the reports for the host.
 */
import {memo, useMemo, type ComponentProps} from 'react';
import {View} from 'react-native';
import {ZelvoFlatList} from '@/components/kit/lists/basic';
import {useControlledFlatList} from '@/components/kit/lists/paging/useControlledFlatList';
import {ProgressIndicator} from '@/components/kit/media/ProgressIndicator';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useLazyEffect} from '@/foundation/hooks';
import {isIOS, isTablet, isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {usePromotionalBannerDetailsActions} from '../actions/PromotionalBannerAction';
import type {BannerViewProps} from '../BannerProps';
import {getMobilePromotionalBannerSwimlaneOverlap} from '../bannerSizes';
import {useAdvanceAfterPreview} from '../paging/useAdvanceAfterPreview';
import {usePromotionalBannerPage} from '../paging/usePromotionalBannerPage';
import {usePromotionalBannerTimer, type BannerTimer} from '../paging/usePromotionalBannerTimer';
import {
  getPromotionalBannerRotationTimeout,
  hasTileStrip,
  progressIndicatorDisplayThreshold,
  PromotionalBannerMode,
} from '../PromotionalBannerMode';
import {usePromotionalBannerSize} from '../usePromotionalBannerSize';
import {BannerFade} from './BannerFade';
import {HeroStripPiccolo} from './HeroStripPiccolo';
import {PromotionalBannerItemPiccolo} from './PromotionalBannerItemPiccolo';
import {useBannerReports} from './useBannerReports';

const {margins} = dimensions;
const dot = {width: 12, height: 12, borderRadius: 6};
const heroInsets = {left: margins.large, right: margins.large, bottom: 0};
/**
 * Keeps the details of a page above the dots, which stand margins.large from the bottom. If large
 * were 20 and medium 10, the inset would be 12 + 20 + 10 = 42 on a phone and 52 on a tablet.
 */
const pagedInsets = {...heroInsets, bottom: dot.height + margins.large + (isTablet ? 2 : 1) * margins.medium};

/**
 * On the web, containing the overscroll keeps a swipe past the first or last page from reaching
 * the browser, which may take it for going back or forward. The indicator ignores pointers, so a
 * swipe that begins on the dots still moves the list.
 */
const stylesUpdater = new StylesUpdater(({vodScreen}) =>
  createStyles({
    color: vodScreen.promotionalBanner.background.full,
    list: {height: '100%', ...(isWeb && {overscrollBehaviorX: 'contain'})},
    indicator: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: margins.large,
      justifyContent: 'center',
      pointerEvents: 'none',
    },
  }),
);

/**
 * Everything the pages have in common; Pages adds the media of each one.
 */
type ItemProps = Omit<ComponentProps<typeof PromotionalBannerItemPiccolo>, 'media'>;

const Pages = ({
  media,
  timer,
  item,
}: {
  media: readonly MediaObject[];
  timer: BannerTimer;
  item: ItemProps;
}) => {
  const styles = useStyles(stylesUpdater);
  const {width} = item.itemSize;
  // The item length must equal the width at which a page is drawn, or scroll offsets and page
  // indexes would drift apart. The content length is the offset of the last page: three pages of
  // 390 give 780. Rotation is stopped when a scroll starts and updated when it ends, so that it
  // doesn't compete with the finger. The key is taken out because React wants it given directly,
  // not in a spread.
  const {key, ...paging} = useControlledFlatList({
    keyPrefix: 'PromotionalBannerFlatList',
    items: media,
    itemLength: width,
    contentLength: width * (media.length - 1),
    currentItemIndex: timer.pageIndex,
    calculateOnDragging: false,
    setCurrentItemIndex: timer.updatePageIndex,
    onScrollStart: timer.stopRotationTimer,
    onScrollEnd: timer.updateRotationTimer,
  });
  // The index is part of each item's key, so the same media may occur twice in the data. Pages in
  // the list play no preview: the false comes after the spread of item and therefore wins.
  return (
    <>
      <ZelvoFlatList
        key={key}
        {...paging}
        pagingEnabled
        disableIntervalMomentum
        bounces={false}
        decelerationRate={isIOS ? 'fast' : 'normal'}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={200}
        style={styles.list}
        keyExtractor={({id}, index) => `${index} ${id}`}
        renderItem={({item: page}) => (
          <PromotionalBannerItemPiccolo {...item} media={page} previewPlaybackSupported={false} />
        )}
      />
      {media.length >= progressIndicatorDisplayThreshold && (
        <ProgressIndicator
          numberOfPages={media.length}
          currentPage={timer.pageIndex}
          segmentStyle={dot}
          style={styles.indicator}
        />
      )}
    </>
  );
};

/** The banner of phones and tablets: a hero with its strip, or pages to swipe. It offers no handle. */
export const PromotionalBannerPiccolo = memo(function PromotionalBannerPiccolo(props: BannerViewProps) {
  const {
    data,
    mode,
    handlers,
    contentLocation,
    rotationEnabled,
    onReady,
    previewPlaybackSupported = true,
    previewPlaybackEnabled,
  } = props;
  const {color} = useStyles(stylesUpdater);
  const numberOfPages = data.media.length;
  const isHero = mode === PromotionalBannerMode.Hero;
  const fullScreenButtonEnabled = data.showFullScreenIcon;

  const timer = usePromotionalBannerTimer({
    ...data,
    rotationEnabled,
    rotationTimeout: getPromotionalBannerRotationTimeout(mode, data),
  });
  // Undefined while there is no page to show; the banner then draws just its background at the
  // computed size.
  const {media} = usePromotionalBannerPage({data, mode, pageIndex: timer.pageIndex});
  const onEndOfPreviewContent = useAdvanceAfterPreview(data, timer);
  const actions = usePromotionalBannerDetailsActions({media, mode, numberOfPages, fullScreenButtonEnabled});
  const {
    imageSize,
    screenSize,
    orientation,
    componentHeight: height,
  } = usePromotionalBannerSize(mode, numberOfPages, actions.length);
  // Kept as one object while its numbers stay the same, because the memoized items compare props
  // by identity; a new object on each render would redraw all the mounted pages. The insets are
  // module constants for the same benefit.
  const itemSize = useMemo(() => ({width: screenSize.width, height}), [screenSize.width, height]);
  // With a strip this hook reports readiness only after a failure, so HeroStripPiccolo is handed
  // onReady as well.
  useBannerReports(props, height);
  const overlap = getMobilePromotionalBannerSwimlaneOverlap(mode, orientation, numberOfPages);
  // The overlap is the sole dependency, so a new callback from the host doesn't by itself cause
  // another report.
  useLazyEffect(() => {
    props.onMobileSwimlaneOverlapChange?.(overlap);
  }, [overlap]);

  const detailsInsets = isHero ? heroInsets : pagedInsets;
  const item = {
    mode,
    handlers,
    contentLocation,
    numberOfPages,
    itemSize,
    imageSize,
    detailsInsets,
    gradientColor: color,
  };
  // Previews of a hero need the consent of both the host and the banner's data. The end of a
  // preview goes to useAdvanceAfterPreview, which shares the timer with the strip.
  return (
    <View testID="promotional_banner" style={[itemSize, {backgroundColor: color}]}>
      {media && <BannerFade color={color} />}
      {media && !isHero && <Pages media={data.media} {...{timer, item}} />}
      {media && isHero && (
        <PromotionalBannerItemPiccolo
          {...item}
          {...{media, previewPlaybackEnabled, fullScreenButtonEnabled, onEndOfPreviewContent}}
          previewPlaybackSupported={previewPlaybackSupported && data.enabledVideoPlayback}
          startMuted={data.startMuted}
        >
          {hasTileStrip(mode, numberOfPages) && (
            <HeroStripPiccolo
              {...{data, mode, handlers, onReady, timer}}

              insets={detailsInsets}
            />
          )}
        </PromotionalBannerItemPiccolo>
      )}
    </View>
  );
});
