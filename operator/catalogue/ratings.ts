/*
 * Gives films and shows a parental rating that suits their genre, and checks ratings against a
 * viewer's limit. Films are rated by one authority and shows by the other; the order of the
 * ratings in authorities is what the check compares.
 */
import type {ParentalRating} from './Asset.ts';
import type {Dice} from './dice.ts';
import type {Genre} from './genres.ts';

/** From the least to the most restrictive, as the client's parental control orders them. */
export const authorities = [
  {authority: 'MPAA', ratings: ['G', 'PG', 'PG-13', 'R', 'NC-17'], adultOnlyRatings: ['NC-17']},
  {
    authority: 'TV Guidelines',
    ratings: ['TV-Y', 'TV-Y7', 'TV-Y7-FV', 'TV-G', 'TV-PG', 'TV-14', 'TV-MA'],
    adultOnlyRatings: ['TV-MA'],
  },
];

/**
 * A rating listed more than once is drawn more often: three of the four entries for horror are R.
 * Genres left out get the list in filmRating.
 */
const filmRatings: Partial<Record<Genre, string[]>> = {
  family: ['G', 'G', 'PG'],
  documentary: ['G', 'PG', 'PG'],
  music: ['G', 'PG'],
  comedy: ['PG', 'PG-13', 'PG-13', 'R'],
  romance: ['PG', 'PG-13', 'PG-13'],
  adventure: ['PG', 'PG-13'],
  horror: ['R', 'R', 'R', 'NC-17'],
  adult: ['NC-17'],
};

const showRatings: Partial<Record<Genre, string[]>> = {
  family: ['TV-Y', 'TV-Y7', 'TV-Y7-FV', 'TV-G'],
  news: ['TV-G'],
  sport: ['TV-G'],
  lifestyle: ['TV-G', 'TV-PG'],
  music: ['TV-G', 'TV-PG'],
  documentary: ['TV-G', 'TV-PG'],
  comedy: ['TV-PG', 'TV-14'],
  horror: ['TV-MA'],
  adult: ['TV-MA'],
};

export const filmRating = (genre: Genre, dice: Dice): ParentalRating[] => [
  {mediaAuthority: 'MPAA', rating: dice.one(filmRatings[genre] ?? ['PG-13', 'PG-13', 'R'])},
];

export const showRating = (genre: Genre, dice: Dice): ParentalRating[] => [
  {mediaAuthority: 'TV Guidelines', rating: dice.one(showRatings[genre] ?? ['TV-PG', 'TV-14', 'TV-14'])},
];

/** Whether something so rated may be shown when `highest` is the highest rating of its authority to show. */
export const isWithinRating = (rated: ParentalRating[] | undefined, authority: string, highest: string) => {
  // With PG-13 as the highest, at index 2, R at 3 is refused and PG at 1 is allowed. Something
  // without a rating from this authority passes.
  const order = authorities.find(entry => entry.authority === authority)?.ratings ?? [];
  return !rated?.some(
    entry => entry.mediaAuthority === authority && order.indexOf(entry.rating) > order.indexOf(highest),
  );
};
