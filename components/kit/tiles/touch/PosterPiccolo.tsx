/*
 * Draws the poster of a touch tile in layers. At the bottom lies a picture, or whatever the caller
 * renders in its place, followed by the mask, the trailer sign, the checkbox and the progress
 * track, all clipped to the rounded poster. Tags and the channel icon lie in the outer view above
 * it. The component has no state; props decide which layers appear, and the order of the elements
 * decides what covers what.
 */
import {memo, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {Checkbox} from '@/components/kit/buttons';
import {Icon, IconType} from '@/components/kit/icons';
import {AspectRatio} from '@/components/kit/media';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useLtrRowStyle} from '@/foundation/hooks';
import {getMediaTitle} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {channelIconOffset} from '../channelIconOffset';
import {ChannelIcon} from '../channels/ChannelIcon';
import {ChannelIconSizeType, ChannelIconType, getChannelIconSize} from '../channels/channelIconSizes';
import {MediaPicture} from '../posters/MediaPicture';
import {TagPosition, type Tag} from '../tags/Tags';
import {TileIconsRow} from '../tags/TileIconsRow';
import {ZelvoTag} from '../tags/ZelvoTag';
import {
  borderRadius,
  posterRatio,
  posterSize,
  verticalPosterRatio,
  verticalPosterSize,
} from '../tileDimensions';

const {margins, tile: tileSizes} = dimensions;

/**
 * Not every entry is a style: channelIconColor is a plain colour, kept here so that it follows the
 * theme along with the rest. The indent in `behindIcon` is the icon's size less its offset, so a
 * size of 40 and an offset of 4 would give 36. `focused` squares the lower corners, where the
 * highlighted description joins on.
 */
const stylesUpdater = new StylesUpdater(({progressBar, tile}) =>
  createStyles({
    // A border of the tile leaves less room; the ratio gives the height.
    horizontal: {width: posterSize.width, maxWidth: '100%'},
    vertical: {width: verticalPosterSize.width, maxWidth: '100%'},
    poster: {
      overflow: 'hidden',
      borderRadius,
      backgroundColor: tile.poster.placeholder.background,
    },
    focused: {borderBottomStartRadius: 0, borderBottomEndRadius: 0},
    centered: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
    mask: {...StyleSheet.absoluteFill, backgroundColor: tile.poster.mask.background},
    checkbox: {position: 'absolute', top: margins.large, end: margins.large},
    track: {
      position: 'absolute',
      bottom: 0,
      start: 0,
      end: 0,
      height: tileSizes.progress.height,
    },
    begun: {backgroundColor: progressBar.segment.nonSeekableFuture},
    progress: {backgroundColor: progressBar.segment.seekablePast},
    tags: {
      position: 'absolute',
      flexDirection: 'row',
      top: getValue({mobile: 18, defaultValue: 8}),
      start: getValue({mobile: 8, defaultValue: 0}),
    },
    /** Begins under the channel's icon. */
    behindIcon: {paddingStart: getChannelIconSize(ChannelIconSizeType.S) - channelIconOffset},
    freeTag: {borderRadius, marginStart: margins.small},
    channelIcon: {position: 'absolute', top: channelIconOffset, start: channelIconOffset},
    channelIconColor: tile.channelIcon.background,
  }),
);

interface Props {
  media: MediaObject;
  /**
   * Without a source the trailer sign is left out too, even for a trailer.
   */
  source: {uri: string} | undefined;
  vertical: boolean;
  /**
   * Reaches MediaPicture alone, so a poster rendered by the caller has to deal with blocking
   * itself.
   */
  isBlocked: boolean;
  focused: boolean;
  customPlaceholderIcon?: IconType | undefined;
  /**
   * Takes the place of the whole MediaPicture, and with it of the source, the blocked state and
   * the placeholder icon. Mask, checkbox and track are still drawn over it.
   */
  renderMediaPoster?: (() => ReactNode) | undefined;
  posterMaskVisible: boolean;
  checkboxVisible: boolean;
  checkboxChecked: boolean;
  /** None draws no track. */
  progress: number | undefined;
  /**
   * Undefined draws no channel icon.
   */
  channelId: string | undefined;
  /**
   * Indents the first tag to leave room for the channel icon.
   */
  isEvent: boolean;
  tags: readonly Tag[];
  /**
   * Follows the other tags with a small gap, or takes the first place if there are none.
   */
  additionalTag: Tag | undefined;
}

/** The poster of a touch tile with all that is drawn on it. */
export const PosterPiccolo = memo(function PosterPiccolo(props: Props) {
  const {media, source, vertical, isBlocked, focused, customPlaceholderIcon, renderMediaPoster} = props;
  // Progress is a fraction: 0.25 fills 25% of the track. At 0 the track is still there, but
  // without the background of a programme that has begun; undefined removes it altogether.
  const {progress, channelId, isEvent, tags, additionalTag} = props;
  const styles = useStyles(stylesUpdater);
  const fromTheLeft = useLtrRowStyle();
  // Whichever tag comes first gets the indent: the row applies it to its first tag, and with an
  // empty row the additional tag takes it over. For media other than events it is false, which
  // React Native ignores as a style.
  const firstTagStyle = isEvent && styles.behindIcon;
  // The poster hides its overflow, so the tags and the channel icon are siblings of it and not
  // children; inside, whatever reaches past its edge or rounded corners would be cut off.
  return (
    <View>
      <AspectRatio
        ratio={vertical ? verticalPosterRatio : posterRatio}
        style={[vertical ? styles.vertical : styles.horizontal, styles.poster, focused && styles.focused]}
      >
        {renderMediaPoster ? (
          <View style={styles.centered}>{renderMediaPoster()}</View>
        ) : (
          <MediaPicture {...{source, isBlocked, customPlaceholderIcon}} mediaType={media.getType()} />
        )}
        {props.posterMaskVisible && <View style={styles.mask} />}
        {source && getMediaTitle(media)?.isTrailer && (
          <View style={styles.centered}>
            <Icon
              shadow
              type={IconType.Trailer}
              size={tileSizes.iconHeight}
              color={styles.channelIconColor}
            />
          </View>
        )}
        {props.checkboxVisible && (
          <Checkbox selected={props.checkboxChecked} size={tileSizes.checkboxSize} style={styles.checkbox} />
        )}
        {progress !== undefined && (
          <View style={[styles.track, fromTheLeft, progress > 0 && styles.begun]}>
            <View style={[styles.progress, {width: `${100 * progress}%`}]} />
          </View>
        )}
      </AspectRatio>
      <View style={styles.tags}>
        <TileIconsRow
          mediaIcons={{tags: [...tags], icons: []}}
          tagsPosition={TagPosition.Poster}
          focused={focused}
          firstTagStyle={firstTagStyle}
        />
        {additionalTag && (
          <ZelvoTag
            tag={additionalTag}
            position={TagPosition.Poster}
            style={isEvent && !tags.length ? firstTagStyle : styles.freeTag}
          />
        )}
      </View>
      {channelId && (
        <ChannelIcon
          isSelected
          channelId={channelId}
          type={ChannelIconType.Primary}
          size={ChannelIconSizeType.S}
          style={styles.channelIcon}
        />
      )}
    </View>
  );
});
