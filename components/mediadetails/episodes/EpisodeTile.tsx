/*
 * Draws one episode as a row of poster, texts and a button for more actions, with the synopsis
 * beside the poster on tablets and beneath the row elsewhere. Presses are handed to the parent
 * together with the media, and the tile holds no state of its own. The parental lock acts in two
 * places: it blocks the picture and withholds the synopsis.
 */
import {memo, useMemo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {PlayIcon} from '@/components/kit/grids';
import {Icon, IconType} from '@/components/kit/icons';
import {MiniProgressBar} from '@/components/kit/media';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {usePaymentMethodsKnown} from '@/components/kit/mwHooks';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {MediaPicture} from '@/components/kit/tiles';
import {NotEntitledLabel} from '@/components/shortDetails/NotEntitledLabel';
import {
  getFormattedDuration,
  getLongestSynopsis,
  getRatingToDisplay,
  isSeriesEpisode,
} from '@/foundation/media';
import {isTablet} from '@/foundation/platform';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {shouldDisplayNotEntitledLabel, shouldDisplayPlayIcon} from '../info/displayRules';
import {ExpandableText} from '../info/ExpandableText';
import {mediaDetailHorizontalMargin} from '../mediaDetailMargins';
import {getTilePicture} from './getTilePicture';

const {icon, margins, tile} = dimensions;
const {seriesTile} = dimensions.pictures;
/**
 * Outside tablets the icon is a quarter larger: a tile.iconHeight of 40 would give 50.
 */
const playIconSize = isTablet ? tile.iconHeight : 1.25 * tile.iconHeight;

/**
 * moreColor and fadeColor are bare colours rather than style objects. They sit here to follow the
 * theme and are passed on as props, not through style.
 */
const stylesUpdater = new StylesUpdater(({columnTile, mediaDetailsScreen}) =>
  createStyles({
    tile: {marginHorizontal: mediaDetailHorizontalMargin, paddingVertical: margins.medium},
    row: {flexDirection: 'row'},
    poster: {...seriesTile, borderRadius: RADIUS, overflow: 'hidden'},
    texts: {flex: 1, marginStart: margins.medium},
    title: {color: columnTile.title},
    info: {color: columnTile.subtitle},
    progress: {marginTop: isTablet ? 3 : 'auto'},
    more: {width: icon.medium, height: icon.medium, alignItems: 'flex-end', justifyContent: 'center'},
    moreColor: mediaDetailsScreen.episodeTile.icon,
    synopsisPlace: {marginTop: margins.small},
    synopsis: {color: mediaDetailsScreen.synopsis.text},
    fadeColor: mediaDetailsScreen.content.background,
  }),
);

interface Props {
  media: TitleObject;
  onPosterPress: (media: TitleObject) => void;
  onMoreActionsPress: (media: TitleObject) => void;
}

/**
 * Memoised on its three props, so the parent has to pass stable callbacks for this to spare any
 * work. A media object changed in place does not redraw the tile through its props.
 */
export const EpisodeTile = memo(function EpisodeTile({media, onPosterPress, onMoreActionsPress}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // The result is dropped on purpose: shouldDisplayNotEntitledLabel reads mw.payment.methodsKnown
  // as a plain value, which alone could not redraw a memoised tile once it changes.
  usePaymentMethodsKnown();
  const isLocked = useLock().isLocked(media);
  // Keeps the same source object for as long as the media is the same. The size is a module
  // constant and so needs no place among the dependencies.
  const source = useMemo(() => getTilePicture(media, seriesTile), [media]);

  const episode = isSeriesEpisode(media) ? media.episode : undefined;
  // A number of zero or less counts as having none. The empty string then drops out of the info
  // line and also makes the testID fall back to plain 'tile'.
  const number =
    episode && episode.number > 0 ? t('common.episodeNumberFull', {episodeNumber: episode.number}) : '';
  // Empty parts are filtered out before joining, so a rating of 12, no number and a duration of 45
  // min would read "12, 45 min" without a stray comma.
  const info = [getRatingToDisplay(media), number, getFormattedDuration(media)].filter(Boolean).join(', ');
  // One of these three being on is enough for the more actions button to appear.
  const {enabledWatchlist, isPurchaseAllowed, isDownloadEnabled} = mw.configuration;
  const text = getLongestSynopsis(media.metadata);
  // Built once and placed at one of two spots below, depending on isTablet. It is false for a
  // locked item or an empty text, and React draws nothing for that.
  const synopsis = !isLocked && text !== '' && (
    <View style={styles.synopsisPlace}>
      <ExpandableText
        numberOfLines={3}
        textType={TextType.Body1}
        fadeColor={styles.fadeColor}
        style={styles.synopsis}
      >
        {text}
      </ExpandableText>
    </View>
  );

  return (
    <View
      style={styles.tile}
      testID={episode?.title && number ? `tile_${StringUtils.humanCaseToSnakeCase(number)}` : 'tile'}
    >
      <View style={styles.row}>
        <View style={styles.poster}>
          <MediaPicture source={source} mediaType={media.getType()} isBlocked={isLocked} />
          {shouldDisplayPlayIcon(media) && (
            <PlayIcon iconSize={playIconSize} onPress={() => onPosterPress(media)} />
          )}
        </View>
        <View style={styles.texts}>
          <ZelvoText
            numberOfLines={isTablet ? 1 : 2}
            textType={TextType.Title2}
            style={styles.title}
            testID="episode_title"
          >
            {episode?.title ?? ''}
          </ZelvoText>
          <ZelvoText
            numberOfLines={1}
            textType={TextType.CalloutSmall}
            style={styles.info}
            testID="episode_info"
          >
            {info}
          </ZelvoText>
          <MiniProgressBar progress={media.progress} style={styles.progress} />
          {shouldDisplayNotEntitledLabel(media) && <NotEntitledLabel />}
          {isTablet && synopsis}
        </View>
        {(enabledWatchlist || isPurchaseAllowed || isDownloadEnabled) && (
          <Interactive
            onPress={() => onMoreActionsPress(media)}
            style={styles.more}
            testID="button_more_actions"
          >
            <Icon type={IconType.MoreActions} size={icon.xxsmall} color={styles.moreColor} />
          </Interactive>
        )}
      </View>
      {!isTablet && synopsis}
    </View>
  );
});
