import {useDataFetcherFactoryFromArray} from '@/components/kit/data';
import {createStyles} from '@/components/kit/styling';
import type {Insets} from '@/components/kit/swimlanes';
import {StandaloneSwimlanePiccolo} from '@/components/kit/swimlanes/standalone/StandaloneSwimlanePiccolo';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {
  promotionalBannerSwimlaneVerticalMargin,
  promotionalBannerTileFocusFrameHeight,
  promotionalBannerTileSpacing,
  promotionalBannerTileWidth,
} from '../bannerDimensions';
import type {BannerViewProps} from '../BannerProps';
import type {BannerTimer} from '../paging/usePromotionalBannerTimer';
import {useHeroBannerTile} from './useHeroBannerTile';

const styles = createStyles({strip: {marginVertical: promotionalBannerSwimlaneVerticalMargin}});

interface Props extends Pick<BannerViewProps, 'data' | 'mode' | 'handlers' | 'onReady'> {
  timer: BannerTimer;
  insets: Insets;
}

/** The round tiles under the details of a hero banner, one for each of its items. */
export const HeroStripPiccolo = ({data, mode, handlers, onReady, timer, insets}: Props) => (
  <StandaloneSwimlanePiccolo<MediaObject>
    testID="promotional_banner_swimlane"
    style={styles.strip}
    insets={insets}
    createTile={useHeroBannerTile(mode, timer, handlers).createTile}
    dataFetcherFactory={useDataFetcherFactoryFromArray(data.media)}
    selectedTileIndex={timer.pageIndex}
    itemWidth={promotionalBannerTileWidth}
    itemHeight={promotionalBannerTileFocusFrameHeight}
    itemsSpacing={promotionalBannerTileSpacing}
    onFirstTileMount={onReady}
  />
);
