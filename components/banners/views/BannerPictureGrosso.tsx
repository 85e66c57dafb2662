/*
 * Draws the still picture and, where there is a player view, the preview as two layers that
 * cross-fade. The preview hook decides which layer is visible, which image is loaded and whether
 * playback may run; image and player events go back to it through callbacks and change that
 * decision. Both layers get their geometry from the same banner heights, so a preview stays
 * aligned with the picture while the banner grows or shrinks.
 */
import {memo, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {TransitionView} from '@/components/kit/animation/TransitionView';
import {useToggleAudioMute} from '@/components/kit/mwHooks';
import {createStyles} from '@/components/kit/styling';
import {MediaPicture} from '@/components/kit/tiles';
import {defaultRatio, MediaPreview, MediaPreviewAlignment} from '@/components/player/preview/MediaPreview';
import {
  MediaPreviewButtonsMenu,
  MediaPreviewButtonsPosition,
} from '@/components/player/preview/MediaPreviewButtonsMenu';
import {useRtlSign} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {opacityAnimationDuration} from '@/foundation/ui/constants';
import type {Size} from '@/foundation/ui/screen';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import type {PlayerViews} from '@/platform/player/PlayerViews';
import {imageMaxWidth, scaleAnimationDuration} from '../bannerDimensions';
import {PromotionalBannerMode} from '../PromotionalBannerMode';
import {PromotionalBannerGradient} from './PromotionalBannerGradient';
import {usePromotionalBannerMediaPreview} from './usePromotionalBannerMediaPreview';

const {Desktop, Framed} = PromotionalBannerMode;

/**
 * The layers let every press through to what lies under them. The button area does so too, except
 * where a button is.
 */
const styles = createStyles({
  layer: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  box: {position: 'absolute', top: 0, end: 0},
  buttons: {position: 'absolute', top: 0, end: 0, pointerEvents: 'box-none'},
});

interface Props {
  media: MediaObject;
  mode: PromotionalBannerMode;
  expanded: boolean;
  isBlocked: boolean;
  /** Of the picture, when the banner is collapsed and when it is expanded. */
  collapsedHeight: number;
  expandedHeight: number;
  imageSize: Size;
  gradientColor: string;
  /** None where no preview plays. */
  playerView: PlayerViews | undefined;
  previewPlaybackEnabled: boolean;
  startMuted: boolean;
  contentLocation: ContentLocation;
  onEndOfPreviewContent: () => void;
}

/** One layer: a box that keeps its top corner while it grows or shrinks, under the gradient. */
const Layer = ({
  visible,
  ratio,
  children,
  banner,
}: {
  /**
   * Sets the opacity only; the children are rendered either way.
   */
  visible: boolean;
  ratio: number;
  children: ReactNode;
  banner: Props;
}) => {
  const {mode, expanded, collapsedHeight, expandedHeight, gradientColor} = banner;
  // The box is laid out at the larger of the two heights and the smaller state is reached by
  // scaling. Expanding thus animates a transform and leaves the layout alone.
  const height = Math.max(collapsedHeight, expandedHeight);
  // At height 900 a ratio of 16:9 gives 1600, unless imageMaxWidth is less.
  const width = Math.min(imageMaxWidth, Math.round(height * ratio));
  // Framed and desktop banners keep their size. For the others, heights of 675 and 900 give a
  // scale of 0.75 when collapsed and 1 when expanded.
  const scale =
    mode === Framed || mode === Desktop ? 1 : (expanded ? expandedHeight : collapsedHeight) / height;
  // A view scales about its centre, so half of the lost size is given back as a shift to keep the
  // top end corner in place. A box of 1600 by 900 at scale 0.75 moves 200 sideways and -113
  // vertically, from -112.5. Rounding up here and down below both go towards the corner, so no gap
  // opens at the edge. The sign turns the sideways shift round for right-to-left layouts.
  const translateX = useRtlSign() * Math.ceil((width * (1 - scale)) / 2);
  const translateY = Math.floor((height * (scale - 1)) / 2);
  // The gradient is outside the moving box, so it is given the same size, shift and scale to stay
  // over the picture. It fades together with its layer.
  return (
    <FadingView opacity={Number(visible)} duration={opacityAnimationDuration} style={styles.layer}>
      <TransitionView
        {...{translateX, translateY}}
        scaleX={scale}
        scaleY={scale}
        duration={scaleAnimationDuration}
        style={mode === Desktop ? styles.layer : [styles.box, {width, height}]}
      >
        {children}
      </TransitionView>
      <PromotionalBannerGradient
        {...{mode, expanded, gradientColor, width, height, translateY}}
        scaleY={scale}
      />
    </FadingView>
  );
};

/** The picture of the shown item of a big-screen banner, and its preview over it. */
export const BannerPictureGrosso = memo(function BannerPictureGrosso(props: Props) {
  const {mode, playerView, contentLocation, expandedHeight} = props;
  const look = usePromotionalBannerMediaPreview({
    ...props,
    previewPlaybackSupported: playerView !== undefined,
  });
  // Starting muted is asked for only in a desktop browser; elsewhere startMuted has no effect.
  const {audioMuted, toggleAudioMute} = useToggleAudioMute(
    look.previewPlaybackEnabled,
    isDesktopBrowser && props.startMuted,
  );
  // Later siblings are drawn on top: the preview covers the picture, and the buttons cover both.
  // The preview layer is present whenever there is a player view, not just while it plays, because
  // the player has to start unseen before its start report can make the layer visible. An image
  // ratio of 0 falls back to the default one. On desktop, a picture wider than high fills its box
  // and may be cropped; others are shown whole.
  return (
    <>
      <Layer banner={props} visible={look.isImageVisible} ratio={look.imageRatio || defaultRatio}>
        <MediaPicture
          testID="promotional_banner_image"
          source={look.imageSource}
          isBlocked={look.imageIsBlocked}
          resizeMode={mode === Desktop && look.imageRatio > 1 ? 'cover' : 'contain'}
          onLoad={look.onImageLoad}
          onError={look.onImageError}
        />
      </Layer>
      {playerView !== undefined && (
        <Layer banner={props} visible={look.isPreviewPlaying} ratio={defaultRatio}>
          <MediaPreview
            {...{playerView, contentLocation, audioMuted}}
            media={look.previewMedia}
            playbackEnabled={look.previewPlaybackEnabled}
            alignment={MediaPreviewAlignment.Right}
            animated={false}
            cancelPreviewOnUnmount={false}
            onPlaybackStart={look.onPreviewPlaybackStart}
            onPlaybackStop={look.onPreviewPlaybackEnd}
            onEndOfContent={props.onEndOfPreviewContent}
          />
        </Layer>
      )}
      {playerView !== undefined && isDesktopBrowser && (
        <View style={[styles.buttons, {width: expandedHeight, height: expandedHeight}]}>
          <MediaPreviewButtonsMenu
            muteButtonEnabled
            buttonsHorizontal
            buttonsRound
            buttonsSize={60}
            buttonsPosition={MediaPreviewButtonsPosition.BottomRight}
            buttonsVerticalMargin={100}
            buttonsHorizontalMargin={100}
            audioMuted={audioMuted}
            onMute={toggleAudioMute}
          />
        </View>
      )}
    </>
  );
});
