import {
  loadRecordedEpisodes,
  loadSeasonRecordings,
  mergeSeasons,
  withoutRepeats,
} from '@/components/mediadetails/loading/loaders';
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {isEvent} from '@/foundation/domain';
import {defaultPageSize} from '@/foundation/ui/constants';
import {promptExtra, type Extra} from '@/mw/bo-proxy/bo/extra';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {mw} from '@/mw/mw';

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
export const loadEpisode = async (episode: MediaObject, extra: Extra): Promise<MediaObject> =>
  isEvent(episode) ? episode : mw.catalog.getEpisodeById(episode.id, extra);

async function getEpisodes(season: SeriesObject, seasonRecordings: readonly RecordingObject[]) {
  const recording = seasonRecordings.find(({series}) => series?.id === season.id);
  const [listed, recorded] = await Promise.all([
    fetchWholeGeneratorContent<MediaObject>(
      mw.catalog.getSeasonEpisodesById(season.id, {pageSize: defaultPageSize, includeTvEvents: true}),
    ),
    recording && promptExtra('recorded episodes', loadRecordedEpisodes(recording)),
  ]);
  return withoutRepeats([...listed, ...(recorded ?? [])]);
}

/** The viewer waits for what he has chosen; an episode that is gone keeps him from nothing. */
const unlessRefused: Extra = (_what, loading) =>
  loading.catch((error: unknown): undefined => {
    if (isPassingError(error)) throw error;
  });

/** On the wanted episode where the season has it, else on the first. `extra` is for its price. */
async function openSeason(
  selectedSeason: SeriesObject,
  episodes: readonly MediaObject[],
  wantedEpisodeId: string | undefined,
  extra: Extra,
  takeEpisode: Extra,
): Promise<SeasonView> {
  const episode = episodes.find(({id}) => id === wantedEpisodeId) ?? episodes[0];
  const loadedEpisode = episode && (await takeEpisode('episode', loadEpisode(episode, extra), episode.id));
  return {selectedSeason, episodes, loadedEpisode};
}

/** For a viewer who has chosen it. */
export async function loadSeason(
  season: SeriesObject,
  seasonRecordings: readonly RecordingObject[],
  wantedEpisodeId: string | undefined,
  extra: Extra,
): Promise<SeasonView> {
  const episodes = await getEpisodes(season, seasonRecordings);
  return openSeason(season, episodes, wantedEpisodeId, extra, unlessRefused);
}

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
  const recommended = await promptExtra('recommended episode', mw.catalog.getRecommendedEpisode(series));
  const itsSeason = findSeason(recommended?.episode?.seasonId);
  return {season: itsSeason ?? seasons[0] ?? series, episodeId: itsSeason && recommended?.id};
}

/** Without episodes that can be read the series is still shown: `view` is then absent. */
export async function loadSeries(id: string, wanted: SeriesPlace, extra: Extra) {
  const [series, seasons] = await Promise.all([
    mw.catalog.getSeriesById(id),
    mw.catalog.getSeriesSeasonsById(id),
  ]);
  const seasonRecordings = (await extra('season recordings', loadSeasonRecordings(series))) ?? [];
  series.seasons = mergeSeasons(seasons, seasonRecordings);
  const {season, episodeId} = await findPlace(series, wanted);
  // One after another: who waits for both at once would give up before what he waits for does.
  const episodes = await extra('episodes', getEpisodes(season, seasonRecordings), season.id);
  const view = episodes && (await openSeason(season, episodes, episodeId, extra, extra));
  return {series, season, seasonRecordings, view};
}
