/*
 * Builds the films of the catalogue from short word lists, so that an index alone settles
 * everything about a film. The index picks the shelf and the title by arithmetic, and the rest is
 * thrown with dice keyed by the film's uid, which makes every start give the same films. Trailer,
 * preview and offer are small assets of their own that hang in the film's relations. createFilm
 * keeps nothing; the catalogue remembers its results. Two films written by hand stand beside the
 * generated ones and are not counted among them.
 */
import {here} from '../http/answers.ts';
import type {Asset} from './Asset.ts';
import {dice} from './dice.ts';
import {genreTerms, type Genre} from './genres.ts';
import {people, person} from './people.ts';
import {pictures} from './pictures.ts';
import {filmRating} from './ratings.ts';
import {firstSentence} from './tools.ts';

/**
 * The raw material for fifty films of one genre. The order of the shelves is part of every film's
 * identity, since createFilm takes the shelf from the index: moving or adding one gives existing
 * uids other titles, and the rows and banners that pick films by index would show something else.
 */
interface Shelf {
  genre: Genre;
  /**
   * One of these is thrown as the film's second genre, so the list must not be empty, or the dice
   * throw an error.
   */
  also: Genre[];
  /**
   * There have to be ten, like the endings, because nameOf counts in tens. With fewer, a title
   * would contain the word "undefined"; an eleventh would never be used.
   */
  openings: string[];
  endings: string[];
  /**
   * Needs at least one entry for the dice. The whole text becomes the long description and its
   * first sentence the short one, so the first sentence should make sense alone.
   */
  stories: string[];
}

/**
 * The separator includes its spaces, so the parts come out trimmed. A comma would not do, as
 * "Love, Again, in" is a single opening.
 */
const list = (text: string) => text.split(' | ');

/** Fifty films of each shelf: a title is an opening and an ending. */
const shelves: Shelf[] = [
  {
    genre: 'drama',
    also: ['romance', 'history'],
    openings: list(
      'The Last | A Quiet | The Long | Beyond the | The Other | Return to the | Before the | Under the | The Unspoken | An Ordinary',
    ),
    endings: list(
      'Harbour | Winter | Orchard | Crossing | Promise | Lighthouse | Garden | House | Summer | Tide',
    ),
    stories: [
      'After twenty years a daughter comes home to sell the family house, and finds that the neighbours have kept a secret for just as long.',
      'When the shipyard closes, a stubborn foreman decides to build one more boat, with nobody to buy it.',
      'Two sisters have not spoken since the funeral. A letter forces them into one car for three days.',
    ],
  },
  {
    genre: 'comedy',
    also: ['romance', 'family'],
    openings: list(
      "The Accidental | The Reluctant | The Unlikely | My Brother's | Almost a | The Second-Best | Nobody's | Grandma's | The Great | The Borrowed",
    ),
    endings: list(
      'Wedding | Landlord | Holiday | Chef | Choir | Inheritance | Bakery | Mayor | Divorce | Ferry',
    ),
    stories: [
      'It was only a small lie at a family dinner. By the weekend, half the town has bought tickets.',
      'A strict accountant inherits a failing amusement park, and a clown who refuses to leave it.',
      'Everything is ready for the big day except the groom.',
    ],
  },
  {
    genre: 'thriller',
    also: ['crime', 'drama'],
    openings: list('Dead | Silent | Cold | Blind | Broken | Hidden | False | Final | Double | Black'),
    endings: list('Signal | Witness | Circuit | Angle | Trail | Alibi | Frequency | Exit | Ledger | Channel'),
    stories: [
      'A night operator hears a call that was made a year ago. The caller is still missing.',
      'She has ninety minutes to prove that the most trusted person in the building does not exist.',
      'A courier opens the wrong envelope. From then on every clock in the city seems to run against him.',
    ],
  },
  {
    genre: 'crime',
    also: ['thriller', 'drama'],
    openings: list(
      "The Marlow Street | The Northgate | The Ferryman's | The Salt Lane | The Blackwell | The Quayside | The Ninth | The Paper | The Midnight | The Ravensholm",
    ),
    endings: list(
      'Murders | Inheritance | Confession | Case | Heist | Informer | Verdict | Conspiracy | Affair | Inquest',
    ),
    stories: [
      'Two weeks before an inspector retires, an old case walks into the station and confesses.',
      'Six thieves, one vault and a guard who used to be the best of them. The plan allows for everything but loyalty.',
      'A village of three hundred people, and each of them saw the victim leave at a different hour.',
    ],
  },
  {
    genre: 'documentary',
    also: ['history'],
    openings: list(
      'Inside | The Secret Life of | Saving | A Year with | The Story of | In Search of | Living with | The Science of | Behind | The Last Days of',
    ),
    endings: list(
      'the Night Train | the Honeybee | the Great Reef | the Mountain Rescue | the Lighthouse Keepers | the Deep Port | the Old Forest | the Street Kitchen | the Orchestra | the Ice',
    ),
    stories: [
      'Four hundred days where few cameras have been allowed: a quiet, astonishing film.',
      'Archive film, found in a cellar in 2019, tells a story that its makers never meant to tell.',
      'Patience and very long lenses show a world that starts where the road ends.',
    ],
  },
  {
    genre: 'adventure',
    also: ['family', 'history'],
    openings: list(
      'Beyond | The Road to | Lost in | The Map of | Across | The Kings of | Return to | The Gates of | North of | Escape from',
    ),
    endings: list(
      'Karahan | the Ivory Pass | Valdora | the Glass Desert | Tamarind Bay | the Serpent Isles | Mount Ardent | the Emerald Coast | Old Zarim | the Frozen Sea',
    ),
    stories: [
      'Half a map, a leaking boat and a rival who knows the way: what could go wrong?',
      'The expedition of 1897 was never found. Its last message leads into the storm season.',
      'A museum guard discovers that the least visited room holds a door, and that somebody has used it before.',
    ],
  },
  {
    genre: 'scifi',
    also: ['thriller', 'adventure'],
    openings: list(
      'Orbit | Station | Colony | Beacon | Horizon | Meridian | Aurora | Vector | Helix | Perihelion',
    ),
    endings: list('Nine | Zero | Rising | Lost | Protocol | Falling | Awake | Unbound | in Silence | Twelve'),
    stories: [
      'The crew wakes eleven years early. There is one bed too many, and it is still warm.',
      'Earth has stopped answering. The engineer can repair the antenna or the oxygen, not both.',
      'A machine built to forecast the weather begins to forecast people, and is wrong only about its maker.',
    ],
  },
  {
    genre: 'romance',
    also: ['comedy', 'drama'],
    openings: list(
      'One Summer in | A Letter from | Last Dance in | The Bookshop in | Midnight in | Love, Again, in | The Baker of | Falling for | Two Strangers in | An Autumn in',
    ),
    endings: list(
      'Lisbon | Trieste | Galway | Kraków | Seville | Bruges | Ljubljana | Porto | Bergen | Verona',
    ),
    stories: [
      'She misses the last train by a minute, and spends the night talking to the man who closed its doors.',
      'They agreed to meet again in ten years. Only one of them remembers which bridge.',
      'A translator falls for the author of a book that she has been translating rather too freely.',
    ],
  },
  {
    genre: 'family',
    also: ['adventure', 'comedy'],
    openings: list(
      'Pip and the | Captain Bo and the | The Twins and the | Mina and the | Otto and the | Grandpa and the | Lola and the | The Puppy and the | Henry and the | Two Mice and the',
    ),
    endings: list(
      'Moon Machine | Paper Dragon | Lost Circus | Flying Bakery | Secret Island | Snow Whale | Runaway Train | Singing Forest | Tiny Giant | Cloud Factory',
    ),
    stories: [
      'It was supposed to be the most boring holiday ever. Then the garden shed took off.',
      'Nobody believes in it any more, except one small inventor, one large dog and a very worried postman.',
      'To win back the town fair, the smallest team needs the biggest idea, and perhaps a little glue.',
    ],
  },
  {
    genre: 'horror',
    also: ['thriller'],
    openings: list(
      'The Whispering | The Hollow | The Drowned | The Pale | The Sleepless | The Crooked | The Hungry | The Forgotten | The Unquiet | The Scarlet',
    ),
    endings: list('House | Well | Children | Choir | Guest | Orchard | Cellar | Bride | Village | Mirror'),
    stories: [
      'The old house is sold with all its furniture, and with one tenant whom nobody mentioned.',
      'Every night at ten past three the telephone rings. On the seventh night somebody answers.',
      'The village keeps its windows dark in November. On the first, a stranger arrives with a lamp.',
    ],
  },
  {
    genre: 'history',
    also: ['drama', 'adventure'],
    openings: list(
      'The Siege of | The Queen of | The Cartographer of | The Fall of | The Merchants of | The Rebels of | The Winter of | The Crown of | The Daughters of | The Bells of',
    ),
    endings: list(
      'Harrowmere | Saint Aurel | Castelnova | Ostrel Gate | the Black River | Rosenfeld | Tarnholm | the Seven Towers | Vessalia | the Salt Road',
    ),
    stories: [
      'In 1643 the army is at the gates, the treasury is empty, and only the printer knows why.',
      'Between two crowns and three wars, a young widow makes herself indispensable to everyone who wants her gone.',
      'A mapmaker draws a river where there is none, and two kingdoms march to defend it.',
    ],
  },
  {
    genre: 'music',
    also: ['documentary'],
    openings: list(
      'Live at | One Night at | The Songs of | Unplugged at | Return to | Encore at | The Sound of | Backstage at | Goodbye to | Sunrise at',
    ),
    endings: list(
      'the Old Foundry | Harbour Hall | the Riverside | the Blue Room | Kingsmead Park | the Observatory | Station Nine | the Winter Garden | the Paper Mill | Pier Four',
    ),
    stories: [
      'Twelve cameras, one take and a farewell concert in front of eight thousand friends.',
      'The evening that was nearly cancelled: a borrowed band plays the set of its life.',
      'From the first rehearsal to the last encore, a concert film that stays close to the hands.',
    ],
  },
];

/** The films of the banners, which everybody reads first, have stories of their own; a hero shows one line. */
const ownStories: Record<string, string> = {
  'The Reluctant Chef': 'A food critic has to run the worst kitchen in town.',
  'Hidden Alibi': 'The only witness is the man she is looking for.',
  'Orbit Nine': 'The distress call comes from their own ship.',
  'Lost in Mount Ardent': 'The only way down leads through the mountain.',
  'The Unlikely Bakery': 'A retired boxer and his accountant open a bakery, and find that dough hits back.',
  'The Story of the Great Reef':
    'Two years under water with the fish, the corals and the divers who keep a reef alive.',
  'Beyond Karahan': 'The caravan road ends at Karahan, but an old map shows one more town.',
  'Falling for Trieste':
    'She came to Trieste to sell her grandmother’s flat, and the neighbour keeps hiding the keys.',
  'Pip and the Moon Machine': 'Pip has fetched the moon, and must put it back.',
  'Captain Bo and the Flying Bakery': 'Captain Bo follows the crumbs above the clouds.',
  'The Twins and the Runaway Train': 'One train, no driver, and twins who never agree.',
  'Mina and the Cloud Factory': 'Mina asks who is on strike in the cloud factory.',
};

/**
 * Twelve shelves make 600 films, with indexes 0 to 599. Fifty is five rounds through the ten
 * openings of a shelf. The unlisted films, movie-897 and movie-900, rely on this count staying
 * below their numbers, because assetByUid tries the generated films first.
 */
export const filmCount = shelves.length * 50;
/**
 * The uid counts from 1 and the index from 0: index 0 is movie-001 and index 599 is movie-600. The
 * uid is also the key of the film's dice, so another format would change the thrown details of all
 * films.
 */
export const filmUid = (index: number) => `movie-${String(index + 1).padStart(3, '0')}`;

/**
 * Gives the title at a place, 0 to 49, within a shelf. The opening changes with each place and the
 * ending moves three on, so neighbouring titles share neither word. Each new round shifts the
 * endings by one, so an opening meets a different ending in each of the five rounds and no pair
 * comes twice.
 */
const nameOf = (shelf: Shelf, place: number) => {
  const round = Math.floor(place / 10);
  // On the drama shelf place 0 is "The Last Harbour" and place 1 takes ending 3, "A Quiet
  // Crossing". Place 10 starts round 1 with the first opening again, but with ending 1: "The Last
  // Winter".
  return `${shelf.openings[place % 10]} ${shelf.endings[((place % 10) * 3 + round) % 10]}`;
};

/**
 * The film's uid follows the prefix unchanged, because assetByUid cuts the prefix off to find the
 * film and reads the trailer from it. The pictures are asked for under the film's uid, not the
 * trailer's.
 */
const trailerOf = (uid: string): Asset => ({
  uid: `trailer-${uid}`,
  assetType: 'trailer',
  title: 'Trailer',
  duration: 15,
  externalResources: pictures(uid, 'horizontal', 'vertical'),
});

/**
 * Unlike the trailer it carries a stream and no pictures. The clip's address is made from the
 * film's uid: movie-001 plays streams/clips/movie-001.mp4 on this server.
 */
const previewOf = (uid: string, title: string): Asset => ({
  uid: `preview-${uid}`,
  assetType: 'preview',
  title,
  externalResources: {
    stream: [{id: '1', metadata: {streamType: 'mp4', cdnUrl: `${here}/streams/clips/${uid}.mp4`}}],
  },
});

/**
 * The uid passed in is that of the film being offered, not of the one that is playing, so looking
 * up an offer's uid leads straight to the offered film. The times to show it are the same for
 * every offer, whatever the length of the film around it.
 */
const offerOf = (uid: string, title: string, duration: number): Asset => ({
  uid,
  assetType: 'cta',
  title,
  duration,
  externalResources: pictures(uid, 'cta'),
  relationAttributes: [{displayStartTime: 120, displayEndTime: 150}],
});

/**
 * The studio is the last throw in createFilm, so a longer list can change the studios of films but
 * none of their other details.
 */
const studios = ['Kavrin Pictures', 'Meridian Films', 'Harbour House', 'Studio Nord'];

/** A few films can also be watched in the application of a partner. */
const partnerLink = (uid: string) => ({
  id: `partner-${uid}`,
  sourceUrl: `https://partner.kavrin.example/watch/${uid}`,
  metadata: {
    providerName: 'Nordlicht',
    devices: ['web', 'phonebrowser', 'tabletbrowser', 'android-mobile', 'android-tv'],
  },
});

/** Films that stand in no list and are opened by their uid: one with nothing to show, one that only a partner plays. */
export const unlistedFilms: Asset[] = [
  {uid: 'movie-897', assetType: 'movie', title: 'Blank Reel', duration: 4800, language: 'en'},
  {
    uid: 'movie-900',
    assetType: 'movie',
    title: 'Only Next Door',
    description: 'A film that plays in the cinema across the street, and nowhere else.',
    duration: 5400,
    language: 'en',
    externalResources: {
      ...pictures('movie-900', 'vertical', 'horizontal', 'background'),
      deepLink: [partnerLink('movie-900')],
    },
  },
];

/**
 * Makes a new object at each call, equal for equal indexes. The throws happen in the order in
 * which the code stands, including the members of the returned object, so moving, adding or
 * removing one changes the details thrown after it for all films.
 */
export const createFilm = (index: number): Asset => {
  // Neighbouring indexes fall on different shelves, which mixes the genres in any stretch of the
  // list. Index 62 is shelf 2, the thrillers, because 62 is 5 times 12 and 2 more.
  const shelf = shelves[index % shelves.length];
  // A negative or broken index finds no shelf and ends here. An index above the count is not
  // caught, so callers check the range first.
  if (!shelf) {
    throw new Error(`No film ${index}`);
  }
  const uid = filmUid(index);
  const throwing = dice(uid);
  // The whole part of the division is the place on the shelf. Index 62 gives place 5, opening
  // "Hidden" and ending 15 % 10 = 5, so "Hidden Alibi", one of the titles with a story of its own.
  const title = nameOf(shelf, Math.floor(index / shelves.length));
  // Thrown even when the film has its own story, so that giving a title one, or taking it away,
  // leaves the director, length, year and cast as they were.
  const thrown = throwing.one(shelf.stories);
  // The match is by exact title, so a change to the word lists or to nameOf silently brings back
  // the thrown story.
  const story = ownStories[title] ?? thrown;
  const director = person(throwing);
  // Thrown in whole minutes, then turned into seconds. Family films may be as short as 72 minutes,
  // music films run at most 100, and the others lie between 84 and 142, both ends included.
  const duration =
    throwing.whole(shelf.genre === 'family' ? 72 : 84, shelf.genre === 'music' ? 100 : 142) * 60;
  // The partner's link goes to indexes 9, 59, 109 and so on, one film in fifty. The offer points
  // two places further on the same shelf: 24 is twice the number of shelves, and the count is a
  // multiple of it too, so wrapping round keeps the shelf. Index 0 offers movie-025, and index 590
  // wraps to 14, which is again shelf 2. The spreads leave the member out altogether where a film
  // has no link or offer.
  return {
    uid,
    assetType: 'movie',
    title,
    description: firstSentence(story),
    longDescription: story,
    duration,
    releaseYear: throwing.whole(1988, 2026),
    language: 'en',
    taxonomyTerms: genreTerms(shelf.genre, throwing.one(shelf.also)),
    parentalRatings: filmRating(shelf.genre, throwing),
    actors: people(throwing, 5),
    directors: [director],
    externalIds: {ingestId: `K${10000 + index}`},
    contentProvider: {displayName: throwing.one(studios)},
    externalResources: {
      ...pictures(uid, 'vertical', 'horizontal', 'background'),
      ...(index % 50 === 9 ? {deepLink: [partnerLink(uid)]} : {}),
    },
    relations: {
      trailer: [trailerOf(uid)],
      preview: [previewOf(uid, title)],
      // Every tenth film invites the viewer to another film of its shelf while it plays.
      ...(index % 10 === 0
        ? {cta: [offerOf(filmUid((index + 2 * shelves.length) % filmCount), 'Watch next', 90)]}
        : {}),
    },
  };
};
