/*
 * Stacks a season picker above the list of episodes and draws either part only when it has
 * something to offer. The season choice is held by the parent: a pick goes out through
 * onSeasonSelected, and new props bring back the season and its episodes.
 */
import {createStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {mediaDetailHorizontalMargin} from '../mediaDetailMargins';
import {EpisodeList, type EpisodeListProps} from './EpisodeList';
import {SeasonPickerPiccolo} from './SeasonPickerPiccolo';

const styles = createStyles({
  picker: {
    alignSelf: 'flex-start',
    marginHorizontal: mediaDetailHorizontalMargin,
    marginVertical: dimensions.margins.medium,
  },
});

export interface EpisodeSectionProps extends Pick<EpisodeListProps, 'onPurchase' | 'contentLocation'> {
  seasons: readonly SeriesObject[];
  selectedSeason: SeriesObject | undefined;
  episodes: readonly MediaObject[] | undefined;
  onSeasonSelected: (season: SeriesObject) => void;
}

/**
 * Undefined episodes become an empty array, so they look the same as a season with none: the list
 * is left out.
 */
export const EpisodeSectionPiccolo = ({
  seasons,
  selectedSeason,
  episodes = [],
  onSeasonSelected,
  ...list
}: EpisodeSectionProps) => (
  <>
    {seasons.length > 1 && selectedSeason && (
      <SeasonPickerPiccolo
        seasons={seasons}
        selectedSeason={selectedSeason}
        onSelected={onSeasonSelected}
        style={styles.picker}
      />
    )}
    {episodes.length > 0 && <EpisodeList {...list} episodes={episodes} />}
  </>
);
