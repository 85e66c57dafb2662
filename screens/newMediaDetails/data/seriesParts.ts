import {
  loadRecordedEpisodes,
  loadSeasonRecordings,
  mergeSeasons,
} from '@/components/mediadetails/loading/loaders';
import {promptExtra, type Extra} from '@/mw/bo-proxy/bo/extra';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {mw} from '@/mw/mw';

/** What is known of the series that an item is, or belongs to. */
export interface SeriesParts {
  series?: SeriesObject | undefined;
  seasons: readonly SeriesObject[];
  seasonRecordings: readonly RecordingObject[];
}

export const noSeriesParts: SeriesParts = {seasons: [], seasonRecordings: []};

export async function loadSeriesParts(
  id: string,
  known: SeriesObject | undefined,
  extra: Extra,
): Promise<SeriesParts> {
  const [series, seasons] = await Promise.all([
    known ?? mw.catalog.getSeriesById(id),
    mw.catalog.getSeriesSeasonsById(id),
  ]);
  const seasonRecordings = (await extra('season recordings', loadSeasonRecordings(series))) ?? [];
  const merged = mergeSeasons(seasons, seasonRecordings);
  // A series without seasons is its own one.
  return {series, seasons: merged.length > 0 ? merged : [series], seasonRecordings};
}

/** The catalogue's episodes, then those that live on only as recordings; the first short page is the last. */
export async function* getEpisodes(
  {series, seasonRecordings}: SeriesParts,
  pageSize: number,
): AsyncGenerator<MediaObject[], MediaObject[]> {
  if (!series) return [];
  const pages = mw.catalog.getSeriesEpisodesById(series.id, {pageSize});
  const listed = new Set<string>();
  for (;;) {
    const {value, done} = await pages.next();
    const page: MediaObject[] = value ?? [];
    for (const {id} of page) listed.add(id);
    if (!done) {
      yield page;
      continue;
    }
    const recorded = await promptExtra(
      'recorded episodes',
      Promise.all(seasonRecordings.map(loadRecordedEpisodes)),
    );
    const rest = [...page, ...(recorded ?? []).flat().filter(({id}) => !listed.has(id))];
    while (rest.length >= pageSize) yield rest.splice(0, pageSize);
    return rest;
  }
}
