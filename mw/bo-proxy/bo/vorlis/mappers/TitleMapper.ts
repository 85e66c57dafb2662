/*
 * Reads titles and decides whether each counts as a programme or as VOD, which depends on its
 * having events. Titles can be returned as they are, replaced by one of their events, or grouped
 * into recommendations under the name or genre of a watched title.
 */
import {TitleType} from '@/foundation/domain';
import {toList, toText, type JsonObject} from '@/foundation/utils/json';
import type {WatchedRecommendations} from '@/mw/bo-proxy/bo/BOAdapter';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {entriesOf, hasList, textOf} from '../language/answerHelpers';
import {Relations} from '../language/vocabulary';
import {fromTitle} from './eventFields';
import {toTitle} from './nestedMedia';

const toTitles = (list: readonly unknown[]): TitleObject[] => list.map(json => toTitle(json, TitleType.VOD));

/** A title that has showings is a programme. */
const typeOf = (json: unknown): TitleType =>
  hasList(json, 'Events', 'Event') ? TitleType.EPG : TitleType.VOD;

/**
 * The length check is needed because fromTitle throws for a title without events.
 */
function eventOrTitleFromJson(json: unknown): EventObject | TitleObject {
  const title = toTitle(json, typeOf(json));
  return title.events.length ? fromTitle(title) : title;
}

export const TitleMapper = {
  fromJSON: toTitle,
  toTitles,
  typeOf,
  eventOrTitleFromJson,
  // In contrast to toTitles, the type is worked out for each entry.
  eventsOrTitlesFromJsonArray: (titles: unknown) => toList(titles).map(eventOrTitleFromJson),

  toMoreLikeThisRecommendations: (watched: readonly JsonObject[]): WatchedRecommendations[] =>
    watched.map(json => ({
      name: toText(json['Name']),
      titles: toTitles(entriesOf(json, Relations.RecommendedTitlesByMlt, 'Title')),
    })),

  // The last genre listed names the group, whereas the recommendations above carry the name of the
  // watched title.
  toGenreRecommendations: (watched: readonly JsonObject[]): WatchedRecommendations[] =>
    watched.map(json => ({
      name: textOf(entriesOf(json, 'Genres', 'Genre').at(-1)),
      titles: toTitles(entriesOf(json, Relations.RecommendedTitlesByGenre, 'Title')),
    })),
};
