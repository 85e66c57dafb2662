/*
 * Makes up series, seasons and episodes from a fixed shelf of titles. A series is known by its
 * index on the shelf, from which its uid, genre and counts follow, and the uids of seasons and
 * episodes extend that of the series. Counts and lengths can be asked for without building any
 * asset, which is how the guide plans its days. Seasons and episodes are built from the finished
 * series asset, and take over much of what it says.
 */
import type {Asset} from './Asset.ts';
import {dice} from './dice.ts';
import {genreTerms, type Genre} from './genres.ts';
import {people, person} from './people.ts';
import {pictures} from './pictures.ts';
import {showRating} from './ratings.ts';

type Entry = [title: string, genre: Genre, story: string];

/**
 * The position gives the uid and seeds the dice, so new entries belong neither at the front nor in
 * the middle, where they would renumber all that follow. The last place has a meaning of its own,
 * see seriesCount.
 */
const shelf: Entry[] = [
  ['Harbour Lights', 'drama', 'Three families, one fishing port and a new owner who buys more than boats.'],
  ['Cold Desk', 'crime', 'A retired detective is given the cases that nobody else wants to open again.'],
  [
    'The Ferrymen',
    'thriller',
    'On the night crossing to the islands, somebody has to be who they say they are.',
  ],
  ['Second Helpings', 'comedy', 'Two rival cooks inherit the same restaurant, and one tiny kitchen.'],
  [
    'Outpost 9',
    'scifi',
    'The last listening station of the solar system hears something it must not answer.',
  ],
  [
    'The Alderman Street Clinic',
    'drama',
    'Long shifts, short tempers and one coffee machine in the busiest ward of the city.',
  ],
  ['Pocket Dragons', 'family', 'Four very small dragons hide in a very ordinary school.'],
  ['Crown and Ash', 'history', 'Two queens claim one throne, and a clerk keeps the books for both.'],
  [
    'Night Shift Radio',
    'comedy',
    'Between midnight and four the smallest radio station of the country talks to anyone awake.',
  ],
  ['Deep Field', 'scifi', 'A research ship wakes up where no ship has been sent.'],
  ['The Vineyard', 'drama', 'After the harvest fire, the Castellan family has one season to save its name.'],
  [
    'Marlow & Finch',
    'crime',
    'An antiquarian and a pickpocket make an unlikely, and rather expensive, pair of investigators.',
  ],
  [
    'Wild Neighbours',
    'documentary',
    'Foxes on the stairs, falcons on the bank: the animals that moved to town.',
  ],
  [
    'Under Glass',
    'thriller',
    'A perfect housing estate, four hundred cameras, and one evening without a recording.',
  ],
  ['Captain Marmalade', 'family', 'A ginger cat, a bathtub and the seven seas behind the garden wall.'],
  ['The Long Platform', 'romance', 'They meet every Friday at the same station, for six minutes.'],
  ['Salt Road', 'history', 'A caravan of merchants crosses a continent that is falling apart.'],
  ['Zero Hour Kitchen', 'lifestyle', 'Six cooks, one empty fridge and sixty minutes.'],
  [
    'The Quiet Valley',
    'horror',
    'The road into the valley is open all year. The road out is another matter.',
  ],
  ['Overtime', 'comedy', 'The worst ice hockey team of the league gets the best accountant it ever had.'],
  ['Northern Line', 'crime', 'The transport police know every tunnel, except one.'],
  ['Little Builders', 'family', 'Nuts, bolts and big ideas in the workshop of Grandma Torque.'],
  ['The Observatory', 'scifi', 'A star goes out, on schedule, and somebody has written the schedule.'],
  ['Paper Towns', 'documentary', 'The places that appear on maps, and the people who went to look for them.'],
  ['House Rules', 'comedy', 'Five flatmates, one bathroom and a constitution with forty-one amendments.'],
  ['The Barrister', 'drama', 'She has never lost a case. This one she would rather not win.'],
  ['Red Kite', 'thriller', 'A pilot lands a plane that was reported lost nine years ago.'],
  ['Tall Ships', 'documentary', 'A year before the mast with the last crews who sail for a living.'],
  ['Dotty & the Dots', 'family', 'Colours, numbers and a great deal of jumping.'],
  ['Bright Young Things', 'romance', 'One summer, one hotel, eleven guests and twelve broken hearts.'],
  ['The Inquiry', 'crime', 'Every season one trial, seen from the twelve chairs of the jury.'],
  [
    'Stage Door',
    'music',
    'Musicians talk about the night when everything went wrong, and then play it right.',
  ],
  ['Ironbridge', 'history', 'The workers of a foundry town build the century, and ask for a share of it.'],
  ['Garden Rescue Club', 'lifestyle', 'Every week a hopeless garden, two experts and far too much rain.'],
  ['The Hollow Men', 'horror', 'A folk choir records a song that should have stayed forgotten.'],
  ['Robin Goes Everywhere', 'family', 'A girl, a scooter and a new corner of the world in every episode.'],
  [
    'Compass Rose',
    'adventure',
    'Treasure hunters with a conscience, and therefore usually without a treasure.',
  ],
  ['Interval', 'drama', 'Behind the curtain of a theatre that plays a different catastrophe every night.'],
  ['Fast Bikes, Slow Roads', 'lifestyle', 'Two friends, two old motorcycles and the longest way home.'],
  [
    'Signal Lost',
    'thriller',
    'When the networks fail, a lighthouse keeper becomes the best informed woman in Europe.',
  ],
  ['Pay the Piper', 'music', 'A street band plays one song for every coin, and each has a story.'],
];

/**
 * There are 32 names and at most twelve episodes in a season, so no name comes twice within one
 * season.
 */
const episodeNames =
  'Arrivals | The Spare Key | Low Tide | A Matter of Minutes | What the Neighbours Saw | Paper Moon | The Wrong Door | Nine Letters | Old Friends | Half Past Nothing | The Guest List | Weather Permitting | A Small Favour | The Other Half | Unfinished Business | Left Luggage | The Long Way Round | Lights Out | First Snow | The Understudy | Open House | Lost Property | A Better Offer | The Missing Page | Second Thoughts | High Water | Room 14 | The Quiet One | Fair Weather Friends | Change at Midnight | Nobody Home | The Last Word'.split(
    ' | ',
  );

const episodeStories = [
  'Somebody has to choose a side, and the clock is on nobody’s.',
  'An old promise is called in on the worst possible day.',
  'A stranger knows more than anyone has told them.',
  'What was meant as a favour becomes a plan for everybody.',
  'One door too many is opened, and nobody wants to close it.',
];

/** The last series stands in no list: after the first, its episodes are sold one by one. */
export const seriesCount = shelf.length - 1;
/**
 * The shelf has 41 entries, so this is series-41: series-41-s1-e01 comes with a plan,
 * series-41-s1-e02 is sold. The dash after the uid leaves out the series itself.
 */
export const isSoldSingly = (episode: string) =>
  episode.startsWith(`${seriesUid(seriesCount)}-`) && !episode.endsWith('-s1-e01');
/**
 * The guide recognises the episodes of a series by this beginning, so season and episode uids must
 * keep it in front.
 */
export const seriesUid = (index: number) => `series-${String(index + 1).padStart(2, '0')}`;
const seasonUid = (series: string, season: number) => `${series}-s${season}`;
/**
 * The third series, second season, fifth episode is series-03-s2-e05. The season is not padded,
 * the episode is.
 */
export const episodeUid = (series: string, season: number, episode: number) =>
  `${seasonUid(series, season)}-e${String(episode).padStart(2, '0')}`;

/**
 * The last series, although not counted in seriesCount, is found here as well; an index beyond the
 * shelf throws.
 */
const entryAt = (index: number) => {
  const entry = shelf[index];
  if (!entry) {
    throw new Error(`No series ${index}`);
  }
  return entry;
};

export const genreOfSeries = (index: number) => entryAt(index)[1];
/**
 * Has dice of its own instead of those in createSeries, so the number does not depend on what else
 * is drawn for the series.
 */
export const seasonsOf = (index: number) => dice(`seasons ${index}`).whole(1, 5);
/**
 * Seeded with index and season, so the seasons of one series may differ in length.
 */
export const episodesOf = (index: number, season: number) => dice(`episodes ${index} ${season}`).whole(6, 12);
/**
 * Every episode of a series has the same length, and family series are always short. The guide
 * uses these minutes for its slots.
 */
export const minutesOf = (index: number) =>
  genreOfSeries(index) === 'family' ? 15 : dice(`length ${index}`).one([25, 45, 50]);

export const createSeries = (index: number): Asset => {
  const [title, genre, story] = entryAt(index);
  const uid = seriesUid(index);
  // One set of dice serves the whole series, and the properties below draw in the order in which
  // they stand: director, year, rating, actors. Moving one of them changes the values of the
  // others.
  const throwing = dice(uid);
  return {
    uid,
    assetType: 'series',
    title,
    description: story,
    longDescription: story,
    directors: [person(throwing)],
    releaseYear: throwing.whole(2009, 2025),
    language: 'en',
    taxonomyTerms: genreTerms(genre),
    parentalRatings: showRating(genre, throwing),
    actors: people(throwing, 4),
    externalResources: pictures(uid, 'vertical', 'horizontal', 'background'),
  };
};

/** What a season or an episode says of those above it. */
const reference = ({uid, assetType, title, number}: Asset): Asset => ({
  uid,
  assetType,
  title,
  ...(number === undefined ? {} : {number}),
});

/**
 * Whatever is not replaced here comes from the series: its cast, its genres, its descriptions and
 * its pictures. The year moves on with each season, so season 3 of a series from 2015 is from
 * 2017.
 */
export const createSeason = (series: Asset, season: number): Asset => ({
  ...series,
  uid: seasonUid(series.uid, season),
  assetType: 'season',
  title: `Season ${season}`,
  number: season,
  releaseYear: (series.releaseYear ?? 2020) + season - 1,
  relations: {'season-series': [reference(series)]},
});

/**
 * The index must be that of the given series, since name and length are taken from the index and
 * the rest from the asset.
 */
export const createEpisode = (series: Asset, index: number, season: number, episode: number): Asset => {
  const uid = episodeUid(series.uid, season, episode);
  const throwing = dice(uid);
  // The factors shift the names from series to series and season to season. The first episode of
  // the first series has 0 + 11 + 1 = 12, which is 'A Small Favour'.
  const title =
    episodeNames[(index * 7 + season * 11 + episode) % episodeNames.length] ?? `Episode ${episode}`;
  // The duration is in seconds, so 45 minutes become 2700. The story and the director are the
  // episode's own, while actors, genres and ratings are those of the series. The season is nested
  // with only a short reference to the series inside, so an episode leads to both without carrying
  // either in full.
  return {
    uid,
    assetType: 'episode',
    title,
    number: episode,
    description: throwing.one(episodeStories),
    longDescription: series.description ?? '',
    duration: minutesOf(index) * 60,
    releaseYear: (series.releaseYear ?? 2020) + season - 1,
    language: 'en',
    actors: series.actors ?? [],
    directors: [person(throwing)],
    externalIds: {ingestId: uid.toUpperCase()},
    ...(series.taxonomyTerms ? {taxonomyTerms: series.taxonomyTerms} : {}),
    ...(series.parentalRatings ? {parentalRatings: series.parentalRatings} : {}),
    externalResources: pictures(uid, 'horizontal', 'vertical', 'background'),
    relations: {
      'episode-season': [
        {
          uid: seasonUid(series.uid, season),
          assetType: 'season',
          title: `Season ${season}`,
          number: season,
          relations: {'season-series': [reference(series)]},
        },
      ],
    },
  };
};
