import type {Asset} from './Asset.ts';
import {dice} from './dice.ts';
import {genreTerms, type Genre} from './genres.ts';
import {person} from './people.ts';
import {pictures} from './pictures.ts';
import {showRating} from './ratings.ts';

/** From the first of these hours on, and before the second. */
type Hours = [from: number, until: number];

/** The programmes that fill the day between films and series: what, how many minutes, one line about it, and when. */
const shelf: [title: string, genre: Genre, minutes: number, story: string, begins?: Hours][] = [
  [
    'Morning Briefing',
    'news',
    60,
    'The night behind us and the day ahead, with weather and traffic every quarter of an hour.',
    [4, 10],
  ],
  ['News at the Hour', 'news', 30, 'The latest from home and abroad.'],
  ['World Desk', 'news', 30, 'Correspondents on the stories behind the headlines.'],
  ['Business Today', 'news', 30, 'Markets, companies and the price of everything.'],
  ['The Evening Report', 'news', 45, 'The day in depth, with guests in the studio.', [16, 22]],
  ['Weather and Sea', 'news', 10, 'The forecast for land, coast and mountains.'],
  ['Question of the Day', 'news', 50, 'One question, four guests and a live audience.'],
  ['Regional Window', 'news', 20, 'Reports from around the country.'],
  ['Matchday Live', 'sport', 120, 'Live from the stadium, with studio, line-ups and every goal.'],
  ['The Final Whistle', 'sport', 45, 'All goals, all cards, all excuses.'],
  ['Grand Tour Cycling', 'sport', 180, "Today's mountain stage, live to the finish."],
  ['Centre Court', 'sport', 150, 'Tennis live from the main stadium.'],
  ['Ringside', 'sport', 90, 'The best bouts of the month.'],
  ['Paddock', 'sport', 60, 'Engines, tyres and team radio: the motor sport magazine.'],
  ['Winter Sports Live', 'sport', 120, 'Ski jumping and biathlon, live.'],
  ['Legends of the Pitch', 'sport', 45, 'Great players watch their greatest games again.'],
  ['The Market Cook', 'lifestyle', 30, 'What is fresh today, and what to make of it.'],
  ['Homes by the Water', 'lifestyle', 45, 'Couples look for a house with a view, and a budget.'],
  ['Antiques on the Road', 'lifestyle', 45, 'Attics are emptied, experts are surprised.'],
  ['Slow Trains', 'lifestyle', 60, 'The most beautiful railway lines, in no hurry at all.'],
  ['The Repair Bench', 'lifestyle', 45, 'Broken things and the people who love them.'],
  ['Afternoon Tea', 'lifestyle', 60, 'Guests, music and a cake by the hour.', [12, 17]],
  ['Planet Notebook', 'documentary', 50, 'Field notes from scientists in wild places.'],
  ['Engineers of the Past', 'documentary', 50, 'How they built it, without a computer.'],
  ['Ocean Patrol', 'documentary', 45, 'With the coast guard in the worst weather of the year.'],
  ['Lost Cities', 'documentary', 50, 'Archaeologists open the ground, and old questions.'],
  ['The Night Sky', 'documentary', 30, 'What to see tonight, with and without a telescope.', [17, 24]],
  ['Forest School', 'family', 20, 'A badger explains the forest, with songs.'],
  ['Story Train', 'family', 15, 'Every stop is a new story.'],
  ['Make It, Shake It', 'family', 25, 'Crafts, jokes and one big mess.'],
  ['Young Detectives', 'family', 25, 'Who took the school bell? Three friends investigate.'],
  ['Goodnight, Little Owl', 'family', 10, 'A quiet story for the end of the day.', [16, 21]],
  ['Chart Attack', 'music', 60, 'The forty biggest hits of the week.'],
  ['Vinyl Hour', 'music', 60, 'One record, from the first groove to the last.'],
  ['Late Session', 'music', 60, 'New bands play live in a very small room.', [19, 24]],
  ['Classics by Candlelight', 'music', 90, 'An orchestra, a chapel and a great deal of wax.'],
  ['Quiz Quarter', 'comedy', 30, 'Four players, one buzzer and no shame.'],
  ['The Friday Fools', 'comedy', 60, 'Stand-up and sketches from the old brewery.'],
  ['After Hours', 'adult', 60, 'For grown-ups only.'],
  ['Velvet Stories', 'adult', 60, 'For grown-ups only.'],
];

const showUid = (index: number) => `show-${String(index + 1).padStart(2, '0')}`;
export const shows = shelf.map(([title, genre, minutes, , begins = [0, 24]], index) => ({
  uid: showUid(index),
  title,
  genre,
  minutes,
  begins,
}));

export const createShow = (index: number): Asset => {
  const entry = shelf[index];
  if (!entry) {
    throw new Error(`No show ${index}`);
  }
  const [title, genre, minutes, story] = entry;
  const uid = showUid(index);
  const throwing = dice(uid);
  return {
    uid,
    assetType: 'show',
    title,
    description: story,
    longDescription: story,
    actors: [person(throwing)],
    duration: minutes * 60,
    releaseYear: 2026,
    language: 'en',
    taxonomyTerms: genreTerms(genre),
    parentalRatings: showRating(genre, throwing),
    externalResources: pictures(uid, 'horizontal', 'vertical', 'background'),
  };
};
