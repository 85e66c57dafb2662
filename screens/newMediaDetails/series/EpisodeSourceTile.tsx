/*
 * Draws a tile for one way to watch an episode: a broadcast, with the channel's logo, its time and
 * its date, or a library title, with the VOD text and its prices. The tile takes no focus itself;
 * its parent says whether it is focused and can press it through the ref's handle. A click and the
 * handle end in the same `press`, which gives the media back to the parent.
 */
import type {TFunction} from 'i18next';
import {memo, useImperativeHandle, useMemo, type Ref} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {TileContainer} from '@/components/kit/focus';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import type {TileHandle} from '@/components/kit/swimlanes';
import {TextType, ZelvoText} from '@/components/kit/text';
import {
  frameThickness,
  getEventTimeInfo,
  MediaPicture,
  MediaTileFocusFrame,
  StaticFocusFrame,
  TagPosition,
  TileIconsRow,
  useMediaTileIcons,
  useProgress,
} from '@/components/kit/tiles';
import {getBuyPrice, getRentPrice} from '@/components/payments/shared/texts/mediaPrices';
import {DateUtils} from '@/foundation/core/dates';
import {isEvent, MediaType, PictureMode, PictureType} from '@/foundation/domain';
import {useFunction} from '@/foundation/hooks';
import {getMediaName, prepareChannelData} from '@/foundation/media';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import {PostProcessors} from '@/i18n';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

const {margins, opacity, tile: tileSizes} = dimensions;

/**
 * The size of the picture without its frame; the tile and the frame are derived from it.
 */
const pictureSize = {width: 320, height: 220};
export const episodeSourceTileWidth = pictureSize.width;
/**
 * Holds the picture, its frame above and below, and the two text lines, so 90 less two frame
 * thicknesses is left under the frame.
 */
export const episodeSourceTileHeight = 310;

/**
 * The frame adds its thickness on both sides, so that it surrounds the picture without covering
 * any of the 320 by 220. The description is inset by the same thickness.
 */
const stylesUpdater = new StylesUpdater(({tile, columnTile, channelNumber}) =>
  createStyles({
    tile: {width: episodeSourceTileWidth + 2 * frameThickness, height: episodeSourceTileHeight, marginTop: 0},
    frame: {width: pictureSize.width + 2 * frameThickness, height: pictureSize.height + 2 * frameThickness},
    picture: {
      ...pictureSize,
      borderRadius: tileSizes.borderRadius,
      overflow: 'hidden',
      backgroundColor: tile.poster.placeholder.background,
    },
    vod: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: columnTile.poster.placeholder.background,
    },
    vodText: {color: channelNumber.text},
    description: {
      flexDirection: 'row',
      alignItems: 'flex-start',
      columnGap: margins.medium,
      margin: frameThickness,
    },
    lines: {flex: 1},
    title: {color: tile.contentText.unfocused},
    info: {color: tile.contentText.unfocused, opacity: opacity.xxhigh},
  }),
);

/**
 * Shares the style of the frame inside a tile, so the two keep the same size when the picture or
 * the thickness changes.
 */
export const EpisodeSourceTileFrame = () => <StaticFocusFrame style={useStyles(stylesUpdater).frame} />;

/**
 * A missing price leaves a falsy entry that the filter drops: with both prices the texts are
 * joined by a comma, with one there is no comma, and with none the result is an empty string.
 */
function getPrices(media: MediaObject, t: TFunction): string {
  const [buy, rent] = [getBuyPrice(media), getRentPrice(media)];
  return [buy && t('payments.buyWithPrice', {price: buy}), rent && t('payments.rentWithPrice', {price: rent})]
    .filter(Boolean)
    .join(', ');
}

/**
 * Asks for a logo fitted into the picture's size; gives undefined where the channel has no picture
 * address, so that no source with an empty `uri` is made.
 */
function getLogo({channelId}: EventObject) {
  const uri = prepareChannelData(
    channelId,
    PictureType.Logo,
    pictureSize.width,
    pictureSize.height,
    PictureMode.FIT,
  )?.url;
  return uri ? {uri} : undefined;
}

interface Props {
  ref?: Ref<TileHandle> | undefined;
  /** A broadcast of the episode, or its title in the library. */
  media: MediaObject;
  /** By its row, or under the mouse. */
  focused: boolean;
  /**
   * Gets the media as its argument, so a parent can hand the same function to many tiles and let
   * `memo` spare them a render.
   */
  onPress: (media: MediaObject) => void;
}

export const EpisodeSourceTile = memo(function EpisodeSourceTile({ref, media, focused, onPress}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const press = useFunction(() => onPress(media));
  // Lets the parent press a tile that never holds the focus.
  useImperativeHandle(ref, () => ({onPress: press}), [press]);
  const {progress} = useProgress(media);
  const {mainMediaIcons} = useMediaTileIcons(media, progress, {isBlocked: useLock().isLocked(media)});

  // Whatever is not an event is drawn as a library title; this one value decides the picture and
  // both text lines.
  const event = isEvent(media) ? media : undefined;
  // `getLogo` makes a new object on each call; the memo keeps the picture's source the same while
  // the event is.
  const logo = useMemo(() => event && getLogo(event), [event]);
  const vod = t('common.vod', {postProcess: PostProcessors.ToUpperCase});
  // Not shown anywhere: the name only goes into the test id.
  const name = getMediaName(media, {showEpisodeTitle: mw.configuration.showEpisodeTitleInsteadOfSeriesTitle});

  // The hover look needs both the parent's `focused` and a desktop browser; on other devices a
  // focused tile looks like its neighbours.
  return (
    <TileContainer
      focusable={false}
      onPress={press}
      style={styles.tile}
      testID={`tile_${StringUtils.humanCaseToSnakeCase(name)}`}
    >
      <MediaTileFocusFrame hovered={focused && isDesktopBrowser} style={styles.frame}>
        <View style={styles.picture}>
          {event ? (
            <MediaPicture source={logo} mediaType={MediaType.Event} />
          ) : (
            <View style={styles.vod}>
              <ZelvoText numberOfLines={1} textType={TextType.TitleBold} style={styles.vodText}>
                {vod}
              </ZelvoText>
            </View>
          )}
        </View>
      </MediaTileFocusFrame>
      <View style={styles.description}>
        <View style={styles.lines}>
          <ZelvoText numberOfLines={1} textType={TextType.TileTitle} style={styles.title} testID="title">
            {event ? getEventTimeInfo(event) : vod}
          </ZelvoText>
          <ZelvoText numberOfLines={1} textType={TextType.TileInfo} style={styles.info}>
            {event ? DateUtils.formatDate(event.start, mw.configuration.dateFormat) : getPrices(media, t)}
          </ZelvoText>
        </View>
        <TileIconsRow mediaIcons={mainMediaIcons} tagsPosition={TagPosition.Title} />
      </View>
    </TileContainer>
  );
});
