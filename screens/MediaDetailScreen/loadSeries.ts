import {
  loadRecommendedEpisode,
  loadRecordedEpisodes,
  loadSeasonRecordings,
  mergeSeasons,
  withoutRepeats,
} from '@/components/mediadetails/loading/loaders';
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {isEvent} from '@/foundation/domain';
import {defaultPageSize} from '@/foundation/ui/constants';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {mw} from '@/mw/mw';

const TAG = 'MediaDetailsScreen';

/** A season with its episodes, and the one of them that the details describe. */
export interface SeasonView {
  selectedSeason: SeriesObject;
  episodes: readonly MediaObject[];
  loadedEpisode: MediaObject | undefined;
}

export interface SeriesView extends SeasonView {
  seasonRecordings: readonly RecordingObject[];
}

/** A title from a list has no entitlement, products or bookmark. */
export const loadEpisode = async (episode: MediaObject): Promise<MediaObject> =>
  isEvent(episode) ? episode : mw.catalog.getEpisodeById(episode.id);

async function getEpisodes(season: SeriesObject, seasonRecordings: readonly RecordingObject[]) {
  const recording = seasonRecordings.find(({series}) => series?.id === season.id);
  const [listed, recorded] = await Promise.all([
    fetchWholeGeneratorContent<MediaObject>(
      mw.catalog.getSeasonEpisodesById(season.id, {pageSize: defaultPageSize, includeTvEvents: true}),
    ),
    recording ? loadRecordedEpisodes(recording) : [],
  ]);
  return withoutRepeats([...listed, ...recorded]);
}

/** On the wanted episode where the season has it, else on the first. */
async function openSeason(
  selectedSeason: SeriesObject,
  episodes: readonly MediaObject[],
  wantedEpisodeId: string | undefined,
): Promise<SeasonView> {
  const episode = episodes.find(({id}) => id === wantedEpisodeId) ?? episodes[0];
  return {selectedSeason, episodes, loadedEpisode: episode && (await loadEpisode(episode))};
}

export const loadSeason = async (
  season: SeriesObject,
  seasonRecordings: readonly RecordingObject[],
  wantedEpisodeId?: string,
): Promise<SeasonView> => openSeason(season, await getEpisodes(season, seasonRecordings), wantedEpisodeId);

/** Where a series is to open. */
interface SeriesPlace {
  seasonId?: string | undefined;
  episodeId?: string | undefined;
}

async function findPlace(series: SeriesObject, {seasonId, episodeId}: SeriesPlace) {
  const {seasons} = series;
  const findSeason = (id: string | undefined) => seasons.find(season => season.id === id);
  const season = seasons.length > 1 ? findSeason(seasonId) : (seasons[0] ?? series);
  if (season) return {season, episodeId};
  const recommended = await loadRecommendedEpisode(series);
  const itsSeason = findSeason(recommended?.episode?.seasonId);
  return {season: itsSeason ?? seasons[0] ?? series, episodeId: itsSeason && recommended?.id};
}

/** Without episodes that can be read the series is still shown: `view` is then absent. */
export async function loadSeries(id: string, wanted: SeriesPlace) {
  const [series, seasons] = await Promise.all([
    mw.catalog.getSeriesById(id),
    mw.catalog.getSeriesSeasonsById(id),
  ]);
  const seasonRecordings = await loadSeasonRecordings(series);
  series.seasons = mergeSeasons(seasons, seasonRecordings);
  const {season, episodeId} = await findPlace(series, wanted);
  const episodes = await getEpisodes(season, seasonRecordings).catch((error: unknown) => {
    Log.error(TAG, `Failed to load the episodes of season ${season.id}`, error);
    return undefined;
  });
  const view = episodes && (await openSeason(season, episodes, episodeId));
  return {series, season, seasonRecordings, view};
}
