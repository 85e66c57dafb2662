/*
 * Reads the child series of a series answer as seasons or as plain ids, and the entries of one
 * season as titles or episodes. The reading itself is left to SeriesMapper and TitleMapper.
 */
import {toObject, toText} from '@/foundation/utils/json';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {seasonsOf, SeriesMapper, titlesOfSeason} from './SeriesMapper';
import {TitleMapper} from './TitleMapper';

export const SeasonMapper = {
  fromSeries: (series: unknown): SeriesObject[] => seasonsOf(series).map(SeriesMapper.fromJSON),

  // Seasons without an id are dropped, so the result can be shorter than that of fromSeries.
  getSeasonsIdsFromJson: (series: unknown): string[] =>
    seasonsOf(series)
      .map(season => toText(toObject(season)['id']))
      .filter(Boolean),

  // Each title is typed as VOD here, whereas getEpisodesFromJson types a title by whether it has
  // events.
  getTitlesFromJSON: (season: unknown): TitleObject[] => titlesOfSeason(season),

  /** The showings of an episode stand in its place. */
  getEpisodesFromJson: (season: unknown): (EventObject | TitleObject)[] =>
    titlesOfSeason(season, TitleMapper.typeOf).flatMap<EventObject | TitleObject>(title =>
      title.events.length ? title.events : title,
    ),
};
