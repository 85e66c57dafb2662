/*
 * Fills a `Metadata` object with the descriptive fields of a title's JSON. Most fields are copied
 * as text; people need more care, as they come either as structured names or as plain texts, and
 * `creditsOf` picks the form.
 */
import {Credits, Genre, Metadata} from '@/foundation/domain';
import {toInteger, toNumber, toObject, toText, type JsonObject} from '@/foundation/utils/json';
import {entriesOf, hasList, listOf, textOf} from '../language/answerHelpers';

const mapGenres = (genres: readonly unknown[]): Genre[] =>
  genres.map(genre => new Genre(toText(toObject(genre)['type']), textOf(genre)));

/**
 * A person is dropped only if both names are empty; one of them is enough.
 */
const mapCreditsFromCharacters = (people: readonly JsonObject[]): Credits[] =>
  people
    .map(({givenName, familyName}) => new Credits(toText(givenName), toText(familyName)))
    .filter(({firstName, lastName}) => firstName || lastName);

/** Each reads "Doe, John". */
const extractCreditsFromNames = (names: readonly unknown[]): Credits[] =>
  names
    .map(textOf)
    .filter(Boolean)
    .map(name => {
      // "Doe, John" gives the last name `Doe` and the first name `John`. A name without a comma
      // becomes the last name alone, and anything after a second comma is ignored.
      const [lastName = '', firstName = ''] = name.split(/\s*,\s*/);
      return new Credits(firstName, lastName);
    });

type Path = [container: string, item: string];

/**
 * The structured list wins whenever it is there; the two forms are never mixed.
 */
const creditsOf = (json: JsonObject, structured: Path, plain: Path): Credits[] =>
  hasList(json, ...structured)
    ? mapCreditsFromCharacters(listOf(json, ...structured))
    : extractCreditsFromNames(entriesOf(json, ...plain));

export const MetadataMapper = {
  fromJSON(json: JsonObject): Metadata {
    const metadata = new Metadata();
    metadata.shortSynopsis = toText(json['ShortSynopsis']);
    metadata.mediumSynopsis = toText(json['MediumSynopsis']);
    metadata.longSynopsis = toText(json['LongSynopsis']);
    metadata.genres = mapGenres(entriesOf(json, 'Genres', 'Genre'));
    metadata.actors = creditsOf(json, ['ActorsCharacters', 'Actor'], ['Actors', 'Actor']);
    metadata.directors = creditsOf(json, ['DirectorNames', 'DirectorName'], ['Directors', 'Director']);
    // -1 marks a year that could not be read.
    metadata.productionYear = toNumber(toInteger(json['ProductionDate']), -1);
    metadata.productionLocation = entriesOf(json, 'ProductionLocations', 'ProductionLocation')
      .map(textOf)
      .join(', ');
    metadata.sportsInfo = toText(json['EpisodeName']);
    return metadata;
  },
};
