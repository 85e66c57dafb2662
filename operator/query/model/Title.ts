/*
 * Describes films, episodes and trailers, each either on demand or as shown in the guide. The
 * isBroadcast flag decides between the two: one side has contents and previews, the other has
 * events from the index of showings. Search properties are kept apart so that recorded titles can
 * use them too, and recommendations come from films that share a genre.
 */
import {ownedOrders} from '../../accounts/entitlement.ts';
import type {Asset} from '../../catalogue/Asset.ts';
import {allFilms} from '../../catalogue/catalogue.ts';
import type {Viewer} from '../door.ts';
import {aliases, present, to, type Definition, type Props, type Title as Item} from './Definition.ts';
import {showingsByWork} from './lineup.ts';
import {viewing, watchListActions} from './viewing.ts';
import {genresOf, onDemand, seasonOf, seriesOf, titleById, titleId, workProps} from './works.ts';

/**
 * A rating that is not listed here counts as age 0 in Ratings.
 */
const minimumAges: Record<string, number> = {
  PG: 7,
  'PG-13': 13,
  R: 17,
  'NC-17': 18,
  'TV-Y7': 7,
  'TV-Y7-FV': 7,
  'TV-PG': 10,
  'TV-14': 14,
  'TV-MA': 18,
};

const people = (names: string[] = []) =>
  names.map(name => {
    // Only the first word is the given name: "A B C" gives A and "B C", and the Value "B C, A".
    const [givenName = '', ...rest] = name.split(' ');
    const familyName = rest.join(' ');
    return {givenName, familyName, Value: `${familyName}, ${givenName}`};
  });

/**
 * Both a title on demand and a work missing from the guide's index end up with an empty list.
 */
const eventsOf = ({asset, isBroadcast}: Item, viewer: Viewer) =>
  (isBroadcast && showingsByWork(viewer).get(asset.uid)) || [];

/**
 * Genres are the keys of an object, hence the in operator. The title itself is left out by
 * identity, not by uid, and only films are ever offered, also to an episode.
 */
const filmsOfGenre = (asset: Asset, genre = '') =>
  allFilms()
    .filter(other => other !== asset && genre in genresOf(other))
    .map(onDemand);

/**
 * Goes by the first genre, whereas RecommendedTitlesByGenre goes by the last; for a title with a
 * single genre both rows are the same.
 */
const similar = ({asset}: Item) => filmsOfGenre(asset, Object.keys(genresOf(asset))[0]);

/**
 * Without a known duration the title counts as endless for viewing, while DurationInSeconds stays
 * undefined.
 */
const viewed = viewing(titleId, ({asset}: Item) => asset.duration ?? Infinity);

/** What a search may look into. An episode is also found by the name of its series. */
export const searchedProps: Props<Item> = {
  ...workProps,
  // Climbs from the episode to its season and on to the series; a title without a season gets
  // undefined.
  OriginalName: ({asset}) => seriesOf(seasonOf(asset))?.title,
  // A search gets plain strings here, while ActorsCharacters and DirectorNames keep the name in
  // its parts.
  Actors: ({asset}) => ({Actor: people(asset.actors).map(({Value}) => Value)}),
  Directors: ({asset}) => ({Director: people(asset.directors).map(({Value}) => Value)}),
  ActorsCharacters: ({asset}) => ({Actor: people(asset.actors)}),
  // Has no value, but the key keeps the name known: canonicalName refuses names that are not among
  // the props or relations.
  Characters: () => undefined,
};

/**
 * Where spread objects share a name, the later one wins, so the order of the spreads and of the
 * entries after them matters.
 */
export const Title: Definition<Item> = {
  id: titleId,
  byId: titleById,
  props: {
    ...searchedProps,
    ...viewed.props,
    Aliases: title => aliases(titleId(title)),
    DirectorNames: ({asset}) => ({DirectorName: people(asset.directors)}),
    Ratings: ({asset}) => ({
      Rating: (asset.parentalRatings ?? []).map(({mediaAuthority, rating}) => ({
        authority: mediaAuthority,
        value: rating,
        inferredMinimumAge: minimumAges[rating] ?? 0,
      })),
    }),
    DurationInSeconds: ({asset}) => asset.duration,
    EpisodeName: ({asset}) => (asset.assetType === 'episode' ? asset.title : undefined),
    OriginalEpisodeNumber: ({asset}) => asset.number,
    OriginalSeasonNumber: ({asset}) => seasonOf(asset)?.number,
    IsPreview: ({asset}) => asset.assetType === 'trailer',
    IsFeature: ({asset}) => asset.assetType !== 'trailer',
    IsViewableOnCpe: () => true,
    // Agrees with the Contents relation, which gives one content on demand and none in the guide;
    // keep the two in step.
    ContentCount: ({isBroadcast}) => (isBroadcast ? 0 : 1),
    EventCount: (title, viewer) => eventsOf(title, viewer).length,
    SeriesCount: ({asset}) => (seasonOf(asset) ? 1 : 0),
    // Takes the first owned order for exactly this asset, and is undefined when there is none.
    EntitlementStart: ({asset}, {account, now}) =>
      ownedOrders(account, now).find(({assetUid}) => assetUid === asset.uid)?.availableFrom,
  },
  relations: {
    Contents: to('Content', ({asset, isBroadcast}) => (isBroadcast ? [] : [{id: asset.uid, asset}])),
    Events: to('Event', eventsOf),
    BestEvents: to('Event', (title, viewer) =>
      present(eventsOf(title, viewer).find(({end}) => end > viewer.now)),
    ),
    Previews: to('Title', ({asset, isBroadcast}) =>
      isBroadcast ? [] : (asset.relations?.trailer ?? []).map(onDemand),
    ),
    SeriesCollection: to('Series', ({asset}) =>
      present(seasonOf(asset)).map(season => ({asset: season, relationOrdinal: asset.number})),
    ),
    Recommendations: to('Title', similar),
    RecommendedTitlesByMlt: to('Title', similar),
    // The client names the row after the last genre.
    RecommendedTitlesByGenre: to('Title', ({asset}) =>
      filmsOfGenre(asset, Object.keys(genresOf(asset)).at(-1)),
    ),
  },
  actions: {...viewed.actions, ...watchListActions('', 'title', titleId)},
};
