/*
 * Turns a plain array of media into a horizontal lane with the standard media tiles. The tiles
 * hook supplies the rendering and press behaviour, while the size, the inset and the focus frame
 * are set here.
 */
import {memo} from 'react';
import {useDataFetcherFactoryFromArray} from '@/components/kit/data';
import {StandaloneSwimlane, type AnimatedSwimlaneProps} from '@/components/kit/swimlanes';
import {swimlaneItemHeight, swimlaneItemWidth} from '@/components/kit/swimlanes/swimlaneSizes';
import {StaticFocusFrame} from '@/components/kit/tiles';
import {useDefaultMediaSwimlaneTiles} from '@/components/kit/tiles/useDefaultMediaSwimlaneTiles';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {sectionHorizontalMargin} from '../sections/sectionLayout';

/**
 * Kept outside the component, like `renderFrame`, so the lane gets the same object on each render.
 */
const insets = {left: sectionHorizontalMargin};

const renderFrame: AnimatedSwimlaneProps<MediaObject>['renderFocusedTileFrame'] = frame => (
  <StaticFocusFrame {...frame} />
);

interface Props {
  items: readonly MediaObject[];
  contentLocation: ContentLocation;
  /** Without it a tile opens the details of its item. */
  onPress?: ((media: MediaObject) => void) | undefined;
  debugName: string;
  testID: string;
}

/** The trailers or the recommendations of the extras. */
export const MediaLane = memo(function MediaLane({items, contentLocation, onPress, ...names}: Props) {
  const dataFetcherFactory = useDataFetcherFactoryFromArray(items);
  const tiles = useDefaultMediaSwimlaneTiles({
    contentLocation,
    onPress: onPress && ((_index, media) => onPress(media)),
    showEpisodeTitle: mw.configuration.showEpisodeTitleInsteadOfSeriesTitle,
  });
  // The order of the spreads matters: the sizes and the frame come after `tiles` and win over
  // props of the same name.
  return (
    <StandaloneSwimlane
      {...names}
      {...tiles}
      {...{dataFetcherFactory, insets}}
      itemWidth={swimlaneItemWidth}
      itemHeight={swimlaneItemHeight}
      renderFocusedTileFrame={renderFrame}
    />
  );
});
