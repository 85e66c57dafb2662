/*
 * Turns search and recording answers into media objects. An answer first becomes hits, each
 * pairing a title's JSON with its media, so that the series can still be read once the media are
 * mapped. Plain results flatten those media, while grouped ones pass through groupEpisodes, which
 * may put a series in their place.
 */
import {TitleType} from '@/foundation/domain';
import {toText, type JsonObject} from '@/foundation/utils/json';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {firstOf, listOf} from '../language/answerHelpers';
import {EventMapper} from '../mappers/EventMapper';
import {SeriesMapper} from '../mappers/SeriesMapper';
import {TitleMapper} from '../mappers/TitleMapper';

/** A title that was found, and the media that stand for it. */
type Hit = [title: JsonObject, media: MediaObject[]];

const titlesOf = (container: unknown) => listOf(container, 'Titles', 'Title');

const hitsOf = (answer: unknown, type: TitleType): Hit[] =>
  titlesOf(answer).map(json => {
    const title = TitleMapper.fromJSON(json, type, undefined, true);
    // A guide title stands for its events, so it may yield several media or none.
    return [json, type === TitleType.EPG ? title.events : [title]];
  });

function seriesOf(title: JsonObject): JsonObject | undefined {
  // Seasons with the same parent series meet under that parent's id. Without a parent the season
  // itself is the key, and a title without a season stays ungrouped.
  const season = firstOf(title, 'SeriesCollection', 'Series');
  return firstOf(season, 'ParentSeriesCollection', 'Series') ?? season;
}

/** Several episodes of a series give way to the series, at the place of the first. */
function groupEpisodes(hits: readonly Hit[]): MediaObject[] {
  const places: {series: JsonObject | undefined; media: MediaObject[]}[] = [];
  const bySeries = new Map<string, MediaObject[]>();
  for (const [title, found] of hits) {
    if (!found.length) continue;
    const series = seriesOf(title);
    const episodes = series && bySeries.get(toText(series['id']));
    if (episodes) {
      episodes.push(...found);
    } else {
      // One array is shared by the place and the map, so episodes pushed later through the map
      // lengthen this place. Copying keeps those pushes out of the hit's own list.
      const media = [...found];
      places.push({series, media});
      if (series) bySeries.set(toText(series['id']), media);
    }
  }
  // Hits A1, B, A2 come out as series A, then B. Media are counted, not titles, so a single title
  // with two events also becomes its series.
  return places.flatMap(({series, media}) =>
    series && media.length > 1 ? SeriesMapper.fromJSON(series) : media,
  );
}

const mediaFromJson = (answer: unknown, type: TitleType): MediaObject[] =>
  hitsOf(answer, type).flatMap(([, media]) => media);

const groupedEpisodesFromJson = (answer: unknown, type: TitleType): MediaObject[] =>
  groupEpisodes(hitsOf(answer, type));

const recordedHits = (container: JsonObject, recordings: readonly JsonObject[]): Hit[] =>
  titlesOf(container).map(title => [
    title,
    recordings.map(recording => EventMapper.fromRecordingsJSON({...recording, Titles: container['Titles']})),
  ]);

export const SearchMapper = {
  mediaFromJson,
  groupedEpisodesFromJson,

  titlesFromJSON: (answer: unknown) => groupedEpisodesFromJson(answer, TitleType.VOD),

  eventsFromJSON: (answer: unknown, grouped = false) =>
    (grouped ? groupedEpisodesFromJson : mediaFromJson)(answer, TitleType.EPG),

  eventsFromRecordingsJSON: (answer: unknown) =>
    groupEpisodes(
      listOf(answer, 'Recordings', 'Recording').flatMap(recording => recordedHits(recording, [recording])),
    ),

  eventsFromRecordedTitlesJSON: (answer: unknown) =>
    groupEpisodes(
      listOf(answer, 'RecordedTitles', 'RecordedTitle').flatMap(title =>
        recordedHits(title, listOf(title, 'Recordings', 'Recording')),
      ),
    ),
};
