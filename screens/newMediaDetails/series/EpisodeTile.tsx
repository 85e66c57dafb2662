/*
 * Draws an episode in the series list, with its picture, title, facts, progress and synopsis, and
 * a placeholder of the same shape. Focus comes in as a prop and decides the width, the text
 * colours and the ring with its icon over the picture. Pressing the tile is left to the list; the
 * tile itself handles just the click on its side icon, which opens the details.
 */
import {memo, useMemo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {MouseAwareView} from '@/components/kit/focus';
import type {MouseMoveEvent} from '@/components/kit/focus/useMouseFocus';
import {Icon, IconType} from '@/components/kit/icons';
import {SolidOverlay} from '@/components/kit/images/SolidOverlay';
import {MiniProgressBar} from '@/components/kit/media';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {usePaymentMethodsKnown} from '@/components/kit/mwHooks';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {TextType, ZelvoText} from '@/components/kit/text';
import {
  getDurationInfo,
  joinMediaInfoSections,
  MediaPicture,
  MediaTileType,
  useProgress,
} from '@/components/kit/tiles';
import {getTilePicture} from '@/components/mediadetails/episodes/getTilePicture';
import {isTitle} from '@/foundation/domain';
import {
  getEpisodeTitle,
  getMediaSubtypes,
  getMetadataFromMedia,
  getShortestSynopsis,
  isBuyable,
  isRentable,
} from '@/foundation/media';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ExpandableContainer} from './ExpandableContainer';

const {icon, margins} = dimensions;

/**
 * With the height of 234 this makes the picture exactly 16:9, as 416 * 9 / 16 = 234.
 */
const posterWidth = 416;
/**
 * 416 + 519 = 935 at rest and 416 + 604 = 1020 when focused, so a tile grows by 85; the list works
 * out its columns from these two widths.
 */
export const episodeTileWidth = posterWidth + 519;
export const episodeTileExpandedWidth = posterWidth + 604;
export const episodeTileHeight = 234;

/**
 * Shared by the tile and its placeholder, so that an episode takes the placeholder's room exactly
 * when it arrives.
 */
const box = {
  width: episodeTileWidth,
  expandedWidth: episodeTileExpandedWidth,
  height: episodeTileHeight,
  borderRadius: 20,
};
const pictureSize = {width: posterWidth, height: episodeTileHeight};
/**
 * Limits the text and also sizes the placeholder's block: 4 lines of 24 make 96.
 */
const synopsisNumberOfLines = 4;
const ringSize = 123;

/**
 * `sideColor` is a plain colour kept among the styles to follow the theme; it goes to the icon's
 * `color`, not to a `style`. `block` serves the placeholder's shapes, and its background also
 * colours the track of both progress bars.
 */
const stylesUpdater = new StylesUpdater(({newMediaDetails: {tile, icon: iconColor}}) =>
  createStyles({
    poster: {...pictureSize, alignItems: 'center', justifyContent: 'center'},
    overlay: tile.overlay,
    ring: {
      position: 'absolute',
      width: ringSize,
      height: ringSize,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: ringSize / 2,
      borderWidth: 6,
      borderColor: constColors.white,
    },
    texts: {flex: 1, justifyContent: 'center', marginStart: margins.xxLarge},
    focusedText: {color: tile.text.focused},
    unfocusedText: {color: tile.text.unfocused},
    focusedInfo: {color: tile.info.focused},
    unfocusedInfo: {color: tile.info.unfocused},
    progress: {marginTop: margins.small},
    synopsis: {marginTop: margins.small},
    side: {flex: 1, alignItems: 'flex-end', justifyContent: 'center'},
    sideColor: iconColor,
    block: tile.progressBar,
    titleBlock: {width: '50%', height: 30},
    infoBlock: {height: 24, marginTop: margins.xsmall},
    synopsisBlock: {height: synopsisNumberOfLines * 24, marginTop: margins.medium},
  }),
);

interface Props {
  media: MediaObject;
  focused: boolean;
  /**
   * Should stay the same function between renders, or `memo` no longer spares the tiles that did
   * not change.
   */
  onMoreInfo: (media: MediaObject) => void;
}

export const EpisodeTile = memo(function EpisodeTile({media, focused, onMoreInfo}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  usePaymentMethodsKnown();
  // A locked episode keeps its title and facts; the synopsis is emptied below and the picture is
  // told of the lock.
  const isBlocked = useLock().isLocked(media);
  const {progress} = useProgress(media);
  // Looked up again only for another media object, not when the focus comes or goes.
  const source = useMemo(() => getTilePicture(media, pictureSize), [media]);

  const {event, title, episode, reel} = getMediaSubtypes(media);
  // An episode number of 0 counts as unknown: its label is left out and the line starts with the
  // duration facts.
  const info = joinMediaInfoSections(
    [
      ...(episode && episode.number > 0
        ? [t('newMediaDetails.episodeNumber', {episodeNumber: episode.number})]
        : []),
      ...getDurationInfo(event, title, episode, reel, MediaTileType.Episode),
    ],
    2,
  );
  // Chooses the icon in the ring, which is drawn on the focused tile alone. Renting counts for
  // titles only: a rentable event that cannot be bought gets the play icon, a rentable title the
  // purchase icon.
  const isForSale = focused && (isBuyable(media) || (isTitle(media) && isRentable(media)));
  const textStyle = focused ? styles.focusedText : styles.unfocusedText;

  // The list would take the same click for a press of the episode.
  const openDetails = (click: MouseMoveEvent) => {
    // Must come before the details open, and is optional because not every click event brings the
    // method.
    click.stopPropagation?.();
    onMoreInfo(media);
  };
  // On desktop browsers this is a button for the mouse. Elsewhere it takes no clicks and shows an
  // arrow, a hint at the key that the list handles.
  const side = (
    <MouseAwareView
      mouseAware={isDesktopBrowser}
      onClick={openDetails}
      style={styles.side}
      testID="button_more_info"
    >
      <Icon
        type={isDesktopBrowser ? IconType.MoreInfo : IconType.ArrowRight}
        size={icon.small}
        color={styles.sideColor}
      />
    </MouseAwareView>
  );

  // The dimming overlay and the ring are mounted only while focused, and the ring comes last so
  // that it lies above the overlay.
  return (
    <ExpandableContainer {...box} focused={focused} side={side}>
      <View style={styles.poster}>
        <MediaPicture source={source} isBlocked={isBlocked} customPlaceholderIcon={IconType.Placeholder} />
        {focused && <SolidOverlay style={styles.overlay} />}
        {focused && (
          <View style={styles.ring}>
            <Icon type={isForSale ? IconType.BuyPpv : IconType.PlaySolid} size={icon.large} />
          </View>
        )}
      </View>
      <View style={styles.texts} testID={focused ? 'episode_tile_focused' : 'episode_tile'}>
        <ZelvoText numberOfLines={1} textType={TextType.TileTitle} style={textStyle}>
          {getEpisodeTitle(media) ?? ''}
        </ZelvoText>
        <ZelvoText
          numberOfLines={1}
          textType={TextType.SeriesEpisodeTile}
          style={focused ? styles.focusedInfo : styles.unfocusedInfo}
        >
          {info}
        </ZelvoText>
        <MiniProgressBar
          progress={progress}
          backgroundColor={styles.block.backgroundColor}
          style={styles.progress}
        />
        <ZelvoText
          numberOfLines={synopsisNumberOfLines}
          textType={TextType.SeriesEpisodeTile}
          style={[styles.synopsis, textStyle]}
        >
          {isBlocked ? '' : getShortestSynopsis(getMetadataFromMedia(media))}
        </ZelvoText>
      </View>
    </ExpandableContainer>
  );
});

/** Stands where an episode is still to come. */
export const EpisodePlaceholderTile = memo(function EpisodePlaceholderTile({focused}: {focused: boolean}) {
  // Uses the poster and text styles of the real tile, so the blocks stand where the picture and
  // the lines will be.
  const styles = useStyles(stylesUpdater);
  // Has no `side`, as there is no episode yet whose details could open.
  return (
    <ExpandableContainer {...box} focused={focused}>
      <View style={[styles.poster, styles.block]} />
      <View style={styles.texts}>
        <View style={[styles.titleBlock, styles.block]} />
        <View style={[styles.infoBlock, styles.block]} />
        <MiniProgressBar
          progress={0}
          backgroundColor={styles.block.backgroundColor}
          style={styles.progress}
        />
        <View style={[styles.synopsisBlock, styles.block]} />
      </View>
    </ExpandableContainer>
  );
});
