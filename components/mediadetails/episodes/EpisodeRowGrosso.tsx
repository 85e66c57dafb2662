/*
 * Shows the episodes of a season as a horizontal row and reports which one is focused or pressed.
 * The selection belongs to the parent: the row reports a focus, and the parent answers with a new
 * `selectedEpisodeId`, from which the selected index is derived. A press on the selected episode
 * is passed on as a press, while one on another episode only selects it. The play icon reaches the
 * tiles through a context instead of their props.
 */
import {memo, useCallback, useMemo} from 'react';
import {View} from 'react-native';
import {useDataFetcherFactoryFromArray} from '@/components/kit/data';
import {PlayIcon} from '@/components/kit/grids';
import {createStyles} from '@/components/kit/styling';
import {StandaloneSwimlane, type CreateAnimatedTile} from '@/components/kit/swimlanes';
import {swimlaneItemHeight, swimlaneItemWidth} from '@/components/kit/swimlanes/swimlaneSizes';
import {MediaTile, MediaTileOverlayContext, MediaTileType, StaticFocusFrame} from '@/components/kit/tiles';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import {getMediaDisplayName} from '@/foundation/media';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {mediaDetailSwimlaneInsets} from '../mediaDetailMargins';

/**
 * These constants live outside the component, so each render passes the same objects on.
 */
const insets = {left: mediaDetailSwimlaneInsets.left};
const config = {showEpisodeTitle: true};
const styles = createStyles({row: {marginTop: dimensions.margins.xxLarge}});

const renderFrame = () => <StaticFocusFrame />;

interface Props {
  episodes: readonly MediaObject[];
  /**
   * Undefined, or an id that is not in the list, leaves the row without a selected tile.
   */
  selectedEpisodeId: string | undefined;
  /** The episode that a press would play. */
  playableEpisodeId: string | undefined;
  onEpisodeTileFocus: (episode: MediaObject) => void;
  onEpisodeTilePress: (episode: MediaObject) => void;
  contentLocation?: ContentLocation | undefined;
}

/** The episodes of a season; the one in focus is the one that the details above describe. */
export const EpisodeRowGrosso = memo(function EpisodeRowGrosso(props: Props) {
  const {episodes, selectedEpisodeId, playableEpisodeId, onEpisodeTileFocus, contentLocation} = props;
  const dataFetcherFactory = useDataFetcherFactoryFromArray(episodes);
  // Gives -1 without a match, and `selectedTileIndex` receives that as it is. With episodes a, b
  // and c, selecting c gives 2.
  const selectedIndex = episodes.findIndex(({id}) => id === selectedEpisodeId);
  // The start position must be a real tile, so -1 becomes 0 and the row begins at its first
  // episode.
  const initialIndex = useLazyValue(() => Math.max(0, selectedIndex));

  // A mouse brings no focus: its first click selects.
  const press = useFunction((episode: MediaObject) =>
    episode.id === selectedEpisodeId ? props.onEpisodeTilePress(episode) : onEpisodeTileFocus(episode),
  );
  // Works in two steps: the outer function takes the episode and its ref handler, the inner one
  // the focus and selection state. The dependencies leave out the selected and the playable
  // episode, so a change of either does not by itself create a new tile factory.
  const createTile = useCallback<CreateAnimatedTile<MediaObject>>(
    ({data}, {refHandler}) =>
      (focused, selected) => (
        <MediaTile
          ref={refHandler}
          media={data}
          config={config}
          tileType={MediaTileType.Episode}
          staticallyFocused={focused}
          scrollOnFocus={false}
          contextOverlayEnabled={selected}
          contentLocation={contentLocation}
          onPress={press}
          testID={`tile_${StringUtils.humanCaseToSnakeCase(getMediaDisplayName(data))}`}
        />
      ),
    [contentLocation, press],
  );
  // Memoised because a new context value re-renders its consumers; this one changes only with the
  // playable episode.
  const overlay = useMemo(
    () => ({
      // For the other episodes this returns false, which React renders as nothing.
      renderOverlay: ({id}: MediaObject) =>
        id === playableEpisodeId && <PlayIcon iconSize={dimensions.icon.large} />,
    }),
    [playableEpisodeId],
  );

  // On a desktop browser the focus callback is ignored, so there the selection moves by clicks
  // alone: the first click on a tile selects it, and a second one counts as the press once the
  // parent has passed the new id back. Elsewhere focus alone moves the selection, and a focus
  // event without an episode is skipped.
  return (
    <View style={styles.row}>
      <MediaTileOverlayContext value={overlay}>
        <StandaloneSwimlane
          focusOnAppear
          debugName="EpisodeRow"
          testID="swimlane_episodes"
          {...{dataFetcherFactory, createTile, insets}}
          itemWidth={swimlaneItemWidth}
          itemHeight={swimlaneItemHeight}
          initialFocusedTileIndex={initialIndex}
          selectedTileIndex={selectedIndex}
          renderFocusedTileFrame={renderFrame}
          onTileFocus={(_index, _row, episode) => episode && !isDesktopBrowser && onEpisodeTileFocus(episode)}
        />
      </MediaTileOverlayContext>
    </View>
  );
});
