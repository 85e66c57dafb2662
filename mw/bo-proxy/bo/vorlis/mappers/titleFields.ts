/*
 * Reads a title's own fields into a new TitleObject, leaving contents, trailers and events to the
 * caller. Episode details come from the season and its parent series, pictures, ratings and
 * metadata from their mappers. Personal values take precedence over general ones.
 */
import type {TitleType} from '@/foundation/domain';
import {toDate, toNumber, toText, type JsonObject} from '@/foundation/utils/json';
import {TitleObject, type EpisodeInfo} from '@/mw/model/media/TitleObject';
import {firstOf, isExcludedFromContinueWatching} from '../language/answerHelpers';
import {MetadataMapper} from './MetadataMapper';
import {PictureMapper} from './PictureMapper';
import {PreviewMapper} from './PreviewMapper';
import {RatingsMapper} from './RatingsMapper';

/**
 * Takes the first value that converts to something other than zero, and -1 when there is none.
 * With 0, 7 and 3 the answer is 7, so a zero ordinal counts as not given.
 */
const firstNumber = (...values: unknown[]): number =>
  values.map(value => toNumber(value)).find(Boolean) ?? -1;

function episodeOf(json: JsonObject, season: JsonObject | undefined): EpisodeInfo | undefined {
  // Both a season and its parent series are needed; a title that lacks either is no episode and
  // gets undefined.
  const series = firstOf(season, 'ParentSeriesCollection', 'Series');
  if (!season || !series) return undefined;
  // The title's original number goes first, then its place in the season. An unknown number is -1,
  // which never marks the first episode.
  const number = firstNumber(json['OriginalEpisodeNumber'], season['RelationOrdinal'], json['Ordinal']);
  return {
    seriesId: toText(series['id']),
    seriesName: toText(series['Name']),
    seasonId: toText(season['id']),
    seasonName: toText(season['Name']),
    title: toText(json['EpisodeName']),
    number,
    seasonNumber: firstNumber(json['OriginalSeasonNumber'], series['RelationOrdinal'], season['Ordinal']),
    firstEpisodeOfSeason: number === 1,
  };
}

/** The title without its contents, trailers and events. */
export function titleFields(json: JsonObject, type: TitleType, season?: JsonObject): TitleObject {
  const ownSeason = firstOf(json, 'SeriesCollection', 'Series');
  const title = new TitleObject(
    toText(json['id']),
    toText(json['Name']),
    type,
    MetadataMapper.fromJSON(json),
    episodeOf(json, season ?? ownSeason),
  );
  const pictures = PictureMapper.picturesOf(json);
  // The season's pictures stand in only when the title has none of its own.
  title.pictures = pictures.length ? pictures : PictureMapper.picturesOf(ownSeason);
  const bookmark = json['PersonalBookmark'] ?? json['Bookmark'];
  title.bookmark = toNumber(bookmark);
  // Some lists come without.
  if (bookmark !== undefined) title.readBookmark = title.bookmark;
  // A personal false beats a general true, because ?? passes over only null and undefined.
  title.isViewedCompletely = !!(json['IsPersonallyViewedCompletely'] ?? json['IsViewedCompletely']);
  title.pcRatings = RatingsMapper.fromJSON(json['Ratings']);
  title.isTrailer = !!json['IsPreview'];
  title.previews = PreviewMapper.previewsFromJSON(json);
  title.isAdult = !!json['IsAdult'];
  title.lastViewDate = toDate(json['LastViewDate']);
  title.excludedFromContinueWatching = isExcludedFromContinueWatching(json);
  return title;
}
