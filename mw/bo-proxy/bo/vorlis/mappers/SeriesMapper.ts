/*
 * Reads series and seasons into SeriesObjects and picks titles out of them. fromJSON follows the
 * answer both ways: down into child series, which become the seasons, and up into the first
 * parent, which fills gaps. The helpers seasonsOf and titlesOfSeason also serve SeasonMapper.
 */
import {Metadata, SeriesType, TitleType} from '@/foundation/domain';
import {isJsonObject, toNumber, toObject, toOptionalNumber, toText} from '@/foundation/utils/json';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {entriesOf, firstOf} from '../language/answerHelpers';
import {firstOfEachSeries} from './firstOfEachSeries';
import {MetadataMapper} from './MetadataMapper';
import {PictureMapper} from './PictureMapper';
import {TitleMapper} from './TitleMapper';

/**
 * One shared instance answers for input that is no JSON object, so whoever receives it must not
 * change it.
 */
const emptySeries = new SeriesObject('', '', new Metadata(), SeriesType.Series);

export const seasonsOf = (series: unknown) => entriesOf(series, 'ChildSeriesCollection', 'Series');

/**
 * The season goes along to TitleMapper with each title, and unless the caller passes typeOf the
 * type is VOD.
 */
export const titlesOfSeason = (
  season: unknown,
  typeOf = (_title: unknown): TitleType => TitleType.VOD,
): TitleObject[] =>
  entriesOf(season, 'Titles', 'Title').map(json =>
    TitleMapper.fromJSON(json, typeOf(json), toObject(season), true),
  );

function fromJSON(json: unknown): SeriesObject {
  if (!isJsonObject(json)) return emptySeries;
  // A parent count above 0 makes it a season. A RelationOrdinal of 0 counts as missing and gives
  // way to Ordinal.
  const series = new SeriesObject(
    toText(json['id']),
    toText(json['Name']),
    MetadataMapper.fromJSON(json),
    toNumber(json['ParentSeriesCount']) > 0 ? SeriesType.Season : SeriesType.Series,
    toNumber(json['RelationOrdinal']) || toOptionalNumber(json['Ordinal']),
  );
  series.pictures = PictureMapper.picturesOf(json);
  series.seasons = seasonsOf(json).map(fromJSON);
  series.isAdult = !!json['IsAdult'];

  const parentJson = firstOf(json, 'ParentSeriesCollection', 'Series');
  // Own values win over those of the parent: pictures are taken over only if there are none,
  // ratings only if the answer has no IsAdult, and the number only if it is unset. The recursion
  // lets a grandparent fill in as well.
  if (parentJson) {
    const parent = fromJSON(parentJson);
    series.parentSeriesId = parent.id;
    if (!series.pictures.length) series.pictures = parent.pictures;
    if (json['IsAdult'] === undefined) series.pcRatings = parent.pcRatings;
    series.seasonNumber ??= parent.seasonNumber;
  }
  return series;
}

export const SeriesMapper = {
  fromJSON,

  getTitlesFromJSON: (series: unknown): TitleObject[] =>
    seasonsOf(series).flatMap(season => titlesOfSeason(season)),

  extractViewedSeriesTitlesMap: (answer: unknown, limit: number): Map<string, TitleObject> =>
    firstOfEachSeries(
      TitleMapper.toTitles(entriesOf(answer, 'Titles', 'Title')),
      limit,
      ({episode}) => episode,
    ),

  /** The one behind the last episode that was watched to its end. */
  findLastNotViewedCompletelyEpisode(episodes: readonly TitleObject[]): TitleObject | undefined {
    // Looks for the last watched episode, not the first gap: with episodes 1, 2 and 4 of four
    // watched the result is undefined, since nothing follows the fourth.
    const lastViewed = episodes.map(({isViewedCompletely}) => isViewedCompletely).lastIndexOf(true);
    return lastViewed < 0 ? undefined : episodes[lastViewed + 1];
  },
};
