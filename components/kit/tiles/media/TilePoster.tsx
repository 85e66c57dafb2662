/*
 * Stacks what belongs on a tile's poster: its content, a preview, a mask, a trailer icon or screen
 * overlay, a checkbox and a gradient. The outer layer scales as the tile grows and carries the
 * rest along, while the inner layers fade in or out by the same enlargement value. Overlay and
 * preview come from contexts, so a screen can supply them without passing them through each tile.
 */
import {memo, useContext, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {Checkbox} from '@/components/kit/buttons';
import type {EnlargementValue} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {GradientFill} from '@/components/kit/images';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isRecording, RecordingStatus} from '@/foundation/domain';
import {getMediaTitle} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {MediaPicture} from '../posters/MediaPicture';
import {TilePreviewContext} from '../preview/TilePreviewContext';
import {borderRadius, posterSize, verticalPosterSize} from '../tileDimensions';
import {MediaTileOverlayContext} from './MediaTileOverlayContext';
import {gradientSize} from './tileGrowth';
import {TileLayer} from './TileLayer';

const {icon, margins, tile: tileSizes} = dimensions;

/**
 * The poster's hidden overflow cuts the picture and the layers above it to the rounded corners.
 * The gradient is clipped separately, as its size is that of the enlarged tile.
 */
const stylesUpdater = new StylesUpdater(({tile}) =>
  createStyles({
    poster: {overflow: 'hidden', borderRadius, backgroundColor: tile.poster.placeholder.background},
    fill: StyleSheet.absoluteFill,
    centered: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
    mask: {...StyleSheet.absoluteFill, backgroundColor: tile.poster.mask.background},
    gradient: {...gradientSize, position: 'absolute', bottom: 0, start: 0, overflow: 'hidden'},
    checkbox: {
      position: 'absolute',
      top: margins.large,
      end: margins.large,
      borderRadius: 7,
      borderWidth: 3,
    },
    checkboxBorder: tile.checkbox.border,
    channelIcon: tile.channelIcon.background,
  }),
);
const gradientUpdater = new StylesUpdater(({tile: {description}}) => [
  description.gradient.start,
  description.gradient.stop,
]);
/**
 * One position for each of the two colours above, in the same order. Kept outside the component so
 * that the array stays the same between renders.
 */
const gradientLocations = [0.3, 1];

interface Props {
  media: MediaObject;
  /**
   * Undefined when the item has no picture or when renderMediaPoster replaces it.
   */
  source: {uri: string} | undefined;
  vertical: boolean;
  isBlocked: boolean;
  customPlaceholderIcon?: IconType | undefined;
  renderMediaPoster?: (() => ReactNode) | undefined;
  posterMaskVisible: boolean;
  contextOverlayEnabled: boolean;
  checkboxVisible: boolean;
  checkboxChecked: boolean;
  enlargementValue: EnlargementValue | undefined;
  /**
   * Mounts the preview, while isPreviewPlaying merely starts and stops it. A tile can thus hold a
   * preview that does not play.
   */
  hasPreview: boolean;
  isPreviewPlaying: boolean;
  contentLocation?: ContentLocation | undefined;
}

/**
 * Picks one content for the poster: the failure icon first, then the caller's own renderer, then
 * the picture.
 */
function PosterContent(props: Props) {
  const {media, source, isBlocked, customPlaceholderIcon, renderMediaPoster} = props;
  const styles = useStyles(stylesUpdater);
  // Tested before renderMediaPoster, so a failed recording shows its icon even on tiles with a
  // poster of their own.
  if (isRecording(media) && media.status === RecordingStatus.Failed) {
    return (
      <View style={styles.centered}>
        <Icon type={IconType.FailedRecording} size={icon.large} />
      </View>
    );
  }
  if (renderMediaPoster) return <View style={styles.centered}>{renderMediaPoster()}</View>;
  return <MediaPicture {...{source, isBlocked, customPlaceholderIcon}} mediaType={media.getType()} />;
}

/** The poster of a tile with all that is drawn on it. */
export const TilePoster = memo(function TilePoster(props: Props) {
  const {media, source, vertical, contextOverlayEnabled, enlargementValue, contentLocation} = props;
  const styles = useStyles(stylesUpdater);
  const gradient = useStyles(gradientUpdater);
  // Undefined where no screen provides an overlay; the layer below is then drawn for trailers
  // alone.
  const overlay = useContext(MediaTileOverlayContext);
  const preview = useContext(TilePreviewContext);
  // Bound to a source, so a tile without a picture, or with a poster drawn by its caller, gets no
  // trailer icon.
  const isTrailer = source !== undefined && getMediaTitle(media)?.isTrailer;
  // Later children lie on top, so their order matters: the preview covers the picture, the mask
  // dims both, and the checkbox stays above mask and overlay. The icon and overlay vanish as the
  // tile grows, while the gradient appears. The gradient needs an enlargement value, since as a
  // plain view it would be visible at rest.
  return (
    <TileLayer
      kind="poster"
      value={enlargementValue}
      style={[styles.poster, vertical ? verticalPosterSize : posterSize]}
    >
      <PosterContent {...props} />
      {props.hasPreview &&
        preview?.renderPreview({media, contentLocation, playbackEnabled: props.isPreviewPlaying})}
      {props.posterMaskVisible && <View style={styles.mask} />}
      {(isTrailer || (contextOverlayEnabled && overlay)) && (
        <TileLayer
          kind="hiddenWhenEnlarged"
          value={enlargementValue}
          pointerEvents="none"
          style={styles.centered}
        >
          {isTrailer && (
            <Icon shadow type={IconType.Trailer} size={tileSizes.iconHeight} color={styles.channelIcon} />
          )}
          {contextOverlayEnabled && <View style={styles.fill}>{overlay?.renderOverlay(media)}</View>}
        </TileLayer>
      )}
      {props.checkboxVisible && (
        <Checkbox
          fill
          selected={props.checkboxChecked}
          size={tileSizes.checkboxSize}
          borderColor={styles.checkboxBorder}
          style={styles.checkbox}
        />
      )}
      {enlargementValue && (
        <TileLayer kind="gradient" value={enlargementValue} pointerEvents="none" style={styles.gradient}>
          <GradientFill colors={gradient} locations={gradientLocations} />
        </TileLayer>
      )}
    </TileLayer>
  );
});
