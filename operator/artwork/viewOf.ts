/*
 * Chooses the still behind a film, series, episode or category, and how it is mirrored, cropped
 * and tinted. Fixed stills for leading titles come first, then scenes matched by words, then the
 * scenes of the genre. Within the resulting list, a film or series takes the entry for its place
 * among its genre, an episode falls back on its number, and a category takes a throw of the dice.
 * The dice are seeded with the title or uid, never with the moment or the caller.
 */
import type {Asset} from '../catalogue/Asset.ts';
import {allFilms, allSeries, once} from '../catalogue/catalogue.ts';
import {dice} from '../catalogue/dice.ts';
import {newest} from '../catalogue/filters.ts';
import type {Genre} from '../catalogue/genres.ts';
import type {SceneName} from './scenes.ts';
import type {View} from './stills.ts';

/** Nine, for grids of four columns: with eight each second row would begin anew. */
const ofGenres: Record<Genre, SceneName[]> = {
  drama: [
    'lake-dawn',
    'lake-mist',
    'peaks-dusk',
    'sea-dusk',
    'hills-mist',
    'skyline-dawn',
    'woods-gold',
    'sea-teal',
    'lake-gold',
  ],
  comedy: [
    'skyline-noon',
    'sea-noon',
    'hills-noon',
    'skyline-rose',
    'hills-gold',
    'lavender',
    'sea-rose',
    'canyon-noon',
    'dunes-noon',
  ],
  thriller: [
    'street-moon',
    'skyline-moon',
    'woods-moon',
    'sea-moon',
    'skyline-ember',
    'peaks-teal',
    'lake-moon',
    'street-teal',
    'peaks-moon',
  ],
  crime: [
    'street-teal',
    'skyline-teal',
    'woods-mist',
    'hills-mist',
    'street-moon',
    'skyline-dusk',
    'lake-gold',
    'sea-moon',
    'skyline-moon',
  ],
  documentary: [
    'peaks-noon',
    'peaks-ice',
    'earth',
    'woods-noon',
    'canyon-noon',
    'dunes-gold',
    'sea-noon',
    'lake-noon',
    'hills-noon',
  ],
  adventure: [
    'canyon',
    'dunes-gold',
    'lake-gold',
    'peaks-ice',
    'sea-teal',
    'canyon-noon',
    'woods-noon',
    'peaks-dusk',
    'dunes-noon',
  ],
  scifi: [
    'rings',
    'giant',
    'red-planet',
    'skyline-neon',
    'dunes-neon',
    'earth-near',
    'street-neon',
    'peaks-moon',
    'earth',
  ],
  romance: [
    'sea-rose',
    'lavender',
    'skyline-rose',
    'lake-dawn',
    'hills-dawn',
    'sea-dusk',
    'woods-gold',
    'hills-gold',
    'sea-teal',
  ],
  family: ['toys-summer', 'toys-winter', 'toys-autumn', 'toys-spring', 'toys-night', 'toys-violet'],
  horror: [
    'woods-fen',
    'hills-fen',
    'lake-fen',
    'woods-ember',
    'woods-moon',
    'peaks-ember',
    'lake-mist',
    'skyline-ember',
    'sea-moon',
  ],
  history: [
    'hills-gold',
    'peaks-dusk',
    'lake-gold',
    'woods-mist',
    'canyon',
    'hills-dawn',
    'sea-dusk',
    'dunes-gold',
    'hills-mist',
  ],
  music: ['stage-violet', 'stage-gold', 'stage-green', 'stage-red', 'stage-blue'],
  news: ['earth', 'skyline-noon', 'earth-near', 'skyline-dawn', 'skyline-dusk'],
  sport: ['stadium', 'stadium-dusk'],
  lifestyle: ['hills-noon', 'lavender', 'lake-noon', 'sea-noon', 'woods-gold', 'hills-dawn', 'skyline-dawn'],
  adult: ['skyline-ember', 'street-neon', 'sea-moon', 'skyline-rose'],
};

/** What a title or a place names is to be seen, whatever the genre. */
const named: [RegExp, SceneName[]][] = [
  [/^concerts/, ofGenres.music],
  [/^documentaries/, ofGenres.documentary],
  [/^kids|^channels-kids/, ofGenres.family],
  [/^welcome/, ['skyline-dusk']],
  [/^new-films/, ['peaks-noon']],
  [/^films-romance/, ['sea-rose']],
  [/^films-comedy/, ['hills-noon']],
  [/^Morning Briefing|^The Repair/, ['skyline-dawn']],
  [/^The Evening Report/, ['skyline-dusk']],
  // What plays in its stead begins with it.
  [/^The Accidental Wedding/, ['lake-dawn']],
  [/^The Unlikely Bakery/, ['skyline-noon']],
  [/^Cold Desk/, ['woods-mist']],
  [/^Business/, ['skyline-noon']],
  [/^World Desk/, ['earth-near']],
  [/^Question of/, ['stage-green']],
  [/^Quiz/, ['stage-blue']],
  [/^The Friday/, ['stage-red']],
  [/^Regional|^The Market/, ['hills-noon', 'hills-gold']],
  [/^Homes by|^Slow Trains/, ['lake-dawn', 'lake-noon']],
  [/^Afternoon Tea/, ['lavender']],
  [/^Lost Cities/, ['canyon']],
  [/^Engineers/, ['skyline-teal']],
  [/^Planet Notebook/, ['woods-noon']],
  [/Centre Court|Tennis/, ['court', 'clay']],
  [/Foundry Arena/, ['parquet']],
  [/Ice Palace/, ['rink']],
  [/The Ring|Ringside/, ['stage-red', 'stage-blue']],
  [/Winter Sports|Frozen|the Ice\b/, ['peaks-ice', 'peaks-noon']],
  [/Cycling|Mountain|Mount /, ['peaks-noon', 'canyon-noon']],
  [/^The Marlow Street/, ['street-moon', 'street-teal']],
  [/Paddock/, ['street-neon']],
  [/Desert|caravan/, ['dunes-gold', 'dunes-noon']],
  [/Forest|Wood/, ['woods-noon', 'woods-gold']],
  [/Ocean|Weather|Reef|Ferry|Bay\b|Isles|Coast/, ['sea-noon', 'sea-teal', 'sea-dusk']],
  [/Night Sky/, ['rings', 'peaks-moon']],
];

/** On Home a clip soon takes the place of these, and begins with the very still: nothing may jump. */
const leadingOver: Record<string, SceneName> = {
  'Orbit Nine': 'giant',
  'The Reluctant Chef': 'skyline-dusk',
};

/**
 * Tells genres from other codes, in the taxonomy of an asset as well as among the words of a uid.
 */
const isGenre = (code: string): code is Genre => code in ofGenres;

/**
 * The first code with scenes of its own counts. An asset without genres, or with unknown ones
 * only, passes for drama.
 */
const genreOf = (asset: Asset) => Object.keys(asset.taxonomyTerms?.genres ?? {}).find(isGenre) ?? 'drama';

/** The place of each film and series among those of its genre, in the order of the lists: neighbours look different. */
const placesInLists = once(() => {
  // Series go on counting where the films of their genre stopped. A drama, a comedy and another
  // drama get the places 0, 0 and 1.
  const counts: Partial<Record<Genre, number>> = {};
  return new Map(
    [...newest(allFilms()), ...allSeries()].map(asset => {
      const genre = genreOf(asset);
      const place = counts[genre] ?? 0;
      counts[genre] = place + 1;
      // Keyed by title, so of two entries with one title the later place holds for both.
      return [asset.title, place];
    }),
  );
});

/** The still behind an item or a category: its words and its genre choose it. What bears one title looks the same everywhere. */
export const viewOf = (uid: string, asset?: Asset): View => {
  const leading = asset && leadingOver[asset.title];
  // Returned bare, without mirroring, crop or hue, as any of these would set it apart from the
  // first picture of the clip.
  if (leading) return {name: leading};
  // Patterns that start with ^ see only the beginning of the title or uid; the others also find
  // their words in the description.
  const text = asset ? `${asset.title} ${asset.description ?? ''}` : uid;
  // Seeded without the description or uid of an asset, so that those may differ between entries of
  // one title.
  const throwing = dice(`scene ${asset?.title ?? uid}`);
  // A category tells its genre by a part of its uid: "films-horror" is split and yields "horror".
  const genre = asset ? genreOf(asset) : (uid.split('-').find(isGenre) ?? 'drama');
  // The first row that matches wins, so a narrow pattern has to stand above a wider one that would
  // also match.
  const fitting = named.find(([words]) => words.test(text))?.[1] ?? ofGenres[genre];
  // Thrown even if a place decides in the end, so that the throws for mirroring, position and hue
  // come in the same sequence either way.
  const thrown = throwing.one(fitting);
  // Many series have an episode of one name.
  const place = asset && (placesInLists().get(asset.title) ?? asset.number);
  // Places wrap around the list: in a list of nine, place 11 takes entry 2. Consecutive places
  // therefore differ as long as the list has no equal neighbours, its last and first entries
  // included. Only where there is no place does the thrown still count.
  return {
    name: (place !== undefined && fitting[place % fitting.length]) || thrown,
    mirrored: throwing.chance(0.5),
    position: throwing.one(['left', 'centre', 'right']),
    hue: throwing.whole(-16, 16),
  };
};
