/*
 * Shows the episodes of a series in one vertical list, with a line naming the season between them.
 * Episodes are fetched in pages, and separators are woven into the same stream, so the list's
 * items are of two kinds and each callback has to tell them apart. Separators are drawn but cannot
 * be focused, and the parent's handlers never receive them. A new `sought` record makes a new
 * selection test, which sends the list to the matching episode.
 */
import {useCallback, useMemo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {useScreenInfo} from '@/components/kit/contexts';
import {IconType} from '@/components/kit/icons';
import {
  FiniteList,
  PerpendicularNavigationDirection,
  ScrollAnimationType,
  type ItemState,
  type PlaceholderState,
} from '@/components/kit/lists/finite';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {NavArrow} from '@/components/kit/swimlanes';
import {TextType, ZelvoText} from '@/components/kit/text';
import {getSeasonLabel} from '@/components/mediadetails/episodes/getSeasonLabel';
import {useFunction} from '@/foundation/hooks';
import {getMediaSubtypes} from '@/foundation/media';
import {Direction} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {SectionsHandlers} from '../data/useSectionsHandlers';
import {
  EpisodePlaceholderTile,
  EpisodeTile,
  episodeTileExpandedWidth,
  episodeTileHeight,
  episodeTileWidth,
} from './EpisodeTile';
import {isSeasonsSeparatorItem, withSeasonSeparators, type EpisodesListItem} from './withSeasonSeparators';

const {margins, opacity} = dimensions;

/**
 * Used for both the fetcher and the list's own paging, which have to agree.
 */
const pageSize = 5;
/** Room for the season's name beside the episodes. */
const labelWidth = 139;
const separatorHeight = 30;
/**
 * Half of what a tile gains in width: (1020 - 935) / 2 = 42.5, rounded down to 42.
 */
export const tileGrowthOnEachSide = Math.floor((episodeTileExpandedWidth - episodeTileWidth) / 2);
/**
 * 1020 + 139 = 1159, enough for a focused tile beside the label column.
 */
const episodesListWidth = episodeTileExpandedWidth + labelWidth;

/**
 * The height includes the gap to the next item, which the tile does not draw. `left` moves the
 * episodes past the label column, while separators start at the list's edge.
 */
const episodeLayout = {
  left: labelWidth,
  width: episodeTileExpandedWidth,
  height: episodeTileHeight + margins.xxLarge,
};
/**
 * 1159 - 42 = 1117, so the line ends about where a tile at rest does: 139 + 42.5 + 935 = 1116.5.
 */
const separatorLayout = {
  width: episodesListWidth - tileGrowthOnEachSide,
  height: separatorHeight + margins.xxLarge,
};
const arrowIcons = {[Direction.Up]: IconType.WideArrowUp, [Direction.Down]: IconType.WideArrowDown};
const arrowOffsets = {[Direction.Up]: '-100%', [Direction.Down]: '-100%'} as const;

const stylesUpdater = new StylesUpdater(({newMediaDetails: {tile}, swimlane}) =>
  createStyles({
    list: {width: episodesListWidth},
    separator: {
      flexDirection: 'row',
      alignItems: 'center',
      width: separatorLayout.width,
      height: separatorHeight,
    },
    season: {color: tile.text.unfocused},
    line: {flex: 1, height: 2, marginStart: margins.small, backgroundColor: tile.text.unfocused},
    arrowColor: swimlane.navArrow.background,
  }),
);

/**
 * A separator item is nothing but the season's number; the label is made from it here.
 */
function SeasonsSeparator({seasonNumber}: {seasonNumber: number}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.separator}>
      <ZelvoText upperCase numberOfLines={1} textType={TextType.Separator} style={styles.season}>
        {getSeasonLabel({seasonNumber}, t)}
      </ZelvoText>
      <View style={styles.line} />
    </View>
  );
}

/**
 * The two kinds differ in height and place, so positions in the list are right only if this agrees
 * with what `renderItem` draws.
 */
const getItemLayout = (item: EpisodesListItem | undefined) =>
  isSeasonsSeparatorItem(item) ? separatorLayout : episodeLayout;
const isEpisodeItem = (item: EpisodesListItem) => !isSeasonsSeparatorItem(item);
const renderPlaceholder = ({focused}: PlaceholderState) => <EpisodePlaceholderTile focused={focused} />;

/** An episode, or the first one of a season. */
export type SoughtEpisode = {seasonId: string} | {episodeId: string};

type OnEpisode = (episode: MediaObject) => void;

interface Props {
  /**
   * Should keep its identity between renders: a new function makes a new fetcher factory.
   */
  getEpisodes: SectionsHandlers['getEpisodes'];
  /** With each new record the list goes there. */
  sought: SoughtEpisode | undefined;
  focusPriority: number;
  onDataAvailable: OnEpisode;
  onFocusChange: OnEpisode;
  onPress: OnEpisode;
  /** The key towards the end of the line, or the button at the tile's side. */
  onMoreInfo: OnEpisode;
}

/** All episodes of a series, season after season, with the focused one in the middle of the screen. */
export function EpisodesList({getEpisodes, sought, focusPriority, ...on}: Props) {
  const styles = useStyles(stylesUpdater);
  const {height} = useScreenInfo().size;
  // The separators wrap the page fetcher, so the list sees a single source and needs no knowledge
  // of seasons.
  const dataFetcherFactory = useCallback(() => withSeasonSeparators(getEpisodes(pageSize)), [getEpisodes]);
  // Without a sought episode there is no test at all. The separator check comes first, since a
  // number has no `id`. A season id fits many episodes, an episode id just the one.
  const isItemSelected = useMemo(
    () =>
      sought &&
      ((item: EpisodesListItem) =>
        !isSeasonsSeparatorItem(item) &&
        ('episodeId' in sought
          ? item.id === sought.episodeId
          : getMediaSubtypes(item).episode?.seasonId === sought.seasonId)),
    [sought],
  );
  // `renderItem` depends on this function; taking the parent's handler directly would make a new
  // `renderItem`, and new props for the tiles, whenever that handler changes.
  const onMoreInfo = useFunction(on.onMoreInfo);
  const renderItem = useCallback(
    ({item, focused}: ItemState<EpisodesListItem>) =>
      isSeasonsSeparatorItem(item) ? (
        <SeasonsSeparator seasonNumber={item} />
      ) : (
        <EpisodeTile media={item} focused={focused} onMoreInfo={onMoreInfo} />
      ),
    [onMoreInfo],
  );
  // Wraps a handler for episodes into one that takes any list item and ignores separators.
  const forEpisodes = (handler: OnEpisode) => (item: EpisodesListItem) => {
    if (!isSeasonsSeparatorItem(item)) handler(item);
  };

  // The focused tile stays at a fixed height while the list moves under it: on a screen 1080 high
  // its top is at (1080 - 234) / 2 = 423. Of the two sideways directions only the one towards the
  // end of the line opens the details; the other does nothing here.
  return (
    <FiniteList<EpisodesListItem>
      {...{dataFetcherFactory, focusPriority, getItemLayout, isItemSelected, renderItem, renderPlaceholder}}
      debugName="EpisodesList"
      itemsPerPage={pageSize}
      dataRefreshDebounceDelay={300}
      wrapAround={false}
      scrollAnimationType={ScrollAnimationType.Timing}
      fixedFocusPosition={Math.floor((height - episodeTileHeight) / 2)}
      isItemFocusable={isEpisodeItem}
      onDataAvailable={forEpisodes(on.onDataAvailable)}
      onFocusChange={forEpisodes(on.onFocusChange)}
      onPress={forEpisodes(on.onPress)}
      onPerpendicularNavigation={(item, direction) =>
        direction === PerpendicularNavigationDirection.End && forEpisodes(onMoreInfo)(item)
      }
      renderNavigationArrow={({direction, onPress, maxItemDimensions}) => (
        <NavArrow
          {...{direction, onPress}}
          showGradientBackground
          width={maxItemDimensions.width}
          height={episodeTileHeight / 2}
          iconTypes={arrowIcons}
          gradientOffsets={arrowOffsets}
          backgroundColor={styles.arrowColor}
          opacity={opacity.xhigh}
        />
      )}
      style={styles.list}
    />
  );
}
