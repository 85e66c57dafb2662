/*
 * Draws the episodes as an animated row that follows focusedIndex, with a season label above the
 * first episode of a season. The strip keeps no selection of its own: presses on tiles and arrows
 * are reported to the owner, whose new index comes back as a prop and scrolls the row. Its only
 * state is the measured width, which the row needs before it can be drawn.
 */
import {useCallback, useEffect, useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {useDataFetcherFactoryFromArray} from '@/components/kit/data/DataFetcher';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {AnimatedSwimlane} from '@/components/kit/swimlanes/animated/AnimatedSwimlane';
import type {AnimatedSwimlaneHandle} from '@/components/kit/swimlanes/animated/AnimatedSwimlaneProps';
import {NavArrow} from '@/components/kit/swimlanes/NavArrow';
import {swimlaneItemHeight, swimlaneItemWidth} from '@/components/kit/swimlanes/swimlaneSizes';
import type {CreateAnimatedTile} from '@/components/kit/swimlanes/tiles';
import {TextType, ZelvoText} from '@/components/kit/text';
import {MediaTile} from '@/components/kit/tiles/MediaTile';
import {useMouseState} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants/directions';
import {WEB_ARROW_CONTAINER_WIDTH} from '@/foundation/ui/constants/layout';
import {dimensions} from '@/foundation/ui/dimensions';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';

const {margins, player} = dimensions;
const labelHeight = 44;
/**
 * An item is the tile with the label band of 44 above it.
 */
const itemHeight = swimlaneItemHeight + labelHeight;
const insets = {top: 0, bottom: 0, left: margins.small, right: 0};

const {dimmed} = createStyles({dimmed: {opacity: dimensions.opacity.low}});

/**
 * The strip's negative top margin equals the label band, so the labels reach up into the space
 * above and the tiles stand where they would without labels. The negative end margin cancels the
 * screen padding.
 */
const stylesUpdater = new StylesUpdater(({overlayMediaDetails}) =>
  createStyles({
    // It runs off the edge of the screen.
    strip: {
      flex: 1,
      height: itemHeight,
      marginTop: -labelHeight,
      marginEnd: -player.bigScreenPadding.horizontal,
    },
    row: {flex: 1, overflow: 'hidden'},
    besideArrow: {marginStart: WEB_ARROW_CONTAINER_WIDTH},
    label: {height: labelHeight, paddingStart: margins.small},
    labelText: {color: overlayMediaDetails.text.focused},
    seasonLine: {
      position: 'absolute',
      start: -margins.small,
      width: 2,
      height: '100%',
      backgroundColor: overlayMediaDetails.separator,
    },
  }),
);

/**
 * Marks where a season begins with a line and its number.
 */
function SeasonLabel({episode}: Pick<TitleObject, 'episode'>) {
  const styles = useStyles(stylesUpdater);
  const {t} = useTranslation();
  // The empty label has the same height, which keeps the tiles of one row level.
  if (!episode?.firstEpisodeOfSeason) return <View style={styles.label} />;
  return (
    <>
      <View style={styles.seasonLine} />
      <View style={styles.label}>
        <ZelvoText textType={TextType.Callout} style={styles.labelText}>
          {t('zapper.seasonNumberFull', {seasonNumber: episode.seasonNumber})}
        </ZelvoText>
      </View>
    </>
  );
}

interface Props {
  episodes: TitleObject[];
  focusedIndex: number;
  contentLocation: ContentLocation | undefined;
  /**
   * Gets the index in episodes. It is a dependency of createTile, so it should keep its identity
   * between renders.
   */
  onEpisodePress: (index: number) => void;
  /**
   * Reports a direction and not an index; the owner has to check for the ends of the row.
   */
  onScroll: (direction: Direction) => void;
}

/** All episodes of a series in a row; its owner has the keys and says which is in focus. */
export function EpisodeStrip({episodes, focusedIndex, contentLocation, onEpisodePress, onScroll}: Props) {
  const styles = useStyles(stylesUpdater);
  const {mouseEnabled} = useMouseState();
  const dataFetcherFactory = useDataFetcherFactoryFromArray(episodes);
  const row = useRef<AnimatedSwimlaneHandle>(null);
  // Zero until the first layout. The row is not mounted before that, nor while there are no
  // episodes.
  const [width, setWidth] = useState(0);
  // Before the row is mounted the ref is empty and this does nothing; the first position then
  // comes from initialFocusedTileIndex.
  useEffect(() => row.current?.scrollToIndex(focusedIndex, {animated: true}), [focusedIndex]);

  // Depends on focusedIndex because dimming is decided here: with index 3 in focus, tile 3 gets no
  // extra style and the others are dimmed. A press reports the index and plays nothing by itself.
  const createTile = useCallback<CreateAnimatedTile<TitleObject>>(
    ({data: episode, index}) =>
      function Tile(focused) {
        return (
          <View key={episode.id}>
            <SeasonLabel episode={episode.episode} />
            <MediaTile
              media={episode}
              config={{title: episode.episode?.title}}
              contentLocation={contentLocation}
              staticallyFocused={focused}
              style={index !== focusedIndex && dimmed}
              onPress={() => onEpisodePress(index)}
            />
          </View>
        );
      },
    [contentLocation, focusedIndex, onEpisodePress],
  );

  // The arrows appear only with a mouse, and the row then starts beside them. Their height leaves
  // out the label band, so they match the tiles alone.
  return (
    <View style={styles.strip} testID="episode_strip">
      <View
        style={[styles.row, mouseEnabled && styles.besideArrow]}
        onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
      >
        {width > 0 && episodes.length > 0 && (
          <AnimatedSwimlane
            ref={row}
            row={0}
            focused
            fixedFocus
            {...{dataFetcherFactory, createTile, width, itemHeight, insets}}
            itemWidth={swimlaneItemWidth}
            navArrowsEnabled={false}
            initialFocusedTileIndex={focusedIndex}
            resetFocusedTileOnUpdate
            animateFocusedTileReset
          />
        )}
      </View>
      {mouseEnabled &&
        [Direction.Left, Direction.Right].map(direction => (
          <NavArrow
            key={direction}
            direction={direction}
            width={WEB_ARROW_CONTAINER_WIDTH}
            height={itemHeight - labelHeight}
            onPress={() => onScroll(direction)}
          />
        ))}
    </View>
  );
}
