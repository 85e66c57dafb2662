/*
 * Builds the request records for searching channels, guide events, video on demand and recordings.
 * Most builders pass the phrase through getTypeOfSearch, which chooses between phrase search and a
 * word pattern, and spread the result into a query on a root relation. The alternative search for
 * recordings instead turns the phrase into a filter on nested titles. Configuration, lineup,
 * profile and clock are read while a record is built, so build it just before it is sent.
 */
import {AvailabilityInTime, type SearchEpgFilter} from '@/foundation/domain';
import type {SearchRequest} from '@/mw/bo-proxy/bo/BOAdapter';
import {BODependantFeatures} from '@/mw/bo-proxy/bo/BODependantFeatures';
import {mw} from '@/mw/mw';
import {and, group, or} from '../language/clauses';
import {Filters} from '../language/Filters';
import type {QueryDescription, RequestRecord} from '../language/QueryDescription';
import {queryProps} from '../language/queryProps';
import {queryUtils} from '../language/queryUtils';
import {Props, Relations} from '../language/vocabulary';
import {channelsFilter, policiesSubQuery} from './channelQueries';
import {customerIdentity, profileIdentity} from './identities';
import {
  availableThisHour,
  currentHour,
  getAdultFilters,
  getTstvContentOption,
  joinProps,
  lineup,
  prepareSortParameter,
  seriesChain,
  titlesFilter,
  TitlesFilterMode,
} from './sharedQueries';

/**
 * Each builder stands for one source, so the sources play no part here. A full SearchRequest can
 * still be passed.
 */
type Search = Omit<SearchRequest, 'sources'>;

const names = ['Name', 'OriginalName'];

/**
 * From the field names in a request to the properties searched on the server. The keys also serve
 * as the default list of fields, so an entry added here widens every search that names no fields.
 */
const searchFields = new Map([
  ['title', names],
  ['castAndCrew', ['Directors', 'Actors', 'Characters', 'ActorsCharacters']],
  ['description', ['ShortSynopsis', 'MediumSynopsis', 'LongSynopsis']],
]);

/**
 * Recordings filtered by phrase use fewer properties: description falls back to the names, and
 * castAndCrew leaves out the characters.
 */
const pvrFilterFields = new Map([
  ['title', names],
  ['castAndCrew', ['Directors', 'Actors']],
  ['description', names],
]);

/**
 * Keeps one inner list for each field, in the order given. An unknown field gives an empty list,
 * which disappears when the caller flattens the result.
 */
export const mapSearchFields = (fields: readonly string[]): string[][] =>
  fields.map(field => searchFields.get(field) ?? []);

export const mapPvrFilterFields = (fields: readonly string[]): string[][] =>
  fields.map(field => pvrFilterFields.get(field) ?? []);

/** Without the characters that mean something to the server. */
const wordsOf = (phrase: string): string[] => phrase.split(/[\s&+\-|!(){}[\]^"'~*?:\\/]+/).filter(Boolean);

/**
 * Missing fields mean all of them, which gives 2 + 4 + 3 = 9 properties. An empty array is not
 * missing and gives none.
 */
const propertiesOf = ({fields = [...searchFields.keys()]}: Search) => mapSearchFields(fields).flat();

/**
 * Only a missing limit takes the configured one; 0 is kept as 0.
 */
const limitOf = ({limit}: Search) => limit ?? mw.configuration.searchAsYouTypeResultsLimit;

/**
 * The star follows the last word alone, so a word still being typed matches by its beginning.
 * "star wars" on Name and OriginalName becomes "Name:(star AND wars*) OR OriginalName:(star AND
 * wars*)". All words must therefore be found in the same property.
 */
export function prepareSearchProperty(search: Search, properties = propertiesOf(search)): string {
  const pattern = `${wordsOf(search.phrase).join(' AND ')}*`;
  return properties.map(property => `${property}:(${pattern})`).join(' OR ');
}

/**
 * Here the properties share one list and the phrase goes in whole, not split into words:
 * "(Name,OriginalName):star wars".
 */
export const preparePhraseSearchProperty = (search: Search, properties = propertiesOf(search)): string =>
  `(${properties.join(',')}):${search.phrase}`;

/**
 * Makes a filter clause instead of a search: for each property a group in which every word has its
 * own clause, with the groups as alternatives. "star wars" by title pairs Name with both words, or
 * OriginalName with both. Without fields only the title counts, unlike in propertiesOf.
 */
export function preparePvrFilterProperty(
  {phrase, fields = ['title']}: Search,
  properties = mapPvrFilterFields(fields).flat(),
): string {
  // The split also removes parentheses and ^, which the clauses below are built from; left in a
  // word they would change the structure of the filter.
  const words = wordsOf(phrase);
  return or(...properties.map(property => group(and(...words.map(word => `(${property}^${word})`)))));
}

/**
 * The two forms use different keys of the query, so callers spread the result and need not know
 * which was chosen. Undefined properties reach the default of the chosen function.
 */
export const getTypeOfSearch = (search: Search, properties?: string[]): QueryDescription =>
  mw.configuration.isFeatureBOSupported(BODependantFeatures.PhraseSearch)
    ? {phrasesearch: preparePhraseSearchProperty(search, properties)}
    : {search: prepareSearchProperty(search, properties)};

/**
 * Functions and not ready texts, because the clause for all depends on the hour and would go stale
 * if it were made once at load.
 */
const timeFilters: Record<AvailabilityInTime, () => string> = {
  [AvailabilityInTime.past]: () => and(Filters.pastEvents, Filters.hasTstvContents),
  [AvailabilityInTime.current]: () => Filters.currentEvents,
  [AvailabilityInTime.future]: () => Filters.futureEvents,
  // At 14:20 the dividing line is 14:00: events from before it must have TSTV contents, later ones
  // need nothing more. The outer group holds the two alternatives together when
  // prepareEpgSearchFilter joins them to the channel clause.
  [AvailabilityInTime.all]: () => {
    const replayable = and(Filters.availableBefore(currentHour(), 'event', true), Filters.hasTstvContents);
    return group(or(group(replayable), Filters.availableAfter(currentHour())));
  },
};

export const prepareEpgSearchFilter = (
  channelIds: readonly string[],
  {availabilityInTime}: SearchEpgFilter,
): string => and(Filters.channelIdsFilter(channelIds), timeFilters[availabilityInTime]());

/**
 * Searches the channel's own list of properties, so the fields of the request have no effect, and
 * no limit is sent. Without a requested sorting the channels come by their logical number.
 */
export function searchChannelsQuery(search: Search): RequestRecord {
  const {Channel, Product} = queryProps.props;
  return queryUtils.createRootRelationQuery({
    relationName: Relations.Channels,
    identity: customerIdentity(),
    query: {
      props: Channel.channel,
      sort: prepareSortParameter(search.channelSorting) ?? Props.LogicalChannelNumber,
      ...getTypeOfSearch(search, Channel.search.split(',')),
      filter: channelsFilter(false),
      Products: {props: Product.minimal, filter: Filters.isEntitled},
      Policies: policiesSubQuery(),
    },
  });
}

/**
 * Searches titles, not events. The availability narrows only the nested events, while the filter
 * on the titles asks just that they have events.
 */
export function searchEpgQuery(search: Search, availability: SearchEpgFilter): RequestRecord {
  const {Event, Series, Title} = queryProps.props;
  const channelIds = lineup();
  // One event for each title, the first by start among those that pass the filter.
  const Events = {
    props: joinProps(Event.search, Event.tstv),
    filter: prepareEpgSearchFilter(channelIds, availability),
    limit: 1,
    sort: Props.AvailabilityStart,
    TstvContents: getTstvContentOption([], true),
  };
  // With an empty lineup the Events part is left out altogether, since spreading false adds no
  // key.
  return queryUtils.createRootRelationQuery({
    relationName: Relations.Titles,
    query: {
      props: Title.basic,
      ...getTypeOfSearch(search),
      filter: and(group(Filters.hasEvents), ...getAdultFilters()),
      limit: limitOf(search),
      ...(channelIds.length > 0 && {Events}),
      ...seriesChain(Series.seriesCollection, Series.search),
    },
  });
}

/**
 * The conditions on Contents repeat at content level what the title filter cannot express:
 * viewable, not a recording, available through this hour and with products.
 */
export function searchVodQuery(search: Search): RequestRecord {
  const {Content, Series, Title} = queryProps.props;
  return queryUtils.createRootRelationQuery({
    relationName: Relations.Titles,
    query: {
      props: Title.basic,
      sort: prepareSortParameter(search.vodSorting),
      ...getTypeOfSearch(search),
      filter: and(group(titlesFilter(undefined, TitlesFilterMode.noEventCount)), ...getAdultFilters()),
      limit: limitOf(search),
      Contents: {
        props: Content.search,
        filter: and(
          Filters.isViewable,
          Filters.isNotRecording,
          availableThisHour('content'),
          Filters.hasProducts,
        ),
        Products: {filter: Filters.isAvailable},
      },
      ...seriesChain(Series.seriesCollection, Series.search),
    },
  });
}

/**
 * Starts from the recorded titles of the current profile, so the limit counts titles and not the
 * recordings nested in them.
 */
export function searchPvrQuery(search: Search): RequestRecord {
  const {Content, Recording, Series, Title} = queryProps.props;
  return queryUtils.createRootRelationQuery({
    relationName: Relations.RecordedTitles,
    identity: profileIdentity(),
    query: {
      ...getTypeOfSearch(search),
      filter: and(Filters.hasRecordings, ...getAdultFilters()),
      limit: limitOf(search),
      Recordings: {
        props: Recording.basic,
        filter: Filters.hasContents,
        sort: Props.AvailabilityStart,
        Channels: {},
        Contents: {props: Content.entitlements, filter: Filters.isViewable},
      },
      Titles: {props: Title.basic, ...seriesChain(Series.search, Series.search)},
    },
  });
}

/** For servers that cannot search recorded titles: the phrase filters the titles of all single recordings. */
export function searchPvrAlternativeQuery(search: Search): RequestRecord {
  const {Event, Recording, Series, Title} = queryProps.props;
  // Must not be empty, or the phrase would restrict nothing; searchRecordings checks this before
  // it asks for the query. The limit below counts recordings, not titles.
  const matches = preparePvrFilterProperty(search);
  const adultFilters = getAdultFilters();
  return queryUtils.createRootRelationQuery({
    relationName: Relations.Recordings,
    identity: profileIdentity(),
    query: {
      props: Recording.basic,
      filter: and(Filters.hasTitles, Filters.isSingle),
      limit: limitOf(search),
      Titles: {
        props: Title.basic,
        // Without parentheses the adult clause would bind to the last alternative alone.
        filter: adultFilters.length ? and(group(matches), ...adultFilters) : matches,
        ...seriesChain(Series.search, Series.search),
      },
      Events: {props: Event.search},
    },
  });
}
