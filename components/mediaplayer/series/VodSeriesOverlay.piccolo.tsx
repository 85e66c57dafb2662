import {memo, useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {createStyles} from '@/components/kit/styling';
import type {DetailButtonsHandlers} from '@/components/mediaplayer/overlay/MediaOverlayProps';
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {idKeyExtractor} from '@/foundation/core/functions/collections';
import {useFunction} from '@/foundation/hooks';
import {isTablet} from '@/foundation/platform';
import {defaultPageSize} from '@/foundation/ui/constants/behaviour';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {EpisodeInfo, TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {CloseButton} from './CloseButton';
import {PosterTile} from './PosterTile';
import {VodSeriesDetailsOverlayPiccolo} from './VodSeriesDetailsOverlay.piccolo';
import {VodSeriesOverlaySeasonPickerPiccolo} from './VodSeriesOverlaySeasonPicker.piccolo';

const {margins} = dimensions;

const styles = createStyles({
  overlay: {
    ...StyleSheet.absoluteFill,
    gap: margins.medium,
    paddingTop: isTablet ? margins.huge : margins.large,
  },
  top: {flexDirection: 'row', alignItems: 'center', gap: margins.xLarge, paddingHorizontal: margins.xxLarge},
  list: {paddingHorizontal: margins.xxLarge},
});

const loadSeasons = (seriesId: string) => mw.catalog.getSeriesSeasonsById(seriesId);
const loadEpisodes = async (seasonId: string) =>
  fetchWholeGeneratorContent<MediaObject>(
    mw.catalog.getSeasonEpisodesById(seasonId, {pageSize: defaultPageSize}),
  );

/** Until it has come, the list of the id before stays. */
const useList = <Item,>(load: (id: string) => Promise<Item[]>, id: string): Item[] =>
  useScreenData(() => load(id), [id], {keepsLast: true}).data ?? [];

interface Props {
  /** The playing episode. */
  title: TitleObject & {episode: EpisodeInfo};
  handlers: DetailButtonsHandlers;
  contentLocation: ContentLocation | undefined;
  onClose: () => void;
}

/** The episodes of a season over the player of a phone or tablet. It opens on the season that plays. */
export const VodSeriesOverlayPiccolo = memo(function VodSeriesOverlayPiccolo({
  title,
  handlers,
  contentLocation,
  onClose,
}: Props) {
  const {unlock} = useLock();
  const [seasonId, setSeasonId] = useState(title.episode.seasonId);
  const [picked, setPicked] = useState<MediaObject>();
  const seasons = useList(loadSeasons, title.episode.seriesId);
  const episodes = useList(loadEpisodes, seasonId);
  const season = seasons.find(({id}) => id === seasonId);

  const pick = useFunction(async (episode: MediaObject) => {
    if (await unlock(episode)) setPicked(episode);
  });
  const onWatch = (episode: MediaObject) => {
    handlers.onWatch(episode);
    onClose();
  };

  if (picked) {
    return (
      <VodSeriesDetailsOverlayPiccolo
        media={picked}
        currentlyPlayedMedia={picked.id === title.id}
        handlers={{...handlers, onWatch}}
        onClose={() => setPicked(undefined)}
      />
    );
  }
  return (
    <View style={styles.overlay} testID="episodes_overlay">
      <View style={styles.top}>
        <CloseButton onPress={onClose} />
        {season && (
          <VodSeriesOverlaySeasonPickerPiccolo {...{season, seasons}} onSeasonSelected={setSeasonId} />
        )}
      </View>
      <ScrollView
        key={seasonId}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.list}
      >
        {episodes.map(episode => (
          <PosterTile
            key={idKeyExtractor(episode)}
            media={episode}
            onPress={pick}
            contentLocation={contentLocation}
          />
        ))}
      </ScrollView>
    </View>
  );
});
