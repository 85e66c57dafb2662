import {useCallback} from 'react';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import type {AnimatedSwimlaneProps} from '@/components/kit/swimlanes';
import {swimlaneItemHeight, swimlaneItemWidth} from '@/components/kit/swimlanes/swimlaneSizes';
import {StaticFocusFrame} from '@/components/kit/tiles';
import {useDefaultMediaSwimlaneTiles} from '@/components/kit/tiles/useDefaultMediaSwimlaneTiles';
import {AnimatedSwimlaneStackBase} from '@/components/swimlanes/stack/AnimatedSwimlaneStackBase';
import {useFunction} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {mediaDetailSwimlaneInsets} from '../mediaDetailMargins';
import type {SwimlaneMediaBasicProps} from './SwimlaneMediaBasic';

const rows = [{title: ''}];
const insets = {left: mediaDetailSwimlaneInsets.left};

// The stack leaves room for a header, which this row has none of.
const styles = createStyles({row: {height: swimlaneItemHeight}});

const renderFrame: AnimatedSwimlaneProps<MediaObject>['renderFocusedTileFrame'] = frame => (
  <StaticFocusFrame {...frame} />
);

export function AnimatedSwimlaneMediaBasic({
  dataFetcherFactory,
  onTilePress,
  onFirstTileMount,
  contentLocation,
}: SwimlaneMediaBasicProps) {
  const press = useFunction((_index: number, media: MediaObject, openMedia: () => void) =>
    onTilePress?.(media, openMedia),
  );
  const {createTile, placeholderComponent} = useDefaultMediaSwimlaneTiles({
    onPress: onTilePress && press,
    contentLocation,
    showEpisodeTitle: mw.configuration.showEpisodeTitleInsteadOfSeriesTitle,
  });
  const setupSwimlane = useCallback(
    () => ({
      dataFetcherFactory,
      row: 0,
      insets,
      itemWidth: swimlaneItemWidth,
      itemHeight: swimlaneItemHeight,
      placeholderComponent,
    }),
    [dataFetcherFactory, placeholderComponent],
  );
  return (
    <View style={styles.row}>
      <AnimatedSwimlaneStackBase
        fixedFocusPosition
        verticalScrollEnabled={false}
        swimlaneComponents={rows}
        swimlaneItemHeight={swimlaneItemHeight}
        renderFocusedTileFrame={renderFrame}
        {...{setupSwimlane, createTile, onFirstTileMount}}
      />
    </View>
  );
}
