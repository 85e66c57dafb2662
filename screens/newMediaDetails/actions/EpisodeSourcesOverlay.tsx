/*
 * Shows the sources of one episode as a swimlane of tiles inside a message overlay, and lets the
 * viewer pick one. The array becomes a data fetcher for the swimlane, createTile turns an entry
 * into a tile, and a press on a tile goes through choose to the two callbacks. It holds no open
 * state of its own: the parent mounts it and takes it away in onClose.
 */
import {useCallback} from 'react';
import {useTranslation} from 'react-i18next';
import {useDataFetcherFactoryFromArray} from '@/components/kit/data';
import {createStyles} from '@/components/kit/styling';
import {StandaloneSwimlane, type CreateAnimatedTile} from '@/components/kit/swimlanes';
import {swimlaneHorizontalMargin, swimlaneVerticalMargin} from '@/components/kit/swimlanes/swimlaneSizes';
import {FocusParent} from '@/foundation/focus';
import {useFunction} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {sectionHorizontalMargin} from '../sections/sectionLayout';
import {
  EpisodeSourceTile,
  EpisodeSourceTileFrame,
  episodeSourceTileHeight,
  episodeSourceTileWidth,
} from '../series/EpisodeSourceTile';
import {blurOverlayContainerMargin} from '../views/BlurOverlay';
import {MessageOverlay} from './MessageOverlay';

const insets = {left: sectionHorizontalMargin};
/**
 * The negative margin cancels the side margin of the blur overlay, so the lane can run past it;
 * insets then sets where the tiles begin on the left.
 */
const styles = createStyles({lane: {marginTop: 138, marginHorizontal: -blurOverlayContainerMargin}});

/**
 * Kept outside the component so that the swimlane gets the same function on every render.
 */
const renderFrame = () => <EpisodeSourceTileFrame />;

interface Props {
  /** The title of an episode, and its broadcasts. */
  episodeSources: readonly MediaObject[];
  onPress: (source: MediaObject) => void;
  onClose: () => void;
}

export function EpisodeSourcesOverlay({episodeSources, onPress, onClose}: Props) {
  const {t} = useTranslation();
  const dataFetcherFactory = useDataFetcherFactoryFromArray(episodeSources);
  // onPress is not awaited: a source that first needs an entitlement check still closes the
  // overlay at once.
  const choose = useFunction((source: MediaObject) => {
    onPress(source);
    onClose();
  });
  // Works in two steps: the outer function takes the data and the ref, the inner one is called
  // with the focus state.
  const createTile = useCallback<CreateAnimatedTile<MediaObject>>(
    ({data}, {refHandler}) =>
      focused => <EpisodeSourceTile ref={refHandler} media={data} focused={focused} onPress={choose} />,
    [choose],
  );
  return (
    <MessageOverlay
      title={t('newMediaDetails.selectChannel', {postProcess: PostProcessors.ToUpperCase})}
      onClose={onClose}
    >
      <FocusParent focusPriority={1} style={styles.lane}>
        <StandaloneSwimlane
          focusOnAppear
          debugName="EpisodeSourcesSwimlane"
          {...{dataFetcherFactory, createTile, insets}}
          itemWidth={episodeSourceTileWidth + swimlaneHorizontalMargin + dimensions.margins.medium}
          itemHeight={episodeSourceTileHeight + swimlaneVerticalMargin}
          renderFocusedTileFrame={renderFrame}
        />
      </FocusParent>
    </MessageOverlay>
  );
}
