/*
 * Draws one page of the mobile banner as layers over a background colour: picture, preview video,
 * gradient, details, preview buttons and whatever the parent puts at the bottom. The mode and the
 * lock state first decide what may appear. The preview hook then says when picture and video are
 * visible, and the player reports its start and stop back to it. One calculation of the foot's
 * heights places gradient, details and buttons, so these three move together.
 */
import {memo, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {GradientFill} from '@/components/kit/images';
import {useToggleAudioMute} from '@/components/kit/mwHooks';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import type {Insets} from '@/components/kit/swimlanes';
import {TextType} from '@/components/kit/text';
import {MediaPicture} from '@/components/kit/tiles';
import {MediaPreview, MediaPreviewAlignment} from '@/components/player/preview/MediaPreview';
import {
  MediaPreviewButtonsMenu,
  MediaPreviewButtonsPosition,
} from '@/components/player/preview/MediaPreviewButtonsMenu';
import {returnNull} from '@/foundation/core/functions';
import {useScreenInfo} from '@/foundation/hooks';
import {isTablet} from '@/foundation/platform';
import {opacityAnimationDuration} from '@/foundation/ui/constants';
import {calculateGradientColors} from '@/foundation/ui/constants/drawing';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ScreenInfo, Size} from '@/foundation/ui/screen';
import {withinBoundaries} from '@/foundation/utils';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {usePromotionalBannerDetailsActions} from '../actions/PromotionalBannerAction';
import {mobileSynopsisVerticalMargin, promotionalBannerSwimlaneHeight} from '../bannerDimensions';
import type {BannerViewProps} from '../BannerProps';
import {
  getMobilePromotionalBannerDetailsHeight,
  getMobilePromotionalBannerDetailsMarginTop,
  getMobilePromotionalBannerGradientFadeoutHeight,
} from '../bannerSizes';
import {getPromotionalBannerPlayerView, hasTileStrip, PromotionalBannerMode} from '../PromotionalBannerMode';
import {PromotionalBannerDetails} from './PromotionalBannerDetails';
import {usePromotionalBannerMediaPreview} from './usePromotionalBannerMediaPreview';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({promotionalBanner}) =>
  createStyles({
    // The video may be higher than a low window's banner.
    page: {overflow: 'hidden'},
    picture: {...StyleSheet.absoluteFill, flexDirection: 'row', justifyContent: 'center', overflow: 'hidden'},
    preview: {position: 'absolute', top: 0, start: 0, pointerEvents: 'none'},
    foot: {position: 'absolute', left: 0, right: 0, bottom: 0},
    metadata: {color: promotionalBanner.synopsis.text},
    // The gradient only begins behind these.
    centered: {textAlign: 'center', textShadowColor: 'rgba(0, 0, 0, 0.8)', textShadowRadius: 12},
    wideButton: {alignSelf: 'center', width: '100%'},
  }),
);

/** The heights, from the bottom up, of what lies over the foot of the picture, and the gradient behind it. */
function getFoot(
  mode: PromotionalBannerMode,
  orientation: ScreenInfo['orientation'],
  pages: number,
  actions: number,
  insets: Insets,
) {
  // Without a strip this is 0, so the details reach down to the bottom edge and the channel icon,
  // which asks for a strip height above 0, stays hidden.
  const strip = hasTileStrip(mode, pages) ? promotionalBannerSwimlaneHeight : 0;
  // The insets are added because PromotionalBannerDetails gets the same ones and needs room for
  // them inside its box; a missing inset counts as 0.
  const details =
    getMobilePromotionalBannerDetailsHeight(mode, orientation, pages, actions) +
    (insets.top ?? 0) +
    (insets.bottom ?? 0);
  const gap = getMobilePromotionalBannerDetailsMarginTop(mode, orientation);
  const fade = getMobilePromotionalBannerGradientFadeoutHeight(mode, orientation, pages);
  const height = gap + details + strip;
  // Turns a length into a part of the foot's height, held between 0 and 1. A fade shorter than the
  // gap thus gives 0 instead of a negative gradient stop.
  const share = (length: number) => withinBoundaries(0, 1, length / height);

  // Counted from the top of the foot, a is where the opacity reaches 0.4 and b where the colour
  // becomes solid. On a tablet in landscape b falls on the upper edge of the strip, since the
  // height less the strip is gap plus details. On a phone with gap 20, details 200, strip 100 and
  // fade 180, the height is 320, b is 160 / 320 = 0.5 and a is 0.15 * 0.5 = 0.075.
  const [a, b] = !isTablet
    ? [0.15 * share(fade - gap), share(fade - gap)]
    : orientation.isLandscape
      ? [share(gap), share(height - strip)]
      : [0.1, share(fade)];
  // Full mode has fixed stops and ignores a and b. The other modes repeat opacity 1 at the end,
  // which keeps the colour solid from b downwards.
  const fromTop =
    mode === PromotionalBannerMode.Full
      ? {opacities: [0, 0.2, 1], locations: [0, 0.3, 1]}
      : {opacities: [0, 0.4, 0.9, 1, 1], locations: [0, a, (a + b) / 2, b, 1]};
  // The stops are turned to run from the bottom up: each location becomes 1 minus itself, and both
  // lists are reversed so that they stay paired and ascending. With a = 0.075 and b = 0.5 the
  // locations become 0, 0.5, 0.7125, 0.925, 1 for the opacities 1, 1, 0.9, 0.4, 0. Reversing in
  // place changes no shared data, as the lists are built anew on each call.
  return {
    strip,
    details,
    fade,
    height,
    opacities: fromTop.opacities.reverse(),
    locations: fromTop.locations.map(at => 1 - at).reverse(),
  };
}

interface Props extends Pick<
  BannerViewProps,
  'mode' | 'handlers' | 'contentLocation' | 'previewPlaybackSupported' | 'previewPlaybackEnabled'
> {
  media: MediaObject;
  gradientColor: string;
  numberOfPages: number;
  itemSize: Size;
  /**
   * Sizes the picture and the preview alike, so that one can cover the other; what exceeds
   * itemSize is cut off by the page.
   */
  imageSize: Size;
  detailsInsets: Insets;
  startMuted?: boolean | undefined;
  fullScreenButtonEnabled?: boolean | undefined;
  onEndOfPreviewContent?: (() => void) | undefined;
  /** At the bottom. */
  children?: ReactNode;
}

/** One page of the banner of phones and tablets. */
export const PromotionalBannerItemPiccolo = memo(function PromotionalBannerItemPiccolo(props: Props) {
  const {
    media,
    mode,
    handlers,
    contentLocation,
    gradientColor,
    numberOfPages,
    itemSize,
    imageSize,
    detailsInsets,
  } = props;
  const {previewPlaybackSupported = true, previewPlaybackEnabled = true, fullScreenButtonEnabled} = props;
  const styles = useStyles(stylesUpdater);
  const isHero = mode === PromotionalBannerMode.Hero;
  const isFull = mode === PromotionalBannerMode.Full;
  // While this is undefined neither the player nor its buttons are drawn, and the preview hook is
  // told that previews are unsupported.
  const playerView = previewPlaybackSupported ? getPromotionalBannerPlayerView(mode) : undefined;
  // The preview hook answers a lock by asking for no picture address and offering no media to
  // play.
  const isBlocked = useLock().isLocked(media);
  const actions = usePromotionalBannerDetailsActions(props);
  const foot = getFoot(mode, useScreenInfo().orientation, numberOfPages, actions.length, detailsInsets);
  // No ratio is measured, since the picture fills a box of imageSize in cover mode whatever its
  // proportions.
  const look = usePromotionalBannerMediaPreview({
    media,
    imageSize,
    isBlocked,
    previewPlaybackEnabled,
    previewPlaybackSupported: playerView !== undefined,
    acquireImageRatio: false,
  });
  const {audioMuted, toggleAudioMute} = useToggleAudioMute(
    look.previewPlaybackEnabled,
    props.startMuted ?? false,
  );

  // Later children are drawn over earlier ones, so their order is the order of the layers. The
  // buttons' size reaches from the top of the page into the gradient, by half the fade on phones
  // and a quarter on tablets: with an item 600 high, a foot of 320 and a fade of 180 it is 280 +
  // 90 = 370 on a phone and 280 + 45 = 325 on a tablet. The full-screen button does nothing while
  // the hook offers no media.
  return (
    <View style={[itemSize, styles.page, {backgroundColor: gradientColor}]}>
      <FadingView
        opacity={Number(look.isImageVisible)}
        duration={opacityAnimationDuration}
        style={styles.picture}
      >
        <View style={imageSize}>
          <MediaPicture
            testID="promotional_banner_image"
            resizeMode="cover"
            source={look.imageSource}
            isBlocked={look.imageIsBlocked}
            renderPlaceholder={look.imageIsBlocked ? undefined : returnNull}
            onLoad={look.onImageLoad}
            onError={look.onImageError}
          />
        </View>
      </FadingView>
      {playerView !== undefined && (
        <FadingView
          opacity={Number(look.isPreviewPlaying)}
          duration={opacityAnimationDuration}
          style={[styles.preview, imageSize]}
        >
          <MediaPreview
            {...{playerView, audioMuted, contentLocation}}
            media={look.previewMedia}
            playbackEnabled={look.previewPlaybackEnabled}
            alignment={MediaPreviewAlignment.Right}
            animated={false}
            onPlaybackStart={look.onPreviewPlaybackStart}
            onPlaybackStop={look.onPreviewPlaybackEnd}
            onEndOfContent={props.onEndOfPreviewContent}
          />
        </FadingView>
      )}
      <View style={[styles.foot, {height: foot.height}]}>
        <GradientFill
          colors={calculateGradientColors(gradientColor, foot.opacities)}
          locations={foot.locations}
        />
      </View>
      <View style={[styles.foot, {bottom: foot.strip, height: foot.details}]}>
        <PromotionalBannerDetails
          {...{media, actions, handlers, isBlocked}}
          insets={detailsInsets}
          verticalMargins={{
            title: isFull ? 0 : margins.xsmall,
            header: margins.small,
            metadata: isFull ? margins.xsmall : 0,
            synopsis: mobileSynopsisVerticalMargin,
            progressBar: margins.small,
          }}
          titleTextType={isFull ? TextType.Title : TextType.DialogTitle}
          titleTextStyle={isFull && styles.centered}
          metadataTextType={isFull ? TextType.Body1 : TextType.SubscriptionDescription}
          metadataTextStyle={[styles.metadata, isFull && styles.centered]}
          actionButtonStyle={isFull && styles.wideButton}
          progressBarVisible={isHero}
          synopsisVisible={isHero}
          tagsVisible={isHero}
          channelIconVisible={foot.strip > 0}
          synopsisNumberOfLines={2}
        />
      </View>
      {playerView !== undefined && (
        <MediaPreviewButtonsMenu
          muteButtonEnabled
          buttonsRound
          {...{audioMuted, fullScreenButtonEnabled}}
          buttonsPosition={MediaPreviewButtonsPosition.SpreadRight}
          size={itemSize.height - foot.height + Math.floor(foot.fade * (isTablet ? 0.25 : 0.5))}
          onMute={toggleAudioMute}
          onFullScreen={() => look.previewMedia && handlers.onStartPlayback(look.previewMedia, true)}
        />
      )}
      <View style={styles.foot}>{props.children}</View>
    </View>
  );
});
