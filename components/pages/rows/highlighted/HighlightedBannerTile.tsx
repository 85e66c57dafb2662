/*
 * Draws a media item as a portrait tile, or as the large tile that shows the focused item, plus a
 * placeholder of the small size. From the media and its parental lock come the picture's address
 * and from that the source; a locked item never gets as far as an address. The large tile
 * remembers which address has finished loading and hides its picture until that matches the
 * current one. A press goes to the caller's handler if there is one, and otherwise opens the
 * details that suit the kind of media.
 */
import {memo, useImperativeHandle, useMemo, useState, type Ref} from 'react';
import {StyleSheet, View} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {TileContainer, type ContainerProps} from '@/components/kit/focus';
import {GradientFill} from '@/components/kit/images';
import {openChannelDetails, openMediaDetails} from '@/components/kit/navigation/openDetails';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import type {TileHandle} from '@/components/kit/swimlanes';
import {TextType, ZelvoText} from '@/components/kit/text';
import {MediaPicture} from '@/components/kit/tiles';
import {isChannel, isEvent, isSeries, isTitle, PictureMode, PictureType} from '@/foundation/domain';
import {useNavigation, useStaticallyFocused, useTestID} from '@/foundation/hooks';
import {getMediaName} from '@/foundation/media';
import {opacityAnimationDuration} from '@/foundation/ui/constants';
import {calculateGradientColors} from '@/foundation/ui/constants/drawing';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {
  cornerRadius,
  focusedTileWidth,
  frameSpace,
  nameBottomOffset,
  tileBorderWidth,
  tileHeight,
  tileWidth,
} from './highlightedRowSizes';

const {margins, opacity} = dimensions;
/**
 * Pairs up with the three opacities of shadeColors below: 1 at 0, 0.7 at 0.3 and 0 at 1. Both
 * lists must keep the same length.
 */
const shadeLocations = [0, 0.3, 1];

/**
 * The frame trades margin for width, so that focusing the large tile does not move its neighbours.
 * With a width of 300 and a frameSpace of 10, the plain tile takes 300 + 2 * 10 = 320 across, and
 * the framed one is 300 + 20 = 320 wide with no side margin.
 */
const stylesUpdater = new StylesUpdater(({tile}) => ({
  shadeColors: calculateGradientColors(tile.gradient.background, [1, 0.7, 0]),
  ...createStyles({
    tile: {
      height: tileHeight + 2 * frameSpace,
      marginTop: margins.large + frameSpace,
      marginHorizontal: frameSpace,
    },
    framed: {
      width: focusedTileWidth + 2 * frameSpace,
      marginTop: margins.large,
      marginHorizontal: 0,
      padding: margins.xsmall,
      borderWidth: tileBorderWidth,
      borderColor: tile.background.selected,
      borderRadius: 30,
    },
    picture: {
      width: '100%',
      height: tileHeight,
      borderRadius: cornerRadius,
      overflow: 'hidden',
      backgroundColor: tile.poster.placeholder.background,
    },
    shade: {position: 'absolute', left: 0, right: 0, bottom: 0, height: tileHeight / 4},
    name: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: nameBottomOffset,
      paddingHorizontal: margins.xxLarge,
      textAlign: 'center',
      textTransform: 'uppercase',
      color: tile.contentText.unfocused,
    },
    placeholder: {width: tileWidth, opacity: opacity.xxlow},
  }),
}));

interface Props extends Pick<ContainerProps, 'scrollOnFocus' | 'focusable' | 'testID'> {
  ref?: Ref<TileHandle> | undefined;
  /**
   * May be undefined: the tile then draws its background alone, and presses and focus are not
   * reported.
   */
  data: MediaObject | undefined;
  /** The large one, which shows the focused item. */
  highlighted?: boolean | undefined;
  showTileName?: boolean | undefined;
  staticallyFocused?: boolean | undefined;
  contentLocation?: ContentLocation | undefined;
  /**
   * Replaces the navigation to the details altogether.
   */
  onPress?: ((media: MediaObject) => void) | undefined;
  onFocus?: ((media: MediaObject, event?: object) => void) | undefined;
  onMount?: (() => void) | undefined;
}

export const HighlightedBannerTile = memo(function HighlightedBannerTile(props: Props) {
  const {
    ref,
    data: media,
    highlighted = false,
    showTileName,
    contentLocation,
    scrollOnFocus,
    onMount,
  } = props;
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  // Without an explicit focusable the tile may take the focus, unless staticallyFocused says that
  // its parent draws it.
  const {focusable, focused, onFocusStateChanged} = useStaticallyFocused(
    props.focusable ?? true,
    props.staticallyFocused,
  );
  const isBlocked = useLock().isLocked(media);
  const width = highlighted ? focusedTileWidth : tileWidth;
  // A locked or missing item yields no address, and the catalogue is not even asked. The width is
  // a dependency because the large tile requests a wider picture of the same height.
  const address = useMemo(
    () =>
      media && !isBlocked
        ? mw.catalog.getPictureUrl(
            media,
            PictureType.HighlightedBannerTile,
            width,
            tileHeight,
            PictureMode.FIT,
          )
        : '',
    [media, isBlocked, width],
  );
  // Keeps one object per address, so that a render for another reason, such as a focus change,
  // does not hand the picture a new source.
  const source = useMemo(() => (address ? {uri: address} : undefined), [address]);
  // The address whose loading has ended. Just the large tile sets it.
  const [loadedAddress, setLoadedAddress] = useState('');
  const name = media
    ? getMediaName(media, {showEpisodeTitle: mw.configuration.showEpisodeTitleInsteadOfSeriesTitle})
    : '';
  // A test ID from the props wins; otherwise one is built from the displayed name.
  const testID = useTestID(props, 'MediaTile') || `tile_${StringUtils.humanCaseToSnakeCase(name)}`;

  // The order counts: the caller's handler first, then channels, then titles, events and series,
  // which share one details screen. Media of any other kind does nothing.
  const press = () => {
    if (!media) return;
    if (props.onPress) props.onPress(media);
    else if (isChannel(media)) openChannelDetails(navigation, media.id, contentLocation);
    else if (isTitle(media) || isEvent(media) || isSeries(media))
      openMediaDetails(navigation, media.id, media.getType(), contentLocation);
  };
  // Ignores a press unless the tile is drawn as focused without being focusable. A tile that holds
  // the focus itself is pressed through its container, so one key press cannot count twice.
  useImperativeHandle(ref, () => ({
    onPress: () => {
      if (!focusable && focused) press();
    },
  }));

  // When the large tile goes from picture A to picture B, the loaded address is still A's: the
  // picture vanishes at once, with a duration of 0, and fades in when B has loaded. This keeps A
  // from showing under B's name. A locked item has no load to wait for and must stay visible,
  // hence the last condition.
  const isFadedOut = highlighted && loadedAddress !== address && !isBlocked;
  return (
    <TileContainer
      {...{focusable, onFocusStateChanged, scrollOnFocus, onMount, testID}}
      onPress={press}
      onFocus={event => media && props.onFocus?.(media, event)}
      style={[styles.tile, {width}, highlighted && focused && styles.framed]}
    >
      <View style={styles.picture}>
        {(source || isBlocked) && (
          <FadingView
            opacity={Number(!isFadedOut)}
            duration={isFadedOut ? 0 : opacityAnimationDuration}
            style={StyleSheet.absoluteFill}
          >
            <MediaPicture
              {...{source, isBlocked}}
              mediaType={media?.getType()}
              resizeMode={highlighted ? 'contain' : 'cover'}
              onLoadEnd={highlighted ? () => setLoadedAddress(address) : undefined}
            />
          </FadingView>
        )}
        {showTileName && name !== '' && (
          <>
            <View style={styles.shade}>
              <GradientFill colors={styles.shadeColors} locations={shadeLocations} />
            </View>
            <ZelvoText
              textType={TextType.SwimlaneWithHighlightedBanner}
              numberOfLines={1}
              style={styles.name}
            >
              {name}
            </ZelvoText>
          </>
        )}
      </View>
    </TileContainer>
  );
});
HighlightedBannerTile.displayName = 'HighlightedBannerTile';

interface PlaceholderProps extends Pick<
  ContainerProps,
  'onFocus' | 'onPress' | 'scrollOnFocus' | 'focusable'
> {
  label?: string | undefined;
  /**
   * Leaving it undefined differs from false: any boolean means that the parent draws the focus,
   * and the placeholder then cannot take it.
   */
  staticallyFocused?: boolean | undefined;
  onMount?: (() => void) | undefined;
}

/**
 * Uses the tile's styles with the small width and a reduced opacity, so that a row keeps its
 * layout while the items load.
 */
export const HighlightedBannerPlaceholder = ({
  label,
  focusable = true,
  staticallyFocused,
  ...container
}: PlaceholderProps) => {
  const styles = useStyles(stylesUpdater);
  return (
    <TileContainer
      {...container}
      focusable={focusable && staticallyFocused === undefined}
      style={[styles.tile, styles.placeholder]}
      testID={`tile_${label ? StringUtils.humanCaseToSnakeCase(label) : 'empty'}`}
    >
      <View style={styles.picture} />
    </TileContainer>
  );
};
HighlightedBannerPlaceholder.displayName = 'HighlightedBannerPlaceholder';
