/*
 * Draws a tile of the hero strip: a poster in a focus frame, with the channel's logo laid over it
 * for events. The container gathers press, focus and hover; focus and hover pass through hooks
 * that feed the frame, while press and focus also go to the parent along with the media. Parents
 * may press a tile through its handle as well, which matters when the focus is held statically and
 * the container can't take it. Sizes and picture requests share the same constants, so pictures
 * are asked for at the size they are drawn.
 */
import {memo, useImperativeHandle, useMemo, type ComponentProps, type Ref} from 'react';
import {View} from 'react-native';
import {TileContainer, useHover, type ContainerProps} from '@/components/kit/focus';
import {SolidOverlay} from '@/components/kit/images/SolidOverlay';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import type {TileHandle} from '@/components/kit/swimlanes';
import {MediaPicture, MediaTileFocusFrame} from '@/components/kit/tiles';
import {ZelvoFastImage} from '@/components/kit/tiles/posters/ZelvoFastImage';
import {isEvent, pictureFilters, PictureMode, PictureType} from '@/foundation/domain';
import {useChangeEffect, useStaticallyFocused} from '@/foundation/hooks';
import {getMediaName} from '@/foundation/media';
import {isDesktopBrowser, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {
  promotionalBannerTileBorderAllowance as allowance,
  promotionalBannerTileFocusFrameHeight as frameHeight,
  promotionalBannerTileFocusFrameWidth as frameWidth,
  promotionalBannerTileHeight as height,
  promotionalBannerTileRatio as ratio,
  promotionalBannerTileSpacing as spacing,
  promotionalBannerTileWidth as width,
} from '../bannerDimensions';

const {borderPadding, borderRadius, borderWidth} = dimensions.tile;
/**
 * Rounded down to whole pixels, and the height is derived from the rounded width. A tile 160 wide
 * with a logo share of 0.5 and a ratio of 16:9 would get a logo of 80 by 45.
 */
const logoWidth = Math.floor(width * dimensions.channelTile.logoWidthRatio);
const logoSize = {width: logoWidth, height: Math.floor(logoWidth / ratio)};

/**
 * The frame has a transparent border from the start, so selecting a tile changes a colour and
 * shifts nothing. On mobile, radii of half the height give frame and poster round ends, and the
 * frame is moved by its border width; elsewhere its corners are wider than the poster's by the
 * allowance, to run around them.
 */
const stylesUpdater = new StylesUpdater(({button, tile}) =>
  createStyles({
    tile: {
      width: frameWidth,
      height: frameHeight,
      marginTop: 0,
      marginStart: isMobile ? Math.floor(spacing / 2) : 0,
    },
    frame: {
      width: frameWidth,
      height: frameHeight,
      borderWidth,
      borderColor: 'transparent',
      ...(isMobile
        ? {borderRadius: Math.floor(frameHeight / 2), start: -borderWidth}
        : {borderRadius: borderRadius + allowance, padding: borderPadding}),
    },
    selected: {borderColor: isMobile ? tile.background.selected : button.primary.background.selected},
    poster: {
      width,
      height,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      borderRadius: isMobile ? Math.floor(height / 2) : borderRadius,
      backgroundColor: tile.poster.placeholder.background,
    },
    overlay: {backgroundColor: tile.overlay.backgroundColor},
    logo: {position: 'absolute', ...logoSize},
  }),
);

type FrameProps = ComponentProps<typeof MediaTileFocusFrame> & {selected?: boolean | undefined};

/**
 * The selected border is drawn on mobile and in desktop browsers; on other platforms the flag
 * changes nothing here. The caller's style comes last and can override both.
 */
export const PromotionalBannerTileFocusFrame = memo(function PromotionalBannerTileFocusFrame({
  selected,
  style,
  ...props
}: FrameProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <MediaTileFocusFrame
      {...props}
      style={[styles.frame, selected && (isMobile || isDesktopBrowser) && styles.selected, style]}
    />
  );
});
PromotionalBannerTileFocusFrame.displayName = 'PromotionalBannerTileFocusFrameComponent';

/**
 * Looks up a channel for events alone, so other media get no logo. Where no address comes back the
 * source is undefined rather than an object without an address.
 */
function getSources(media: MediaObject) {
  const {catalog} = mw;
  const channel = isEvent(media) ? catalog.getChannelById(media.channelId) : undefined;
  const poster = catalog.getPictureUrl(media, PictureType.Tile, width, height, PictureMode.FIT, [
    pictureFilters.fillBlur,
  ]);
  const logo =
    channel &&
    catalog.getPictureUrl(channel, PictureType.Logo, logoSize.width, logoSize.height, PictureMode.FIT);
  return {poster: poster ? {uri: poster} : undefined, logo: logo ? {uri: logo} : undefined};
}

interface Props extends Pick<ContainerProps, 'style' | 'focusable' | 'onHoverStateChanged'> {
  ref?: Ref<TileHandle> | undefined;
  media: MediaObject;
  /** Its page is shown. */
  selected?: boolean | undefined;
  staticallyFocused?: boolean | undefined;
  onPress?: ((media: MediaObject) => void) | undefined;
  onFocus?: ((media: MediaObject) => void) | undefined;
  onMount?: (() => void) | undefined;
}

/** One tile of the strip of a hero banner. */
export const PromotionalBannerTile = memo(function PromotionalBannerTile(props: Props) {
  const {ref, media, selected, staticallyFocused, onPress, onMount} = props;
  const styles = useStyles(stylesUpdater);
  // A tile can take the focus unless told otherwise. The hook's focusable, not the prop, goes to
  // the container, since a static focus may alter it.
  const {focusable, focused, onFocusStateChanged} = useStaticallyFocused(
    props.focusable ?? true,
    staticallyFocused,
  );
  const {hovered, onHoverStateChanged} = useHover();
  // The container's hover callback belongs to useHover, so the parent hears of hovering from here,
  // once the state has changed.
  useChangeEffect(() => props.onHoverStateChanged?.(hovered), [hovered]);
  // Addresses are worked out again when the media object changes, not on each change of focus or
  // hover.
  const {poster, logo} = useMemo(() => getSources(media), [media]);
  // Acts just for a tile that is focused while its container is not focusable. In the other cases
  // the container's own onPress reports the press, and answering here too could start the action
  // twice. Without a dependency list the handle is renewed on each render and sees the current
  // focus.
  useImperativeHandle(ref, () => ({
    onPress: () => {
      if (!focusable && focused) onPress?.(media);
    },
  }));

  // The overlay dims the poster behind the logo, so both appear together or not at all;
  // oneChannelUIEnabled hides them even when a logo exists.
  return (
    <TileContainer
      {...{focusable, onFocusStateChanged, onHoverStateChanged, onMount}}
      scrollOnFocus={false}
      style={[styles.tile, props.style]}
      onPress={() => onPress?.(media)}
      onFocus={() => props.onFocus?.(media)}
      testID={`promotional_banner_tile_${StringUtils.humanCaseToSnakeCase(getMediaName(media))}`}
    >
      <PromotionalBannerTileFocusFrame {...{focused, staticallyFocused, selected, hovered}}>
        <View style={styles.poster}>
          <MediaPicture source={poster} mediaType={media.getType()} resizeMode="cover" />
          {logo && !mw.configuration.oneChannelUIEnabled && (
            <>
              <SolidOverlay style={styles.overlay} />
              <ZelvoFastImage source={logo} resizeMode="contain" style={styles.logo} />
            </>
          )}
        </View>
      </PromotionalBannerTileFocusFrame>
    </TileContainer>
  );
});
PromotionalBannerTile.displayName = 'PromotionalBannerTile';
