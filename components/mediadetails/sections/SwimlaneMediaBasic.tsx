import {useCallback} from 'react';
import type {DataFetcherFactory} from '@/components/kit/data';
import {Swimlane, type CreateTile} from '@/components/kit/swimlanes';
import {swimlaneItemHeight, swimlaneItemWidth} from '@/components/kit/swimlanes/swimlaneSizes';
import {MediaTile, type OnTilePress} from '@/components/kit/tiles';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {isMobile} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {mediaDetailSwimlaneInsets} from '../mediaDetailMargins';

const AnimatedSwimlaneMediaBasic = loadOnDemand<SwimlaneMediaBasicProps>(
  async () => (await import('./AnimatedSwimlaneMediaBasic')).AnimatedSwimlaneMediaBasic,
);

export interface SwimlaneMediaBasicProps {
  dataFetcherFactory: DataFetcherFactory<MediaObject>;
  /** Without it a tile opens the details of its item. */
  onTilePress?: OnTilePress | undefined;
  onFirstTileMount?: ((media: MediaObject) => void) | undefined;
  contentLocation?: ContentLocation | undefined;
}

function TouchSwimlane({onTilePress, contentLocation, ...row}: SwimlaneMediaBasicProps) {
  const createTile = useCallback<CreateTile<MediaObject>>(
    ({data, onMount}) => (
      <MediaTile
        media={data}
        onMount={onMount}
        onPress={onTilePress}
        contentLocation={contentLocation}
        config={{showEpisodeTitle: mw.configuration.showEpisodeTitleInsteadOfSeriesTitle}}
      />
    ),
    [onTilePress, contentLocation],
  );
  return (
    <Swimlane
      {...row}
      row={0}
      itemWidth={swimlaneItemWidth}
      itemHeight={swimlaneItemHeight}
      insets={mediaDetailSwimlaneInsets}
      createTile={createTile}
    />
  );
}

/** One row of tiles in line with the texts of the details. */
export const SwimlaneMediaBasic = (props: SwimlaneMediaBasicProps) =>
  isMobile ? <TouchSwimlane {...props} /> : <AnimatedSwimlaneMediaBasic {...props} />;
